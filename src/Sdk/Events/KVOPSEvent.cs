/*
 * Evaluates the rows of the strategy against the player record and the current event. For each
 * event KVDEvent first runs TrackEvent and, as a later step, ABTest on the same table. TrackEvent
 * lets IsDue check the condition and how often a rule may fire, then Send passes it to its target;
 * Adjust and Firebase entries go back into KVDEvent's queue. Marks of fired rules and chosen
 * variants are kept in KVDUserData. KVOPSLvList stands apart: it is asked for a level and judges
 * by the player alone.
 */
namespace HammerHatch.Sdk;

/// <summary>Runs the rules of the strategy on each reported event: other services hear of it, the record changes, achievements open.</summary>
public sealed class KVOPSEvent : KVSingleton<KVOPSEvent>
{
    public const string TYPE_USER = KVDText.UserType, TYPE_EVENT = KVDText.EventType;
    public const string PLATFORM_ADJUST = KVDText.ToAdjust, PLATFORM_ADJUST_PARAMS = KVDText.ToAdjustParams, PLATFORM_FIREBASE = KVDText.ToFirebase;
    public const string PLATFORM_KORVOSDK = KVDText.ToRecord, PLATFORM_PGS_BASIC = KVDText.ToUnlock, PLATFORM_PGS_SUBSTEP = KVDText.ToSteps;

    private static KVDUserData Data => KVDUserData.GetInstance();

    public void TrackEvent(KVTable table)
    {
        // Rows run in list order, and a row that changes the record does so at once, before the
        // next row is checked.
        foreach (KVOAdjustModel rule in KVOPStrategy.Instance.GetEventList())
        {
            if (rule.TYPE.Length == 0 || rule.PLATFORM.Length == 0) continue;
            // Set before IsDue, so that log lines from checking the condition can carry the rule's
            // id too.
            KVLog.m_AutoEventPrefix = "[" + rule.ID + "] ";
            if (IsDue(rule, table)) Send(rule, table);
        }
        KVLog.m_AutoEventPrefix = "";
    }

    /// <summary>Takes over the marks that an older version kept outside the record.</summary>
    public void DataMigration()
    {
        foreach (KVOAdjustModel rule in KVOPStrategy.Instance.GetEventList())
        {
            if (rule.TYPE.Length == 0 || rule.PLATFORM.Length == 0 || rule.ID.Length == 0) continue;
            if (rule.ONCE == KVDText.Yes)
            {
                // Both spellings of the mark are copied under their own key, which is why IsDue
                // looks for both. OldMark gives an empty text for ids without the old beginning,
                // and that is skipped.
                foreach (string key in new[] { KVDText.OnceMark + rule.ID, OldMark(rule.ID) })
                    if (key.Length > 0 && KVStorage.GetInt(key) == 1) Data.AddEventUploadOnce(key, 1);
            }
            else if (rule.ONCE == KVDText.Day && KVStorage.GetInt(KVDText.DayMark + rule.ID) is not 0 and var date) Data.AddEventUploadOnceDay(KVDText.DayMark + rule.ID, date);
        }
    }

    /// <summary>Whether a row asks about the player or the event, and its condition holds for that.</summary>
    internal static bool Applies(string type, IReadOnlyList<KVOMathModel> conditions, KVTable table) => type switch
    {
        TYPE_USER => KVOPSCondition.Instance.AnalyzingCondition(conditions, null),
        TYPE_EVENT => KVOPSCondition.Instance.AnalyzingCondition(conditions, table),
        _ => false,
    };

    /// <summary>Whether a rule holds and has not had its turn. The turn is noted first, whatever comes of it.</summary>
    private static bool IsDue(KVOAdjustModel rule, KVTable table)
    {
        string once = KVDText.OnceMark + rule.ID, day = KVDText.DayMark + rule.ID;
        switch (rule.ONCE.Trim())
        {
            case KVDText.Yes:
                // The marks are checked before the condition, so a rule that has fired costs no
                // evaluation.
                if (Data.m_EventUploadOnceDics.ContainsKey(once) || (OldMark(rule.ID) is { Length: > 0 } old && Data.m_EventUploadOnceDics.ContainsKey(old))) return false;
                if (!Applies(rule.TYPE, rule.GetConditionDics(), table)) return false;
                // Marked only once the condition holds, so a failed check leaves the rule open for
                // later events. A rule that Send then drops, for example for an empty token, is
                // used up all the same.
                Data.AddEventUploadOnce(once, 1);
                return true;
            case KVDText.No: return Applies(rule.TYPE, rule.GetConditionDics(), table);
            case KVDText.Day:
                int today = KVUTime.GetCurrentDate();
                // A rule without an entry reads as day 0, which differs from today, so it may
                // fire. Afterwards the stored day equals today until the date changes.
                if (Data.m_EventUploadOnceDayDics.GetValueOrDefault(day) == today || !Applies(rule.TYPE, rule.GetConditionDics(), table)) return false;
                Data.AddEventUploadOnceDay(day, today);
                return true;
            // An unknown frequency counts as not due, so a mistyped row stays silent instead of
            // firing on each event.
            default:
                KVLog.Log_Warning("the rule ", rule.ID, " does not say how often: ", rule.ONCE);
                return false;
        }
    }

