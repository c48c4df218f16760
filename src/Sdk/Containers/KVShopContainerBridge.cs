/*
 * Runs the start and the advertisements that WeChat and Douyin share. Start waits a moment and
 * calls Init, which reads the settings and starts the container; its answer reaches OnInit, which
 * loads the user record, signs in, takes and preloads the advertisement ids, then sets m_IsInitSDK
 * and tells the listeners. The ids gate what follows: a show request without one is answered at
 * once with a failure through KorvoSDK.Raise. Answer serves requests that come by number, among
 * them a new Init and the banner.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>WeChat and Douyin: with banners, shared pages, and advertisements that need ids of their own.</summary>
/// <inheritdoc cref="KVContainerBridge{T, TContainer}"/>
public abstract class KVShopContainerBridge<T, TContainer> : KVContainerBridge<T, TContainer> where T : KVShopContainerBridge<T, TContainer>, new() where TContainer : class, IKVShopContainer
{
    private const float StartDelay = 0.5f;
    private const int Done = 200;

    /// <summary>
    /// The ids are set only by a successful OnInit, and m_LoginCode only when the sign-in answers,
    /// which may be after the listeners heard of the start.
    /// </summary>
    private string m_BannerAdId = KVDText.Default, m_RewardAdId = KVDText.Default, m_InterstitialAdId = KVDText.Default, m_LoginCode = KVDText.Default;

    public bool HasBannerAdId => m_BannerAdId.Length > 0;

    public bool HasRewardAdId => m_RewardAdId.Length > 0;

    public bool HasInterstitialAdId => m_InterstitialAdId.Length > 0;

    protected abstract KVLog.LogChannel Channel { get; }

    /// <summary>How the platform is called.</summary>
    protected abstract string Platform { get; }

    /// <summary>What a sign-in answers without a container.</summary>
    protected abstract string Gone { get; }

    /// <summary>Stands for a missing id in the log.</summary>
    protected abstract string NoId { get; }

    /// <summary>Whether a banner request that does not say so shows or hides it.</summary>
    protected abstract bool ShowsByDefault { get; }

    public void Start() => KorvoSDK.Run(KVUtil.IE_RealtimeFunc(StartDelay, Init));

    public override void Init()
    {
        // A repeated Init, such as Answer makes for code 0, does not start the container again
        // once the start is over; it only tells the listeners once more.
        if (m_IsInitSDK) InitAction?.Invoke(true);
        else if (Container == null)
        {
            KVLog.Write(Channel, "the game runs outside of it");
            InitAction?.Invoke(false);
        }
        else
        {
            ReadSettings();
            StartContainer(Container, OnInit);
        }
    }

    public override void AddListenerInitSDK(Action<bool> action)
    {
        base.AddListenerInitSDK(action);
        // OnInit has already told its listeners by then, so one that comes late gets its answer
        // here.
        if (m_IsInitSDK) action(true);
    }

    public void SetInt(string key, int value) => Container?.SetInt(key, value);

    public void SetFloat(string key, float value) => Container?.SetFloat(key, value);

    public void SetString(string key, string value) => Container?.SetString(key, value);

    public int GetInt(string key, int fallback) => Container?.GetInt(key, fallback) ?? fallback;

    public float GetFloat(string key, float fallback) => Container?.GetFloat(key, fallback) ?? fallback;

    public string GetString(string key, string fallback) => Container?.GetString(key, fallback) ?? fallback;

    public string GetLoginCode() => m_LoginCode;

    public int GetBannerHeight() => Container?.GetBannerHeight() ?? 0;

    public void DestroyBanner() => Container?.DestroyBanner();

    public void InitShareMenu(string title, string imageUrl, string query) => Container?.InitShareMenu(title, imageUrl, query);

    public void ShareAppMessage(string title, string imageUrl, string query, string path) => Container?.ShareAppMessage(title, imageUrl, query, path);

    public void ShowBanner()
    {
        bool isPossible = HasImplementation && HasBannerAdId;
        if (isPossible) Container!.ShowBanner();
        // Raised in both cases, so the asker hears on 0x500 even if there was no container or no
        // id.
        KorvoSDK.Raise(0x500, isPossible ? KVDText.AdShown : KVDText.AdFailed);
    }

    public void HideBanner()
    {
        if (Container == null) return;
        Container.HideBanner();
        // A hidden banner is reported with the same text as one that could not be shown. Without a
        // container nothing is raised.
        KorvoSDK.Raise(0x500, KVDText.AdFailed);
    }

    /// <summary>
    /// With a container and an id the base does the work; otherwise the failure goes out here on
    /// 0x502. ShowRewardAd follows the same pattern with 0x504.
    /// </summary>
    public override void ShowInterstitialAd()
    {
        if (HasImplementation && HasInterstitialAdId) base.ShowInterstitialAd();
        else KorvoSDK.Raise(0x502, KVDText.AdFailed);
    }

    public override void ShowRewardAd()
    {
        if (HasImplementation && HasRewardAdId) base.ShowRewardAd();
        else KorvoSDK.Raise(0x504, KVDText.AdFailed);
    }

    public override void Pay(string order)
    {
        if (HasImplementation) base.Pay(order);
        else KorvoSDK.Raise(0x601, KVDText.BridgeFailed);
    }

    public override void Login(Action<string>? success, Action<string>? fail)
    {
        if (HasImplementation) base.Login(success, fail);
        else fail?.Invoke(Gone);
    }

    protected abstract void ReadSettings();

    protected abstract void StartContainer(TContainer container, Action<int> done);

    /// <summary>Ids of banner, video and interstitial.</summary>
    protected abstract (string Banner, string Reward, string Interstitial) AdIds();

    protected virtual void OnLogin(string code)
    {
    }

    /// <summary>
    /// Codes 0 and 0x500 start an action and then return the default text, as unknown codes do; the
    /// others return their answer directly. With the video id "r1", 0x503 gives Yes; with an empty
    /// id it gives No.
    /// </summary>
    protected override string Answer(int code, string message)
    {
        switch (code)
        {
            case 0: Init(); break;
            case 0x319: return Platform;
            case 0x500: ShowOrHideBanner(message); break;
            case 0x501: return HasInterstitialAdId ? KVDText.Yes : KVDText.No;
            case 0x503: return HasRewardAdId ? KVDText.Yes : KVDText.No;
            case 0x511: return HasBannerAdId ? KVDText.Yes : KVDText.No;
            case 0x512: return KVUtil.Text(GetBannerHeight());
        }
        return KVDText.Default;
    }

    private void OnInit(int code)
    {
        // Both 0 and 200 count as success. A code such as 1 or -1 ends here, with the ids and
        // m_IsInitSDK left as they were.
        if (code is not (0 or Done))
        {
            KVLog.Write(Channel, "starting failed with ", KVUtil.Text(code));
            InitAction?.Invoke(false);
            return;
        }
        KVLog.Write(Channel, "started, version ", GameVersion());
        // Comes before Login because OnLogin may write into the user data, and a record loaded
        // afterwards could replace that.
        KVDUserData.SetData(GetString(KVDText.UserRecord, ""));
        Login(login =>
        {
            m_LoginCode = login;
            OnLogin(login);
        }, null);
        FollowLifeCycle(Platform);
        (m_BannerAdId, m_RewardAdId, m_InterstitialAdId) = AdIds();
        KVLog.Write(Channel, "advertisements: ", Shown(m_BannerAdId), ", ", Shown(m_InterstitialAdId), ", ", Shown(m_RewardAdId));
        // The Has properties read the fields assigned just above, so the ids must be taken before
        // these three tests.
        if (HasBannerAdId) Container?.PreloadBannerAd(m_BannerAdId);
        if (HasRewardAdId) Container?.PreloadRewardedAd(m_RewardAdId);
        if (HasInterstitialAdId) Container?.PreloadInterstitialAd(m_InterstitialAdId);
        // Set before the listeners run, so that one which calls Init again finds the start
        // finished.
        m_IsInitSDK = true;
        InitAction?.Invoke(true);
    }

    private string Shown(string id) => id.Length > 0 ? id : NoId;

    private void ShowOrHideBanner(string message)
    {
        bool isShown = true;
        if (message.Length > 0)
        {
            // An empty message shows the banner, and so does text that is no JSON object, which is
            // only logged. In an object the show key decides; if it is missing, ShowsByDefault
            // does, so {} shows on Douyin and hides on WeChat.
            if (KVJson.Read<Dictionary<string, string>>(message) is { } request) isShown = request.TryGetValue(KVDText.Show, out string? show) ? show.Equals(KVDText.Yes, StringComparison.OrdinalIgnoreCase) : ShowsByDefault;
            else KVLog.Write(Channel, "no banner request: ", message);
        }
        if (isShown) ShowBanner();
        else HideBanner();
    }
}
