using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>Keeps flight curves within what a flight can follow.</summary>
public static class BattleDropCurveUtility
{
    private const float KeyTimeTolerance = 0.0001f, GroundContactTolerance = 0.01f;

    /// <summary>A curve over 0 to 1 whose values stay within bounds and which begins and ends as given.</summary>
    public static Curve Sanitize(Curve? curve, Func<Curve> defaultFactory, float minValue, float maxValue, float startValue, float endValue)
    {
        Curve given = curve is { Count: > 0 } ? curve : defaultFactory(), sound = new();
        foreach (CurveKey key in given.Keys) sound.Add(key with { Time = Math.Clamp(key.Time, 0, 1), Value = Math.Clamp(key.Value, minValue, maxValue) });
        EnsureEndpoint(sound, 0, startValue);
        EnsureEndpoint(sound, 1, endValue);
        return sound;
    }

    /// <summary>Share of the flight after which it touches the ground for the first time; 1 for one that never does before its end.</summary>
    public static float FirstGroundContactOf(Curve? curve)
    {
        bool wasAbove = false;
        for (int i = 0; i < curve?.Count; i++)
        {
            CurveKey key = curve.Keys[i];
            if (key.Value > GroundContactTolerance) wasAbove = true;
            else if (wasAbove) return Math.Clamp(key.Time, 0.0001f, 1);
        }
        return 1;
    }

    private static void EnsureEndpoint(Curve curve, float time, float value)
    {
        for (int i = 0; i < curve.Count; i++)
        {
            if (MathF.Abs(curve.Keys[i].Time - time) > KeyTimeTolerance) continue;
            curve.Replace(i, curve.Keys[i] with { Time = time, Value = value });
            return;
        }
        curve.Add(new CurveKey(time, value));
    }
}
