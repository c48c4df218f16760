using System.Numerics;

namespace HammerHatch.Engine.Tweens;

/// <summary>A Catmull-Rom curve through points, as a line of short straight pieces that is walked with even speed.</summary>
public sealed class PathLine
{
    private readonly Vector3[] corners;
    private readonly float[] lengths;

    /// <param name="through">At least one point; the curve passes them all.</param>
    /// <param name="perSegment">Straight pieces between two points.</param>
    public PathLine(ReadOnlySpan<Vector3> through, int perSegment)
    {
        perSegment = Math.Max(1, perSegment);
        corners = new Vector3[(through.Length - 1) * perSegment + 1];
        lengths = new float[corners.Length];
        corners[0] = through[0];
        int at = 1;
        for (int i = 0; i + 1 < through.Length; i++)
        {
            Vector3 a = through[i], b = through[i + 1];
            // Beyond the ends the curve goes on straight.
            Vector3 before = i > 0 ? through[i - 1] : 2 * a - b, after = i + 2 < through.Length ? through[i + 2] : 2 * b - a;
            for (int k = 1; k <= perSegment; k++, at++)
            {
                float t = (float)k / perSegment;
                corners[at] = k == perSegment ? b : 0.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * (t * t)
                    + (3 * a - before - 3 * b + after) * (t * t * t));
                lengths[at] = lengths[at - 1] + Vector3.Distance(corners[at - 1], corners[at]);
            }
        }
    }

    public float Length => lengths[^1];

    /// <summary>The place after a share of the way; held at the ends.</summary>
    public Vector3 At(float progress)
    {
        if (!(progress > 0)) return corners[0];
        float way = progress * Length;
        for (int i = 1; i < corners.Length; i++)
            if (way < lengths[i]) return Vector3.Lerp(corners[i - 1], corners[i], (way - lengths[i - 1]) / (lengths[i] - lengths[i - 1]));
        return corners[^1];
    }
}
