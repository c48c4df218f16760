using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Idle;
using HammerHatch.Platform;
using HammerHatch.Shop;
using HammerHatch.Ui;

namespace HammerHatch.Start;

public enum GameStates
{
    /// <summary>The game is starting.</summary>
    Init = 0,
    Home = 1,
    Battle = 2,

    /// <summary>The developer's panel is open.</summary>
    Pause = 3,
}

/// <summary>The game as a whole: what happens when the player comes home, goes to battle, turns away and comes back.</summary>
public sealed partial class Game : Singleton<Game>
{
    private const string HomeMusic = "bgm_lobby", DailyLoginAction = "action_login_daily", HomeWorldGate = "FirstGameHomeWorldPreparation";

    private bool isGameInit, isEnteringBattle, isNextBattleWaiting;
    private ActingHandle? homeWorldPreparationGate;
    private IRuntimeTimeProvider? trueTime;

    /// <summary>None before the game's first frame.</summary>
    public StateMachine<GameStates>? fsm { get; private set; }

    protected override void OnStart()
    {
        GLog.Log("=== Game: start game ===");
        fsm = new StateMachine<GameStates>()
            .On(GameStates.Home, Home_Enter, Home_Exit)
            .On(GameStates.Battle, Battle_Enter, Battle_Exit);
        fsm.ChangeState(GameStates.Init);
        BattleEntryService.Host = this;
        InitManager.Instance.Init();
    }

    public void OnChangeState(GameStates s)
    {
        fsm!.ChangeState(s);
        GLog.Log("=== Game: change FSM: " + s + " ===");
    }

    /// <summary>Whether the start has come to its end.</summary>
    public bool CheckIsGameInit() => isGameInit;

    /// <summary>Everything stands: brings the player home.</summary>
    public void OnStartGame()
    {
        GLog.Log("=== Game: game started ===");
        UserData data = GameData.userData!;
        // The lobby looks at it while it opens.
        bool isFirstGame = data.userProgress!.isFirstGame;
        OnChangeState(GameStates.Home);
        if (isFirstGame) data.userProgress.isFirstGame = false;
        if (TimeManager.Instance.CheckIsNewDay()) data.userMisc!.isNewDayLogin = true;
        TimeManager.Instance.UpdateLoginTime();
        if (data.userMisc!.isNewDayLogin)
        {
            data.userMisc.isNewDayLogin = false;
            ActionControl.OnTriggerAction(DailyLoginAction);
        }
        isGameInit = true;
        trueTime = RuntimeTimeStartupState.Provider;
        if (trueTime != null) trueTime.CameLate += SwitchToFrontend;
    }

    public override void ProgramFocused(bool focused)
    {
        if (!isGameInit) return;
        if (focused) SwitchToFrontend();
        else SwitchToBackend();
    }

    /// <summary>The player turns to another window. The game goes on, but remembers since when.</summary>
    public void SwitchToBackend()
    {
        if (!TimeManager.TryGetInstance(out TimeManager? clock)) return;
        clock.OnBackend();
        if (GameData.userData?.userAccount is { } account) account.saveTimestamp = clock.GetCurrentTimeStamp();
    }

    /// <summary>The player is back: the clock is set, and time away is paid.</summary>
    public void SwitchToFrontend() => SwitchToFrontendAsync().Forget(static exception =>
        GLog.LogError("=== Game: the way back from another window broke off ===\n" + exception));

    protected override void OnDestroy()
    {
        ReleaseHomeWorldGate();
        if (trueTime != null) trueTime.CameLate -= SwitchToFrontend;
        if (BattleEntryService.Host == this) BattleEntryService.Host = null;
        base.OnDestroy();
    }

    private static async Task SwitchToFrontendAsync()
    {
        if (TimeManager.TryGetInstance(out TimeManager? clock) && await clock.OnFrontendAsync() && AFKSystem.TryGetInstance(out AFKSystem? income))
            income.OnApplyBackendTime();
    }

    private void Home_Enter()
    {
        UIInputBlocker.ReleaseAll();
        BattleEntryService.Clear();
        BattleAudio.StopBattleAmbience();
        FontManager.Instance.ResetDynamicFont();
        UIMain.Instance.OnModeUI("home");
        SequenceHostControl.Activate();
        if (BattleSystem.Instance.CurrentWorldState == BattleWorldState.Preview) UIBackgroundControl.OnHideUIBackground();
        else UIBackgroundControl.OnShowUIBackground();

        LobbySystem.Instance.Open();
        if (LobbySystem.Instance.IsStartupSequencePending) HoldHomeWorldGate();
        OperationsAchievementRuntime.Service.RetryOmittedReports();
        if (PromoSystem.TryGetInstance(out PromoSystem? offers)) offers.RefreshForLobby();
        SequenceHostControl.AdvancePhase(SequenceTriggerPhase.HomeUIReady);
        PrepareHomeWorld();
        AudioManager.Instance.PlayBGM(HomeMusic, 1);
        AdControl.Instance.LoadAD();
    }

    private void Home_Exit()
    {
        ReleaseHomeWorldGate();
        SequenceHostControl.Deactivate();
        FontManager.Instance.ResetDynamicFont();
        UIBackgroundControl.OnHideUIBackground();
    }

    /// <summary>Lets the battle world live behind the lobby; one that does already stays as it is.</summary>
    public void PrepareHomeWorld() => PrepareHomeWorldAsync().Forget(exception =>
    {
        ReleaseHomeWorldGate();
        GLog.LogError("=== Game: Lobby 战斗世界准备失败 ===\n" + exception);
    });

    private async Task PrepareHomeWorldAsync()
    {
        bool isReady = await BattleSystem.Instance.PrepareHomePreviewAsync();
        if (isReady && fsm!.State == GameStates.Home)
        {
            UIBackgroundControl.OnHideUIBackground();
            SequenceHostControl.AdvancePhase(SequenceTriggerPhase.HomeWorldReady);
        }
        ReleaseHomeWorldGate();
    }

    /// <summary>Nothing can be tapped before the story has the world that it begins in.</summary>
    private void HoldHomeWorldGate()
    {
        ReleaseHomeWorldGate();
        homeWorldPreparationGate = ActingSystem.Hold(HomeWorldGate);
    }

    private void ReleaseHomeWorldGate()
    {
        homeWorldPreparationGate?.Dispose();
        homeWorldPreparationGate = null;
    }
}
