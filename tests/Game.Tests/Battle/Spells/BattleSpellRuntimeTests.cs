/*
 * Checks the course of a tune in BattleSpellSystem and BattleOpponentSpellSystem: which entries
 * are taken, when a tune triggers, executes and rests, and what a stop, a fault or a missing need
 * does to it. A test calls Prepare, then a Begin method, then Pass, which turns seconds into
 * frames of 0.05, and reads the runtime states, the units' health and the log. Beginning needs an
 * active battlefield, which Enemies provides, so it comes first. Play bundles these steps up to
 * the first trigger.
 */
using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleSpellRuntimeTests : TestTunes
{
    /// <summary>
    /// Shared by the tests, so one that needs other values builds its own tune. Aura has a duration
    /// and a damage reduction because a lasting tune with neither is refused, as "wrong" below
    /// shows.
    /// </summary>
    private static readonly BattleSpellData Blow = Tune(SpellEffectType.SingleTargetDamage), Aura = Tune(SpellEffectType.SelfAura, tune =>
    {
        tune.flatDamageReduction = 5;
        tune.durationSeconds = 2;
    });

    [Fact]
    public void What_cannot_be_played_is_told_and_left_out()
    {
        TakeLog();
        BattleSpellData wrong = Tune(SpellEffectType.SelfAura);
        BattleSpellLoadoutEntry[] worn = [new(null), new(Blow), new(wrong), new(Aura)];
        Assert.True(BattleSpellSystem.Prepare(worn));
        // The slots are counted anew among the tunes that were taken: Blow moves from place 1 to 0
        // and Aura from 3 to 1. The log still names the places in the loadout, 0 and 2.
        Assert.Equal([(0, Blow), (1, Aura)], BattleSpellSystem.RuntimeStates.Select(state => (state.SlotIndex, state.Data!)));
        Assert.True(BattleOpponentSpellSystem.Prepare(worn));
        const string fault = "spell=battle_spell_0001, error=持续技能需要有效持续时间和至少一种持续效果 ===";
        // The empty entry is reported by the hero's system alone; the opponent's skips it without
        // a word.
        Assert.Equal(
            [
                "=== BattleSpellSystem: 无效装备 slot=0, spell=null ===", "=== BattleSpellSystem: 无效装备 slot=2, " + fault,
                "=== BattleOpponentSpellSystem: 无效技能 slot=2, " + fault,
            ], TakeLog());
        Assert.False(BattleSpellSystem.Begin(Hero), "Nothing is fought.");
        Assert.False(BattleSpellSystem.Prepare(null));
    }

    [Fact]
    public void A_tune_rests_anew_once_its_effect_is_over()
    {
        // Divides the cooldown by 1.25, so the 10 seconds of the entry become 8.
        Hero.RuntimeData!.attributes!.SetBase(AttributeType.SkillCooldown, 0.25f);
        Enemies((2, 0));
        var tune = new BattleSpellLoadoutEntry(Aura, 3, 10, 0, 2);
        BattleSpellSystem.Prepare([tune]);
        BattleSpellSystem.BeginCompetitive(Hero);
        BattleSpellRuntimeState state = BattleSpellSystem.RuntimeStates[0];
        Assert.Equal((8, BattleSpellRuntimePhase.Cooldown), (state.RemainingSeconds, state.Phase));
        // Stops two frames short of the 8 seconds; the next 0.2 seconds carry the tune over the
        // line.
        Pass(7.9f);
        Assert.Equal(0, state.TriggerCount);
        Pass(0.2f);
        Assert.Equal((1, BattleSpellRuntimePhase.Executing, 90), (state.TriggerCount, state.Phase, Hero.ResolveIncomingDamage(100)));
        Pass(1);
        Assert.InRange(state.ExecutionRemainingNormalized, 0.4f, 0.6f);
        // Frames without length must not use up the aura. The 1.1 seconds after them bring it past
        // its 2 seconds.
        Frames(3, 0);
        Pass(1.1f);
        Assert.Equal((BattleSpellRuntimePhase.Cooldown, 100), (state.Phase, Hero.ResolveIncomingDamage(100)));
        // The rest counts from the end of the effect. The aura began at about 8 and ended at about
        // 10, so the next trigger is due near 18: none at 17.9, one by 18.3. Counted from the
        // trigger it would have come at 16.
        Pass(7.7f);
        Assert.Equal(1, state.TriggerCount);
        Pass(0.4f);
        Assert.Equal(2, state.TriggerCount);
    }

    [Fact]
    public void A_fault_in_one_tune_does_not_silence_it()
    {
        TestUnit enemy = Enemies((2, 0))[0];
        bool fails = true;
        // Throws while the blow is being dealt. The health already stands at 90 afterwards, so the
        // damage is booked before the listener is called.
        enemy.OnBattleDamageReceived += (_, _, _) =>
        {
            if (fails) throw new InvalidOperationException("fault");
        };
        BattleSpellRuntimeState state = Play(Blow);
        Assert.StartsWith("=== BattleSpellSystem: 技能执行异常 spell=battle_spell_0001 ===\nSystem.InvalidOperationException: fault", Assert.Single(TakeLog()));
        // The tune rests as after a normal run instead of hanging in Executing, which is what lets
        // it strike again a second later.
        Assert.Equal((BattleSpellRuntimePhase.Cooldown, 90f), (state.Phase, enemy.CurrentHealth));
        fails = false;
        Pass(1.1f);
        Assert.Equal((2, 80f), (state.TriggerCount, enemy.CurrentHealth));
    }

    [Fact]
    public void In_the_campaign_it_waits_for_a_wave()
    {
        Enemies((2, 0));
        BattleSpellSystem.Prepare([new BattleSpellLoadoutEntry(Blow)]);
        Assert.True(BattleSpellSystem.Begin(Hero));
        BattleSpellRuntimeState state = BattleSpellSystem.RuntimeStates[0];
        Pass(3);
        // Nothing remains of the cooldown, yet there is no trigger: outside an active wave a ready
        // tune holds back.
        Assert.Equal((0, 0), (state.RemainingSeconds, state.TriggerCount));
        // It hears of the wave at once; the waves themselves still stand still, so it is over in the next frame.
        EventManager.TriggerEvent(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, new BattleWaveArgs { state = BattleWaveState.Active });
        Assert.Equal(1, state.TriggerCount);
        Pass(3);
        // The cooldown has run out once more, but the wave is over, so the count stays at 1.
        Assert.Equal((0, 1), (state.RemainingSeconds, state.TriggerCount));
    }

    [Fact]
    public void A_battle_that_stops_ends_what_plays_without_a_trace()
    {
        TestUnit enemy = Enemies((2, 0))[0];
        int ended = 0;
        EventManager.StartListening<BattleSpellTriggeredArgs>(EventNameBattleSpell.EVENT_BATTLE_SPELL_TRIGGERED, _ => ended++);
        // With the delay, Play returns after the trigger but half a second before the blow lands,
        // so Stop falls in between.
        BattleSpellRuntimeState state = Play(Tune(SpellEffectType.SingleTargetDamage, tune => tune.effectDelaySeconds = 0.5f));
        BattleSpellSystem.Stop();
        Pass(2);
        Assert.Equal((100f, 0f, BattleSpellRuntimePhase.Ready, 0), (enemy.CurrentHealth, state.RemainingSeconds, state.Phase, ended));

        // The next one is not taken for the one that was stopped.
        BattleSpellSystem.BeginCompetitive(Hero);
        // One second of cooldown, then the trigger; the blow lands at about 1.5 seconds, within
        // the next 0.6. If the stopped run were still alive, the health would drop below 90 or the
        // event would be counted twice.
        Pass(1.1f);
        Assert.True(state.IsExecuting);
        Pass(0.6f);
        Assert.Equal((90f, BattleSpellRuntimePhase.Cooldown, 1), (enemy.CurrentHealth, state.Phase, ended));
    }

    [Fact]
    public void Both_sides_of_a_duel_play_and_only_ones_own_tunes_are_told()
    {
        TestUnit enemy = Enemies((2, 0))[0];
        var told = new List<BattleSpellRuntimeState?>();
        EventManager.StartListening<BattleSpellTriggerStartedArgs>(EventNameBattleSpell.EVENT_BATTLE_SPELL_TRIGGER_STARTED, args => told.Add(args.spell));
        BattleSpellSystem.Prepare([new BattleSpellLoadoutEntry(Blow)]);
        // A value of 30 in place of the tune's 10 tells the two sides apart: the hero falls to 70,
        // the enemy to 90.
        BattleOpponentSpellSystem.Prepare([new BattleSpellLoadoutEntry(Blow, 1, 1, 30, 1)]);
        Assert.True(BattleSpellSystem.BeginCompetitive(Hero) && BattleOpponentSpellSystem.Begin(enemy));
        Pass(1.1f);
        Assert.Equal((70f, 90f), (Hero.CurrentHealth, enemy.CurrentHealth));
        Assert.Equal([BattleSpellSystem.RuntimeStates[0]], told);

        // Stopping one system leaves the other running: the hero loses another 30, while the enemy
        // stays at 90. The opponent's system ends by itself once its bearer is dead.
        BattleSpellSystem.Stop();
        Pass(1.1f);
        Assert.Equal((40f, 90f), (Hero.CurrentHealth, enemy.CurrentHealth));
        enemy.SetAlive(false);
        Pass(0.1f);
        Assert.False(BattleOpponentSpellSystem.IsRunning);
    }

    [Fact]
    public void A_heal_waits_until_something_is_missing()
    {
        Enemies((2, 0));
        BattleSpellSystem.Prepare([new BattleSpellLoadoutEntry(Tune(SpellEffectType.SelfHeal))]);
        BattleSpellSystem.BeginCompetitive(Hero);
        // Three times the cooldown, at full health. The tune is long ready, so a single frame is
        // enough once one point is missing.
        Pass(3);
        Assert.Equal(0, BattleSpellSystem.RuntimeStates[0].TriggerCount);
        Hero.TakeDirectDamage(1, null);
        Pass(Frame);
        Assert.Equal(1, BattleSpellSystem.RuntimeStates[0].TriggerCount);
    }
}
