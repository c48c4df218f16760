/*
 * Shows the level's title and moves a progress line as waves change. Init draws the current state
 * at once, while events that arrive after Register go through the same ApplyState but may animate.
 * ApplyState turns a wave state into node marks and a target between 0 and 1, and ApplyProgress
 * decides whether the line glides there or jumps. The displayed value is kept here, so that a new
 * glide starts where the last one stood.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Which level is fought, and how many of its waves are over.</summary>
public sealed class BattleWave : Component
{
    /// <summary>
    /// The first is where the line stands now, the second where it is heading; they differ only
    /// while a glide runs or after it was stopped halfway.
    /// </summary>
    private float displayedProgress, targetProgress;
    private Routine? progressAnimation;

    public required Label textLevel { get; init; }

    public required BattleWaveProgress progress { get; init; }

    /// <summary>Seconds.</summary>
    public float progressAnimationDuration { get; init; } = 0.4f;

    public void Init()
    {
        RefreshTitle();
        // Only a FixedBattlefield encounter hides the line, and then its nodes are not set up
        // either. Without an encounter it is shown.
        if (!RefreshProgressVisibility()) return;
        progress.Init();
        // Boss marks are set only here; a wave change does not renew them, so another encounter
        // needs Init again.
        MarkBoss(progress.nodes);
        ApplyState(BattleWaveControl.CurrentState, isAnimated: false);
    }

    public void Register() => EventManager.StartListening<BattleWaveArgs>(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, OnWaveChanged);

    public void Unregister()
    {
        EventManager.StopListening<BattleWaveArgs>(EventNameBattle.EVENT_BATTLE_WAVE_CHANGED, OnWaveChanged);
        // A stopped glide leaves displayedProgress where it was, and a later glide goes on from
        // there.
        StopAnimation();
    }

    public void RefreshProgressDisplay() => progress.SetDisplayedProgress(displayedProgress);

    protected override void OnDisable() => Unregister();

    private void OnWaveChanged(BattleWaveArgs? args)
    {
        if (RefreshProgressVisibility()) ApplyState(args, isAnimated: true);
    }

    private void RefreshTitle()
    {
        // Without a level the label is hidden and emptied. Stage numbers count from 1, so
        // levelIndex 4 is handed on as 5.
        LevelData? level = BattleWaveTitleResolver.ResolveLevelData();
        textLevel.Object.Active = level != null;
        textLevel.Text = level == null ? ""
            : level.levelType == LevelType.Dungeon ? BattleWaveTitleResolver.GetDungeonTitle(BattleWaveTitleResolver.ResolveDungeonDifficulty())
            : LocalizationResolver.GetDynamicStageText(level.levelIndex + 1);
    }

    /// <summary>Who stays on one battlefield has no way to show.</summary>
    private bool RefreshProgressVisibility() => progress.Object.Active = ResolveEncounter() is not { flowMode: EncounterFlowMode.FixedBattlefield };

    private void ApplyState(BattleWaveArgs? args, bool isAnimated)
    {
        // Without args or nodes the marks and the line stay as they are.
        if (args == null || progress.NodeCount is not (> 0 and int count)) return;
        // With 5 nodes, wave index 1 while fought gives active 1 and completed 1. Once cleared it
        // gives active 2 and completed 2, so the line heads for 2 / 4 = 0.5. Clearing index 4
        // leaves active at 4, completes all 5 and marks none as fought, just as Finished does.
        int wave = Math.Clamp(args.currentWaveIndex, 0, count - 1);
        (int active, int completed, bool hasActive) = args.state switch
        {
            BattleWaveState.Finished => (count - 1, count, false),
            BattleWaveState.Cleared => (Math.Min(wave + 1, count - 1), wave + 1, wave + 1 < count),
            _ => (wave, wave, true),
        };
        progress.SetNodeState(active, completed, hasActive);
        ApplyProgress(progress.GetProgressForWave(active), isAnimated);
    }

    private static void MarkBoss(BattleWaveProgressNode[] nodes)
    {
        List<WaveData>? waves = ResolveEncounter()?.waves;
        // Without waves the comparison with null is false, so each node gets the plain mark, as do
        // nodes beyond the last wave.
        for (int i = 0; i < nodes.Length; i++) nodes[i].SetBoss(i < waves?.Count && waves[i].Groups.Any(static group => group.Unit?.enemyRank == EnemyRank.Boss));
    }

    /// <summary>That of the level that the title names: a player who was looking at another one still has its world behind him.</summary>
    private static ResolvedEncounterData? ResolveEncounter()
    {
        LevelData? level = BattleWaveTitleResolver.ResolveLevelData();
        // The prepared encounter counts only if it belongs to the level in the title; for another
        // level it is worked out anew.
        if (level == BattleData.currentLevelData && BattleData.currentEncounter is { } prepared) return prepared;
        EncounterResolver.TryResolve(level, out ResolvedEncounterData? encounter, out _);
        return encounter;
    }

    /// <summary>Only forwards is a way to be watched.</summary>
    private void ApplyProgress(float value, bool isAnimated)
    {
        value = Math.Clamp(value, 0, 1);
        if (isAnimated && value > displayedProgress && progressAnimationDuration > 0)
        {
            // Clearing wave 1 and then fighting wave 2 both lead to the same target. The glide
            // under way is kept, as a restart would begin its easing again.
            if (progressAnimation != null && MathF.Abs(targetProgress - value) < 1e-6f) return;
            StopAnimation();
            targetProgress = value;
            progressAnimation = StartRoutine(Animate(displayedProgress));
            return;
        }
        StopAnimation();
        displayedProgress = targetProgress = value;
        RefreshProgressDisplay();
    }

    /// <summary>
    /// Needs a duration above 0, which ApplyProgress has checked, since elapsed time is divided by
    /// it. The start stays fixed while displayedProgress moves: from 0.25 to 0.5, an eased share of
    /// 0.5 gives 0.375.
    /// </summary>
    private IEnumerator<RoutineWait> Animate(float start)
    {
        for (float elapsed = 0; elapsed < progressAnimationDuration; elapsed += Time.UnscaledDelta)
        {
            float s = EaseCurves.SmoothStep(elapsed / progressAnimationDuration);
            displayedProgress = start * (1 - s) + targetProgress * s;
            RefreshProgressDisplay();
            yield return RoutineWait.NextFrame;
        }
        // The loop ends without drawing the full share, so the exact target is set here.
        displayedProgress = targetProgress;
        RefreshProgressDisplay();
        progressAnimation = null;
    }

    private void StopAnimation()
    {
        progressAnimation?.Stop();
        progressAnimation = null;
    }
}

/// <summary>What a fight is called.</summary>
public static class BattleWaveTitleResolver
{
    /// <summary>The level that is about to be fought, is being fought, or was chosen last.</summary>
    public static LevelData? ResolveLevelData() =>
        BattleEntryService.CurrentRequest?.levelData ?? BattleData.currentLevelData ?? CacheData.selectedLevelData;

    /// <summary>
    /// The request for a coming battle goes before the encounter under way. Without either the
    /// difficulty is 1, and lower levels are raised to 1.
    /// </summary>
    public static int ResolveDungeonDifficulty() =>
        Math.Max(1, BattleEntryService.CurrentRequest?.encounterProgression?.progressionLevel ?? BattleData.currentEncounter?.progressionLevel ?? 1);

    public static string GetDungeonTitle(int difficulty) =>
        string.Create(CultureInfo.InvariantCulture, $"{LocalizationResolver.GetLocalization("generic:difficulty")} {difficulty}");
}
