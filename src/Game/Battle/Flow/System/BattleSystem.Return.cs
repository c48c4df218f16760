using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>This part: the ways home, and the net under them.</summary>
public sealed partial class BattleSystem
{
    /// <summary>A failed flow is being brought home.</summary>
    private bool isRecoveringFlow;

    /// <summary>Brings the game home from anywhere in a battle, behind the cover. A second call while one runs does nothing.</summary>
    /// <param name="destination">The page that he sees there.</param>
    public async Task ReturnHomeAsync(BattleReturnDestination destination = BattleReturnDestination.Lobby)
    {
        if (isPreparingSettlementPreview || settlementPreviewReady)
        {
            await ReturnHomeFromSettlementAsync(settlementPreviewLevel);
            return;
        }
        if (isFinishing) return;
        isFinishing = true;
        bool isCovered = false;
        try
        {
            // Nothing may be won or lost any more while the curtain falls.
            BattleSpeedUtility.Pause();
            await TransitControl.OpenTransit(CoverSeconds);
            BattleSpeedUtility.Reset();
            isCovered = true;
            OnChangeBattleState(BattleStates.Finished);
            if (!await ResetWorldToHomePreviewAsync()) await ClearAsync();
            SwitchGameHome();
            BattleReturnRouter.Open(destination);
        }
        catch (Exception exception)
        {
            GLog.LogError("=== BattleSystem: 返回大厅流程失败，执行强制恢复 ===\n" + exception);
            await ForceRecoverHomeAsync();
        }
        finally
        {
            BattleSpeedUtility.Reset();
            // The player is home; the next battle, and the way out of it, need not wait for the cover.
            isFinishing = false;
            if (isCovered) await CloseTransitSafelyAsync();
        }
    }

    /// <summary>Brings the game home from the result of a battle; the world behind it becomes that of the lobby.</summary>
    /// <param name="targetLevel">The level that the lobby shows; null for the one that comes next.</param>
    public async Task ReturnHomeFromSettlementAsync(LevelData? targetLevel)
    {
        if (isFinishing) return;
        isFinishing = true;
        try
        {
            BattleSpeedUtility.Reset();
            if (!await PrepareSettlementPreviewAsync(targetLevel)) await ClearAsync();
            OnChangeBattleState(BattleStates.Finished);
            ResetBattleEndTracking();
            SwitchGameHome();
            await Wait.EndOfFrame();
        }
        catch (Exception exception)
        {
            GLog.LogError("=== BattleSystem: 从结算返回大厅失败，执行强制恢复 ===\n" + exception);
            await ForceRecoverHomeAsync();
            await Wait.EndOfFrame();
        }
        finally
        {
            BattleSpeedUtility.Reset();
            ResetSettlementPreviewTracking();
            isFinishing = false;
        }
    }

    /// <summary>Gets the player home whatever is broken: the world is torn down, and home builds it again. It never fails.</summary>
    public async Task ForceRecoverHomeAsync()
    {
        BattleSpeedUtility.Reset();
        try
        {
            OnChangeBattleState(BattleStates.Finished);
            await ClearAsync();
        }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: 强制清理战斗世界失败 ===\n" + exception); }
        try { SwitchGameHome(); }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: 强制恢复大厅 UI 失败 ===\n" + exception); }
    }

    private async Task RecoverBattleFlowAsync()
    {
        if (isRecoveringFlow) return;
        isRecoveringFlow = true;
        try
        {
            await ForceRecoverHomeAsync();
            await CloseTransitSafelyAsync();
        }
        finally { isRecoveringFlow = false; }
    }

    /// <summary>Closes the pages of battle and opens those of home.</summary>
    private void SwitchGameHome()
    {
        ModeBattleControl.OnCloseActive();
        // A battle can break down while it is paused.
        PopupControl.Close(PopupBattlePause.Address);
        BattleEntryService.Host?.GoHome();
    }
}
