/*
 * Checks what spells do to the hero and his enemies over time. A test places enemies, plays one
 * tune, lets time pass, and compares health, stats or the state of the spell. Play applies what is
 * due at once, while delayed, repeated and lasting effects need Pass to move on. The numbers rest
 * on the base class's defaults, where a plain blow takes 10.
 */
using HammerHatch.Battle;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleSpellExecutorTests : TestTunes
{
    /// <summary>
    /// Counts from full health, so a unit that starts out hurt shows that loss as well.
    /// </summary>
    private static int[] Lost(params TestUnit[] units) => [.. units.Select(unit => (int)(unit.MaxHealth - unit.CurrentHealth))];

    [Fact]
    public void A_heal_comes_in_equal_parts_and_in_time()
    {
        Enemies((2, 0));
        Hero.InitHealth(1000, 100);
        // A tenth of 1000 is 100, healed in four parts of 25.
        Play(Tune(SpellEffectType.SelfHeal, tune => (tune.effectValue, tune.healValueMode, tune.selfHealTickIntervalSeconds) = (0.1f, SpellHealValueMode.MaxHealthPercent, 0.3f)));
        var healths = new List<(float Time, float Health)>();
        for (int i = 1; i <= 24; i++)
        {
            Pass(Frame);
            // Notes a time when the health differs from the last noted value, or from the 100 he
            // began with, so the list holds one item per heal.
            if (Hero.CurrentHealth != (healths.Count == 0 ? 100 : healths[^1].Health)) healths.Add((i * Frame, Hero.CurrentHealth));
        }
        Assert.Equal([125f, 150f, 175f, 200f], healths.Select(health => health.Health));
        // The last part comes at 1 second and not at 1.2: the end of the effect cuts the interval
        // short. Two frames of tolerance allow for the step of time.
        Assert.All(healths.Zip([0.3f, 0.6f, 0.9f, 1]), pair => Assert.Equal(pair.Second, pair.First.Time, 2 * Frame));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_aura_takes_back_what_it_gave_and_only_from_the_same_life(bool isMadeAnew)
    {
        Enemies((2, 0));
        SceneObject Body() => Hero.Object.AddChild("body");
        Hero.Init(Hero.RuntimeData, Hero.Transform, Body().Transform, null);
        Hero.InitHealth(100, 50);
        BattleSpellRuntimeState state = Play(Tune(SpellEffectType.SelfAura, tune =>
        {
            (tune.effectValue, tune.boostAttackSpeed, tune.periodicHeal, tune.damageBonus, tune.visualScaleMultiplier) = (4, true, true, 7, 1.5f);
            (tune.flatDamageReduction, tune.durationSeconds) = (3, 3);
        }));
        // Base damage 10 + 7 = 17, a blow of 100 less 3 is 97, and the effect value 4 speeds up
        // attacks by 4 percent.
        Assert.Equal((17f, 97f, 1.5f, 1 / 1.04f), (Hero.Damage, Hero.ResolveIncomingDamage(100), Hero.VisualRoot!.LocalScale.X, Hero.AttackInterval));
        Pass(2.2f);
        // Two heals of 4 have come after 2.2 seconds, 50 + 8; the third makes 62 by the end.
        Assert.Equal(58, Hero.CurrentHealth);
        // A second Init in the middle of the aura starts a new life with fresh data, which the
        // aura never changed.
        if (isMadeAnew)
        {
            var data = new UnitRuntimeData { camp = UnitCamp.Ally };
            data.attributes!.SetBase(AttributeType.Health, 100);
            data.attributes.SetBase(AttributeType.Damage, 10);
            data.attributes.SetBase(AttributeType.AttackSpeed, 1);
            Hero.Init(data, Hero.Transform, Body().Transform, null);
            // What another one gives him meanwhile stays his.
            Hero.ModifyRuntimeFinalFlatDamage(7);
        }
        Pass(1.2f);
        Assert.False(state.IsExecuting);
        // In the new life 17 is 10 and the other giver's 7. Had the aura taken back its own 7,
        // only 10 would be left.
        Assert.Equal((isMadeAnew ? 17f : 10f, 100f, 1f, 1f), (Hero.Damage, Hero.ResolveIncomingDamage(100), Hero.VisualRoot!.LocalScale.X, Hero.AttackInterval));
        if (!isMadeAnew) Assert.Equal(62, Hero.CurrentHealth);
    }

    [Fact]
    public void Who_falls_before_the_blow_is_not_hit_and_the_tune_rests_all_the_same()
    {
        TestUnit[] enemies = Enemies((2, 0), (4, 0));
        BattleSpellRuntimeState state = Play(Tune(SpellEffectType.SingleTargetDamage, tune => tune.effectDelaySeconds = 0.3f));
        enemies[0].SetAlive(false);
        Pass(0.5f);
        // The target is chosen when the spell is played. The blow does not pass to the other
        // enemy, who keeps his 100, and the cooldown begins even though nobody was hit.
        Assert.Equal((BattleSpellRuntimePhase.Cooldown, 100f), (state.Phase, enemies[1].CurrentHealth));
    }

    [Fact]
    public void Repeated_blows_choose_anew_and_end_when_nobody_is_left()
    {
        TestUnit[] enemies = Enemies((2, 0), (4, 0));
        // The first has 15 left and the second 10, so three blows of 10 fell both, two for the one
        // and one for the other. Nine are allowed, and the rest must not keep the spell running.
        enemies[0].InitHealth(100, 15);
        enemies[1].InitHealth(100, 10);
        BattleSpellRuntimeState state = Play(Tune(SpellEffectType.RepeatedRandomTargetDamage, tune => tune.repeatCount = 9));
        Assert.Equal([95, 90], Lost(enemies));
        Pass(0.5f);
        Assert.Equal([100, 100], Lost(enemies));
        Pass(0.2f);
        Assert.False(state.IsExecuting);
    }

    [Theory]
    // Bodies of 0.45 reach 0.45 further across and 0.29 deep; the nearest stands at (2, 0).
    [InlineData(SpellEffectType.TargetAreaDamage, new[] { 10, 10, 0, 10 })]
    [InlineData(SpellEffectType.PiercingLineDamage, new[] { 10, 0, 10, 10 })]
    [InlineData(SpellEffectType.AllTargetDamage, new[] { 10, 10, 10, 10 })]
    [InlineData(SpellEffectType.SingleTargetDamage, new[] { 10, 0, 0, 0 })]
    public void Each_kind_reaches_whom_it_should(SpellEffectType type, int[] lost)
    {
        TestUnit[] enemies = Enemies((2, 0), (2, 1.3f), (6, 0.5f), (3, 0.4f));
        // Radius and width are set for every kind, so the type alone makes the difference. The
        // line runs on past the nearest to the enemy at x 6, who stands 0.5 beside it, but misses
        // the one 1.3 away.
        Play(Tune(type, tune => (tune.effectRadius, tune.lineWidth) = (0.9f, 0.3f)));
        Assert.Equal(lost, Lost(enemies));
    }

    [Fact]
    public void Who_is_not_on_the_battlefield_yet_is_spared()
    {
        // The scope, not the reach, spares the second: this kind hits all targets, but x 30 lies
        // outside the battlefield.
        TestUnit[] enemies = Enemies((2, 0), (30, 0));
        Play(Tune(SpellEffectType.AllTargetDamage, tune => tune.enemyTargetScope = SpellEnemyTargetScope.ActiveBattlefield));
        Assert.Equal([10, 0], Lost(enemies));
    }

    [Fact]
    public void A_blow_that_sets_off_another_still_reaches_everybody()
    {
        TestUnit[] enemies = Enemies((3, 0), (3.4f, 0), (2.6f, 0), (3.2f, 0.3f));
        var data = new BulletData { attackRangeType = BulletAttackRangeType.Area, hitRadius = 1, moveSpeed = 1000 };
        bool isFirst = true;
        enemies[0].OnBattleDamageReceived += (_, _, _) =>
        {
            // The second blow hits this enemy again and raises the same event, so the flag has to
            // fall before it is struck or the blows would never end.
            if (!isFirst) return;
            isFirst = false;
            Scenes.Create("spark").Add(new BulletObjectGeneric()).Init(data, Hero, 1, new Vector3(3, 0.5f, 0), Vector2.UnitX);
            // The impact is applied by hand, so the second blow runs inside the first while that
            // is still going through its targets.
            Scenes.Director.FindAll<BulletObjectGeneric>()[0].TryApplyImpactDamage(new Vector3(3, 0.5f, 0));
        };
        Follow(Launch(new BulletObjectLinearImpact(), data, new Vector2(2, 0.5f), new Vector2(3, 0.5f)));
        // Everybody loses 10 to the first blow and 1 to the second. If the inner blow disturbed
        // the outer one's targets, somebody would show less.
        Assert.Equal([11, 11, 11, 11], Lost(enemies));
    }
}
