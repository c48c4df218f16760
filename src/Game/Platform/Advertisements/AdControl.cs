using System.Diagnostics.CodeAnalysis;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>
/// The game's door to advertisements. It checks today's limit, lets one request run at a time, offers a ticket in place of a film,
/// counts, and answers each request exactly once. How a film is shown is up to the deriving class. Outlives soft restarts.
/// </summary>
public abstract partial class AdControl : Singleton<AdControl>
{
    public const string POPUP_AD_TICKET = "popup_ad_ticket";
    public const string ACTION_AD_USE_TICKET = "action_ad_use_ticket", ACTION_AD_REWARDED_COMPLETED = "action_ad_rewarded_completed";
    public const string TOAST_AD_INTERRUPTED = "toast:ad_failed", TOAST_AD_FAILED = "toast:ad_failed", TOAST_DAILY_LIMIT = "toast:daily_limit";

    private const string ModuleKey = "Ad", TicketItem = ItemConstant.TOKEN_TICKET_AD;

    internal static readonly GameRecord<UserAd> Saved = new GameRecord<UserAd>(ModuleKey, static record => record.EnsureInitialized())
        .TakeBack(static (record, before, now) => record.TakeBackDay(before, DayCalendar.GetUtcDayStart(now)));

    private static UserAd userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public static void SetUserData(UserAd? data) => Saved.Set(data);

    public virtual void Init()
    {
        userdata.EnsureInitialized();
        EnsureDailyReset();
        LoadAD();
    }

    /// <summary>Readies advertisements, so that they begin without waiting.</summary>
    public virtual void LoadAD()
    {
    }

    /// <summary>A banner at the lower edge.</summary>
    public virtual void OnBannerAd(string adName, Action? callback) => OnBannerAd(adName, true, callback);

    public virtual void OnBannerAd(string adName, bool isBottom, Action? callback)
    {
    }

    public virtual void OnBannerAdHide()
    {
    }

    /// <summary>Whether an advertisement may be watched now.</summary>
    /// <param name="showToast">Tell the player why not.</param>
    public bool CheckRewardedAvailability(string? adName, bool showToast)
    {
        if (!TryGetAdData(adName, OperationsAdFormat.Rewarded, out _))
        {
            if (showToast) ToastManager.Say(TOAST_AD_FAILED);
            return false;
        }
        if (CheckDailyLimit(adName)) return true;
        if (showToast) ToastManager.Say(TOAST_DAILY_LIMIT);
        return false;
    }

    /// <summary>How often an advertisement may still be watched today; -1 for any number, 0 also where there is none of that name.</summary>
    public int GetRemainAdCount(string? adName)
    {
        EnsureDailyReset();
        userdata.EnsureInitialized();
        if (!AllAd.TryGet(adName, out AdData? data)) return 0;
        if (!data.isDailyReset || data.dailyLimit < 0) return -1;
        return Math.Max(0, data.dailyLimit - Math.Max(0, userdata.dictAdCount!.GetValueOrDefault(data.adName)));
    }

    public bool CheckDailyLimit(string? adName) => GetRemainAdCount(adName) != 0;

    protected static bool TryGetAdData(string? adName, OperationsAdFormat expected, [NotNullWhen(true)] out AdData? data)
    {
        if (!AllAd.TryGet(adName, out data))
        {
            GLog.LogError("=== AdControl: 广告配置不存在，ad=" + adName + " ===");
            return false;
        }
        if (data.format == expected) return true;
        GLog.LogError($"=== AdControl: 广告类型不匹配，ad={adName}, expected={expected}, actual={data.format} ===");
        data = null;
        return false;
    }

    /// <summary>Counts start anew with each day of the game clock. In the first scene there is no clock yet.</summary>
    private static void EnsureDailyReset()
    {
        if (!TimeManager.TryGetInstance(out TimeManager? clock)) return;
        userdata.BringTo(DayCalendar.GetUtcDayStart(clock.GetCurrentTimeStamp()));
    }

    private static void AddAdCount(string adName)
    {
        EnsureDailyReset();
        userdata.EnsureInitialized();
        Dictionary<string, int> counts = userdata.dictAdCount!;
        int count = counts.GetValueOrDefault(adName);
        counts[adName] = count == int.MaxValue ? count : count + 1;
    }
}
