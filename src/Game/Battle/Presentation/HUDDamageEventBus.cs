using System.Numerics;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Battle.Presentation;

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

/// <summary>One combat text.</summary>
public struct DamageAppliedEvent
{
    public Transform? target;
    public Transform? source;
    public Vector3? sourceWorldPosition;
    public float amount;
    public bool isCrit;
    public bool isDeflect;
    public HUDDamageNumberKind kind;
    public UnitElementRelation elementRelation;

    /// <summary>Where it appears instead of at the target.</summary>
    public Vector3? worldPositionOverride;
    public Vector2? hitVisualDirection;

    /// <summary>Unscaled time; below 0 it is stamped when it is published.</summary>
    public float timestamp;
}

/// <summary>Carries combat texts from the units to whoever shows them.</summary>
public static class HUDDamageEventBus
{
    public static event Action<DamageAppliedEvent>? OnDamageApplied;

    /// <summary>False where nobody listens.</summary>
    public static bool Publish(DamageAppliedEvent damage)
    {
        if (OnDamageApplied == null) return false;
        damage.amount = MathF.Max(0, damage.amount);
        if (damage.timestamp < 0) damage.timestamp = (float)Time.UnscaledNow;
        OnDamageApplied(damage);
        return true;
    }

    /// <summary>Publishes a miss or a block.</summary>
    public static bool PublishStatus(
        Transform? target, HUDDamageNumberKind kind, Vector3? worldPositionOverride = null, Transform? source = null, Vector3? sourceWorldPosition = null)
    {
        if (kind is not (HUDDamageNumberKind.Miss or HUDDamageNumberKind.Block) || target == null && worldPositionOverride == null) return false;
        return Publish(new DamageAppliedEvent
        {
            target = target, source = source, sourceWorldPosition = sourceWorldPosition, kind = kind, worldPositionOverride = worldPositionOverride, timestamp = -1,
        });
    }
}
