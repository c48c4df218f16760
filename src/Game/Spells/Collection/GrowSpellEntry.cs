namespace HammerHatch.Spells;

/// <summary>A tune of the player as pages show it.</summary>
public sealed class GrowSpellEntry(UserSpellEntry? owned, GrowSpellData? data, bool isEquipped)
{
    public UserSpellEntry? UserSpell { get; } = owned;

    public GrowSpellData? GrowSpellData { get; } = data;

    /// <summary>He hums it.</summary>
    public bool IsEquipped { get; } = isEquipped;

    public BattleSpellData? BattleSpellData => GrowSpellData?.battleSpellData;

    public int Level => UserSpell?.level ?? 1;

    public int Experience => UserSpell?.experience ?? 0;

    /// <summary>Copies to the next level; 0 at the highest.</summary>
    public int RequiredExperience => GrowSpellData?.GetUpgradeExperienceRequired(Level) ?? 0;

    public bool IsMaxLevel => RequiredExperience < 1;

    public bool CanUpgrade => !IsMaxLevel && Experience >= RequiredExperience;

    public float ExperienceProgress01 => IsMaxLevel ? 1 : Math.Clamp((float)Experience / RequiredExperience, 0, 1);
}

/// <summary>Where drawing stands, for pages.</summary>
public readonly record struct GrowSpellSummonProgressSnapshot(int Level, int Experience, int RequiredExperience)
{
    public bool IsMaxLevel => RequiredExperience < 1;

    public float Progress01 => IsMaxLevel ? 1 : Math.Clamp((float)Experience / RequiredExperience, 0, 1);
}
