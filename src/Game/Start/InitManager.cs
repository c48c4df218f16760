/*
 * Takes the main scene from its bare objects to an open lobby. Init starts InitAsync without
 * waiting for it, and InitAsync names each stage before doing its work, from language and font
 * through data, managers and main page to the systems. The order matters, since later stages use
 * what earlier ones created. Without the time, or with the data folder taken, the run stops after
 * the main page and shows a message. An exception in a stage ends in OnInitFailed, which reports
 * the stage named last.
 */
using System.Runtime.ExceptionServices;
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Guide;
using HammerHatch.Home;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// Brings the game up, stage after stage, from the first text to the lobby. A stage that fails ends the start on a screen that says
/// so. Runs once in the life of the scene "main".
/// </summary>
public sealed partial class InitManager : Singleton<InitManager>
{
    /// <summary>
    /// The first is true only while InitAsync runs, the second once it has reached an end, be that
    /// the lobby or the message page. After an exception both are false, so another call of Init
    /// would begin again at the first stage.
    /// </summary>
    private bool isInitializing, isInitialized;

    /// <summary>Where the start has come to.</summary>
    public string initializationStage { get; private set; } = "not_started";

    public void Init()
    {
        if (isInitializing || isInitialized) return;
        isInitializing = true;
        InitAsync().Forget(OnInitFailed);
    }

    private async Task InitAsync()
    {
        try
        {
            SetStage("preset.localization");
            if (!await LocalizationResolver.ReloadAsync()) throw new InvalidOperationException("启动本地化语言包加载失败");

            SetStage("preset.font");
            await Scenes.Create("[Font]").Add<FontManager>().InitFont();

            SetStage("data.runtime");
            // InitRuntimeData stands on the left of the || so that it runs even when the folder is
            // taken: the main page built later still needs its data.
            bool startupFailed = InitRuntimeData() || DataFolder.IsTaken;
            // Not awaited, so the painting runs beside the following stages. It has to come after
            // InitRuntimeData, because it reads the player's progress.
            if (Pictures.CanPrepare && !startupFailed) PaintHomeLandAsync().Forget();

            SetStage("core.managers");
            InitCoreManagers(withBusinessManagers: !startupFailed);

            SetStage("assets.managers");
            await InitAssetManagersAsync();

            SetStage("ui.main");
            UIMain ui = await CreateMainUIAsync();
            RefreshLanding(0.32f, true);

            // This end counts as initialized too, so Init does nothing afterwards, but the stage
            // stays "startup.timeout" and the startup is not marked as completed.
            if (startupFailed)
            {
                SetStage("startup.timeout");
                CloseLanding();
                await Wait.NextFrame();
                if (DataFolder.IsTaken) MessageControl.OnOpenAlready();
                else MessageControl.OnTimeout(SDKControl.GoOnWithoutServers);
                isInitialized = true;
                return;
            }

            SetStage("ui.startup");
            await ui.CreateModeUI("home");
            RefreshLanding(0.48f, true);

            SetStage("systems.required");
            await InitRequiredGameSystemsAsync();
            RefreshLanding(0.84f, true);

            SetStage("ui.header");
            InitHeader();

            SetStage("systems.deferred");
            // Needs the system root that the required systems were put on, and throws without it.
            // It only schedules the features, so the lobby can open before they are up.
            StartDeferredGameSystems();
            RefreshLanding(0.94f, true);

            SetStage("startup.complete");
            await CompleteInitializationAsync();

            isInitialized = true;
            SetStage("done");
            VeloDiagnostics.MarkStartupCompleted();
        }
        finally { isInitializing = false; }
    }

    /// <returns>Whether the true time could not be had, so that only the pages can be shown.</returns>
    private static bool InitRuntimeData()
    {
        GLog.Log("=== InitManager: setup runtime data ===");
        // Rethrows the stored failure with its first stack trace, which a plain throw of the same
        // object would overwrite.
        if (GameDataControl.Instance?.Failure is { } fault) ExceptionDispatchInfo.Throw(fault);
        GameData.Init();
        BattleData.Init();
        CacheData.Init();
        // Three cases: ready returns false and the start goes on; failed returns true and leads to
        // the message page; neither means that the time was never settled, which is an error.
        if (!RuntimeTimeStartupState.HasFailed && !RuntimeTimeStartupState.IsReady)
            throw new InvalidOperationException("启动时间状态未准备完成，无法初始化主场景");
        return RuntimeTimeStartupState.HasFailed;
    }

    /// <summary>
    /// Has the land painted in which the player will find himself. Nothing takes the painters longer, and while the systems come up
    /// they have nothing else to do.
    /// </summary>
    private static async Task PaintHomeLandAsync()
    {
        using CampaignStageDefinition stage = await CampaignStageRuntime.LoadPreviewAsync(Math.Max(0, CampaignSystem.GetCurrentLevelNumber() - 1));
        if (LevelControl.ResolveThemeData(stage.LevelData) is not { } theme) return;
        // The story begins as near as a fight.
        bool isFirstGame = GameData.userData?.userProgress?.isFirstGame == true;
        // The stage is disposed only when this method ends, so its level data stays usable until
        // the land is loaded. A first game gets zoom 1, others the lobby's zoom.
        await MapControl.LoadLandAsync(theme, MapControl.HourOf(stage.LevelData!), isFirstGame ? 1 : LobbyStage.Zoom);
    }

