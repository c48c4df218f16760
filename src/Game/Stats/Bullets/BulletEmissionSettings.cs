namespace HammerHatch.Stats;

/// <summary>The volley that one attack of a ranged weapon fires.</summary>
public sealed class BulletEmissionSettings
{
    /// <summary>Projectiles of one attack.</summary>
    public int projectileCount { get; set; } = 1;

    /// <summary>Seconds between two of them.</summary>
    public float projectileInterval { get; set; }

    /// <summary>Share of the attack's damage that each one carries.</summary>
    public float damageScalePerProjectile { get; set; } = 1;

    public int ResolvedProjectileCount => Math.Max(1, projectileCount);

    public float ResolvedProjectileInterval => float.IsFinite(projectileInterval) ? MathF.Max(0, projectileInterval) : 0;

    public float ResolvedDamageScalePerProjectile => float.IsFinite(damageScalePerProjectile) ? MathF.Max(0.01f, damageScalePerProjectile) : 1;

    /// <summary>What the whole volley deals beside one plain shot.</summary>
    public float TotalDamageMultiplier => ResolvedDamageScalePerProjectile * ResolvedProjectileCount;

    /// <summary>A copy with the resolved values.</summary>
    public BulletEmissionSettings CreateRuntimeCopy() => new()
    {
        projectileCount = ResolvedProjectileCount,
        projectileInterval = ResolvedProjectileInterval,
        damageScalePerProjectile = ResolvedDamageScalePerProjectile,
    };
}
