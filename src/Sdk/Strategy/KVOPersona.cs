using System.Globalization;

namespace HammerHatch.Sdk;

/// <summary>How often a node has been reached and served in this run.</summary>
public sealed class KVOCalculationModel
{
    public int showTimes, hitTimes;

    /// <summary>Tick of the last show; 0 for never.</summary>
    public long lastShowTime;
}

/// <summary>The player as the strategy sees him: limits of each node, tags, and the last advertisements.</summary>
public sealed partial class KVOPersona : KVSingleton<KVOPersona>
{
    private readonly Dictionary<string, KVOCalculationModel> counters = new(StringComparer.Ordinal);

    /// <summary>Whether a node may serve now. A request that neither cap nor interval refuses counts as a hit.</summary>
    public bool AnalyzingCalculation(string node, KVOPSNodeModel row)
    {
        OrderedDictionary<string, string> limits = row.GetCalculationDics();
        if (string.IsNullOrEmpty(node) || limits.Count == 0) return true;
        KVOCalculationModel counts = GetCalculationModel(node, limits);
        if (Limit(limits, KVDText.Cap) is { } cap && counts.showTimes >= cap)
        {
            KVLog.Log_Strategy_1(node, " was served ", KVUtil.Text(counts.showTimes), " times of ", KVUtil.Text(cap));
            return false;
        }
        long passed = (KVUTime.GetSystemTime() - counts.lastShowTime) / 1000;
        if (counts.lastShowTime > 0 && passed > 0 && Limit(limits, KVDText.Interval) is { } interval && passed < interval)
        {
            KVLog.Log_Strategy_1(node, " rests ", KVUtil.Text(interval), " s, and only ", KVUtil.Text(passed), " have passed");
            return false;
        }
        counts.hitTimes++;
        if (Limit(limits, KVDText.HitGap) is not { } gap || gap == 0 || counts.hitTimes % gap == 0) return true;
        KVLog.Log_Strategy_1(node, " serves one request of ", KVUtil.Text(gap), "; this is ", KVUtil.Text(counts.hitTimes));
        return false;
    }

    public void SetShowByNode(string node) => GetCalculationModel(node, null).lastShowTime = KVUTime.GetSystemTime();

    /// <summary>Counts a click for the node's cap, which holds for a day and outlives the program.</summary>
    public void SetClickByNode(string node)
    {
        int times = ++GetCalculationModel(node, null).showTimes;
        KVDUserData.GetInstance().m_Dic_ShowTimes[node] = times;
    }

    public void SetHitByNode(string node) => GetCalculationModel(node, null).hitTimes++;

    public static void SetOPSTAG(string id, string kind)
    {
        List<string> tags = KVDUserData.GetInstance().m_List_TAG;
        if (!tags.Contains(TagOf(id, kind))) tags.Add(TagOf(id, kind));
    }

    public static void RemoveOPSTag(string id, string kind) => KVDUserData.GetInstance().m_List_TAG.Remove(TagOf(id, kind));

    public static bool IsContainsTag(string tag) => KVDUserData.GetInstance().m_List_TAG.Contains(tag);

    public static void SetGapNgs() => KVDUserData.GetInstance().USER_I_GAP_NGS = KVUTime.GetSystemTime();

    public static void SetGapVideo() => KVDUserData.GetInstance().USER_I_GAP_VIDEO = KVUTime.GetSystemTime();

    /// <summary>Seconds since the last interstitial.</summary>
    public static int GetGapNgs() => (int)((KVUTime.GetSystemTime() - KVDUserData.GetInstance().USER_I_GAP_NGS) / 1000);

    /// <summary>Seconds since the last video.</summary>
    public static int GetGapVideo() => (int)((KVUTime.GetSystemTime() - KVDUserData.GetInstance().USER_I_GAP_VIDEO) / 1000);

    private KVOCalculationModel GetCalculationModel(string node, OrderedDictionary<string, string>? limits)
    {
        if (!counters.TryGetValue(node, out KVOCalculationModel? counts))
            counters[node] = counts = new KVOCalculationModel { hitTimes = limits == null ? 0 : Limit(limits, KVDText.FirstHits) ?? 0 };
        counts.showTimes = KVDUserData.GetInstance().Today().m_Dic_ShowTimes.GetValueOrDefault(node);
        return counts;
    }

    /// <summary>Null where there is no such limit, and for one that is no whole number: it is told and does not hold.</summary>
    private static int? Limit(OrderedDictionary<string, string> limits, string key)
    {
        if (!limits.TryGetValue(key, out string? text)) return null;
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value)) return value;
        KVLog.Log_Warning("the limit ", key, " is no whole number: ", text);
        return null;
    }

    private static string TagOf(string id, string kind) => id + KVDText.TagPair + kind;
}
