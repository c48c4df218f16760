namespace HammerHatch.Stats;

/// <summary>How units grow with their level.</summary>
public sealed class UnitGrowthSettings
{
    public const int DefaultSimulatorMaxLevel = 1000;
    public const float DefaultUnitGrowthPerLevel = 0.1f;
    public const float DefaultDefenseConstant = 100;

    /// <summary>The highest level that simulations go to.</summary>
    public int simulatorMaxLevel { get; set; } = DefaultSimulatorMaxLevel;

    /// <summary>Share of the base that a unit of growth rate 1 gains with each level.</summary>
    public float unitGrowthPerLevel { get; set; } = DefaultUnitGrowthPerLevel;

    /// <summary>Defence that would halve damage; hits do not read it.</summary>
    public float defenseConstant { get; set; } = DefaultDefenseConstant;

    /// <summary>The curve along the stages.</summary>
    public CombatProgressionWorkbenchSettings? progression { get; set; } = new();

    public float ResolvedUnitGrowthPerLevel => MathF.Max(0, unitGrowthPerLevel);

    public int ResolvedSimulatorMaxLevel => Math.Max(1, simulatorMaxLevel);

    public float ResolvedDefenseConstant => MathF.Max(1, defenseConstant);

    public bool TryValidate(out string error)
    {
        error = "";
        if (simulatorMaxLevel < 1) error = Fault("单位模拟器最高等级必须大于 0", "needs a simulatorMaxLevel above 0");
        else if (!UnitProgressionFormula.IsFiniteNonNegative(unitGrowthPerLevel)) error = Fault("单位每级成长率必须是大于或等于 0 的有限数", "needs a unitGrowthPerLevel from 0 up");
        else if (!(defenseConstant >= 1)) error = Fault("防御递减常数必须大于或等于 1", "needs a defenseConstant from 1 up");
        else return UnitProgressionFormula.TryValidate(progression, out error);
        return false;
    }
}
