using HammerHatch.Engine.Tweens;

namespace HammerHatch.Battle;

/// <summary>This part: the ways in which a text flies.</summary>
public sealed partial class HUDTextDamage
{
    /// <summary>How a combat text flies: sidewise and up in pixels, over normalised time.</summary>
    public sealed record CurveMotion(
        float duration, float horizontalDistance, float verticalDistance, Curve trajectoryCurve, Curve scaleCurve, float fadeStart, float rotationDegrees)
    {
        private const float Spin = 13.48f;

        /// <summary>A hop beside the target.</summary>
        public static CurveMotion CreateNormal() => new(0.67f, 88.76f, 71.47f,
            new Curve(new CurveKey(0, 0, 0, 4.2f), new CurveKey(0.3f, 1), new CurveKey(1, 0.193f, -0.9f, 0)),
            new Curve(new CurveKey(0, 1), new CurveKey(0.125f, 1.263f), new CurveKey(1, 1)), 0.625f, Spin);

        /// <summary>Far and high, and seen for longer.</summary>
        public static CurveMotion CreateCritical() => new(1, 240, 250,
            new Curve(new CurveKey(0, 0, 0, 5.2f), new CurveKey(0.22f, 1), new CurveKey(1, 0.123f, -0.7f, 0)),
            new Curve(new CurveKey(0, 1, 3.2f, 3.2f), new CurveKey(0.083f, 1.263f), new CurveKey(0.333f, 1.263f), new CurveKey(1, 1, -0.8f, 0)), 0.833f, Spin);
    }
}
