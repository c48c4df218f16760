namespace HammerHatch.Platform;

/// <summary>Counts what happens to advertisements and purchases, and tells the publisher's service of the shop. It hears of nothing else yet.</summary>
public sealed partial class AnalyticsControl : Singleton<AnalyticsControl>
{
    private const string ModuleKey = "Analytics";

    public static UserAnalytics userdata { get; private set; } = new();

    public static void RegisterModuleData()
    {
        userdata = new UserAnalytics();
        UserDataManager.Register(ModuleKey, () => userdata, record => userdata = record);
    }

    /// <summary>Lets the hub hear something, if there is one.</summary>
    public static void Tell(Action<AnalyticsControl> news)
    {
        if (TryGetInstance(out AnalyticsControl? hub)) news(hub);
    }

    /// <summary>The platform's services are chosen.</summary>
    public void InitSDK()
    {
    }

    /// <summary>The player is in the lobby.</summary>
    public void Init()
    {
    }

    public void OnTrackAdRewardedDone(string adName, string adProvider, float revenue) => userdata.adRewardedCount++;

    public void OnTrankAdRewardedInterrupted(string adName, string adProvider, float revenue) =>
        GLog.Log("=== AnalyticsControl: rewarded ad interrupted ===");

    public void OnTrackAdInterstitialDone(string adName, string adProvider, float revenue) => userdata.adInterstitialAdCount++;

    /// <summary>Something that sells is on the screen.</summary>
    public void OnLogIAPShow(OperationsStoreNode storeNode) => OperationsAnalyticsRuntime.Service.TrackStoreShow(storeNode);

    /// <summary>A purchase begins.</summary>
    public void OnLogIAPSelect(string sku, string productID, float priceUSD, OperationsStoreNode storeNode) =>
        OperationsAnalyticsRuntime.Service.TrackStoreClick(productID, priceUSD, storeNode);

    public void OnTrackIAPSucceed(string sku, string productID)
    {
        userdata.isPayDaily = true;
        OperationsAnalyticsRuntime.Service.TrackStoreSuccess();
    }

    public void OnTrackIAPFailed(string sku, string productID)
    {
    }
}
