/*
 * Collects revenue in the sums of KVDUserData and turns them into events once they are large
 * enough. PutAllEvent books a payment, posts the sums that passed their threshold to Firebase and
 * restarts the routine IEEventxxxx, which pays two further sums out bit by bit.
 * PostLtvBucketEvents works on a sum of its own and sends attribution events by value band, with
 * tokens it looks up once and keeps in m_Dic_AjToken.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>Adds revenues up and reports each sum when it is worth an event. The sums outlive the program.</summary>
public sealed class KVORevenueBPMgr : KVSingleton<KVORevenueBPMgr>
{
    private const float Cent = 0.01f, HalfCent = 0.005f, TwoCents = 0.02f, TenCents = 0.1f, TwentyCents = 0.2f;
    private const float LoopSeconds = 5;

    /// <summary>From the highest value down: one payment can fill several.</summary>
    private static readonly (float High, float Low, string Name)[] Bands =
    [
        (10_000_000, 90, "90"), (90, 45, "45"), (45, 20, "20"), (20, 10, "10"), (10, 5, "5"), (5, 2, "2"), (2, 1, "1"),
        (1, 0.5f, "0_5"), (0.5f, 0.2f, "0_2"), (0.2f, 0.1f, "0_1"), (0.1f, 0.05f, "0_05"),
    ];

    /// <summary>
    /// Tokens by event name. Null until the first PostLtvBucketEvents, and not rebuilt afterwards.
    /// </summary>
    private Dictionary<string, string?>? m_Dic_AjToken;
    private Routine? loop;

    private static KVDUserData Data => KVDUserData.GetInstance();

    /// <summary>Books a revenue.</summary>
    public void PutAllEvent(string type, double revenue, string currency)
    {
        KVLog.Log_Firebase("revenue of ", type, ": ", revenue.ToString(System.Globalization.CultureInfo.InvariantCulture), " ", currency);
        KVDUserData data = Data;
        bool isAd = type == KVDText.RevenueAd;
        if (isAd)
        {
            // Only added to here; the routine started below takes it down in steps of ten cents.
            // The same goes for korvo_all_revenue_010.
            data.korvo_aj_ad_revenue_010 += revenue;
            Fill(ref data.korvo_ad_revenue_0005, HalfCent, nameof(data.korvo_ad_revenue_0005));
            Fill(ref data.korvo_ad_revenue_001, Cent, nameof(data.korvo_ad_revenue_001));
            Fill(ref data.korvo_ad_revenue_002, TwoCents, nameof(data.korvo_ad_revenue_002));
            Fill(ref data.korvo_ad_revenue_010, TenCents, nameof(data.korvo_ad_revenue_010));
        }
        data.korvo_all_revenue_010 += revenue;
        Fill(ref data.korvo_all_revenue_0005, HalfCent, nameof(data.korvo_all_revenue_0005));
        Fill(ref data.korvo_all_revenue_001, Cent, nameof(data.korvo_all_revenue_001));
        Fill(ref data.korvo_all_revenue_002, TwoCents, nameof(data.korvo_all_revenue_002));
        Reach(ref data.korvo_all_revenue_ltv_020, ref data.is_korvo_all_revenue_ltv_020, TwentyCents, nameof(data.korvo_all_revenue_ltv_020));
        Reach(ref data.korvo_all_revenue_ltv_050, ref data.is_korvo_all_revenue_ltv_050, 0.5f, nameof(data.korvo_all_revenue_ltv_050));
        Reach(ref data.korvo_all_revenue_ltv_100, ref data.is_korvo_all_revenue_ltv_100, 1, nameof(data.korvo_all_revenue_ltv_100));
        Reach(ref data.korvo_all_revenue_ltv_200, ref data.is_korvo_all_revenue_ltv_200, 2, nameof(data.korvo_all_revenue_ltv_200));
        // Shares its level with the sum above, but the first report is split: 2.4 is posted as
        // three events of 0.8, and a later 0.3 as a single event of 0.3.
        Reach(ref data.korvo_all_revenue_ltv_200_div3, ref data.is_korvo_all_revenue_ltv_200_div3, 2, nameof(data.korvo_all_revenue_ltv_200_div3), parts: 3);
        Post(KVDText.Revenue, revenue);
        // The running routine holds the type and currency of an earlier payment, and two at once
        // would both draw on the same sums.
        loop?.Stop();
        loop = KorvoSDK.Run(IEEventxxxx(type, revenue, currency));

        void Post(string name, double value) => KVOFirebaseMgr.Instance.PostEventSubRenewal(name, value, currency);

        // Posts the whole sum, not just the threshold, and starts again from zero. With HalfCent
        // and two payments of 0.003, the first stays silent and the second posts 0.006.
        void Fill(ref double sum, float threshold, string name)
        {
            sum += revenue;
            if (sum < threshold) return;
            Post(name, sum);
            sum = 0;
        }

        // Once a level was reached, every later revenue is reported at once.
        void Reach(ref double sum, ref bool isReached, float level, string name, int parts = 1)
        {
            sum += revenue;
            if (!isReached && sum < level) return;
            // The first time all parts are posted with equal shares; later the loop starts at its
            // last round, so one event carries the full sum.
            for (int i = isReached ? parts - 1 : 0; i < parts; i++) Post(name, isReached ? sum : sum / parts);
            (sum, isReached) = (0, true);
        }
    }

    /// <summary>Pays two of the sums out in portions, until the next revenue comes.</summary>
    public IEnumerator<RoutineWait> IEEventxxxx(string type, double revenue, string currency)
    {
        while (true)
        {
            KVDUserData data = Data;
            // Needs an advertisement as the latest payment; after any other type the sum waits for
            // the next advertisement.
            if (type == KVDText.RevenueAd && data.korvo_aj_ad_revenue_010 >= TenCents)
            {
                string token = KVOPStrategy.Instance.GetAdjustToken(KVDText.AdRevenueName);
                if (token.Length == 0) KVLog.Log_Adjust("there is no event ", KVDText.AdRevenueName);
                else KVUInvoke._GaAdjustEvent_SDK(token);
                // Taken off whether or not a token was found, so a missing event does not hold the
                // sum up.
                data.korvo_aj_ad_revenue_010 -= TenCents;
            }
            // From 1 upwards exactly 1 is paid, from ten cents the whole rest, and less stays put.
            // A sum of 2.3 goes out as 1, 1 and about 0.3, one portion for each pass.
            double portion = data.korvo_all_revenue_010 >= 1 ? 1 : data.korvo_all_revenue_010 >= TenCents ? data.korvo_all_revenue_010 : 0;
            if (portion > 0)
            {
                KVOFirebaseMgr.Instance.PostEventSubRenewal(nameof(data.korvo_all_revenue_010), portion, currency);
                data.korvo_all_revenue_010 -= portion;
            }
            yield return RoutineWait.ForSeconds(LoopSeconds);
        }
    }

    /// <summary>Reports the value of the player in bands.</summary>
    public void PostLtvBucketEvents(double value)
    {
        Data.korvo_aj_ltv_revenue += value;
        if (m_Dic_AjToken == null)
        {
            m_Dic_AjToken = new Dictionary<string, string?>(StringComparer.Ordinal);
            // TryAdd keeps the first row where a name occurs twice; a plain Add would throw.
            foreach (KVOPSAdjustModel row in KVOPStrategy.Instance.GetAdjustList()) m_Dic_AjToken.TryAdd(row.NAME, KVOPStrategy.TokenHere(row));
        }
        // The order matters, as each hit lowers the sum for the bands below. 137 fires 90 and
        // leaves 47, fires 45 and leaves 2, then fires 2 and leaves 0. A band fires at most once
        // in a pass, so 200 fires 90 and keeps 110 for the next call.
        foreach ((float high, float low, string name) in Bands) PostLtvBucketEvent(high, low, KVDText.LtvName + name);
    }

    public void PostLtvBucketEvent(float high, float low, string name)
    {
        // The low end belongs to the band, the high end does not. A name absent from the table
        // ends here silently; one with an empty token is logged below. Either way the sum stays as
        // it is.
        if (Data.korvo_aj_ltv_revenue < low || Data.korvo_aj_ltv_revenue >= high || m_Dic_AjToken?.TryGetValue(name, out string? token) != true) return;
        if (string.IsNullOrEmpty(token))
        {
            KVLog.Log_Adjust("there is no event ", name);
            return;
        }
        KVUInvoke._GaAdjustEvent(token);
        Data.korvo_aj_ltv_revenue -= low;
    }

    /// <summary>
    /// Gives KVDText.Default until PostLtvBucketEvents has built the table.
    /// </summary>
    public string GetAdRevenueToken() => m_Dic_AjToken?.GetValueOrDefault(KVDText.AdRevenueName) ?? KVDText.Default;
}
