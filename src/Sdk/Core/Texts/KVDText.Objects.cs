namespace HammerHatch.Sdk;

// Objects below the SDK's own.
public static partial class KVDText
{
    public const string LoadingObject = "loading"; // general overlay
    public const string LoadingBuy = "buy"; // its purchase child
    public const string LoadingWait = "wait"; // its other child
    public const string VideoObject = "loading_video"; // overlay
    public const string InterstitialObject = "loading_ngs"; // overlay
    public const string ToastObject = "toast";
    public const string ToastRow = "template"; // its row
    public const string ToastText = "text"; // in the row
    public const string PanelObject = "panel";
}
