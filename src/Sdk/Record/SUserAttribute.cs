using System.Reflection;

namespace HammerHatch.Sdk;

/// <summary>The player's attributes as they were last reported. Each field is called like that of the record.</summary>
public sealed class SUserAttribute
{
    public string u_player_id = "", u_player_email = "";
    public int u_sub_state, u_ad_state, u_pass_state, u_fb_like_state;
    public string u_tag = "", u_tag_list = "";
    public double u_ltv;
    public int u_skill_level;
    public string u_abtest = "", u_testlist = "", u_abtest_list = "";
    public double u_total_memory;
    public int u_lv_max, u_lv_times_start, u_lv_times_complete, u_lv_times_failed, u_lv_times_revive, u_day, u_day_n, u_day_gap, u_day_cohort;
    public int u_iap_prediction, kv_firebase_iap_prediction, u_iap_times;
    public double u_iap_amount, u_iap_max;
    public string u_origin_network = "", u_origin_campaign = "", u_origin_adgroup = "", u_origin_creative = "", u_adjust_id = "", u_adjust_cost_type = "";
    public double u_adjust_cost_amount;
    public string u_adjust_cost_currency = "", u_qm_userid = "";
    public int u_tend_iap, u_tend_ad_video, u_tend_ad_ngs, u_tend_recall, u_rfm, u_rfm_recency, u_rfm_frequency;
    public double u_rfm_monetary;
    public int u_ad_ngs_times, u_ad_video_times, u_share_times, u_open_times, u_online_times;
    public int u_lv_times_complete_d3, u_lv_times_complete_d7, u_lv_times_start_d3, u_lv_times_start_d7;
    public string u_res_list = "";
}

/// <summary>Tells which attributes have changed since they were last reported.</summary>
public sealed class KVDUserAttributeMgr_New : KVSingleton<KVDUserAttributeMgr_New>
{
    private static readonly (FieldInfo Reported, FieldInfo Now)[] Fields =
        [.. typeof(SUserAttribute).GetFields().Select(field => (field, typeof(KVDUserData).GetField(field.Name)!))];

    private readonly SUserAttribute reported = new();
    private readonly KVTable changed = new();
    private bool isReady;

    /// <summary>Before this nothing counts as changed.</summary>
    public void Start() => isReady = true;

    /// <returns>The new values by name. The same table comes back each time: read it before the next call.</returns>
    public KVTable GetUserAttribute()
    {
        changed.Clear();
        if (!isReady) return changed;
        KVDUserData data = KVDUserData.GetInstance();
        foreach ((FieldInfo before, FieldInfo now) in Fields)
        {
            object? value = now.GetValue(data);
            if (Equals(value, before.GetValue(reported))) continue;
            before.SetValue(reported, value);
            changed.Add(now.Name, value);
        }
        return changed;
    }
}

/// <summary>Brings records of older versions up to date, step by step.</summary>
public sealed class KVDDataMigration : KVSingleton<KVDDataMigration>
{
    public const int Newest = 4;

    /// <summary>No version of this game wrote an older record, so no step has anything to change.</summary>
    public static void StartDataMigration()
    {
        KVDUserData data = KVDUserData.GetInstance();
        while (data.kv_event_version < Newest) data.kv_event_version++;
    }
}
