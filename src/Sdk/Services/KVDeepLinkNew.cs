/*
 * Splits a deep link's data into keys and values and acts on its type: it stores a custom value or
 * a gift code in the player data, reports an event or only writes to the log. Init has to run
 * first, since it registers the listener through which the data arrives.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Follows the link that brought the player here: "type=gift-value=ABC".</summary>
public sealed class KVDeepLinkNew : KVSingleton<KVDeepLinkNew>
{
    public void Init() => KVUCallback.Instance.AddListener(0x410, OnDeepLinkData);

    /// <summary>The data comes from outside: of a key that stands twice, the first counts.</summary>
    public static Dictionary<string, string> GetDeeplinkParameter(string data)
    {
        var parameters = new Dictionary<string, string>(StringComparer.Ordinal);
        // A piece without '=' is dropped, and text after a second '=' is ignored: "a=b=c" gives b
        // for a.
        foreach (string piece in data.Split('-'))
            if (piece.Split('=') is [var key, var value, ..]) parameters.TryAdd(key, value);
        return parameters;
    }

    public void OnDeepLinkData(string data)
    {
        KVLog.Log_DeepLink(data);
        Dictionary<string, string> parameters = GetDeeplinkParameter(data);
        if (!parameters.TryGetValue(KVDText.LinkType, out string? type) || !parameters.TryGetValue(KVDText.LinkValue, out string? value)) return;
        switch (type)
        {
            case KVDText.LinkCustom:
                KVDUserData.GetInstance().m_DLCustomValue = value;
                // Raised after the value is stored, so a listener to 0x414 finds it in the player
                // data.
                KorvoSDK.Raise(0x414, value);
                break;
            case KVDText.LinkGift: KVDUserData.GetInstance().m_GiftCode = value; break;
            case KVDText.LinkEvent: KVDEvent.Instance.onEventOn(new KVTable { { KVDText.CustomName, KVDText.LinkEventName }, { KVDText.CustomValue, data } }); break;
            case KVDText.LinkOpen: KVLog.Log_DeepLink("opened by ", value); break;
        }
    }
}
