namespace HammerHatch.Engine.Tweens;

/// <summary>Standard ways from 0 to 1. "In" starts slowly, "Out" ends slowly; "Back" swings past its end, "Bounce" drops on it.</summary>
public enum Ease : byte
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class EaseCurves
{
    private const float Overshoot = 1.70158f;

    /// <summary>The eased value at a progress from 0 to 1; progress outside is held at the ends.</summary>
    public static float Evaluate(this Ease ease, float progress)
    {
        float p = Math.Clamp(progress, 0, 1);
        if (ease == Ease.Linear) return p;
        // Behind Linear the members stand in threes of one shape: in, out, in and out.
        int shape = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(shape, p),
            1 => 1 - In(shape, 1 - p),
            _ => p < 0.5f ? In(shape, p * 2) / 2 : 1 - In(shape, 2 - p * 2) / 2,
        };
    }

    /// <summary>A gentle way from 0 to 1, level at both ends; progress outside is held at them.</summary>
    public static float SmoothStep(float progress)
    {
        float p = Math.Clamp(progress, 0, 1);
        return p * p * (3 - 2 * p);
    }

    private static float In(int shape, float p) => shape switch
    {
        0 => 1 - MathF.Cos(p * MathF.PI / 2),
        1 => p * p,
        2 => p * p * p,
        3 => p * p * p * p,
        4 => p <= 0 ? 0 : MathF.Pow(2, 10 * (p - 1)),
        5 => p * p * ((Overshoot + 1) * p - Overshoot),
        6 => p is <= 0 or >= 1 ? p : -MathF.Pow(2, 10 * (p - 1)) * MathF.Sin((p - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - Bounce(1 - p),
    };

    private static float Bounce(float p)
    {
        const float n = 7.5625f, d = 2.75f;
        if (p < 1 / d) return n * p * p;
        if (p < 2 / d) return n * (p -= 1.5f / d) * p + 0.75f;
        if (p < 2.5f / d) return n * (p -= 2.25f / d) * p + 0.9375f;
        return n * (p -= 2.625f / d) * p + 0.984375f;
    }
}
