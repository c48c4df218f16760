using HammerHatch.Battle.Field;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Units;

// Whom it may fight, and from how far.
public partial class UnitBase
{
    public bool IsPotentialBattleTarget(UnitBase? target) =>
        target.Exists() && target is { isDead: false, isTargetable: true, RootTransform: not null } && target.team != team;

    /// <summary>A potential target while the fight is on.</summary>
    public bool IsValidBattleTarget(UnitBase? target) =>
        BattleUnitRegistry.IsBattleActive && BattlefieldFlowControl.IsCombatActive && IsPotentialBattleTarget(target);

    public float ResolveRangedAttackRange() => AttackRange > 0 ? AttackRange : FallbackRangedAttackRange;

    /// <summary>Seconds between two attacks.</summary>
    public float ResolveBattleAttackInterval() => AttackInterval > 0 ? AttackInterval : 1;

    public void SetBattleTargetOverride(UnitBase? target, object? source) => battleBrain?.SetTargetOverride(target, source);

    public void ClearBattleTargetOverride(object? source) => battleBrain?.ClearTargetOverride(source);
}
