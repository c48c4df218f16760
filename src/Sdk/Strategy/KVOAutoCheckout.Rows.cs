/*
 * Walks the node, item and event rows of the strategy and hands each fault with its row index to
 * Report, which counts it. Names of nodes and items are collected before the rows are walked, so a
 * row may refer to one further down. Where faults are chosen in a chain of conditions, the first
 * that applies is the one reported, and later tests may rely on the earlier ones having passed.
 * Single texts are judged by CheckCondition, CheckoutFormat, CheckTimeFormat and IsWhole of the
 * same class.
 */
namespace HammerHatch.Sdk;

// Nodes, items and event rules, whose rows refer to each other.
public sealed partial class KVOAutoCheckout
{
    /// <summary>
    /// The two kinds of names that CALCULATION may set: the first take a whole number, the second
    /// the name of a node. A name in neither list is reported as unknown, so a new one must be
    /// added to the list whose value test suits it.
    /// </summary>
    private static readonly string[] NumericLimits = [KVDText.Cap, KVDText.Interval, KVDText.HitGap, KVDText.FirstHits], Ways = [KVDText.Redirect, KVDText.Fallback];

    private void CheckNodes()
    {
        List<KVOPSNodeModel> rows = Strategy.GetNode();
        // The none entry is no row of the item list but may be drawn by a STRATEGY, so it is added
        // to the known ids by hand.
        HashSet<string> nodes = [.. rows.Select(row => row.NODE)], items = [.. Strategy.GetItemList().Select(item => item.ID), KVDText.None];
        for (int i = 0; i < rows.Count; i++)
        {
            KVOPSNodeModel row = rows[i];
            if (string.IsNullOrWhiteSpace(row.NODE)) Report("NODE is empty", i);
            else if (CheckNodeParams(row, i))
            {
                CheckNodeCondition(row, i);
                CheckCalculation(row, i, nodes);
                CheckStrategy(row, i, items);
            }
        }
    }

    /// <summary>
    /// Gives false only for a text that yields no terms, which ends the look at that row; an
    /// unknown name is reported and the other columns are still checked.
    /// </summary>
    private bool CheckNodeParams(KVOPSNodeModel row, int index)
    {
        if (string.IsNullOrWhiteSpace(row.NODE_PARAMS)) return true;
        IReadOnlyList<KVOMathModel> terms = KVUtil.Instance.ParseMathDic(row.NODE_PARAMS);
        // KVOPSNodeParams compares the values and never looks at the key, so a wrong name would
        // have no visible effect when the game runs.
        foreach (KVOMathModel term in terms)
            if (term.KEY != KVDText.NodeParams) Report("NODE_PARAMS has an unknown name", index, term.KEY);
        // With no terms there is nothing for AnalyzingNodeParams to refuse, so the row would
        // accept every request that passes a non-empty text.
        if (terms.Count == 0) Report("NODE_PARAMS has no terms", index, row.NODE_PARAMS);
        return terms.Count > 0;
    }

