namespace HammerHatch.Platform;

/// <summary>Starts the publisher's SDK.</summary>
public interface IOperationsSdkInitializer
{
    /// <param name="sdkObject">The scene object that carries the SDK.</param>
    OperationsSdkInitResult? Initialize(SceneObject? sdkObject);
}

/// <summary>
/// The publisher's SDK, as far as the game uses it. A build that has one registers it in <see cref="OperationsSdkRuntime.Sdk"/>
/// before the first scene; all others do without.
/// </summary>
public interface IOperationsSdk
{
    IOperationsSdkInitializer CreateInitializer();

    /// <summary>Trusted time; it may take a while until the first answer.</summary>
    IRuntimeTimeProvider CreateTimeProvider();

    IOperationsAdService CreateAdService();

    IOperationsIapService CreateIapService();

    IOperationsAnalyticsService CreateAnalyticsService();

    IOperationsAchievementService CreateAchievementService();

    /// <summary>Opens the SDK's own management page; false where it has none.</summary>
    bool OpenManagementPage();

    /// <summary>Opens the page on which players rate the game; false where that was not possible.</summary>
    bool OpenRatingPage();

    void OpenPrivacyPolicy();

    /// <summary>Opens the support desk, which learns who asks and in which language.</summary>
    void OpenSupport(string playerId, string language);

    /// <summary>The player wants to be reminded of the game, or no longer: then what is scheduled goes at once.</summary>
    void SetReminders(bool areWanted);

    /// <summary>Version of the configured strategy.</summary>
    string GetStrategyVersion();
}
