using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Platform;
using HammerHatch.Stats;

namespace HammerHatch.Shop;

/// <summary>The two rows of gifts along the road.</summary>
public enum FundRewardTrack
{
    Free = 0,

    /// <summary>For those who have joined.</summary>
    Paid = 1,
}

/// <summary>Gifts for a stage that is won.</summary>
public sealed class FundRewardNodeData
{
    /// <summary>Saves know it by this: it never changes.</summary>
    public string nodeId { get; set; } = "";

    /// <summary>The stage.</summary>
    public int requiredChapterId { get; set; } = 1;

    /// <inheritdoc cref="requiredChapterId"/>
    public int requiredLevelId { get; set; } = 1;

    /// <summary>One or two gifts for everybody.</summary>
    public List<ItemDataSlot?>? freeRewards { get; set; }

    /// <summary>One or two gifts for those who have joined.</summary>
    public List<ItemDataSlot?>? paidRewards { get; set; }

    /// <summary>How it stands in lists of editors.</summary>
    public string InspectorLabel => LevelUtility.GetChapterLevelLabel(requiredChapterId, requiredLevelId) + "  |  " + nodeId;

    /// <summary>Names a new node after its stage. Saves know old ones by their names: those stay.</summary>
    public void RefreshNodeId(string ownerFundId) =>
        nodeId = string.Create(CultureInfo.InvariantCulture, $"{ownerFundId}_{requiredChapterId:000}_{requiredLevelId:00}");

    public List<ItemDataSlot?>? RewardsOf(FundRewardTrack track) => track == FundRewardTrack.Paid ? paidRewards : freeRewards;

    internal string? FindFault(string fund, int index)
    {
        if (string.IsNullOrWhiteSpace(nodeId)) return Fault(Text($"FundData[{fund}] 的节点 索引 {index} 未配置 nodeId"), $"the fund {fund} has no nodeId at place {index}");
        string head = Fault($"FundData[{fund}] 节点[{nodeId}] 的", $"the fund {fund}, node {nodeId} ");
        if (requiredChapterId < 1) return Fault(head + "解锁章节必须大于等于 1", $"{head}needs a requiredChapterId from 1 up");
        if (requiredLevelId < 1) return Fault(head + "解锁关卡必须大于等于 1", $"{head}needs a requiredLevelId from 1 up");
        return FindFault(Fault(head + "免费奖励", $"{head}freeRewards"), freeRewards) ?? FindFault(Fault(head + "付费奖励", $"{head}paidRewards"), paidRewards);
    }

    private static string? FindFault(string head, List<ItemDataSlot?>? rewards)
    {
        if (rewards is not { Count: 1 or 2 }) return Fault(head + "数量必须为 1 至 2", $"{head} must be one or two");
        for (int i = 0; i < rewards.Count; i++)
        {
            if (rewards[i]?.itemData == null) return Fault(Text($"{head}[{i}]未绑定物品"), $"{head}[{i}] names no item");
            if (rewards[i]!.isRandom) return Fault(Text($"{head}[{i}]不支持随机数量"), $"{head}[{i}] must not draw its number");
            if (rewards[i]!.num < 1) return Fault(Text($"{head}[{i}]数量必须大于 0"), $"{head}[{i}] needs a number above 0");
        }
        return null;
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

/// <summary>Pays back the stages of the road.</summary>
public sealed class FundData : DataAsset, IValidatedRow
{
    /// <summary>Its key in saves: the row's name.</summary>
    public string fundId
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>What joining costs: a product of the table of purchases.</summary>
    [RowName(typeof(IAPData))]
    public string paidTrackProductId { get; set; } = "iap_fund_pass_001";

    /// <summary>From the first stage to the last.</summary>
    public List<FundRewardNodeData?>? rewardNodes { get; set; }

    public bool TryGetNode(string? nodeId, [NotNullWhen(true)] out FundRewardNodeData? node)
    {
        node = string.IsNullOrWhiteSpace(nodeId) ? null : rewardNodes?.Find(node => string.Equals(node?.nodeId, nodeId, StringComparison.Ordinal));
        return node != null;
    }

    /// <exception cref="InvalidOperationException">The row is faulty; the game cannot start with it.</exception>
    public void ValidateOrThrow()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException(error);
    }

    public bool TryValidate(out string error)
    {
        error = FindFault() ?? "";
        return error.Length == 0;
    }

    private string? FindFault()
    {
        if (string.IsNullOrWhiteSpace(fundId)) return Fault("FundData[" + Name + "] 未配置 fundId", $"the fund {Name} has no fundId");
        if (string.IsNullOrWhiteSpace(paidTrackProductId)) return Fault("FundData[" + fundId + "] 未配置付费轨道 IAP 商品 ID", $"the fund {fundId} names no product for its paid rewards");
        if (rewardNodes == null) return Fault("FundData[" + fundId + "] 的奖励节点列表未初始化", $"the fund {fundId} has no rewardNodes");
        HashSet<string> known = new(StringComparer.Ordinal);
        FundRewardNodeData? last = null;
        for (int i = 0; i < rewardNodes.Count; i++)
        {
            if (rewardNodes[i] is not { } node) return Fault(string.Create(CultureInfo.InvariantCulture, $"FundData[{fundId}] 的节点[{i}]为空"), $"the fund {fundId} has a hole at node {i}");
            if (node.FindFault(fundId, i) is { } fault) return fault;
            if (!known.Add(node.nodeId)) return Fault("FundData[" + fundId + "] 存在重复节点 ID: " + node.nodeId, $"the fund {fundId} has two nodes called {node.nodeId}");
            if (last != null && (node.requiredChapterId, node.requiredLevelId).CompareTo((last.requiredChapterId, last.requiredLevelId)) < 0)
                return Fault("FundData[" + fundId + "] 节点[" + node.nodeId + "]的关卡顺序错误，必须按章节和关卡从低到高配置",
                    $"the fund {fundId} has the node {node.nodeId} out of order: each needs a later level than the one before");
            last = node;
        }
        return null;
    }
}

/// <summary>The table of funds.</summary>
public sealed class FundDataCollection : GameDataCollectionBase
{
    /// <summary>All rows.</summary>
    [AllRows]
    public List<FundData?>? listFundData { get; set; }

    public override void InitializeRuntime() => AllFund.Initialize(this);
}

/// <summary>The funds by name.</summary>
public static class AllFund
{
    public static Dictionary<string, FundData>? dictData { get; private set; }

    /// <exception cref="InvalidOperationException">A row is missing or faulty; the game cannot start so.</exception>
    public static void Initialize(FundDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        ArgumentNullException.ThrowIfNull(collection);
        foreach (FundData? fund in collection.listFundData ?? throw new InvalidOperationException(Fault("FundDataCollection.listFundData 未配置", "has no listFundData")))
        {
            if (fund == null) throw new InvalidOperationException(Fault("FundDataCollection 中存在空 Fund 配置", "has a hole among its funds"));
            fund.ValidateOrThrow();
            if (!dictData.TryAdd(fund.fundId, fund)) throw new InvalidOperationException(Fault("FundDataCollection 存在重复 Fund ID: " + fund.fundId, $"has the same fundId as another fund: {fund.fundId}"));
        }
    }

    public static bool TryGetFund(string? fundId, [NotNullWhen(true)] out FundData? fundData)
    {
        fundData = string.IsNullOrWhiteSpace(fundId) ? null : dictData?.GetValueOrDefault(fundId);
        return fundData != null;
    }
}
