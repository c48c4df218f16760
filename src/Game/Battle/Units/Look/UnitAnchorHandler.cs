namespace HammerHatch.Battle;

/// <summary>Named points on a unit: for bars and numbers, for shots from it and at it.</summary>
public sealed class UnitAnchorHandler : Component
{
    /// <summary>Carries what stands over the head.</summary>
    public Transform? HudPivot { get; set; }

    /// <summary>Lies under <see cref="HudPivot"/>.</summary>
    public Transform? HealthBarPivot { get; set; }

    /// <inheritdoc cref="HealthBarPivot"/>
    public Transform? DamageTextPivot { get; set; }

    /// <summary>Where its shots begin.</summary>
    public Transform? BulletPoint { get; set; }

    /// <summary>Where shots at it go.</summary>
    public Transform? TargetPoint { get; set; }

    /// <summary>False with the first fault.</summary>
    public bool TryValidate(out string error)
    {
        error = FindFault(HudPivot, "hud_pivot", Transform)
            ?? FindFault(HealthBarPivot, "health_bar_pivot", HudPivot)
            ?? FindFault(DamageTextPivot, "damage_text_pivot", HudPivot)
            ?? FindFault(BulletPoint, "bullet_point", Transform)
            ?? FindFault(TargetPoint, "target_point", Transform)
            ?? "";
        return error.Length == 0;
    }

    private static string? FindFault(Transform? anchor, string name, Transform? expectedRoot)
    {
        if (anchor == null || !anchor.Object.Exists()) return Fault($"缺少 {name}。", $"lacks {name}");
        return expectedRoot == null || anchor.Object.IsWithin(expectedRoot.Object) ? null
            : Fault($"{name} 不属于预期层级 {expectedRoot.Object.Name}。", $"has {name} outside of {expectedRoot.Object.Name}");
    }
}
