/*
 * Reports how a campaign attempt starts and ends. OnActionTriggered calls both handlers with the
 * action's context, which must be a CampaignLevelEvent of the fitting type; anything else is
 * logged and dropped. VeloAnalytics hears of starts, cancels and results, Operations of starts and
 * results, firebase and adjust of completed levels only.
 */
namespace HammerHatch.Platform;

// Attempts at campaign levels.
public sealed partial class AnalyticsControl
{
    private const string FailureOutLife = "lvFailed_outLife", Difficulty = "1";

    public void OnTrackCampaignLevelStart(object? context)
    {
        if (context is not CampaignLevelEvent { EventType: CampaignLevelEventType.Start } level)
        {
            GLog.LogError("=== AnalyticsControl: 关卡开始事件缺少标准会话 ===");
            return;
        }
        VeloAnalytics.CampaignLevelStart(level.LevelId, level.LevelIndex);
        // Coins, gems and power are read at this moment, so they describe the player at the start.
        // Power is 0 while AskPower is unset.
        Operations.TrackLevelStart(new OperationsLevelStartData(level.LevelIndex, level.ChapterId, level.StageId, Difficulty,
            GetOwnedItemCount(ItemConstant.CURRENCY_COIN), GetOwnedItemCount(ItemConstant.CURRENCY_GEM), AskPower?.Invoke() ?? 0, level.TemplateId));
    }

    /// <exception cref="ArgumentOutOfRangeException">The attempt ended without a result.</exception>
    public void OnTrackCampaignLevelEnd(object? context)
    {
        if (context is not CampaignLevelEvent level || level.EventType == CampaignLevelEventType.Start)
        {
            GLog.LogError("=== AnalyticsControl: 关卡结束事件缺少标准会话 ===");
            return;
        }
        // Handled before the switch, because a cancelled attempt needs no result and an unknown
        // one throws there.
        if (level.EventType == CampaignLevelEventType.Cancel)
        {
            VeloAnalytics.CampaignLevelCancel();
            return;
        }
        (VeloLevelResult result, Action<OperationsLevelEndData> track) = level.Result switch
        {
            CampaignLevelResult.Complete => (VeloLevelResult.Complete, Operations.TrackLevelComplete),
            CampaignLevelResult.Fail => (VeloLevelResult.Fail, Operations.TrackLevelFailed),
            CampaignLevelResult.Quit => (VeloLevelResult.Quit, (Action<OperationsLevelEndData>)Operations.TrackLevelQuit),
            _ => throw new ArgumentOutOfRangeException(nameof(level.Result)),
        };
        if (result == VeloLevelResult.Complete)
        {
            firebase?.OnTrackLevelComplete(level.LevelIndex);
            adjust?.OnTrackLevelComplete(level.LevelIndex);
        }
        VeloAnalytics.CampaignLevelEnd(result, level.FailReason);
        // Operations gets the fixed reason for a failure, while VeloAnalytics above gets the
        // level's own FailReason.
        track(new OperationsLevelEndData(level.LevelIndex, level.ChapterId, level.StageId, level.CurrentWave, level.TotalWaves, level.CompletedWaves, level.WinningCount,
            result == VeloLevelResult.Fail ? FailureOutLife : level.FailReason, level.TemplateId));
    }

    /// <summary>
    /// Gives 0 while there is no ItemSystem, and for negative counts.
    /// </summary>
    public static long GetOwnedItemCount(string itemName) => ItemSystem.TryGetInstance(out ItemSystem? items) ? Math.Max(0, (long)items.GetItemNum(itemName)) : 0;
}
