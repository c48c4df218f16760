using System.Globalization;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Rewards;

public enum MilestoneType
{
    /// <summary>One present for one level.</summary>
    Fixed = 0,

    /// <summary>Again and again, with counts that grow.</summary>
    LoopFormula = 1,
}

/// <summary>An item whose count follows from the level.</summary>
public sealed class MilestoneRewardFormulaSlot
{
    public ItemData? itemData { get; set; }

    /// <summary>x is the number of the level.</summary>
    public FormulaExpression formula { get; set; } = new();

    public RewardArgs GetRewardArgs(int levelIndex) => new(itemData?.itemName ?? "", MilestoneFormula.EvaluateRewardNum(formula, levelIndex));
}

public static class MilestoneFormula
{
    public static int EvaluateRewardNum(FormulaExpression formula, int levelIndex) => formula.EvaluateInt(levelIndex);
}

/// <summary>What completing levels of the campaign brings beside the fight's own reward. Levels count from 1 along the whole road.</summary>
public sealed class MilestoneData : DataAsset
{
    public const int DEFAULT_LOOP_INTERVAL = 1;

    /// <summary>Its key.</summary>
    public string milestoneName { get; set; } = "";

    public MilestoneType milestoneType { get; set; }

    /// <summary>The level of a fixed one.</summary>
    public int levelIndex { get; set; }

    /// <summary>What a fixed one brings.</summary>
    public List<ItemDataSlot> listRewardSlot { get; set; } = [];

    /// <summary>The first level of a repeated one.</summary>
    public int loopStartLevelIndex { get; set; }

    /// <summary>Levels from one time to the next.</summary>
    public int loopInterval { get; set; } = DEFAULT_LOOP_INTERVAL;

    /// <summary>What a repeated one brings.</summary>
    public List<MilestoneRewardFormulaSlot> listFormulaRewardSlot { get; set; } = [];

    /// <summary>The level that it stands for when the player is at one: of a repeated one, the latest.</summary>
    public int GetTargetLevelIndex(int currentLevelIndex)
    {
        if (milestoneType == MilestoneType.Fixed) return levelIndex;
        int interval = Math.Max(1, loopInterval);
        return currentLevelIndex < loopStartLevelIndex ? loopStartLevelIndex : loopStartLevelIndex + (currentLevelIndex - loopStartLevelIndex) / interval * interval;
    }

    public List<RewardArgs> GetRewardArgsList(int targetLevelIndex) => milestoneType == MilestoneType.LoopFormula
        ? [.. listFormulaRewardSlot.Select(slot => slot.GetRewardArgs(targetLevelIndex))]
        : [.. listRewardSlot.Select(static slot => new RewardArgs(slot.itemData?.itemName ?? "", slot.num))];

    public int GetSortLevelIndex() => milestoneType == MilestoneType.Fixed ? levelIndex : loopStartLevelIndex;

    public string GetClaimKey(int currentLevelIndex) =>
        milestoneType == MilestoneType.Fixed ? milestoneName : string.Create(CultureInfo.InvariantCulture, $"{milestoneName}_{GetTargetLevelIndex(currentLevelIndex)}");

    /// <summary>Finds faults in its formulas now.</summary>
    /// <exception cref="FormatException">A formula is malformed.</exception>
    public void PrecompileFormulas()
    {
        if (milestoneType != MilestoneType.LoopFormula) return;
        foreach (MilestoneRewardFormulaSlot slot in listFormulaRewardSlot) slot.formula.Precompile();
    }
}

/// <summary>The table of milestones.</summary>
public sealed class MilestoneDataCollection : GameDataCollectionBase
{
    /// <summary>The milestones.</summary>
    [AllRows]
    public List<MilestoneData>? listMilestoneData { get; set; }

    public override void InitializeRuntime() => AllMilestone.Initialize(this);
}

public static class AllMilestone
{
    /// <summary>None before the table is up.</summary>
    public static Dictionary<string, MilestoneData>? dictData { get; private set; }

    /// <exception cref="ArgumentException">Two rows have one name.</exception>
    public static void Initialize(MilestoneDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (MilestoneData row in collection?.listMilestoneData ?? [])
        {
            row.PrecompileFormulas();
            dictData.Add(row.milestoneName, row);
        }
    }
}
