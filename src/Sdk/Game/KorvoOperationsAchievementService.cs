/*
 * Opens the achievements page and passes achievement progress on to the SDK's PGS calls. Opening
 * goes through a short time gate, then shows the page at once or signs in first and shows it from
 * the sign-in callback. Try surrounds the SDK calls, logs an exception and turns it into false.
 */
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Sdk.Game;

/// <summary>Achievements through the games service that the SDK reaches.</summary>
public sealed class KorvoOperationsAchievementService : IOperationsAchievementService
{
    public const string LoginFailedToastLocalizationKey = "toast:login_error";
    public const double OpenDebounceSeconds = 0.5;

    private double nextOpenAllowedTime;

    public bool ShowAchievements()
    {
        // A call accepted at 10.0 blocks the next ones until 10.5. A refused call leaves the limit
        // as it is, so repeated taps do not prolong the wait.
        if (Time.RealNow < nextOpenAllowedTime) return false;
        nextOpenAllowedTime = Time.RealNow + OpenDebounceSeconds;
        // True means that nothing was thrown here; the sign-in may still be running and may fail
        // later.
        return Try(() =>
        {
            if (Korvo.KorvoSDK.PGSIsSignIn()) Show();
            else
            {
                Korvo.KorvoSDK.PGSSignIn(isIn =>
                {
                    if (isIn) Show();
                    else if (ToastManager.TryGetInstance(out ToastManager? toasts)) toasts.Show(LocalizationResolver.GetLocalization(LoginFailedToastLocalizationKey));
                });
            }
        }, "打开成就页失败");
    }

    public bool ReportIncrement(string achievementType, int increment) =>
        !string.IsNullOrWhiteSpace(achievementType) && increment >= 1
        && Try(() => Korvo.KorvoSDK.PGSSetAchievement(achievementType, increment), $"上报失败 type={achievementType}, increment={KVUtil.Text(increment)}");

    public void RetryOmittedReports() => Try(Korvo.KorvoSDK.PGSOmissionAchievement, "遗漏成就补报失败");

    private static void Show() => Try(() => Korvo.KorvoSDK.PGSShowAchievements(static _ => { }), "显示成就页失败");

    private static bool Try(Action call, string failure)
    {
        try
        {
            call();
            return true;
        }
        catch (Exception exception)
        {
            GLog.LogError("=== Korvo Achievement: " + failure + " ===\n" + exception);
            return false;
        }
    }
}
