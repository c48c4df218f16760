namespace HammerHatch.Engine.Audio.Synth;

/// <summary>A value over time: straight lines between points, level outside them.</summary>
/// <param name="points">Time in ms and value in turn, at least one pair.</param>
public sealed class Curve(float[] points)
{
    public float At(float ms)
    {
        int next = 0;
        while (next < points.Length && points[next] < ms) next += 2;
        if (next == 0) return points[1];
        if (next >= points.Length) return points[^1];
        float part = (ms - points[next - 2]) / (points[next] - points[next - 2]);
        return points[next - 1] + part * (points[next + 1] - points[next - 1]);
    }
}
