using HammerHatch.Gear;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>The tunes of the player's hero.</summary>
public static class BattleSpellSystem
{
    private static readonly BattleSpellRuntime Runtime = new(nameof(BattleSpellSystem), isPlayers: true);

    /// <summary>What the hero can play in this battle.</summary>
    public static IReadOnlyList<BattleSpellRuntimeState> RuntimeStates => Runtime.States;

    public static bool IsRunning => Runtime.IsRunning;

    /// <inheritdoc cref="BattleSpellRuntime.Prepare"/>
    public static bool Prepare(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells) => Runtime.Prepare(equippedSpells);

    /// <summary>Takes over what every hero can play from the start.</summary>
    public static bool PrepareDefaultLoadout()
    {
        if (DefaultUserConfig.Current is { } config) return Prepare(BattleSpellLoadout.CreateLevelOne(config.GetStarterSpells()));
        GLog.LogError("=== BattleSpellSystem: default_user_config 尚未初始化 ===");
        return Prepare(null);
    }

    /// <summary>Plays while a wave is being fought.</summary>
    public static bool Begin(UnitBase? spellOwner) => Runtime.Begin(spellOwner, waitForWave: true);

    /// <summary>Plays all the time, in a duel.</summary>
    public static bool BeginCompetitive(UnitBase? spellOwner) => Runtime.Begin(spellOwner, waitForWave: false);

    public static void Stop() => Runtime.Stop();

    public static void Clear() => Runtime.Clear();
}
