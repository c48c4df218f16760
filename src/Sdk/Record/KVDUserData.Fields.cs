using System.Text.Json.Serialization;

namespace HammerHatch.Sdk;

// Names are those under which the record is stored, conditions ask and events report. They never change.
public sealed partial class KVDUserData
{
    // Days and runs. Dates are numbers such as 20300131.
    public int kv_install_data, USER_I_DAY_LASTOPEN, m_Ad_Free_Date, kv_today, kv_event_version, kv_version_first;
    public int m_Int_DayGapOpen, m_Int_DayGapInstall;
    public int u_open_times, u_day, u_day_n, u_day_gap, u_day_cohort, u_online_times, today_online_times, u_share_times;
    public long USER_I_INSTALL_TIME, m_Long_StartTimes;
    public bool m_Bool_TimeDebug;

    /// <summary>The last true time that is known, in seconds since 1970.</summary>
    public long m_Long_TrueTime;

    // Who the player is.
    public string u_player_id = "", u_player_email = "", u_qm_userid = "", USER_S_INSTANCE_VERSION = "", kv_platform = "", kv_lanuage = "", kv_country = "";
    public string u_tag = "", u_tag_list = "", u_abtest = "", u_testlist = "", u_abtest_list = "", u_custom_attr = "", u_res_list = "", current_userConfig = "";
    public string m_GiftCode = "", m_DLCustomValue = "", m_Push_Language = "", m_TT_Openid = "";
    public double u_total_memory;

    /// <summary>A key to the player's account elsewhere: asked for anew in each run, never stored, never told.</summary>
    [JsonIgnore, KVSecret]
    public string m_Facebook_Token = "";

    // Where the player came from.
    public string u_origin_network = "", u_origin_campaign = "", u_origin_adgroup = "", u_origin_creative = "", u_adjust_id = "", u_adjust_cost_type = "", u_adjust_cost_currency = "";
    public double u_adjust_cost_amount;
    public int mistplayAttribution;

    // Advertisements. Removed for good is 1, for a time 2.
    public int u_ad_state, u_sub_state, u_pass_state, u_fb_like_state, kv_ad_is_load = 1;
    public int u_ad_ngs_times, today_ad_ngs_times, u_ad_video_times, today_ad_video_times;
    public long USER_I_GAP_NGS, USER_I_GAP_VIDEO;
    public bool m_Bool_IsNGS;
    public List<long> m_List_NgsTimes = [], m_List_VideoTimes = [];

    // Purchases.
    public int u_iap_times, today_iap_times, u_iap_prediction, kv_firebase_iap_prediction, c_iap_gap_lv;
    public double u_ltv, today_ltv, current_ltv, u_iap_amount, u_iap_max;
    public int kv_rfm_r, kv_rfm_f, kv_rfm_m, u_rfm, u_rfm_recency, u_rfm_frequency;
    public double u_rfm_monetary;
    public List<string> m_List_PurchaseSuccessID = [];
    public List<KVSKeySValueModel> m_List_IapBuy = [];
    public List<KVOPSPayModel> m_List_PayModel = [];
    public List<KVSPurchaseModel> m_List_Purchases = []; // oldest first

    // What others have worked out about the player.
    public int u_tend_iap, u_tend_recall, u_tend_ad_video, u_tend_ad_ngs, u_skill_level;

    // Levels.
    public int u_lv_max, u_lv_maxStart, u_lv_maxComplte, u_lv_times_start, u_lv_times_complete, u_lv_times_failed, u_lv_times_revive;
    public int today_lv_times_start, today_lv_times_complete, current_playTimes;
    public int u_lv_times_start_d3, u_lv_times_start_d7, u_lv_times_complete_d3, u_lv_times_complete_d7;
    public int c_lv_consume, c_lv_times_failed, c_lv_times_winning, c_lv_difficulty, c_pass_lv, c_lv_prop_consume;
    public int c_lv_times_start_pre3, c_lv_times_start_pre5, c_lv_times_start_pre7, c_lv_times_start_pre10, c_lv_times_start_pre20, c_lv_times_start_pre30;
    public int c_lv_consume_pre1, c_lv_consume_pre3, c_lv_consume_pre5, c_lv_consume_pre10;
    public List<KVSLevelModel> USER_LIST_LV_SUCCESS = [];
    public List<KVSKeyIValueModel> m_List_LvTimesStartPre = [], m_List_LvConsumePre = [], m_List_LvPropConsumePre = [], m_LvMainStartList = [], m_LvMainCompleteList = [];

    // Revenue that waits to be reported.
    public double korvo_ad_revenue_0005, korvo_ad_revenue_001, korvo_ad_revenue_002, korvo_ad_revenue_010;
    public double korvo_all_revenue_0005, korvo_all_revenue_001, korvo_all_revenue_002, korvo_all_revenue_010;
    public double korvo_all_revenue_ltv_020, korvo_all_revenue_ltv_050, korvo_all_revenue_ltv_100, korvo_all_revenue_ltv_200, korvo_all_revenue_ltv_200_div3;
    public double korvo_aj_ad_revenue_010, korvo_aj_ltv_revenue;
    public bool is_korvo_all_revenue_ltv_020, is_korvo_all_revenue_ltv_050, is_korvo_all_revenue_ltv_100, is_korvo_all_revenue_ltv_200, is_korvo_all_revenue_ltv_200_div3;

    // The strategy's memory.
    public List<string> m_List_TAG = [], m_UTagList = [], m_UAbTestList = [];
    public List<KVOPSLoopModel> m_List_EffectiveTime = [];
    public List<KVSEventTaskModel> m_EventTaskLists = [];
    public List<KVSKeySValueModel> m_ABTestTagList = [], m_List_Params = [], m_List_ResStock = [];

    // Pushes, support, games service.
    public bool m_IsNewPushVer = true;
    public List<KVSKeySValueModel> m_List_Push = [], m_List_AIHelpTags = [];
    public List<string> m_List_PGSUnlock = [];
    public List<KVSKeyIValueModel> m_List_PGSIncrement = [], m_List_PGSTotalQuantity = [], m_List_PGSCurrentQuantity = [];

    // Dictionaries, and the lists as which they are stored.
    [JsonIgnore]
    public Dictionary<string, int> m_Dic_ShowTimes = [], m_EventUploadOnceDics = [], m_EventUploadOnceDayDics = [], m_DynamicUserPropertyDics = [], userPropertyDic = [], m_ResLastCountDics = [];

    public List<KVSKeyIValueModel> m_Dic_ShowTimesList = [], m_EventUploadOnce = [], m_EventUploadOnceDay = [], m_DynamicUserPropertyDicsList = [], userPropertyDicList = [], m_ResLastCountDicsList = [];
}
