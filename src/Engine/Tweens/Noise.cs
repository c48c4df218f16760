namespace HammerHatch.Engine.Tweens;

/// <summary>Smooth randomness: the same at the same place in every run.</summary>
public static class Noise
{
    /// <summary>A value from 0 to 1 that changes smoothly in all directions, over about a unit; 0.5 at whole numbers.</summary>
    public static float At(float x, float y)
    {
        float left = MathF.Floor(x), low = MathF.Floor(y), u = x - left, v = y - low;
        int column = (int)left, row = (int)low;
        float s = Fade(u), t = Fade(v);
        float below = Mix(Slope(column, row, u, v), Slope(column + 1, row, u - 1, v), s);
        float above = Mix(Slope(column, row + 1, u, v - 1), Slope(column + 1, row + 1, u - 1, v - 1), s);
        // Slopes of length 1 reach 0.707 to either side.
        return Math.Clamp(0.5f + Mix(below, above, t) * 0.7071f, 0, 1);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    private static float Mix(float a, float b, float t) => a + (b - a) * t;

    private static float Slope(int column, int row, float x, float y)
    {
        uint hash = (uint)column * 374761393 + (uint)row * 668265263;
        hash = (hash ^ hash >> 13) * 1274126177;
        (float sin, float cos) = MathF.SinCos((hash >> 8) * (MathF.Tau / (1 << 24)));
        return x * cos + y * sin;
    }
}
