namespace HammerHatch.Assets;

/// <summary>Turns markers to where an attack goes.</summary>
internal static class RangeDirection
{
    /// <summary>Degrees counter-clockwise from one axis to a direction of any length; 0 where it has none.</summary>
    public static float DegreesFrom(Vector2 axis, Vector2 direction)
    {
        if (direction.Length() <= 0.00001f) return 0;
        float cross = axis.X * direction.Y - axis.Y * direction.X;
        return MathF.Atan2(cross, Vector2.Dot(axis, direction)) * (180 / MathF.PI);
    }
}
