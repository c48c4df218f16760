/*
 * Sends events and revenue to an analytics service and reads its configuration, relays
 * advertisement results from a mediation plug-in, and gives the support desk tags about the
 * player. The setting plugin.firebase decides at each analytics call whether it goes to a plug-in
 * by method name or to the native part by code. On the native path the request sent by Init has to
 * be answered with yes before configuration values can be read; until then GetRemoteConfig returns
 * the default.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Reports to one more analytics service and reads its configuration: through the native part, or through a plug-in where the settings name one.</summary>
public sealed class KVOFirebaseMgr : KVSingleton<KVOFirebaseMgr>
{
    private bool isConfigReady;

    private static bool IsPlugin => KVHost.Settings.plugin.firebase;

    public void Init()
    {
        KVLog.Log_Firebase("starting");
        if (IsPlugin)
        {
            KVUDllInvoke.InvokeMethod(KVDText.PluginClass, KVDText.PluginInit, []);
            return;
        }
        KVUCallback.Instance.AddListener(0x1900, OnInitReply);
        KorvoSDK.Invoke(0x1900);
    }

    public void OnInitReply(string answer)
    {
        KVUCallback.Instance.RemoveListener(0x1900);
        if (answer != KVDText.Yes) return;
        // Must be set before the next line, which reads through GetRemoteConfig and would
        // otherwise get the default.
        isConfigReady = true;
        KVDUserData.GetInstance().kv_firebase_iap_prediction = GetHighPurchase();
    }

    public void LogEvent(string name)
    {
        // The type list names the parameters in the order of the arguments that follow, so both
        // have to change together.
        if (IsPlugin) KVUDllInvoke.InvokeMethod(KVDText.PluginClass, KVDText.PluginEvent, [typeof(string)], name);
        else KorvoSDK.Invoke(0x403, name);
    }

    public void GaFirebaseIapRevenue(string unit, float price)
    {
        // The price is a float here and the type list says so, whereas PostEventSubRenewal passes
        // a double.
        if (IsPlugin) KVUDllInvoke.InvokeMethod(KVDText.PluginClass, KVDText.PluginIap, [typeof(string), typeof(float)], unit, price);
        else KVUInvoke.Send(0x405, new KVTable { { KVDText.UnitName, unit }, { KVDText.UnitPrice, price } });
    }

    /// <summary>The native part reports its advertisements by itself.</summary>
    public void PostEvnetByRevenuePard(string platform, string source, string format, string unit, double value, string currency)
    {
        if (!IsPlugin) return;
        KVUDllInvoke.InvokeMethod(KVDText.PluginClass, KVDText.PluginAd, [typeof(string), typeof(string), typeof(string), typeof(string), typeof(double), typeof(string)],
            platform, source, format, unit, value, currency);
    }

    public void PostEventSubRenewal(string name, double value, string currency)
    {
        // The invariant culture keeps a point as the decimal sign, whatever the language of the
        // device.
        KVLog.Log_Firebase(name, ": ", value.ToString(System.Globalization.CultureInfo.InvariantCulture), " ", currency);
        if (IsPlugin) KVUDllInvoke.InvokeMethod(KVDText.PluginClass, KVDText.PluginRevenue, [typeof(string), typeof(double), typeof(string)], name, value, currency);
        else KVUInvoke.Send(0x1902, new KVTable { { KVDText.RevenueName, name }, { KVDText.RevenueValue, value }, { KVDText.RevenueCurrency, currency } });
    }

    /// <summary>
    /// A null from the plug-in becomes the default. The native part is asked only after OnInitReply
    /// has heard yes.
    /// </summary>
    public string GetRemoteConfig(string key) =>
        IsPlugin ? KVUDllInvoke.InvokeMethod_Return(KVDText.PluginClass, KVDText.PluginConfig, [typeof(string), typeof(string)], key, KVDText.Default) ?? KVDText.Default
        : isConfigReady ? KorvoSDK.Invoke(0x1901, key) : KVDText.Default;

    /// <summary>Whether the player is expected to buy.</summary>
    public int GetHighPurchase() => KVUtil.ParseInt(GetRemoteConfig(KVDText.Prediction));

    /// <summary>The device's address for messages: a secret.</summary>
    public string GetFCM() => IsPlugin ? KVUDllInvoke.InvokeMethod_Return(KVDText.PluginClass, KVDText.PluginToken, []) ?? KVDText.Default : KorvoSDK.Invoke(0x1903);
}

public enum E_KVOMaxADS { splash = 0, ngs = 1, video = 2 }

/// <summary>
/// The names travel as text to whoever listens, "success" for instance, so renaming one changes the
/// message.
/// </summary>
public enum E_KVOAdsType { show = 0, cancel = 1, click = 2, success = 3 }

public delegate void KVOMaxShowAds_Delegate(E_KVOMaxADS kind);

public delegate bool KVOMaxHasAds_Delegate(E_KVOMaxADS kind);

/// <summary>Lets a mediation plug-in speak like the native part.</summary>
public sealed class KVOMaxSDKMgr : KVSingleton<KVOMaxSDKMgr>
{
    /// <summary>
    /// Null until somebody sets it, as is HasAd_Callback.
    /// </summary>
    public KVOMaxShowAds_Delegate? ShowAd_CallBack { get; set; }

    public KVOMaxHasAds_Delegate? HasAd_Callback { get; set; }

    public static void AdSplashCallBack(E_KVOAdsType type) => KorvoSDK.Raise(0x505, type.ToString());

    public static void AdNgsCallBack(E_KVOAdsType type) => KorvoSDK.Raise(0x502, type.ToString());

    public static void AdVideoCallBack(E_KVOAdsType type) => KorvoSDK.Raise(0x504, type.ToString());
}

/// <summary>Tells the support desk whom it is talking to.</summary>
public sealed class KVOAIHelpMgr : KVSingleton<KVOAIHelpMgr>
{
    public static void Init()
    {
        KVDUserData data = KVDUserData.GetInstance();
        // A single purchase is enough to count as a payer. The tags are built from the data as it
        // stands now, so later changes need another call.
        List<string> tags = [data.u_iap_times < 1 ? KVDText.SupportFree : KVDText.SupportPayer, KVDText.SupportLevel + KVUtil.Text(data.u_lv_max)];
        if (data.u_player_email.Length > 0) tags.Add(KVDText.SupportMail + data.u_player_email);
        tags.AddRange(data.m_List_AIHelpTags.Select(tag => tag.key + KVDText.SupportPair + tag.value));
        KorvoSDK.AIHelpTags(tags);
    }
}
