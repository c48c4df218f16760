using HammerHatch.Engine.Assets;

namespace HammerHatch.Platform;

/// <summary>Places of advertisements, as the publisher's strategy calls them.</summary>
public enum KVCOPSNode
{
    ad_banner = 0,
    ad_native = 1,
    ad_load = 2,
    ad_ngs = 3,
    v_doubleReward_main = 4,
    v_rewardedGrow = 5,
    v_plunderAttempts = 6,
    v_petMatingAdvanced_refresh = 7,
    v_dungeon001_key = 8,
    v_dungeon002_key = 9,
    v_dungeon003_key = 10,
    v_afkQuick = 11,
    v_pvpWinChest = 12,
    mainKills = 13,
}

/// <summary>An occasion on which an advertisement can be watched.</summary>
public sealed class AdData : DataAsset, IValidatedRow
{
    /// <summary>What features ask for: the row's name.</summary>
    public string adName
    {
        get => Name;
        set => Name = value;
    }

    /// <summary>Its shape; asked for in another one, it is refused.</summary>
    public OperationsAdFormat format { get; set; }

    /// <summary>Where the publisher serves it.</summary>
    public KVCOPSNode operationsNode { get; set; } = KVCOPSNode.v_doubleReward_main;

    /// <summary>Whether a day has only so many.</summary>
    public bool isDailyReset { get; set; }

    /// <summary>How many a day has then; -1 for any number.</summary>
    public int dailyLimit { get; set; }

    /// <summary>The place's name in the publisher's strategy.</summary>
    public string OperationsNodeName => operationsNode.ToString();

    /// <param name="error">The first fault, or "".</param>
    public bool TryValidate(out string error)
    {
        error = string.IsNullOrWhiteSpace(adName) ? Fault("广告 ID 为空", "has no adName")
            : !Enum.IsDefined(format) ? Fault("广告类型非法: " + format, $"has no valid format: {format}")
            : !Enum.IsDefined(operationsNode) ? Fault("Korvo 节点非法: " + operationsNode, $"has no valid operationsNode: {operationsNode}")
            : dailyLimit < -1 ? Fault("每日上限非法: " + dailyLimit, $"needs a dailyLimit from -1 up, not {dailyLimit}")
            : isDailyReset && dailyLimit == 0 ? Fault("启用每日重置时，每日上限不能为 0", "starts anew each day, so it needs a dailyLimit other than 0")
            : "";
        return error.Length == 0;
    }
}

/// <summary>The table of all advertisements.</summary>
public sealed class AdDataCollection : GameDataCollectionBase
{
    /// <summary>All rows.</summary>
    [AllRows]
    public List<AdData?>? listData { get; set; }

    public override void InitializeRuntime() => AllAd.Initialize(this);
}
