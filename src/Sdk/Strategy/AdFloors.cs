/*
 * Works out which advertising floors hold in one country, from rows whose PRICE lists terms keyed
 * by a country or by the TAG of a group of countries. AdFloors.For gathers the groups first, since
 * a term can be matched to a group only through them, and then gives at most one table for each
 * row. KVDConstant reads the debug switch at each call, so its names follow a change of that
 * switch.
 */
using HammerHatch.Sdk.Korvo;

namespace HammerHatch.Sdk;

/// <summary>The least that advertisers must pay, by country.</summary>
public sealed class KVMAdUnitsModel
{
    public List<KVMAdBidding>? bidding;
    public List<KVMAdPackNation> Pack_nation = [];
    public List<KVMAdVersion>? version;
}

public sealed class KVMAdBidding
{
    public string ID = "", TYPE = "", PRICE = "", STATE = "";
}

/// <summary>Countries that share their floors.</summary>
public sealed class KVMAdPackNation
{
    public string TAG = "", COUNTRY = "";
}

public sealed class KVMAdVersion
{
    public string info = "";
}

/// <summary>Names in the online configuration: one while the game is being debugged, another for players.</summary>
public static class KVDConstant
{
    public static string GetMaxMulitAdUnits() => KorvoSDK.UTGetGameDebug() ? KVDText.FloorsTest : KVDText.Floors;

    public static string GetAdjustAdTrackMopub() => KorvoSDK.UTGetGameDebug() ? KVDText.TrackTest : KVDText.Track;

    public static string GetAdjustAdTrackPublisher() => KorvoSDK.UTGetGameDebug() ? KVDText.PublisherTest : KVDText.Publisher;
}

/// <summary>Finds the floors that hold in a country.</summary>
internal static class AdFloors
{
    /// <summary>
    /// Runs as it is enumerated: nothing is parsed or logged before, and a second enumeration does
    /// both again.
    /// </summary>
    public static IEnumerable<KVTable> For(KVMAdUnitsModel model, string country)
    {
        var nations = new Dictionary<string, string[]>(StringComparer.Ordinal);
        // A TAG that comes twice keeps its first list; a group without a country list is left out
        // and matches nothing.
        foreach (KVMAdPackNation nation in model.Pack_nation)
            if (KVUtil.ParseDic(nation.COUNTRY).TryGetValue(KVDText.CountryList, out string? countries)) nations.TryAdd(nation.TAG, countries.Split('|'));

        foreach (KVMAdBidding row in model.bidding ?? [])
        {
            if (row.ID.Length == 0 || row.TYPE.Length == 0 || row.PRICE.Length == 0 || row.STATE == KVDText.FloorOff) continue;
            // The first term that fits ends the row, so order in PRICE decides: a group's term
            // placed before the country's own gives the group's price.
            foreach (KVOMathModel term in KVUtil.Instance.ParseMathDic(row.PRICE))
            {
                bool isCountry = term.KEY.Equals(country, StringComparison.OrdinalIgnoreCase);
                if (!isCountry && !(nations.TryGetValue(term.KEY, out string[]? countries) && countries.Contains(country))) continue;
                KVLog.Log_Ads("the floor of ", row.ID, " follows ", isCountry ? "the country" : "its group");
                yield return new KVTable { { KVDText.FloorId, row.ID }, { KVDText.FloorFormat, row.TYPE }, { KVDText.FloorPrice, term.VALUE } };
                break;
            }
        }
    }
}
