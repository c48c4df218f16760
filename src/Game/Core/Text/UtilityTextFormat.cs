using System.Globalization;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Core;

/// <summary>Numbers and texts with colour marks, as the text components read them.</summary>
public static class UtilityTextFormat
{
    private const string Red = "red", Green = "green";

    /// <summary>"have/need", what one has in red while it is too little.</summary>
    public static string FormatTextCostColor(int num1, int num2) => ApplyTextColor(Plain(num1), num1 < num2 ? Red : Green) + "/" + Plain(num2);

    /// <summary>The first number, red when it exceeds the second, which is its limit.</summary>
    public static string ColorTextOwn(int ownNum, int targetNum) => ApplyTextColor(Plain(ownNum), ownNum > targetNum ? Red : Green);

    /// <summary>The second number, red while the first has not reached it.</summary>
    public static string ColorTextTarget(int ownNum, int targetNum) => ColorTextTargetWithEnoughColor(ownNum, targetNum, Green);

    /// <summary>The second number, red while the first has not reached it, then in a colour of choice (white without one).</summary>
    public static string ColorTextTargetWithEnoughColor(int ownNum, int targetNum, string? enoughColor) =>
        ApplyTextColor(Plain(targetNum), ownNum < targetNum ? Red : string.IsNullOrEmpty(enoughColor) ? "white" : enoughColor);

    /// <summary>A change: green for a gain, else red.</summary>
    public static string ColorTextFloat(float value) => ApplyTextColor(value.ToString(CultureInfo.InvariantCulture), value > 0 ? Green : Red);

    /// <summary>A short number in the player's notation: 999, 1.5k, 1.0m. It never moves on to the next unit by rounding.</summary>
    public static string GetNumFormat(int num) => num switch
    {
        < 1000 => Plain(num),
        < 1000000 => Short(num / 1000.0, "k"),
        < 1000000000 => Short(num / 1000000.0, "m"),
        _ => Short(num / 1000000000.0, "b"),
    };

    public static string ApplyTextColor(string content, string colorCode) => "<color=" + colorCode + ">" + content + "</color>";

    public static string ApplyTextColor(string content, Rgba color) => ApplyTextColor(content, "#" + Hex(color));

    public static string ApplyTextColorWithAlpha(string content, Rgba color) => ApplyTextColor(content, "#" + Hex(color) + Hex(color.A));

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Short(double number, string unit) => number.ToString("0.0#", CultureInfo.CurrentCulture) + unit;

    private static string Hex(Rgba color) => Hex(color.R) + Hex(color.G) + Hex(color.B);

    private static string Hex(float channel) => ((int)MathF.Round(Math.Clamp(channel, 0, 1) * 255)).ToString("X2", CultureInfo.InvariantCulture);
}
