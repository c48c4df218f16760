/*
 * Pulls the raw numbers of a row into range and answers questions about its effectType. Each
 * property is worked out anew from the row whenever it is read; nothing is stored, so the order of
 * reading does not matter. The bounds change a value silently, where TryValidate refuses the row,
 * and some are tighter than its checks, so even a valid row can read differently here. Several of
 * the yes-or-no properties also steer TryValidate: changing one changes which rows are accepted.
 */
namespace HammerHatch.Spells;

// What a battle reads: the row's values within their bounds, and what follows from its kind.
public sealed partial class BattleSpellData
{
    public const float ShortestCooldown = 0.1f;

    /// <summary>
    /// Floors in seconds, but for SmallestReach, which is a distance. ShortestTick must not grow
    /// beyond ShortestDuration, or the clamp of the healing interval could get a minimum above its
    /// maximum and throw.
    /// </summary>
    private const float ShortestDuration = 0.1f, ShortestTick = 0.05f, ShortestFlight = 0.05f, SmallestReach = 0.1f;
    /// <summary>
    /// Validation sets no upper limit to these counts: a rain with a projectileCount of 250 is
    /// accepted and reads as 100.
    /// </summary>
    private const int MostRainProjectiles = 100, MostSequenceTargets = 20;
    private const string NameEnding = ".name", DescriptionEnding = ".description";

    public float ResolvedCooldownSeconds => MathF.Max(ShortestCooldown, cooldownSeconds);

    public float ResolvedEffectDelaySeconds => MathF.Max(0, effectDelaySeconds);

    public float ResolvedLevelOneEffectValue => MathF.Max(0, effectValue);

    public float ResolvedSelfHealDurationSeconds => MathF.Max(ShortestDuration, selfHealDurationSeconds);

    /// <summary>
    /// The interval cannot outlast the healing: with a duration of 1 and an interval of 3 it reads
    /// as 1. The upper bound is the resolved duration, at least 0.1, so it stays above the lower
    /// bound even where the raw duration is 0.
    /// </summary>
    public float ResolvedSelfHealTickIntervalSeconds => Math.Clamp(selfHealTickIntervalSeconds, ShortestTick, ResolvedSelfHealDurationSeconds);

    public float ResolvedDurationSeconds => MathF.Max(ShortestDuration, durationSeconds);

    /// <summary>
    /// Takes the floor of durations, 0.1, not the lower one of healing ticks: 0.05 passes
    /// validation and reads as 0.1.
    /// </summary>
    public float ResolvedPeriodicIntervalSeconds => MathF.Max(ShortestDuration, periodicIntervalSeconds);

    /// <summary>
    /// At least 1, so that the count less one, by which ResolvedExecutionDurationSeconds multiplies
    /// the interval, cannot fall below 0.
    /// </summary>
    public int ResolvedRepeatCount => Math.Max(1, repeatCount);

    public float ResolvedRepeatIntervalSeconds => MathF.Max(0, repeatIntervalSeconds);

    public int ResolvedProjectileCount => Math.Clamp(projectileCount, 1, MostRainProjectiles);

    public float ResolvedProjectileIntervalSeconds => MathF.Max(0, projectileIntervalSeconds);

    /// <summary>
    /// Each axis has its floor for itself: (0, 1.5) becomes (0.1, 1.5).
    /// </summary>
    public Vector2 ResolvedProjectileAreaSize => Vector2.Max(projectileAreaSize, new Vector2(SmallestReach));

    public float ResolvedProjectileMinimumSpacing => MathF.Max(0, projectileMinimumSpacing);

    /// <summary>Where a projectile of a rain begins, from the place where it lands.</summary>
    public Vector2 ResolvedProjectileSpawnOffset => new(MathF.Min(0, projectileHorizontalOffset), MathF.Max(SmallestReach, projectileSpawnHeight));

    public float ResolvedPrimaryProjectileFlightDurationSeconds => MathF.Max(ShortestFlight, primaryProjectileFlightDurationSeconds);

    public float ResolvedControlDurationSeconds => MathF.Max(0, controlDurationSeconds);

    public float ResolvedPrimaryProjectileLaunchIntervalSeconds => MathF.Max(0, primaryProjectileLaunchIntervalSeconds);

    public int ResolvedSequenceTargetCount => Math.Clamp(sequenceTargetCount, 1, MostSequenceTargets);

    /// <summary>
    /// FindSequenceFault refuses angles outside the same 1 to 80; the two ranges have to change
    /// together.
    /// </summary>
    public float ResolvedPrimaryProjectileEntryAngleDegrees => Math.Clamp(primaryProjectileEntryAngleDegrees, 1, 80);

