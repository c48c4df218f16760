using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>Plays the hero's tunes by itself while he fights. He knows none yet.</summary>
public static class BattleSpellSystem
{
    /// <summary>What the hero can play in this battle.</summary>
    public static IReadOnlyList<BattleSpellRuntimeState> RuntimeStates => [];

    /// <summary>Takes over what the hero knows; false where that is nothing.</summary>
    public static bool Prepare(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells) => false;

    /// <summary>Plays while a wave is being fought.</summary>
    public static bool Begin(UnitBase? spellOwner) => false;

    /// <summary>Plays all the time, in a duel.</summary>
    public static bool BeginCompetitive(UnitBase? spellOwner) => false;

    public static void Stop()
    {
    }

    public static void Clear()
    {
    }
}
