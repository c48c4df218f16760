/*
 * Plays whole fights with shipped units, animations and effects and watches them from outside.
 * PrepareEffects comes before units are created, and Fight before brains are started. The first
 * test swaps in PlainBrain so that the sequence of blows is simple, and follows it from the first
 * step to the fallen body; the second looks at the dust of a walking hero. The last keeps the
 * normal brains and measures what a running fight allocates.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>Real units on a real battlefield, without a window.</summary>
public sealed class UnitFightTests : ShippedBattle
{
    private const float Frame = 1 / 60f;

    /// <summary>Walks to the nearest opponent and strikes; no more.</summary>
    private sealed class PlainBrain : UnitBattleBrain
    {
        /// <summary>
        /// Has to be set before the brain is started, since Tick reads it without a null check.
        /// </summary>
        public UnitBase Target = null!;
        private float wait;

        public override void Tick(float deltaTime)
        {
            if (!IsRunning || Target.isDead) return;
            Vector3 way = Target.RootTransform!.Position - owner.RootTransform!.Position;
            bool near = way.Length() < 1.6f;
            // A zero direction stops the unit, both within 1.6 of its target and while its own
            // attack animation plays, so it doesn't slide along during a swing.
            owner.SetBattleMoveDirection(near || owner.IsBattleAttackPresentationPlaying ? default : new Vector2(way.X, way.Y));
            // The wait also runs down on the way, so a unit that walked long enough strikes as
            // soon as it arrives.
            wait -= deltaTime;
            if (!near || wait > 0) return;
            owner.PerformBattleAttack(Target);
            wait = owner.ResolveBattleAttackInterval();
        }
    }

    [Fact]
    public void They_walk_strike_when_the_animation_does_reel_and_fall()
    {
        PrepareEffects();
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        UnitBase enemy = Complete(BattleUnitControl.CreateEnemyUnit("e", AllUnit.dictData!["unit_001_common_01_fire"], new Vector3(4, 0, 0)))!;
        Fight();
        // Ticks do nothing until IsRunning is set, so both brains are put in place before either
        // is started.
        hero.ReplaceBattleBrain(new PlainBrain { Target = enemy });
        enemy.ReplaceBattleBrain(new PlainBrain { Target = hero });
        hero.BattleBrain!.Start();
        enemy.BattleBrain!.Start();

        Animator arm = hero.Object.Find<Animator>()!;
        var blows = new List<float>();
        enemy.OnBattleDamageReceived += (_, _, source) =>
        {
            // Noting how far the hero's clip has run at the moment of damage ties the blow to the
            // picture. Damage from other sources is left out.
            if (source == hero) blows.Add(arm.CurrentState.NormalizedTime);
        };
        float start = hero.RootTransform!.Position.X;
        bool walked = false, stunned = false, thrown = false;
        // At most 40 seconds of game time; if the enemy lives longer, the check after the loop
        // fails.
        for (int i = 0; i < 60 * 40 && !enemy.isDead; i++)
        {
            Frames(1, Frame);
            walked |= arm.CurrentState.Name == "Walk" && hero.RootTransform.Position.X > start + 0.5f;
            // Tried again in each frame between the second and third blow until the stun is
            // accepted. The knockback waits for the third blow in the same way.
            if (blows.Count == 2 && !stunned) stunned = enemy.TryApplyBattleStun(0.5f);
            if (blows.Count == 3 && !thrown) thrown = enemy.TryApplyBattleKnockback(Vector2.UnitX, 1, 0.3f, 0.5f, BattleKnockbackMode.MoveRoot);
        }

        Assert.True(walked && stunned && thrown && enemy.isDead);
        // The hammer comes down at 48 % of its clip.
        Assert.All(blows, blow => Assert.InRange(blow, 0.48f, 0.52f));
        // The blows came from the animation's own event and not from the timeout that steps in
        // when a clip forgets to strike.
        Assert.False(hero.HasLoggedAttackCommitFallback);
        Assert.Equal("Die", enemy.Object.Find<Animator>()!.CurrentState.Name);
        Assert.Contains(VFXManager.Instance.Object.FindAll<Engine.World.ParticleSystem>(includeInactive: false), effect => effect.Object.FindAbove<VFXManager>() != null);
        // A second after the fall the body has been switched off.
        Frames(60, Frame);
        Assert.False(enemy.RootTransform!.Object.Active);
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void A_walking_hero_raises_dust_but_while_he_is_stunned()
    {
        PrepareEffects();
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        hero.OnPreviewStart();
        Frames(2, Frame);
        SceneObject dust = Assert.Single(VFXManager.Instance.Object.FindAll<Engine.World.ParticleSystem>(includeInactive: false)).Object;
        hero.TryApplyBattleStun(0.1f);
        // The dust goes out with the stun itself, before another frame has run.
        Assert.False(dust.ActiveInHierarchy);
        // Ten frames are about 0.17 seconds, longer than the stun of 0.1. The same dust object
        // must then be active again.
        Frames(10, Frame);
        Assert.True(dust.ActiveInHierarchy);
    }

    [Fact]
    public void A_crowded_fight_makes_no_garbage()
    {
        PrepareEffects();
        UnitBase hero = Complete(BattleUnitControl.CreatePlayerUnit("", "", "battle_gear_weapon_b_0001", "", false))!;
        // Health is raised so far that nobody falls, because a death during the measurement would
        // change the fight.
        hero.ModifyRuntimeAttributePercent(AttributeType.Health, 1000);
        int hits = 0;
        hero.OnBattleDamageReceived += (_, _, _) => hits++;
        string[] kinds = ["unit_001_common_01_fire", "unit_003_common_01_leaf"];
        for (int i = 0; i < 20; i++)
        {
            // Four rows of five: i % 5 gives x from 3 to 7, and the whole-number division i / 5
            // gives y from -1.5 to 1.5. The two kinds alternate.
            UnitBase enemy = Complete(BattleUnitControl.CreateEnemyUnit($"e{i}", AllUnit.dictData![kinds[i % 2]], new Vector3(3 + i % 5, i / 5 - 1.5f, 0)))!;
            enemy.ModifyRuntimeAttributePercent(AttributeType.Health, 1000);
        }
        Fight();

        // Pools and lists grow for a while; then fighting must cost nothing.
        for (int i = 0; i < 60 * 60 && hits < 100; i++) Runtime.Step(Frame);
        // At least 100 hits shows that the warm-up ended through fighting and not by running out
        // of its 60 seconds.
        Assert.InRange(hits, 100, 200);
        int before = hits;
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 60; i++) Runtime.Step(Frame);
        }));
        // Without hits in the measured second, zero garbage would prove nothing about fighting.
        Assert.True(hits > before);
    }
}
