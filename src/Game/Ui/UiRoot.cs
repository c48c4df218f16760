using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>
/// Builds the object "UI" with everything that stands on the screen: one for the game, the gallery and the tests. Layers lie on each
/// other in the order in which they are written here, the lowest first.
/// </summary>
public static class UiRoot
{
    public const string Address = "UI";

    // Canvases that leave that order. A counter of the header rises to 99 while goods fly to it.
    public const int PageOverHeaderOrder = 100, AboveHeaderOrder = 104, ActingOrder = 105, FlyerOrder = 110, TransitOrder = 120, TooltipOrder = 130, ToastOrder = 140, MessageOrder = 150;

    public static SceneObject Build()
    {
        SceneObject root = SceneObject.Ui(Address);
        Canvas canvas = root.Add(new Canvas());
        root.Add(new UIMain { canvas = canvas });
        root.Add(new UIKeys());
        root.Add(new UIDynamicSystem());
        // Unlike the screen's own size, which the canvas is scaled to.
        CanvasScaler scaler = root.Add(new CanvasScaler { ReferenceResolution = new(843.75f, 1500) });
        root.Add(new UIScaleHandler { canvasScaler = scaler });

        UIBackground.AddTo(Layer(root, "background"));
        Layer(root, "mode_inactive").Active = false;
        Layer(root, "inactive").Active = false;
        Layer(root, "mode");
        Layer(root, "active");
        FooterTemplates.Fill(Layer(root, "footer"));
        Layer(root, "overlay");
        SceneObject popups = Layer(root, "popup"), open = Layer(popups, "active"), kept = Layer(popups, "cache");
        kept.Active = false;
        HeaderTemplates.Fill(Layer(root, "header"));
        SceneObject aboveHeader = Layer(root, "popup_above_header", AboveHeaderOrder);
        popups.Add(new UIPopup { groupActive = open, groupAboveHeader = aboveHeader, groupCache = kept });

        Layer(root, "flyer", FlyerOrder).Add(new UIFlyerSystem());
        TooltipTemplates.Fill(Layer(root, "tooltip", TooltipOrder));
        SceneObject toasts = Layer(root, "toast", ToastOrder);
        toasts.Add(new UIToast
        {
            textToastPrefab = new Template(ToastTemplates.TextAddress, ToastTemplates.Text),
            textToastContainer = toasts.Box("text", Screen.Width / 2f, 560, 0, 0),
            customToastContainer = toasts.Box("custom", Screen.Width / 2f, 670, 0, 0),
        });
        Layer(root, "message", MessageOrder).Add(new UIMessage());
        return root;
    }

    /// <param name="order">Place among all canvases; 0 to lie where it is written.</param>
    private static SceneObject Layer(SceneObject parent, string name, int order = 0)
    {
        SceneObject layer = parent.Layer(name);
        if (order > 0) layer.Add(new Canvas { OverrideSorting = true, SortingOrder = order });
        return layer;
    }
}
