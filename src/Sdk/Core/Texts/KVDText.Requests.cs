/*
 * Gives fixed texts to both sides of an exchange, so a change here has to be matched by whoever
 * reads or sends them.
 */
namespace HammerHatch.Sdk;

// Answers to purchases, and keys of requests to the native part.
public static partial class KVDText
{
    /// <summary>
    /// This and the next two texts stand for purchases that did not go through at once; a
    /// successful one is answered with KVDText.Yes.
    /// </summary>
    public const string BuyFailed = "failed";
    public const string BuyCanceled = "canceled";
    public const string BuyPending = "pending";
    public const string Show = "show"; // 0x500, 0x508
    public const string Bottom = "bottom";
    public const string Placement = "placement";
    public const string Width = "width";
    public const string Height = "height";
    public const string X = "x";
    public const string Y = "y";
    public const string Token = "token"; // 0x408, 0x411
    public const string SupportProcess = "process";
    public const string SupportMessage = "message";
    public const string Network = "network"; // attribution value
    public const string Campaign = "campaign";
    public const string AdGroup = "adgroup";
    public const string Creative = "creative";
    /// <summary>
    /// The same text as FloorCountry, but a role of its own.
    /// </summary>
    public const string Country = "country";
    public const string CostType = "cost_type";
    public const string CostAmount = "cost_amount";
    public const string CostCurrency = "cost_currency";
}
