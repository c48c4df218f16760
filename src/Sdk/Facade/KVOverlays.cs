using HammerHatch.Ui;

namespace HammerHatch.Sdk;

/// <summary>The SDK's own canvas above all others: covers while something comes, and short hints.</summary>
public sealed class KVOverlays : Component
{
    /// <summary>Above the game's messages, which cover the screen while a purchase is under way.</summary>
    public const int Order = 200;

    private const float Veil = 0.35f;

    public required SceneObject Loading { get; init; }

    public required SceneObject LoadingWait { get; init; }

    public required SceneObject LoadingBuy { get; init; }

    public required SceneObject Video { get; init; }

    public required SceneObject Interstitial { get; init; }

    public required KVHinit Toast { get; init; }

    /// <summary>The SDK's panel lies here, below what covers and tells.</summary>
    public required SceneObject PanelPlace { get; init; }

    /// <summary>Where windows of the stand-in lie: above the covers, below the hints.</summary>
    public required SceneObject Windows { get; init; }

    public static KVOverlays Build()
    {
        SceneObject root = FrameKit.Screen("[SDK overlays]");
        root.Add(new Canvas { SortingOrder = Order });
        SceneObject panel = root.Layer(KVDText.PanelObject);
        SceneObject loading = Cover(root, KVDText.LoadingObject), wait = loading.Layer(KVDText.LoadingWait), buy = loading.Layer(KVDText.LoadingBuy);
        wait.Spinner(540, 960, 260);
        SceneObject video = Cover(root, KVDText.VideoObject), interstitial = Cover(root, KVDText.InterstitialObject);
        video.Spinner(540, 960, 260);
        interstitial.Spinner(540, 960, 260);
        SceneObject windows = root.Layer("windows");
        var toast = new KVHinit { Template = KVHinit.Row };
        root.Layer(KVDText.ToastObject).Add(toast);
        var overlays = new KVOverlays { PanelPlace = panel, Loading = loading, LoadingWait = wait, LoadingBuy = buy, Video = video, Interstitial = interstitial, Toast = toast, Windows = windows };
        root.Add(overlays);
        Scenes.Active.Add(root);
        Scenes.KeepAcrossLoads(root);
        return overlays;
    }

    public void ShowLoading(bool show, bool purchase)
    {
        Loading.Active = show;
        LoadingBuy.Active = purchase;
        LoadingWait.Active = !purchase;
    }

    private static SceneObject Cover(SceneObject root, string name)
    {
        SceneObject cover = root.Layer(name);
        cover.Scrim(Veil);
        cover.Active = false;
        return cover;
    }
}
