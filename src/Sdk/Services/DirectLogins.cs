/*
 * Signs players in and out at Facebook, Google and Apple by sending numbered requests to the
 * native part. An answer comes back under the number of its request, so a method that waits for
 * one registers a one-time listener first and sends afterwards. Facebook's token is kept in the
 * shared player data and Apple's in a field here, while Google's goes only to the caller.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

public sealed class KVOFBUserInfoModle
{
    public string id = "", name = "", email = "", picture = "";
}

public sealed class KVOGoogleInfoModle
{
    public string idToken = "", uniqueId = "", email = "", displayName = "", familyName = "", givenName = "", pictureUri = "";
}

/// <summary>Facebook without the flow around it.</summary>
public sealed class KVOFBMgr : KVSingleton<KVOFBMgr>
{
    private static string Token
    {
        get => KVDUserData.GetInstance().m_Facebook_Token;
        set => KVDUserData.GetInstance().m_Facebook_Token = value;
    }

    public static void FBLogin(onBoolCallback callback)
    {
        KorvoSDK.UILoading(true, false);
        KVUCallback.Instance.Once(0x1100, token =>
        {
            KorvoSDK.UILoading(false, false);
            KVLog.Log_FBLogin("token ", KVLog.Masked(token));
            // An empty token means failure and leaves the earlier one in place.
            if (token.Length > 0) Token = token;
            callback(token.Length > 0);
        });
        // The request goes out half a second after the loading screen is asked for; the listener
        // above is already waiting by then.
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(0.5f, static () => KorvoSDK.Invoke(0x1100)));
    }

    public static void FBLogout()
    {
        KorvoSDK.UILoading(true, false);
        KorvoSDK.Invoke(0x1101);
        Token = KVDText.Default;
        // No answer is awaited here: the loading screen goes after two seconds, whatever the
        // native part does.
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(2, static () => KorvoSDK.UILoading(false, false)));
    }

    /// <summary>
    /// Asks the native part and ignores the stored token, so it can disagree with GetToken.
    /// </summary>
    public static bool IsLogin() => KorvoSDK.Invoke(0x1102) == KVDText.Yes;

    public static string GetToken() => Token.Length > 0 ? Token : KorvoSDK.Invoke(0x1105);

    public static void GetFbUserInfo(Action<KVOFBUserInfoModle?>? callback)
    {
        KorvoSDK.UILoading(true, false);
        KVUCallback.Instance.Once(0x1103, answer =>
        {
            KorvoSDK.UILoading(false, false);
            callback?.Invoke(KVJson.Read<KVOFBUserInfoModle>(answer));
        });
        KorvoSDK.Invoke(0x1103);
    }
}

public sealed class KVOGoogleLoginMgr : KVSingleton<KVOGoogleLoginMgr>
{
    public static void SignIn(Action<KVOGoogleInfoModle?>? callback)
    {
        KVUCallback.Instance.Once(0x2800, answer =>
        {
            KVLog.Log_GoogleLogin(answer.Length > 0 ? "signed in" : "not signed in");
            callback?.Invoke(KVJson.Read<KVOGoogleInfoModle>(answer));
        });
        KorvoSDK.Invoke(0x2800);
    }

    public static void SignOut(onBoolCallback? callback)
    {
        KVUCallback.Instance.Once(0x2801, answer => callback?.Invoke(answer == KVDText.Yes));
        KorvoSDK.Invoke(0x2801);
    }
}

/// <summary>Apple. Its token lives as long as the program.</summary>
public sealed class KVOAppleMgr : KVSingleton<KVOAppleMgr>
{
    private string token = KVDText.Default;

    public void AppleLogin(onBoolCallback callback)
    {
        KorvoSDK.UILoading(true, false);
        KVUCallback.Instance.Once(0x1000, answer =>
        {
            KorvoSDK.UILoading(false, false);
            KVOLoginModle? login = KVJson.Read<KVOLoginModle>(answer);
            // A null login fails this pattern too, so the token is taken below only from a
            // successful answer.
            bool isIn = login is { IsSuccess: true };
            KVLog.Log_AppleLogin(isIn ? "signed in" : "not signed in");
            if (isIn) token = login!.token;
            callback(isIn);
        });
        KorvoSDK.Invoke(0x1000);
    }

    public void AppleLogout()
    {
        KorvoSDK.UILoading(true, false);
        // No request is sent. The token is dropped only when the two seconds are over, so until
        // then a signed-in player still counts as such in IsLogin.
        KorvoSDK.Run(KVUtil.IE_DelayTimeFunc(2, () =>
        {
            token = KVDText.Default;
            KorvoSDK.UILoading(false, false);
        }));
    }

    public static bool IsCanUse() => KorvoSDK.Invoke(0x1001) == KVDText.Yes;

    public string GetToken() => token;

    public bool IsLogin() => token.Length > 0;
}
