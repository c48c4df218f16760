using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>This part: the world as living picture, behind the lobby and behind the result of a battle.</summary>
public sealed partial class BattleSystem
{
    /// <summary>The next level's world is being made ready behind the result of a battle.</summary>
    private bool isPreparingSettlementPreview;
    private bool settlementPreviewReady;
    private LevelData? settlementPreviewLevel;
    private TaskCompletionSource<bool>? settlementPreviewFinished;

    /// <summary>Lets the world live behind the lobby, on the level that comes next; true when it does.</summary>
    public async Task<bool> PrepareHomePreviewAsync()
    {
        if (ResolveHomePreviewLevelData() is not { } level) return Fail("Lobby 世界准备失败，LevelData 解析失败");
        CacheData.selectedLevelData = level;
        return await PrepareWorldAsync(level, null);
    }

    public Task<bool> PrepareHomePreviewAsync(LevelData? levelData) => PrepareHomePreviewAsync(levelData, null);

    /// <summary>The same for a level that the player looks at; the one to be fought stays.</summary>
    /// <inheritdoc cref="PrepareWorldAsync"/>
    public async Task<bool> PrepareHomePreviewAsync(LevelData? levelData, Func<bool>? isRequestActive) =>
        LevelControl.ResolveBattleLevelData(levelData) is { } level ? await PrepareWorldAsync(level, isRequestActive) : Fail("指定的 Lobby 预览关卡无效");

    /// <summary>Makes the next level's world ready behind the result of a battle, without waiting for it.</summary>
    public void BeginSettlementPreview(LevelData? targetLevel) =>
        PrepareSettlementPreviewAsync(targetLevel).Forget(exception => GLog.LogError("=== BattleSystem: 结算后台 Preview 异常 ===\n" + exception));

    /// <summary>Makes a level's world ready behind the result of a battle. A second call for the same level joins the first.</summary>
    /// <param name="targetLevel">Null for the level that comes next.</param>
    public async Task<bool> PrepareSettlementPreviewAsync(LevelData? targetLevel)
    {
        int version = operationGate.LifecycleVersion;
        if (!IsLifecycleActive(version)) return false;
        LevelData? target = (targetLevel == null ? null : LevelControl.ResolveBattleLevelData(targetLevel)) ?? ResolveLevelToReturnTo();
        if (target == null) return false;
        while (isPreparingSettlementPreview && settlementPreviewFinished is { } running)
        {
            await running.Task;
            if (!IsLifecycleActive(version)) return false;
            if (IsSameLevel(settlementPreviewLevel, target)) return settlementPreviewReady && IsWorldPreparedFor(target);
        }
        if (settlementPreviewReady && IsSameLevel(settlementPreviewLevel, target) && IsWorldPreparedFor(target)) return true;

        isPreparingSettlementPreview = true;
        settlementPreviewReady = false;
        settlementPreviewLevel = target;
        var finished = settlementPreviewFinished = new TaskCompletionSource<bool>();
        try
        {
            bool isReset = await ResetWorldToPreviewAsync(target, preserveBattleEndState: true);
            settlementPreviewReady = isReset && IsLifecycleActive(version) && IsWorldPreparedFor(target);
        }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: 结算后台 Preview 准备失败 ===\n" + exception); }
        finally
        {
            isPreparingSettlementPreview = false;
            if (settlementPreviewFinished == finished) settlementPreviewFinished = null;
            finished.TrySetResult(settlementPreviewReady);
        }
        return settlementPreviewReady;
    }

    /// <summary>Turns a world in which somebody fought into the preview of a level. Scene and templates stay where they can.</summary>
    /// <param name="preserveBattleEndState">The battle still counts as ended: its result is being shown.</param>
    public async Task<bool> ResetWorldToPreviewAsync(LevelData? levelData, bool preserveBattleEndState)
    {
        int version = operationGate.LifecycleVersion;
        if (!IsLifecycleActive(version) || LevelControl.ResolveBattleLevelData(levelData) is not { } level) return false;
        // A battle that was left before it began may have moved the camera and brought its first enemies.
        bool isUntouched = BattleData.runContext == null;
        if (CurrentWorldState == BattleWorldState.Preview && isUntouched && IsWorldPreparedFor(level)) return true;
        if (CurrentWorldState == BattleWorldState.Unloaded) return await PrepareWorldAsync(level, null);

        bool canStay = IsSameLevel(preparedLevelData, level) && !isBuiltForDuel && AreActivePetAssetsReady() && AreActiveGearAssetsReady();
        NotifyBattleEndOnce();
        BattleData.FinishBattle();
        if (!await (canStay ? ResetWorldInPlaceAsync(level, version) : PrepareWorldAsync(level, null)) || !IsLifecycleActive(version)) return false;
        if (!preserveBattleEndState) ResetBattleEndTracking();
        return true;
    }

    private Task<bool> ResetWorldToHomePreviewAsync() => ResetWorldToPreviewAsync(ResolveLevelToReturnTo(), preserveBattleEndState: false);

    private LevelData? ResolveLevelToReturnTo() => ResolveHomePreviewLevelData() ?? preparedLevelData ?? BattleData.currentLevelData;

    private async Task<bool> ResetWorldInPlaceAsync(LevelData level, int version)
    {
        BattleCleanupRuntime.ClearForPreview();
        try
        {
            await Wait.AfterLateUpdates();
            if (!IsCurrent()) return false;
            BattleData.PrepareBattleData(level, BuildGearRuntimeSnapshot());
            bool isLoaded = await LevelControl.OnLoadLevel(level);
            if (!IsCurrent()) return false;
            if (!isLoaded) return Fail("返回 Lobby 时关卡布局加载失败 level=" + level.levelName);
            if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady || assets.CurrentManifest == null)
                return Fail("返回 Lobby 时战斗资源已失效");
            if (!PrepareBattlePools()) return false;
            if (!await PlacePreviewUnitsAsync(BuildCurrentPetLoadout(), "恢复 Lobby 世界", "跟随恢复后的 Lobby 角色", IsCurrent)) return false;
            ShowPreview(level);
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== BattleSystem: 返回 Lobby 预览失败 === " + exception);
            return false;
        }

        bool IsCurrent() => IsLifecycleActive(version);
    }

    private void ResetSettlementPreviewTracking()
    {
        if (isPreparingSettlementPreview) return;
        settlementPreviewReady = false;
        settlementPreviewLevel = null;
        settlementPreviewFinished = null;
    }
}
