namespace HammerHatch.Core;

public enum ItemValueTargetType
{
    Item = 0,
    AllDungeonKeys = 1,
}

/// <summary>What an amount of something is worth in gems; for those who set prices.</summary>
public sealed class ItemValueEntryData
{
    /// <summary>Name of the line.</summary>
    public string entryId { get; set; } = "";

    /// <summary>One item, or the keys of all dungeons together.</summary>
    public ItemValueTargetType targetType { get; set; }

    /// <summary>The item.</summary>
    public ItemData? item { get; set; }

    /// <summary>The amount that is valued.</summary>
    public int referenceAmount { get; set; } = 1;

    /// <summary>Gems for that amount.</summary>
    public double gemValue { get; set; } = 1;

    /// <summary>Why.</summary>
    public string note { get; set; } = "";

    public string StableTargetId =>
        targetType == ItemValueTargetType.AllDungeonKeys ? ItemValueTableData.AllDungeonKeysEntryId : item?.itemName ?? "";
}

/// <summary>The prices of time and of things in gems.</summary>
public sealed class ItemValueTableData : GameDataBootstrapAsset
{
    public const double DefaultMinutesPerGem = 15;
    public const string AllDungeonKeysEntryId = "all_dungeon_keys";

    /// <summary>None until a valid table was brought up.</summary>
    public static ItemValueTableData? Current { get; private set; }

    /// <summary>Minutes of waiting that one gem skips.</summary>
    public double minutesPerGem { get; set; } = DefaultMinutesPerGem;

    /// <summary>Gems worth one US dollar. Read by nothing.</summary>
    public double gemsPerUsd { get; set; } = 30;

    /// <summary>Values of items. Read by nothing.</summary>
    public List<ItemValueEntryData> entries { get; set; } = [];

    public static double ResolvedMinutesPerGem => Current is { } table && IsPositiveFinite(table.minutesPerGem) ? table.minutesPerGem : DefaultMinutesPerGem;

    /// <exception cref="InvalidOperationException">A price is not above 0.</exception>
    public override void InitializeRuntime()
    {
        if (!IsPositiveFinite(minutesPerGem)) throw new InvalidOperationException(Fault("每钻石可跳过时间必须大于0", "needs a minutesPerGem above 0"));
        if (!IsPositiveFinite(gemsPerUsd)) throw new InvalidOperationException(Fault("每美元对应钻石必须大于0", "needs a gemsPerUsd above 0"));
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    public static bool IsPositiveFinite(double value) => value > 0 && double.IsFinite(value);
}
