/*
 * Joins the game to the WeChat container: the base runs the start, the banners and the
 * advertisements, and this class supplies texts, settings and ids.
 */
namespace HammerHatch.Sdk;

/// <summary>The game inside WeChat.</summary>
public sealed class KVOWxMgr : KVShopContainerBridge<KVOWxMgr, KVOIWx>
{
    protected override KVOIWx? Container => KVOWxBridge.Instance;

    protected override KVLog.LogChannel Channel => KVLog.LogChannel.WeiXin;

    protected override string Platform => KVDText.Weixin;

    protected override string Gone => KVDText.WeixinGone;

    protected override string NoId => KVDText.WeixinNoId;

    /// <summary>
    /// A banner request without the show key hides the banner here.
    /// </summary>
    protected override bool ShowsByDefault => false;

    public void GetUserInfo() => Container?.GetUserInfo();

    public void RequestPrivacy() => Container?.RequestPrivacy();

    public void OpenPrivacyPolicy() => Container?.OpenPrivacyPolicy();

    protected override void ReadSettings() => KVOPStrategy.Instance.InitWXConfig();

    /// <summary>
    /// InitSDK answers with two values, but OnInit judges by the code alone, so the second is
    /// dropped.
    /// </summary>
    protected override void StartContainer(KVOIWx container, Action<int> done) => container.InitSDK((code, _) => done(code));

    protected override (string, string, string) AdIds() => (KVOPStrategy.Instance.WXBannerAdId(), KVOPStrategy.Instance.WXRewardAdId(), KVOPStrategy.Instance.WXInterstitialAdId());
}
