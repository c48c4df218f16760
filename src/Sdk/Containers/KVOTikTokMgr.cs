/*
 * Starts the game inside TikTok and passes its requests on to the container. Init reads the
 * settings and starts the container, whose answer arrives in OnInit; that loads the saved user
 * record, signs in if needed, asks for advertisements and tells the InitAction listeners.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>The game inside TikTok.</summary>
public sealed class KVOTikTokMgr : KVContainerBridge<KVOTikTokMgr, KVOITT>
{
    private const float InterstitialDelay = 35;

    protected override KVOITT? Container => KVOTTBridge.Instance;

    public void Start() => Init();

    public override void Init()
    {
        KVOPStrategy.Instance.InitTiktokConfig();
        KVLog.Log_TikTok("game ", KVOPStrategy.Instance.TikTokGameAppId());
        Container?.InitSDK(OnInit);
    }

    public static string GetOpenId() => KVDUserData.GetInstance().m_TT_Openid;

    public void StartEntranceMission(Action? start, Action? error) => Container?.StartEntranceMission(start, error);

    public void GetEntranceMissionReward(Action? success, Action? error) => Container?.GetEntranceMissionReward(success, error);

    public void AddShortcut(Action<bool>? callback) => Container?.AddShortcut(callback);

    public void GetShortcutMissionReward(Action<bool>? callback) => Container?.GetShortcutMissionReward(callback);

    public void PreloadRewardedAd(string adUnitId) => Container?.PreloadRewardedAd(adUnitId);

    public void PreloadInterstitialAd(string adUnitId) => Container?.PreloadInterstitialAd(adUnitId);

    /// <summary>
    /// Says yes to 0x501 and 0x503 without looking at any id, where the shop bridge first checks
    /// that it has one.
    /// </summary>
    protected override string Answer(int code, string message) => code switch
    {
        0x319 => nameof(KVCPlatform.tiktok),
        0x501 or 0x503 => KVDText.Yes,
        _ => KVDText.Default,
    };

    private void OnInit(int code)
    {
        if (code != 0)
        {
            InitAction?.Invoke(false);
            return;
        }
        KVLog.Log_TikTok("started, version ", GameVersion());
        KVDUserData.SetData(KVStorage.GetString(KVDText.UserRecord));
        // Relies on the record set just before: a stored open id skips the sign-in, and only an
        // empty one starts it.
        if (GetOpenId().Length == 0) Login(static id => KVDUserData.GetInstance().m_TT_Openid = id, null);
        FollowLifeCycle("");
        PreloadRewardedAd(KVOPStrategy.Instance.TTRewardAdId());
        // The rewarded video is asked for at once, the interstitial only after the delay; its id
        // is read when the delay ends.
        KorvoSDK.Run(KVUtil.IE_RealtimeFunc(InterstitialDelay, () => PreloadInterstitialAd(KVOPStrategy.Instance.TTInterstitialAdId())));
        m_IsInitSDK = true;
        InitAction?.Invoke(true);
    }
}
