namespace HammerHatch.Sdk;

// Fixed values of events.
public static partial class KVDText
{
    public const string Main = "main"; // main topic, first scene
    public const string Side = "side"; // second counted topic
    public const string TrackedRes = "item"; // resource type whose stock is kept
    public const string ResPrefix = "kv_res_"; // given
    public const string ResEnum = "KVCResType"; // looked up by name
    public const string NoLtv = "none"; // LTV type that is not reported
    public const string Race = "race100"; // race id
    public const string BuyProgress = "buy_progress"; // custom name
    public const string BuyNative = "native:"; // prefix of its value
    public const string RaceJoin = "_"; // between its values
    public const string KindAd = "ad"; // LTV kind, and the default one
    public const string KindIap = "iap"; // LTV kind
    public const string KindSub = "sub"; // LTV kind
    public const string Variant = "LOCAL"; // "KVDTesting.LOCAL"
    public const string VariantGone = "UNDIFIND"; // "KVDTesting.UNDIFIND"
}
