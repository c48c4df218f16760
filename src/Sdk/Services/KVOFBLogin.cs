using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>How a sign-in ended.</summary>
public enum KVOELoginStatus { Success = 0, FailUTCTime, FailTimeOut, FailLogin, FailCancel, FailAccount, FailConflict }

/// <summary>What the native part says of a sign-in.</summary>
public sealed class KVOLoginModle
{
    public string result = "", token = "";

    public bool IsSuccess => result == KVDText.Yes;
}

/// <summary>Signs players in where the build has a way to.</summary>
public sealed class KVOLoginMgr : KVSingleton<KVOLoginMgr>
{
    private const int TimeoutSeconds = 8;

    private static bool IsHere => Device.Platform == DevicePlatform.Android;

    public static void Init()
    {
        if (IsHere) KVOFBLogin.Instance.Init();
    }

    public static void Login(Action<KVOELoginStatus> callback)
    {
        if (IsHere) KVOFBLogin.Instance.Login(callback, true, TimeoutSeconds);
    }

    public static void SignOut(onBoolCallback? callback)
    {
        if (IsHere) KVOFBLogin.Instance.SignOut(callback);
    }

    public static void DeleteUser()
    {
    }
}

/// <summary>
/// A sign-in from the question to the account, with an end whatever happens. Only a checked account counts as signed in; tokens stay
/// in memory and are never told.
/// </summary>
public sealed class KVOFBLogin : KVSingleton<KVOFBLogin>
{
    private const int SilentTimeoutSeconds = 8;

    public void Init()
    {
        if (IsLogin()) Login(static _ => { }, false, SilentTimeoutSeconds);
    }

    public static bool IsLogin() => KVStorage.GetInt(KVDText.FacebookLogin) == 1;

    /// <param name="callback">Hears one status.</param>
    public void Login(Action<KVOELoginStatus>? callback, bool showLoading, int timeOut)
    {
        Routine? clock = null;
        bool isOver = false;
        void End(KVOELoginStatus status)
        {
            if (isOver) return;
            isOver = true;
            clock?.Stop();
            if (showLoading || status == KVOELoginStatus.FailTimeOut) KorvoSDK.UILoading(false, false);
            KVLog.Log_FBLogin("signing in ended: ", status.ToString());
            if (status == KVOELoginStatus.Success) KVStorage.SetInt(KVDText.FacebookLogin, 1);
            callback?.Invoke(status);
        }
        if (showLoading) KorvoSDK.UILoading(true, false);
        clock = KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(timeOut, () => End(KVOELoginStatus.FailTimeOut)));
        KVOLoginUtil.WaitForUtcTime(isKnown =>
        {
            if (isOver) return;
            if (isKnown) NativeLogin(End);
            else End(KVOELoginStatus.FailUTCTime);
        });
    }

    /// <summary>Saves the game to the cloud first; without that the player stays signed in.</summary>
    public void SignOut(onBoolCallback? callback)
    {
        KorvoSDK.UILoading(true, false);
        KorvoSDK.CloudArchiveUpload(isSaved =>
        {
            KorvoSDK.UILoading(false, false);
            if (isSaved)
            {
                KVStorage.SetInt(KVDText.FacebookLogin, 0);
                KorvoSDK.Invoke(0x1101);
                KVOAccount.SignOut();
            }
            callback?.Invoke(isSaved);
        });
    }

    private static void NativeLogin(Action<KVOELoginStatus> end)
    {
        KVUCallback.Instance.Once(0x1100, answer =>
        {
            if (KVJson.Read<KVOLoginModle>(answer) is not { IsSuccess: true }) end(KVOELoginStatus.FailLogin);
            else KVOAccount.Login(KorvoSDK.Invoke(0x1105), end);
        });
        KorvoSDK.Invoke(0x1100);
    }
}

/// <summary>Turns a token into an account.</summary>
public static class KVOAccount
{
    /// <summary>Asks a server whether a token is good. There is none yet, and an unchecked token signs nobody in.</summary>
    public static Func<string, Task<bool>>? Check { get; set; }

    public static void Login(string? token, Action<KVOELoginStatus>? callback)
    {
        if (string.IsNullOrEmpty(token) || Check == null) callback?.Invoke(KVOELoginStatus.FailAccount);
        else CheckAsync(Check, token, callback).Forget(_ => callback?.Invoke(KVOELoginStatus.FailAccount));
    }

    public static void SignOut()
    {
    }

    private static async Task CheckAsync(Func<string, Task<bool>> check, string token, Action<KVOELoginStatus>? callback) =>
        callback?.Invoke(await check(token) ? KVOELoginStatus.Success : KVOELoginStatus.FailAccount);
}

/// <summary>Waits that sign-ins need.</summary>
public sealed class KVOLoginUtil
{
    private const float LongestWait = 6, Step = 0.5f;

    private Routine? timeOut;

    /// <summary>Acts after a while; a new wait replaces the last.</summary>
    public void GetFBTimeOut(Action? action, float seconds)
    {
        timeOut?.Stop();
        timeOut = KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(seconds, () => action?.Invoke()));
    }

    public void StopTimeOut() => timeOut?.Stop();

    public void GetUtcTime(onBoolCallback callback) => WaitForUtcTime(callback);

    /// <summary>Waits up to six seconds until the true time is known.</summary>
    internal static void WaitForUtcTime(onBoolCallback callback)
    {
        if (KorvoSDK.UTGetUtcTime() >= 1) callback(true);
        else if (KorvoSDK.Run(Poll(callback)) == null) callback(false);
    }

    private static IEnumerator<RoutineWait> Poll(onBoolCallback callback)
    {
        for (float left = LongestWait; left > 0; left -= Step)
        {
            yield return RoutineWait.ForSeconds(Step);
            if (KorvoSDK.UTGetUtcTime() <= 0) continue;
            callback(true);
            yield break;
        }
        callback(false);
    }
}
