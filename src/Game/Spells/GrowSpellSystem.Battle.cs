using HammerHatch.Gear;

namespace HammerHatch.Spells;

/// <summary>This part: what a battle takes over.</summary>
public sealed partial class GrowSpellSystem
{
    /// <summary>The tunes that the hero plays in battle; without a system, what every hero knows.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> ResolveBattleLoadout() =>
        TryGetInstance(out GrowSpellSystem? system) ? system.BuildBattleLoadout() : BattleSpellLoadout.CreateLevelOne(DefaultUserConfig.Current?.GetStarterSpells());

    public IReadOnlyList<BattleSpellLoadoutEntry> BuildBattleLoadout() => GrowSpellRules.BuildLoadout(Record, Table);
}
