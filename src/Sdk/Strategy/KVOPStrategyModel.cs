using System.Text.Json;

namespace HammerHatch.Sdk;

/// <summary>The strategy document: which offer or advertisement comes when. Its rows' fields are its keys.</summary>
public sealed class KVOPStrategyModel
{
    public List<KVOTokenList> TOKENLIST = [];
    public List<KVOIapModel> IAPLIST = [];
    public List<KVOPSPushModel> PUSHLIST = [];
    public List<KVOLvModel> LVLIST = [];
    public List<KVOAdjustModel> EVENTLIST = [];
    public List<KVOTestListModel> TESTLIST = [];
    public List<KVOPSItemModel> OPSITEMLIST = [];
    public List<KVOPSNodeModel> OPSNODE = [];
    public List<KVOPSVersionModel> VERSION = [];
    public List<KVOPSAdjustModel> AJLIST = [];

    /// <summary>The document in a text; null for anything that is none, such as "{}" or a page that asks for a password.</summary>
    public static KVOPStrategyModel? Read(string? text) =>
        KVJson.Read<KVOPStrategyModel>(text, static root => root.EnumerateObject().Any(entry => entry.Value.ValueKind == JsonValueKind.Array && typeof(KVOPStrategyModel).GetField(entry.Name) != null));
}

/// <summary>A place of the game that asks what to serve.</summary>
public sealed class KVOPSNodeModel
{
    public string NODE = "", NODE_PARAMS = "", CONDITION = "", CALCULATION = "", STRATEGY = "";

    private IReadOnlyList<KVOMathModel>? conditions;
    private OrderedDictionary<string, string>? calculation, strategy;

    public IReadOnlyList<KVOMathModel> GetConditionDics() => conditions ??= KVUtil.Instance.ParseMathDic(CONDITION);

    public OrderedDictionary<string, string> GetCalculationDics() => calculation ??= KVUtil.ParseDic(CALCULATION);

    public OrderedDictionary<string, string> GetStrategyDics() => strategy ??= KVUtil.ParseDic(STRATEGY);

    public KVOPSNodeModel CopyFor(string node) => new() { NODE = node, NODE_PARAMS = NODE_PARAMS, CONDITION = CONDITION, CALCULATION = CALCULATION, STRATEGY = STRATEGY };
}

/// <summary>Something that a node can serve.</summary>
public sealed class KVOPSItemModel
{
    private const int Unlimited = 99999999;

    public string NODE = "", ID = "", TAG = "", CONDITION = "", ACTION = "", PRICE = "", INFO = "", ITEM = "", GROUP = "", OPS_OPEN_TIME = "", OPS_CLOSE_TIME = "", OPS_DURATION = "";
    public string LOOP_CD = "", IS_LOOP = "", IS_CLOSE_BY_ACTION = "", IS_FILTER = "", TIMES_ACTION = "", TIMES_SHOW = "", TIME_ZONE = "";

    /// <summary>Whether its window follows the device's zone, not universal time.</summary>
    public bool IsLocalZone => TIME_ZONE != KVDText.Utc;

    /// <summary>Length of a window in seconds; 0 for none.</summary>
    public long Ops_Duration => Math.Abs((long)KVUtil.ParseInt(OPS_DURATION));

    /// <summary>Whether the window waits until the game starts it.</summary>
    public bool IsPauseDuration => KVUtil.ParseInt(OPS_DURATION) < 0;

    /// <summary>Rest after a window in seconds.</summary>
    public long Loop_Cd => Math.Abs((long)KVUtil.ParseInt(LOOP_CD));

    /// <summary>Whether the rest waits until the game closes the window.</summary>
    public bool IsPauseLoopCD => KVUtil.ParseInt(LOOP_CD) < 0;

    public bool IsLoop => IS_LOOP != KVDText.No;

    public bool IsCloseByAction => IS_CLOSE_BY_ACTION != KVDText.No;

