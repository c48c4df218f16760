using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>Plays the tunes of a hero whom one duels. He knows none yet.</summary>
public static class BattleOpponentSpellSystem
{
    /// <inheritdoc cref="BattleSpellSystem.Prepare"/>
    public static bool Prepare(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells) => false;

    public static bool Begin(UnitBase? spellOwner) => false;

    public static void Stop()
    {
    }

    public static void Clear()
    {
    }
}
