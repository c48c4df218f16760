using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Tweens;
using HammerHatch.Gear;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Spells;

/// <summary>
/// A small stage beside a tune's disc: the hero hums it once, and a wakeling feels what it does. Lengths are world units; places count
/// from the middle of the ground on which both stand.
/// </summary>
public sealed class TuneStage : Component
{
    /// <summary>Pixels that a world unit takes.</summary>
    private const float Scale = 68;

    private const string FoeDrawing = "unit_001_common_01_leaf", Struck = "Hurt", Resting = "Idle";

    /// <summary>Most projectiles that are worth showing.</summary>
    private const int MostShots = 8;

    /// <summary>How high a thrown thing rises.</summary>
    private const float ThrowHeight = 1.6f;

    /// <summary>Seconds until a laying-on of hands is taken off again, beyond its own time.</summary>
    private const float Linger = 0.2f;

    /// <summary>Seconds that a blow is felt.</summary>
    private const float Pain = 0.5f;

    /// <summary>Where effects begin: the middle of the hero's and the wakeling's body.</summary>
    private static readonly Vector2 HeroBody = new(-4, 1.1f), FoeBody = new(3.9f, 0.7f);

    private Tween? recovery;

    /// <summary>What lies under both of them, and what is seen before them.</summary>
    public required SceneObject Ground { get; init; }

    /// <inheritdoc cref="Ground"/>
    public required SceneObject Air { get; init; }

    public required PuppetView Hero { get; init; }

    public required Animator Foe { get; init; }

    public void Play(BattleSpellData tune)
    {
        Clear();
        Hero.Figure = PageHero.Dressed();
        Hero.Mood = "happy";
        // What fills the sky of a battle is higher than the stage.
        Show(tune.castVFX, HeroBody, size: tune.effectType == SpellEffectType.AllTargetDamage ? 0.62f : 1);
        float strike = tune.ResolvedEffectDelaySeconds;
        if (tune.UsesProjectileBullet) Throw(tune, tune.projectileBulletData!, strike);
        else if (tune.UsesEnemyTargets)
        {
            Show(tune.effectVFX, FoeBody);
            Later(strike, Strike);
        }
        else Later(tune.IsAura ? strike : 0, () => Show(tune.effectVFX, HeroBody, tune.ResolvedExecutionDurationSeconds + Linger));
    }

    protected override void OnDisable() => Clear();

    private void Clear()
    {
        Tween.KillAll(this);
        foreach (SceneObject layer in (SceneObject[])[Ground, Air])
            foreach (SceneObject shown in layer.Children) shown.Destroy();
    }

    private void Throw(BattleSpellData tune, BulletData bullet, float strike)
    {
        if (tune.IsProjectileRain) Show(tune.effectVFX, FoeBody);
        (int shots, float interval) = tune switch
        {
            { IsProjectileRain: true } => (tune.ResolvedProjectileCount, tune.ResolvedProjectileIntervalSeconds),
            { IsRepeated: true } => (tune.ResolvedRepeatCount, tune.ResolvedRepeatIntervalSeconds),
            _ => (1, 0),
        };
        for (int i = 0; i < Math.Min(shots, MostShots); i++)
        {
            (Vector2 from, Vector2 to) = WayOf(tune, i);
            float begin = strike + i * interval, seconds = Vector2.Distance(from, to) / bullet.moveSpeed;
            // Whatever flies past him hits him on its way.
            float hit = begin + seconds * Math.Clamp((FoeBody.X - from.X) / (to.X - from.X), 0, 1);
            Later(begin, () => Fly(bullet, from, to, seconds, tune.effectType == SpellEffectType.RepeatedRandomTargetDamage ? ThrowHeight : 0).Forget());
            Later(hit, () => Hit(bullet.impactVFX));
            if (tune.IsDamageControlSecondaryDamage) Later(hit + tune.ResolvedControlDurationSeconds, () => Hit(tune.effectVFX));
        }
    }

