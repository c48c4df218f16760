/*
 * Picks the text of a notification in the language of the device. GetLanguage turns the device's
 * tag into a short code, and GetPushListInfo takes the row's text for that code and parses it.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// In which language a notification speaks.
public sealed partial class KVOPushMgr
{
    public static OrderedDictionary<string, string> GetPushListInfo(KVOPSPushModel row)
    {
        // A code without a text of its own, or with an empty one, falls back to INFO.
        string translated = GetLanguage() switch
        {
            "cn" => row.INFO_cn,
            "ru" => row.INFO_ru,
            "tc" => row.INFO_tc,
            "jp" => row.INFO_jp,
            "pt" => row.INFO_pt,
            "fr" => row.INFO_fr,
            "it" => row.INFO_it,
            "es" => row.INFO_es,
            "de" => row.INFO_de,
            _ => "",
        };
        return KVUtil.ParseDic(translated.Length > 0 ? translated : row.INFO);
    }

    /// <summary>The code of the texts' language; the default text for a device that names no region.</summary>
    public static string GetLanguage()
    {
        // In debug mode a chosen code goes before the device's and is used as it stands.
        if (KorvoSDK.UTGetGameDebug() && Data.m_Push_Language is { Length: > 0 } chosen) return chosen;
        string tag = KorvoSDK.UTGetLanguage();
        // Chinese is told apart by region, and Japanese gets the row's "jp"; otherwise the part
        // before the hyphen is the code, so "pt-BR" gives "pt".
        return tag switch
        {
            "zh-CN" or "zh-SG" => "cn",
            "zh-TW" or "zh-HK" or "zh-MO" => "tc",
            "ja-JP" => "jp",
            "in-ID" => "id",
            _ => tag.Contains('-') ? tag.Split('-')[0] : KVDText.Default,
        };
    }
}