    private static void Send(KVOAdjustModel rule, KVTable table)
    {
        KVLog.Log_AutoEvent("goes to " + rule.PLATFORM);
        // A platform that matches no case, or one whose token or action is empty, sends nothing
        // and raises no error.
        switch (rule.PLATFORM)
        {
            case PLATFORM_ADJUST when rule.TOKEN.Length > 0: KVDEvent.Instance.Enqueue(KVDEvent.EnumEvent.ADJUST, rule.TOKEN, null); break;
            case PLATFORM_ADJUST_PARAMS: SendWithParameters(rule, table); break;
            case PLATFORM_FIREBASE when rule.TOKEN.Length > 0: KVDEvent.Instance.Enqueue(KVDEvent.EnumEvent.FIREBASE, rule.TOKEN, null); break;
            case PLATFORM_KORVOSDK when rule.ACTION.Length > 0: KVOPSUserPortrait.Instance.SetUserPortraitByFormat(rule.GetActionDics()); break;
            case PLATFORM_PGS_BASIC:
                // An action without a target unlocks at once; with one, IsUnlock must first agree
                // for this rule's id.
                if (!KVUtil.ParseDic(rule.ACTION).ContainsKey(KVDText.Target) || KVOPGSMgr.IsUnlock(rule.ID)) KVOPGSMgr.Instance.Unlock(rule.TOKEN);
                break;
            case PLATFORM_PGS_SUBSTEP:
                if (!KVUtil.ParseDic(rule.ACTION).TryGetValue(KVDText.Step, out string? step)) break;
                // A positive step in the action is used as it is: "5" adds 5. With "0" the number
                // comes from GetSetps instead. Without a step entry nothing is added.
                KVOPGSMgr.Instance.Increment(rule.TOKEN, KVUtil.ParseInt(step) is > 0 and var steps ? steps : KVOPGSMgr.GetSetps(rule.ID));
                break;
        }
    }

    /// <summary>Each parameter is a value of the event or the player; without one of them nothing is sent.</summary>
    private static void SendWithParameters(KVOAdjustModel rule, KVTable table)
    {
        IReadOnlyList<KVOMathModel> terms = rule.GetActionDics();
        if (rule.TOKEN.Length == 0 || terms.Count == 0)
        {
            KVLog.Log_AutoEvent("has nothing to send: " + rule.ACTION);
            return;
        }
        // Collected apart from the event's table, and queued only after each term has found a
        // value, so no partial set goes out.
        var parameters = new KVTable();
        foreach (KVOMathModel term in terms)
        {
            if (KVOPSCondition.GetConditionValue(term.VALUE, table) is not { Length: > 0 } value)
            {
                KVLog.Log_AutoEvent("lacks " + term.KEY);
                return;
            }
            // If two terms share a key, the first value stays; Add would throw here.
            parameters.TryAdd(term.KEY, value);
        }
        KVDEvent.Instance.Enqueue(KVDEvent.EnumEvent.ADJUST_PARAMS, rule.TOKEN, parameters);
    }

    /// <summary>Ids of a certain beginning were once marked without it.</summary>
    private static string OldMark(string id) => id.StartsWith(KVDText.OldIds, StringComparison.Ordinal) ? id[KVDText.OldIds.Length..] : "";
}

/// <summary>Gives the player a variant of each test that he is ready for. It stays with him.</summary>
public sealed class KVOPSABTest : KVSingleton<KVOPSABTest>
{
    public static void ABTest(KVTable table)
    {
        KVDUserData data = KVDUserData.GetInstance();
        foreach (KVOTestListModel test in KVOPStrategy.Instance.GetTestList())
        {
            // A test whose id is already in the record is passed over before its condition is
            // checked, so no second draw can replace the variant.
            if (data.m_ABTestTagList.Exists(known => known.key == test.ID) || !KVOPSEvent.Applies(test.TYPE, test.GetConditionDics(), table)) continue;
            string variant = KVUtil.getWeightItem(test.GetActionDics());
            data.AddABTest(test.ID, variant);
            KVLog.Log_ABTest(test.ID, " is ", variant);
        }
    }
}

/// <summary>Chooses a variant for each level.</summary>
public sealed class KVOPSLvList : KVSingleton<KVOPSLvList>
{
    /// <summary>
    /// Added to the index for log lines only: the first row is logged as row 2.
    /// </summary>
    private const int FirstRow = 2;

    /// <returns>The variant; 1 where no row has another.</returns>
    public static int GetLvSuffix(int level)
    {
        // Switched off again in the finally block, which also covers the early return and a
        // condition that throws.
        KVLog.SetStartDynamicLevel(true);
        try
        {
            // Rows are chosen by the last digit: level 37 gives "7", which matches "3,7" but not
            // "37". Entries are compared exactly, so "3, 7" with a space does not match either.
            string digit = KVUtil.Text(level % 10);
            List<KVOLvModel> rows = KVOPStrategy.Instance.GetLvList();
            // The first row that fits both digit and condition wins, so the order of rows matters.
            // The conditions get no event table.
            for (int i = 0; i < rows.Count; i++)
            {
                KVLog.m_DynamicLevelPrefix = "[row " + KVUtil.Text(i + FirstRow) + "] ";
                if (!rows[i].LVSUFFIX.Split(',').Contains(digit)) KVLog.Log_DynamicLevel("is for " + rows[i].LVSUFFIX, level);
                else if (KVOPSCondition.Instance.AnalyzingCondition(rows[i].CONDITION, null))
                {
                    KVLog.Log_DynamicLevel("gives " + rows[i].MODE, level);
                    return KVUtil.ParseInt(rows[i].MODE);
                }
            }
            return 1;
        }
        finally { KVLog.SetStartDynamicLevel(false); }
    }
}
