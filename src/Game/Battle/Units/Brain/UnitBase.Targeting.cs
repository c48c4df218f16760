using HammerHatch.Stats;

namespace HammerHatch.Battle;

// Whom it may fight, and from how far. Distances are those between two roots, in x and y.
public partial class UnitBase
{
    /// <summary>Where it stands on the battlefield, in the world.</summary>
    public Vector2 GroundPosition
    {
        get
        {
            if (RootTransform is not { } root) return Vector2.Zero;
            Matrix3x2 place = root.WorldMatrix;
            return new Vector2(place.M31, place.M32);
        }
    }

    /// <summary>A living opponent whom searches may pick.</summary>
    public bool IsPotentialBattleTarget(UnitBase? target) =>
        target.Exists() && target is { isDead: false, isTargetable: true, RootTransform: not null } && target.team != team;

    /// <summary>A potential target, while units fight.</summary>
    public bool IsValidBattleTarget(UnitBase? target) =>
        BattleUnitRegistry.IsBattleActive && BattlefieldFlowControl.IsCombatActive && IsPotentialBattleTarget(target);

    /// <summary>Whether a target is near enough to be kept.</summary>
    public bool IsWithinBattleChaseRange(UnitBase? target)
    {
        if (!target.Exists() || target.RootTransform == null || RootTransform == null) return false;
        float range = BattleConfig.ResolveTargetChaseRange(ResolveBattleAttackRange(target));
        return Vector2.DistanceSquared(GroundPosition, target.GroundPosition) <= range * range;
    }

    /// <summary>How far it strikes this target.</summary>
    public float ResolveBattleAttackRange(UnitBase? target) => AttackType == UnitAttackType.Ranged
        ? ResolveRangedAttackRange() : BattleEngagementControl.ResolveEffectiveMeleeRange(this, target, MeleeReach);

    /// <summary>Bends a push so that who can strike from here still can: he would only walk back.</summary>
    public Vector2 KeepTargetInRange(Vector2 way)
    {
        if (CurrentBattleTarget is not { } target || !target.Exists()) return way;
        float range = ResolveBattleAttackRange(target);
        Vector2 before = GroundPosition - target.GroundPosition, after = before + way;
        return before.LengthSquared() <= range * range && after.LengthSquared() > range * range ? after * (0.999f * range / after.Length()) - before : way;
    }

    /// <summary>How far it strikes, whoever the target is.</summary>
    public float ResolveBattleAttackRange() =>
        RuntimeData == null ? 0 : AttackType == UnitAttackType.Ranged ? ResolveRangedAttackRange() : MeleeReach;

    public float ResolveRangedAttackRange() => AttackRange > 0 ? AttackRange : FallbackRangedAttackRange;

    /// <summary>How far it looks for targets.</summary>
    public float ResolveBattleTargetSearchRange() => BattleConfig.ResolveTargetSearchRange(ResolveBattleAttackRange());

    /// <summary>Seconds between two attacks.</summary>
    public float ResolveBattleAttackInterval() => AttackInterval > 0 ? AttackInterval : 1;

    /// <summary>Forces a target on it, whatever the distance, until the same source clears it.</summary>
    public void SetBattleTargetOverride(UnitBase? target, object? source) => battleBrain?.SetTargetOverride(target, source);

    public void ClearBattleTargetOverride(object? source) => battleBrain?.ClearTargetOverride(source);

    /// <summary>Forces a target on it until the handle is disposed.</summary>
    public BattleEffectHandle AddBattleForcedTarget(UnitBase? target)
    {
        var token = new object();
        SetBattleTargetOverride(target, token);
        return new BattleEffectHandle(() => ClearBattleTargetOverride(token));
    }
}

/// <summary>Who takes part in the fight.</summary>
public static class BattleUnitAvailability
{
    /// <summary>Alive, switched on and on the battlefield.</summary>
    public static bool IsAvailableInBattle([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this UnitBase? unit) =>
        unit.Exists() && unit is { isDead: false, IsActiveAndEnabled: true, RootTransform.Object.ActiveInHierarchy: true };
}
