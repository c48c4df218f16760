/*
 * Gives conditions a value for a name and writes changes back into the player's record. Reading
 * whole numbers tries the table of measures, then event counts, then user properties and last a
 * field of KVDUserData found by reflection; the float and text readers have shorter paths of their
 * own. Writing takes parsed terms one by one, sends the two list fields to the record's list
 * methods and lets Changed work out the new value of other fields from their present type. All of
 * it works on the one record that KVDUserData.GetInstance returns.
 */
using System.Reflection;
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Answers what conditions ask about the player, by name: measures worked out here, else the fields of the record.</summary>
public sealed class KVOPSUserPortrait : KVSingleton<KVOPSUserPortrait>
{
    /// <summary>
    /// Lets a caller tell a name that nothing knows from a measure that is truly 0.
    /// </summary>
    private const int Unknown = -999;

    /// <summary>
    /// Each entry is worked out anew whenever it is asked, so Roll can differ between two questions
    /// in the same condition. Names must match exactly, case included, and an entry here hides a
    /// count, property or field of the same name.
    /// </summary>
    private static readonly Dictionary<string, Func<KVDUserData, int>> Measures = new(StringComparer.Ordinal)
    {
        [KVDText.TodayPurchases] = data => data.GetTodayIapTimes(),
        [KVDText.TodayStarts] = data => data.GetTodayStartTimes(),
        [KVDText.TodayWins] = data => data.GetTodayPlayTimes(),
        [KVDText.TodayInterstitials] = data => data.GetTodayNgsTimes(),
        [KVDText.TodayVideos] = data => data.GetTodayVideoTimes(),
        [KVDText.TodayMinutes] = data => data.GetTodayOnlineTime(),
        [KVDText.Days] = data => data.GetDay(),
        [KVDText.OpenDays] = data => data.GetDayN(),
        [KVDText.Cohort] = data => data.GetCohort(),
        [KVDText.Rfm] = data => data.GetRFM(),
        [KVDText.Recency] = data => data.GetCurrentRecency(),
        [KVDText.Frequency] = data => data.GetCurrentFrequency(),
        [KVDText.Starts3] = data => data.u_lv_times_start_d3,
        [KVDText.Starts7] = data => data.u_lv_times_start_d7,
        [KVDText.Wins3] = data => data.u_lv_times_complete_d3,
        [KVDText.Wins7] = data => data.u_lv_times_complete_d7,
        [KVDText.Percent3] = data => Percent(data.u_lv_times_complete_d3, data.u_lv_times_start_d3),
        [KVDText.Percent7] = data => Percent(data.u_lv_times_complete_d7, data.u_lv_times_start_d7),
        [KVDText.SinceInterstitial] = _ => KVOPersona.GetGapNgs(),
        [KVDText.SinceVideo] = _ => KVOPersona.GetGapVideo(),
        [KVDText.SinceStart] = data => (int)(KVUTime.GetTimestampToUTC() - data.m_Long_StartTimes),
        [KVDText.InterstitialEcpm] = _ => KVUInvoke._AdNgsECPM(),
        [KVDText.VideoEcpm] = _ => KVUInvoke._AdVideoECPM(),
        [KVDText.VideoReady] = _ => KorvoSDK.AdIsVideo(KVDText.Default) ? 1 : 0,
        [KVDText.Weekday] = _ => KVUNetworkTime.GetWeek(KVUTime.Instance.GetLocalTime()),
        [KVDText.Hour] = _ => KVUNetworkTime.GetHour(KVUTime.Instance.GetLocalTime()),
        [KVDText.WeekLocal] = _ => KVUNetworkTime.GetOnWeekOfYear(KVUTime.Instance.GetLocalTime()),
        [KVDText.WeekUtc] = _ => KVUNetworkTime.GetOnWeekOfYear(KVUTime.Instance.GetUTCTime()),
        [KVDText.VersionCode] = _ => KVUtil.ParseInt(KorvoSDK.UTGetVersionCode().Trim()),
        [KVDText.Roll] = _ => KVUtil.GetRandomRange(1, 100),
    };

    /// <param name="isCheck">Gives -999 instead of 0 for a name that nothing knows.</param>
    public int GetUserPortraitByInt(string name, bool isCheck)
    {
        int none = isCheck ? Unknown : 0;
        if (string.IsNullOrEmpty(name)) return none;
        KVDUserData data = KVDUserData.GetInstance();
        // A measure is returned as it is, so a 0 from here stays 0 even when isCheck is set.
        if (Measures.TryGetValue(name, out Func<KVDUserData, int>? measure)) return measure(data);
        // Only a count above 0 settles the answer; otherwise the search goes on to the properties
        // and then the record, as it does for a property of 0 or less.
        if (KVDEvent.GetResLastCount(name) is > 0 and var count) return count;
        if (KVUInvoke.OPSGetUserProperty(name) is > 0 and var property) return property;
        // These calls have to come before the field is read below, because the answer is taken
        // from the record after them.
        if (name.StartsWith(KVDText.RecentStarts, StringComparison.Ordinal)) data.InitAllLvTimesStartPre();
        else if (name.StartsWith(KVDText.RecentConsumption, StringComparison.Ordinal)) data.InitAllLvConsumePre();
        // The cast accepts int fields alone. A long, float or text field gives the same answer as
        // an unknown name: 0, or -999 with isCheck.
        return KVUserFields.Find(name, isPublic: true)?.GetValue(data) as int? ?? none;
    }

