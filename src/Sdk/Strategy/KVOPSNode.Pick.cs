/*
 * Turns one row of a node into an item id: it checks the row's condition and limits, follows its
 * redirect, draws by weight, then tries its fallback. Resolve runs this row by row, and the answer
 * steers that loop: null or an empty text moves on to the next row, while the none marker ends the
 * request. AnalyzingStrategy makes the draw and asks Judge about each item, which goes by the open
 * window of the item's group or, without one, by the item's own opening times.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// How one row of a node comes to its item.
public sealed partial class KVOPSNode
{
    /// <returns>An item's id; the default text where nothing was drawn; the none marker to serve nothing; null where the row does not apply.</returns>
    public string? ResolveNodeItem(string node, KVOPSNodeModel? row) => ResolveNodeItem(node, row, []);

    /// <summary>Draws one of the items by their weights. Those whose window is open go before all others.</summary>
    /// <returns>The default text where nothing is drawn.</returns>
    public string AnalyzingStrategy(OrderedDictionary<string, string> items)
    {
        // A local time below 1 counts as unknown, and without a clock neither windows nor opening
        // times can be compared.
        if (items.Count == 0 || KVUTime.Instance.GetLocalTime() < 1)
        {
            KVLog.Log_Strategy_2(items.Count == 0 ? "there is nothing to draw from" : "the true time is not known yet");
            return Nothing;
        }
        var live = new OrderedDictionary<string, string>(StringComparer.Ordinal);
        var candidates = new OrderedDictionary<string, string>(items, StringComparer.Ordinal);
        bool hasNone = candidates.Remove(KVDText.None, out string? none);
        foreach ((string id, string weight) in items)
        {
            if (id.Length == 0 || id.Contains(KVDText.None, StringComparison.Ordinal)) continue;
            int chance = KVUtil.ParseInt(weight);
            (bool isLive, string? reason) = Judge(Strategy.GetOPSItemByName(id), chance);
            // A minus sign marks an item that is drawn only while its window is open, so a live
            // one enters with its weight made positive. Widening to long keeps Math.Abs from
            // throwing on the smallest int.
            if (isLive) live[id] = KVUtil.Text(Math.Abs((long)chance));
            else if (reason != null)
            {
                candidates.Remove(id);
                KVLog.Log_Strategy_2(id, " is out: ", reason);
            }
        }
        // With a = 30 and b = -50, an open window for b alone leaves b in the draw with 50; with
        // no window for either, b is struck and a stays with 30.
        OrderedDictionary<string, string> chosen = live.Count > 0 ? live : candidates;
        // The none entry joins whichever set was chosen, so live items compete with it too.
        if (hasNone) chosen[KVDText.None] = none!.TrimStart('-');
        string drawn = KVUtil.getWeightItem(chosen);
        return drawn == KVDText.None ? Nothing : drawn;
    }

    /// <param name="way">The nodes that led here: one that comes again would lead round for ever.</param>
    private string? ResolveNodeItem(string node, KVOPSNodeModel? row, List<string> way)
    {
        if (row == null || string.IsNullOrEmpty(node))
        {
            KVLog.Log_Strategy("there is no node ", node);
            return null;
        }
        // If A redirects to B and B to A, the second visit to A finds it in the way "A > B" and
        // ends the request.
        if (way.Contains(node))
        {
            KVLog.Log_Error("the nodes ", string.Join(" > ", way), " lead back to ", node);
            return KVDText.None;
        }
        if (!KVOPSCondition.Instance.AnalyzingCondition(row.GetConditionDics(), null)) return null;
        if (!KVOPersona.Instance.AnalyzingCalculation(node, row))
        {
            KVLog.Log_Strategy(node, " is at its limits ", row.CALCULATION);
            return KVDText.None;
        }
        List<string> further = [.. way, node];
        if (row.GetCalculationDics().TryGetValue(KVDText.Redirect, out string? redirect))
        {
            // Takes the first row of the target, whatever its condition; if that row does not
            // apply, the null becomes the none marker and the target's later rows are not tried.
            string found = ResolveNodeItem(redirect, Strategy.GetOPSNodeByName(redirect), further) ?? KVDText.None;
            KVLog.Log_Strategy(node, " leads to ", redirect, ": ", found);
            if (found.Length > 0) return found;
        }
        string drawn = AnalyzingStrategy(row.GetStrategyDics());
        // Without a fallback an empty draw lets Resolve try the next row; a fallback that yields
        // nothing ends the request instead.
        if (drawn.Length > 0 || !row.GetCalculationDics().TryGetValue(KVDText.Fallback, out string? fallback)) return drawn;
        string? instead = ResolveNodeItem(fallback, Strategy.GetOPSNodeByName(fallback), further);
        KVLog.Log_Strategy(node, " falls back on ", fallback, ": ", instead);
        return string.IsNullOrEmpty(instead) ? KVDText.None : instead;
    }

    /// <returns>Whether the item's window is open; else why it cannot be drawn, or null where it can.</returns>
    private static (bool IsLive, string? Reason) Judge(KVOPSItemModel? item, int weight)
    {
        if (item == null || weight == 0) return (false, "no such item, or no weight");
        if (item.GROUP.Length == 0) return (false, "no group");
        if (item.IsUnaskedAd && KorvoSDK.UserHasRemoveAds()) return (false, "the player has paid for none");
        if (item.ACTION == nameof(KVCOPSStyle.banner) && !KorvoSDK.AdIsBanner()) return (false, "no banner is ready");
        KVOPSLoopType.Reset(item);
        // The window belongs to the group, so items of one group share it. An item that has one is
        // either live or out; without one it can at best be an ordinary candidate.
        return KVDUserData.GetInstance().GetEffectiveTime(item.GROUP) is { } window ? JudgeWindow(item, window) : (false, JudgeTimes(item, weight));
    }

    private static (bool, string?) JudgeWindow(KVOPSItemModel item, KVOPSLoopModel window)
    {
        long now = KVUTime.Instance.GetStrategyTime(window.isLocalZone);
        if (item.TIMES_ACTION.Length > 0 && window.times >= item.TimesAction && item.IsCloseByAction) return (false, "completed often enough");
        if (window.showCount >= item.TimesShow) return (false, "shown often enough");
        if (window.id.Length > 0 && window.id != item.ID && item.IsFilter) return (false, "the window belongs to " + window.id);
        if (window.isPauseStartTime) return (true, null);
        if (now < window.startTime) return (false, "the window is not open yet");
        // An end of 0 means no end, and the last moment still counts: an end of 200 is open at 200
        // and closed at 201.
        return !window.isPauseCDTime && window.endTime > 0 && window.endTime < now ? (false, "the window is closed") : (true, null);
    }

    private static string? JudgeTimes(KVOPSItemModel item, int weight)
    {
        long now = KVUTime.Instance.GetStrategyTime(item.IsLocalZone), open = KVOPSLoopType.GetOPSInitTime(item.IsLocalZone, item.OPS_OPEN_TIME);
        long close = KVOPSLoopType.GetOPSInitTime(item.IsLocalZone, item.OPS_CLOSE_TIME);
        // Bounds of 0 or less are not checked, and both ends are inclusive.
        return open > 0 && now < open ? "it is too early" : close > 0 && close < now ? "it is too late" : weight < 0 ? "only drawn while its window is open" : null;
    }
}
