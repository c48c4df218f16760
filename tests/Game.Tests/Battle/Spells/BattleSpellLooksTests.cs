/*
 * Plays shipped tunes for a hero and a foe and checks what they show: effects added to a running
 * battle, pictures painted ahead, an effect that follows its bearer, and playing that allocates
 * nothing. The constructor sets up both units and declares the field active. Load then fetches the
 * assets of the named tunes and readies the pools, so it has to come before a spell system plays
 * them; Frames moves the clock on. The spell systems and BulletControl are static, so Dispose
 * clears them before the base takes the battle down.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>Tunes with all that the game ships with.</summary>
public sealed class BattleSpellLooksTests : ShippedBattle
{
    private readonly TestUnit hero, foe;

    public BattleSpellLooksTests()
    {
        PrepareEffects();
        // In a duel he looks at the hero, to the left.
        hero = Add(UnitCamp.Ally, 0, 0);
        foe = Add(UnitCamp.Enemy, 3, 0);
        // Init again with the same runtime data, so the stats stay, now with the foe's own
        // transform and a child as body. The facing of -1 set next shows up later as the aura's
        // horizontal scale of -1.
        foe.Init(foe.RuntimeData, foe.Transform, foe.Object.AddChild("body").Transform, null);
        foe.SetBattleFacingDirection(-1);
        // Comes last because Stand stops the brains of units registered by then; one added later
        // would keep its own will.
        Stand(hero);
    }

    public override void Dispose()
    {
        BattleSpellSystem.Clear();
        BattleOpponentSpellSystem.Clear();
        BulletControl.Clear();
        base.Dispose();
    }

    /// <summary>Adds tunes to a battle that runs, as a world that stands takes on those which were chosen since.</summary>
    private BattleSpellLoadoutEntry[] Load(params string[] tunes)
    {
        // The third argument is the cooldown. At 0.1 seconds a tune is ready again within a few
        // frames.
        BattleSpellLoadoutEntry[] loadout = [.. tunes.Select(tune => new BattleSpellLoadoutEntry(AllBattleSpell.dictData![tune], 1, 0.1f, 1, 0.01f))];
        Assert.True(Complete(GameAssetManagerBattle.Instance.EnsureAssetsAsync(BattleAssetCollector.BuildSpellAssets(loadout))));
        // The assets must be loaded before their manifest is handed on, and the bullet pools are
        // readied after the effects are known.
        Assert.True(VFXManager.Instance.AddBattleAssets(GameAssetManagerBattle.Instance.CurrentManifest) && BulletControl.PreparePools());
        return loadout;
    }

    [Fact]
    public void Tunes_that_come_later_do_not_end_what_plays()
    {
        // Played before the load, so that it is running while the manifest grows. The check for
        // vfx_hum_help shows that the load really added something.
        SceneObject dust = VFXManager.Instance.PlayVFX("vfx_dust", default)!;
        Load("battle_spell_0004");
        Assert.True(dust.Exists() && dust.Active && VFXManager.Instance.IsBattleVFXPrepared("vfx_hum_help"));
    }

    [Fact]
    public void Their_pictures_are_painted_before_the_first_play()
    {
        var asked = new List<(Picture Picture, float Scale)>();
        // Records each wish instead of painting. The completed task leaves nothing to wait for, so
        // the wishes can be checked right after PaintAhead.
        Runtime.PicturePreparer = (pictures, scale) =>
        {
            asked.AddRange(pictures.Select(picture => (picture, scale)));
            return Task.CompletedTask;
        };
        BattleAssetManifest assets = BattleAssetCollector.BuildSpellAssets(Load("battle_spell_1001", "battle_spell_2002"));
        GameAssetManagerBattle.Instance.PaintAhead(assets, CameraControl.Instance.ActiveCamera);
        foreach (string figure in new[] { "tune_1001", "tune_2002" })
            Assert.All(Content.Art.Find(figure)!.Parts.Where(part => !part.IsEmpty), part => Assert.Contains(asked, wish => wish.Picture == Content.Art.Find(figure)!.Picture(part.Id) && wish.Scale > 0.3f));
        Runtime.PicturePreparer = null;
    }

    [Fact]
    public void An_aura_goes_with_its_bearer_and_comes_back_clean()
    {
        BattleOpponentSpellSystem.Prepare(Load("battle_spell_0004"));
        BattleOpponentSpellSystem.Begin(foe);
        Frames(4);
        // Pooled copies may exist but are inactive, hence the filter. Single also fails if the
        // aura was played twice.
        SceneObject drum = Scenes.Director.FindAll<BattleSpellVFXFollowHandler>().Single(follow => follow.IsActiveAndEnabled).Object;
        // The gap to the bearer is measured, not assumed: once the foe has moved by 1, the same
        // gap must still separate them.
        float offset = drum.Transform.Position.X - foe.Transform.Position.X;
        foe.Transform.Position += new Vector3(1, 0, 0);
        Frames(1);
        Assert.Equal((offset + foe.Transform.Position.X, -1f), (drum.Transform.Position.X, drum.Transform.LocalScale.X));
        Assert.True(drum.Find<Animator>()!.CurrentState.NormalizedTime > 0);

        BattleOpponentSpellSystem.Stop();
        Frames(2);
        Assert.False(drum.Active);
        // The pool hands out the same object, this time without a bearer. When the foe moves again
        // it must stay at 0 with scale 1, so neither the old target nor the mirrored scale is left
        // on it.
        Assert.Same(drum, VFXManager.Instance.PlayVFX("vfx_spell_0004", Vector2.Zero));
        foe.Transform.Position += new Vector3(1, 0, 0);
        Frames(1);
        Assert.Equal((0f, 1f), (drum.Transform.Position.X, drum.Transform.LocalScale.X));
    }

    [Fact]
    public void A_tune_that_waits_for_its_peg_is_answered_when_the_pegs_are_cleared_away()
    {
        BattleSpellSystem.Prepare(Load("battle_spell_2001"));
        BattleSpellSystem.BeginCompetitive(hero);
        BattleSpellRuntimeState tune = BattleSpellSystem.RuntimeStates[0];
        Frames(4);
        // Still executing after its first trigger, as it waits for its bullet. Clearing the
        // bullets must end that wait: a second trigger can come only after the first run is over
        // and the short cooldown has passed.
        Assert.Equal((1, true), (tune.TriggerCount, tune.IsExecuting));
        BulletControl.Clear();
        Frames(5);
        // Else it would still hold its target up.
        Assert.Equal(2, tune.TriggerCount);
    }

    [Fact]
    public void A_steady_concert_leaves_no_garbage()
    {
        // A million health keeps both alive through 4200 frames of blows; a death would end the
        // concert early.
        foreach (TestUnit unit in new[] { hero, foe }) unit.InitHealth(1e6f, -1);
        BattleSpellLoadoutEntry[] tunes = Load("battle_spell_0001", "battle_spell_0005", "battle_spell_1002", "battle_spell_1004", "battle_spell_2001", "battle_spell_2002");
        BattleSpellSystem.Prepare(tunes);
        BattleOpponentSpellSystem.Prepare(tunes);
        BattleSpellSystem.BeginCompetitive(hero);
        BattleOpponentSpellSystem.Begin(foe);
        // A long warm-up, so that pools and lists have grown to their lasting size before
        // allocations are counted.
        Frames(4000);
        int played = BattleSpellSystem.RuntimeStates[0].TriggerCount;
        Assert.Equal(0, Garbage.Of(() => Frames(200)));
        // Proves that tunes were played while garbage was measured; a silent battle would pass the
        // check for zero as well.
        Assert.True(BattleSpellSystem.RuntimeStates[0].TriggerCount > played);
        Assert.Empty(TakeLog());
    }

    /// <summary>
    /// The rows fit a turn of 30 degrees a second (5.85 gives 175.5) and a swing of 8 percent
    /// around the starting scale, 1.5 times a second: at 1/6 second the swing is at its peak, so 2
    /// becomes 2.16.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 0, 0)]
    [InlineData(1 / 6f, 2.16f, 5, 1)]
    [InlineData(5.85f, 1.842f, 175.5f, 0.5f)]
    [InlineData(7, 2, 210, 0)]
    public void A_picture_that_pulses_is_left_as_it_was(float time, float scale, float turn, float alpha)
    {
        SceneObject effect = Scenes.Create("effect");
        effect.Transform.LocalScale = new Vector2(2);
        SpriteRenderer picture = effect.Add(new SpriteRenderer());
        effect.Add(new BattleSpellVFXPulseHandler()).Apply(time);
        Assert.Equal(scale, effect.Transform.LocalScale.X, .01f);
        // Folded into 0 to 360, so that 210 also matches a rotation held as -150.
        Assert.Equal(turn, (effect.Transform.LocalRotation + 360) % 360, .01f);
        Assert.Equal(alpha, picture.Color.A, .01f);
        // Switching the object off must bring back the scale, rotation and alpha from before the
        // first pulse, or a pooled effect would start its next play distorted.
        effect.Active = false;
        Assert.Equal((new Vector2(2), 0f, 1f), (effect.Transform.LocalScale, effect.Transform.LocalRotation, picture.Color.A));
    }
}
