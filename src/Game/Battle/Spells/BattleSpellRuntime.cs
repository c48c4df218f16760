using System.Diagnostics.CodeAnalysis;
using HammerHatch.Spells;

namespace HammerHatch.Battle;

/// <summary>
/// Plays the tunes of one hero by themselves: each rests, begins as soon as it is ready and has somebody to act on, and rests again once
/// its effect is over. Both sides of a duel have one.
/// </summary>
/// <param name="name">Who speaks in the log.</param>
/// <param name="isPlayers">Pages hear of the player's tunes, and they may wait for a wave.</param>
internal sealed class BattleSpellRuntime(string name, bool isPlayers)
{
    private readonly List<BattleSpellRuntimeState> states = [];
    private readonly BattleSpellTriggerStartedArgs triggerStarted = new();
    private readonly BattleSpellTriggeredArgs triggered = new();
    private UnitBase? owner;

    /// <summary>Advances whenever it begins or stops: what began before gives up.</summary>
    private int version;
    private int combatVersion;
    private bool isWaveActive, waitsForWave;

    public IReadOnlyList<BattleSpellRuntimeState> States => states;

    public bool IsRunning { get; private set; }

    [MemberNotNullWhen(true, nameof(owner))]
    private bool IsOwnerAlive => owner.Exists() && !owner.isDead;

    /// <summary>Takes over what the hero knows. What cannot be played is told and left out.</summary>
    /// <returns>Whether he can play anything.</returns>
    public bool Prepare(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells)
    {
        Stop();
        states.Clear();
        for (int i = 0; i < (equippedSpells?.Count ?? 0); i++)
        {
            BattleSpellLoadoutEntry? entry = equippedSpells![i];
            if (entry?.Data is not { } data)
            {
                if (isPlayers) GLog.LogError($"=== {name}: 无效装备 slot={i}, spell=null ===");
            }
            else if (!data.TryValidate(out string error)) GLog.LogError($"=== {name}: {(isPlayers ? "无效装备" : "无效技能")} slot={i}, spell={data.Name}, error={error} ===");
            else states.Add(CreateState(entry, data, states.Count));
        }
        NotifyLoadoutChanged();
        return states.Count > 0;
    }

    /// <summary>Every tune begins a battle with its whole rest before it.</summary>
    /// <returns>False where nobody can play, or nothing is fought.</returns>
    public bool Begin(UnitBase? spellOwner, bool waitForWave)
    {
        Stop();
        if (!spellOwner.Exists() || spellOwner.isDead || states.Count == 0 || !BattleCombatLifetime.IsActive) return false;
        owner = spellOwner;
        combatVersion = BattleCombatLifetime.Version;
        IsRunning = true;
        waitsForWave = waitForWave;
        isWaveActive = !waitForWave || BattleWaveControl.IsWaveActive;
        if (waitForWave) EventManager.StartListening<BattleWaveArgs>(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, OnWaveChanged);
        version++;
        foreach (BattleSpellRuntimeState state in states)
        {
            state.ResolvedCooldownSeconds = state.RemainingSeconds = owner.ResolveSkillCooldown(state.BaseCooldownSeconds);
            state.IsRunning = true;
        }
        RunAsync(version).Forget(exception => GLog.LogError($"=== {name}: 运行异常 ===\n{exception}"));
        return true;
    }

    /// <summary>Ends what plays; it knows its tunes still.</summary>
    public void Stop()
    {
        EventManager.StopListening<BattleWaveArgs>(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, OnWaveChanged);
        owner = null;
        IsRunning = isWaveActive = waitsForWave = false;
        combatVersion = 0;
        version++;
        foreach (BattleSpellRuntimeState state in states)
        {
            state.IsRunning = false;
            state.End();
        }
    }

    public void Clear()
    {
        Stop();
        states.Clear();
        NotifyLoadoutChanged();
    }

    /// <summary>Whether a playing of a tune may go on.</summary>
    internal bool IsExecutionActive(BattleSpellRuntimeState state, UnitBase caster, int expectedVersion) =>
        IsCurrent(expectedVersion) && caster == owner && IsOwnerAlive && state.IsResolvingEffect;

