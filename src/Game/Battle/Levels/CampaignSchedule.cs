using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>The installed order of the campaign. A faulty one is not installed, and the campaign has no levels then.</summary>
public static class CampaignSchedule
{
    /// <summary>Chapters that show the lands at one hour of the day before the next.</summary>
    private const int ChaptersPerHour = 20;

    /// <summary>Template id to the address of the template; filled from a sound schedule only.</summary>
    public static Dictionary<string, AssetReference> Templates { get; } = new(StringComparer.Ordinal);

    /// <summary>The schedule that was last handed over, sound or not.</summary>
    public static CampaignScheduleData? Data { get; private set; }

    public static bool IsInitialized { get; private set; }

    public static void Initialize(CampaignScheduleData? schedule)
    {
        ResetRuntimeState();
        Data = schedule;
        IReadOnlyList<string> errors = CampaignScheduleValidation.Validate(schedule);
        foreach (string error in errors) GLog.LogError("=== CampaignSchedule: " + error + " ===");
        if (errors.Count > 0) return;
        foreach (CampaignTemplateCatalogEntry? entry in schedule!.templateCatalog!) Templates.Add(entry!.templateId!, entry.templateReference);
        IsInitialized = true;
    }

    internal static void ResetRuntimeState()
    {
        Data = null;
        Templates.Clear();
        IsInitialized = false;
    }

    /// <summary>Chapter, number and template of a campaign level.</summary>
    /// <param name="zeroBasedLevelIndex">0 to 999.</param>
    public static bool TryResolve(int zeroBasedLevelIndex, out int chapterId, out int levelId, out string templateId, out AssetReference templateReference)
    {
        chapterId = levelId = 0;
        templateId = "";
        templateReference = default;
        if (!IsInitialized || zeroBasedLevelIndex is < 0 or >= CampaignScheduleData.TotalLevelCount) return false;
        chapterId = zeroBasedLevelIndex / CampaignScheduleData.LevelsPerChapter + 1;
        levelId = zeroBasedLevelIndex % CampaignScheduleData.LevelsPerChapter + 1;
        templateId = Data!.chapters![chapterId - 1]!.templateId!;
        return Templates.TryGetValue(templateId, out templateReference);
    }

    /// <summary>The road leads through the same lands again and again, each round at a later hour.</summary>
    public static LandHour HourOf(int chapterId) => (LandHour)(Math.Max(0, chapterId - 1) / ChaptersPerHour % Enum.GetValues<LandHour>().Length);
}

/// <summary>What must hold for the order of the campaign.</summary>
public static class CampaignScheduleValidation
{
    /// <summary>Every fault; none for a sound schedule.</summary>
    public static IReadOnlyList<string> Validate(CampaignScheduleData? schedule)
    {
        if (schedule == null) return [Fault("编排资产为空", "there is no schedule")];
        List<string> errors = [];
        HashSet<string> ids = new(StringComparer.Ordinal);
        ValidateCatalog(schedule.templateCatalog, ids, errors);
        ValidateChapters(schedule.chapters, ids, errors);
        return errors;
    }

    private static void ValidateCatalog(List<CampaignTemplateCatalogEntry?>? catalog, HashSet<string> ids, List<string> errors)
    {
        if (catalog is not { Count: > 0 })
        {
            errors.Add(Fault("模板目录为空", "the list of templates is empty"));
            return;
        }
        for (int i = 0; i < catalog.Count; i++)
        {
            string? id = catalog[i]?.templateId;
            if (string.IsNullOrWhiteSpace(id)) errors.Add(Format(Fault("模板目录第 {0} 项 ID 为空", "template {0} of the list has no id"), i + 1));
            else if (!ids.Add(id)) errors.Add(Fault("模板 ID 重复: " + id, $"two templates have the id {id}"));
            if (catalog[i]?.templateReference.IsValid != true)
                errors.Add(Fault("模板 " + (id ?? Format("{0}", i + 1)) + " 地址无效", $"the template {(id ?? Format("{0}", i + 1))} has no valid address"));
        }
    }

    private static void ValidateChapters(List<CampaignChapterSlot?>? chapters, HashSet<string> ids, List<string> errors)
    {
        if (chapters is not { Count: CampaignScheduleData.ChapterCount })
        {
            errors.Add(Format(Fault("章节槽必须正好 {0} 个", "there must be exactly {0} chapters"), CampaignScheduleData.ChapterCount));
            return;
        }
        for (int i = 0; i < chapters.Count; i++)
        {
            CampaignChapterSlot? slot = chapters[i];
            if (slot?.chapterId != i + 1) errors.Add(Format(Fault("章节槽不连续，索引 {0} 应为章节 {1}", "chapters must follow one another: place {0} is for chapter {1}"), i, i + 1));
            else if (!ids.Contains(slot.templateId ?? ""))
                errors.Add(Format(Fault("章节 {0} 引用了不存在的模板 {1}", "chapter {0} names the template {1}, which does not exist"), slot.chapterId, slot.templateId ?? ""));
        }
    }

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
