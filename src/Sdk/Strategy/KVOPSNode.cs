using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Finds what a node of the game is to serve now.</summary>
/// <param name="parameters">What the game passes with its requests.</param>
public sealed partial class KVOPSNode(string parameters)
{
    private const string Nothing = KVDText.Default;

    private readonly Dictionary<string, KVOPSItem> m_ItemCache = new(StringComparer.Ordinal);

    /// <summary>The node of the last request.</summary>
    public string m_CurrentNode { get; private set; } = "";

    public string m_OpsNodeParams { get; set; } = parameters;

    private static KVOPStrategy Strategy => KVOPStrategy.Instance;

    /// <summary>
    /// The first row of the node that applies decides: a row whose condition fails, or which has nothing to draw, leaves it to the
    /// next one; limits, and ways that lead nowhere, end the request.
    /// </summary>
    public KVOPSItem? GetOPSItem(string node)
    {
        m_CurrentNode = KVLog.m_NodeName = node;
        try { return Resolve(node); }
        finally { KVLog.m_NodeName = ""; }
    }

    /// <summary>Serves the numbered nodes of a list, "shop_1", "shop_2", as far as their numbers go on.</summary>
    public List<KVOPSItem> GetOPSItemList(string list)
    {
        if (!KVLog.m_IsLockNode) KVLog.m_NodeListName = list + KVDText.ListSuffix;
        var items = new List<KVOPSItem>();
        for (int i = 1; ; i++)
        {
            string node = KVUtil.ConcatKey(list, KVUtil.Text(i));
            if (Strategy.GetOPSNodeByName(node) == null) break;
            if (GetOPSItem(node) is { } item) items.Add(item);
        }
        if (Strategy.GetNode().Count > 0) KVUInvoke.Instance.RefreshPoco(list, items.Select(item => item.m_KVOPSItemModel!.ID));
        if (!KVLog.m_IsLockNode) KVLog.m_NodeListName = "";
        return items;
    }

    /// <summary>Opens the windows of everything that a node could serve, and clicks it if wanted.</summary>
    public void SetOPSItemActivate(string node, bool click)
    {
        if (Strategy.GetOPSNodeByName(node) is not { } row) return;
        KVLog.Log_Strategy("all of ", node, " is activated");
        foreach (string id in row.GetStrategyDics().Keys)
        {
            string drawn = AnalyzingStrategy(new OrderedDictionary<string, string> { { id, KVDText.OneWeight } });
            if (drawn.Length == 0 || Strategy.GetOPSItemByName(drawn) is not { } item || IsPaidAway(item)) continue;
            KVOPSLoopType.Init(item);
            if (click) GetOrCreateItem(node, KVDText.Default, item).ActionClick();
        }
    }

    /// <summary>One object for each node, item and group; it keeps the parameters of the request that made it.</summary>
    public KVOPSItem GetOrCreateItem(string node, string nodeParams, KVOPSItemModel row)
    {
        string key = KVUtil.Concat(node, row.ID, row.GROUP);
        if (!m_ItemCache.TryGetValue(key, out KVOPSItem? item)) m_ItemCache[key] = item = new KVOPSItem(node, row) { m_OpsNodeParams = nodeParams };
        return item;
    }

    private KVOPSItem? Resolve(string node)
    {
        bool isKnown = false;
        foreach (KVOPSNodeModel row in Strategy.GetNode())
        {
            if (row.NODE != node) continue;
            isKnown = true;
            if (!KVOPSNodeParams.AnalyzingNodeParams(m_OpsNodeParams, row.NODE_PARAMS))
            {
                KVLog.Log_Strategy(node, " accepts ", row.NODE_PARAMS, ", not ", m_OpsNodeParams);
                continue;
            }
            string? id = ResolveNodeItem(node, row);
            if (id == KVDText.None)
            {
                KVLog.Log_Strategy(node, " serves nothing now");
                return null;
            }
            if (string.IsNullOrEmpty(id) || Strategy.GetOPSItemByName(id) is not { } item) continue;
            KVLog.Log_Strategy(node, " serves ", id, " of ", row.STRATEGY);
            if (IsPaidAway(item)) break;
            KVOPSLoopType.Init(item);
            return GetOrCreateItem(node, m_OpsNodeParams, item);
        }
        KVLog.Log_Strategy(isKnown ? "nothing to serve at " : "there is no node ", node);
        return null;
    }

    /// <summary>Who has paid for it sees no advertisements that he did not ask for.</summary>
    private static bool IsPaidAway(KVOPSItemModel item)
    {
        if (!item.IsUnaskedAd || (!KorvoSDK.UserHasRemoveAds() && !KorvoSDK.UserStatusSub())) return false;
        KVLog.Log_Strategy(item.ID, " is not for who has paid");
        return true;
    }
}

/// <summary>The way to the strategy for who needs no resolver of his own.</summary>
public sealed class KVOPSMgr : KVSingleton<KVOPSMgr>
{
    private KVOPSNode? m_SharedNode;

    public KVOPSNode GetKVOPSNode() => m_SharedNode ??= new KVOPSNode(KVDText.Default);

    public KVOPSItem? GetOPSItem(string node, string? parameters = null)
    {
        GetKVOPSNode().m_OpsNodeParams = parameters ?? KVDText.Default;
        return GetKVOPSNode().GetOPSItem(node);
    }

    public List<KVOPSItem> GetOPSItemList(string list, string? parameters = null)
    {
        GetKVOPSNode().m_OpsNodeParams = parameters ?? KVDText.Default;
        return GetKVOPSNode().GetOPSItemList(list);
    }

    /// <summary>Whether a node could ever serve something.</summary>
    public static bool GetOPSLegitimate(string node) =>
        KVUTime.Instance.GetLocalTime() >= 1 && !string.IsNullOrEmpty(node) && KVOPStrategy.Instance.GetOPSNodeByName(node) is { STRATEGY.Length: > 0 };
}
