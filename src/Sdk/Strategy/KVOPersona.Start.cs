/*
 * Brings the stored player record up to date at the start of a run. InitData runs the data
 * migration first, then sets the install and opening dates, the counters, the platform and device
 * facts, and ends by trimming the level lists. Attribution comes later, through a coroutine that
 * InitData starts and does not wait for. Both write to the one KVDUserData instance that the rest
 * of KVOPersona reads for its caps, tags and gaps.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

// What the record has to know at each start.
public sealed partial class KVOPersona
{
    private const float AttributionDelay = 5;

    /// <summary>
    /// Order decides, since InitData takes the first entry whose check is true; the plain Android
    /// check therefore stands last, behind the stores.
    /// </summary>
    private static (Func<bool> Is, string Tag)[] Platforms =>
    [
        (KorvoSDK.UTIsWeixin, KVDText.Weixin), (KorvoSDK.UTIsDouyin, KVDText.Douyin), (KorvoSDK.UTIsTiktok, KVDText.Tiktok), (KorvoSDK.UTIsRustore, KVDText.Rustore),
        (KorvoSDK.UTIsAmazon, KVDText.Amazon), (KorvoSDK.UTIsDT, KVDText.Dt), (KorvoSDK.UTIsWindows, KVDText.Windows),
        (() => Device.Platform == DevicePlatform.IPhone || KorvoSDK.UTIsIOS(), KVDText.Ios), (KorvoSDK.UTIsAndroid, KVDText.Android),
    ];

    public void InitData()
    {
        KVDDataMigration.StartDataMigration();
        KVDUserData data = KVDUserData.GetInstance().Today();
        int today = KVUTime.GetCurrentDate();
        // A stored install date below 1 marks a first start; later starts keep both the date and
        // the version.
        if (data.kv_install_data < 1) (data.kv_install_data, data.USER_S_INSTANCE_VERSION) = (today, KorvoSDK.UTGetVersionCode());
        data.m_Int_DayGapInstall = KVUTime.GetDistanceDay(data.kv_install_data);
        if (data.USER_I_INSTALL_TIME < 1) data.USER_I_INSTALL_TIME = KVUTime.GetTimestampToUTC();
        data.m_Long_StartTimes = KVUTime.GetTimestampToUTC();

        // The gap is worked out only from an opening that does not lie in the future, so after the
        // clock was set back the former gap stays.
        if (data.USER_I_DAY_LASTOPEN >= 1 && today >= data.USER_I_DAY_LASTOPEN) data.m_Int_DayGapOpen = KVUTime.GetGapDay(data.USER_I_DAY_LASTOPEN, today);
        data.u_day_gap = data.m_Int_DayGapOpen;
        data.USER_I_DAY_LASTOPEN = today;
        data.u_open_times++;
        // With 0 here, GetGapNgs and GetGapVideo count from the zero of the system time until the
        // first show of this run.
        data.USER_I_GAP_NGS = data.USER_I_GAP_VIDEO = 0;

        // With no match Find returns the default tuple, whose Tag is null, and the stored platform
        // stays.
        if (Array.Find(Platforms, platform => platform.Is()).Tag is { } tag) data.kv_platform = tag;
        KorvoSDK.Run(LoadAttribution());
        KorvoSDK.Invoke(0x509, data.u_ad_state == 1 ? KVDText.Yes : KVDText.No);
        data.kv_version_first = KVUtil.ParseInt(data.USER_S_INSTANCE_VERSION);
        if (data.kv_version_first < 1) data.kv_version_first = KVUtil.ParseInt(KorvoSDK.UTGetVersionCode());
        data.kv_lanuage = KorvoSDK.UTGetLanguageCode();
        KorvoSDK.Invoke(0x510, data.kv_ad_is_load == 1 ? KVDText.Yes : KVDText.No);
        data.u_qm_userid = KorvoSDK.CloudArchiveGetUserId();
        data.u_total_memory = KVUtil.ParseDouble(KorvoSDK.UTGetTotalMemory());
        if (today != data.m_Ad_Free_Date)
        {
            data.m_Ad_Free_Date = today;
            KorvoSDK.Invoke(0x517);
        }
        UpdateUserData();
    }

    /// <summary>Keeps only the newest entries of lists that grow with every level.</summary>
    public void UpdateUserData()
    {
        KVDUserData data = KVDUserData.GetInstance();
        Trim(data.USER_LIST_LV_SUCCESS, 50);
        Trim(data.m_List_LvTimesStartPre, 100);
        Trim(data.m_List_LvConsumePre, 50);
        Trim(data.m_LvMainCompleteList, 50);
        Trim(data.m_LvMainStartList, 50);
        Trim(data.m_List_LvPropConsumePre, 50);

        // With a limit of 50, a list of 53 loses its first 3, while one of 40 gives Max(0, -10)
        // and loses none.
        static void Trim<T>(List<T> list, int most) => list.RemoveRange(0, Math.Max(0, list.Count - most));
    }

    /// <summary>Where the player came from is known only a while after the start.</summary>
    private static IEnumerator<RoutineWait> LoadAttribution()
    {
        yield return RoutineWait.ForSeconds(AttributionDelay);
        KVDUserData data = KVDUserData.GetInstance();
        data.u_origin_network = KorvoSDK.GaAdjustGetAttribution(KVDText.Network);
        data.u_origin_campaign = KorvoSDK.GaAdjustGetAttribution(KVDText.Campaign);
        data.u_origin_adgroup = KorvoSDK.GaAdjustGetAttribution(KVDText.AdGroup);
        data.u_origin_creative = KorvoSDK.GaAdjustGetAttribution(KVDText.Creative);
        data.kv_country = KorvoSDK.GaAdjustGetAttribution(KVDText.Country);
        data.u_adjust_cost_type = KorvoSDK.GaAdjustGetAttribution(KVDText.CostType);
        data.u_adjust_cost_amount = KVUtil.ParseDouble(KorvoSDK.GaAdjustGetAttribution(KVDText.CostAmount));
        data.u_adjust_cost_currency = KorvoSDK.GaAdjustGetAttribution(KVDText.CostCurrency);
        KVLog.Log_Adjust("this device is ", KorvoSDK.GetAdjustId());
    }
}
