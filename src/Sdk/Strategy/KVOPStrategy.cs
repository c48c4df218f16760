/*
 * Loads the strategy document once a run and serves its rows to the rest of the SDK. Init reads
 * the shipped text, ReadShipped decrypts and parses it, Newest swaps in an online document
 * published for the same version, and Use stores the result with its node rows split by name. If
 * there is a document, the price floors for the player's country are then sent to the
 * advertisement part. The getters read the stored model, so before Init or Use they give empty
 * lists and default texts.
 */
using System.Security.Cryptography;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Holds the strategy document of this run and answers who asks for its rows. Without a document there are no rows.</summary>
public sealed partial class KVOPStrategy : KVSingleton<KVOPStrategy>
{
    /// <summary>
    /// Null means that there is no document; the getters turn that into empty answers, so callers
    /// need no check of their own.
    /// </summary>
    private KVOPStrategyModel? m_KVOPStrategyModel;
    /// <summary>
    /// Use sets this too, so a document handed over before Init keeps Init from loading the shipped
    /// one.
    /// </summary>
    private bool m_IsInit;

    /// <summary>Which set of price floors was sent last.</summary>
    public string m_MultiAdUnitsVersion { get; private set; } = KVDText.Default;

    /// <summary>Reads the document that the game ships with, and the newer one that the publisher may have put online. Once a run.</summary>
    public void Init()
    {
        if (m_IsInit) return;
        // Set before any reading, so a missing or unreadable document is not tried again by a
        // later Init.
        m_IsInit = true;
        string name = KVDText.StrategyFile + KorvoSDK.UTGetSDKPlatfrom();
        if (KVHost.ReadText(name) is not { Length: > 0 } text)
        {
            KVLog.Log_Error("there is no strategy ", name);
            return;
        }
        // The shipped document must be read first, because its version names the online entry to
        // look for.
        Use(Newest(ReadShipped(name, text)));
        if (m_KVOPStrategyModel != null) SendAdUnitFloors();
    }

    /// <summary>Takes a document over, for tools and tests.</summary>
    public void Use(KVOPStrategyModel? model)
    {
        m_IsInit = true;
        m_KVOPStrategyModel = model;
        // Changes the given model itself: rows without a node are dropped and shared rows split,
        // with the order kept. Order matters because Resolve takes the first row that applies;
        // rows for "a,b" and then "a" become a, b, a.
        if (model != null) model.OPSNODE = [.. model.OPSNODE.Where(row => row.NODE.Length > 0).SelectMany(Single)];
    }

    /// <summary>
    /// With a document this is its own list, so changes to it reach later callers; without one each
    /// call gives a new empty list.
    /// </summary>
    public List<KVOPSNodeModel> GetNode() => m_KVOPStrategyModel?.OPSNODE ?? [];

    public List<KVOPSItemModel> GetItemList() => m_KVOPStrategyModel?.OPSITEMLIST ?? [];

    public List<KVOIapModel> GetIAPList() => m_KVOPStrategyModel?.IAPLIST ?? [];

    public List<KVOPSPushModel> GetPushList() => m_KVOPStrategyModel?.PUSHLIST ?? [];

    public List<KVOTestListModel> GetTestList() => m_KVOPStrategyModel?.TESTLIST ?? [];

    public List<KVOAdjustModel> GetEventList() => m_KVOPStrategyModel?.EVENTLIST ?? [];

    public List<KVOLvModel> GetLvList() => m_KVOPStrategyModel?.LVLIST ?? [];

    public List<KVOTokenList> GetTokenList() => m_KVOPStrategyModel?.TOKENLIST ?? [];

    public List<KVOPSAdjustModel> GetAdjustList() => m_KVOPStrategyModel?.AJLIST ?? [];

    public string GetVersion() => Version?.info ?? KVDText.Default;

    public string GetGameName() => Version?.gameName ?? KVDText.Default;

    public string GetAbbreviation() => Version?.abbreviation ?? KVDText.Default;

    /// <summary>The first row of a node, whatever its conditions.</summary>
    public KVOPSNodeModel? GetOPSNodeByName(string name) => GetNode().Find(row => row.NODE == name);

    /// <summary>The first row of an item whose condition holds.</summary>
    public KVOPSItemModel? GetOPSItemByName(string id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        bool isKnown = false;
        // An item may have several rows with different conditions, and the first that holds wins.
        // Null can therefore mean an unknown id or one whose conditions all fail; just the unknown
        // id is logged.
        foreach (KVOPSItemModel row in GetItemList())
        {
            if (row.ID != id) continue;
            isKnown = true;
            if (KVOPSCondition.Instance.AnalyzingCondition(row.CONDITION, null)) return row;
        }
        if (!isKnown) KVLog.Log_Warning("there is no item ", id);
        return null;
    }

