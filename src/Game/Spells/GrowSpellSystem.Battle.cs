namespace HammerHatch.Spells;

/// <summary>This part: what a battle takes over.</summary>
public sealed partial class GrowSpellSystem
{
    /// <summary>The tunes that the hero plays in battle.</summary>
    public static IReadOnlyList<BattleSpellLoadoutEntry> ResolveBattleLoadout() => [];
}
