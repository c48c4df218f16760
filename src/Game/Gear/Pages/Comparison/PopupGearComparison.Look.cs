/*
 * Builds the comparison window, lays it out for the case at hand and moves its parts. Build
 * creates the stage with the hero, the panel with two cards and their buttons, and a hidden
 * question, then hands them to the popup as slot views and as Look. Arrange sets places, colours
 * and visible marks from the two ComparisonValue numbers and the mode. RevealCandidate and
 * ShowExchange start from those places, so Arrange has to run before them. Both end with PopMarks
 * for the arrows and HoldDecisions, which ignores taps while things move.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;
using Screen = HammerHatch.Engine.Drawing.Screen;

namespace HammerHatch.Gear;

// Cards side by side, the hero on the ribbon. Yellow is only what nobody regrets: to wear what is better, to sell what is of no use.
public sealed partial class PopupGearComparison
{
    /// <summary>
    /// The panel's own measures. Cards end at 98 + 624 = 722, which leaves 64 below them in the 786
    /// of the window without buttons.
    /// </summary>
    private const float Left = 72, Top = 810, Width = 936, Height = 930, HeightWithoutButtons = 786, CardWidth = 406, CardHeight = 624, CardTop = 98;
    /// <summary>
    /// The piece is centred in its card: (406 - 156) / 2 = 125 from the left.
    /// </summary>
    private const float PieceSize = 156, PieceLeft = (CardWidth - PieceSize) / 2, PieceTop = 30;
    /// <summary>
    /// Two cards fill the width evenly: 50 + 406 = 456, a gap of 24, then 480 + 406 = 886, which
    /// leaves 50 on the right. A single card stands at (936 - 406) / 2 = 265. The buttons share
    /// these left edges, so a card moved here needs its button moved too.
    /// </summary>
    private const float RibbonWidth = 600, FirstCard = 50, SecondCard = 480, OnlyCard = (Width - CardWidth) / 2, ButtonTop = 752, ButtonHeight = 128, HalfButton = 198, RowHeight = 58;

    /// <summary>Height of the window's usual place.</summary>
    public const float DefaultWindowY = 400;

    /// <summary>Lower edge of the window at its usual place, from the lower edge of the screen.</summary>
    private const float Raised = DefaultWindowY;

    /// <summary>Half of the world units that 200 pixels of the hero's picture show.</summary>
    private const float HeroSight = 0.93f;

    /// <summary>Seconds in which the new piece falls into its card, and in which two cards change places.</summary>
    private const float FallSeconds = 0.18f, SwapSeconds = 0.24f;

    private static readonly Rgba Better = Rgba.Hex("FFE9A0"), Worse = Rgba.Hex("C9D3F2"), BetterGlow = Rgba.Hex("FFC94A"), WorseGlow = Rgba.Hex("9AA8D8");

    /// <summary>For developer's tools that want the window at another height; null for its usual one.</summary>
    public static Func<float>? AskWindowY { get; set; }

    public required PopupGearComparisonLook Look { get; init; }

    /// <summary>Puts cards and buttons where they belong, and says what this is about.</summary>
    private void Arrange(string titleKey)
    {
        bool isPair = hasEquippedComparison, isDetails = comparisonMode == ComparisonMode.EquippedDetails;
        Look.Title.Say(titleKey);
        Look.Panel.Place(Left, Top + Raised, Width, isDetails ? HeightWithoutButtons : Height);
        // With nothing worn to compare, the piece counts as better by 1, so it gets the golden
        // look; the arrows ask for isPair as well and stay hidden.
        int difference = !isPair ? 1 : candidateSlotView.ComparisonValue.CompareTo(equippedSlotView.ComparisonValue);
        bool isBetter = difference > 0;
        // What he has just taken off stays where it was, and its buttons with it: where "Wear" stood, the next tap leaves it in the bag.
        bool staysInBag = slotFeedbackPending && !isDetails && !isBetter;
        // In the staysInBag case the two views trade places: the worn view now shows the piece
        // that has just been put on, and that one stood on the right before.
        equippedSlotView.Object.Rect.Place(!isPair ? OnlyCard : staysInBag ? SecondCard : FirstCard, CardTop, CardWidth, CardHeight);
        candidateSlotView.Object.Rect.Place(!isPair ? OnlyCard : staysInBag ? FirstCard : SecondCard, CardTop, CardWidth, CardHeight);
        Look.Stays.Active = staysInBag;
        // Sell and Wear share the width of the left card when the old piece may be sold: Sell
        // covers 50 to 248, Wear starts at 50 + 406 - 198 = 258, so 10 remain between them.
        // Without a sale Wear takes all 406, from 50.
        float width = staysInBag && canSellCandidate ? HalfButton : CardWidth;
        Look.Sell.Object.Rect.Place(FirstCard, ButtonTop, width, ButtonHeight);
        // Outside the staysInBag case Wear stands under the right card, or in the middle at 265
        // when there is no Sell button to balance it.
        Look.Wear.Object.Rect.Place(staysInBag ? FirstCard + CardWidth - width : canSellCandidate ? SecondCard : OnlyCard, ButtonTop, width, ButtonHeight);

        Look.Wear.SetLook(isBetter ? ButtonLook.Primary : ButtonLook.Secondary);
        // Selling is the highlighted choice only for a piece that is neither better nor worth
        // keeping, so at most one of the two buttons is Primary.
        Look.Sell.SetLook(isBetter || isWorthKeeping ? ButtonLook.Secondary : ButtonLook.Primary);
        // A fresh offer and a stored piece have prices of their own; the mode chooses which one is
        // shown.
        Look.Price.Show((comparisonMode == ComparisonMode.ForgeDecision ? AllBattleGear.Anvil.coinsForForged : AllBattleGear.Anvil.coinsForStored).ToString(CultureInfo.InvariantCulture));
        // Equal values light neither arrow, and the number keeps its soft colour below.
        Look.PowerUp.Active = isPair && difference > 0;
        Look.PowerDown.Active = isPair && difference < 0;
        Look.GoldenEdge.Active = isBetter;
        Look.NewMark.Active = comparisonMode == ComparisonMode.ForgeDecision;
        candidateSlotView.textPower.Color = !isPair || difference == 0 ? KitColors.Soft : isBetter ? KitColors.Good : KitColors.Bad;
        Look.Rays.Color = (isBetter ? Better : Worse).WithAlpha(0.9f);
        Look.Glow.Color = (isBetter ? BetterGlow : WorseGlow).WithAlpha(0.55f);
        Look.Sparks.Active = isBetter;
    }

    /// <summary>The new piece falls into its card from where it hung over the anvil; the rarer it is, the louder.</summary>
    private void RevealCandidate(Rarity rarity)
    {
        // The checks run from the top down: Legendary and above, then Rare and above, then the
        // rest. Turned round, Rare would catch the legendary ones too.
        AudioManager.PlayEffect(rarity >= Rarity.Legendary ? "sfx_ui_reveal_legendary" : rarity >= Rarity.Rare ? "sfx_ui_reveal_rare" : "sfx_ui_reveal_common");
        RectTransform card = candidateSlotView.Object.Rect, piece = Look.NewPiece;
        // A tween still running from an earlier reveal would go on moving the piece after it is
        // placed, so it is stopped first.
        Tween.KillAll(piece);
        piece.Place(PieceLeft, PieceTop, PieceSize, PieceSize);
        // Finds where the piece rests, counted from the screen's upper left corner with y pointing
        // up, hence the minus before Top. Taking half a card away turns the card's centre into its
        // corner, and home leads on to the piece. Raised is missing because the window is lifted
        // by as much as its contents are lowered.
        Vector2 home = piece.AnchoredPosition, middle = card.AnchoredPosition + new Vector2(Left - CardWidth / 2, -Top + CardHeight / 2) + home;
        // Starts the piece away from home by the distance between the anvil's place and its
        // resting place, so that the tween back to home ends exactly in the card.
        piece.AnchoredPosition = home + new Vector2(ForgedPiece.Place.X, -ForgedPiece.Place.Y) - middle;
        piece.LocalScale = new(1.25f);
        piece.TweenAnchored(home, FallSeconds).WithEase(Ease.InQuad).Unscaled();
        piece.TweenScale(1, FallSeconds).WithEase(Ease.InQuad).Unscaled();

        // The card waits for the piece to land, is pressed wide and flat (1.035 by 0.96) for 0.05
        // seconds and springs back. Its scale is reset first, as a stopped tween may have left it
        // squashed.
        Tween.KillAll(card);
        card.LocalScale = Vector2.One;
        Tween.Sequence().WithTarget(card).Unscaled().Wait(FallSeconds)
            .Append(card.TweenScale(new Vector2(1.035f, 0.96f), 0.05f).WithEase(Ease.OutQuad))
            .Append(card.TweenScale(1, 0.16f).WithEase(Ease.OutBack));
        // The first arrow starts 0.04 seconds after the landing, at 0.22.
        PopMarks(FallSeconds + 0.04f);
        HoldDecisions(FallSeconds);
    }

    /// <summary>What is worn now and what was worn before: where the old piece is the better one, they change places, and the way back lies under the same finger.</summary>
    private void ShowExchange()
    {
        // With Stays active, Arrange has left both pieces where the player saw them, so nothing
        // slides. Otherwise the cards already stand at their new places and only begin from the
        // old ones: the worn card at 50 + 430 = 480, the other at 480 - 430 = 50.
        if (!Look.Stays.Active)
        {
            // The cards cross on their way; the one with the newly worn piece passes in front.
            equippedSlotView.Object.MoveToFront();
            Slide(equippedSlotView.Object.Rect, SecondCard - FirstCard);
            Slide(candidateSlotView.Object.Rect, FirstCard - SecondCard);
        }
        PopMarks(SwapSeconds);
        // The second tap of a double one was not meant for what stands there now.
        HoldDecisions(SwapSeconds + 0.1f);

        static void Slide(RectTransform card, float from)
        {
            Tween.KillAll(card);
            card.LocalScale = Vector2.One;
            // Home is read before the shift, since it is where the tween has to end. Killing the
            // old tween above keeps a half-finished slide from pulling the card elsewhere.
            float home = card.AnchoredPosition.X;
            card.AnchoredPosition += new Vector2(from, 0);
            card.TweenAnchoredX(home, SwapSeconds).WithEase(Ease.OutCubic).Unscaled();
        }
    }

    /// <summary>The arrows come last, one after the other.</summary>
    private void PopMarks(float delay)
    {
        // Hidden marks get their full size back, so they look right if switched on later, and they
        // use up no delay: the third visible one starts 0.06 seconds after the first, however many
        // lie hidden between. Marks must therefore be switched on or off before this runs.
        foreach (SceneObject mark in Look.Marks)
        {
            Tween.KillAll(mark.Transform);
            mark.Transform.LocalScale = Vector2.One;
            if (!mark.Active) continue;
            mark.Transform.LocalScale = Vector2.Zero;
            mark.Transform.TweenScale(1, 0.18f).WithEase(Ease.OutBack).WithDelay(delay).Unscaled();
            delay += 0.03f;
        }
    }

    public static SceneObject Build()
    {
        // The frame needs its close handler before the popup exists. The lambda reads this
        // variable only when tapped, and by then it has been set below.
        PopupGearComparison? popup = null;
        PopupFrame frame = FrameKit.Popup(GearSystem.PopupGearComparisonName, Words.Plain(), Width, Height, () => popup!.OnClickClose(), scrim: 0.66f);
        SceneObject window = frame.Body.AddChild("papa");
        // Anchors and pivot at zero tie the window to the lower left corner, so its anchored
        // position is simply its height above the screen's lower edge.
        window.Rect.AnchorMin = window.Rect.AnchorMax = window.Rect.Pivot = default;
        window.Rect.SizeDelta = new(Screen.Width, Screen.Height);
        window.Rect.AnchoredPosition = new(0, Raised);

        // Contents of the window are placed lower by Raised, which cancels its lift: the panel at
        // 810 + 400 appears 810 below the top.
        SceneObject stage = window.Box("stage", 0, Raised, 1080, 1000);
        Image glow = stage.Glow(540, 520, 430), rays = stage.Rays("rays", 540, 520, 470, Better);
        SceneObject sparks = stage.Layer("sparks");
        // The delay grows with x, so the sparks begin to twinkle from left to right: 250, 300,
        // 800, 850.
        foreach ((float x, float y, float size) in ((float, float, float)[])[(300, 420, 60), (800, 360, 46), (250, 620, 36), (850, 560, 34)])
            sparks.Icon("spark", "fx_spark", x, y, size).Object.Add(new Twinkle { Delay = x / Screen.Width });
        SceneObject panel = frame.Panel;
        // The frame's panel moves into the window, to travel along when the window changes height.
        // Its place is set anew on the next line, so the old world position need not be kept.
        panel.SetParent(window, keepWorld: false);
        panel.Rect.Place(Left, Top + Raised, Width, Height);
        // He stands on it, so it is a broad one.
        frame.Title!.Object.Parent!.Get<TextPlate>()!.Least = RibbonWidth;
        SceneObject heroPlace = window.Box("hero", 240, 262 + Raised, 640, 640);
        heroPlace.Add(new RawView { CatchesTouches = false });
        UIShowcaseSlot hero = heroPlace.Add(new UIShowcaseSlot { RenderTextureSize = (1024, 1024), overrideOrthographicSize = true, orthographicSize = HeroSight });

        (GearComparisonSlotView worn, _) = Card(panel, "equipped", FirstCard, isNew: false, null, null);
        // Both buttons are made before the candidate's card, because its slot view takes their
        // objects. The worn card gets none.
        Button sell = panel.PriceButton("btn_sell", ButtonLook.Secondary, "button:sell", "icon_item_currency_coin", FirstCard, ButtonTop, CardWidth, ButtonHeight);
        Button wear = panel.Button("btn_wear", ButtonLook.Primary, "gear:wear", SecondCard, ButtonTop, CardWidth, ButtonHeight);
        (GearComparisonSlotView found, CardMarks marks) = Card(panel, "candidate", SecondCard, isNew: true, wear.Object, sell.Object);
        // Covers the same rectangle as the right button's place. In the staysInBag case Wear has
        // moved to the left, and a second tap on the old spot lands here. The clear image gives
        // the button a surface to be hit.
        SceneObject stays = panel.Box("stays", SecondCard, ButtonTop, CardWidth, ButtonHeight);
        stays.Add(new Image { Color = Rgba.Clear });
        stays.Add(new Button()).Clicked += () => popup!.OnClickStays();
        stays.Paragraph("text", "gear:old_stays", 0, 0, CardWidth, ButtonHeight, 34, KitColors.Quiet, TextAlign.Center, TextStand.Middle);
        (SceneObject warning, Label question) = Warning(frame.Root);

        popup = frame.Root.Add(new PopupGearComparison
        {
            closeAnimator = frame.Root.Get<Animator>(),
            equippedSlotView = worn,
            candidateSlotView = found,
            papaRectTransform = window.Rect,
            playerShowcaseSlot = hero,
            showCaseRoot = stage,
            objWrongSelectionWarning = warning,
            sfxWarning = "sfx_ui_shared_warning",
            Look = new PopupGearComparisonLook(frame.Title!, panel.Rect, rays, glow, sparks, wear, sell, stays, question, sell.Object.At("cost")!.Get<PriceTag>()!, marks.Up, marks.Down, marks.Edge, marks.New, marks.Piece,
                [marks.Up, marks.Down, .. found.attributeViews.SelectMany(row => new[] { row.hintUp, row.hintDown }), .. found.affixViews.SelectMany(row => new[] { row.hintUp, row.hintDown, row.hintAdd })]),
        });
        // Connected only now, since these handlers belong to the popup instance itself and not to
        // a lambda that looks it up later.
        wear.Clicked += popup.OnButtonReplace;
        sell.Clicked += popup.OnButtonSell;
        return frame.Root;
    }

    /// <summary>
    /// Parts of a card that the slot view does not take but Look needs. Build uses those of the
    /// candidate and drops those of the worn card.
    /// </summary>
    private sealed record CardMarks(SceneObject Up, SceneObject Down, SceneObject Edge, SceneObject New, RectTransform Piece);

    /// <summary>
    /// Both cards come from here with the same parts, so that their rows line up; isNew decides
    /// what is switched on or added.
    /// </summary>
    private static (GearComparisonSlotView, CardMarks) Card(SceneObject panel, string name, float x, bool isNew, SceneObject? wear, SceneObject? sell)
    {
        SceneObject root = panel.Box(name, x, CardTop, CardWidth, CardHeight);
        root.Card("card", 0, 0, CardWidth, CardHeight);
        Image edge = root.Plate("edge", "slot_selected", -10, -10, CardWidth + 20, CardHeight + 14);
        edge.CatchesTouches = false;
        // A strip of 382 by 194 behind the piece. The mask cuts the rays, which at 240 are larger
        // than the strip is high.
        SceneObject ground = root.Box("ground", 12, 12, CardWidth - 24, 194);
        ground.Add(new RectMask());
        Image tint = ground.Area("tint", 0, 0, CardWidth - 24, 194, Rgba.Clear);
        if (isNew) ground.Rays("rays", (CardWidth - 24) / 2, 96, 240, Rgba.White.WithAlpha(0.7f));
        GearCell cell = root.GearCell("gear", PieceLeft, PieceTop, PieceSize);

        SceneObject pill = root.Plate("worn", "currency_hub", -14, -20, 150, 54, 0.76f).Object;
        pill.Title("text", "gear:worn", 75, 26, 126, 26).Shadow = default;
        SceneObject badge = root.Plate("new", "badge_new", CardWidth - 118, -30, 132, 66, 0.9f).Object;
        badge.Title("text", "gear:new", 66, 30, 116, 30, line: KitColors.LineDanger).Shadow = default;

        // Long names take two lines.
        Label title = root.Paragraph("name", Words.Plain(), 18, 206, CardWidth - 36, 64, 34, align: TextAlign.Center, stand: TextStand.Middle);
        title.LineHeight = 1;
        SceneObject power = root.Box("power", 20, 268, CardWidth - 40, 60);
        // The layout sets the places in this line, which is why its children are made at 0, 0 and
        // the icons bring a preferred width.
        power.Add(new HorizontalLayout { ControlWidth = true, Spacing = 8, ChildAlign = new(0.5f, 0.5f) });
        power.Icon("icon", "icon_feature_lobby", 0, 0, 58).Object.Add(new LayoutElement { PreferredWidth = 58 });
        Label number = power.Note("value", Words.Plain(), 0, 0, 100, 50);
        SceneObject up = Mark(power, "up", "icon_glyph_up", 50), down = Mark(power, "down", "icon_glyph_down", 50);
        root.Area("rule", 28, 342, CardWidth - 56, 4, Rgba.Hex("EFCFA4")).CatchesTouches = false;

        // Room for two attributes and two affixes: 4 * 58 = 232, so the rows end at 588 within the
        // card's 624.
        SceneObject rows = root.Box("rows", 24, 356, CardWidth - 38, 4 * RowHeight);
        rows.Add(new VerticalLayout());
        // The clear image makes the whole block answer a tap, also between the texts.
        rows.Add(new Image { Color = Rgba.Clear });
        rows.Add(new Button()).Clicked += () => GearSystem.Instance.OpenGearAttribute();
        PopupGearComparisonAttribute[] attributes = [Attribute(rows), Attribute(rows)];
        PopupGearComparisonSlotAffix[] affixes = [Affix(rows), Affix(rows)];
        var view = root.Add(new GearComparisonSlotView
        {
            rarityView = cell.Rarity, imgIcon = cell.Icon, objEnhancement = cell.Badge, textEnhancement = cell.Level, textPower = number, objBtnReplace = wear, objBtnSell = sell,
            textName = title, objMain = power, imgGround = tint, objEquipped = pill, attributeViews = attributes, affixViews = affixes,
        });
        // The worn card shows no marks of its own. Arrange never touches them, so what is switched
        // off here stays off as far as the look goes.
        if (!isNew) edge.Object.Active = badge.Active = up.Active = down.Active = false;
        return (view, new CardMarks(up, down, edge.Object, badge, cell.Root.Rect));
    }

    private static SceneObject Mark(SceneObject row, string name, string icon, float size)
    {
        SceneObject mark = row.Icon(name, icon, 0, 0, size).Object;
        mark.Add(new LayoutElement { PreferredWidth = size });
        return mark;
    }

    /// <summary>
    /// The hints sit in a box of their own, yet land where those of an affix do: 326 + 20 = 346 and
    /// 9 + 20 = 29. Change one and the other has to follow.
    /// </summary>
    private static PopupGearComparisonAttribute Attribute(SceneObject rows)
    {
        (SceneObject row, Image icon, Label text) = Row(rows, "attribute");
        SceneObject hints = row.Box("hint_comparison", 326, 9, 40, 40);
        return row.Add(new PopupGearComparisonAttribute
        {
            textValue = text, imgIcon = icon, hintUp = hints.Icon("hint_up", "icon_glyph_up", 20, 20, 40).Object, hintDown = hints.Icon("hint_down", "icon_glyph_down", 20, 20, 40).Object,
        });
    }

    /// <summary>
    /// Up, down, add and remove share one spot, so no more than one of them should be active at a
    /// time.
    /// </summary>
    private static PopupGearComparisonSlotAffix Affix(SceneObject rows)
    {
        (SceneObject row, Image icon, Label text) = Row(rows, "affix");
        return row.Add(new PopupGearComparisonSlotAffix
        {
            textValue = text, imgIcon = icon,
            hintUp = row.Icon("hint_up", "icon_glyph_up", 346, 29, 40).Object, hintDown = row.Icon("hint_down", "icon_glyph_down", 346, 29, 40).Object,
            hintAdd = row.Icon("hint_add", "plus", 346, 29, 38).Object, hintRemove = row.Icon("hint_remove", "minus", 346, 29, 38).Object,
        });
    }

    /// <summary>
    /// The text runs from 52 to 52 + 272 = 324 and so ends just before the hints, whose left edge
    /// is 346 - 20 = 326.
    /// </summary>
    private static (SceneObject Row, Image Icon, Label Text) Row(SceneObject rows, string name)
    {
        SceneObject row = rows.Box(name, 0, 0, CardWidth - 38, RowHeight);
        return (row, row.Icon("icon", "", 22, 29, 42), row.Note("text_value", Words.Plain(), 52, 30, 272, 26));
    }

    /// <summary>
    /// Hangs on the popup's root, not in the window, so it covers the whole popup and does not move
    /// with the panel. Its buttons look up their handlers when tapped, because UIGearSellWarning is
    /// added further down and the popup itself only after this method returns.
    /// </summary>
    private static (SceneObject Warning, Label Question) Warning(SceneObject root)
    {
        SceneObject warning = root.Layer("warning");
        warning.Scrim().Object.Add(new Button()).Clicked += () => warning.Get<UIGearSellWarning>()!.OnButtonCancel();
        SceneObject panel = warning.Plate("panel", "panel", 108, 720, 864, 420).Object;
        panel.Sit("pet_fire_common", 432, 20, 0.66f);
        Label question = panel.Paragraph("question", "gear:sell_better", 60, 96, 744, 130, 38, align: TextAlign.Center, stand: TextStand.Middle);
        panel.Button("btn_keep", ButtonLook.Primary, "gear:keep", 444, 240, 360, 128, () => warning.FindAbove<PopupGearComparison>()!.OnButtonKeep());
        Button sell = panel.Button("btn_sell_anyway", ButtonLook.Danger, Words.Plain(), 60, 240, 360, 128, () => warning.Get<UIGearSellWarning>()!.OnButtonConfirm());
        sell.Object.Add(new SellConfirmButton { text_sell = sell.Object.At("text")!.Get<Label>()! });
        warning.Add(new UIGearSellWarning());
        // Stays hidden until TryShowWrongSelectionWarning switches it on.
        warning.Active = false;
        return (warning, question);
    }
}

/// <summary>What only the look of the comparison needs.</summary>
/// <param name="Stays">Says that the old piece stays in the bag; a tap there goes on.</param>
/// <param name="Question">Asks before a sale.</param>
/// <param name="NewPiece">The piece in the right card.</param>
/// <param name="Marks">All arrows of the right card, from top to bottom.</param>
public sealed record PopupGearComparisonLook(
    Label Title, RectTransform Panel, Image Rays, Image Glow, SceneObject Sparks, Button Wear, Button Sell, SceneObject Stays, Label Question, PriceTag Price, SceneObject PowerUp, SceneObject PowerDown, SceneObject GoldenEdge, SceneObject NewMark,
    RectTransform NewPiece, SceneObject[] Marks);