    private void CheckNodeCondition(KVOPSNodeModel row, int index)
    {
        foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(row.CONDITION))
        {
            if (KVUserFields.Find(term.KEY) is not { } field)
            {
                // Measures that are worked out may be compared with anything.
                if (!term.KEY.StartsWith(KVDText.GroupState, StringComparison.Ordinal) && !term.KEY.StartsWith(KVDText.Computed, StringComparison.Ordinal)) Report("CONDITION has an unknown name", index, term.KEY);
                return;
            }
            if (!Symbols.Contains(term.SYMBOL))
            {
                Report("CONDITION has an unknown symbol", index, term.SYMBOL);
                return;
            }
            // A reference to the online configuration gets its value only at run time, so its type
            // cannot be tested here. A misfit does not end the loop, and further terms can add
            // reports of their own.
            if (!term.VALUE.StartsWith(KVDText.Online, StringComparison.Ordinal) && !Fits(field, term.GetValueStrs(), term.VALUE)) Report("CONDITION compares a number with", index, term.VALUE);
        }
    }

    private void CheckCalculation(KVOPSNodeModel row, int index, HashSet<string> nodes)
    {
        // The four tests are independent, so one term can be reported more than once: a limit
        // written with "greater than" and the value 1.5 gives both "only sets" and "needs a whole
        // number".
        foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(row.CALCULATION))
        {
            if (!NumericLimits.Contains(term.KEY) && !Ways.Contains(term.KEY)) Report("CALCULATION has an unknown name", index, term.KEY);
            if (term.SYMBOL != KVDText.Equal) Report("CALCULATION only sets", index, term.SYMBOL);
            if (NumericLimits.Contains(term.KEY) && !IsWhole(term.VALUE)) Report("CALCULATION needs a whole number", index, term.VALUE);
            if (Ways.Contains(term.KEY) && !nodes.Contains(term.VALUE)) Report("CALCULATION names no node", index, term.VALUE);
        }
    }

    private void CheckStrategy(KVOPSNodeModel row, int index, HashSet<string> items)
    {
        if (string.IsNullOrWhiteSpace(row.STRATEGY)) Report("STRATEGY is empty", index, row.NODE);
        foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(row.STRATEGY))
        {
            // One fault per row: the first bad term is reported whole, as key, symbol and value,
            // and the rest of the STRATEGY is not looked at.
            string? fault = !items.Contains(term.KEY) ? "STRATEGY names no item" : term.SYMBOL != KVDText.Equal ? "STRATEGY only sets" : !IsWhole(term.VALUE) ? "STRATEGY needs whole weights" : null;
            if (fault == null) continue;
            Report(fault, index, term.KEY + term.SYMBOL + term.VALUE);
            return;
        }
    }

    private void CheckItems()
    {
        List<KVOPSItemModel> rows = Strategy.GetItemList();
        HashSet<string> ids = [.. rows.Select(row => row.ID)];
        for (int i = 0; i < rows.Count; i++)
        {
            KVOPSItemModel row = rows[i];
            KVOConditionErrorModel condition = CheckCondition(row.CONDITION);
            // INFO and ITEM may be empty, but a text that is there must parse to at least one
            // pair. ACTION must equal a name of KVCOPSStyle exactly, including case, and a price
            // is demanded only for the purchase styles.
            string? fault = row.ID.Length == 0 ? "ID is empty" : !condition.isSuccess ? condition.errorMgs
                : row.INFO.Length > 0 && KVUtil.ParseDic(row.INFO).Count == 0 ? "INFO holds nothing" : row.ITEM.Length > 0 && KVUtil.ParseDic(row.ITEM).Count == 0 ? "ITEM holds nothing"
                : !Enum.GetNames<KVCOPSStyle>().Contains(row.ACTION) ? "ACTION is no style" : IsPurchase(row.ACTION) && row.PRICE.Length == 0 ? "PRICE is empty" : null;
            // The keys of a contrastive ITEM are ids of other items. This reports the unknown id
            // itself instead of the row's, and leaves fault null, so the tests below still run and
            // may report the same row again.
            if (fault == null && row.ACTION == nameof(KVCOPSStyle.proContrastive) && KVUtil.ParseDic(row.ITEM).Keys.FirstOrDefault(id => !ids.Contains(id)) is { } unknown) Report("ITEM names no item", i, unknown);
            fault ??= row.GROUP.Length == 0 ? "GROUP is empty" : row.TIME_ZONE is not ("" or KVDText.Utc) ? "TIME_ZONE is unknown" : null;
            if (fault == null && WindowFault(row) is { } window)
            {
                // Later rows were most likely shifted by the same slip.
                Report(window, i, row.ID);
                return;
            }
            if (fault == null && row.IS_FILTER is not ("" or KVDText.No)) fault = "IS_FILTER is neither empty nor no";
            if (fault != null) Report(fault, i, row.ID);
        }
    }

    private static string? WindowFault(KVOPSItemModel row)
    {
        // An empty count is allowed. The tests run in the order of the chain, so a row with two
        // bad columns names only the first.
        static bool IsCount(string text) => text.Length == 0 || IsWhole(text);
        return !CheckTimeFormat(row.OPS_OPEN_TIME) ? "OPS_OPEN_TIME is no time" : !CheckTimeFormat(row.OPS_CLOSE_TIME) ? "OPS_CLOSE_TIME is no time"
            : !IsCount(row.OPS_DURATION) ? "OPS_DURATION is no number" : row.IS_LOOP is not ("" or KVDText.No) ? "IS_LOOP is neither empty nor no"
            : !IsCount(row.LOOP_CD) ? "LOOP_CD is no number" : row.IS_CLOSE_BY_ACTION is not ("" or KVDText.No) ? "IS_CLOSE_BY_ACTION is neither empty nor no"
            : !IsCount(row.TIMES_ACTION) ? "TIMES_ACTION is no number" : !IsCount(row.TIMES_SHOW) ? "TIMES_SHOW is no number" : null;
    }

    private void CheckEvents()
    {
        List<KVOAdjustModel> rows = Strategy.GetEventList();
        for (int i = 0; i < rows.Count; i++)
        {
            KVOAdjustModel row = rows[i];
            // User rules ask for fields of the record, so their names can be checked here. Event
            // rules may name parameters that come with the event, so only the form of their terms
            // is tested further down.
            KVOConditionErrorModel condition = row.TYPE == KVOPSEvent.TYPE_USER ? CheckCondition(row.CONDITION) : new(true, "");
            string? fault = row.ID.Length == 0 ? "ID is empty" : row.TYPE is not (KVOPSEvent.TYPE_USER or KVOPSEvent.TYPE_EVENT) ? "TYPE is unknown"
                : row.ONCE is not (KVDText.Yes or KVDText.No or KVDText.Day) ? "ONCE does not say how often" : !condition.isSuccess ? condition.errorMgs : null;
            // Reported directly and not through fault, so that a bad condition does not hide a bad
            // target: one row can give two problems.
            if (fault == null && row.TYPE == KVOPSEvent.TYPE_EVENT && !string.IsNullOrWhiteSpace(row.CONDITION) && CheckoutFormat(row.CONDITION) is { isSuccess: false } terms) Report(terms.errorMgs, i, row.ID);
            fault ??= TargetFault(row);
            if (fault != null) Report(fault, i, row.ID);
        }
    }

    private string? TargetFault(KVOAdjustModel row)
    {
        // The SDK's own platform writes into the record and needs no token. This is tested before
        // the platform itself, so an unknown platform without a token is reported as "TOKEN is
        // empty".
        bool needsToken = row.PLATFORM != KVOPSEvent.PLATFORM_KORVOSDK;
        if (needsToken && string.IsNullOrWhiteSpace(row.TOKEN)) return "TOKEN is empty";
        return row.PLATFORM switch
        {
            KVOPSEvent.PLATFORM_ADJUST or KVOPSEvent.PLATFORM_FIREBASE => row.ACTION.Length > 0 ? "ACTION has no meaning here" : null,
            KVOPSEvent.PLATFORM_ADJUST_PARAMS => CheckoutFormat(row.ACTION) is { isSuccess: false } fault ? fault.errorMgs : null,
            KVOPSEvent.PLATFORM_KORVOSDK => Checkout_EventList_ACTION(row.ACTION) is { isSuccess: false } fault ? fault.errorMgs : null,
            KVOPSEvent.PLATFORM_PGS_BASIC or KVOPSEvent.PLATFORM_PGS_SUBSTEP => row.ACTION.Length > 0 && KVUtil.ParseDic(row.ACTION).Count == 0 ? "ACTION holds nothing" : null,
            _ => "PLATFORM is unknown",
        };
    }
}
