using System.Globalization;

namespace HammerHatch.Workbench;

/// <summary>Reads "--name value" from a command line.</summary>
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
}
