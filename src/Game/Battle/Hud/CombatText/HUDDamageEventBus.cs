namespace HammerHatch.Battle;

/// <summary>Carries combat texts from the units to whoever shows them.</summary>
public static class HUDDamageEventBus
{
    public static event Action<DamageAppliedEvent>? DamageApplied;

    /// <summary>False where nobody listens.</summary>
    public static bool Publish(in DamageAppliedEvent damage)
    {
        if (DamageApplied is not { } listeners) return false;
        listeners(damage);
        return true;
    }

    /// <summary>Publishes a miss or a block; false for other kinds, and without a place to show it at.</summary>
    public static bool PublishStatus(
        Transform? target, HUDDamageNumberKind kind, Vector3? worldPositionOverride = null, Transform? source = null, Vector3? sourceWorldPosition = null)
    {
        if (kind is not (HUDDamageNumberKind.Miss or HUDDamageNumberKind.Block) || target == null && worldPositionOverride == null) return false;
        return Publish(new DamageAppliedEvent(target, source, sourceWorldPosition, 0, false, false, kind, worldPositionOverride));
    }
}
