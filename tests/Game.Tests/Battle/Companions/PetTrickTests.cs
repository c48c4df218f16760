/*
 * Plays pet tricks in a small staged fight and checks health, targets and attack numbers after a
 * given time. Each test hands a loadout to Begin, which sets up and starts the one runtime, and
 * then moves time on with Pass or with single ticks, while other blows are dealt straight to the
 * units. Begin may be called again within a test: the loadout changes, but the units keep the
 * health they have by then.
 */
using HammerHatch.Battle;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>What each trick does to a pet with 100 health and 10 damage, its wounded hero with half of his 100, and two enemies.</summary>
public sealed class PetTrickTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly TestUnit hero, pet, near, far;
    private readonly BattlePetSkillRuntime runtime = new();

    public PetTrickTests()
    {
        hero = battle.Add(UnitCamp.Ally, 0, 0);
        pet = battle.Add(UnitCamp.Ally, 1, 0, data => data.role = UnitRole.Pet);
        near = battle.Add(UnitCamp.Enemy, 2, 0);
        far = battle.Add(UnitCamp.Enemy, 9, 0);
        battle.Stand(hero);
        hero.TakeDirectDamage(50, null);
    }

    public void Dispose() => battle.Dispose();

    private string Health => $"hero {hero.CurrentHealth:0.#}, pet {pet.CurrentHealth:0.#}, near {near.CurrentHealth:0.#}, far {far.CurrentHealth:0.#}";

    /// <summary>
    /// The calls must come in this order. The runtime asks a function for the current target and
    /// gets near, so a trick aimed at one enemy leaves far alone.
    /// </summary>
    private void Begin(BattlePetSkillLoadoutSnapshot skills)
    {
        runtime.Setup(pet, hero, skills, 0, () => near, () => 4);
        runtime.Start();
        runtime.BeginWaveCombat();
    }

    private void Pass(float seconds)
    {
        // The 0.01 absorbs rounding in the summed steps: Pass(0.3f) makes three ticks, at 0, 0.1
        // and 0.2, and a sum just under 0.3 adds no fourth.
        for (float time = 0; time < seconds - 0.01f; time += 0.1f) runtime.Tick(0.1f);
    }

    [Theory]
    [InlineData("pounce", 8, "hero 50, pet 100, near 76, far 100")]
    [InlineData("spark", 10, "hero 50, pet 100, near 78, far 100")]
    [InlineData("stampede", 10, "hero 50, pet 100, near 94, far 94")]
    [InlineData("lick", 10, "hero 59, pet 100, near 100, far 100")]
    [InlineData("hum", 17, "hero 60, pet 100, near 100, far 100")]
    public void A_trick_is_used_as_soon_as_it_is_ready(string trick, float seconds, string health)
    {
        Begin(TestPets.Know(TestPets.Trick(trick)));
        // Stops 0.2 short of the cooldown, when nothing may have happened yet. The second Pass
        // ends 0.1 after the given seconds: if both are 8, that is 7.8 and then 0.3. Where seconds
        // is larger, the rest is time for the trick to work.
        Pass(MathF.Min(seconds, TestPets.Trick(trick).cooldownSeconds) - 0.2f);
        Assert.Equal("hero 50, pet 100, near 100, far 100", Health);
        Pass(seconds - MathF.Min(seconds, TestPets.Trick(trick).cooldownSeconds) + 0.3f);
        Assert.Equal(health, Health);
    }

    [Fact]
    public void All_look_at_the_pet_that_asks_for_it_until_it_stops()
    {
        Begin(TestPets.Know(TestPets.Trick("look_at_me")));
        Pass(11.1f);
        Assert.Equal((pet, pet), (near.CurrentBattleTarget, far.CurrentBattleTarget));
        Pass(2.7f);
        Assert.Same(pet, far.CurrentBattleTarget);
        Pass(0.4f);
        Assert.Equal((null, null), (near.CurrentBattleTarget, far.CurrentBattleTarget));
    }

    [Fact]
    public void A_hard_shell_keeps_a_third_of_the_blows_away_for_a_while()
    {
        Begin(TestPets.Know(TestPets.Trick("hard_shell")));
        Pass(11.1f);
        pet.TakeDirectDamage(10, near);
        // The shell keeps 3 of the 10 away. At 15.2 seconds it is gone, and the same blow costs
        // all 10.
        Assert.Equal(93, pet.CurrentHealth);
        Pass(4.1f);
        pet.TakeDirectDamage(10, near);
        Assert.Equal(83, pet.CurrentHealth);
    }

    [Fact]
    public void Traits_change_the_pet_for_the_whole_battle_and_no_longer()
    {
        foreach ((string trait, float damage, float health, float taken) in new[] { ("brave", 11f, 100f, 10f), ("stout", 10, 112, 10), ("thick_coat", 10, 100, 9) })
        {
            Begin(TestPets.Know(TestPets.Trick(trait)));
            // The loss is measured from here and not from 100, since a trait may change health
            // too.
            float before = pet.CurrentHealth;
            pet.TakeDirectDamage(10, near);
            Assert.Equal((trait, damage, health, taken), (trait, pet.Damage, pet.MaxHealth, MathF.Round(before - pet.CurrentHealth, 2)));
            runtime.Stop();
            Assert.Equal((10, 100), (pet.Damage, pet.MaxHealth));
            pet.Heal(100);
        }
    }

    [Fact]
    public void It_warms_up_with_every_bite_and_cools_down_at_once()
    {
        Begin(TestPets.Know(TestPets.Trick("warming_up")));
        // Twelve bites make it 20 percent faster. Taking turns keeps both enemies alive: six bites
        // of 10 each, where twelve on one would be 120 against 100 health.
        for (int i = 0; i < 12; i++) pet.PerformBattleAttack(i % 2 == 0 ? near : far);
        Assert.Equal(1 / 1.2f, pet.AttackInterval, 4);
        Pass(4.8f);
        // A thirteenth bite makes it no faster but starts the time anew, so the bonus still holds
        // 9.6 seconds after the twelfth. It is gone in one step 5.1 seconds after this last one.
        pet.PerformBattleAttack(near);
        Pass(4.8f);
        Assert.Equal(1 / 1.2f, pet.AttackInterval, 4);
        Pass(0.3f);
        Assert.Equal(1, pet.AttackInterval, 4);
    }

    [Fact]
    public void Kills_feed_it_its_last_word_hurts_and_it_steps_in_for_its_hero()
    {
        pet.TakeDirectDamage(50, null);
        Begin(TestPets.Know(TestPets.Trick("snack")));
        pet.DealDirectSkillDamage(far, 100);
        Assert.Equal(55, pet.CurrentHealth);

        Begin(new(null, [TestPets.Trick("step_in"), TestPets.Trick("last_word")]));
        // Of these 20 the pet takes 3 and the hero 17, so 55 becomes 52 and 50 becomes 33.
        hero.TakeDirectDamage(20, near);
        Assert.Equal("hero 33, pet 52, near 100, far 0", Health);
        // The blow that its hero is spared is too much for it.
        pet.TakeDirectDamage(50, near);
        // The pet has 2 left, so its share of 3 kills it, and its last word costs near 30. With
        // the pet dead, the hero bears the next 10 alone and falls from 16 to 6.
        hero.TakeDirectDamage(20, near);
        Assert.Equal("hero 16, pet 0, near 70, far 0", Health);
        hero.TakeDirectDamage(10, near);
        Assert.Equal(6, hero.CurrentHealth);
    }

    [Fact]
    public void Trouble_smells_weak_prey()
    {
        Begin(TestPets.Know(TestPets.Trick("nose_for_trouble")));
        pet.DealDirectSkillDamage(near, 60);
        Assert.Equal(40, near.CurrentHealth);
        // At 40 health the blow of 4 stays 4, while at 36 the blow of 8 becomes 10: the extra
        // quarter depends on how weak the prey is.
        pet.DealDirectSkillDamage(near, 4);
        Assert.Equal(36, near.CurrentHealth);
        pet.DealDirectSkillDamage(near, 8);
        Assert.Equal(26, near.CurrentHealth);
    }

    /// <summary>The cooldown stands still while a trick lasts, and runs between the waves.</summary>
    [Fact]
    public void Casts_come_a_cooldown_and_a_duration_apart()
    {
        Begin(TestPets.Know(TestPets.Make(PetSkillMode.Active, 6, 4, new PetSkillEffectData { effectType = PetSkillEffectType.DamageByAttack, target = PetSkillTarget.CurrentTarget, value = 1 })));
        var casts = new List<int>();
        near.OnBattleDamageReceived += (_, _, _) => casts.Add((int)MathF.Round(ticks * 0.1f));
        // Counting from 1 makes ticks * 0.1 the time at the end of the tick. After each cast come
        // 4 seconds of duration and 6 of cooldown, so the next would be due at 36.
        for (ticks = 1; ticks <= 265; ticks++) runtime.Tick(0.1f);
        Assert.Equal([6, 16, 26], casts);
        runtime.EndWaveCombat();
        // The cooldown runs out in these 20 seconds, but the cast waits for a wave and comes with
        // its first tick.
        Pass(20);
        Assert.Equal(3, casts.Count);
        runtime.BeginWaveCombat();
        Pass(0.1f);
        Assert.Equal(4, casts.Count);
    }

    private int ticks;

    [Fact]
    public void A_long_frame_misses_no_turn_and_the_end_counts()
    {
        Begin(TestPets.Know(TestPets.Make(PetSkillMode.Active, 1, 5, new PetSkillEffectData { effectType = PetSkillEffectType.PeriodicHealMaxHealth, target = PetSkillTarget.Owner, value = 0.05f, intervalSeconds = 1 })));
        runtime.Tick(1);
        // A turn heals 5, a twentieth of 100. This tick spans the turns at 1 and 2 seconds, the
        // next one those at 3, 4 and 5, the last of them right at the end of the duration. The
        // time left over in that tick heals nothing more.
        runtime.Tick(2.5f);
        Assert.Equal(60, hero.CurrentHealth);
        runtime.Tick(9);
        Assert.Equal(75, hero.CurrentHealth);
    }

    /// <summary>Its first blow fells one, which lets another trick hurt all again, and so on until nobody stands.</summary>
    [Fact]
    public void Blows_that_set_off_blows_end()
    {
        var wave = new PetSkillEffectData { effectType = PetSkillEffectType.DamageByAttack, target = PetSkillTarget.AllEnemies, value = 6 };
        PetSkillData echo = TestPets.Make(PetSkillMode.Passive, 0, 0, new PetSkillEffectData { effectType = PetSkillEffectType.DamageByAttack, target = PetSkillTarget.AllEnemies, value = 6, trigger = PetSkillTrigger.OnKill });
        // With 50 left, far falls to the first blow of 6 * 10, while near would survive that blow
        // with 40. The echo of the kill then finishes near.
        far.TakeDirectDamage(50, null);
        Begin(new(TestPets.Make(PetSkillMode.Active, 1, 0, wave), [echo]));
        Pass(1.1f);
        Assert.Equal("hero 50, pet 100, near 0, far 0", Health);
        Pass(3);
    }

    [Fact]
    public void What_no_trick_can_do_is_told_once_and_does_nothing()
    {
        var everywhere = new PetSkillEffectData { effectType = PetSkillEffectType.DamageByAttack, target = PetSkillTarget.EnemiesInRange, value = 1 };
        var odd = new PetSkillEffectData { effectType = PetSkillEffectType.ConditionalDamageBonus, value = 1, healthThreshold = 1 };
        PetSkillData undecided = TestPets.Make(PetSkillMode.Active, 1, 1, odd);
        undecided.durationMode = PetSkillTimeMode.Unconfigured;
        Begin(new(TestPets.Make(PetSkillMode.Active, 1, 0, everywhere, odd)));
        // Four seconds leave room for several casts at a cooldown of 1, yet each complaint is
        // expected only once.
        Pass(4);
        Begin(new(undecided));
        Pass(4);
        Assert.Equal("hero 50, pet 100, near 100, far 100", Health);
        Assert.Equal(
            ["范围效果缺少半径配置，已跳过 skill=pet_skill_test, effect=1", "主动效果 ConditionalDamageBonus 尚未接入 skill=pet_skill_test, effect=2", "主动技能时间未配置，已跳过 skill=pet_skill_test"],
            battle.TakeLog().Select(line => line["=== BattlePetSkillRuntime: ".Length..^4]));
    }
}
