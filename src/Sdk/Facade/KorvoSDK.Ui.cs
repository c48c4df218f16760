namespace HammerHatch.Sdk.Korvo;

// What the SDK shows over the game.
public partial class KorvoSDK
{
    private KVOverlays? overlays;

    /// <summary>Made when something is first shown: before the lobby there are no fonts.</summary>
    internal KVOverlays Overlays => overlays.Exists() ? overlays : overlays = KVOverlays.Build();

    /// <param name="purchase">Covers the screen without a sign of its own: the game shows one.</param>
    public static void UILoading(bool show, bool purchase) => Show(overlays => overlays.ShowLoading(show, purchase), show);

    public static void UIVideoLoading(bool show) => Show(overlays => overlays.Video.Active = show, show);

    public static void UINgsLoading(bool show) => Show(overlays => overlays.Interstitial.Active = show, show);

    public static void UIHint(string text) => Show(overlays => overlays.Toast.ShowUI(text), true);

    /// <summary>Opens the SDK's panel, which is built the first time.</summary>
    public static void UIOpenGM() => Show(overlays => (overlays.PanelPlace.Find<KVUIGm>(includeInactive: true) ?? KVUIGm.Build(overlays.PanelPlace)).ShowUI(), true);

    public static void UILogSetTag(string tag) => KVUIGm.Instance?.SetLogTag(tag);

    public static void UILogRemoveTag(string tag) => KVUIGm.Instance?.RemoveLogTag(tag);

    private static void Show(Action<KVOverlays> change, bool isNeeded)
    {
        if (Instance.Exists() && (isNeeded || Instance.overlays.Exists())) change(Instance.Overlays);
    }
}