    /// <summary>Where a projectile begins and where it ends.</summary>
    private static (Vector2 From, Vector2 To) WayOf(BattleSpellData tune, int shot)
    {
        // They land beside each other, the same way each time.
        Vector2 place = FoeBody + new Vector2(0.6f * (shot * 3 % 5 - 2), -0.4f);
        return tune.effectType switch
        {
            SpellEffectType.ProjectileRainDamage => (place + tune.ResolvedProjectileSpawnOffset, place),
            SpellEffectType.RepeatedTargetAreaDamage => (FoeBody + tune.ResolvedProjectileSpawnOffset, FoeBody),
            SpellEffectType.PiercingLineDamage => (HeroBody with { Y = 0.5f }, new Vector2(9, 0.5f)),
            SpellEffectType.ProjectileDamageControlSecondaryDamage => (FoeBody + new Vector2(-6, 6 * MathF.Tan(tune.ResolvedPrimaryProjectileEntryAngleDegrees * (MathF.PI / 180))), FoeBody),
            _ => (HeroBody, FoeBody),
        };
    }

    private void Hit(VFXData? effect)
    {
        Show(effect, FoeBody);
        Strike();
    }

    private async Task Fly(BulletData bullet, Vector2 from, Vector2 to, float seconds, float arc)
    {
        if (await ShowAsync(bullet.prefab.Address, from, seconds) is not { } shown) return;
        SceneObject picture = shown.Object;
        if (shown.AngleOffset is { } offset) picture.Transform.LocalRotation = MathF.Atan2(to.Y - from.Y, to.X - from.X) * (180 / MathF.PI) + offset;
        _ = Tween.Value(0, 1, seconds, way =>
        {
            picture.Transform.LocalPosition = new Vector3(Vector2.Lerp(from, to, way) + new Vector2(0, 4 * arc * way * (1 - way)), 0);
            if (shown.Spin > 0) picture.Transform.LocalRotation = -shown.Spin * seconds * way;
        }).WithEase(Ease.Linear).Unscaled().WithTarget(this);
    }

    private void Strike()
    {
        recovery?.Kill();
        Foe.Play(Struck);
        recovery = Tween.Call(Pain, () => Foe.CrossFade(Resting, 0.2f)).Unscaled().WithTarget(this);
    }

    private void Later(float seconds, Action action) => _ = Tween.Call(seconds, action).Unscaled().WithTarget(this);

    private void Show(VFXData? effect, Vector2 place, float seconds = 0, float size = 1) => ShowAsync(effect?.vfxKey, place, seconds, size).Forget();

    /// <summary>Shows what the world knows under an address; until the stage is cleared where no time is given.</summary>
    private async Task<PageEffect?> ShowAsync(string? address, Vector2 place, float seconds = 0, float size = 1)
    {
        if (string.IsNullOrEmpty(address) || await GameAsset.GetPrefabAsync(PageEffect.AddressOf(address)) is not { } template || !IsActiveAndEnabled) return null;
        SceneObject shown = template.Instantiate(Air, copy => (copy.Transform.LocalPosition, copy.Transform.LocalScale) = (new Vector3(place, 0), new Vector2(size)));
        PageEffect effect = shown.Get<PageEffect>()!;
        effect.Ground.SetParent(Ground);
        (effect.Ground.Transform.LocalPosition, effect.Ground.Transform.LocalScale) = (new Vector3(place, 0), new Vector2(size));
        if (seconds > 0)
            Later(seconds, () =>
            {
                shown.Destroy();
                effect.Ground.Destroy();
            });
        return effect;
    }

    /// <param name="x">Middle of the ground.</param>
    internal static TuneStage AddTo(SceneObject parent, float x, float y)
    {
        SceneObject root = parent.Box("stage", x, y, 0, 0), ground = root.Box("ground", 0, 0, 0, 0);
        PuppetView hero = root.HeroPlace("hero", HeroBody.X * Scale, 0, UnitOf("hero"));
        SceneObject foe = root.Box("foe", FoeBody.X * Scale, 0, 0, 0);
        foe.Transform.LocalScale = new Vector2(-1, 1);
        Animator animator = foe.Add(new Animator { Controller = GamePuppets.Library.ControllerOf(FoeDrawing), FirstState = Resting, Clock = AnimatorClock.Unscaled });
        foe.Add(new PuppetView { Figure = GamePuppets.Library.Find(FoeDrawing), Unit = UnitOf(FoeDrawing), CatchesTouches = false });
        SceneObject air = root.Box("air", 0, 0, 0, 0);
        ground.Transform.LocalScale = air.Transform.LocalScale = new Vector2(Scale);
        return root.Add(new TuneStage { Ground = ground, Air = air, Hero = hero, Foe = animator });

        static float UnitOf(string drawing) => GamePuppets.Library.RowOf(drawing)!.Value.Size * 0.01f * Scale;
    }
}
