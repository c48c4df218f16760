namespace HammerHatch.Battle;

/// <summary>Reading authored numbers that may be missing, reversed or out of range.</summary>
internal static class FieldNumbers
{
    /// <summary>The value as (low, high), or the fallback where an end is not finite.</summary>
    public static Vector2 NormalizeRange(Vector2 value, Vector2 fallback)
    {
        if (!float.IsFinite(value.X) || !float.IsFinite(value.Y)) return fallback;
        return value.X <= value.Y ? value : new Vector2(value.Y, value.X);
    }

    /// <summary>The same, with both ends raised to a lowest one.</summary>
    public static Vector2 NormalizeRange(Vector2 value, Vector2 fallback, float lowest)
    {
        Vector2 range = NormalizeRange(value, fallback);
        float low = MathF.Max(range.X, lowest);
        return new Vector2(low, MathF.Max(range.Y, low));
    }
}
