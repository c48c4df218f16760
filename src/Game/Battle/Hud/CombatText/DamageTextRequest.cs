/*
 * Holds what is needed to place and word one combat text, and builds it from a DamageAppliedEvent.
 * FromEvent settles target, place and side once, so that a text can wait in the aggregator and
 * still be shown later. The fields stay writable because the aggregator adds later hits into its
 * copy.
 */
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>A combat text on its way to the screen: the event with its place and direction worked out.</summary>
internal struct DamageTextRequest
{
    /// <summary>
    /// The first is compared with a squared length, so a blow shorter than 0.01 counts as none. The
    /// second is compared with the plain X.
    /// </summary>
    private const float LeastDirection = 0.0001f, LeastSidewise = 0.001f;

    /// <summary>0 without a target.</summary>
    public int targetInstanceId;
    public Transform? target;
    public Transform? source;
    public Vector3 sourceWorldPosition;
    public bool hasSourceWorldPosition;
    public float amount;
    public bool isCrit;
    public HUDDamageNumberKind kind;
    public UnitElementRelation elementRelation;
    public Vector3 worldPosition;
    /// <summary>
    /// FromEvent sets this every time, so a text that waits keeps its place even if its target is
    /// gone by then.
    /// </summary>
    public bool hasWorldPosition;
    public HUDDamageHitDirection hitDirection;
    public Vector2 hitVisualDirection;
    public bool hasHitVisualDirection;
    public float timestamp;
    public bool isDeflect;

    /// <summary>Words instead of a number.</summary>
    public readonly bool IsTextOnly => kind is HUDDamageNumberKind.Miss or HUDDamageNumberKind.Block;

    /// <summary>
    /// A number needs an amount above 0, while a miss or a block is published with 0 and passes as
    /// text.
    /// </summary>
    public readonly bool IsValid => (amount > 0 || IsTextOnly) && (target?.Object.Exists() == true || hasWorldPosition);

    public static DamageTextRequest FromEvent(in DamageAppliedEvent damage)
    {
        // Objects that no longer exist become null here, so the code below need only test for
        // null.
        Transform? target = damage.target?.Object.Exists() == true ? damage.target : null;
        Transform? source = damage.source?.Object.Exists() == true ? damage.source : null;
        Vector2 blow = damage.hitVisualDirection ?? Vector2.Zero;
        // A blow of (1, 0) gives Left, and (0, 1) gives Right, as its X is not above 0.001.
        // Without a blow the positions decide: a source at X 2 and a target at X 5 give Left,
        // while equal X gives Right.
        bool hasBlow = blow.LengthSquared() > LeastDirection;
        // A blow that travels to the right comes from the left.
        bool isFromLeft = hasBlow ? blow.X > LeastSidewise
            : target != null && (source?.Position ?? damage.sourceWorldPosition) is { } from && from.X < target.Position.X;
        // A critical hit sent as Damage becomes CriticalDamage, so its key in the aggregator
        // differs from that of plain hits. Other kinds keep theirs, critical or not.
        return new DamageTextRequest
        {
            targetInstanceId = target?.Object.InstanceId ?? 0,
            target = target,
            source = source,
            sourceWorldPosition = damage.sourceWorldPosition ?? Vector3.Zero,
            hasSourceWorldPosition = damage.sourceWorldPosition != null,
            amount = MathF.Max(damage.amount, 0),
            isCrit = damage.isCrit,
            kind = damage is { kind: HUDDamageNumberKind.Damage, isCrit: true } ? HUDDamageNumberKind.CriticalDamage : damage.kind,
            elementRelation = damage.elementRelation,
            worldPosition = damage.worldPositionOverride ?? target?.Position ?? Vector3.Zero,
            hasWorldPosition = true,
            hitDirection = isFromLeft ? HUDDamageHitDirection.Left : HUDDamageHitDirection.Right,
            hitVisualDirection = hasBlow ? blow : Vector2.Zero,
            hasHitVisualDirection = hasBlow,
            timestamp = damage.timestamp,
            isDeflect = damage.isDeflect,
        };
    }
}
