/*
 * Owns the loaded campaign stages: one present, one following. PreloadWindowAsync gets the present
 * stage first and then starts the following one without waiting; EnsureCurrentStageAsync reuses or
 * promotes what is there before it loads. Each load takes a number from loadVersion and may
 * publish its stage only if that number is still the newest, else it disposes the stage itself.
 * LoadStageAsync does the real work for both slots and for previews. The static fields have no
 * lock, so calls are expected not to run at the same time on several threads.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

/// <summary>
/// Makes the levels of the campaign when they are needed, and keeps two: the one that is played and the one after it. Of loads that
/// overlap, the newest counts.
/// </summary>
public static class CampaignStageRuntime
{
    /// <summary>
    /// Both are owned here and disposed when replaced. next is meant to follow current, so a newly
    /// loaded current empties it.
    /// </summary>
    private static CampaignStageDefinition? current, next;

    /// <summary>Only grows, so that a load from before a restart can never pass for a new one.</summary>
    private static int loadVersion;

    /// <summary>
    /// Number, from 1, of the following level that is being loaded; 0 while none is.
    /// </summary>
    private static int followingLoadLevelNumber;
    /// <summary>
    /// Lets later requests for that same level wait for the running load; null while there is none.
    /// </summary>
    private static TaskCompletionSource<bool>? followingLoadFinished;

    public static CampaignStageDefinition? Current => current;

    public static CampaignStageDefinition? Next => next;

    public static int LoadedStageSnapshotCount => (current == null ? 0 : 1) + (next == null ? 0 : 1);

    /// <summary>The stage of a level, if it is one of the two.</summary>
    public static bool TryGet(int zeroBasedLevelIndex, [NotNullWhen(true)] out CampaignStageDefinition? definition)
    {
        definition = IsStage(current, zeroBasedLevelIndex) ? current : IsStage(next, zeroBasedLevelIndex) ? next : null;
        return definition != null;
    }

    /// <summary>Makes a level the present one; the one after it follows in the background.</summary>
    public static async Task<bool> PreloadWindowAsync(int currentZeroBasedLevelIndex)
    {
        // The range is checked before anything else, so an index outside the road, or a schedule
        // that is not ready, starts no load.
        if (!IsLevel(currentZeroBasedLevelIndex) || !await EnsureCurrentStageAsync(currentZeroBasedLevelIndex)) return false;
        // Not awaited: the caller can go on with the present stage, and a failure here is logged
        // without changing the answer.
        EnsureFollowingStageAsync(currentZeroBasedLevelIndex).Forget(exception => LogFault("后续关卡后台预载异常", currentZeroBasedLevelIndex, exception));
        return true;
    }

    /// <summary>False where it cannot be made, or where a newer request took its place.</summary>
    public static async Task<bool> EnsureCurrentStageAsync(int currentZeroBasedLevelIndex)
    {
        if (IsStage(current, currentZeroBasedLevelIndex)) return true;
        // The usual step after a win: the stage is loaded already and only changes its slot.
        if (IsStage(next, currentZeroBasedLevelIndex))
        {
            PromoteNext();
            return true;
        }

        // Makes each load that still runs outdated, the one for a following stage included.
        int version = ++loadVersion;
        CampaignStageDefinition? loaded = null;
        try
        {
            loaded = await LoadStageAsync(currentZeroBasedLevelIndex);
            // Another request, a promotion or a reset came during the wait. Nobody else holds this
            // stage, so it has to be disposed here or its assets stay loaded.
            if (version != loadVersion)
            {
                loaded.Dispose();
                return false;
            }
            // Both slots get their new values and the selected level moves on before the old
            // stages are disposed, so neither slot points at a released stage.
            CampaignStageDefinition? oldCurrent = current, oldNext = next;
            current = loaded;
            next = null;
            SyncSelectedLevel(oldCurrent, loaded);
            oldNext?.Dispose();
            oldCurrent?.Dispose();
            return true;
        }
        catch (Exception exception)
        {
            // A fault after the swap leaves the loaded stage in current, where it is in use and
            // must not be disposed.
            if (loaded != current) loaded?.Dispose();
            LogFault("当前关卡预载失败", currentZeroBasedLevelIndex, exception);
            return false;
        }
    }

    /// <summary>Makes the level after one ready. Requests for the same level share one load.</summary>
    public static async Task<bool> EnsureFollowingStageAsync(int currentZeroBasedLevelIndex)
    {
        if (!IsLevel(currentZeroBasedLevelIndex) || !await EnsureCurrentStageAsync(currentZeroBasedLevelIndex)) return false;
        int following = currentZeroBasedLevelIndex + 1;
        // The last level has nothing after it, which counts as success although next stays as it
        // is.
        if (!IsLevel(following) || IsStage(next, following)) return true;
        // Who joins gets the result of the running load, false included.
        if (followingLoadFinished is { } running && followingLoadLevelNumber == following + 1) return await running.Task;

        // The result counts only if both still hold at the end: no newer load or promotion, and
        // the same present stage that this one was meant to follow.
        int version = ++loadVersion;
        CampaignStageDefinition? owner = current, loaded = null;
        var finished = followingLoadFinished = new TaskCompletionSource<bool>();
        followingLoadLevelNumber = following + 1;
        bool isReady = false;
        try
        {
            loaded = await LoadStageAsync(following);
            isReady = version == loadVersion && current == owner;
            if (isReady)
            {
                next?.Dispose();
                next = loaded;
            }
            else loaded.Dispose();
        }
        catch (Exception exception)
        {
            // Does nothing when the load itself failed, since LoadStageAsync has then released its
            // own assets.
            loaded?.Dispose();
            LogFault("后续关卡预载失败", currentZeroBasedLevelIndex, exception);
        }
        // A reset or a newer load may have changed the field in the meantime; its entry must not
        // be wiped by this one.
        if (followingLoadFinished == finished)
        {
            followingLoadFinished = null;
            followingLoadLevelNumber = 0;
        }
        // Comes after the fields are cleared, because waiting code may continue inside this call
        // and must not find a load that is over. It is reached after a failure too, so waiters do
        // not hang.
        finished.SetResult(isReady);
        return isReady;
    }

    /// <summary>A stage for a look ahead. It belongs to the caller, who disposes it.</summary>
    /// <exception cref="InvalidOperationException">It cannot be made.</exception>
    public static Task<CampaignStageDefinition> LoadPreviewAsync(int zeroBasedLevelIndex)
    {
        // The method is not async, so a bad index throws at the call and not when the task is
        // awaited.
        ArgumentOutOfRangeException.ThrowIfNegative(zeroBasedLevelIndex);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(zeroBasedLevelIndex, CampaignScheduleData.TotalLevelCount);
        return LoadStageAsync(zeroBasedLevelIndex);
    }

    /// <inheritdoc cref="LoadPreviewAsync"/>
    public static async Task<CampaignStageDefinition> LoadStageAsync(int zeroBasedLevelIndex)
    {
        if (!CampaignSchedule.TryResolve(zeroBasedLevelIndex, out int chapterId, out int levelId, out string templateId, out AssetReference templateReference))
            throw new InvalidOperationException(Format("Campaign 编排无法解析关卡 {0}", zeroBasedLevelIndex + 1));

        // Made before the first load, so that it can hold each handle as it comes and release them
        // together.
        var stage = new CampaignStageDefinition
        {
            ChapterId = chapterId, LevelId = levelId, GlobalLevelNumber = zeroBasedLevelIndex + 1,
            LogicalId = CampaignSystem.BuildLogicalLevelId(zeroBasedLevelIndex + 1), TemplateId = templateId,
        };
        try
        {
            var template = await stage.HoldAsync<CampaignChapterTemplateData>(templateReference);
            if (!template.TryGetLevel(levelId, out LevelData? source)) throw new InvalidOperationException(Format("模板 {0} 缺少关内关卡 {1}", templateId, levelId));
            if (!template.themeReference.IsValid) throw new InvalidOperationException("模板 " + templateId + " Theme 地址无效");
            if (!source!.campaignWavePatternReference.IsValid) throw new InvalidOperationException(Format("模板 {0} 第 {1} 关 Pattern 地址无效", templateId, levelId));

            // The fields below are written to a copy, which leaves the loaded template as it was.
            // Chapter 3, level 7 is named "level_campaign_003_07_runtime".
            LevelData level = source.CreateCopy(Format("level_campaign_{0:000}_{1:00}_runtime", chapterId, levelId));
            level.themeOverride = await stage.HoldAsync<ThemeData>(template.themeReference);
            level.wavePattern = await stage.HoldAsync<WavePatternData>(source.campaignWavePatternReference);
            level.levelName = LevelUtility.GetLevelName(chapterId, levelId, LevelType.Campaign);
            level.levelType = LevelType.Campaign;
            level.chapterID = chapterId;
            level.levelID = levelId;
            level.levelIndex = zeroBasedLevelIndex;
            // Raises the template's unit level by the distance between its own index and this one.
            // With unit level 5 at index 6, the level at index 26 gets 5 + 26 - 6 = 25. A negative
            // source index counts as 0, and the result is at least 1.
            level.unitLevel = Math.Max(1, source.unitLevel + zeroBasedLevelIndex - Math.Max(0, source.levelIndex));
            level.isRuntimeCampaignStage = true;
            level.campaignTemplateId = templateId;
            stage.LevelData = level;
            return stage;
        }
        catch
        {
            // Releases whatever was loaded before the fault; the caller gets only the exception.
            stage.Dispose();
            throw;
        }
    }

    /// <summary>The following stage becomes the present one.</summary>
    public static void PromoteNext()
    {
        // Without a following stage the present one stays.
        if (next == null) return;
        CampaignStageDefinition? old = current;
        current = next;
        next = null;
        // Loads begun for the old present stage must no longer fill a slot.
        loadVersion++;
        SyncSelectedLevel(old, current);
        old?.Dispose();
    }

    /// <summary>The level that the lobby shows moves along, unless the player has chosen one of another mode.</summary>
    public static void SyncSelectedLevel(CampaignStageDefinition? oldCurrent, CampaignStageDefinition? newCurrent)
    {
        if (newCurrent?.LevelData is not { } level) return;
        // The selection moves when it is empty, is a campaign stage made at runtime, or is the old
        // stage's own level. A level of another mode stays.
        if (CacheData.selectedLevelData is null or { isRuntimeCampaignStage: true, levelType: LevelType.Campaign } || CacheData.selectedLevelData == oldCurrent?.LevelData)
            CacheData.selectedLevelData = level;
    }

    /// <summary>Lets both stages go; loads that still run give up.</summary>
    public static void Reset()
    {
        // Running loads see the new number and dispose their own stages. Those who wait for one
        // still get an answer, because each load completes its own source.
        loadVersion++;
        current?.Dispose();
        next?.Dispose();
        current = next = null;
        followingLoadFinished = null;
        followingLoadLevelNumber = 0;
    }

    /// <summary>
    /// A null stage has a null number, which equals no index.
    /// </summary>
    private static bool IsStage(CampaignStageDefinition? stage, int zeroBasedLevelIndex) => stage?.GlobalLevelNumber == zeroBasedLevelIndex + 1;

    private static bool IsLevel(int zeroBasedLevelIndex) =>
        CampaignSchedule.IsInitialized && zeroBasedLevelIndex is >= 0 and < CampaignScheduleData.TotalLevelCount;

    /// <summary>
    /// The first argument becomes part of the format text and so must hold no braces; the exception
    /// is passed as a value and may hold them.
    /// </summary>
    private static void LogFault(string what, int index, Exception exception) =>
        GLog.LogError(Format("=== CampaignStageRuntime: " + what + " index={0} ===\n{1}", index, exception));

    private static string Format(string text, params object?[] values) => string.Format(CultureInfo.InvariantCulture, text, values);
}
