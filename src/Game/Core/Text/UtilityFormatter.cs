using System.Globalization;
using System.Text;

namespace HammerHatch.Core;

/// <summary>Small texts that serve as keys, and enumerations as text.</summary>
public static class UtilityFormatter
{
    private const char RewardSeparator = '^';

    /// <summary>A place in a grid: "3_10".</summary>
    public static string GetXYStringFormat(int x, int y) => string.Create(CultureInfo.InvariantCulture, $"{x}_{y}");

    /// <summary>"BattleSpeed" to "battle_speed"; each capital of a run counts for itself.</summary>
    public static string? ConvertCamelToSnake(string? input)
    {
        if (string.IsNullOrEmpty(input)) return input;
        var text = new StringBuilder(input.Length + 4);
        foreach (char letter in input)
        {
            if (char.IsUpper(letter) && text.Length > 0) text.Append('_');
            text.Append(char.ToLowerInvariant(letter));
        }
        return text.ToString();
    }

    /// <summary>A reward as tables write it: "item_currency_coin^100".</summary>
    public static string GetRewardString(string reward, int count) => string.Create(CultureInfo.InvariantCulture, $"{reward}{RewardSeparator}{count}");

    /// <summary>Reads a reward as tables write it; an error for a text that is none.</summary>
    public static (string name, int count) GetRewardString(string rewardString)
    {
        string[] parts = rewardString.Split(RewardSeparator);
        if (parts.Length < 2) throw new FormatException($"'{rewardString}' is no reward: write 'item{RewardSeparator}count'.");
        return (parts[0], int.Parse(parts[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture));
    }

    /// <summary>Any member, each as likely as the others.</summary>
    public static T GetRandomEnumValue<T>() where T : struct, Enum
    {
        T[] values = Enum.GetValues<T>();
        return values[GameRandom.Source.Next(values.Length)];
    }

    /// <summary>Reads a member's name in any case. Numbers and combinations count only where a single member has that value.</summary>
    public static bool TryParseEnum<TEnum>(string? value, out TEnum result) where TEnum : struct, Enum =>
        Enum.TryParse(value, ignoreCase: true, out result) && Enum.IsDefined(result);
}
