using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>What a combat text tells.</summary>
public enum HUDDamageNumberKind
{
    Damage = 0,
    CriticalDamage = 1,
    Heal = 2,
    Shield = 3,
    Dot = 4,
    LethalDamage = 5,
    Miss = 6,
    Block = 7,
    AdvantageDamage = 8,
    DisadvantageDamage = 9,
}

/// <summary>The side from which a hit comes.</summary>
public enum HUDDamageHitDirection
{
    Left = -1,
    Right = 1,
}

/// <summary>One combat text.</summary>
/// <param name="target">The unit's root, to which it belongs.</param>
/// <param name="source">The attacker's root.</param>
/// <param name="sourceWorldPosition">The attacker's middle.</param>
/// <param name="amount">The magnitude that is shown.</param>
/// <param name="isDeflect">The hit glanced off; it is shown smaller.</param>
/// <param name="worldPositionOverride">Where the text begins instead of at the target.</param>
/// <param name="timestamp">Unscaled seconds; below 0 for now.</param>
/// <param name="hitVisualDirection">The way of the blow in the world.</param>
/// <param name="elementRelation">The attacker's element against the target's.</param>
public readonly struct DamageAppliedEvent(Transform? target, Transform? source, Vector3? sourceWorldPosition, float amount, bool isCrit, bool isDeflect,
    HUDDamageNumberKind kind, Vector3? worldPositionOverride = null, float timestamp = -1, Vector2? hitVisualDirection = null,
    UnitElementRelation elementRelation = UnitElementRelation.Neutral)
{
    public readonly Transform? target = target;
    public readonly Transform? source = source;
    public readonly Vector3? sourceWorldPosition = sourceWorldPosition;
    public readonly float amount = MathF.Max(amount, 0);
    public readonly bool isCrit = isCrit;
    public readonly bool isDeflect = isDeflect;
    public readonly HUDDamageNumberKind kind = kind;
    public readonly UnitElementRelation elementRelation = elementRelation;
    public readonly Vector3? worldPositionOverride = worldPositionOverride;
    public readonly Vector2? hitVisualDirection = hitVisualDirection;
    public readonly float timestamp = timestamp < 0 ? (float)Time.UnscaledNow : timestamp;
}
