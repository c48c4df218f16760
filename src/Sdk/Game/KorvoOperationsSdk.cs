/*
 * Hands the game the Korvo versions of its platform services and forwards pages, support and
 * reminders to the SDK. The Create methods make a new object per call and keep none, so state such
 * as the achievements page's time gate belongs to the object that the caller holds.
 */
using HammerHatch.Platform;

namespace HammerHatch.Sdk.Game;

/// <summary>The publisher's SDK as the game knows it.</summary>
public sealed class KorvoOperationsSdk : IOperationsSdk
{
    private const string SupportProcess = "E001", PlayerTag = "game id";

    public IOperationsSdkInitializer CreateInitializer() => new KorvoSdkInitializer();

    public IRuntimeTimeProvider CreateTimeProvider() => new KorvoServerTimeProvider();

    public IOperationsAdService CreateAdService() => new KorvoOperationsAdService();

    public IOperationsIapService CreateIapService() => new KorvoOperationsIapService();

    public IOperationsAnalyticsService CreateAnalyticsService() => new KorvoOperationsAnalyticsService();

    public IOperationsAchievementService CreateAchievementService() => new KorvoOperationsAchievementService();

    public bool OpenManagementPage()
    {
        // Without a living SDK object the page is not opened, and false says so.
        if (!Korvo.KorvoSDK.Instance.Exists()) return false;
        Korvo.KorvoSDK.UIOpenGM();
        return true;
    }

    public bool OpenRatingPage() => Korvo.KorvoSDK.OPRate();

    public void OpenPrivacyPolicy() => Korvo.KorvoSDK.OPOpenPrivacy();

    public void OpenSupport(string playerId, string language)
    {
        // The player's tag and the language are set before the support process opens, so that it
        // starts with both in place.
        Korvo.KorvoSDK.AIHelpAddTags(PlayerTag, playerId);
        Korvo.KorvoSDK.AIHelpSetLanguage(language);
        Korvo.KorvoSDK.AIHelpOpenRPA(SupportProcess);
    }

    public void SetReminders(bool areWanted)
    {
        if (areWanted) KVOPushMgr.Instance.ActionAuto();
        else Korvo.KorvoSDK.PushRemoveAll();
    }

    public string GetStrategyVersion() => Korvo.KorvoSDK.OPStrategyVersion();
}
