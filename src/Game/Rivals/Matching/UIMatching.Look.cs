/*
 * Builds the matching page in code and moves it between its two looks, the search and the found
 * opponent. Build lays out the parts in painting order, later ones in front, and hands them to the
 * UIMatching component that it adds last. ShowSearching and ShowMatchedPreview both go through
 * ShowState, which stops running tweens, puts land and hideout to rest and, for a found opponent,
 * lets PlayMatched animate from there. Resting places are read once, at build time, so a state may
 * interrupt another without anything drifting.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Rivals;

// Two lands meet in a slanted line: the player's below, the other one's above. Masks are upright, so the upper land is made of strips.
public partial class UIMatching
{
    public const string Address = "ui_" + MatchingSystem.PageName;

    /// <summary>
    /// Height of the line at the left and right edge, and the strips that follow it: 1080 / 90
    /// makes 12, each about 15.7 pixels shorter than the one before. Width must stay a multiple of
    /// StripWidth, or the last strip passes the page's edge.
    /// </summary>
    private const float SeamLeft = 1050, SeamRight = 862, Width = 1080, StripWidth = 90;
    /// <summary>
    /// These run side by side. The longest, 0.35 seconds, fits into the 0.65 that MatchingSystem
    /// waits after ShowMatchedPreview.
    /// </summary>
    private const float DaySeconds = 0.15f, JumpSeconds = 0.35f, VersusSeconds = 0.3f;

    public required MatchingSide Self { get; init; }

    public required MatchingSide Opponent { get; init; }

    public required SceneObject objSearching { get; init; }

    public required SceneObject objMatched { get; init; }

    public required SceneObject versusRoot { get; init; }

    public required UILocalizationHandler matchedLocalization { get; init; }

    public required SceneObject[] searchDots { get; init; }

    /// <summary>Key of the sound when somebody is found.</summary>
    public string? sfxMatched { get; init; }

    /// <summary>Whose they are shows when somebody is found.</summary>
    private PeekingEyes eyes { get; init; } = null!;

    /// <summary>What somebody hides behind, and how far each jumps aside.</summary>
    private (RectTransform Thing, Vector2 Home, float Way)[] hideout { get; init; } = [];

    /// <summary>The upper land by night, in front of the one by day.</summary>
    private LandView[] night { get; init; } = [];

    private LandView[] day { get; init; } = [];

    private void ShowState(bool isMatched)
    {
        objSearching.Active = !isMatched;
        objMatched.Active = isMatched;
        Self.Root.Active = true;
        Opponent.Root.Active = versusRoot.Active = isMatched;
        // Must come before the resets below: a tween still running would overwrite them in its
        // next step.
        Tween.KillAll(this);
        // By night the opaque strips in front cover these, so they are needed only once the night
        // fades.
        foreach (LandView land in day) land.Enabled = isMatched;
        Darken(isMatched ? 0 : 1);
        foreach ((RectTransform thing, Vector2 home, _) in hideout) thing.AnchoredPosition = home;
        // Last, because it starts from the state set above; its fade brings the night back at 1
        // and takes it away again.
        if (isMatched) PlayMatched();
    }

    private void PlayMatched()
    {
        foreach (SceneObject dot in searchDots) dot.Active = false;
        Tween.Value(1, 0, DaySeconds, Darken).WithTarget(this).Unscaled();

        // The bushes jump apart, and out comes whoever sat there.
        Tween.Value(0, 1, JumpSeconds, way =>
        {
            // An arc on top of the sideways way: half way the height is 160 - 30 = 130 above home,
            // at the end 60 below it.
            foreach ((RectTransform thing, Vector2 home, float far) in hideout) thing.AnchoredPosition = home + new Vector2(far * way, 160 * MathF.Sin(way * MathF.PI) - 60 * way);
        }).WithEase(Ease.OutQuad).WithTarget(this).Unscaled();
        RectTransform figure = Opponent.Showcase.Rect;
        Vector2 place = OpponentHome;
        // Starts 60 to the side and 120 below its place, is 90 above it half way, and lands on it
        // exactly, as every offset is then zero.
        Tween.Value(0, 1, JumpSeconds, way => figure.AnchoredPosition = place + new Vector2(-60 * (1 - way), 150 * MathF.Sin(way * MathF.PI) - 120 * (1 - way)))
            .WithTarget(this).Unscaled();

        versusRoot.Transform.LocalScale = Vector2.Zero;
        // Grows to 1.15 in the first 65 percent of the time, then settles back to 1.
        Tween.Value(0, 1, VersusSeconds, way => versusRoot.Transform.LocalScale = new Vector2(way < 0.65f ? way / 0.65f * 1.15f : float.Lerp(1.15f, 1, (way - 0.65f) / 0.35f)))
            .WithTarget(this).Unscaled();
    }

    private void Darken(float share)
    {
        // At zero the strips are switched off, not merely drawn transparent.
        foreach (LandView land in night) (land.Enabled, land.Color) = (share > 0, Rgba.White.WithAlpha(share));
    }

    /// <summary>
    /// Where the opponent's figure rests. PlayMatched counts from here, not from the current
    /// position, which a stopped jump may have left in mid-air.
    /// </summary>
    private Vector2 OpponentHome { get; init; }

    public static SceneObject Build()
    {
        // The cancel button's handler captures this variable before the page exists; it is filled
        // below, before anybody can press.
        UIMatching? page = null;
        SceneObject root = FrameKit.Screen(Address);
        root.Layer("near").Add(new LandView { Theme = new LandTheme(KitArt.Library, "mill_creek"), GroundTop = 1320, Zoom = 1.2f, Shift = 240 });
        (LandView[] day, LandView[] night, SceneObject far) = FarLand(root);

        // A child of the far land, so the seam, added later, is painted over the bushes too.
        SceneObject hiding = far.Layer("hiding");
        (RectTransform, Vector2, float)[] hideout = Hideout(hiding, out PeekingEyes eyes);
        // Added before the seam and the player's side after it: the line covers the opponent's
        // figure, but not the player's.
        MatchingSide opponent = Side(root, "opponent", 716, 838, isMirrored: true, new Vector2(480, 64));
        Seam(root);
        MatchingSide self = Side(root, "self", 300, 1650, isMirrored: false, new Vector2(40, 1690));

        SceneObject searching = root.Layer("searching"), plate = searching.Plate("plate", "plate_dark", 150, 92, 780, 186).Object;
        plate.Title("text", "matching:searching", 390, 56, 720, 42, KitColors.Gold);
        SceneObject[] dots = [.. new[] { "leaf", "water", "fire" }.Select((element, i) =>
        {
            // Centres at 290, 390 and 490, around the middle of the 780 wide plate. A faint shadow
            // stays where a dot is off.
            float x = 390 + 100 * (i - 1);
            plate.Icon("shadow", "egg_common", x, 126, 76, element).Color = KitColors.White.WithAlpha(0.28f);
            return plate.Icon("dot", "egg_common", x, 126, 76, element).Object;
        })];
        searching.Button("btn_cancel", ButtonLook.Secondary, "matching:cancel", 664, 1716, 376, 128, () => page!.OnButtonCancel(), 44);

        SceneObject versus = root.Box("versus", 290, 730, 420, 420), matched = root.Layer("matched");
        versus.Icon("burst", "fx_hit_blunt", 210, 210, 420);
        versus.Title("text", "matching:versus", 210, 210, 400, 150, line: KitColors.LinePrimary);
        Image ribbon = matched.Plate("ribbon", "ribbon", 500, 1044, 570, 116, 0);
        ribbon.CatchesTouches = false;
        Label verdict = ribbon.Object.Title("text", Words.Plain(), 285, 49, 430, 44, line: KitColors.LineDanger);

        // Comes last because its required parts must all exist. The opponent's place is read here,
        // before any tween has moved the figure.
        page = root.Add(new UIMatching
        {
            Self = self, Opponent = opponent, OpponentHome = opponent.Showcase.Rect.AnchoredPosition, objSearching = searching, objMatched = matched, versusRoot = versus,
            matchedLocalization = verdict.Object.Get<UILocalizationHandler>()!, searchDots = dots, sfxMatched = "sfx_ui_matched", eyes = eyes, hideout = hideout, day = day, night = night,
        });
        return root;
    }

    /// <summary>The upper land, strip by strip down to the line, which hides their steps.</summary>
    private static (LandView[] Day, LandView[] Night, SceneObject Land) FarLand(SceneObject root)
    {
        SceneObject land = root.Layer("far");
        var theme = new LandTheme(KitArt.Library, "fern_hollow");
        List<LandView> day = [], night = [];
        for (float x = 0; x < Width; x += StripWidth)
        {
            // The line's height at the middle of the strip: the first gets 1050 - 188 * 45 / 1080,
            // about 1042. Each foot is thus at most some 8 pixels off the line.
            float foot = float.Lerp(SeamLeft, SeamRight, (x + StripWidth / 2) / Width);
            SceneObject strip = land.Box("strip", x, 0, StripWidth, foot);
            strip.Add(new RectMask());
            day.Add(View(strip, x, LandHour.Day));
            night.Add(View(strip, x, LandHour.Night));
        }
        return ([.. day], [.. night], land);

        // Each strip holds the whole land, moved back by the strip's own x, so that all pieces
        // join into one picture. Theme, zoom and shift must be the same in all of them.
        LandView View(SceneObject strip, float x, LandHour hour) =>
            strip.Box("land", -x, 0, Width, SeamLeft).Add(new LandView { Theme = theme, Hour = hour, GroundTop = 550, Zoom = 1.1f, Shift = 420 });
    }

    private static void Seam(SceneObject root)
    {
        // The slanted way across is about 1096 pixels; 60 more push the ends beyond the page's
        // edges. The angle is about 9.9 degrees.
        float length = Vector2.Distance(new(0, SeamLeft), new(Width, SeamRight)) + 60, angle = MathF.Atan2(SeamLeft - SeamRight, Width) * 180 / MathF.PI;
        // A picture with clear edges: a plain area would show steps where it is slanted.
        const float thick = 40;
        // Centred on the middle of the line, since it turns about its centre. Its 40 pixels must
        // stay thick enough to cover the strips' steps.
        Image line = root.Plate("seam", "seam", (Width - length) / 2, (SeamLeft + SeamRight - thick) / 2, length, thick);
        line.CatchesTouches = false;
        line.Transform.LocalRotation = angle;
    }

    /// <summary>Three bushes, a lunchbox behind them, and eyes.</summary>
    private static (RectTransform, Vector2, float)[] Hideout(SceneObject root, out PeekingEyes eyes)
    {
        const string bush = "land/fern_hollow/prop_bush";
        Image shine = root.Glow(560, 640, 300, Rgba.Hex("FFF0B0").WithAlpha(0.38f));
        RectTransform fern = root.Icon("fern", "land/fern_hollow/prop_fern", 132, 650, 300).Rect, lamp = root.Icon("lamp", "land/fern_hollow/prop_lamp", 962, 606, 376).Rect;
        RectTransform box = root.Icon("lunchbox", "pic_chest_lunchbox", 566, 676, 210).Rect;
        RectTransform left = root.Icon("bush", bush, 372, 720, 250).Rect, right = root.Icon("bush", bush, 780, 714, 232).Rect, middle = root.Icon("bush", bush, 580, 742, 270).Rect;
        // The eyes hang on the middle bush, so they leave with it and need no entry of their own
        // in the list.
        SceneObject white = middle.Object.Icon("eyes", "peek_eyes", middle.Size.X / 2 - 20, 138, 84).Object;
        Image pupils = white.Icon("pupils", "peek_pupils", white.Rect.Size.X / 2, 42, 84);
        eyes = white.Add(new PeekingEyes { Pupils = pupils.Rect });
        // Each way must carry its thing off the page: the left bush goes from 372 by -620 to -248,
        // and half its width of 250 does not reach back to the edge.
        return [Jumps(fern, -500), Jumps(lamp, 500), Jumps(box, 900), Jumps(shine.Rect, 900), Jumps(left, -620), Jumps(right, 620), Jumps(middle, -820)];

        static (RectTransform, Vector2, float) Jumps(RectTransform thing, float way) => (thing, thing.AnchoredPosition, way);
    }

    /// <summary>
    /// Builds one side, empty until Show fills it. The mirrored one is the opponent: this also
    /// decides IsPlayer, and with it whose colours the figure wears.
    /// </summary>
    private static MatchingSide Side(SceneObject page, string name, float x, float y, bool isMirrored, Vector2 plateAt)
    {
        const float width = 560, height = 128, face = 164, view = 860, sight = 0.65f;
        SceneObject root = page.Layer(name);
        UIShowcaseSlot figure = root.Showcase("figure", x, y, view, sight);
        // Only the figure's slot is flipped; plate, name and picture lie outside it and stay
        // readable.
        if (isMirrored) figure.Transform.LocalScale = new Vector2(-1, 1);
        Image picture = root.Icon("picture", (Sprite?)null, x, y - 260, 420);
        SceneObject plate = root.Plate("plate", "plate_dark", plateAt.X, plateAt.Y, width, height).Object;
        plate.Get<Image>()!.CatchesTouches = false;
        // The face is larger than the plate and stands out by 18 pixels above, below and at its
        // outer side: 560 - 164 + 18 = 414 on the right, -18 on the left.
        AvatarViewSlot avatar = plate.Avatar("face", isMirrored ? width - face + 18 : -18, (height - face) / 2, face);
        Label label = plate.Title("name", Words.Plain(), isMirrored ? width - face : face, height / 2, width - face - 40, 38, align: isMirrored ? TextAlign.Right : TextAlign.Left);
        return root.Add(new MatchingSide { IsPlayer = !isMirrored, Root = root, Face = avatar, Name = label, Showcase = figure, Picture = picture });
    }
}
