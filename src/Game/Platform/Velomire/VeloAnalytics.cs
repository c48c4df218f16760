/*
 * Passes logins and level events on to the installed AnalyticsEventSystem, and does nothing where
 * none is installed. Reports go through Client, which on a handheld first makes the one attempt to
 * install, if none was made before. That attempt reads VelomireRuntime.Config, so the config must
 * be set before the first report.
 */
namespace HammerHatch.Platform;

/// <summary>How an attempt at a level ended.</summary>
public enum VeloLevelResult { Complete = 0, Fail = 1, Quit = 2 }

/// <summary>Reports logins and levels to the makers, on phones of builds that have an address for it.</summary>
public static class VeloAnalytics
{
    private static bool hasAttemptedInitialization;

    public static bool IsSupportedDevice => VelomireRuntime.IsSupportedDevice;

    public static bool IsInitialized => AnalyticsEventSystem.IsInstalled;

    public static void EnsureInitialized()
    {
        if (!hasAttemptedInitialization && IsSupportedDevice) Initialize(VelomireRuntime.Config);
    }

    public static void Initialize(VelomireConfig? config)
    {
        // Set before Install, so that EnsureInitialized does not repeat a fruitless attempt. A
        // direct call is not held back by it.
        hasAttemptedInitialization = true;
        if (IsSupportedDevice) AnalyticsEventSystem.Install(config);
    }

    public static void Login(string userId, bool isNewUser, string loginMethod) => Client?.Login(userId, isNewUser, loginMethod);

    public static void CampaignLevelStart(string levelId, int levelIndex) => Client?.CampaignLevelStart(levelId, levelIndex);

    public static void CampaignLevelEnd(VeloLevelResult result, string failReason) => Client?.CampaignLevelEnd(result, failReason);

    public static void CampaignLevelCancel() => Client?.CancelLevel();

    private static AnalyticsEventSystem? Client
    {
        get
        {
            EnsureInitialized();
            return IsSupportedDevice ? AnalyticsEventSystem.Installed : null;
        }
    }

    internal static void ResetRuntimeState()
    {
        hasAttemptedInitialization = false;
        // Goes with the cleared mark, so that the next report installs anew.
        AnalyticsEventSystem.ResetRuntimeState();
    }
}
