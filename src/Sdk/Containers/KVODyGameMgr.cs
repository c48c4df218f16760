/*
 * Joins the game to the Douyin container: it gives the base class the texts, settings and
 * advertisement ids that its start needs, and passes further requests on to the container. Many
 * requests go through Or, which asks the container or, where there is none, answers the callback
 * at once with a failure. The others use a null check and then do nothing or return a plain
 * default. Init of the base calls ReadSettings first, and AdIds later reads the m_Config that it
 * filled.
 */
namespace HammerHatch.Sdk;

/// <summary>The game inside Douyin.</summary>
public sealed class KVODyGameMgr : KVShopContainerBridge<KVODyGameMgr, KVOIDy>
{
    /// <summary>
    /// Serves as the answer to a sign-in, through Gone, and as the text beside a false flag in many
    /// requests below, so a missing container reads the same in both.
    /// </summary>
    private const string None = KVDText.DouyinGone;

    public sealed class ContainerConfig
    {
        /// <summary>
        /// Public fields, because KVJson fills fields by their names. They start empty, so an id
        /// that the resource leaves out stays an empty text and not null.
        /// </summary>
        public string GameAppId = "", BannerAdId = "", RewardAdId = "", InterstitialAdId = "";
    }

    /// <summary>
    /// Null until ReadSettings has run, which AdIds allows for. LoadConfigAsset does not set it but
    /// hands its result to the caller.
    /// </summary>
    private ContainerConfig? m_Config;

    protected override KVOIDy? Container => KVODyBridge.Instance;

    protected override KVLog.LogChannel Channel => KVLog.LogChannel.Douyin;

    protected override string Platform => KVDText.Douyin;

    protected override string Gone => None;

    protected override string NoId => KVDText.DouyinNoId;

    /// <summary>
    /// A banner request that is readable but lacks the show key therefore shows the banner.
    /// </summary>
    protected override bool ShowsByDefault => true;

    /// <summary>Reads a configuration that lies in a text resource; null where there is none.</summary>
    public static ContainerConfig? LoadConfigAsset(string name)
    {
        // A missing resource needs no test of its own: ReadText gives null, Read turns null or
        // blank text into null, and that null reaches both the log line and the caller.
        ContainerConfig? config = KVJson.Read<ContainerConfig>(KVHost.ReadText(name));
        KVLog.Log_Douyin(name, config == null ? " holds no configuration" : " is read");
        return config;
    }

    public void OpenOfficialGroup(string groupId, Action<bool, string>? callback, string sessionFrom, string extraInfo) =>
        Or(container => container.OpenOfficialGroup(groupId, callback, sessionFrom, extraInfo), () => callback?.Invoke(false, None));

    /// <summary>
    /// Without a container the callback gets the same userId back with both flags false, so the
    /// caller can still tell which id was asked about.
    /// </summary>
    public void CheckUserCustomIdSensitiveWords(string userId, Action<bool, string, bool>? callback) =>
        Or(container => container.CheckUserCustomIdSensitiveWords(userId, callback), () => callback?.Invoke(false, userId, false));

    public void GetUserAvatar(Action<bool, string, string>? callback) => Or(container => container.GetUserAvatar(callback), () => callback?.Invoke(false, KVDText.Default, KVDText.Default));

    public void SetRankScore(int score, string zoneId, Action<bool, string>? callback) => Or(container => container.SetRankScore(score, zoneId, callback), () => callback?.Invoke(false, None));

    public void ShowRankList(string rankType, string title, string suffix, string zoneId, Action<bool, string>? callback) =>
        Or(container => container.ShowRankList(rankType, title, suffix, zoneId, callback), () => callback?.Invoke(false, None));

    public void CheckDownloadGiftEnable(string giftId, Action<bool, string>? callback) => Or(container => container.CheckDownloadGiftEnable(giftId, callback), () => callback?.Invoke(false, None));

    public void ShowDownloadGift(string giftId, Action<bool, string>? callback) => Or(container => container.ShowDownloadGift(giftId, callback), () => callback?.Invoke(false, None));

    public void GetDownloadGiftStatus(Action<bool, string>? callback) => Or(container => container.GetDownloadGiftStatus(callback), () => callback?.Invoke(false, None));

