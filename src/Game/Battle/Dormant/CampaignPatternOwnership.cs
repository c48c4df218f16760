using System.Globalization;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Names of wave patterns, which tell whose they are: "wave_pattern_campaign_007_03" is level 3 of template 7.</summary>
public static class CampaignPatternOwnership
{
    public const string Prefix = "wave_pattern_campaign_";
    public const string DungeonPrefix = "wave_pattern_dungeon_";

    public static bool IsDungeonPattern(string? patternName) =>
        !string.IsNullOrWhiteSpace(patternName) && patternName.StartsWith(DungeonPrefix, StringComparison.Ordinal);

    /// <param name="templateId">The template's number without leading zeros; empty where it is none of the campaign's patterns.</param>
    public static bool TryGetTemplateId(string? patternName, out string templateId)
    {
        templateId = "";
        if (string.IsNullOrWhiteSpace(patternName) || !patternName.StartsWith(Prefix, StringComparison.Ordinal)) return false;
        string rest = patternName[Prefix.Length..];
        int end = rest.IndexOf('_', StringComparison.Ordinal);
        if (end < 1 || !LevelUtility.TryReadNumber(rest[..end], out int number)) return false;
        templateId = number.ToString(CultureInfo.InvariantCulture);
        return true;
    }

    /// <summary>Takes leading zeros away; an id that is no number stays as it is.</summary>
    public static string NormalizeTemplateId(string? templateId) =>
        LevelUtility.TryReadNumber(templateId, out int number) ? number.ToString(CultureInfo.InvariantCulture) : templateId ?? "";

    public static bool IsOwnedByTemplate(string? patternName, string? templateId) =>
        TryGetTemplateId(patternName, out string owner) && owner == NormalizeTemplateId(templateId);

    public static string GetPatternAssetName(string? templateId, int oneBasedLevelId)
    {
        if (!LevelUtility.TryReadNumber(templateId, out int number)) throw new ArgumentException("Campaign 模板 ID 必须是正整数。", nameof(templateId));
        if (oneBasedLevelId is < 1 or > CampaignScheduleData.LevelsPerChapter) throw new ArgumentOutOfRangeException(nameof(oneBasedLevelId));
        return string.Create(CultureInfo.InvariantCulture, $"{Prefix}{number:000}_{oneBasedLevelId:00}");
    }
}
