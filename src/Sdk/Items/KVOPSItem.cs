namespace HammerHatch.Sdk;

/// <summary>Something that a node serves: an advertisement, a purchase, a link. Its caller shows it and clicks it.</summary>
public sealed partial class KVOPSItem
{
    private string? m_ExtraShowParam;

    /// <param name="node">The node that serves it.</param>
    /// <param name="row">Shared with the document, whose row then names the last node that served it.</param>
    public KVOPSItem(string node, KVOPSItemModel? row)
    {
        (m_Node, m_KVOPSItemModel) = (node, row);
        if (row != null) row.NODE = node;
    }

    public string m_Node { get; }

    /// <summary>What the game passed with its request.</summary>
    public string m_OpsNodeParams { get; init; } = KVDText.Default;

    public KVOPSItemModel? m_KVOPSItemModel { get; }

    private string Group => m_KVOPSItemModel?.GROUP ?? "";

    private KVOPSLoopModel? Window => KVDUserData.GetInstance().GetEffectiveTime(Group);

    private static KVOPStrategy Strategy => KVOPStrategy.Instance;

    /// <summary>Tells that it was shown.</summary>
    /// <param name="extra">Goes along with all its events; null for none.</param>
    public void ActionShow(string? extra = null)
    {
        if (m_KVOPSItemModel is not { } row) return;
        m_ExtraShowParam = extra;
        if (Window is { } window)
        {
            window.showCount++;
            window.isExecuteOnce = true;
        }
        KVLog.Log_Strategy(row.ID, " is shown, time ", KVUtil.Text(Window?.showCount ?? -1));
        KVOPersona.Instance.SetShowByNode(m_Node);
        KVDEvent.Instance.onOpsShow(row.ID, row.ACTION, m_Node, m_OpsNodeParams, GetExtraParamsTable());
    }

    public OrderedDictionary<string, string>? GetItems() => m_KVOPSItemModel == null ? null : KVUtil.ParseDic(m_KVOPSItemModel.ITEM);

    public OrderedDictionary<string, string>? GetInfos() => m_KVOPSItemModel == null ? null : KVUtil.ParseDic(m_KVOPSItemModel.INFO);

    public void SetItems(string items)
    {
        if (items.Length > 0 && m_KVOPSItemModel != null) m_KVOPSItemModel.ITEM = items;
    }

    /// <summary>What a list of products offers first.</summary>
    public KVOPSItem? GetKVOPSItem() => m_KVOPSItemModel?.ACTION == nameof(KVCOPSStyle.proList) ? GetKVOPSItemList().FirstOrDefault() : null;

    /// <summary>Every item that stands below this one and applies.</summary>
    public List<KVOPSItem> GetKVOPSItemList() => [.. (GetItems()?.Keys ?? Enumerable.Empty<string>()).Select(Strategy.GetOPSItemByName).OfType<KVOPSItemModel>().Select(row => new KVOPSItem(m_Node, row))];

    /// <summary>Whether the player has bought it.</summary>
    public bool IsPurchase() =>
        m_KVOPSItemModel is { } row && Strategy.GetBuyID(row.ACTION, row.PRICE) is { } product && KVDUserData.GetInstance().m_List_PurchaseSuccessID.Contains(product);

    public static void IapDone(string rowJson, string nodeParams, KVTable? extra) => KVUIAP.IapDone(rowJson, nodeParams, extra);

    public void SaveExtraParams(string value) => KVDUserData.GetInstance().SetParams(KVDText.ExtraKept + Group, value);

    public void SaveExtraParamsByID(string value) => KVDUserData.GetInstance().SetParams(KVDText.ExtraKept + m_KVOPSItemModel?.ID, value);

    public string GetExtraParams(string fallback) => KVDUserData.GetInstance().GetParams(KVDText.ExtraKept + Group, fallback);

    public string GetExtraParamsByID(string fallback) => KVDUserData.GetInstance().GetParams(KVDText.ExtraKept + m_KVOPSItemModel?.ID, fallback);

    private KVTable? GetExtraParamsTable() => m_ExtraShowParam == null ? null : new KVTable { { KVDText.Extra, m_ExtraShowParam } };
}