    public bool IsFilter => IS_FILTER != KVDText.No;

    public int TimesShow => TIMES_SHOW.Length == 0 ? Unlimited : KVUtil.ParseInt(TIMES_SHOW);

    public int TimesAction => TIMES_ACTION.Length == 0 ? Unlimited : KVUtil.ParseInt(TIMES_ACTION);

    /// <summary>Interstitials and banners, which nobody sees who has paid for that.</summary>
    public bool IsUnaskedAd => ACTION is nameof(KVCOPSStyle.ngs) or nameof(KVCOPSStyle.banner);
}

/// <summary>What a click on an item does.</summary>
public enum KVCOPSStyle
{
    inApp = 0, inAppUnConsume, subscription, proContrastive, proList, loadAds, loadRuReview, video, ngs, ngs_video, banner, native, selfPromtion, opsEvent, rateInGame,
    rateGame, localPush, giftCode, adjMopub, adjPublisher,
}

/// <summary>Limits and ways of a node.</summary>
public enum KVCOPSCalculation { maxTimes = 0, cdSeconds, glPart, initTimes, hitGapTimes, defaultFill }

/// <summary>A notification.</summary>
public sealed class KVOPSPushModel
{
    public string NODE = "";
    public int ID;
    public string GROUP = "", ABANDON = "", AUTO = "", CONDITION = "", REPEATING = "", TIME_ZONE = "", LOOP = "";
    public bool isSend;
    public string INFO = "", INFO_cn = "", INFO_ru = "", INFO_tc = "", INFO_jp = "", INFO_pt = "", INFO_fr = "", INFO_it = "", INFO_es = "", INFO_de = "";
}

/// <summary>Which variant of a level comes, by the last digit of its number.</summary>
public sealed class KVOLvModel
{
    public string LVSUFFIX = "", CONDITION = "", MODE = "";
}

/// <summary>What else happens when an event is reported.</summary>
public sealed class KVOAdjustModel
{
    public string ID = "", TYPE = "", ONCE = "", CONDITION = "", PLATFORM = "", TOKEN = "", ACTION = "";

    private IReadOnlyList<KVOMathModel>? conditions, actions;

    public IReadOnlyList<KVOMathModel> GetConditionDics() => conditions ??= KVUtil.Instance.ParseMathDic(CONDITION);

    public IReadOnlyList<KVOMathModel> GetActionDics() => actions ??= KVUtil.Instance.ParseMathDic(ACTION);
}

/// <summary>A test that gives each player one of its variants.</summary>
public sealed class KVOTestListModel
{
    public string ID = "", TYPE = "", CONDITION = "", ACTION = "";

    private IReadOnlyList<KVOMathModel>? conditions;
    private OrderedDictionary<string, string>? actions;

    public IReadOnlyList<KVOMathModel> GetConditionDics() => conditions ??= KVUtil.Instance.ParseMathDic(CONDITION);

    public OrderedDictionary<string, string> GetActionDics() => actions ??= KVUtil.ParseDic(ACTION);
}

/// <summary>Something that a store sells, with its name in each store.</summary>
public sealed class KVOIapModel
{
    public string TYPE = "", PRICE = "", ANDROID = "", AMAZON = "", IOS = "", DT = "", TIKTOK = "", RUSTORE = "", WINDOWS = "", RESTORE_ITEM = "";
}

public sealed class KVOPSVersionModel
{
    public string info = "", gameName = "", abbreviation = "";
}

/// <summary>An event of the attribution service, with its name there for each store.</summary>
public sealed class KVOPSAdjustModel
{
    public string NAME = "", TOKEN_ANDROID = "", TOKEN_IOS = "", TOKEN_AMAZON = "", TOKEN_RUSTORE = "";
}

public sealed class KVOTokenList
{
    public string ID = "", ANDROID = "", AMAZON = "", IOS = "", DT = "", RUSTORE = "";
}
