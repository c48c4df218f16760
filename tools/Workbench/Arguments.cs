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

    /// <summary>The fallback where the name is missing. What is no whole number ends the command.</summary>
    public static int Number(string[] args, string name, int fallback) =>
        !args.Contains(name) ? fallback
        : int.TryParse(Text(args, name), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value
        : throw new ArgumentsException($"a whole number must follow '{name}'");

    /// <summary>Ends the command at an option that it does not know: a misspelled one would silently do something else.</summary>
    /// <param name="known">A text that names all options, for instance the command's help.</param>
    public static void Check(string[] args, string known)
    {
        string[] names = known.Split([' ', '[', ']'], StringSplitOptions.RemoveEmptyEntries);
        if (Array.Find(args, word => word.StartsWith("--", StringComparison.Ordinal) && !names.Contains(word)) is { } unknown)
            throw new ArgumentsException($"there is no option '{unknown}'");
    }

    /// <summary>Reads a campaign level as pages write it: "2-3" is the 13th; 0 for anything else.</summary>
    public static int Level(string? text) =>
        text?.Split('-') is [var first, var second]
        && int.TryParse(first, NumberStyles.None, CultureInfo.InvariantCulture, out int chapter) && chapter > 0
        && int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out int level) && level is > 0 and <= CampaignScheduleData.LevelsPerChapter
            ? (chapter - 1) * CampaignScheduleData.LevelsPerChapter + level : 0;
}

/// <summary>A command line that cannot be meant.</summary>
internal sealed class ArgumentsException(string message) : Exception(message);
