using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Rivals;

namespace HammerHatch.Battle;

/// <summary>This part: building the one battle world for a level, and taking it away.</summary>
public sealed partial class BattleSystem
{
    /// <summary>The level for which the world was last completed.</summary>
    private LevelData? preparedLevelData;

    /// <summary>The world was built for a duel: it lacks the enemies and drops of its level, so nobody else can fight there.</summary>
    private bool isBuiltForDuel;

    /// <summary>A build owns the world; others wait for it and then look again.</summary>
    private bool isPreparingWorld;
    private TaskCompletionSource<bool>? worldPreparationFinished;

    /// <summary>Brings the world into the preview of a level. One that stands for it already stays as it is.</summary>
    /// <param name="isRequestActive">Whether the caller still wants it; null for always.</param>
    /// <returns>Whether it stands.</returns>
    public async Task<bool> PrepareWorldAsync(LevelData? levelData, Func<bool>? isRequestActive)
    {
        int version = operationGate.LifecycleVersion;
        if (levelData == null || !IsWanted()) return false;
        await gearRefresh.Finished;
        if (!IsWanted()) return false;
        while (isPreparingWorld && worldPreparationFinished is { } running && !IsWorldPreparedFor(levelData))
        {
            await running.Task;
            if (!IsWanted()) return false;
        }
        if (IsWorldPreparedFor(levelData)) return await PreparePendingPlunderAssetsAsync(levelData, version, isRequestActive);

        isPreparingWorld = true;
        var finished = worldPreparationFinished = new TaskCompletionSource<bool>();
        int gearVersion = GetGearLoadoutVersion();
        BattlePlunderMatchSnapshot? match = ResolvePendingPlunderMatch(levelData);
        bool isPrepared = false;
        try { isPrepared = await BuildWorldAsync(levelData, match, IsWanted); }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: Lobby 战斗世界准备异常 === " + exception); }
        finally
        {
            if (!isPrepared && IsOperational && !isClearing && CurrentWorldState == BattleWorldState.Preparing) await ClearFailedWorldAsync();
            isPreparingWorld = false;
            if (isPrepared && match == null) CatchUpWithChanges(gearVersion);
            finished.TrySetResult(isPrepared);
        }
        return isPrepared;

        bool IsWanted() => IsLifecycleActive(version) && (isRequestActive?.Invoke() ?? true);
    }

