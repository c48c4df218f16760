namespace HammerHatch.Rivals;

/// <summary>What a won box is: a lunchbox, a toolbox, a strongbox.</summary>
public enum PlunderRewardChestTier
{
    Normal = 0,
    Advanced = 1,
    Superior = 2,
}

/// <summary>What always lies in a box.</summary>
public sealed class PlunderRewardData
{
    public ItemData? itemData { get; set; }

    public int num { get; set; } = 1;
}

/// <summary>What may lie in a box, once the player has come far enough.</summary>
public sealed class PlunderRandomRewardData
{
    /// <summary>The chapter from which it is there.</summary>
    public int requiredChapterId { get; set; } = 1;

    /// <summary>The level in that chapter.</summary>
    public int requiredLevelId { get; set; } = 1;

    public ItemData? itemData { get; set; }

    public int minNum { get; set; } = 1;

    public int maxNum { get; set; } = 1;

    /// <summary>Its share among the others.</summary>
    public float weight { get; set; } = 1;
}

/// <summary>What lies in the boxes of one tier.</summary>
public sealed class PlunderRewardChestData
{
    public PlunderRewardChestTier tier { get; set; }

    public List<PlunderRewardData?>? guaranteedRewards { get; set; } = [];

    /// <summary>How many of the pool come with it, at least.</summary>
    public int randomRewardPickCountMin { get; set; } = 1;

    /// <summary>How many of the pool come with it, at most.</summary>
    public int randomRewardPickCountMax { get; set; } = 2;

    public List<PlunderRandomRewardData?>? randomRewardPool { get; set; } = [];

    /// <summary>False with its first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FirstFault() ?? "";
        return error.Length == 0;
    }

    private string? FirstFault()
    {
        if (guaranteedRewards is not { Count: > 0 }) return Fault("宝箱固定奖励列表不能为空", "needs guaranteedRewards");
        HashSet<string> names = new(StringComparer.Ordinal);
        for (int i = 0; i < guaranteedRewards.Count; i++)
        {
            PlunderRewardData? reward = guaranteedRewards[i];
            string position = Fault("宝箱固定奖励第 " + (i + 1) + " 项", $"guaranteed reward {(i + 1)} ");
            if (FaultOf(reward?.itemData) is { } fault) return position + fault;
            if (reward!.num < 1) return Fault(position + "数量必须大于 0", $"{position}needs a number above 0");
            if (!names.Add(reward.itemData!.itemName)) return Fault("宝箱固定奖励物品重复：" + reward.itemData.itemName, $"gives the same thing twice: {reward.itemData.itemName}");
        }
        if (randomRewardPickCountMin < 0 || randomRewardPickCountMax < randomRewardPickCountMin)
            return Fault("随机奖励抽取品类范围无效", "needs a randomRewardPickCountMin from 0 up and a randomRewardPickCountMax that is not below it");

        HashSet<string> pooled = new(StringComparer.Ordinal);
        for (int i = 0; i < (randomRewardPool?.Count ?? 0); i++)
        {
            string position = Fault("随机奖励池第 " + (i + 1) + " 项", $"place {(i + 1)} of its randomRewardPool ");
            if (randomRewardPool![i] is not { } entry) return Fault(position + "为空", $"{position}is empty");
            if (FaultOf(entry.itemData) is { } fault) return position + fault;
            string name = entry.itemData!.itemName;
            if (!pooled.Add(name)) return Fault("随机奖励池物品重复：" + name, $"draws from the same thing twice: {name}");
            if (names.Contains(name)) return Fault("随机奖励不能与固定奖励重复：" + name, $"draws what it gives anyway: {name}");
            if (entry.requiredChapterId < 1 || entry.requiredLevelId < 1)
                return Fault(position + "主线解锁关卡必须大于 0", $"{position}needs a requiredChapterId and a requiredLevelId from 1 up");
            if (entry.minNum < 1 || entry.maxNum < entry.minNum) return Fault(position + "数量范围无效", $"{position}needs a minNum from 1 up and a maxNum that is not below it");
            if (!(float.IsFinite(entry.weight) && entry.weight > 0)) return Fault(position + "权重必须为有限正数", $"{position}needs a weight above 0");
        }
        return null;
    }

    private static string? FaultOf(ItemData? item) => item == null ? Fault("未配置物品", "names no item")
        : string.IsNullOrEmpty(item.itemName)
        ? Fault("物品名称为空", "names an item without a name") : null;
}
