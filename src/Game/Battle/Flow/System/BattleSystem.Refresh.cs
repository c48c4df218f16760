using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Pets;

namespace HammerHatch.Battle;

/// <summary>
/// This part: hero and pets in the lobby follow what the player changes. A change only raises a wish; one loop for the hero and one
/// for the pets serve all wishes that are there, so that many quick changes cost one refresh.
/// </summary>
public sealed partial class BattleSystem
{
    private bool hasPendingGearSnapshotRefresh, hasPendingUnitGearPreviewRefresh, hasPendingPetPreviewRefresh, hasPendingPetAttributeRefresh;
    private readonly PreviewRefreshLoop gearRefresh, petRefresh;

    public BattleSystem()
    {
        gearRefresh = new PreviewRefreshLoop(this, () => hasPendingGearSnapshotRefresh, RefreshGearPreviewAsync);
        petRefresh = new PreviewRefreshLoop(this, () => hasPendingPetPreviewRefresh, RefreshPetPreviewAsync);
    }

    /// <summary>Whether hero or pets are about to change.</summary>
    public bool IsRefreshingHomePreview => gearRefresh.IsRunning || petRefresh.IsRunning || hasPendingGearSnapshotRefresh
        || hasPendingUnitGearPreviewRefresh || hasPendingPetPreviewRefresh || hasPendingPetAttributeRefresh;

    /// <summary>Whether changes are followed at all: not in battle, and not while the world is being rebuilt.</summary>
    private bool CanRefreshNow => IsOperational && CurrentWorldState == BattleWorldState.Preview && CurrentBattleState == BattleStates.Finished
        && preparedLevelData != null && !isClearing && !isPreparingWorld && !isFinishing;

    /// <summary>Shows the hero as he is now; for pages on which he is looked at.</summary>
    public void RefreshHomePlayerVisuals() => QueuePlayerPreviewVisualRefresh();

    /// <summary>
    /// Gives hero and pets, before they fight, all that makes them strong by now. The lobby follows only what it shows: practice it
    /// does not, and a change of the last moment neither.
    /// </summary>
    private static async Task BringUpToDateAsync(LevelData level)
    {
        if (ResolvePendingPlunderMatch(level) == null) BattleData.PrepareBattleData(level, BuildGearRuntimeSnapshot());
        await BattleUnitControl.RefreshPlayerPreviewAsync();
        if (BattleUnitControl.PlayerUnit is { } hero && hero.Exists()) BattlePetControl.RefreshValues(hero);
    }

    private void OnGearLoadoutChanged(GearLoadoutChangedArgs? args)
    {
        if (!CanRefreshNow) return;
        hasPendingGearSnapshotRefresh = true;
        hasPendingUnitGearPreviewRefresh |= args?.affectsUnitVisual ?? true;
        Start(gearRefresh.RunAsync(), "装备 Preview 刷新异常");
    }

    private void OnMountEquippedChanged(MountEquippedChangedArgs? args) => QueuePlayerPreviewVisualRefresh();

    /// <summary>All mounts together make hero and pets stronger.</summary>
    private void OnMountCollectionChanged(MountCollectionChangedArgs? args)
    {
        if (!CanRefreshNow) return;
        hasPendingGearSnapshotRefresh = hasPendingUnitGearPreviewRefresh = hasPendingPetPreviewRefresh = hasPendingPetAttributeRefresh = true;
        Start(gearRefresh.RunAsync(), "坐骑被动刷新玩家异常");
        Start(petRefresh.RunAsync(), "坐骑被动刷新宠物异常");
    }

    private void OnPetEquippedChanged(PetEquippedChangedArgs? args)
    {
        if (!CanRefreshNow) return;
        hasPendingPetPreviewRefresh = true;
        Start(petRefresh.RunAsync(), "宠物 Preview 刷新异常");
    }

    private void OnPetLevelChanged(PetLevelChangedArgs? args)
    {
        if (args != null && GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.IsPetEquipped(args.instanceId)) OnPetEquippedChanged(null);
    }

    private void QueuePlayerPreviewVisualRefresh()
    {
        if (!CanRefreshNow) return;
        hasPendingGearSnapshotRefresh = hasPendingUnitGearPreviewRefresh = true;
        Start(gearRefresh.RunAsync(), "Player Preview 刷新异常");
    }

    private void ClearPendingPreviewRefreshRequests() =>
        hasPendingGearSnapshotRefresh = hasPendingUnitGearPreviewRefresh = hasPendingPetPreviewRefresh = hasPendingPetAttributeRefresh = false;

    private bool CanRefreshPreview(int version) => operationGate.IsLifecycleCurrent(version) && CanRefreshNow;

