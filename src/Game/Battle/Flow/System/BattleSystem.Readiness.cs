using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Rivals;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>This part: what the world must hold, whether it does, and how the camera shows it.</summary>
public sealed partial class BattleSystem
{
    /// <summary>Under this name the mode of a battle asks the camera for its zoom.</summary>
    private const string BattleModeCameraOwner = "battle_mode";

    private static float LobbyPlayerCameraOffsetX => CameraConfig.Current?.ResolvedPreviewOffsetX ?? CameraConfig.DefaultPreviewOffsetX;

    private static float BattleStartCameraTransitionSeconds => CameraConfig.Current?.ResolvedBattleTransitionSeconds ?? CameraConfig.DefaultBattleTransitionSeconds;

    /// <summary>Whether the world stands for a level with all that the player has on now.</summary>
    public bool IsWorldPreparedFor(LevelData? levelData) =>
        IsSameLevel(levelData, preparedLevelData) && (!isBuiltForDuel || ResolvePendingPlunderMatch(levelData) != null)
        && CurrentWorldState is BattleWorldState.Preview or BattleWorldState.Combat
        && BattleSceneContext.IsReady && BattleUnitControl.PlayerUnit.Exists()
        && AreActiveGearAssetsReady() && BattlePetControl.IsCurrentSelectionApplied(BuildCurrentPetLoadout());

    /// <summary>Levels of the table are the same by name; each stage that the campaign makes is its own.</summary>
    public static bool IsSameLevel(LevelData? left, LevelData? right) =>
        left != null && right != null
        && (left.isRuntimeCampaignStage || right.isRuntimeCampaignStage ? left == right : left.levelName == right.levelName);

    private static bool AreActiveGearAssetsReady()
    {
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady) return false;
        BattleAssetManifest manifest = BattleAssetCollector.BuildPlayerAssets(BuildGearRuntimeSnapshot());
        return manifest.IsValid && manifest.Entries.All(entry => !entry.Required || assets.TryGetBattlePrefab(entry.Key, out _));
    }

    private static bool AreActivePetAssetsReady()
    {
        BattlePetLoadoutSnapshot pets = BuildCurrentPetLoadout();
        if (pets.Count == 0) return true;
        return BattlePetControl.TryValidateLoadout(pets, out _)
            && GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) && assets.IsReady
            && pets.Entries.All(pet => pet.PetData is { HasValidUnit: true, unitData: { } unit } && assets.TryGetBattlePrefab(unit.unitName, out _));
    }

    /// <summary>What the hero wears and rides now.</summary>
    private static BattleGearRuntimeSnapshot BuildGearRuntimeSnapshot()
    {
        BattleGearRuntimeSnapshot gear = GearSystem.TryGetInstance(out GearSystem? system) ? system.BuildBattleGearRuntimeSnapshot() : new BattleGearRuntimeSnapshot();
        if (MountSystem.TryGetInstance(out MountSystem? mounts)) gear.mountId = mounts.GetEquippedMount()?.battleMountName ?? "";
        return gear;
    }

    private static BattlePetLoadoutSnapshot BuildCurrentPetLoadout() =>
        GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) ? pets.BuildBattleLoadoutSnapshot() : BattlePetLoadoutSnapshot.Empty;

    private static int GetGearLoadoutVersion() => GearSystem.TryGetInstance(out GearSystem? gear) ? gear.LoadoutVersion : 0;

    /// <summary>The level whose land the lobby shows: the one that comes next in the campaign.</summary>
    private static LevelData? ResolveHomePreviewLevelData()
    {
        LevelData? level = LevelControl.HomeLevel?.Invoke()
            ?? (CacheData.selectedLevelData is { levelType: LevelType.Campaign } selected ? selected : null);
        return level == null ? null : LevelControl.ResolveBattleLevelData(level);
    }

    /// <summary>The duel that waits to be fought on a level, or null.</summary>
    private static BattlePlunderMatchSnapshot? ResolvePendingPlunderMatch(LevelData? levelData) =>
        BattleEntryService.CurrentRequest is { plunderMatch: { IsValid: true } match, levelData: { } wanted } request
        && request.source.IsDuel() && wanted.levelName == levelData?.levelName ? match : null;

    /// <summary>Shows the battlefield as large as the mode wants it.</summary>
    private static void ApplyBattleModeCamera(BattleLaunchRequest? request, float seconds)
    {
        if (!CameraControl.TryGetInstance(out CameraControl? camera)) return;
        float zoom = CameraConfig.Current?.ResolveBattleZoom(request?.source ?? BattleEntrySource.Unknown) ?? 1;
        if (MathF.Abs(zoom - 1) < 1e-6f * MathF.Max(MathF.Abs(zoom), 1)) camera.ClearViewZoom(BattleModeCameraOwner, seconds);
        else camera.SetViewZoom(BattleModeCameraOwner, zoom, seconds, 0);
    }

    internal static void ClearBattleModeCamera()
    {
        if (CameraControl.TryGetInstance(out CameraControl? camera)) camera.ClearViewZoom(BattleModeCameraOwner, 0);
    }

    private async Task<bool> EnsureBattleSpellAssetsAsync(IReadOnlyList<BattleSpellLoadoutEntry> spells, Func<bool>? isRequestActive)
    {
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.IsReady) return Fail("战斗法术资源会话尚未准备完成");
        BattleAssetManifest manifest = BattleAssetCollector.BuildSpellAssets(spells);
        bool hasNew = manifest.Entries.Any(entry => !assets.TryGetBattlePrefab(entry.Key, out _));
        if (!await assets.EnsureAssetsAsync(manifest, isRequestActive) || isRequestActive?.Invoke() == false) return false;
        // The first play of a tune would else be over before its pictures are there.
        assets.PaintAhead(manifest, CameraControl.TryGetInstance(out CameraControl? camera) ? camera.ActiveCamera : null);
        return !hasNew || PrepareBattlePools(isAddition: true);
    }

    /// <summary>Adds what a waiting duel needs to a world that stands already.</summary>
    private async Task<bool> PreparePendingPlunderAssetsAsync(LevelData levelData, int version, Func<bool>? isRequestActive)
    {
        if (ResolvePendingPlunderMatch(levelData) is not { } match) return true;
        BattleAssetManifest manifest = BattleAssetCollector.BuildPlunder(levelData, match);
        if (!manifest.IsValid || !GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)) return Fail("Plunder 增量资源清单无效");
        if (!await assets.EnsureAssetsAsync(manifest, IsCurrent) || !IsCurrent()) return false;
        if (!PrepareBattlePools(isAddition: true)) return Fail("Plunder 增量资源预热失败");
        BattleData.PrepareBattleData(levelData, BattlePlunderSnapshotUtility.CloneGearSnapshot(match.LocalSquad!.Hero!.GearSnapshot), null);
        if (BattleEntryService.CurrentRequest!.source != BattleEntrySource.Plunder) return true;
        return await BattleUnitControl.RefreshPlayerPreviewAsync() && IsCurrent() || Fail("Plunder 本地玩家装备快照应用失败");

        bool IsCurrent() => IsLifecycleActive(version) && (isRequestActive?.Invoke() ?? true) && ResolvePendingPlunderMatch(levelData) != null;
    }
}
