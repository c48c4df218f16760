using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// The loading screen: covers everything from the program's first picture until the lobby stands, and again during a restart. One
/// object that survives all scenes.
/// </summary>
public sealed class UILanding : Component, IFrameUpdate
{
    /// <summary>Above everything else on the screen.</summary>
    private const int Order = 200;

    /// <summary>Seconds for which it waits at most for what it is about to uncover.</summary>
    private const float LongestWait = 1;

    /// <summary>What a frame counts at most while it waits and fades, in seconds.</summary>
    private const float LongestFrame = 1 / 30f;

    private const float FillSeconds = 0.2f, LastFillSeconds = 0.04f, FadeSeconds = 0.15f, HintSeconds = 4, BarLeft = 120, BarWidth = 840;

    /// <summary>Keys of the hints are this and a number from 001 to the count.</summary>
    public const string HintPrefix = "loading:hint_";

    /// <inheritdoc cref="HintPrefix"/>
    public const int HintCount = 6;

    private const string PictureName = "ui/pic_loading";

    private static UILanding? instance;

    // Not the game's source: how long a start takes must not change what happens afterwards.
    private readonly Random dice = new();
    private float target, shown, hintTime, closingTime;
    private bool isClosing, hasLetters;
    private Vector2? logoPlace;

    /// <summary>Whether it still covers the screen.</summary>
    public static bool IsShowing => UIScreen.IsCovered;

    public required CanvasGroup Group { get; init; }

    public required Image Fill { get; init; }

    /// <summary>Rides on the head of the bar.</summary>
    public required SceneObject Rider { get; init; }

    public required RectTransform Logo { get; init; }

    public required Label Hint { get; init; }

    /// <summary>What fills the whole screen behind logo and bar; for a window that opens before the game runs.</summary>
    public static Picture PictureIn(ArtLibrary art) => art.Find(PictureName)!.Picture();

    /// <summary>Covers the screen, from an empty bar on.</summary>
    public static void Show()
    {
        if (!instance.Exists())
        {
            SceneObject screen = Build();
            screen.Active = false;
            Scenes.KeepAcrossLoads(screen);
            instance = screen.Get<UILanding>()!;
            UIScreen.Cover = screen;
        }
        instance.Begin();
    }

    /// <summary>Hears how the start of a new scene goes; the scene's event bus must stand.</summary>
    public static void Follow()
    {
        if (!instance.Exists()) return;
        EventManager.StartListening<LandingUIArgs>(EventNameLoading.EVENT_LOADING_REFRESH_UI, instance.OnRefresh);
        EventManager.StartListening<LandingUIArgs>(EventNameLoading.EVENT_LOADING_CLOSE_UI, instance.OnClose);
    }

    public static void ResetRuntimeState()
    {
        instance = null;
        UIScreen.Cover = null;
    }

    public void FrameUpdate()
    {
        // The bar is full before it fades, however quick the start was.
        float step = Time.UnscaledDelta / (isClosing ? LastFillSeconds : FillSeconds);
        shown += (target - shown) * MathF.Min(1, step);
        ShowFill();
        Logo.LocalRotation = MathF.Sin((float)Time.UnscaledNow * 1.8f);
        if (isClosing)
        {
            // A start that held up the frames must not count as time in which the lobby was painted.
            float time = MathF.Min(Time.UnscaledDelta, LongestFrame);
            closingTime += time;
            if (Group.Alpha == 1 && closingTime < LongestWait && (closingTime == 0 || IsHomeUnfinished())) return;
            Group.Alpha -= time / FadeSeconds;
            if (Group.Alpha <= 0) Object.Active = false;
            return;
        }
        hintTime -= Time.UnscaledDelta;
        if (hintTime <= 0) NextHint();
    }

    /// <summary>The world behind the lobby and its drawings may take a moment longer than the lobby itself.</summary>
    private static bool IsHomeUnfinished() =>
        !Pictures.AreReady || BattlePresentationControl.HasThingsOnTheirWay || (BattleSystem.TryGetInstance(out BattleSystem? battle) && battle.CurrentWorldState == BattleWorldState.Preparing);

    private void Begin()
    {
        if (Object.Active && !isClosing) return;
        isClosing = hasLetters = false;
        target = shown = hintTime = closingTime = 0;
        Hint.Object.Active = false;
        Group.Alpha = 1;
        ShowFill();
        Object.Active = true;
        logoPlace ??= Logo.AnchoredPosition;
        Logo.AnchoredPosition = logoPlace.Value + new Vector2(0, 700);
        _ = Logo.TweenAnchored(logoPlace.Value, 0.5f).WithEase(Ease.OutBack).Unscaled();
    }

    private void OnRefresh(LandingUIArgs args)
    {
        target = MathF.Max(target, args.currentProgress);
        Hint.Object.Active = args.isShowHintText;
    }

    private void OnClose(LandingUIArgs args)
    {
        OnRefresh(args);
        isClosing = true;
    }

    private void ShowFill()
    {
        Fill.FillAmount = shown;
        Rider.Rect.AnchoredPosition = new Vector2(BarLeft + BarWidth * shown, Rider.Rect.AnchoredPosition.Y);
    }

    private void NextHint()
    {
        if (!FontManager.TryGetInstance(out FontManager? fonts) || fonts.font == null) return;
        if (!hasLetters) FirstLetters.Paint(fonts.font);
        hasLetters = true;
        hintTime = HintSeconds;
        Hint.Object.Get<UILocalizationHandler>()!.SetLocalizationKey(string.Create(CultureInfo.InvariantCulture, $"{HintPrefix}{1 + dice.Next(HintCount):000}"));
    }

    private static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen("ui_loading");
        root.Add(new Canvas { SortingOrder = Order });
        var group = root.Add(new CanvasGroup());
        // The large picture comes a moment after the first frame.
        root.Layer("sky").Add(new Image { Color = Rgba.Hex("6FC4F2") });
        root.Layer("picture").Add(new Image { Sprite = KitArt.Sprite(PictureName) });
        Image logo = root.Icon("logo", "ui/pic_title_logo", 540, 300, 500);
        Image fill = root.Bar("bar", BarLeft, 1744, BarWidth, 56, "legendary");
        SceneObject rider = root.Spinner(BarLeft, 1772, 124).Object;
        Label hint = root.Title("hint", Words.Plain(), 540, 1849, 1000, 36);
        root.Add(new UILanding { Group = group, Fill = fill, Rider = rider, Logo = logo.Rect, Hint = hint });
        return root;
    }
}