    /// <summary>The effect of a tune is over, however it ended.</summary>
    /// <param name="fault">What went wrong, or null.</param>
    internal void EndExecution(BattleSpellRuntimeState state, int expectedVersion, float appliedValue, Exception? fault)
    {
        if (fault != null) Tell(state, fault);
        // Since then it may have been stopped, and begun anew with a playing of its own.
        if (version != expectedVersion) return;
        bool goesOn = IsCurrent(expectedVersion);
        if (goesOn && state.IsResolvingEffect) state.RemainingSeconds = state.ResolvedCooldownSeconds;
        state.End();
        if (!goesOn || fault != null || !isPlayers) return;
        triggered.spell = state;
        triggered.appliedValue = appliedValue;
        Announce(EventNameBattleSpell.EVENT_BATTLE_SPELL_TRIGGERED, triggered, state);
    }

    /// <summary>Whoever fails to hear of a tune must not silence it, nor the others.</summary>
    private void Announce<T>(string eventName, T news, BattleSpellRuntimeState state) where T : Core.EventArgs
    {
        try { EventManager.TriggerEvent(eventName, news); }
        catch (Exception exception) { Tell(state, exception); }
    }

    private void Tell(BattleSpellRuntimeState state, Exception fault) => GLog.LogError($"=== {name}: 技能执行异常 spell={state.Data?.spellName} ===\n{fault}");

    private bool IsCurrent(int expectedVersion) => IsRunning && version == expectedVersion && BattleCombatLifetime.IsCurrent(combatVersion);

    private static BattleSpellRuntimeState CreateState(BattleSpellLoadoutEntry entry, BattleSpellData data, int slot) => new()
    {
        SlotIndex = slot,
        Data = data,
        Level = entry.Level,
        BaseCooldownSeconds = entry.CooldownSeconds,
        ResolvedCooldownSeconds = entry.CooldownSeconds,
        RemainingSeconds = entry.CooldownSeconds,
        ResolvedEffectDelaySeconds = data.ResolvedEffectDelaySeconds,
        ResolvedExecutionDurationSeconds = data.ResolvedExecutionDurationSeconds,
        ResolvedEffectValue = entry.EffectValue,
        ResolvedEffectValueMultiplier = entry.EffectValueMultiplier,
    };

    private async Task RunAsync(int expectedVersion)
    {
        if (isPlayers) TryTriggerReadySpells();
        while (IsCurrent(expectedVersion))
        {
            await Wait.NextFrame();
            if (!IsCurrent(expectedVersion)) return;
            if (!IsOwnerAlive)
            {
                Stop();
                return;
            }
            Tick(Time.Delta);
        }
    }

    private void Tick(float deltaTime)
    {
        if (deltaTime <= 0) return;
        if (waitsForWave) isWaveActive = BattleWaveControl.IsWaveActive;
        foreach (BattleSpellRuntimeState state in states) state.CountDown(deltaTime);
        TryTriggerReadySpells();
    }

    private void OnWaveChanged(BattleWaveArgs? args)
    {
        bool wasActive = isWaveActive;
        isWaveActive = args?.state == BattleWaveState.Active;
        if (!wasActive) TryTriggerReadySpells();
    }

    private void TryTriggerReadySpells()
    {
        if (!isWaveActive) return;
        // What a tune sets off may end the battle, and with it the list.
        for (int i = 0; i < states.Count && IsCurrent(version) && IsOwnerAlive; i++)
        {
            BattleSpellRuntimeState state = states[i];
            if (state.RemainingSeconds <= 0 && !state.IsResolvingEffect && BattleSpellExecutor.CanExecute(state, owner)) Trigger(state, owner);
        }
    }

    private void Trigger(BattleSpellRuntimeState state, UnitBase caster)
    {
        state.Begin();
        if (isPlayers)
        {
            triggerStarted.spell = state;
            Announce(EventNameBattleSpell.EVENT_BATTLE_SPELL_TRIGGER_STARTED, triggerStarted, state);
        }
        BattleAudio.PlaySpellCast(state.Data!);
        BattleSpellExecution.Start(this, state, caster, version);
    }

    private void NotifyLoadoutChanged()
    {
        if (isPlayers) EventManager.TriggerEvent(EventNameBattleSpell.EVENT_BATTLE_SPELL_LOADOUT_CHANGED, new BattleSpellLoadoutArgs { spells = states });
    }
}