    private async Task<bool> BuildWorldAsync(LevelData level, BattlePlunderMatchSnapshot? match, Func<bool> isWanted)
    {
        if (CurrentWorldState != BattleWorldState.Unloaded) await UnloadWorldInternalAsync();
        CurrentWorldState = BattleWorldState.Preparing;
        int operationId = operationGate.BeginWorldOperation();

        BattleGearRuntimeSnapshot gear = match != null
            ? BattlePlunderSnapshotUtility.CloneGearSnapshot(match.LocalSquad!.Hero!.GearSnapshot)
            : BuildGearRuntimeSnapshot();
        ResolvedEncounterData? encounter = null;
        BattleAssetManifest manifest = match != null ? BattleAssetCollector.BuildPlunder(level, match) : BattleAssetCollector.Build(level, gear, out encounter);
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)) return Fail("GameAssetManagerBattle 未初始化");
        if (!await assets.PrepareAsync(manifest, IsCurrent) || !IsCurrent()) return false;

        await BattleSceneLoader.LoadAsync(IsCurrent);
        if (!IsCurrent() || !TryGetBattleCamera("准备 Lobby 世界", out CameraControl? camera)) return false;
        camera.BindMainCamera(null);
        if (!PrepareBattlePools()) return Fail("Lobby 战斗资源预热失败");
        bool isLoaded = await LevelControl.OnLoadLevel(level);
        if (!IsCurrent()) return false;
        if (!isLoaded) return Fail("关卡布局加载失败 level=" + level.levelName);
        BattleData.PrepareBattleData(level, gear, encounter);
        if (!await PlacePreviewUnitsAsync(match?.LocalSquad!.Pets ?? BuildCurrentPetLoadout(), "创建 Lobby 角色", "跟随 Lobby 角色", IsCurrent)) return false;
        isBuiltForDuel = match != null;
        ShowPreview(level);
        return true;

        bool IsCurrent() => operationGate.IsWorldOperationCurrent(operationId) && isWanted();
    }

    /// <summary>Puts the hero and his pets into a world that is otherwise ready, and lets the camera follow him.</summary>
    private async Task<bool> PlacePreviewUnitsAsync(BattlePetLoadoutSnapshot pets, string creating, string following, Func<bool> isCurrent)
    {
        if (!TryGetBattleCamera(creating, out _)) return false;
        UnitBase? player = await BattleUnitControl.CreatePlayerUnit();
        if (!isCurrent() || player == null || !FollowPreviewPlayer(player, following)) return false;
        player.OnPreviewStart();
        BattlePresentationControl.RefreshCurrentPreview();
        await BattlePetControl.CreatePreviewPetsAsync(player, pets);
        return isCurrent() && BattlePetControl.IsCurrentSelectionApplied(pets);
    }

    private void ShowPreview(LevelData level)
    {
        preparedLevelData = level;
        CurrentWorldState = BattleWorldState.Preview;
        // What was wished for before is in it already.
        ClearPendingPreviewRefreshRequests();
        BattlePresentationControl.RefreshCurrentPreview();
        BattlePetControl.TakePlaces();
    }

    private bool FollowPreviewPlayer(UnitBase player, string operation)
    {
        if (!TryGetBattleCamera(operation, out CameraControl? camera)) return false;
        camera.Follow(player.RootTransform, new Vector3(LobbyPlayerCameraOffsetX, 0, 0), true);
        return true;
    }

    private async Task ClearFailedWorldAsync()
    {
        try { await UnloadWorldInternalAsync(); }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: 准备失败后的世界清理异常 ===\n" + exception); }
        CurrentWorldState = BattleWorldState.Unloaded;
    }

    /// <summary>What the player changed while the world was being built was not heard.</summary>
    private void CatchUpWithChanges(int gearVersion)
    {
        if (!BattlePetControl.IsCurrentSelectionApplied(BuildCurrentPetLoadout())) OnPetEquippedChanged(null);
        if (GetGearLoadoutVersion() != gearVersion) OnGearLoadoutChanged(new GearLoadoutChangedArgs { tab = GearTab.Unit, affectsUnitVisual = true });
    }

    private async Task UnloadWorldInternalAsync()
    {
        BattleCleanupRuntime.ClearWorld(notifyBattleEnd: false);
        await Wait.AfterLateUpdates();
        await BattleSceneLoader.UnloadAsync();
        if (GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)) await assets.ReleaseCurrentAsync();
        ForgetWorld();
    }

    private void ForgetWorld()
    {
        BattleData.Clear();
        preparedLevelData = null;
        CurrentWorldState = BattleWorldState.Unloaded;
    }

    /// <summary>Makes effects, projectiles and marks on the ground ready for what the session holds; all three, whatever fails.</summary>
    /// <param name="isAddition">The world stands already, so what plays in it goes on.</param>
    private static bool PrepareBattlePools(bool isAddition = false)
    {
        bool effects = VFXManager.TryGetInstance(out VFXManager? manager) && GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)
            && (isAddition ? manager.AddBattleAssets(assets.CurrentManifest) : manager.PrepareBattleAssets(assets.CurrentManifest));
        bool bullets = BulletControl.PreparePools(), decals = BattleDecalControl.PreparePools();
        return effects && bullets && decals;
    }

    private static bool Fail(string reason)
    {
        GLog.LogError("=== BattleSystem: " + reason + " ===");
        return false;
    }

    private static bool TryGetBattleCamera(string operation, [NotNullWhen(true)] out CameraControl? camera) =>
        CameraControl.TryGetInstance(out camera) || Fail(operation + "失败，CameraControl 未初始化");
}
