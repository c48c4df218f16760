/*
 * Plays a timed newspaper page and records in its arguments whether it ran to the end. OnOpen
 * resets the countdown and dresses the page with the next neighbour; FrameUpdate then counts down
 * in unscaled time and sets isWatched when time is up. OnClose closes at once for a watched or
 * free film, and otherwise opens a question, with isAsked holding the countdown until
 * GoOnAfterTheQuestion releases it. Build lays out the scene and hands the popup the parts that
 * ShowProgress and OnOpen change later.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Shows the film that stands in for an advertisement.</summary>
public sealed class PopupAdFilmArgs() : PopupArgs(PopupAdFilm.Address)
{
    /// <summary>How long it lasts.</summary>
    public float seconds = 5;

    /// <summary>Whether the player may leave at any time without being asked.</summary>
    public bool isFree;

    /// <summary>It was seen to its end.</summary>
    public bool isWatched;
}

/// <summary>
/// A page of the valley's newspaper in place of a film. It says that it is one, lasts a few seconds, and waits for the player to
/// close it. Who leaves earlier is asked first.
/// </summary>
public sealed class PopupAdFilm : PopupBase, IFrameUpdate
{
    public const string Address = "popup_ad_film";

    /// <summary>
    /// Text keys of name and line, the drawing, and a factor for its size. OnOpen shows the drops
    /// only for the first entry, so whichever stands in front gets them.
    /// </summary>
    private static readonly (string Name, string Line, string Figure, float Size)[] Neighbours =
        [("film:bucket.name", "film:bucket.line", "unit_001_common", 1), ("film:lid.name", "film:lid.line", "unit_004_uncommon", 0.64f), ("film:laundry.name", "film:laundry.line", "unit_005_uncommon", 0.8f), ("film:barrel.name", "film:barrel.line", "unit_008_rare", 0.56f)];

    /// <summary>Pixels that a unit of the first neighbour's drawing takes.</summary>
    private const float MiddleScale = 1.4f, SideScale = 0.92f;

    /// <summary>Seconds from one neighbour's step forward to the next.</summary>
    private const float StepSeconds = 0.35f;

    private static readonly Rgba Paper = Rgba.Hex("FFE9C6");

    // Which one comes next; the game's own draws stay as they are.
    private static int turn;

    /// <summary>
    /// The opener's own object where one was passed, so the opener can read isWatched from it after
    /// the popup has closed.
    /// </summary>
    private PopupAdFilmArgs film = new();
    /// <summary>
    /// Seconds still to run; at 0 or below the page shows its finished state.
    /// </summary>
    private float left;
    /// <summary>
    /// True while the question about leaving is open. It halts the countdown and keeps a second
    /// question from opening.
    /// </summary>
    private bool isAsked;

    public required Label Name { get; init; }

    public required Label Line { get; init; }

    /// <summary>The neighbour, once for each element.</summary>
    public required PuppetView[] Figures { get; init; }

    /// <summary>What buckets spill.</summary>
    public required SceneObject Drops { get; init; }

    public required Image Ring { get; init; }

    public required Label Seconds { get; init; }

    public required Image Fill { get; init; }

    /// <summary>What shows while it runs, and what afterwards.</summary>
    public required SceneObject[] WhileRunning { get; init; }

    /// <inheritdoc cref="WhileRunning"/>
    public required SceneObject[] WhenDone { get; init; }

    public required SceneObject CloseButton { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // Missing arguments, or those of another type, give the defaults: five seconds, and
        // leaving early is asked about.
        film = args as PopupAdFilmArgs ?? new PopupAdFilmArgs();
        left = film.seconds;
        isAsked = false;
        (string name, string line, string figure, float size) = Neighbours[turn++ % Neighbours.Length];
        Name.Object.Get<UILocalizationHandler>()!.SetLocalizationKey(name);
        Line.Object.Get<UILocalizationHandler>()!.SetLocalizationKey(line);
        // Matched to Figures by index, so there must be at least as many elements as figures;
        // Build makes three of each.
        string[] elements = ["leaf", "fire", "water"];
        for (int i = 0; i < Figures.Length; i++)
        {
            Figures[i].Figure = GamePuppets.Library.Find(figure, colorSet: elements[i]);
            // The last figure stands in the middle and is drawn larger. For the second neighbour
            // that is 0.64 × 1.4 = 0.896, against 0.64 × 0.92 = 0.5888 at the sides.
            Figures[i].Unit = size * (i == Figures.Length - 1 ? MiddleScale : SideScale);
            Figures[i].Object.Get<Animator>()!.Controller = GamePuppets.Library.ControllerOf(figure);
            // With three figures the delays are 0, 0.35 and 0.7 seconds; the drops follow together
            // at 1.05.
            StepForward(Figures[i].Transform, i * StepSeconds);
        }
        Drops.Active = figure == Neighbours[0].Figure;
        if (Drops.Active)
            foreach (SceneObject drop in Drops.Children) StepForward(drop.Transform, Figures.Length * StepSeconds);
        ShowProgress();
    }

    public void FrameUpdate()
    {
        // Once left has reached 0 this returns at the top, so the notice sounds only once for an
        // opening.
        if (left <= 0 || IsClosing || isAsked) return;
        left -= Time.UnscaledDelta;
        ShowProgress();
        if (left > 0) return;
        film.isWatched = true;
        AudioManager.PlayEffect("sfx_ui_shared_notice");
    }

    /// <summary>Closes it when it is over. Before that it asks, and stands still meanwhile.</summary>
    public override void OnClose()
    {
        // A free film left early closes with isWatched still false, which tells it apart from one
        // seen to its end.
        if (film.isWatched || film.isFree)
        {
            base.OnClose();
            return;
        }
        if (isAsked) return;
        isAsked = true;
        // Kept so that the answer and the wait below act only while Opening still has this value;
        // a late answer must not touch a later opening.
        int opening = Opening;
        MessageControl.OnShowMessage(new MsgArgs
        {
            msgName = "msg_confirm",
            content = LocalizationResolver.GetLocalization("film:leave"),
            onConfirm = () =>
            {
                // Calls the base directly: this class's own OnClose would stop at isAsked or ask
                // once more, since the film is not watched.
                if (opening == Opening) base.OnClose();
            },
        });
        GoOnAfterTheQuestion(opening).Forget();
    }

    private static void StepForward(Transform who, float delay)
    {
        // Ends tweens left from an earlier opening, which would otherwise pull at the same scale.
        Tween.KillAll(who);
        // Shrinks the part to almost nothing at once, so that it stays out of sight through its
        // delay and then pops up.
        who.LocalScale = new Vector2(0.01f);
        _ = who.TweenScale(1, 0.3f).WithEase(Ease.OutBack).WithDelay(delay).Unscaled();
    }

    private async Task GoOnAfterTheQuestion(int opening)
    {
        // The message may not be up yet right after it was asked for, so this waits for it to
        // appear before waiting for it to go. With the second wait alone the countdown could
        // resume at once. Both waits also end when the popup no longer exists.
        await Wait.Until(() => UIMessage.IsShowing || !this.Exists());
        await Wait.Until(() => !UIMessage.IsShowing || !this.Exists());
        if (opening == Opening) isAsked = false;
    }

    private void ShowProgress()
    {
        // With 2 of 5 seconds left the share is 1 - 2/5 = 0.6. A length of 0 or less counts as
        // full, which avoids dividing by zero.
        float share = film.seconds <= 0 ? 1 : Math.Clamp(1 - left / film.seconds, 0, 1);
        Fill.FillAmount = Ring.FillAmount = share;
        // Rounds up, so 0.3 seconds still reads as 1 and 0 appears only when the film is over.
        Seconds.Text = MathF.Ceiling(MathF.Max(0, left)).ToString(CultureInfo.InvariantCulture);
        bool done = left <= 0;
        foreach (SceneObject part in WhileRunning) part.Active = !done;
        foreach (SceneObject part in WhenDone) part.Active = done;
        CloseButton.Active = done || film.isFree;
    }

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        SceneObject page = root.Layer("page");
        page.Backdrop(light: true);
        page.Title("paper", "film:paper", 540, 206, 960, 88, Rgba.Hex("FFF3DC"));
        page.Area("rule", 60, 276, 960, 8, KitColors.Ink);
        page.Area("rule", 60, 292, 960, 4, KitColors.Ink);
        page.Note("subtitle", "film:subtitle", 540, 338, 900, 36, align: TextAlign.Center);

        (LandView land, SceneObject window) = page.MovingLandWindow("view", "mill_creek", 60, 392, 960, 850, around: Paper);
        (land.GroundTop, land.Zoom, land.Shift) = (500, 1.15f, 300);
        window.Icon("sun", "sunburst", 480, 470, 1400).Color = Rgba.White.WithAlpha(0.5f);
        // The middle neighbour comes last, because OnOpen gives the last figure the larger scale
        // and the latest entrance.
        PuppetView[] figures = [Neighbour(window, 168, 700), Neighbour(window, 792, 700), Neighbour(window, 480, 760)];
        SceneObject drops = window.Layer("drops");
        foreach ((float x, float y, float size, float tilt) in ((float, float, float, float)[])[(274, 262, 96, -70), (694, 214, 80, -110)])
            drops.Icon("drop", "bullet_0012_drop", x, y, size).Transform.LocalRotation = tilt;

        Label name = page.Title("name", Words.Plain(), 540, 1332, 960, 84, KitColors.Gold, KitColors.LinePrimary);
        name.Foot = KitColors.GoldFoot;
        Label line = page.Note("line", Words.Plain(), 540, 1432, 960, 44, align: TextAlign.Center);
        page.Note("note", "film:note", 540, 1550, 960, 32, KitColors.Quiet, TextAlign.Center);

        SceneObject foot = page.Plate("foot", "plate_dark", -20, 1676, 1120, 290).Object;
        Image fill = foot.Bar("bar", 80, 84, 960, 48, "legendary");
        SceneObject wait = foot.Title("wait", "film:wait", 560, 178, 960, 36).Object;
        SceneObject check = foot.Icon("check", "icon_glyph_check", 160, 120, 110).Object;
        SceneObject done = foot.Title("done", "film:done", 240, 122, 800, 44, align: TextAlign.Left).Object;

        SceneObject clock = page.Box("clock", 922, 26, 132, 132);
        clock.Icon("ground", "disc", 66, 66, 112).Color = KitColors.Deep;
        clock.Icon("track", "cooldown_ring", 66, 66, 132);
        Image ring = clock.Icon("ring", "cooldown_ring_fill", 66, 66, 132);
        ring.FillFrom = FillFrom.Clockwise;
        Label seconds = clock.Title("seconds", Words.Plain(), 66, 64, 100, 56);

        // The button needs its action before the popup exists, and the popup needs the button. The
        // lambda reads this variable only when pressed, by which time it is set.
        PopupAdFilm? popup = null;
        Button close = page.CloseButton(988, 92, () => popup!.OnClose());
        // The parent of the fill is listed, so that the whole bar disappears at the end and not
        // just its filling.
        popup = root.Add(new PopupAdFilm
        {
            defaultDisplayLayer = PopupDisplayLayer.AboveHeader,
            Name = name, Line = line, Figures = figures, Drops = drops, Ring = ring, Seconds = seconds, Fill = fill,
            WhileRunning = [fill.Object.Parent!, wait, clock], WhenDone = [check, done], CloseButton = close.Object,
        });
        return root;

        static PuppetView Neighbour(SceneObject parent, float x, float ground)
        {
            SceneObject place = parent.Box("neighbour", x, ground, 0, 0);
            // Must be on the same object as the PuppetView, as OnOpen looks for it there to set
            // the controller. It runs unscaled, like the countdown.
            place.Add(new Animator { Clock = AnimatorClock.Unscaled });
            return place.Add(new PuppetView { CatchesTouches = false });
        }
    }
}
