using System.Globalization;

namespace HammerHatch.Core;

/// <summary>How the player's language writes what the program puts together: long numbers, shares, rates, values beside their names.</summary>
public static class LocalForm
{
    /// <summary>A whole number with its thousands apart: "1,900". Where a comma begins the decimals, a space that never breaks stands there.</summary>
    public static string Whole(double number)
    {
        string sample = LocalizationResolver.GetForm("form:thousands", "1,900");
        return Math.Round(number).ToString("N0", CultureInfo.InvariantCulture).Replace(",", sample[1..^3], StringComparison.Ordinal);
    }

    /// <summary>"12.5%".</summary>
    /// <param name="decimals">How many there are at most.</param>
    public static string Percent(double percent, int decimals = 2) =>
        LocalizationResolver.GetForm("form:percent", "{0}%", percent.ToString(decimals == 1 ? "0.#" : "0.##", CultureInfo.InvariantCulture));

    /// <summary>"10% Dodge".</summary>
    public static string ValueAndName(string value, string name) => LocalizationResolver.GetForm("form:value_and_name", "{0} {1}", value, name);

    /// <summary>"Oak Bow (ranged)".</summary>
    public static string NameAndKind(string name, string kind) => LocalizationResolver.GetForm("form:name_and_kind", "{0} ({1})", name, kind);

    /// <summary>"0.83/s".</summary>
    public static string PerSecond(double times) =>
        LocalizationResolver.GetForm("form:per_second", "{0}/s", times.ToString("0.##", CultureInfo.InvariantCulture));

    /// <summary>So much in so many seconds, minutes or hours: "4/1h".</summary>
    public static string Rate(int count, int seconds)
    {
        (string key, string usual, int unit) = seconds switch
        {
            < 60 => ("form:per_seconds", "{0}/{1}s", 1),
            _ when seconds % 3600 != 0 => ("form:per_minutes", "{0}/{1}m", 60),
            _ => ("form:per_hours", "{0}/{1}h", 3600),
        };
        return LocalizationResolver.GetForm(key, usual, count.ToString(CultureInfo.InvariantCulture), (seconds / unit).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>A text with names in it, which begin with a small letter unless they begin a sentence: "Rare egg", "huevo raro".</summary>
    public static string Sentence(string key, params string[] words)
    {
        string text = LocalizationResolver.GetLocalization(key);
        for (int i = 0; i < words.Length; i++)
        {
            int place = text.IndexOf("{" + i.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
            string before = place < 0 ? "" : text[..place].TrimEnd();
            if (before.Length > 0 && before[^1] is not ('.' or '!' or '?') && words[i].Length > 0) words[i] = char.ToLowerInvariant(words[i][0]) + words[i][1..];
        }
        return LocalizationResolver.GetLocalization(key, words);
    }
}
