namespace HammerHatch.Core;

/// <summary>The fixed decimals of growth weights, ratios and final attributes. Halves are rounded away from zero everywhere here.</summary>
public static class UtilityNumberRule
{
    public const int GrowthPerLevelDecimals = 3;
    public const int GrowthWeightDecimals = 3;
    public const int CoefficientDisplayDecimals = 1;
    public const int RatioDisplayDecimals = 3;
    public const int AdvancedAttributeDecimals = 2;
    public const int FinalAttributeDecimals = 0;
    public const MidpointRounding RoundingMode = MidpointRounding.AwayFromZero;

    /// <summary>The value at 0 to 6 decimals; 0 for what is not finite.</summary>
    public static float Round(float value, int decimals) =>
        float.IsFinite(value) ? (float)Math.Round((double)value, Math.Clamp(decimals, 0, 6), RoundingMode) : 0;

    /// <summary>A growth weight at its decimals, never negative.</summary>
    public static float QuantizeGrowthWeight(float value) => MathF.Max(0, Round(value, GrowthWeightDecimals));

    /// <summary>A growth per level at its decimals, never negative.</summary>
    public static float QuantizeGrowthPerLevel(float value) => MathF.Max(0, Round(value, GrowthPerLevelDecimals));

    /// <summary>A share at its decimals, held between 0 and 1.</summary>
    public static float QuantizeNormalizedRatio(float value) => Math.Clamp(Round(value, AdvancedAttributeDecimals), 0, 1);

    /// <summary>Whether two numbers differ by no more than what single precision loses.</summary>
    public static bool IsNearly(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>The whole number that an attribute ends as: 0 for nothing or less, the largest integer for what exceeds it.</summary>
    public static int RoundFinalAttribute(float value)
    {
        if (!(value > 0)) return 0;
        return value >= 2147483648f ? int.MaxValue : (int)Math.Round((double)value, FinalAttributeDecimals, RoundingMode);
    }
}
