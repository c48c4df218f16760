using HammerHatch.Assets;

namespace HammerHatch.Battle;

// Whom it hits, and what is seen and heard of it. Distances are those in the picture, x and y.
public abstract partial class BulletBase
{
    /// <summary>How near to a body's edge a shot at a single unit must come.</summary>
    public const float SingleHitRadius = 0.2f;

    private const int MostSteps = 64;

    /// <summary>Hits by the row's rule at a place on the way.</summary>
    /// <returns>Whether anybody was there.</returns>
    public bool TryApplyImpactDamage(Vector3 impactPosition)
    {
        if (!IsAlive) return false;
        if (Data is { IsAreaAttack: true })
        {
            if (!ApplyAreaDamage(impactPosition)) return false;
        }
        else
        {
            UnitBase? unit = Data is { IsGroundSingleAttack: true } ? FindGroundSingleHitTarget(impactPosition) : FindSingleHitTarget(impactPosition);
            if (unit == null) return false;
            ApplyDamage(unit, true);
        }
        PlayImpactFeedback(impactPosition);
        return true;
    }

    /// <summary>Lands: hits somebody, or leaves a mark on the ground.</summary>
    public bool CompleteImpact(Vector3 impactPosition)
    {
        if (TryApplyImpactDamage(impactPosition)) return true;
        if (Data?.missDecal is { } decal) BattleDecalControl.Create(decal, impactPosition);
        PlayImpactCameraShake(impactPosition);
        return false;
    }

    public BattleDamageApplyResult ApplyDamage(UnitBase unit, bool playHitDisplacement) =>
        unit.ApplyBattleDamage(new BattleDamageRequest(Caster, Damage, DamageKind, playHitDisplacement: playHitDisplacement));

    /// <summary>A living opponent, while the fight goes on in which it was fired.</summary>
    public bool IsValidHitTarget(UnitBase? unit) =>
        BattleCombatLifetime.IsCurrent(combatVersion) && Caster.Exists() && Caster.IsPotentialBattleTarget(unit);

    /// <param name="useTargetPoint">Measure from where shots at the unit go, not from its middle.</param>
    public bool IsPositionInHitRange(UnitBase? unit, Vector3 impactPosition, float radius, bool useTargetPoint)
    {
        if (!IsValidHitTarget(unit)) return false;
        float reach = MathF.Max(radius, 0) + MathF.Max(unit!.GetBoundsHalfWidth(), 0);
        return SquaredDistance(unit.ResolveBulletTargetPosition(useTargetPoint), impactPosition) <= reach * reach;
    }

    /// <summary>Whether it comes down on a unit's place: bodies take less room in depth than across.</summary>
    public bool IsGroundPositionInHitRange(UnitBase? unit, Vector3 impactPosition, float projectileRadius)
    {
        if (!IsValidHitTarget(unit)) return false;
        float radius = MathF.Max(projectileRadius, 0), body = unit!.BodyRadius;
        float across = radius + body, deep = radius + BattlefieldControl.ResolveBodyDepthRadius(body);
        if (!(across > float.Epsilon && deep > float.Epsilon)) return false;
        Vector2 place = unit.GroundPosition;
        float x = (place.X - impactPosition.X) / across, y = (place.Y - impactPosition.Y) / deep;
        return x * x + y * y <= 1;
    }

    /// <summary>Its own target if that is in reach, else the nearest opponent; of two as near, the one who joined first.</summary>
    public UnitBase? FindSingleHitTarget(Vector3 impactPosition)
    {
        if (IsPositionInHitRange(Target, impactPosition, SingleHitRadius, true)) return Target;
        using PooledList<UnitBase> opponents = BattleUnitRegistry.TakeOpponents(Caster);
        UnitBase? nearest = null;
        float best = float.MaxValue;
        foreach (UnitBase unit in opponents.Items)
        {
            float distance = SquaredDistance(unit.ResolveBulletTargetPosition(true), impactPosition);
            if (distance >= best || !IsPositionInHitRange(unit, impactPosition, SingleHitRadius, true)) continue;
            nearest = unit;
            best = distance;
        }
        return nearest;
    }

    /// <summary>The nearest opponent who stands where it comes down.</summary>
    public UnitBase? FindGroundSingleHitTarget(Vector3 impactPosition)
    {
        using PooledList<UnitBase> opponents = BattleUnitRegistry.TakeOpponents(Caster);
        UnitBase? nearest = null;
        float best = float.MaxValue;
        foreach (UnitBase unit in opponents.Items)
        {
            float distance = Vector2.DistanceSquared(unit.GroundPosition, new Vector2(impactPosition.X, impactPosition.Y));
            if (distance >= best || !IsGroundPositionInHitRange(unit, impactPosition, GroundHitRadius)) continue;
            nearest = unit;
            best = distance;
        }
        return nearest;
    }

    /// <summary>Damages everybody around a place.</summary>
    public bool ApplyAreaDamage(Vector3 impactPosition)
    {
        using PooledList<UnitBase> opponents = BattleUnitRegistry.TakeOpponents(Caster);
        bool hasHit = false;
        foreach (UnitBase unit in opponents.Items)
        {
            if (!IsPositionInHitRange(unit, impactPosition, HitRadius, false)) continue;
            ApplyDamage(unit, true);
            hasHit = true;
        }
        return hasHit;
    }

    /// <summary>Where its target is now; where it was aimed at launch once the target is gone.</summary>
    /// <param name="useTargetPoint">Where shots at the target go, not its middle.</param>
    public Vector3 ResolveTrackedPosition(bool useTargetPoint) =>
        Target.Exists() && Target is { IsAlive: true, RootTransform: not null } ? Target.ResolveBulletTargetPosition(useTargetPoint) : TargetPosition;

    public void PlayImpactFeedback(Vector3 impactPosition)
    {
        PlayImpactVFX(impactPosition);
        PlayImpactSFX();
        PlayImpactCameraShake(impactPosition);
    }

    protected void PlayImpactVFX(Vector3 impactPosition)
    {
        if (Data?.impactVFX is { } effect && VFXManager.TryGetInstance(out VFXManager? effects))
            effects.PlayVFX(effect.vfxKey, new Vector2(impactPosition.X, impactPosition.Y));
    }

    protected void PlayImpactSFX() => BattleAudio.PlayBulletImpact(Data, DamageKind);

    protected void PlayImpactCameraShake(Vector3 impactPosition)
    {
        if (Data?.impactCameraShake is { } shake && CameraControl.TryGetInstance(out CameraControl? camera)) camera.PlayShake(shake, impactPosition);
    }

    /// <summary>
    /// In how many steps a way is flown that hits whoever is on it: a long frame must not carry the projectile past a body.
    /// </summary>
    protected static int StepsOver(Vector3 way) =>
        (int)Math.Clamp(MathF.Ceiling(new Vector2(way.X, way.Y).Length() / SingleHitRadius), 1, MostSteps);

    private static float SquaredDistance(Vector3 a, Vector3 b) => Vector2.DistanceSquared(new Vector2(a.X, a.Y), new Vector2(b.X, b.Y));
}
