using System.Globalization;
using HammerHatch.Battle;

namespace HammerHatch.Workbench;

/// <summary>Reads "--name value" and other words from a command line.</summary>
internal static class Arguments
{
    public static string? Text(string[] args, string name)
    {
        int at = Array.IndexOf(args, name);
        return at >= 0 && at + 1 < args.Length ? args[at + 1] : null;
    }

    /// <summary>The fallback where the name is missing or no whole number follows it.</summary>
    public static int Number(string[] args, string name, int fallback) =>
        int.TryParse(Text(args, name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    /// <summary>Reads a campaign level as pages write it: "2-3" is the 13th; 0 for anything else.</summary>
    public static int Level(string? text) =>
        text?.Split('-') is [var first, var second]
        && int.TryParse(first, NumberStyles.None, CultureInfo.InvariantCulture, out int chapter) && chapter > 0
        && int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out int level) && level is > 0 and <= CampaignScheduleData.LevelsPerChapter
            ? (chapter - 1) * CampaignScheduleData.LevelsPerChapter + level : 0;
}
