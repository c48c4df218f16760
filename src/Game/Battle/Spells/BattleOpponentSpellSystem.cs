using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>The tunes of a hero whom one duels. One sees and hears them like one's own; pages show none of them.</summary>
public static class BattleOpponentSpellSystem
{
    private static readonly BattleSpellRuntime Runtime = new(nameof(BattleOpponentSpellSystem), isPlayers: false);

    public static IReadOnlyList<BattleSpellRuntimeState> RuntimeStates => Runtime.States;

    public static bool IsRunning => Runtime.IsRunning;

    /// <inheritdoc cref="BattleSpellRuntime.Prepare"/>
    public static bool Prepare(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells) => Runtime.Prepare(equippedSpells);

    public static bool Begin(UnitBase? spellOwner) => Runtime.Begin(spellOwner, waitForWave: false);

    public static void Stop() => Runtime.Stop();

    public static void Clear() => Runtime.Clear();
}
