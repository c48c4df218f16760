/*
 * Turns the course of a campaign battle into published start and end events, win or loss
 * statistics and a kill achievement. One static field holds the open attempt: Begin fills it,
 * RecordEnemyKill raises its tally, and Complete or Cancel empties it and publishes the end. Kills
 * must be recorded before Complete, which reports the tally; without an open attempt these calls
 * do nothing. Wave numbers are not kept here but read from BattleWaveControl when an event is
 * built.
 */
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Follows one attempt at a campaign level: tells of its start and its end, and counts it. Only battles that advance the campaign
/// are followed.
/// </summary>
public static class CampaignLevelSession
{
    public const string LevelStartAction = "action_campaign_level_start", LevelEndAction = "action_campaign_level_end";
    public const string MainKillsAchievementType = "mainKills";

    private static ActiveSession? current;

    private sealed class ActiveSession(LevelData level, int logicalLevelNumber)
    {
        public readonly LevelData Level = level;
        public readonly int LogicalLevelNumber = logicalLevelNumber;
        public int EnemyKillCount;
    }

    /// <summary>
    /// The context must already have its session id, so a battle that was not reserved is ignored.
    /// </summary>
    public static void Begin(BattleRunContext? runContext)
    {
        // Runs before the check, so an attempt still open gets its end event even when the new
        // battle is not followed.
        Cancel();
        if (runContext is not { source: BattleEntrySource.Campaign, levelData: { levelType: LevelType.Campaign } level, options.advanceProgress: true }
            || string.IsNullOrWhiteSpace(runContext.sessionId)) return;
        // The progression's level wins over the table's position: levelIndex 4 gives 5 without a
        // progression, but 12 with progressionLevel 12. Anything below 1 becomes 1.
        current = new ActiveSession(level, Math.Max(1, runContext.encounterProgression?.progressionLevel ?? level.levelIndex + 1));
        Publish(LevelStartAction, Describe(current, CampaignLevelEventType.Start, CampaignLevelResult.None, ""));
    }

    /// <exception cref="ArgumentOutOfRangeException">There is no such result.</exception>
    public static void Complete(BattleEndResultType battleResult)
    {
        if (current is not { } session) return;
        // Emptied before anything is reported, so a second Complete or a later Cancel cannot count
        // the attempt twice.
        current = null;
        (CampaignLevelResult result, string reason) = battleResult switch
        {
            BattleEndResultType.CloseCallVictory or BattleEndResultType.FlawlessVictory or BattleEndResultType.StylishVictory => (CampaignLevelResult.Complete, ""),
            BattleEndResultType.Defeat => (CampaignLevelResult.Fail, "defeat"),
            BattleEndResultType.ManualQuit => (CampaignLevelResult.Quit, "manual_quit"),
            _ => throw new ArgumentOutOfRangeException(nameof(battleResult)),
        };
        // Quitting touches neither statistics nor achievement; the kills tallied so far are
        // dropped. A defeat still reports them.
        if (result != CampaignLevelResult.Quit)
        {
            UserStats stats = StatsSystem.userdata;
            if (result == CampaignLevelResult.Complete) stats.OnLevelWin();
            else stats.OnLevelFail();
            OperationsAchievementRuntime.Service.ReportIncrement(MainKillsAchievementType, session.EnemyKillCount);
        }
        // Comes after the statistics, because Describe reads the win count at this moment.
        Publish(LevelEndAction, Describe(session, CampaignLevelEventType.End, result, reason));
    }

    /// <summary>Gives the attempt up, if there is one.</summary>
    public static void Cancel()
    {
        if (current is not { } session) return;
        current = null;
        LevelData level = session.Level;
        // The three wave numbers are sent as 0 instead of being read from BattleWaveControl.
        Publish(LevelEndAction, new CampaignLevelEvent(CampaignLevelEventType.Cancel, CampaignLevelResult.None, level.levelName,
            session.LogicalLevelNumber, level.chapterID, level.levelID, 0, 0, 0, WinningCount, "technical_cancel", level.campaignTemplateId ?? ""));
    }

    public static void RecordEnemyKill()
    {
        // Stops at the largest int, since one more would wrap to a negative count.
        if (current is { EnemyKillCount: < int.MaxValue } session) session.EnemyKillCount++;
    }

    /// <summary>Forgets the attempt without a word.</summary>
    public static void ResetRuntimeState() => current = null;

    private static int WinningCount => Math.Max(0, StatsSystem.userdata.winCount);

    private static CampaignLevelEvent Describe(ActiveSession session, CampaignLevelEventType type, CampaignLevelResult result, string reason)
    {
        BattleWaveArgs wave = BattleWaveControl.CurrentState;
        LevelData level = session.Level;
        // At least 1, because Math.Clamp below throws when its upper bound is under its lower one.
        int total = Math.Max(1, wave.totalWave);
        // The index counts from 0, so it equals the waves already beaten. At index 2 of 5, wave 3
        // is current with 2 cleared, or 3 once its state is Cleared or Finished.
        int cleared = wave.currentWaveIndex + (wave.state is BattleWaveState.Cleared or BattleWaveState.Finished ? 1 : 0);
        return new CampaignLevelEvent(type, result, level.levelName, session.LogicalLevelNumber, level.chapterID, level.levelID,
            Math.Clamp(wave.currentWaveIndex + 1, 1, total), total, Math.Clamp(cleared, 0, total), WinningCount, reason, level.campaignTemplateId ?? "");
    }

    private static void Publish(string action, CampaignLevelEvent news) => ActionControl.OnTriggerAction(action, "", news);
}