    /// <param name="withBusinessManagers">Also those that cannot work without the true time.</param>
    private static void InitCoreManagers(bool withBusinessManagers)
    {
        SceneObject managers = Scenes.Create("[Manager]");
        managers.Add<UtilityColor>().Init(GameConfig.main!.colorSheet);
        managers.Add<MessageManager>().Init();
        managers.Add<ToastManager>().Init();
        managers.Add<TooltipManager>().Init();
        managers.Add<SettingManager>().Init();
        // These two are added only where no instance exists yet, unlike the managers above.
        if (!PoolManager.TryGetInstance(out _)) managers.Add<PoolManager>();
        if (!VFXManager.TryGetInstance(out _)) managers.Add<VFXManager>();
        if (!withBusinessManagers) return;

        // The provider is there at this point: InitRuntimeData has thrown unless the time was
        // ready or had failed, and after a failure this method has already returned.
        var time = new SteadyTime(RuntimeTimeStartupState.Provider!);
        managers.Add<TimeManager>().Init(time, time.Begin(RuntimeTimeStartupState.InitialTimestamp));
        Scenes.Create("[GameSaver]").Add<GameSaver>().Init();
        Scenes.Create("[Map]").Add<MapControl>().Init();
    }

    private static async Task InitAssetManagersAsync()
    {
        SceneObject assets = Scenes.Create("[Asset]");
        var generic = assets.Add<GameAssetManagerGeneric>();
        await generic.Init();
        assets.Add<GameAssetManagerBattle>().Init();
        // A missing dictionary counts as no features. Those with entrance type None are left out,
        // so no entrance is prepared for them.
        IEnumerable<FeatureData> features = AllFeature.dictData?.Values.AsEnumerable() ?? [];
        await generic.InitFeatureEntrance([.. features.Where(feature => feature.entranceType != FeatureEntranceType.None).Select(feature => feature.featureName)]);
    }

    private static async Task<UIMain> CreateMainUIAsync()
    {
        // A missing template and a missing UIMain both throw, which ends the start in stage
        // "ui.main" instead of going on without a page.
        Template template = await GameAsset.GetPrefabAsync(UiRoot.Address) ?? throw new InvalidOperationException("主 UI Prefab 'UI' 加载失败");
        UIMain ui = template.Instantiate().Get<UIMain>() ?? throw new InvalidOperationException("主 UI Prefab 缺少 UIMain 组件");
        ui.OnInit();
        await Wait.NextFrame();
        return ui;
    }

    private static void InitHeader()
    {
        HeaderControl.Init();
        if (PowerSystem.TryGetInstance(out PowerSystem? power)) HeaderControl.RefreshPower(power.totalPower);
    }

    private async Task CompleteInitializationAsync()
    {
        GLog.Log("=== InitManager: done init ===");
        Game.Instance.OnStartGame();
        FeatureSystem.Instance.OnInitEntrance();
        GameData.KeepWhatWasLost();
        GameLoginSession.CompleteGuestLogin();
        // A first save that fails is only logged; the player enters the lobby all the same.
        if (!await GameSaver.Instance.WaitForActiveSaveAsync())
            GLog.LogError("=== InitManager: 登录初始存档失败，继续进入 Lobby 并保留错误上报 ===");
        CloseLanding();
        // Runs on by itself after the loading screen is told to close. A failure in it is logged
        // and does not undo the start.
        InitPostLobbyServicesAsync().Forget(OnDeferredSystemFailed);
        // What was lost may still be in the backup: it stays until a start finds everything.
        if (!GameData.HasLoss) GameSaver.Instance.BackupUserDataAsync().Forget();
    }

    private async Task InitPostLobbyServicesAsync()
    {
        await Wait.NextFrame();
        // A restart during the awaited frame destroys the scene's roots; nothing may then be added
        // to the old one.
        if (!systemRoot.Exists()) return;
        UIPreloadControl.Preload(GameConfig.main!.sharedUIPreloadProfile);
        if (AnalyticsControl.TryGetInstance(out AnalyticsControl? analytics)) analytics.Init();
        systemRoot.Add<NotificationSystem>().Init();
    }

    private void SetStage(string stage)
    {
        // Set before a stage's work begins, so that after an exception it still names the stage
        // that failed.
        initializationStage = stage;
        VeloDiagnostics.SetStartupStage(stage);
    }

    private static void RefreshLanding(float progress, bool isShowHintText) =>
        EventManager.TriggerEvent(EventNameLoading.EVENT_LOADING_REFRESH_UI, new LandingUIArgs { currentProgress = progress, isShowHintText = isShowHintText });

    /// <summary>
    /// Reports progress 1, the end of the row 0.32, 0.48, 0.84, 0.94 that InitAsync sends on the
    /// full way. The message page comes here straight from 0.32.
    /// </summary>
    private static void CloseLanding() =>
        EventManager.TriggerEvent(EventNameLoading.EVENT_LOADING_CLOSE_UI, new LandingUIArgs { currentProgress = 1, isShowHintText = true });

    /// <summary>
    /// Receives what escapes InitAsync, after its finally has run. The stage goes to the
    /// diagnostics, the log and the screen alike.
    /// </summary>
    private void OnInitFailed(Exception exception)
    {
        VeloDiagnostics.ReportStartupFailure(initializationStage, exception);
        GLog.LogError($"=== InitManager: 初始化失败，stage={initializationStage} ===\n{exception}");
        StartupFailureOverlay.Show(initializationStage, exception);
    }
}
