namespace HammerHatch.Platform;

/// <summary>Keeps achievements where players compare them.</summary>
public interface IOperationsAchievementService
{
    /// <summary>Whether the screen with the achievements was asked for.</summary>
    bool ShowAchievements();

    /// <summary>Whether the increment was passed on.</summary>
    bool ReportIncrement(string achievementType, int increment);

    /// <summary>Reports again what could not be delivered.</summary>
    void RetryOmittedReports();
}

/// <summary>There are no achievements.</summary>
public sealed class DisabledOperationsAchievementService : IOperationsAchievementService
{
    public bool ShowAchievements() => false;

    public bool ReportIncrement(string achievementType, int increment) => false;

    public void RetryOmittedReports()
    {
    }
}

/// <summary>The achievement service of this run.</summary>
public static class OperationsAchievementRuntime
{
    private static readonly DisabledOperationsAchievementService DisabledService = new();
    private static readonly OperationsServiceSlot<IOperationsAchievementService> slot = new();

    public static IOperationsAchievementService Service => slot.Service ?? DisabledService;

    public static void Configure(OperationsSdkInitResult? sdkResult) =>
        slot.Configure(sdkResult, sdk => sdk.CreateAchievementService(), _ => DisabledService);

    public static void ResetRuntimeState() => slot.Reset();
}
