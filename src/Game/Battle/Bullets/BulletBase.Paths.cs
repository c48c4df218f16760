using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What several motions compute.
public abstract partial class BulletBase
{
    private const int CurveLengthSampleCount = 8;

    /// <summary>Seconds to a place at its own speed; its whole life where it has none.</summary>
    protected float FlightTimeTo(Vector3 place) => MoveSpeed > 0 ? PlanarDistance(RootTransform.Position, place) / MoveSpeed : LifeTime;

    /// <summary>1 to the right, -1 to the left: by the launch, else by the aim, else by the caster's side.</summary>
    /// <param name="leastOffset">How far aside the aim must be to count.</param>
    protected float ResolveForwardSign(float leastOffset)
    {
        if (MathF.Abs(Direction.X) > NoDirection) return MathF.Sign(Direction.X);
        float offset = TargetPosition.X - RootTransform.Position.X;
        if (MathF.Abs(offset) > leastOffset) return MathF.Sign(offset);
        return Caster?.Camp == UnitCamp.Enemy ? -1 : 1;
    }

    protected static float PlanarDistance(Vector3 a, Vector3 b) => MathF.Sqrt(SquaredDistance(a, b));

    /// <summary>A curve from a start to an end, drawn towards a point between them.</summary>
    protected static Vector3 Quadratic(Vector3 start, Vector3 control, Vector3 end, float progress)
    {
        float left = 1 - progress;
        return left * left * start + 2 * left * progress * control + progress * progress * end;
    }

    /// <summary>Its length in the picture, as that of eight straight pieces.</summary>
    protected static float QuadraticLength(Vector3 start, Vector3 control, Vector3 end)
    {
        float length = 0;
        Vector3 before = start;
        for (int i = 1; i <= CurveLengthSampleCount; i++)
        {
            Vector3 next = Quadratic(start, control, end, (float)i / CurveLengthSampleCount);
            length += PlanarDistance(before, next);
            before = next;
        }
        return length;
    }
}