    /// <inheritdoc cref="GetUserPortraitByInt"/>
    public float GetUserPortraitByFloat(string name, bool isCheck)
    {
        int none = isCheck ? Unknown : 0;
        if (string.IsNullOrEmpty(name)) return none;
        KVDUserData data = KVDUserData.GetInstance();
        if (name == KVDText.Monetary) return data.GetCurrentMonetary();
        // Accepts float and double fields alone; an int field holding 5 gives 0 or -999 here, so
        // whole numbers must be asked through GetUserPortraitByInt. A double may lose digits on
        // the way to float.
        return KVUserFields.Find(name, isPublic: true)?.GetValue(data) switch
        {
            float value => value,
            double value => (float)value,
            _ => none,
        };
    }

    /// <returns>Null for a name that nothing knows.</returns>
    public string? GetUserPortraitByStr(string name) =>
        string.IsNullOrEmpty(name) ? null
        : name == KVDText.NoText ? KVDText.Default
        : name.StartsWith(KVDText.GroupState, StringComparison.Ordinal) ? KVOPSLoopType.GetState(name[KVDText.GroupState.Length..])
        : KVUserFields.Find(name, isPublic: true)?.GetValue(KVDUserData.GetInstance()) as string;

    /// <summary>Writes into the record: "(u_lv_max~1),(u_tag=payer)".</summary>
    public void SetUserPortraitByFormat(string action) => SetUserPortraitByFormat(KVUtil.Instance.ParseMath2Dic(action));

    /// <summary>
    /// Terms are applied in order, so a later term on the same name works on what the earlier one
    /// left.
    /// </summary>
    public void SetUserPortraitByFormat(IReadOnlyList<KVOMathModel> terms)
    {
        foreach (KVOMathModel term in terms) SetUserPortrait(term.KEY, term.VALUE, term.SYMBOL);
    }

    /// <param name="symbol">Contains adds, not-contains takes away, anything else sets.</param>
    public void SetUserPortrait(string name, string value, string symbol)
    {
        // An empty name or symbol, or a name without a field, is passed over without a log entry.
        if (string.IsNullOrEmpty(name) || string.IsNullOrEmpty(symbol) || KVUserFields.Find(name) is not { } field) return;
        KVDUserData data = KVDUserData.GetInstance();
        // Lists are edited in place by the record, while other fields are replaced whole. A null
        // from Changed means that the field stays as it was.
        if (name is KVDText.TagList or KVDText.TestList) EditList(data, name, value, symbol);
        else if (Changed(field, data, value, symbol) is { } changed) field.SetValue(data, changed);
    }

    /// <summary>
    /// Each symbol maps to one list method of the record; a symbol that is not among these four
    /// changes nothing.
    /// </summary>
    private static void EditList(KVDUserData data, string name, string value, string symbol)
    {
        switch (symbol)
        {
            case KVDText.Contains: data.AddListByUserAttribute(name, value); break;
            case KVDText.NotContains: data.RemoveListByUserAttribute(name, value); break;
            case KVDText.Equal: data.RemoveAllListByUserAttribute(name, value); break;
            case KVDText.RandomAdd: data.AddRandomListByUserAttribute(name, value); break;
        }
    }

    /// <summary>
    /// Switching on the present value gives the new one the same type, which FieldInfo.SetValue
    /// needs. Contains puts new text in front, so "b" on "a" gives "ba", and an int of 5 with a
    /// value of 2 becomes 7 with Contains, 3 with NotContains and 2 otherwise. The long, float and
    /// double fields take the value whatever the symbol. A text field that is null, or a field of
    /// another type, is left alone.
    /// </summary>
    private static object? Changed(FieldInfo field, KVDUserData data, string value, string symbol) => field.GetValue(data) switch
    {
        string old => symbol switch { KVDText.Contains => value + old, KVDText.RandomPick => KVUtil.GetRandomStr(value), _ => value },
        int old => symbol switch { KVDText.NotContains => old - KVUtil.ParseInt(value), KVDText.Contains => old + KVUtil.ParseInt(value), _ => KVUtil.ParseInt(value) },
        long => KVUtil.ParseLong(value),
        float => KVUtil.ParseFloat(value),
        double => KVUtil.ParseDouble(value),
        _ => null,
    };

    /// <summary>
    /// The cast to float comes before the division, which would otherwise cut 1 / 3 down to 0. The
    /// result is cut, not rounded: 2 of 3 gives 66. A whole of 0 gives 0 instead of a division by
    /// zero.
    /// </summary>
    private static int Percent(int part, int whole) => whole == 0 ? 0 : (int)((float)part / whole * 100);
}
