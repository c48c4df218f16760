namespace HammerHatch.Sdk;

// Services that others run.
public static partial class KVDText
{
    public const string UnitName = "unit";
    public const string UnitPrice = "price";
    public const string RevenueName = "name";
    public const string RevenueValue = "value";
    public const string RevenueCurrency = "currency";
    public const string PluginClass = "KVFirebasePlugin";
    public const string PluginInit = "Init";
    public const string PluginEvent = "LogEvent";
    public const string PluginIap = "IapRevenue";
    public const string PluginAd = "AdRevenue";
    public const string PluginRevenue = "Revenue";
    public const string PluginConfig = "RemoteConfig";
    public const string PluginToken = "MessagingToken";
    public const string SupportFree = "player"; // support tag without purchases
    public const string SupportPayer = "payer"; // with purchases
    public const string SupportLevel = "level_"; // + highest level
    public const string SupportMail = "mail_"; // + address
    public const string SupportPair = ":"; // between key and value of a tag
    public const string SupportJoin = ","; // between tags
    public const string NoProperties = "{}"; // event without properties
}
