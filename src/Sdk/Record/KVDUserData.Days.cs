namespace HammerHatch.Sdk;

// Values that follow the device's calendar. Each is worked out when it is read.
public sealed partial class KVDUserData
{
    private const long DaySeconds = 86400;
    private const int RfmDays = 30;

    private long onlineSince = -1, onlineRest;

    /// <summary>Days since the game was installed.</summary>
    public int GetDay() => u_day = KVUTime.GetDistanceDay(kv_install_data);

    /// <summary>Days on which the game was opened.</summary>
    public int GetDayN()
    {
        CheckDay();
        return u_day_n;
    }

    /// <summary>Spans of 24 hours since the game was installed.</summary>
    public int GetCohort() => u_day_cohort = USER_I_INSTALL_TIME < 1 ? 0 : (int)Math.Max(0, (KVUTime.GetTimestampToUTC() - USER_I_INSTALL_TIME) / DaySeconds);

    /// <summary>Three digits: how lately, how often and how much the player paid, each 1 to 5; 0 for nobody who paid.</summary>
    public int GetRFM()
    {
        GetCurrentMonetary();
        bool paid = m_List_PayModel.Count > 0;
        kv_rfm_r = !paid ? 0 : u_rfm_recency switch { <= 3 => 5, <= 7 => 4, <= 14 => 3, <= RfmDays => 2, _ => 1 };
        kv_rfm_f = !paid ? 0 : Math.Clamp(u_rfm_frequency, 1, 5);
        kv_rfm_m = !paid ? 0 : u_rfm_monetary switch { >= 100 => 5, >= 50 => 4, >= 20 => 3, >= 5 => 2, _ => 1 };
        return u_rfm = kv_rfm_r * 100 + kv_rfm_f * 10 + kv_rfm_m;
    }

    /// <summary>Days since the last payment.</summary>
    public int GetCurrentRecency() =>
        u_rfm_recency = m_List_PayModel.Count == 0 ? 0 : (int)Math.Max(0, (KVUTime.GetTimestampToUTC() - m_List_PayModel.Max(pay => pay.times)) / DaySeconds);

    /// <summary>Payments within 30 days.</summary>
    public int GetCurrentFrequency() => u_rfm_frequency = RecentPayments().Count();

    /// <summary>What they add up to.</summary>
    public float GetCurrentMonetary()
    {
        GetCurrentRecency();
        GetCurrentFrequency();
        return (float)(u_rfm_monetary = RecentPayments().Sum(pay => (double)pay.amounts));
    }

    public int GetTodayIapTimes() => Today().today_iap_times;

    public int GetTodayStartTimes() => Today().today_lv_times_start;

    /// <summary>Levels won today.</summary>
    public int GetTodayPlayTimes() => Today().today_lv_times_complete;

    public int GetTodayNgsTimes() => Today().today_ad_ngs_times;

    public int GetTodayVideoTimes() => Today().today_ad_video_times;

    /// <summary>Minutes that the game was open, today's and this run's included.</summary>
    public int GetCurrentOnlineTimes() => u_online_times + SessionMinutes;

    public int GetTodayOnlineTime() => Today().today_online_times + SessionMinutes;

    /// <summary>The record as of today. Whoever counts something up for today goes through here, or adds to yesterday.</summary>
    public KVDUserData Today()
    {
        CheckDay();
        return this;
    }

    /// <summary>Starts the count of the minutes that the game is open.</summary>
    public void StartOnline() => onlineSince = KVUTime.GetSystemTime();

    public void StopOnline()
    {
        if (onlineSince < 0) return;
        Today();
        int minutes = SessionMinutes;
        u_online_times += minutes;
        today_online_times += minutes;
        onlineRest = onlineRest + KVUTime.GetSystemTime() - onlineSince - minutes * 60000L;
        onlineSince = -1;
    }

    private int SessionMinutes => onlineSince < 0 ? 0 : (int)((onlineRest + KVUTime.GetSystemTime() - onlineSince) / 60000);

    private IEnumerable<KVOPSPayModel> RecentPayments()
    {
        long since = KVUTime.GetTimestampToUTC() - RfmDays * DaySeconds;
        return m_List_PayModel.Where(pay => pay.times >= since);
    }

    /// <summary>A new date: it counts as an open day, and everything that is counted by day begins anew.</summary>
    private void CheckDay()
    {
        int date = KVUTime.GetCurrentDate();
        if (date == kv_today) return;
        if (date > kv_today)
        {
            if (kv_today > 0) m_Int_DayGapOpen = KVUTime.GetGapDay(kv_today, date);
            u_day_n++;
        }
        u_day_gap = m_Int_DayGapOpen;
        kv_today = date;
        today_iap_times = today_lv_times_start = today_lv_times_complete = today_ad_ngs_times = today_ad_video_times = today_online_times = 0;
        today_ltv = 0;
        m_Dic_ShowTimes.Clear();
    }
}
