using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Guide;

namespace HammerHatch.Campaign;

/// <summary>
/// The road of a thousand levels, played strictly in order: the number of levels won is also the index of the next. What is static
/// answers from save and tables alone, before the system exists.
/// </summary>
public sealed partial class CampaignSystem : GameSystem<CampaignSystem>
{
    public const int CampaignChapterCount = CampaignScheduleData.ChapterCount;
    public const int CampaignLevelsPerChapter = CampaignScheduleData.LevelsPerChapter;
    public const int CampaignLogicalLevelCount = CampaignScheduleData.TotalLevelCount;
    public const string UserDataKey = "Campaign";
    public const string ActionCampaignLevelCleared = CampaignProgress.LevelClearedAction;
    public const string CampaignInfoPopupName = "popup_campaign_info";
    public const string FirstDefeatUnlockFeatureName = "gear";
    public const string PetUnlockFeatureName = "pet";

    /// <summary>Hammers that the first defeat brings, for the first five pieces of gear.</summary>
    public const int FirstDefeatHammerRewardCount = 5;

    internal static readonly GameRecord<UserCampaign> Saved = new GameRecord<UserCampaign>(UserDataKey, static record => record.EnsureValid())
        .TakeBack(static (record, before, now) => record.TakeBackDay(before, ServerTime.GetNaturalDayStartTimestamp(now)));

    public static UserCampaign userdata => Saved.Value;

    /// <summary>Index of the level that comes next; the last one once all are won.</summary>
    private static int CurrentLevelIndex => Math.Max(0, Math.Min(GetCompletedLevelCount(), GetTotalLevelCount() - 1));

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserCampaign? value) => Saved.Set(value);

    public async Task Init()
    {
        userdata.EnsureValid();
        long day = GetCurrentNaturalDayStart();
        userdata.EnsureDailyChallengeDay(day);
        CampaignHammerDropService.EnsureDay(userdata, day);
        if (!CampaignSchedule.IsInitialized)
        {
            GLog.LogError("=== CampaignSystem: CampaignSchedule 未正确初始化，保留原 Campaign 进度 ===");
            return;
        }
        userdata.completedLevelCount = Math.Min(userdata.completedLevelCount, GetTotalLevelCount());
        CatchUpUnlocks();
        int index = CurrentLevelIndex;
        if (!await CampaignStageRuntime.PreloadWindowAsync(index))
            GLog.LogError(Format("=== CampaignSystem: 当前 Campaign 关卡预载失败，Lobby 无法创建预览，levelIndex={0} ===", index));
    }

    /// <summary>All levels, or 0 while the order of the chapters is not sound.</summary>
    public static int GetTotalLevelCount() => CampaignSchedule.IsInitialized ? CampaignLogicalLevelCount : 0;

    public static int GetCompletedLevelCount() => Math.Max(0, userdata.completedLevelCount);

    /// <summary>Number of the level that comes next among all, from 1; 0 without levels.</summary>
    public static int GetCurrentLevelNumber() => GetTotalLevelCount() < 1 ? 0 : CurrentLevelIndex + 1;

    /// <summary>Index of the first level of the present chapter.</summary>
    public static int GetCurrentCycleStartLevelIndex() => CurrentLevelIndex / CampaignLevelsPerChapter * CampaignLevelsPerChapter;

    /// <summary>The level that comes next; null while it is not loaded.</summary>
    public static LevelData? GetCurrentCampaignLevelData() => GetTotalLevelCount() < 1 ? null : GetCampaignLevelData(CurrentLevelIndex);

    /// <summary>A level that is loaded: the present one and the one after it are. Null for all others.</summary>
    public static LevelData? GetCampaignLevelData(int zeroBasedLevelIndex)
    {
        if (zeroBasedLevelIndex is < 0 or >= CampaignLogicalLevelCount)
        {
            GLog.LogError(Format("=== CampaignSystem: campaign level index invalid, levelIndex={0}, total={1} ===", zeroBasedLevelIndex, CampaignLogicalLevelCount));
            return null;
        }
        return CampaignStageRuntime.TryGet(zeroBasedLevelIndex, out CampaignStageDefinition? stage) ? stage.LevelData : null;
    }

    /// <param name="chapterID">From 1.</param>
    /// <param name="levelID">From 1.</param>
    /// <param name="logicalLevelIndex">From 0; -1 where there is no such level.</param>
    public static bool TryGetLogicalCampaignLevelIndex(int chapterID, int levelID, out int logicalLevelIndex)
    {
        bool exists = GetTotalLevelCount() > 0 && chapterID is >= 1 and <= CampaignChapterCount && levelID is >= 1 and <= CampaignLevelsPerChapter;
        logicalLevelIndex = exists ? (chapterID - 1) * CampaignLevelsPerChapter + levelID - 1 : -1;
        return exists;
    }

    /// <summary>Whether a level is won or comes next. Chapters and levels count from 1.</summary>
    public static bool HasReachedCampaignLevel(int chapterID, int levelID) => HasReachedCampaignLevelAtProgress(GetCompletedLevelCount(), chapterID, levelID);

    public static bool HasReachedCampaignLevelAtProgress(int completedLevelCount, int chapterID, int levelID)
    {
        if (chapterID < 1 || levelID < 1)
        {
            GLog.LogError(Format("=== CampaignSystem: invalid unlock level chapter={0}, level={1} ===", chapterID, levelID));
            return false;
        }
        if (!TryGetLogicalCampaignLevelIndex(chapterID, levelID, out int index))
        {
            GLog.LogError(Format("=== CampaignSystem: feature unlock level not found, level={0}-{1} ===", chapterID, levelID));
            return false;
        }
        return Math.Clamp(completedLevelCount, 0, CampaignLogicalLevelCount - 1) >= index;
    }

    /// <summary>Whether the player has lost for the first time, which opens the anvil.</summary>
    public static bool HasCompletedFirstDefeat() => userdata.hasCompletedFirstDefeat;

    /// <summary>The level after so many are won; null at the end of the road.</summary>
    public static LevelData? ResolveContinueLevel(int completedLevelCount, int totalLevelCount) =>
        completedLevelCount < 0 || completedLevelCount >= totalLevelCount ? null : GetCampaignLevelData(completedLevelCount);

    /// <summary>"campaign:003:07".</summary>
    /// <param name="logicalLevelNumber">From 1.</param>
    public static string BuildLogicalLevelId(int logicalLevelNumber) =>
        Format("campaign:{0:000}:{1:00}", (logicalLevelNumber - 1) / CampaignLevelsPerChapter + 1, (logicalLevelNumber - 1) % CampaignLevelsPerChapter + 1);

    /// <summary>For the developer's tools; nothing is saved.</summary>
    public static bool TrySetDebugCurrentLevelNumber(int targetLevelNumber, out string error)
    {
        int total = GetTotalLevelCount();
        error = total < 1 ? "主线关卡数据尚未初始化"
            : targetLevelNumber < 1 || targetLevelNumber > total ? Format("关卡必须在1到{0}之间，输入={1}", total, targetLevelNumber)
            : "";
        if (error.Length > 0) return false;
        userdata.completedLevelCount = targetLevelNumber - 1;
        return true;
    }

    /// <inheritdoc cref="TrySetDebugCurrentLevelNumber"/>
    public static void RestoreDebugCompletedLevelCount(int completedLevelCount) => userdata.completedLevelCount = Math.Max(0, completedLevelCount);

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