    public void NavigateToSidebar(Action<bool, string>? callback, string activityId) => Or(container => container.NavigateToSidebar(callback, activityId), () => callback?.Invoke(false, None));

    public void AddShortcut(Action<bool>? callback) => Or(container => container.AddShortcut(callback), () => callback?.Invoke(false));

    public void CheckShortcut(Action<bool>? callback) => Or(container => container.CheckShortcut(callback), () => callback?.Invoke(false));

    public void GetShortcutMissionReward(Action<bool>? callback) => Or(container => container.GetShortcutMissionReward(callback), () => callback?.Invoke(false));

    /// <summary>
    /// The error action doubles as the answer without a container; start is then not called.
    /// </summary>
    public void StartEntranceMission(Action? start, Action? error) => Or(container => container.StartEntranceMission(start, error), error);

    public void GetEntranceMissionReward(Action? success, Action? error) => Or(container => container.GetEntranceMissionReward(success, error), error);

    public bool IsSidebarSupported() => Container?.IsSidebarSupported() ?? false;

    public void OnGoSidebarClick() => Container?.OnGoSidebarClick();

    public void OnClaimSidebarRewardClick(Action<bool>? callback) => Container?.OnClaimSidebarRewardClick(callback);

    /// <summary>
    /// Gives 0 without a container, which a caller cannot tell from a 0 that the container
    /// returned.
    /// </summary>
    public int GetLaunchOptionsSync() => Container?.GetLaunchOptionsSync() ?? 0;

    public void ReportScene() => Container?.ReportScene();

    /// <summary>
    /// Without a container, changed runs once with the default text, before this method returns.
    /// </summary>
    public void OnFeedStatusChange(Action<string>? changed) => Or(container => container.OnFeedStatusChange(changed), () => changed?.Invoke(KVDText.Default));

    public void CheckFeedSubscribeStatus(Action<bool>? callback) => Or(container => container.CheckFeedSubscribeStatus(callback), () => callback?.Invoke(false));

    public void RequestFeedSubscribe(Action<bool>? callback) => Or(container => container.RequestFeedSubscribe(callback), () => callback?.Invoke(false));

    public void StoreFeedData(int scene, int status, string contentID, string leftValue, string comparison, string rightValue, Action<bool>? callback) =>
        Container?.StoreFeedData(scene, status, contentID, leftValue, comparison, rightValue, callback);

    protected override void ReadSettings()
    {
        KVOPStrategy strategy = KVOPStrategy.Instance;
        strategy.InitDYConfig();
        // Takes the ids as they are now, after InitDYConfig; AdIds gives these until the next
        // ReadSettings makes a new object.
        m_Config = new ContainerConfig
        {
            GameAppId = strategy.DYGameAppId(), BannerAdId = strategy.DYBannerAdId(), RewardAdId = strategy.DYRewardAdId(), InterstitialAdId = strategy.DYInterstitialAdId(),
        };
        KVLog.Log_Douyin("game ", m_Config.GameAppId);
    }

    protected override void StartContainer(KVOIDy container, Action<int> done) => container.InitSDK(done);

    /// <summary>
    /// The order banner, video, interstitial matters: OnInit of the base unpacks the three texts by
    /// position, and swapped ids would still compile.
    /// </summary>
    protected override (string, string, string) AdIds() =>
        m_Config is { } config ? (config.BannerAdId, config.RewardAdId, config.InterstitialAdId) : (KVDText.Default, KVDText.Default, KVDText.Default);

    /// <summary>
    /// Runs when the sign-in begun in OnInit has answered. By then the stored record has been set,
    /// so the new code replaces the stored one in the field that KVOTikTokMgr.GetOpenId also reads.
    /// </summary>
    protected override void OnLogin(string code) => KVDUserData.GetInstance().m_TT_Openid = code;

    /// <summary>
    /// Runs either ask or without, never both. For example, SetRankScore(120, "z", f) hands f to
    /// the container if there is one; if not, f(false, None) runs before the call returns.
    /// </summary>
    private void Or(Action<KVOIDy> ask, Action? without)
    {
        if (Container != null) ask(Container);
        else without?.Invoke();
    }
}
