/*
 * Keeps the player's advertisement and payment figures and forwards these events. Finished films
 * raise a total and a daily counter in the saved userdata before firebase and adjust are told;
 * showing or interrupting one only writes a log line. Store events go to Operations, and a
 * successful purchase also to firebase and adjust.
 */
using System.Globalization;

namespace HammerHatch.Platform;

// Advertisements and purchases.
public sealed partial class AnalyticsControl
{
    public void OnTrackAdRewardedDone(string adName, string adProvider, float revenue)
    {
        userdata.adRewardedCount++;
        userdata.adRewardedCountDaily++;
        firebase?.OnTrackRewardedDone();
        adjust?.OnTrackRewardedDone();
        // The revenue goes only into this line, rounded to five places: 0.0123456 reads 0.01235.
        GLog.Log("=== AnalyticsControl: ad completed, ad provider: " + adProvider + " revenue: " + MathF.Round(revenue, 5).ToString(CultureInfo.InvariantCulture) + " ===");
    }

    /// <summary>
    /// An interrupted film leaves the counters alone, so they hold finished ones only.
    /// </summary>
    public void OnTrankAdRewardedInterrupted(string adName, string adProvider, float revenue) =>
        GLog.Log("=== AnalyticsControl: rewarded ad interrupted ===");

    public void OnTrackAdRewardedSelect(string adName, string adProvider, string adUnit) => firebase?.OnTrackRewardedSelect();

    public void OnTrackAdRewardedShow(string adName, string adProvider, string adUnit) => GLog.Log("=== AnalyticsControl: show ad ===");

    public void OnTrackAdInterstitialShow() => GLog.Log("=== AnalyticsControl: ad interstitial show ===");

    public void OnTrackAdInterstitialDone(string adName, string adProvider, float revenue)
    {
        userdata.adInterstitialAdCount++;
        userdata.adInterstitialCountDaily++;
        firebase?.OnTrackInterstitialDone();
        adjust?.OnTrackInterstitialDone();
        GLog.Log("=== AnalyticsControl: ad interstitial done ===");
    }

    /// <summary>Something that sells is on the screen.</summary>
    public void OnLogIAPShow(OperationsStoreNode storeNode) => Operations.TrackStoreShow(storeNode);

    /// <summary>A purchase begins.</summary>
    public void OnLogIAPSelect(string sku, string productID, float priceUSD, OperationsStoreNode storeNode) => Operations.TrackStoreClick(productID, priceUSD, storeNode);

    /// <summary>
    /// Forwards to OnTrackIAPSucceed and drops the price, so calling both for one purchase would
    /// report it twice.
    /// </summary>
    public void OnLogIAPSucceed(string sku, string productID, float priceUSD) => OnTrackIAPSucceed(sku, productID);

    /// <summary>A purchase was paid and booked.</summary>
    public void OnTrackIAPSucceed(string sku, string productID)
    {
        // Marks that the player has paid; unlike the advertisement counters it does not count how
        // often.
        userdata.isPayDaily = true;
        firebase?.OnTrackPurchase();
        adjust?.OnTrackPurchase();
        Operations.TrackStoreSuccess();
    }

    public void OnTrackIAPFailed(string sku, string productID)
    {
    }
}