    /// <summary>
    /// Validation asks only for 0 or more, so 0.8 is accepted and reads as 0.5.
    /// </summary>
    public float ResolvedPrimaryProjectileOffscreenViewportPadding => Math.Clamp(primaryProjectileOffscreenViewportPadding, 0, 0.5f);

    public float ResolvedSecondaryDamage => MathF.Max(0, secondaryDamage);

    public float ResolvedEffectRadius => MathF.Max(SmallestReach, effectRadius);

    public float ResolvedLineWidth => MathF.Max(SmallestReach, lineWidth);

    /// <summary>
    /// Never shrinks the bearer: 0.5 reads as 1, and FindAuraFault counts only a value above 1 as
    /// an effect.
    /// </summary>
    public float ResolvedVisualScaleMultiplier => MathF.Max(1, visualScaleMultiplier);

    /// <summary>Most of its projectiles that are under way together.</summary>
    public int ResolvedProjectilePrewarmCount => Math.Max(1, effectType switch
    {
        SpellEffectType.ProjectileRainDamage => Math.Min(projectileCount, MostRainProjectiles),
        SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage => repeatCount,
        SpellEffectType.ProjectileDamageControlSecondaryDamage => Math.Min(sequenceTargetCount, MostSequenceTargets),
        _ => 1,
    });

    /// <summary>Seconds that it is shown to play, its delay included. A guide for the eye: it ends when its effect does.</summary>
    public float ResolvedExecutionDurationSeconds => ResolvedEffectDelaySeconds + effectType switch
    {
        SpellEffectType.SelfHeal => ResolvedSelfHealDurationSeconds,
        SpellEffectType.SelfAura => ResolvedDurationSeconds,
        SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage => ResolvedRepeatIntervalSeconds * (ResolvedRepeatCount - 1),
        SpellEffectType.ProjectileRainDamage => ResolvedProjectileIntervalSeconds * (ResolvedProjectileCount - 1),
        SpellEffectType.ProjectileDamageControlSecondaryDamage => ResolvedPrimaryProjectileFlightDurationSeconds + ResolvedControlDurationSeconds
            + ResolvedPrimaryProjectileLaunchIntervalSeconds * (ResolvedSequenceTargetCount - 1),
        _ => 0,
    };

    /// <summary>Text key of what it says about itself; "" where its name's key has another form.</summary>
    public string DescriptionKey => displayKey.EndsWith(NameEnding, StringComparison.Ordinal) ? displayKey[..^NameEnding.Length] + DescriptionEnding : "";

    public bool IsSelfHeal => effectType == SpellEffectType.SelfHeal;

    public bool IsAura => effectType == SpellEffectType.SelfAura;

    public bool IsPiercingLine => effectType == SpellEffectType.PiercingLineDamage;

    public bool IsProjectileRain => effectType == SpellEffectType.ProjectileRainDamage;

    public bool IsDamageControlSecondaryDamage => effectType == SpellEffectType.ProjectileDamageControlSecondaryDamage;

    public bool IsRepeated => effectType is SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage;

    /// <summary>It hits whoever stands around its target.</summary>
    public bool UsesArea => effectType is SpellEffectType.TargetAreaDamage or SpellEffectType.RepeatedTargetAreaDamage;

    /// <summary>
    /// Whatever is neither healing nor aura counts as aimed at opponents, so a new SpellEffectType
    /// also deals damage by DealsDamage until it is excluded here.
    /// </summary>
    public bool UsesEnemyTargets => !IsSelfHeal && !IsAura;

    public bool DealsDamage => UsesEnemyTargets;

    /// <summary>It picks one opponent, or one after the other.</summary>
    public bool UsesSelectedEnemy => UsesEnemyTargets && effectType != SpellEffectType.AllTargetDamage;

    /// <summary>
    /// Compares the enum's numbers, 5 to 9, so their order matters: PiercingLineDamage, 7, lies
    /// within, and a kind numbered 10 would lie outside.
    /// </summary>
    public bool SupportsProjectile => effectType is >= SpellEffectType.RepeatedRandomTargetDamage and <= SpellEffectType.ProjectileDamageControlSecondaryDamage;

    /// <summary>Whether it shoots, and has something to shoot.</summary>
    public bool UsesProjectileBullet => projectileBulletData != null && SupportsProjectile;

    /// <summary>
    /// The row's flag counts only for an aura; on another kind it is ignored.
    /// </summary>
    public bool HasPeriodicHeal => IsAura && periodicHeal;
}
