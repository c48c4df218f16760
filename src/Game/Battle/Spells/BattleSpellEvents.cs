namespace HammerHatch.Battle;

public static class EventNameBattleSpell
{
    /// <summary>The hero has other tunes. Carries <see cref="BattleSpellLoadoutArgs"/>.</summary>
    public const string EVENT_BATTLE_SPELL_LOADOUT_CHANGED = "EVENT_BATTLE_SPELL_LOADOUT_CHANGED";

    /// <summary>A tune begins. Carries <see cref="BattleSpellTriggerStartedArgs"/>.</summary>
    public const string EVENT_BATTLE_SPELL_TRIGGER_STARTED = "EVENT_BATTLE_SPELL_TRIGGER_STARTED";

    /// <summary>A tune's effect is over. Carries <see cref="BattleSpellTriggeredArgs"/>.</summary>
    public const string EVENT_BATTLE_SPELL_TRIGGERED = "EVENT_BATTLE_SPELL_TRIGGERED";
}

public sealed class BattleSpellLoadoutArgs : Core.EventArgs
{
    /// <summary>The living list, not a copy.</summary>
    public IReadOnlyList<BattleSpellRuntimeState>? spells;
}

/// <summary>Read it while it is told: the next tune's news comes in the same object.</summary>
public sealed class BattleSpellTriggerStartedArgs : Core.EventArgs
{
    public BattleSpellRuntimeState? spell;
}

/// <inheritdoc cref="BattleSpellTriggerStartedArgs"/>
public sealed class BattleSpellTriggeredArgs : Core.EventArgs
{
    public BattleSpellRuntimeState? spell;

    /// <summary>Damage dealt or health given back; 0 where it travels on projectiles and lands later.</summary>
    public float appliedValue;
}
