/*
 * Presents one newly opened feature as an overlay, from PresentAsync to its result. Begin fills
 * the page while the router opens it, PlayAsync waits for a tap or for time to run out, and
 * FlyAsync carries the medal to the feature's place, marks it as seen and has the locks refreshed.
 * Only then does the page close and the entrance event go out. Taps, back and confirm all meet in
 * isTapped, which the wait looks at once a frame.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Shows a feature that has just opened, and carries it to its place on the screen.</summary>
public sealed class UIFeatureUnlock : Page
{
    public const string PageName = "feature_unlock";

    /// <summary>
    /// Seconds without a tap until it goes on by itself, and seconds of the flight; path and
    /// shrinking share the latter so that they end together.
    /// </summary>
    private const float Patience = 4, FlightSeconds = 0.6f;
    private static readonly Vector2 IconPlace = new(540, 700);

    /// <summary>Free space between the feature's place and the last dot that leads there.</summary>
    private const float WayGap = 30;

    /// <summary>Where the dots begin that lead down to the feature's place, and where they bend. From the upper left, as all measures here.</summary>
    private static readonly Vector2 WayDown = new(540, 1240), BendDown = new(540, 1430);

    /// <summary>The same for a place above, at the right edge: past the ribbon's end and around the medal.</summary>
    private static readonly Vector2 WayUp = new(850, 930), BendUp = new(985, 880);

    /// <summary>
    /// Cleared in Begin, so that a tap from an earlier showing does not cut the next one short.
    /// </summary>
    private bool isTapped;

    /// <summary>Whether one is on the screen now.</summary>
    public static bool IsPresenting { get; private set; }

    public required Spotlight Spot { get; init; }

    public required SceneObject Medal { get; init; }

    public required Image Icon { get; init; }

    public required Label Title { get; init; }

    public required Label Line { get; init; }

    /// <summary>
    /// All that vanishes when the medal takes off: words, glow, sparks and dots. The medal stands
    /// outside it, or it would vanish too.
    /// </summary>
    public required SceneObject Rest { get; init; }

    /// <summary>Dots that lead to its place.</summary>
    public required Image[] Way { get; init; }

    /// <summary>Shows the opening of a feature until the player has seen it.</summary>
    /// <param name="isSaved">Whether the save remembers it.</param>
    /// <param name="onShown">Called when it is on the screen.</param>
    public static async Task<PresentationResult> PresentAsync(FeatureData feature, bool isSaved, Action? onShown, CancellationToken token)
    {
        UIFeatureUnlock? view = null;
        IsPresenting = true;
        try
        {
            UIRouteResult opened = await UIRouter.OpenOverlayAsync(PageName, page => (view = page.Get<UIFeatureUnlock>()!).Begin(feature), token);
            // Asked before the result, so that an opening that failed through cancelling is not
            // reported as one to retry.
            if (token.IsCancellationRequested) return PresentationResult.Cancelled;
            if (!opened.IsSuccess || view == null) return PresentationResult.Retry("The page of new features did not open.", opened.Exception);
            onShown?.Invoke();
            return await view.PlayAsync(feature, isSaved, token);
        }
        finally { IsPresenting = false; }
    }

    /// <summary>A game that ends while one is shown never comes to its end.</summary>
    internal static void ResetRuntimeState() => IsPresenting = false;

    public override PageLook Look => new(Footer: true, OverHeader: true, IsQuiet: true);

    /// <summary>
    /// Does not close the page: going back counts as a tap, so that the flight and the mark in the
    /// save still follow.
    /// </summary>
    public override void OnBack() => isTapped = true;

    public override void OnConfirm() => isTapped = true;

    private void Begin(FeatureData feature)
    {
        isTapped = false;
        Icon.Sprite = KitArt.Sprite(feature.icon);
        Title.Say(feature.displayNameKey);
        Line.Say(feature.descriptionKey);
        Rest.Active = true;
        Area? place = TargetOf(feature) is { ActiveInHierarchy: true } target ? Spotlight.PlaceOf(target.Rect) : null;
        // Without a visible place the spotlight gets an area of no size outside the screen.
        Spot.Frame(place ?? new Area(-200, -200, 0, 0), 0);
        ShowWay(place);
        // 221 is half of 442, which puts the middle on IconPlace. Place and scale are set anew
        // because a flight leaves the medal moved and shrunk to 0.2.
        Medal.Rect.Place(IconPlace.X - 221, IconPlace.Y - 221, 442, 442);
        Medal.Transform.LocalScale = new Vector2(0.3f);
        _ = Medal.Transform.TweenScale(1, 0.35f).WithEase(Ease.OutBack).Unscaled();
        AudioManager.PlayEffect("sfx_ui_feature_unlock", AudioSFXChannel.UI);
    }

    /// <summary>
    /// Lays the dots along a curve to the place, or hides them without one. Areas count from the
    /// lower edge and dots from the upper, hence Screen.Height minus y. On a screen 1920 high, a
    /// centre at 1500 lies 420 from the top, less than 930, so the way goes up; a centre at 100
    /// lies at 1820, and it goes down.
    /// </summary>
    private void ShowWay(Area? place)
    {
        foreach (Image dot in Way) dot.Object.Active = place != null;
        if (place is not { } area) return;
        bool isAbove = Screen.Height - area.Center.Y < WayUp.Y;
        (Vector2 start, Vector2 bend) = isAbove ? (WayUp, BendUp) : (WayDown, BendDown);
        // Mirrors the upper way for a place on the left: on a width of 1080 the start moves from
        // 850 to 230 and the bend from 985 to 95.
        if (isAbove && area.Center.X < IconPlace.X) (start.X, bend.X) = (Screen.Width - start.X, Screen.Width - bend.X);
        var end = new Vector2(area.Center.X, Screen.Height - (isAbove ? area.Y - WayGap : area.Top + WayGap));
        for (int i = 0; i < Way.Length; i++)
        {
            // With 8 dots t goes from 0 to 1 in steps of 1/7. Fewer than two dots would divide by
            // zero.
            float t = (float)i / (Way.Length - 1), size = Way[i].Rect.Size.X;
            // A curve of three points: t = 0 gives the start, t = 1 the end, and halfway it is a
            // quarter start, half bend and a quarter end, so it leans towards the bend without
            // touching it.
            Vector2 dot = Vector2.Lerp(Vector2.Lerp(start, bend, t), Vector2.Lerp(bend, end, t), t);
            Way[i].Rect.Place(dot.X - size / 2, dot.Y - size / 2, size, size);
        }
    }

    private async Task<PresentationResult> PlayAsync(FeatureData feature, bool isSaved, CancellationToken token)
    {
        double end = Time.UnscaledNow + Patience;
        while (!isTapped && Time.UnscaledNow < end && !token.IsCancellationRequested && IsActiveAndEnabled) await Wait.NextFrame();
        // Comes before the token, since a page that is already gone needs no closing. Neither way
        // of cancelling marks the feature as seen.
        if (!IsActiveAndEnabled) return PresentationResult.Cancelled;
        if (token.IsCancellationRequested)
        {
            CloseUI();
            return PresentationResult.Cancelled;
        }
        using (ActingSystem.Hold(Object.Name)) await FlyAsync(feature, isSaved);
        if (feature.uiPreloadProfile is { } profile) UIPreloadControl.Preload(profile);
        // The page may go away during the flight; the event and the completed result follow all
        // the same.
        if (this.Exists()) CloseUI();
        EventManager.TriggerEvent(EventNameFeature.EVENT_FEATURE_ENTRANCE_SHOW_UI, new UIFeatureEntranceShowArgs { featureName = feature.featureName });
        return PresentationResult.Completed;
    }

    /// <summary>To the feature's place, whose lock falls off as it lands; without one it shrinks where it is.</summary>
    private async Task FlyAsync(FeatureData feature, bool isSaved)
    {
        Rest.Active = false;
        // Looked up again, because the place may have come or gone while the page waited.
        SceneObject? target = TargetOf(feature);
        if (target is { ActiveInHierarchy: true })
        {
            Vector3 from = Medal.Transform.Position, to = new(Spotlight.PlaceOf(target.Rect).Center, 0);
            // Passes a point beside the middle of the straight line: from (540, 1200) to (140,
            // 100) the middle is (340, 650), so it flies by way of (400, 740).
            _ = Medal.Transform.TweenPath([Vector3.Lerp(from, to, 0.5f) + new Vector3(60, 90, 0), to], FlightSeconds).WithEase(Ease.InQuad).Unscaled();
        }
        else GLog.LogWarning("=== UIFeatureUnlock: 找不到功能位置 - " + feature.featureName + " ===");
        // Only the shrinking is awaited. It runs with or without a place, and takes as long as the
        // path.
        await Medal.Transform.TweenScale(0.2f, FlightSeconds).WithEase(Ease.InQuad).Unscaled();
        // Has to come before the locks are refreshed: FeatureUtility.LooksOpen goes by this mark,
        // and a feature still waiting in the queue would otherwise keep its lock.
        if (isSaved) FeatureUtility.MarkUnlockPresented(feature.featureName);
        if (FeatureSystem.TryGetInstance(out FeatureSystem? features)) features.RefreshLocks();
        if (this.Exists() && target != null) Spot.Bounce();
        await Wait.UnscaledSeconds(0.2);
    }

    /// <summary>
    /// Also finds places that are hidden, so callers check ActiveInHierarchy before they aim at
    /// one.
    /// </summary>
    private static SceneObject? TargetOf(FeatureData feature) => UIDynamicControl.GetDynamicTargetIncludingInactive(feature.featureName);

    public static SceneObject Build()
    {
        UIFeatureUnlock? page = null;
        SceneObject root = FrameKit.Screen("ui_" + PageName);
        Spotlight spot = Spotlight.AddTo(root, 0.96f);
        SceneObject catcher = root.Layer("tap");
        catcher.Add(new Image { Color = Rgba.Clear });
        // The handler reads page when tapped, and the end of Build has set it by then.
        catcher.Add(new Button()).Clicked += () => page!.isTapped = true;

        root.Rays(IconPlace.X, IconPlace.Y, 820, count: 16);
        SceneObject rest = root.Layer("rest");
        rest.Glow(IconPlace.X, IconPlace.Y, 460);
        rest.Title("head", "feature_unlock:title", 540, 384, 900, 46, KitColors.Gold);
        (float X, float Y, float Size)[] sparks = [(200, 560, 80), (880, 500, 100), (930, 840, 64), (160, 850, 60), (740, 440, 50)];
        foreach ((float x, float y, float size) in sparks) rest.Icon("spark", "fx_spark", x, y, size);
        SceneObject medal = root.Plate("medal", "round_button", IconPlace.X - 221, IconPlace.Y - 221, 442, 442).Object;
        Image icon = medal.Icon("icon", "icon_feature_pet", 221, 214, 302);
        Label title = rest.Ribbon(Words.Plain(), 540, 880, 560, 64);
        Label line = rest.Paragraph("line", Words.Plain(), 90, 1036, 900, 190, 50, KitColors.White, TextAlign.Center);
        (line.Outline, line.OutlineWidth) = (KitColors.Ink, 5);
        // Eight dots, growing from 18 to 25 towards the place. They lie at zero until ShowWay
        // spreads them.
        Image[] way = [.. Enumerable.Range(0, 8).Select(i => rest.Icon("way", "disc", 0, 0, 18 + i))];
        foreach (Image dot in way) dot.Color = KitColors.Gold;
        rest.Sit("pet_leaf_common", 250, 1490, 1);
        rest.Title("go_on", "feature_unlock:tap", 540, 1628, 800, 34, Rgba.Hex("E9D9F2"));
        page = root.Add(new UIFeatureUnlock { Spot = spot, Medal = medal, Icon = icon, Title = title, Line = line, Rest = rest, Way = way });
        return root;
    }
}
