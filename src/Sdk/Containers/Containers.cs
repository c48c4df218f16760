/*
 * Describes what the SDK can ask of a mini-game container and finds the one that the game runs in.
 * A web build puts its implementation into one of three static Instance properties. KVContainers
 * tries them in a fixed order, Wx, Dy, then TT, and the first that reports its environment wins.
 * Requests with a later result answer through callbacks, which KVContainerBridge turns into events
 * raised under the request's code.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>What all mini-game containers can do. A web build brings the implementation of its own; other builds have none.</summary>
public interface IKVContainer
{
    /// <summary>
    /// KVContainerBridge keeps a true answer for good but asks again after a false one, so this can
    /// be called often.
    /// </summary>
    bool InContainerEnv();

    string GameVersion();

    /// <summary>
    /// The bridge wraps both callbacks in its own, so they can be called even where the game passed
    /// null.
    /// </summary>
    void Login(Action<string> success, Action<string> fail);

    /// <summary>
    /// True raises 0x601 with KVDText.Yes, false the same code with KVDText.BridgeFailed, so true
    /// has to mean that the order was paid.
    /// </summary>
    void Pay(string orderId, Action<bool> callback);

    /// <param name="show">The game is seen again.</param>
    /// <param name="hide">It is not seen any more.</param>
    void InitAppLifeCycle(Action show, Action hide);

    /// <summary>
    /// Callers reach the stored values through KVContainers.Store, which is null outside a
    /// container and has to be checked first.
    /// </summary>
    void SetInt(string key, int value);

    void SetFloat(string key, float value);

    void SetString(string key, string value);

    int GetInt(string key, int fallback);

    float GetFloat(string key, float fallback);

    string GetString(string key, string fallback);

    void PreloadRewardedAd(string adUnitId);

    /// <summary>
    /// The answer goes to KVContainers.RaiseAd under 0x504. Each call of the callback raises events
    /// again, so one advertisement should call it once.
    /// </summary>
    void ShowRewardAd(Action<bool> callback);

    void PreloadInterstitialAd(string adUnitId);

    void ShowInterstitialAd(Action<bool> callback);

    void AdDestroy();

    /// <summary>
    /// Request 0x310 ends here for every message but KVDText.LongVibration.
    /// </summary>
    void VibrateShort();

    void VibrateLong();
}

/// <summary>What WeChat and Douyin can do besides.</summary>
public interface IKVShopContainer : IKVContainer
{
    void PreloadBannerAd(string adUnitId);

    void ShowBanner();

    void HideBanner();

    int GetBannerHeight();

    void DestroyBanner();

    void InitShareMenu(string title, string imageUrl, string query);

    void ShareAppMessage(string title, string imageUrl, string query, string path);
}

public interface KVOIWx : IKVShopContainer
{
    /// <summary>
    /// The callback brings a text beside the number, unlike InitSDK of the other two containers.
    /// </summary>
    void InitSDK(Action<int, string> callback);

    void GetUserInfo();

    void RequestPrivacy();

    void OpenPrivacyPolicy();
}

/// <summary>
/// Except for InitSDK, the callbacks declared here may be null, so an implementation has to check
/// before calling one.
/// </summary>
public interface KVOIDy : IKVShopContainer
{
    void InitSDK(Action<int> callback);

    void OpenOfficialGroup(string groupId, Action<bool, string>? callback, string sessionFrom, string extraInfo);

    void CheckUserCustomIdSensitiveWords(string userId, Action<bool, string, bool>? callback);

    void GetUserAvatar(Action<bool, string, string>? callback);

    void SetRankScore(int score, string zoneId, Action<bool, string>? callback);

    void ShowRankList(string rankType, string title, string suffix, string zoneId, Action<bool, string>? callback);

    void CheckDownloadGiftEnable(string giftId, Action<bool, string>? callback);

    void ShowDownloadGift(string giftId, Action<bool, string>? callback);

    void GetDownloadGiftStatus(Action<bool, string>? callback);

    void NavigateToSidebar(Action<bool, string>? callback, string activityId);

    void AddShortcut(Action<bool>? callback);

    void CheckShortcut(Action<bool>? callback);

    void GetShortcutMissionReward(Action<bool>? callback);

    void StartEntranceMission(Action? start, Action? error);

    void GetEntranceMissionReward(Action? success, Action? error);

    bool IsSidebarSupported();

    void OnGoSidebarClick();

    void OnClaimSidebarRewardClick(Action<bool>? callback);

    int GetLaunchOptionsSync();

    void ReportScene();

    void OnFeedStatusChange(Action<string>? changed);

    void CheckFeedSubscribeStatus(Action<bool>? callback);

    void RequestFeedSubscribe(Action<bool>? callback);

    void StoreFeedData(int scene, int status, string contentID, string leftValue, string comparison, string rightValue, Action<bool>? callback);
}

/// <summary>
/// Has no banner or sharing calls. Its own methods have the same signatures as in KVOIDy but no
/// common interface, so a change to one does not reach the other.
/// </summary>
public interface KVOITT : IKVContainer
{
    void InitSDK(Action<int> callback);

    void StartEntranceMission(Action? start, Action? error);

    void GetEntranceMissionReward(Action? success, Action? error);

    void AddShortcut(Action<bool>? callback);

    void GetShortcutMissionReward(Action<bool>? callback);
}

/// <summary>Where a web build registers its implementation.</summary>
public static class KVOWxBridge
{
    /// <summary>
    /// Read anew at each look-up, so an implementation that is registered late counts from then on.
    /// </summary>
    public static KVOIWx? Instance { get; set; }
}

/// <inheritdoc cref="KVOWxBridge"/>
public static class KVODyBridge
{
    public static KVOIDy? Instance { get; set; }
}

/// <inheritdoc cref="KVOWxBridge"/>
public static class KVOTTBridge
{
    /// <summary>
    /// Store tries this one last. Invoke hands over to KVOTikTokMgr without any check, so a request
    /// outside all containers still gets its answer there.
    /// </summary>
    public static KVOITT? Instance { get; set; }
}

/// <summary>Finds the container that the game runs in, if it runs in one.</summary>
public static class KVContainers
{
    /// <summary>Keeps small values there; null outside.</summary>
    public static IKVContainer? Store =>
        KVOWxBridge.Instance != null && KVOWxMgr.Instance.InContainerEnv() ? KVOWxBridge.Instance
        : KVODyBridge.Instance != null && KVODyGameMgr.Instance.InContainerEnv() ? KVODyBridge.Instance
        : KVOTTBridge.Instance != null && KVOTikTokMgr.Instance.InContainerEnv() ? KVOTTBridge.Instance : null;

    /// <summary>Answers requests of a web build in place of the native part.</summary>
    public static string Invoke(int code, string message, string second) =>
        KVOWxMgr.Instance.InContainerEnv() ? KVOWxMgr.Instance.Invoke(code, message, second)
        : KVODyGameMgr.Instance.InContainerEnv() ? KVODyGameMgr.Instance.Invoke(code, message, second)
        : KVOTikTokMgr.Instance.Invoke(code, message, second);

    /// <summary>An advertisement ended: seen, or not.</summary>
    internal static void RaiseAd(int code, bool isSeen)
    {
        // A seen advertisement raises two events under one code, in this order: with 0x504,
        // AdShown and then AdCompleted. An unseen one raises AdFailed alone.
        KorvoSDK.Raise(code, isSeen ? KVDText.AdShown : KVDText.AdFailed);
        if (isSeen) KorvoSDK.Raise(code, KVDText.AdCompleted);
    }
}
