using System.Globalization;

namespace HammerHatch.Growth;

internal static class GrowTexts
{
    /// <summary>The number of a turn as it is read: Chinese players know it with two digits.</summary>
    public static string NumberOf(int turn) =>
        turn.ToString(LocalizationControl.GetActiveLanguageCode().StartsWith("zh", StringComparison.OrdinalIgnoreCase) ? "00" : "0", CultureInfo.InvariantCulture);
}
