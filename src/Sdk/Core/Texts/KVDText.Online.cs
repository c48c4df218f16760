namespace HammerHatch.Sdk;

// Keys of the online configuration, and of the price floors in it.
public static partial class KVDText
{
    public const string StrategyEntry = "OP_STRATEGY_"; // + "info" of the version row
    public const string FloorsTest = "ad_floors_test"; // price floors while the game debug flag is on
    public const string Floors = "ad_floors"; // else
    public const string TrackTest = "ad_track_test"; // ad-tracking condition, debug
    public const string Track = "ad_track"; // else
    public const string PublisherTest = "ad_publisher_test"; // publisher tokens, debug
    public const string Publisher = "ad_publisher"; // else
    public const string Prediction = "iap_prediction"; // remote-configuration key of the purchase prediction
    public const string CountryList = "kv_country"; // entry of COUNTRY that holds the country codes
    public const string FloorOff = "off"; // STATE of a floor that does not count
    public const string FloorVersion = "0"; // version when none is given
    public const string FloorId = "id"; // floor message: ad unit
    public const string FloorFormat = "type"; // its format
    public const string FloorPrice = "price"; // its floor
    public const string FloorList = "units"; // the list
    public const string FloorCountry = "country"; // the country
    public const string FloorVersionKey = "version"; // the version
}
