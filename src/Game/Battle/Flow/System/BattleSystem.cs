using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Mounts;
using HammerHatch.Pets;

namespace HammerHatch.Battle;

/// <summary>
/// Leads the one battle world, which is also the living picture behind the pages at home. Everything here takes time, and anything
/// may happen meanwhile: each flow remembers a number of the <see cref="BattleOperationGate"/>, asks after every wait whether it is
/// still the one that counts, and otherwise stops without a word. A flow that fails ends at home, never on a stuck screen.
/// The other files hold: a battle from its start to its end, the world and its previews, and the ways home.
/// </summary>
public sealed partial class BattleSystem : GameSystem<BattleSystem>
{
    private readonly BattleOperationGate operationGate = new();

    /// <summary>A full teardown runs; whoever wants another one waits for it.</summary>
    private bool isClearing;
    private TaskCompletionSource? clearFinished;

    /// <summary>The game is on its way home or to the next level.</summary>
    private bool isFinishing;

    /// <summary>The current battle's end has begun.</summary>
    private bool isBattleEnding;

    /// <summary>The units have heard that the battle is over.</summary>
    private bool hasNotifiedBattleEnd;

    public BattleStates CurrentBattleState { get; private set; } = BattleStates.Finished;

    public BattleWorldState CurrentWorldState { get; set; }

    /// <summary>It exists and is not about to go.</summary>
    public bool IsOperational => operationGate.IsOperational(this);

    /// <exception cref="InvalidOperationException">A configuration is missing; the game cannot start without it.</exception>
    public Task Init()
    {
        if (BattleConfig.Current == null) throw new InvalidOperationException("config_battle 尚未初始化");
        if (CameraConfig.Current == null) throw new InvalidOperationException("config_camera 尚未初始化");
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, OnGearLoadoutChanged);
        Listen<MountEquippedChangedArgs>(EventNameMount.EVENT_MOUNT_EQUIPPED_CHANGED, OnMountEquippedChanged);
        Listen<MountCollectionChangedArgs>(EventNameMount.EVENT_MOUNT_COLLECTION_CHANGED, OnMountCollectionChanged);
        Listen<PetEquippedChangedArgs>(EventNamePet.EVENT_PET_EQUIPPED_CHANGED, OnPetEquippedChanged);
        Listen<PetLevelChangedArgs>(EventNamePet.EVENT_PET_LEVEL_CHANGED, OnPetLevelChanged);
        return Task.CompletedTask;
    }

    /// <summary>Sets how far the battle has come, and tells it.</summary>
    public void OnChangeBattleState(BattleStates state)
    {
        CurrentBattleState = state;
        EventManager.TriggerEvent(EventNameBattle.EVENT_BATTLE_PHASE_CHANGED, new BattlePhaseArgs { state = state });
    }

    /// <summary>Whether a battle is still the one that is being fought.</summary>
    public bool IsBattleRunActive(int runId) =>
        IsOperational && operationGate.IsBattleRunCurrent(runId) && CurrentBattleState != BattleStates.Finished && !isBattleEnding;

    /// <summary>Whether the world has not been torn down since a flow began.</summary>
    public bool IsLifecycleActive(int version) => IsOperational && !isClearing && operationGate.IsLifecycleCurrent(version);

    public static bool IsVictoryResult(BattleEndResultType result) =>
        result is BattleEndResultType.CloseCallVictory or BattleEndResultType.FlawlessVictory or BattleEndResultType.StylishVictory;

    /// <summary>Makes everything stale that runs in the battle world.</summary>
    public void InvalidateActiveFlows()
    {
        operationGate.InvalidateAll();
        BattleWaveControl.Cancel();
        ClearPendingPreviewRefreshRequests();
    }

    /// <summary>The game starts again: what still runs in the old world stops without a word.</summary>
    public static void AbandonFlows()
    {
        if (TryGetInstance(out BattleSystem? battle)) battle.InvalidateActiveFlows();
    }

    protected override void OnDestroy()
    {
        BattlePresentationControl.ForceReset(0);
        operationGate.Shutdown();
        ClearPendingPreviewRefreshRequests();
        isBattleEnding = true;
        gearRefresh.Release();
        petRefresh.Release();
        clearFinished?.TrySetResult();
        worldPreparationFinished?.TrySetResult(false);
        settlementPreviewFinished?.TrySetResult(false);
        base.OnDestroy();
    }

    /// <summary>A flow that nobody waits for has failed: brings the game home.</summary>
    private void OnDetachedBattleFlowFailed(Exception exception)
    {
        if (!IsOperational) return;
        GLog.LogError("=== BattleSystem: 未托管的战斗流程异常，开始恢复大厅 ===\n" + exception);
        RecoverBattleFlowAsync().Forget(second => GLog.LogError("=== BattleSystem: 恢复大厅失败 ===\n" + second));
    }
}
