using System.Globalization;

namespace HammerHatch.Core;

/// <summary>Ability and power values as short texts: whole numbers below 10,000, then K, M and B.</summary>
public static class UtilityNumberFormatter
{
    public const double KiloThreshold = 1000.0;
    public const double KiloDisplayThreshold = 10000.0;
    public const double MillionThreshold = 1000000.0;
    public const double BillionThreshold = 1000000000.0;
    public const int KiloSignificantDigits = 3;
    public const int MillionSignificantDigits = 4;
    public const int BillionSignificantDigits = 4;
    public const int MaxAbilityDecimalPlaces = 2;
    public const string KiloSuffix = "K";
    public const string MillionSuffix = "M";
    public const string BillionSuffix = "B";

    private static readonly string[] FixedPoint = ["F0", "F1", "F2"];

    public static string FormatAbility(double value)
    {
        if (!double.IsFinite(value)) return "0";
        string sign = value < 0 ? "-" : "";
        value = Math.Abs(value);
        if (value < KiloDisplayThreshold) return sign + Write(Math.Round(value, MidpointRounding.AwayFromZero), 0);

        double shown;
        int decimals;
        if (value < MillionThreshold)
        {
            shown = RoundScaledValue(value / KiloThreshold, KiloSignificantDigits, out decimals);
            if (shown < 1000) return sign + Write(shown, decimals) + KiloSuffix;
        }
        // A value that rounds up to 1000 of its unit is shown as 1 of the next.
        if (value < BillionThreshold)
        {
            shown = RoundScaledValue(value / MillionThreshold, MillionSignificantDigits, out decimals);
            if (shown < 1000) return sign + Write(shown, decimals) + MillionSuffix;
        }
        shown = RoundScaledValue(value / BillionThreshold, BillionSignificantDigits, out decimals);
        return sign + Write(shown, decimals) + BillionSuffix;
    }

    /// <summary>Rounds to the decimals that fit, one less where rounding has added a digit: 99.96 becomes 100, not 100.0.</summary>
    public static double RoundScaledValue(double scaledValue, int significantDigits, out int decimals)
    {
        decimals = ResolveDecimalPlaces(scaledValue, significantDigits);
        double rounded = Math.Round(scaledValue, decimals, MidpointRounding.AwayFromZero);
        int fitting = ResolveDecimalPlaces(rounded, significantDigits);
        if (fitting >= decimals) return rounded;
        decimals = fitting;
        return Math.Round(scaledValue, decimals, MidpointRounding.AwayFromZero);
    }

    /// <summary>How many decimals, 0 to 2, leave a value with the given number of digits.</summary>
    public static int ResolveDecimalPlaces(double scaledValue, int significantDigits)
    {
        int wholeDigits = 1 + (int)Math.Floor(Math.Log10(Math.Max(1, Math.Abs(scaledValue))));
        return Math.Clamp(significantDigits - wholeDigits, 0, MaxAbilityDecimalPlaces);
    }

    private static string Write(double value, int decimals) => value.ToString(FixedPoint[decimals], CultureInfo.InvariantCulture);
}
