/*
 * Reads the app and advertisement ids for the TikTok, Weixin and Douyin containers from files of
 * the host. Each Init method first checks that the build is for its container, then keeps the
 * model and copies its two app ids into the shared properties. The getters answer from the kept
 * models and give the default text until the matching Init has succeeded.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Ids that the game has in a mini-game container.</summary>
public sealed class KVTiktokModel
{
    /// <summary>
    /// The fields start as empty text, so an id that reading does not set is empty and not null.
    /// </summary>
    public string GameAppId = "", RewardAdId = "", InterstitialAdId = "", QuelboAppId = "";
}

/// <inheritdoc cref="KVTiktokModel"/>
public sealed class KVWeixinModel
{
    public string GameAppId = "", BannerAdId = "", RewardAdId = "", InterstitialAdId = "", QuelboAppId = "";
}

/// <inheritdoc cref="KVTiktokModel"/>
public sealed class KVDouyinModel
{
    public string GameAppId = "", BannerAdId = "", RewardAdId = "", InterstitialAdId = "", QuelboAppId = "";
}

// The ids of mini-game containers, each read when its container starts.
public sealed partial class KVOPStrategy
{
    /// <summary>
    /// Null until the matching file has been read; the getters below rely on that to fall back on
    /// the default text.
    /// </summary>
    private KVTiktokModel? m_KVTiktokModel;
    private KVWeixinModel? m_KVWeixinModel;
    private KVDouyinModel? m_KVDouyinModel;

    /// <summary>How the mini-game analytics know the game; from the container that was read last.</summary>
    public string m_QuelboAppId { get; private set; } = KVDText.Default;

    /// <inheritdoc cref="m_QuelboAppId"/>
    public string m_GameAppId { get; private set; } = KVDText.Default;

    /// <summary>
    /// The model and both shared ids change together or not at all: on another build, or when the
    /// file gives no model, the earlier values stay.
    /// </summary>
    public void InitTiktokConfig()
    {
        if (KorvoSDK.UTGetSDKPlatfrom() != KVDText.Tiktok) KVLog.Log_TikTok("this is another build");
        else if (ReadContainer<KVTiktokModel>(KVLog.LogChannel.TikTok, KVDText.TiktokFile) is { } model)
            (m_KVTiktokModel, m_QuelboAppId, m_GameAppId) = (model, model.QuelboAppId, model.GameAppId);
    }

    public void InitWXConfig()
    {
        if (KorvoSDK.UTGetSDKPlatfrom() != KVDText.Weixin) KVLog.Log_WeiXin("this is another build");
        else if (ReadContainer<KVWeixinModel>(KVLog.LogChannel.WeiXin, KVDText.WeixinFile) is { } model)
            (m_KVWeixinModel, m_QuelboAppId, m_GameAppId) = (model, model.QuelboAppId, model.GameAppId);
    }

    /// <summary>
    /// Two file names are passed, and the second counts only if the first gives no model.
    /// </summary>
    public void InitDYConfig()
    {
        if (!KorvoSDK.UTIsDouyin()) KVLog.Log_Douyin("this is another build");
        else if (ReadContainer<KVDouyinModel>(KVLog.LogChannel.Douyin, KVDText.DouyinFile, KVDText.DouyinFileSecond) is { } model)
            (m_KVDouyinModel, m_QuelboAppId, m_GameAppId) = (model, model.QuelboAppId, model.GameAppId);
    }

    /// <summary>
    /// Comes from TikTok's own model, so it stays the same when another container later replaces
    /// m_GameAppId.
    /// </summary>
    public string TikTokGameAppId() => m_KVTiktokModel?.GameAppId ?? KVDText.Default;

    public string TTRewardAdId() => m_KVTiktokModel?.RewardAdId ?? KVDText.Default;

    public string TTInterstitialAdId() => m_KVTiktokModel?.InterstitialAdId ?? KVDText.Default;

    public string WXBannerAdId() => m_KVWeixinModel?.BannerAdId ?? KVDText.Default;

    public string WXRewardAdId() => m_KVWeixinModel?.RewardAdId ?? KVDText.Default;

    public string WXInterstitialAdId() => m_KVWeixinModel?.InterstitialAdId ?? KVDText.Default;

    public string DYGameAppId() => m_KVDouyinModel?.GameAppId ?? KVDText.Default;

    public string DYBannerAdId() => m_KVDouyinModel?.BannerAdId ?? KVDText.Default;

    public string DYRewardAdId() => m_KVDouyinModel?.RewardAdId ?? KVDText.Default;

    public string DYInterstitialAdId() => m_KVDouyinModel?.InterstitialAdId ?? KVDText.Default;

    private static T? ReadContainer<T>(KVLog.LogChannel channel, params string[] names) where T : class
    {
        // The chain is lazy: names are tried in the order given, and files after the first
        // readable one are not opened. FirstOrDefault runs it once, so the log and the return
        // share one result.
        T? model = names.Select(KVHost.ReadText).Select(text => KVJson.Read<T>(text)).FirstOrDefault(read => read != null);
        // Logs the first name even when a later file gave the model.
        KVLog.Write(channel, names[0], model == null ? " is missing" : " is read");
        return model;
    }
}
