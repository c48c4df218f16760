/*
 * Gives each event table its shared context just before KVDEvent queues it. A static table pairs
 * every key with a function that takes the player record. Field builds such a function by
 * reflection from a field name, while the other entries call a method of the record or ask another
 * singleton. AddCommonProperties runs these functions when the event is reported, so the values
 * are those of that moment and not of the later sending.
 */
namespace HammerHatch.Sdk;

// What every event tells about the player.
public sealed partial class KVDEvent
{
    /// <summary>In the order in which they join an event. Most are fields of the record; the others are worked out for each event.</summary>
    private static readonly (string Key, Func<KVDUserData, object> Value)[] CommonProperties =
    [
        Field("u_ltv"), Field("u_lv_max"), Field("u_ad_state"), Field("u_pass_state"), Field("u_tag"), Field("u_day_gap"), Field("u_iap_times"),
        Field("u_ad_ngs_times"), Field("u_ad_video_times"), Field("kv_firebase_iap_prediction"), (KVDText.Scene, static _ => Instance.scene),
        Field("u_skill_level"), Field("c_iap_gap_lv"), Field("c_lv_consume"), Field("c_lv_times_failed"), Field("c_lv_times_winning"), Field("c_lv_difficulty"),
        Field("u_lv_times_complete_d3"), Field("u_lv_times_complete_d7"), Field("u_lv_times_complete"), Field("u_lv_times_start_d3"), Field("u_lv_times_start_d7"),
        Field("u_lv_times_start"), Field("u_lv_times_failed"), Field("u_lv_times_revive"), Field("u_abtest"),
        (KVDText.Days, static data => data.GetDay()), (KVDText.OpenDays, static data => data.GetDayN()), (KVDText.Cohort, static data => data.GetCohort()),
        (KVDText.Rfm, static data => data.GetRFM()), (KVDText.Recency, static data => data.GetCurrentRecency()), (KVDText.Frequency, static data => data.GetCurrentFrequency()),
        (KVDText.Monetary, static data => data.GetCurrentMonetary()), (KVDText.TodayWins, static data => data.GetTodayPlayTimes()),
        (KVDText.TodayStarts, static data => data.GetTodayStartTimes()), (KVDText.TodayInterstitials, static data => data.GetTodayNgsTimes()),
        (KVDText.TodayVideos, static data => data.GetTodayVideoTimes()), (KVDText.TodayPurchases, static data => data.GetTodayIapTimes()),
        ("u_online_times", static data => data.GetCurrentOnlineTimes()), (KVDText.TodayMinutes, static data => data.GetTodayOnlineTime()),
        Field("u_tend_iap"), Field("u_tend_recall"), Field("u_iap_max"), Field("u_tend_ad_video"), Field("u_tend_ad_ngs"),
        Field("c_lv_times_start_pre3"), Field("c_lv_times_start_pre5"), Field("c_lv_times_start_pre7"), Field("c_lv_times_start_pre10"),
        Field("c_lv_times_start_pre20"), Field("c_lv_times_start_pre30"), Field("c_pass_lv"), Field("u_res_list"), Field("u_sub_state"),
        Field("c_lv_consume_pre1"), Field("c_lv_consume_pre3"), Field("c_lv_consume_pre5"), Field("c_lv_consume_pre10"), Field("u_iap_amount"),
        Field("u_origin_campaign"), Field("c_lv_prop_consume"), Field("u_custom_attr"), Field("u_player_email"),
        (KVDText.StrategyVersion, static _ => KVOPStrategy.Instance.GetVersion()),
    ];

    /// <summary>An event that has a key already keeps its own value.</summary>
    private static void AddCommonProperties(KVTable table)
    {
        KVDUserData data = Data;
        // These two calls come before the loop because the table reads the c_lv_times_start_pre
        // and c_lv_consume_pre fields straight from the record; after it, their effect would miss
        // this event.
        data.InitAllLvTimesStartPre();
        data.InitAllLvConsumePre();
        // For a key that is already present the function is not even called.
        foreach ((string key, Func<KVDUserData, object> value) in CommonProperties)
            if (!table.ContainsKey(key)) table.Add(key, value(data));
    }

    private static (string, Func<KVDUserData, object>) Field(string name)
    {
        // GetField finds public fields only. The lookup runs while the static table is being
        // built, so a renamed or hidden field fails at the first use of the table and not at a
        // single event.
        System.Reflection.FieldInfo field = typeof(KVDUserData).GetField(name) ?? throw new MissingFieldException(nameof(KVDUserData), name);
        // The field is looked up once, but its value is read anew at each call.
        return (name, data => field.GetValue(data)!);
    }
}
