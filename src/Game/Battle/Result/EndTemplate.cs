/*
 * Builds the end page as one tree of scene objects and hands its parts to the components that run
 * it. `Build` stacks the layers from the land at the back to the waiting spinner in front, fills
 * the panel through `Experience`, `Rewards` and `Hammers`, and adds `EndStage` before `UIEnd`,
 * which takes the stage as one of its parts. Several positions are only a start: `EndStage` sets
 * the panel, its rows, the hero and the claim button again from numbers of its own, so a change of
 * layout has to be made in both places.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.World;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

/// <summary>Builds the page that shows how a battle ended.</summary>
internal static class EndTemplate
{
    public const string Address = "ui_end";

    /// <summary>World units that the camera of a figure sees, half of them, in 200 pixels.</summary>
    private const float HeroSight = 0.67f, PetSight = 0.6f;

    public static SceneObject Build()
    {
        // The buttons come before the page that answers them, so their handlers capture this
        // variable and read it only at the click. It is set before `Build` returns.
        UIEnd? page = null;
        SceneObject root = FrameKit.Screen(Address);
        // `EndStage` reckons with the same zoom of 1.3 where it stands things along the road;
        // changing only one would part them from the ground.
        LandView land = root.Layer("land").Add(new LandView { Zoom = 1.3f, Shift = 300 });
        // `EndStage` empties `things` at every showing, and `confetti` too, so nothing lasting may
        // be built into either.
        SceneObject things = root.Layer("things"), celebration = root.Layer("celebration");
        celebration.Rays(540, 640, 900, 0.4f);
        celebration.Glow(540, 640, 420, Rgba.Hex("FFF6C8").WithAlpha(0.6f));

        SceneObject figures = root.Layer("figures");
        SceneObject place = figures.Layer("hero_place");
        // `PlaceHero` shifts the hero's whole layer: by 90 when he is alone, which brings him from
        // 450 to 540, the middle of the page. Daze and gift hang in that layer and go with him,
        // while the pet stays at 800.
        UIShowcaseSlot hero = Figure(place, "hero", 450, 978, 1060, HeroSight), pet = Figure(figures, "pet", 800, 988, 560, PetSight);
        SceneObject daze = place.Icon("daze", "fx_stun_stars", 486, 486, 120).Object;
        daze.Add(new Twinkle());
        var gift = EndGift.AddTo(place, 622, 726);

        SceneObject confetti = root.Layer("confetti"), ribbons = root.Layer("ribbons"), win = ribbons.Layer("win"), lose = ribbons.Layer("lose");
        win.Icon("ribbon", "ribbon_victory", 540, 200, 330);
        win.Title("text", "end:victory", 540, 244, 540, 84, line: KitColors.LinePrimary);
        lose.Icon("ribbon", "ribbon_defeat", 540, 200, 330);
        Label style = lose.Title("text", "end:defeat", 540, 246, 540, 68, line: Rgba.Hex("2E2750"));

        // A small panel starts 122 lower and is 450 high, so its lower edge stays at 1602 (1030 +
        // 572 or 1152 + 450), just above the buttons at 1640.
        SceneObject panel = root.Plate("panel", "panel", 24, 1030, 1032, 572).Object;
        EndViewXP experience = Experience(panel);
        (EndViewReward rewards, SceneObject rewardRow) = Rewards(panel);
        // Beside rewards this layer is let down by 280: the text then runs from 340 to 540 and
        // still fits the panel's 572. In the small panel it ends at 260, above the hammers at 288.
        SceneObject comfort = panel.Layer("comfort");
        comfort.Paragraph("text", "end:comfort", 60, 60, 912, 200, 46, align: TextAlign.Center, stand: TextStand.Middle);
        SceneObject story = panel.Layer("story");
        Label storyTitle = story.Note("title", Words.Plain(), 516, 112, 900, 52, align: TextAlign.Center);
        Label storyNote = story.Note("note", Words.Plain(), 516, 198, 900, 40, KitColors.Quiet, TextAlign.Center);
        // `EndStage` hides the points by switching off the label's parent, so the label must keep
        // a holder of its own; directly in the panel it would take the whole panel with it.
        Label points = panel.Held("points", "icon_item_point_trophy", 516, 442, 250, 92);
        (SceneObject hammers, Label hammerText) = Hammers(panel);

        // Lies below the buttons because it is built before them, so a touch on a button does not
        // count as hurrying. The clear image gives the touch something to hit.
        SceneObject hurry = root.Layer("hurry");
        hurry.Add(new Image { Color = Rgba.Clear });
        hurry.Add(new Button()).Clicked += () => page!.Hurry();
        SceneObject confirm = root.Button("btn_confirm", ButtonLook.Primary, "end:confirm", 230, 1640, 620, 160, () => page!.OnConfirmed(), 60).Object;
        // Two buttons fill the row with gaps of 24: 24 to 524, then 548 to 1056 of 1080. Without
        // this one `PlaceButtons` gives claim the middle place that confirm has.
        SceneObject twice = root.Button("btn_claim_x2", ButtonLook.Secondary, "end:claim_x2", 24, 1640, 500, 160, () => page!.OnClaimX2(), 42, "icon_glyph_video").Object;
        SceneObject claim = root.Button("btn_claim", ButtonLook.Primary, "end:claim", 548, 1640, 508, 160, () => page!.OnClaim(), 60).Object;
        // Built after the buttons, so while it is active its clear image covers them and takes
        // their touches.
        SceneObject waiting = root.Layer("waiting");
        waiting.Add(new Image { Color = Rgba.Clear });
        waiting.Spinner(540, 1860, 96);

        var stage = root.Add(new EndStage
        {
            land = land, things = things, figures = figures.Rect, hero = place.Rect, celebration = celebration, daze = daze, panel = panel.Rect, comfort = comfort, hammerRow = hammers.Rect,
            rewardRow = rewardRow.Rect, ribbons = ribbons.Rect, confetti = confetti,
            story = story, storyTitle = storyTitle, storyNote = storyNote, gift = gift, points = points,
        });
        page = root.Add(new UIEnd
        {
            objWin = win, objLose = lose, objBtnConfirmed = confirm, objBtnClaim = claim, objBtnClaimX2 = twice, hurry = hurry, waiting = waiting, endViewXP = experience, txtLoseStyle = style,
            confirmText = confirm.At("text")!.Get<Label>()!, objHammer = hammers, textHammer = hammerText, endViewReward = rewards, stage = stage, showcaseSlot = hero, petShowcaseSlot = pet,
        });
        return root;
    }

    /// <summary>A window on a living figure whose feet stand at a place.</summary>
    private static UIShowcaseSlot Figure(SceneObject parent, string name, float x, float y, float size, float sight) => parent.Showcase(name, x, y, size, sight);

    private static EndViewXP Experience(SceneObject panel)
    {
        SceneObject row = panel.Layer("experience");
        row.Icon("icon", "icon_feature_grow", 104, 114, 116);
        Image fill = row.Bar("bar", 180, 106, 784, 44, "", "xp_bar_track", "xp_bar_fill");
        // The slider sits on the track, the parent of the fill, and only displays: the player
        // cannot drag it.
        Slider slider = fill.Object.Parent!.Add(new Slider { Fill = fill.Rect, Interactable = false });
        // A box without size is just a point, around which glow and rays are centred. The group
        // lets both fade as one.
        SceneObject cheer = row.Box("level_up", 250, 76, 0, 0);
        cheer.Glow(0, 0, 120, Rgba.Hex("FFC83D"));
        cheer.Rays(0, 0, 150, 1, 12);
        cheer.Add(new CanvasGroup());
        cheer.Active = false;
        Label level = row.Note("level", Words.Plain(), 184, 76, 420, 36), experience = row.Note("experience", Words.Plain(), 960, 76, 300, 32, KitColors.Quiet, TextAlign.Right);
        return row.Add(new EndViewXP { sliderXP = slider, textLevel = level, textXP = experience, objLevelUpFX = cheer });
    }

    private static (EndViewReward, SceneObject) Rewards(SceneObject panel)
    {
        SceneObject window = panel.Box("rewards", 50, 173, 932, 240), content = window.AddChild("content");
        window.Add(new Image { Color = Rgba.Clear });
        window.Add(new RectMask());
        (content.Rect.AnchorMin, content.Rect.AnchorMax, content.Rect.Pivot) = (new Vector2(0, 0.5f), new Vector2(0, 0.5f), new Vector2(0, 0.5f));
        // Anchored and pivoted at the left middle, the content grows only to the right when
        // `EndViewReward` widens it, so scrolling begins at the first thing.
        content.Rect.SizeDelta = new Vector2(932, 240);
        content.Rect.AnchoredPosition = default;
        window.Add(new ScrollView { Content = content.Rect, Horizontal = true, Vertical = false });
        var view = window.Add(new EndViewReward
        {
            canvasGroup = window.Add(new CanvasGroup()), container = content,
            prefabItem = RewardKit.SlotTemplate(EndViewReward.SlotSize), prefabGear = RewardKit.GearSlotTemplate(EndViewReward.SlotSize),
        });
        return (view, window);
    }

    private static (SceneObject, Label) Hammers(SceneObject panel)
    {
        SceneObject row = panel.Box("hammers", 0, 436, 1032, 80);
        row.Area("rule", 72, -20, 888, 3, Rgba.Hex("B5653C").WithAlpha(0.2f)).CatchesTouches = false;
        // The layout centres icon and text as a pair, however long the text is. The rule stays
        // outside this layer, or it would be lined up with them.
        SceneObject line = row.Layer("line");
        line.Add(new HorizontalLayout { ControlWidth = true, Spacing = 16, ChildAlign = new Vector2(0.5f) });
        line.Icon("icon", "icon_item_currency_hammer", 0, 0, 72).Object.Add(new LayoutElement { PreferredWidth = 72 });
        return (row, line.Note("text", Words.Plain(), 0, 0, 700, 34));
    }
}
