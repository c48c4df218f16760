/*
 * Opens pages of the publisher's SDK and passes on small requests, such as reminders and the
 * strategy's version. Each provider first asks OperationsPages.TryGet for a running SDK and gives
 * up quietly or with a warning where there is none. The SDK call itself stands in a try block, so
 * an exception ends in the log and not in the caller. Nothing is queued: a request made before the
 * SDK is initialized is lost, and the caller has to ask again.
 */
namespace HammerHatch.Platform;

/// <summary>The SDK's own management page, for developers.</summary>
public static class OperationsGmPageProvider
{
    /// <summary>
    /// False has three causes, told apart only in the log: no running SDK, a page that did not
    /// open, or an exception.
    /// </summary>
    public static bool Open()
    {
        // After a true result the compiler knows that sdk is not null, so it is used below without
        // a check.
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk))
        {
            GLog.LogWarning($"=== Operations GM: 运营 SDK 尚未初始化，state={OperationsSdkRuntime.State}，已跳过打开 GM 页面 ===");
            return false;
        }
        try
        {
            if (sdk.OpenManagementPage()) return true;
            GLog.LogError("=== Operations GM: 无法取得 Korvo SDK 实例 ===");
        }
        catch (Exception exception) { GLog.LogError("=== Operations GM: 打开 Korvo GM 页面失败 ===\n" + exception); }
        // Reached both when the SDK said no and after a caught exception.
        return false;
    }
}

/// <summary>The store's page on which players rate the game.</summary>
public static class OperationsMarketPageProvider
{
    public static bool Open()
    {
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk))
        {
            GLog.LogWarning($"=== Operations Market: 运营 SDK 尚未初始化，state={OperationsSdkRuntime.State}，已跳过市场跳转 ===");
            return false;
        }
        try
        {
            // Only a true from the SDK counts as opened; a false falls through to the warning and
            // the shared return below.
            if (sdk.OpenRatingPage()) return true;
            GLog.LogWarning("=== Operations Market: Korvo 未能打开评价页或应用市场 ===");
        }
        catch (Exception exception) { GLog.LogError("=== Operations Market: 打开评价页或应用市场失败 ===\n" + exception); }
        return false;
    }
}

/// <summary>
/// Unlike the pages above, this one gives no result, so a caller cannot tell whether the policy
/// opened; only the log does.
/// </summary>
public static class OperationsPrivacyPolicyProvider
{
    public static void Open()
    {
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk))
        {
            GLog.LogWarning($"=== Operations Privacy: 运营 SDK 尚未初始化，state={OperationsSdkRuntime.State}，已跳过打开隐私政策 ===");
            return;
        }
        try { sdk.OpenPrivacyPolicy(); }
        catch (Exception exception) { GLog.LogError("=== Operations Privacy: 打开隐私政策失败 ===\n" + exception); }
    }
}

/// <summary>The publisher's support desk.</summary>
public static class OperationsSupportProvider
{
    /// <returns>False where there is none, or where it did not open.</returns>
    public static bool Open(string playerId, string language)
    {
        // Writes no warning, so the caller has to act on the false if the player should learn of
        // it.
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk)) return false;
        try
        {
            sdk.OpenSupport(playerId, language);
            // The SDK call returns nothing, so true means no more than that it did not throw.
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== Operations Support: 打开客服失败 ===\n" + exception);
            return false;
        }
    }
}

/// <summary>The notifications of the publisher's plan.</summary>
public static class OperationsReminderProvider
{
    public static void Set(bool areWanted)
    {
        // The wish is not kept here. If the player switches reminders before the SDK runs, Set
        // must be called again afterwards.
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk)) return;
        try { sdk.SetReminders(areWanted); }
        catch (Exception exception) { GLog.LogError("=== Operations Reminders: the switch did not reach the SDK ===\n" + exception); }
    }
}

public static class OperationsStrategyVersionProvider
{
    /// <summary>"" where no strategy is loaded.</summary>
    public static string GetVersion()
    {
        if (!OperationsPages.TryGet(out IOperationsSdk? sdk)) return "";
        // The call must stay inside the try, so that a failing SDK costs only the version text.
        try { return sdk.GetStrategyVersion(); }
        catch (Exception exception)
        {
            GLog.LogError("=== Operations Strategy: 获取运营策略版本失败 ===\n" + exception);
            // The same "" as without a running SDK, so callers cannot tell a failure from a
            // missing strategy.
            return "";
        }
    }
}

/// <summary>
/// The one gate to the SDK for all the providers above, so that they agree on when it may be used.
/// </summary>
internal static class OperationsPages
{
    /// <summary>The SDK, if it runs.</summary>
    public static bool TryGet([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out IOperationsSdk? sdk)
    {
        // Being registered is not enough: in any state but Initialized the SDK is withheld, even
        // if Sdk is set. The null check below covers the state being right with no SDK registered.
        sdk = OperationsSdkRuntime.State == OperationsSdkInitState.Initialized ? OperationsSdkRuntime.Sdk : null;
        return sdk != null;
    }
}
