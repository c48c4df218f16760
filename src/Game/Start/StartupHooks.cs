/*
 * Keeps three ordered lists of parameterless calls that bring static state to a known beginning,
 * and runs one list per public method. The session list clears what an earlier run left and
 * registers the save modules, the second list sets up localization before the first scene, and the
 * soft restart list clears a narrower set while the program goes on. The lists share nothing:
 * state that must be fresh in both cases, such as that of UIRouter, needs a line in each. The
 * order within a list is the order of execution.
 */
using HammerHatch.Assets;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Core;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// What runs once when the program starts, before anything stands in a scene, and what a soft restart puts back. Static state that
/// must be fresh is named here, in the order in which it becomes so; whoever adds such state adds its line.
/// </summary>
public static class StartupHooks
{
    /// <summary>First of all: instances of an earlier run are forgotten, save modules registered.</summary>
    private static readonly Action[] SessionBegins =
    [
        SingletonPlaySession.Begin,
        GameAsset.ResetRuntimeState,
        ActionControl.ResetListeners,
        DefaultUserConfig.ResetRuntime,
        ItemValueTableData.ResetRuntime,
        GameLoginSession.ResetRuntimeState,
        GameConfig.ResetRuntimeState,
        RuntimeTimeStartupState.Reset,
        ServerTime.ResetRuntimeState,
        VelomireRuntime.ResetRuntimeState,
        LocalizationControl.ResetRuntimeLanguageOverride,
        LocalizationResolver.ResetRuntimeState,
        FontManager.ResetRuntimeState,
        UIPreloadControl.ResetRuntimeState,
        UIInputBlocker.ResetRuntimeState,
        UIRouter.ResetRuntimeState,
        TransitControl.ResetRuntimeState,
        PopupControl.ResetRuntimeState,
        HeaderControl.ResetRuntimeState,
        UIItemGainPresenter.ResetRuntimeState,
        GameButtonConfig.ResetRuntimeState,
        ModeHomeSelectionState.Reset,
        BattleCombatLifetime.ResetRuntime,
        BattleConfig.ResetRuntime,
        UnitGlowConfig.ResetRuntime,
        GearCatalog.ClearCache,
        DebugGear.ResetRuntimeState,
        CameraConfig.ResetRuntime,
        BattleUnitRegistry.ResetRuntime,
        BattleUnitControl.ForgetPlayer,
        BattlefieldFlowControl.Clear,
        BattleData.Clear,
        CacheData.Init,
        CampaignSchedule.ResetRuntimeState,
        CampaignStageRuntime.Reset,
        BattleEntryService.Clear,
        BattleSpeedUtility.Reset,
        CampaignLevelSession.ResetRuntimeState,
        BattleWaveControl.Clear,
        BattleSpawnerControl.Clear,
        UIBackgroundControl.ResetRuntimeState,
        AllFeature.ResetRuntimeState,
        FeatureUtility.ResetRuntimeState,
        SequenceHostControl.ResetRuntimeState,
        FeatureSystem.ResetRuntimeState,
        UIFeatureUnlock.ResetRuntimeState,
        FeatureCoverControl.ResetRuntimeState,
        ModeHomeControl.ResetRuntimeState,
        AllRedDot.ResetRuntimeState,
        TutorialButtonTarget.ResetRuntimeState,
        SequenceTaskSystem.RegisterModuleData,
        UILanding.ResetRuntimeState,
        GameReloader.ResetRuntimeState,
        StartupFailureOverlay.ResetRuntimeState,
        OperationsSdkRuntime.ResetRuntimeState,
        OperationsAdRuntime.ResetRuntimeState,
        OperationsIapRuntime.ResetRuntimeState,
        OperationsAnalyticsRuntime.ResetRuntimeState,
        OperationsAchievementRuntime.ResetRuntimeState,
        ItemSystem.RegisterModuleData,
        StatsSystem.RegisterModuleData,
        GearSystem.RegisterModuleData,
        ProfileSystem.RegisterModuleData,
        AvatarSystem.RegisterModuleData,
        GrowSystem.RegisterModuleData,
        CampaignSystem.RegisterModuleData,
        AdControl.RegisterModuleData,
        AnalyticsControl.RegisterModuleData,
        GameData.Reset,
    ];

    /// <summary>Right before the first scene is built.</summary>
    private static readonly Action[] BeforeFirstScene =
    [
        LocalizationControl.InitializeRuntimeLocalization,
    ];

    /// <summary>Static services that a soft restart resets, once the scene's objects are on their way out.</summary>
    private static readonly Action[] SoftRestart =
    [
        BattleSystem.AbandonFlows,
        GameData.Reset,
        UIInputBlocker.ResetRuntimeState,
        UIRouter.ResetRuntimeState,
        TransitControl.ResetRuntimeState,
        PopupControl.ResetRuntimeState,
        HeaderControl.ResetRuntimeState,
        ModeHomeSelectionState.Reset,
        BattleUnitRegistry.ResetRuntime,
        BattleUnitControl.ForgetPlayer,
        BattlefieldFlowControl.Clear,
        BattleData.Clear,
        CacheData.Init,
        CampaignStageRuntime.Reset,
        BattleEntryService.Clear,
        BattleWaveControl.Clear,
        BattleSpawnerControl.Clear,
        BattleDropSystem.Clear,
        BattleDropControl.Clear,
        BattleSpeedUtility.Reset,
        CampaignLevelSession.ResetRuntimeState,
        SequenceHostControl.ResetRuntimeState,
        FeatureSystem.ResetRuntimeState,
        UIFeatureUnlock.ResetRuntimeState,
        FeatureCoverControl.ResetRuntimeState,
        ModeHomeControl.ResetRuntimeState,
        TutorialButtonTarget.ResetRuntimeState,
        AdControl.DropRequests,
        IAPControl.DropPurchase,
        EventManager.StopAllListening,
    ];

    /// <summary>
    /// Has to come before RunBeforeFirstScene, because this list resets the language override and
    /// the localization resolver, which would otherwise happen after localization was set up.
    /// GameData.Reset stands at the end, behind all the RegisterModuleData calls, so the modules
    /// are registered by the time it runs.
    /// </summary>
    public static void RunSessionBegins() => Run(SessionBegins);

    /// <summary>
    /// Needs the session list to have run, so that localization starts from cleared state and not
    /// from that of an earlier run.
    /// </summary>
    public static void RunBeforeFirstScene() => Run(BeforeFirstScene);

    /// <summary>
    /// Does not repeat the RegisterModuleData calls; the registrations of the session list are left
    /// alone. UILanding is absent too: its reset sets the instance and UIScreen.Cover to null,
    /// which would let go of the loading screen while it covers the restart.
    /// BattleSystem.AbandonFlows comes first, ahead of the battle state that later lines clear, and
    /// EventManager.StopAllListening comes last, after every other reset.
    /// </summary>
    public static void RunSoftRestart() => Run(SoftRestart);

    /// <summary>
    /// Calls the hooks one after another on the caller's thread and catches nothing. If the third
    /// hook throws, the first two have taken effect, the rest are skipped and the exception reaches
    /// the caller. It keeps no note of what has run, so a second call goes through the whole list
    /// again.
    /// </summary>
    private static void Run(Action[] hooks)
    {
        foreach (Action hook in hooks) hook();
    }
}
