using HammerHatch.Assets;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>This part: beginning a battle.</summary>
public sealed partial class BattleSystem
{
    private const string BattleMusic = "bgm_battle";
    private const float MusicFadeOutSeconds = 0.5f, MusicPauseSeconds = 2, MusicFadeInSeconds = 0.8f;

    /// <inheritdoc cref="OnBattleStart(BattleEntryCoverType)"/>
    public Task OnBattleStart(bool closeTransitWhenReady) => OnBattleStart(closeTransitWhenReady ? BattleEntryCoverType.Transit : BattleEntryCoverType.None);

    /// <summary>Runs the battle that waits in <see cref="BattleEntryService"/>, to its end. An earlier battle that still runs gives way.</summary>
    /// <param name="entryCoverType">What hides the loading; it is taken away once, whatever happens.</param>
    public async Task OnBattleStart(BattleEntryCoverType entryCoverType)
    {
        BattlePresentationControl.ForceReset(0);
        ClearBattleModeCamera();
        BattleSpeedUtility.Reset();
        ResetSettlementPreviewTracking();
        int runId = operationGate.BeginBattleRun();
        ResetBattleEndTracking();
        OnChangeBattleState(BattleStates.BattleStart);
        StartRoutine(OnBattleStartAudioPlay(runId));
        BattleAudio.StartBattleAmbience();
        await new BattleRun(this, runId, entryCoverType).RunAsync();
    }

    /// <summary>Takes the cover away that hid the loading; it never fails.</summary>
    public static async Task CloseEntryCoverSafelyAsync(BattleEntryCoverType entryCoverType)
    {
        if (entryCoverType == BattleEntryCoverType.Transit) await CloseTransitSafelyAsync();
        else if (entryCoverType == BattleEntryCoverType.Matching && MatchingSystem.TryGetInstance(out MatchingSystem? matching)) matching.Close();
    }

    private static async Task CloseTransitSafelyAsync()
    {
        try { await TransitControl.CloseTransit(); }
        catch (Exception exception) { GLog.LogError("=== BattleSystem: 关闭过场遮罩失败 ===\n" + exception); }
    }

    /// <summary>Silence, then the music of battle; none for a battle that is over by then.</summary>
    private IEnumerator<RoutineWait> OnBattleStartAudioPlay(int runId)
    {
        if (!AudioManager.TryGetInstance(out AudioManager? audio)) yield break;
        audio.PlayBGMWithFade("", MusicFadeOutSeconds, 1);
        yield return RoutineWait.ForSeconds(MusicPauseSeconds);
        if (IsBattleRunActive(runId) && audio.Exists()) audio.PlayBGMWithFade(BattleMusic, MusicFadeInSeconds, 1);
    }
}
