using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>This part: going on to the next level without a visit at home.</summary>
public sealed partial class BattleSystem
{
    private const float CoverSeconds = 0.35f;

    /// <summary>Goes on from the result of a battle, in the world that stands behind it already.</summary>
    public async Task ContinueFromSettlementAsync(LevelData? nextLevel)
    {
        if (nextLevel == null)
        {
            await ReturnHomeFromSettlementAsync(null);
            return;
        }
        if (isFinishing) return;
        isFinishing = true;
        bool isReady = false;
        try
        {
            BattleSpeedUtility.Reset();
            if (!await PrepareSettlementPreviewAsync(nextLevel)) throw new InvalidOperationException("下一关 Preview 准备失败");
            PrepareNextEntry(nextLevel);
            isReady = true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== BattleSystem: 从结算进入下一关失败，恢复大厅 ===\n" + exception);
            await ForceRecoverHomeAsync();
        }
        finally { isFinishing = false; }
        if (!isReady) return;
        ResetSettlementPreviewTracking();
        OnBattleStart(BattleEntryCoverType.None).Forget(OnDetachedBattleFlowFailed);
    }

    /// <summary>Goes on to a level from anywhere, behind the cover where its world does not stand yet.</summary>
    public async Task ContinueWithLevelAsync(LevelData? nextLevel)
    {
        if (isPreparingSettlementPreview || settlementPreviewReady)
        {
            await ContinueFromSettlementAsync(nextLevel);
            return;
        }
        if (nextLevel == null)
        {
            await ReturnHomeAsync();
            return;
        }
        if (isFinishing) return;
        isFinishing = true;
        bool isCovered = false, isReady = false;
        try
        {
            // Nothing may be won or lost any more while the curtain falls.
            BattleSpeedUtility.Pause();
            await TransitControl.OpenTransit(CoverSeconds);
            BattleSpeedUtility.Reset();
            isCovered = true;
            OnChangeBattleState(BattleStates.Finished);
            await ClearAsync();
            PrepareNextEntry(nextLevel);
            isReady = true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== BattleSystem: 进入下一关失败，恢复大厅 ===\n" + exception);
            await ForceRecoverHomeAsync();
        }
        finally
        {
            isFinishing = false;
            if (isCovered && !isReady) await CloseTransitSafelyAsync();
        }
        // The new battle takes the cover away.
        if (isReady) OnBattleStart(BattleEntryCoverType.Transit).Forget(OnDetachedBattleFlowFailed);
    }

    private static void PrepareNextEntry(LevelData nextLevel)
    {
        if (BattleModes.Of(BattleEntrySource.Campaign)?.TryPrepareNext(nextLevel) != true)
            throw new InvalidOperationException("下一关入口快照准备失败");
        ModeBattleControl.OnOpen(ModeBattleControl.FightPage);
    }
}
