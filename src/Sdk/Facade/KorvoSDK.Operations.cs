using HammerHatch.Platform;

namespace HammerHatch.Sdk.Korvo;

// Everything else that the game or the panel asks for.
public partial class KorvoSDK
{
    /// <summary>Hears the node of the push that opened the program.</summary>
    public static onStrCallback? PushClicked { get; private set; }

    public static void UserPlayerId(string id) => KVDUserData.GetInstance().u_player_id = id;

    /// <summary>Keeps an attribute that the game makes up; all of them go along with each event.</summary>
    public static void UCustomAttr(string key, string value)
    {
        KVDUserData data = KVDUserData.GetInstance();
        Dictionary<string, string> attributes = KVJson.Read<Dictionary<string, string>>(data.u_custom_attr) ?? [];
        attributes[key] = value;
        data.u_custom_attr = KVJson.Write(attributes);
    }

    public static bool UserHasRemoveAds() => KVDUserData.GetInstance() is { u_ad_state: 1 or 2 } or { u_sub_state: > 0 };

    public static bool UserStatusSub() => KVDUserData.GetInstance().u_sub_state > 0;

    /// <summary>Where the player came from, asked once for each key that has an answer.</summary>
    public static string GaAdjustGetAttribution(string key)
    {
        if (!attribution.TryGetValue(key, out string? value) && (value = Invoke(0x413, key)).Length > 0) attribution[key] = value;
        return value;
    }

    public static string GetAdjustId()
    {
        KVDUserData data = KVDUserData.GetInstance();
        if (data.u_adjust_id.Length == 0) data.u_adjust_id = Invoke(0x415);
        return data.u_adjust_id;
    }

    public static void GAAdjustTrackSubsessionStart()
    {
        if (UTIsIOS()) Invoke(0x412);
    }

    public static void GaFirebaseIapRevenue(string unit, float price) => KVOFirebaseMgr.Instance.GaFirebaseIapRevenue(unit, price);

    public static bool PGSIsSignIn() => KVOPGSMgr.IsSignIn();

    public static void PGSSignIn(onBoolCallback callback) => KVOPGSMgr.SignIn(callback);

    public static void PGSShowAchievements(onBoolCallback callback) => KVOPGSMgr.ShowAchievements(callback);

    public static void PGSUnlock(string id, onBoolCallback? callback = null) => KVOPGSMgr.Instance.Unlock(id, callback);

    public static void PGSIncrement(string id, int steps, onBoolCallback? callback = null) => KVOPGSMgr.Instance.Increment(id, steps, callback);

    public static void PGSOmissionAchievement() => KVOPGSMgr.Instance.OmissionAchievement();

    public static void PGSSetAchievement(string type, int increment) => KVOPGSMgr.SetAchievementTotal(type, increment);

    /// <summary>Opens the store's page for ratings.</summary>
    public static bool OPRate() => Invoke(0x205) == KVDText.Yes;

    /// <summary>Asks for a rating inside the game.</summary>
    public static bool OPRateInGame()
    {
        if (UTIsRustore()) KVOPSMgr.Instance.GetOPSItem(KVDText.NodeReview)?.ActionClick();
        Invoke(0x206);
        return true;
    }

    public static void OPOpenPrivacy() => Invoke(0x207);

    /// <summary>Opens a web page. Links come from documents that can be replaced from outside, so nothing else is opened.</summary>
    public static void OPOpenUrl(string link)
    {
        if (SafeAddress.TryPage(link, out Uri? address)) Invoke(0x208, address.AbsoluteUri);
        else KVLog.Log_Warning("no web page: ", link);
    }

    public static string OPStrategyVersion() => KVOPStrategy.Instance.GetVersion() + KVOPStrategy.Instance.GetAbbreviation();

    /// <summary>What pops up on the main screen: new items of the list, and the one that always may.</summary>
    public static List<KVOPSItem> OPSPopMainList(string? parameters = null)
    {
        List<KVOPSItem> items = [.. KVOPSMgr.Instance.GetOPSItemList(KVDText.NodePopList, parameters).Where(item => item.IsFirstShow())];
        if (KVOPSMgr.Instance.GetOPSItem(KVDText.NodePopMain, parameters) is { } always) items.Add(always);
        return items;
    }

    public static int GetLVMode(int level) => KVOPSLvList.GetLvSuffix(level);

    public static int GetParameterPortraitByInt(string name) => KVOPSUserPortrait.Instance.GetUserPortraitByInt(name, false);

    public static float GetParameterPortraitByFloat(string name) => KVOPSUserPortrait.Instance.GetUserPortraitByFloat(name, false);

    public static string? GetParameterPortraitByString(string name) => KVOPSUserPortrait.Instance.GetUserPortraitByStr(name);

    public static void SetUserPortrait(string action) => KVOPSUserPortrait.Instance.SetUserPortraitByFormat(action);

    public static void SetTagByActionBuy(string? id) => KVOPersona.SetOPSTAG(id ?? KVDText.Default, KVDText.TagBought);

    public static void SetTagByActionShowOver(string? id) => KVOPersona.SetOPSTAG(id ?? KVDText.Default, KVDText.TagShown);

    /// <summary>
    /// Redeems a code: it is looked up first, then used. Answers do not say whom they mean, so only the latest caller hears of them: an
    /// impatient player must not get his goods twice.
    /// </summary>
    public static void GameCodeQueryAndActivate(string code, onStrCallback callback)
    {
        KVUCallback.Instance.OnlyOnce(0x1500, _ =>
        {
            KVUCallback.Instance.OnlyOnce(0x1501, callback.Invoke);
            Invoke(0x1501, code);
        });
        Invoke(0x1500, code);
    }

    public static void CloudArchiveUpload(onBoolCallback? callback)
    {
        KVUCallback.Instance.Once(0x2515, answer => callback?.Invoke(answer == KVDText.Yes));
        Invoke(0x2515);
    }

    /// <summary>Opens the support desk at one of its ways in.</summary>
    public static void AIHelpOpenRPA(string process)
    {
        if (string.IsNullOrEmpty(process))
        {
            KVLog.Log_Error("the support desk needs to know where to begin");
            return;
        }
        KVOAIHelpMgr.Init();
        KVUInvoke.Send(0x2400, new KVTable { { KVDText.SupportProcess, process }, { KVDText.SupportMessage, KVDText.Default } });
    }

    public static void AIHelpTags(IEnumerable<string> tags) => Invoke(0x2401, string.Join(KVDText.SupportJoin, tags));

    public static void AIHelpAddTags(string key, string value) => KVDUserData.Set(KVDUserData.GetInstance().m_List_AIHelpTags, key, value);

    public static void AIHelpSetLanguage(string code) => Invoke(0x2402, code);

    public static void PushCheckNotific(onBoolCallback callback) => KVOPushMgr.CheckPermission(callback);

    public static void PushRequestPermission(onStrCallback callback) => KVOPushMgr.RequestPermission(callback);

    public static void PushSend(string node, long start, long interval) => KVOPushMgr.Instance.send(node, start, interval);

    public static void PushCancel(string node) => KVOPushMgr.cancelNodeByGroup(node);

    public static void PushRemoveAll() => KVOPushMgr.cancelAll();

    public static void PushClickEvent(onStrCallback? callback) => PushClicked = callback;

    public static void PushGotoNotification() => Invoke(0x805);

    public static void PushGotoBatieryOp() => Invoke(0x807);

    private static readonly Dictionary<string, string> attribution = new(StringComparer.Ordinal);
}
