using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>
/// The first thing that runs: starts the publisher's SDK where this build has one, asks for the true time, chooses the platform's
/// services, and then loads the main scene, whatever came of all that. The main scene looks at the time and stops without one.
/// </summary>
public sealed class SDKControl : Singleton<SDKControl>
{
    private bool isBootstrapping;

    /// <summary>
    /// Whether the player has chosen, after a start that found nobody, to play without the publisher's servers until they answer. Holds
    /// until the program ends.
    /// </summary>
    public static bool GoesOnWithoutServers { get; private set; }

    /// <summary>Carries the publisher's SDK.</summary>
    public SceneObject? objKorvoSDK { get; init; }

    public AnalyticsControl? analyticsControl { get; init; }

    /// <summary>Where time comes from in builds without the publisher's SDK.</summary>
    public IRuntimeTimeProvider deviceTime { get; init; } = new DevelopmentRuntimeTimeProvider();

    /// <summary>Loads the main scene.</summary>
    public required Func<Task> EnterMainScene { get; init; }

    /// <summary>Says that nothing comes after this: the player would look at the loading screen for ever.</summary>
    public required Action<string, Exception> ShowFailure { get; init; }

    /// <summary>Starts again from the first scene, and this time takes what is there.</summary>
    public static void GoOnWithoutServers()
    {
        GoesOnWithoutServers = true;
        MessageControl.OnLoading();
        GameRestart.RestartApplication();
    }

    internal static void ResetRuntimeState() => GoesOnWithoutServers = false;

    /// <summary>The first scene comes again and brings a new one of these.</summary>
    public void OnApplicationRestarting()
    {
        OperationsSdkRuntime.ResetForApplicationRestart();
        Object.Destroy();
    }

    protected override void OnStart()
    {
        if (isBootstrapping) return;
        isBootstrapping = true;
        BootstrapAsync().Forget(OnBootstrapFailed);
    }

    private async Task BootstrapAsync()
    {
        VeloDiagnostics.SetStartupStage("preload.sdk");
        Scenes.KeepAcrossLoads(Object);
        try { await StartServicesAsync(); }
        catch (Exception exception)
        {
            RuntimeTimeStartupState.SetFailed("SDK_BOOTSTRAP_EXCEPTION", exception.ToString());
            VeloDiagnostics.SetStartupStage("preload.sdk_exception");
            GLog.LogError("=== SDKControl: SDK 或服务时间初始化失败 ===\n" + exception);
        }

        VeloDiagnostics.SetStartupStage("preload.main_scene");
        await EnterMainScene();
        isBootstrapping = false;
        VeloDiagnostics.SetStartupStage("main.scene_loaded");
    }

    private async Task StartServicesAsync()
    {
        bool requiresServerTime = ShouldInitializeKorvo();
        OperationsSdkInitResult sdkResult = await InitializeOperationsSdkAsync();
        if (!sdkResult.CanContinueStartup && !GoesOnWithoutServers)
        {
            GiveUp("preload.sdk_failed", sdkResult.ErrorCode, sdkResult.ErrorMessage);
            return;
        }

        IRuntimeTimeProvider timeProvider = requiresServerTime && OperationsSdkRuntime.Sdk is { } sdk ? sdk.CreateTimeProvider() : deviceTime;
        long timestamp = await timeProvider.GetUtcTimestampAsync();
        if (timestamp < 1)
        {
            GiveUp("preload.server_time_failed", "SERVER_TIME_TIMEOUT", "Failed to obtain Korvo server time within 10 seconds");
            return;
        }
        RuntimeTimeStartupState.SetReady(timeProvider, timestamp);
        InitializeCurrentPhaseServices(sdkResult);
    }

    /// <summary>The player only hears that the clock does not answer; who looks into the log finds out why.</summary>
    private static void GiveUp(string stage, string code, string message)
    {
        RuntimeTimeStartupState.SetFailed(code, message);
        VeloDiagnostics.SetStartupStage(stage);
        GLog.LogError($"=== SDKControl: the start gives up, {code}: {message} ===");
    }

    private async Task<OperationsSdkInitResult> InitializeOperationsSdkAsync()
    {
        IOperationsSdkInitializer? initializer = ShouldInitializeKorvo()
            ? OperationsSdkRuntime.Sdk?.CreateInitializer()
            : new DisabledSdkInitializer(GetSkipReason());
        OperationsSdkInitResult result = await OperationsSdkRuntime.InitializeOnceAsync(initializer, objKorvoSDK);
        GLog.Log($"=== SDKControl: Operations SDK state={result.State}, version={result.SdkVersion}, message={result.ErrorMessage} ===");
        return result;
    }

    private void InitializeCurrentPhaseServices(OperationsSdkInitResult sdkResult)
    {
        if (GameConfig.main == null) throw new InvalidOperationException("GameConfig 尚未初始化，无法初始化平台服务");
        OperationsIapRuntime.Configure(sdkResult);
        PlatformControlFactory.CreateIAPControl(Object).Init();
        OperationsAdRuntime.Configure(sdkResult);
        PlatformControlFactory.CreateAdsManager(Object).Init();
        OperationsAnalyticsRuntime.Configure(sdkResult);
        OperationsAchievementRuntime.Configure(sdkResult);
        if (analyticsControl.Exists()) analyticsControl.InitSDK();
        else GLog.LogError("=== SDKControl: Analytics Control 尚未通过 Inspector 绑定，已跳过现有 Analytics 组件初始化 ===");
    }

    private static bool ShouldInitializeKorvo() =>
        GameConfig.main is { } config && GameConfig.UseOperationsServices(config.productMode) && Device.Platform == DevicePlatform.Android;

    private static string GetSkipReason() => GameConfig.main is { } config
        ? $"ProductMode={config.productMode}，仅 Dev/Release 加载运营 SDK"
        : "GameConfig 尚未初始化，不加载运营 SDK";

    private void OnBootstrapFailed(Exception exception)
    {
        isBootstrapping = false;
        GLog.LogError("=== SDKControl: preload 初始化失败 ===\n" + exception);
        ShowFailure("preload", exception);
    }
}
