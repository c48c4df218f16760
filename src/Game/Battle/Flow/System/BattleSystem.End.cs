using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>This part: the ways out of a battle. One that was decided is settled; one that cannot go on is given up without settlement.</summary>
public sealed partial class BattleSystem
{
    private static float VictorySettlementDelaySeconds =>
        BattleConfig.Current?.ResolvedVictorySettlementDelaySeconds ?? BattleConfig.DefaultVictorySettlementDelaySeconds;

    private static float DefeatSettlementDelaySeconds =>
        BattleConfig.Current?.ResolvedDefeatSettlementDelaySeconds ?? BattleConfig.DefaultDefeatSettlementDelaySeconds;

    public void OnBattleEnd() => OnBattleEnd(BattleEndResultType.CloseCallVictory);

    /// <summary>The battle is decided. Only the first call for a battle counts.</summary>
    public void OnBattleEnd(BattleEndResultType resultType) => CompleteBattleAsync(resultType).Forget(OnDetachedBattleFlowFailed);

    /// <summary>The player leaves the battle: nothing is settled. He comes back to where he began it.</summary>
    public void OnBattleManualQuit()
    {
        CampaignLevelSession.Complete(BattleEndResultType.ManualQuit);
        ReturnHomeAsync(BattleData.runContext?.returnDestination ?? BattleReturnDestination.Lobby).Forget(OnDetachedBattleFlowFailed);
    }

    /// <summary>Brings the game home without waiting for it.</summary>
    public void OnBattleFinished() => ReturnHomeAsync().Forget(OnDetachedBattleFlowFailed);

    /// <summary>Stops a battle that is being fought and asks the player whether to go on. Otherwise it does nothing.</summary>
    public void OnPause()
    {
        if (CurrentWorldState != BattleWorldState.Combat || CurrentBattleState != BattleStates.FightRun || isBattleEnding) return;
        BattleSpeedUtility.Pause();
        PopupBattlePause.Open();
    }

    /// <summary>Settles a battle that is decided and shows its result.</summary>
    public async Task CompleteBattleAsync(BattleEndResultType resultType)
    {
        if (!IsOperational || isBattleEnding || CurrentBattleState == BattleStates.Finished) return;
        isBattleEnding = true;
        BattleSpeedUtility.Reset();
        // Who builds the game can end a battle that is paused.
        PopupControl.Close(PopupBattlePause.Address);
        CampaignLevelSession.Complete(resultType);
        BattleWaveControl.Cancel();
        BattleSpellSystem.Stop();
        int runId = operationGate.CurrentBattleRunId;
        OnChangeBattleState(BattleStates.FightEnd);
        BattleAudio.StopBattleAmbience();
        NotifyBattleEndOnce();

        // Who closes the window while the hero still cheers has won all the same.
        Task<EndArgs> settlement = BattleEndSettlementService.SettleAsync(resultType);
        if (resultType != BattleEndResultType.ManualQuit)
        {
            if (CameraControl.TryGetInstance(out CameraControl? camera)) camera.StopFollow();
            bool isVictory = IsVictoryResult(resultType);
            if (isVictory) BattleUnitControl.PlayPlayerVictoryOutro();
            await Wait.UnscaledSeconds(isVictory ? VictorySettlementDelaySeconds : DefeatSettlementDelaySeconds);
        }
        if (!IsEnding())
        {
            settlement.Forget(static exception => GLog.LogError("=== BattleSystem: 战斗结算失败 ===\n" + exception));
            return;
        }
        OnChangeBattleState(BattleStates.BattleEnd);
        await BattleEndSettlementService.OpenAsync(settlement, () => IsEnding() && CurrentBattleState == BattleStates.BattleEnd);

        // The player may have gone home, or on to another battle.
        bool IsEnding() => IsOperational && operationGate.IsBattleRunCurrent(runId) && CurrentBattleState != BattleStates.Finished;
    }

    /// <summary>Gives up a battle that cannot go on and brings the game home. A battle that no longer runs is left alone.</summary>
    private async Task AbortBattleFlowAsync(int runId, string reason)
    {
        if (!operationGate.IsBattleRunCurrent(runId)) return;
        GLog.LogError("=== BattleSystem: 技术中止，不进入战斗结算：" + reason + " ===");
        CampaignLevelSession.Cancel();
        // What never began need not end.
        if (!BattleData.isBattleRunning) hasNotifiedBattleEnd = true;
        BattleData.CancelPreparedBattleSession();
        await ForceRecoverHomeAsync();
    }

    /// <summary>Tears the whole world down without waiting for it.</summary>
    public void Clear() => ClearAsync().Forget(OnDetachedBattleFlowFailed);

    /// <summary>Tears the whole battle world down. A second call joins the first.</summary>
    public async Task ClearAsync()
    {
        if (!IsOperational) return;
        if (isClearing)
        {
            if (clearFinished is { } running) await running.Task;
            return;
        }

        isClearing = true;
        var finished = clearFinished = new TaskCompletionSource();
        try
        {
            BattlePresentationControl.ForceReset(0);
            InvalidateActiveFlows();
            BattleSpeedUtility.Reset();
            await gearRefresh.Finished;
            await petRefresh.Finished;
            if (isPreparingSettlementPreview && settlementPreviewFinished is { } preview) await preview.Task;
            if (isPreparingWorld && worldPreparationFinished is { } world) await world.Task;
            if (!IsOperational) return;

            CurrentBattleState = BattleStates.Finished;
            BattleCleanupRuntime.ClearWorld(notifyBattleEnd: !hasNotifiedBattleEnd);
            await Wait.AfterLateUpdates();
            if (!IsOperational) return;
            await BattleSceneLoader.UnloadAsync();
            if (!IsOperational) return;
            if (GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets)) await assets.ReleaseCurrentAsync();
            if (!IsOperational) return;
            ForgetWorld();
            ResetBattleEndTracking();
            ResetSettlementPreviewTracking();
        }
        finally
        {
            BattleSpeedUtility.Reset();
            isClearing = false;
            if (clearFinished == finished) clearFinished = null;
            finished.TrySetResult();
        }
    }

    private void NotifyBattleEndOnce()
    {
        if (hasNotifiedBattleEnd) return;
        hasNotifiedBattleEnd = true;
        BattleUnitControl.NotifyBattleEnd();
    }

    private void ResetBattleEndTracking() => isBattleEnding = hasNotifiedBattleEnd = false;
}