    /// <returns>Whether the loop may go on.</returns>
    private async Task<bool> RefreshGearPreviewAsync(int version)
    {
        bool changesLook = hasPendingUnitGearPreviewRefresh;
        hasPendingGearSnapshotRefresh = hasPendingUnitGearPreviewRefresh = false;
        BattleGearRuntimeSnapshot gear = BuildGearRuntimeSnapshot();
        if (changesLook && !await EnsureGearPreviewAssetsAsync(gear, version)) return CanRefreshPreview(version) && Fail("装备变化后的战斗资源增量加载失败");
        if (!CanRefreshPreview(version)) return false;
        BattleData.PrepareBattleData(preparedLevelData, gear);
        if (!changesLook) return true;

        UnitBase? player = BattleUnitControl.PlayerUnit;
        bool isSameHero = player.Exists() && await BattleUnitControl.RefreshPlayerPreviewAsync();
        if (!isSameHero)
        {
            BattlePetControl.ClearTracking();
            player = await BattleUnitControl.CreatePlayerUnit();
        }
        if (!CanRefreshPreview(version)) return false;
        if (!player.Exists()) return Fail("装备变化后重建 Lobby 角色失败");
        player.OnPreviewStart();
        BattlePresentationControl.RefreshCurrentPreview();
        if (isSameHero) return true;

        // The pets went with the old hero.
        if (!FollowPreviewPlayer(player, "装备变化后刷新 Lobby")) return false;
        await BattlePetControl.CreatePreviewPetsAsync(player, BuildCurrentPetLoadout());
        if (!CanRefreshPreview(version)) return false;
        if (!BattlePetControl.IsCurrentSelectionApplied(BuildCurrentPetLoadout())) Fail("装备变化后重建 Lobby 宠物编队失败");
        BattlePresentationControl.RefreshCurrentPreview();
        return true;
    }

    private Task<bool> EnsureGearPreviewAssetsAsync(BattleGearRuntimeSnapshot gear, int version) =>
        EnsurePreviewAssetsAsync(BattleAssetCollector.BuildPlayerAssets(gear), version);

    /// <summary>A pet that hatched after the world was built only needs its own figure, not a new world.</summary>
    private Task<bool> EnsurePetPreviewAssetsAsync(BattlePetLoadoutSnapshot pets, int version) =>
        EnsurePreviewAssetsAsync(BattleAssetCollector.BuildPetAssets(pets), version);

    /// <summary>Hero and pets may change at once: who comes second waits until the first has loaded.</summary>
    private async Task<bool> EnsurePreviewAssetsAsync(BattleAssetManifest manifest, int version) =>
        GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)
        && await assets.EnsureAssetsAsync(manifest, () => CanRefreshPreview(version)) && CanRefreshPreview(version) && PrepareBattlePools();

    /// <returns>Whether the loop may go on.</returns>
    private async Task<bool> RefreshPetPreviewAsync(int version)
    {
        bool hasNewAttributes = hasPendingPetAttributeRefresh;
        hasPendingPetPreviewRefresh = hasPendingPetAttributeRefresh = false;
        // A hero who is being remade takes the pets with him.
        await gearRefresh.Finished;
        if (!CanRefreshPreview(version)) return false;
        BattlePetLoadoutSnapshot pets = BuildCurrentPetLoadout();
        if (!hasNewAttributes && BattlePetControl.IsCurrentSelectionApplied(pets)) return true;
        if (BattleUnitControl.PlayerUnit is not { } player || !player.Exists()) return false;
        if (!BattlePetControl.TryValidateLoadout(pets, out string reason)) return Fail("当前宠物编队无效 - " + reason);

        bool hasAssets = AreActivePetAssetsReady() || await EnsurePetPreviewAssetsAsync(pets, version);
        if (!CanRefreshPreview(version) || !player.Exists()) return CanRefreshPreview(version);
        BattlePetControl.DestroyCurrentPets();
        if (!hasAssets)
        {
            // Without its pets the world no longer counts as prepared, and is built with the new ones.
            await PrepareWorldAsync(preparedLevelData, null);
            return CanRefreshPreview(version);
        }
        if (pets.Count > 0)
        {
            await BattlePetControl.CreatePreviewPetsAsync(player, pets);
            if (!CanRefreshPreview(version)) return false;
            if (!BattlePetControl.IsCurrentSelectionApplied(BuildCurrentPetLoadout()))
            {
                // A new wish, or a new hero who brings them himself: look again.
                if (!hasPendingPetPreviewRefresh && !gearRefresh.IsRunning) return Fail("切换宠物编队后重建 Lobby 宠物失败");
                return hasPendingPetPreviewRefresh = true;
            }
        }
        BattlePresentationControl.RefreshCurrentPreview();
        return true;
    }

    private static void Start(Task refresh, string failure) =>
        refresh.Forget(exception => GLog.LogError("=== BattleSystem: " + failure + " ===\n" + exception));

    /// <summary>Serves the wishes of one kind, one after the other; those that are raised meanwhile too.</summary>
    /// <param name="hasWishes">Whether any are there.</param>
    /// <param name="refresh">Serves those that are there, in the world of a version; answers whether the loop may go on.</param>
    private sealed class PreviewRefreshLoop(BattleSystem system, Func<bool> hasWishes, Func<int, Task<bool>> refresh)
    {
        private TaskCompletionSource? running;

        public bool IsRunning => running != null;

        /// <summary>Ends when nothing is being refreshed.</summary>
        public Task Finished => running?.Task ?? Task.CompletedTask;

        /// <summary>Does nothing while it runs already.</summary>
        public async Task RunAsync()
        {
            if (!system.IsOperational || IsRunning) return;
            int version = system.operationGate.LifecycleVersion;
            TaskCompletionSource own = running = new TaskCompletionSource();
            try
            {
                while (hasWishes() && system.CanRefreshPreview(version) && await refresh(version))
                {
                }
            }
            finally
            {
                running = null;
                own.TrySetResult();
            }
        }

        /// <summary>Lets everybody go who waits for its end.</summary>
        public void Release() => running?.TrySetResult();
    }
}