    /// <summary>The first row of an item, whatever its conditions.</summary>
    public KVOPSItemModel? GetOPSItemByName_2(string id) => string.IsNullOrEmpty(id) ? null : GetItemList().Find(row => row.ID == id);

    /// <summary>
    /// The row's ID is turned into text for the comparison, as the caller passes text.
    /// </summary>
    public KVOPSPushModel? GetPushModelByID(string id) => string.IsNullOrEmpty(id) ? null : GetPushList().Find(row => KVUtil.Text(row.ID) == id);

    public KVOPSPushModel? GetPushModelByNode(string node) => string.IsNullOrEmpty(node) ? null : GetPushList().Find(row => row.NODE == node);

    /// <summary>
    /// Only the first entry counts; null without a document or with an empty list.
    /// </summary>
    private KVOPSVersionModel? Version => m_KVOPStrategyModel?.VERSION.FirstOrDefault();

    private static KVOPStrategyModel? ReadShipped(string name, string text)
    {
        // Stays null when decryption fails, which keeps the second log entry below from reporting
        // the same failure again.
        string? plain = null;
        // Trim drops white space around the text, such as a line break at the end of the file.
        // Exceptions other than these two kinds go on to the caller of Init.
        try { plain = KVUtil.Decrypt(text.Trim(), KVHost.Settings.strategyKey); }
        catch (Exception exception) when (exception is FormatException or CryptographicException) { KVLog.Log_Error("the strategy ", name, " cannot be unlocked: ", exception.Message); }
        KVOPStrategyModel? model = KVOPStrategyModel.Read(plain);
        if (model == null && plain != null) KVLog.Log_Error("the strategy ", name, " is no document");
        return model;
    }

    /// <summary>The document that stands online under the version of ours, if it is one; else ours.</summary>
    private static KVOPStrategyModel? Newest(KVOPStrategyModel? shipped)
    {
        if (shipped?.VERSION.FirstOrDefault() is not { } version)
        {
            KVLog.Log_Strategy("the strategy has no version");
            return shipped;
        }
        if (version.info.Length == 0)
        {
            KVLog.Log_Strategy("strategy of ", version.gameName, " ", version.abbreviation);
            return shipped;
        }
        // The entry is named by the shipped version, so each version finds its own online document
        // and one published for another version is not picked up.
        string online = KVUInvoke.GetOnlineConfig(KVDText.StrategyEntry + version.info);
        if (online.Length == 0)
        {
            KVLog.Log_Strategy("strategy ", version.info);
            return shipped;
        }
        // The online text goes straight to Read with no decryption, so it has to be published as a
        // plain document. If it cannot be read, the shipped one stays in use.
        if (KVOPStrategyModel.Read(online) is { } newer) return newer;
        KVLog.Log_Error("the strategy online under ", version.info, " is no document; ours stays");
        return shipped;
    }

    /// <summary>A row that names several nodes becomes one for each.</summary>
    private static IEnumerable<KVOPSNodeModel> Single(KVOPSNodeModel row) => row.NODE.Contains(KVDText.Separator) ? row.NODE.Split(',').Select(row.CopyFor) : [row];

    /// <summary>
    /// Runs after Use and needs three things: an online entry, a model with both bidding and
    /// version, and a country code. If any is missing, nothing is sent and m_MultiAdUnitsVersion
    /// keeps its value.
    /// </summary>
    private void SendAdUnitFloors()
    {
        string online = KVUInvoke.GetOnlineConfig(KVDConstant.GetMaxMulitAdUnits());
        if (online.Length == 0)
        {
            KVLog.Log_Ads("there are no price floors");
            return;
        }
        if (KVJson.Read<KVMAdUnitsModel>(online) is not { bidding: not null, version: { } versions } model) return;
        string country = KorvoSDK.UTGetOnlineCountryCode();
        if (country.Length == 0)
        {
            KVLog.Log_Ads("price floors need a country, and there is none");
            return;
        }
        // The first version entry names the set; FloorVersion stands in when the list is empty or
        // its first entry has no info.
        m_MultiAdUnitsVersion = versions.FirstOrDefault()?.info ?? KVDText.FloorVersion;
        KVTable[] floors = [.. AdFloors.For(model, country)];
        KVLog.Log_Ads("price floors ", m_MultiAdUnitsVersion, " for ", country, ": ", KVUtil.Text(floors.Length));
        // The call is made even when the country has no floors, with the default text in place of
        // the table.
        KorvoSDK.AdMaxMultiAdUnits(floors.Length == 0 ? KVDText.Default : KVUtil.GetJsonByHashtable(new KVTable
        {
            { KVDText.FloorList, floors }, { KVDText.FloorCountry, country }, { KVDText.FloorVersionKey, m_MultiAdUnitsVersion },
        }));
    }
}
