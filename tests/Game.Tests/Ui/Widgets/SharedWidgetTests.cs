/*
 * Tests the shared widgets one by one: tweens, item reveals, shakes, list entrances, costs,
 * summoning, the chances popup and stars. Each test attaches its objects to the active page,
 * triggers the widget and lets Hand run real frames. Many of them interrupt an effect halfway,
 * since a widget has to return to its resting state from any point. Item amounts go through
 * ItemControl, so widgets react to the same events and balances as in play.
 */
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class SharedWidgetTests : PlayedUi
{
    private SceneObject Page => Root.At("active")!;

    [Fact]
    public void A_tween_component_waits_goes_and_turns_round()
    {
        SceneObject thing = Page.AddChild("thing");
        // At 60 frames a second, 28 frames lie within the delay of 0.5 s. After 61 the factor is
        // about 0.52, and after 103 it has passed 1 and is on its way back at about 0.78, so the
        // amount per delta is negative.
        var tween = thing.Add(new TweenSizeDelta { from = Vector2.Zero, to = new(100), delay = 0.5f, duration = 1, style = UITweener.Style.PingPong });
        Hand.Wait(28);
        Assert.Equal(0, tween.tweenFactor);
        Hand.Wait(33);
        Assert.InRange(tween.tweenFactor, 0.45f, 0.55f);
        Hand.Wait(42);
        Assert.True(tween.tweenFactor > 0.7f && tween.amountPerDelta < 0);
        tween.Enabled = false;
        float rest = tween.tweenFactor;
        Hand.Wait(10);
        Assert.Equal(rest, tween.tweenFactor);

        var jump = thing.Add(new TweenAnchoredPosition { to = new(3), duration = 0 });
        Hand.Wait(2);
        Assert.Equal(new Vector2(3), thing.Rect.AnchoredPosition);
        jump.PlayReverse();
        // A duration of 0 applies the target within the call, even with a reverse run just started
        // on the same object; no frame passes before the check.
        TweenAnchoredPosition.Begin(thing, 0, new Vector3(7, 8, 0));
        Assert.Equal(new Vector2(7, 8), thing.Rect.AnchoredPosition);
    }

    [Fact]
    public void A_part_shows_once_enough_was_ever_owned()
    {
        SceneObject part = Page.AddChild("part"), owner = Page.AddChild("owner");
        UIItemThresholdReveal reveal = owner.Add(new UIItemThresholdReveal { target = part });
        int revealed = 0;
        reveal.Revealed += () => revealed++;
        // Added without a requirement, the component logs one complaint. Taking the log here also
        // clears it.
        Assert.Contains("itemName 为空或 requiredAmount 无效", Assert.Single(TakeLog()));
        reveal.SetRequirement(ItemConstant.KEY_ARENA, 5);
        // Four of the five needed keys are not enough, and gems do not count towards them. The
        // fifth key reveals the part and raises the event once.
        ItemControl.GainItem(ItemConstant.KEY_ARENA, 4);
        ItemControl.GainItem(ItemConstant.CURRENCY_GEM, 90);
        Assert.False(part.Active);
        ItemControl.GainItem(ItemConstant.KEY_ARENA, 1);
        Assert.Equal((true, 1), (part.Active, revealed));
        // The balance falls to 0, yet the part stays after a refresh, since what counts is the
        // amount ever gained and not the amount held.
        ItemControl.UseItem(ItemConstant.KEY_ARENA, 5);
        reveal.Refresh();
        Assert.True(part.Active);
    }

    [Fact]
    public void A_shake_always_ends_where_it_began()
    {
        var shake = Page.AddChild("shaken").Add(new CameraShake { LeftAndRightCurve = new Curve(new CurveKey(0, 0), new CurveKey(0.5f, 1), new CurveKey(1, 0.3f)) });
        shake.Rect.AnchoredPosition = new(10, 20);
        shake.SuperShakeUD();
        Hand.Wait(5);
        Assert.True(shake.Rect.AnchoredPosition.Y > 50);
        // The second shake starts while the first still holds the object away from home. It must
        // keep the first one's origin, or the object would come to rest at the displaced height
        // instead of 20.
        shake.HugeShakeUD();
        Hand.Wait(4);
        Assert.InRange(shake.Rect.AnchoredPosition.Y, 21, 51);
        Hand.Wait(30);
        Assert.Equal(new Vector2(10, 20), shake.Rect.AnchoredPosition);

        // The caller holds no reference to the shaken object, yet its shake arrives there and
        // moves it only vertically.
        Page.AddChild("caller").Add(new CameraShakeCallTool { ShakePower = ShakePowerType.Small });
        Hand.Wait(2);
        Assert.Equal(10, shake.Rect.AnchoredPosition.X);
        Assert.NotEqual(20, shake.Rect.AnchoredPosition.Y);
    }

    [Fact]
    public void Rows_come_in_one_after_the_other_and_end_at_their_places()
    {
        SceneObject list = SceneObject.Ui("list");
        // Row 2 starts with hidden content, and the effect must leave it hidden at the end.
        for (int i = 0; i < 4; i++) list.AddChild("row" + i).AddChild("content").Active = i != 2;
        int finished = 0;
        var effect = list.Add(new RenLangTeXiao { Posvector = new(0, -50, 0), rowDuration = 0.1f, playOnEnable = false });
        Page.AddChild(list);
        effect.OnFinishCallback = () => finished++;
        effect.DoPlayGogoWithoutMask();
        SceneObject Content(int row) => list.Children[row].Children[0];
        // Two frames are about 0.03 s, well within the first row's 0.1 s, so the other rows are
        // still hidden.
        Hand.Wait(2);
        Assert.Equal([true, false, false, false], Enumerable.Range(0, 4).Select(row => Content(row).Active));
        Assert.True(Content(0).Transform.LocalPosition.Y < 0);
        // Restarting in the middle first puts row 0 back at its place and makes the whole list
        // transparent. The interrupted run never reports, which is why finished ends at 1.
        effect.DoPlayGogo();
        Assert.Equal((0f, 0f), (list.Get<CanvasGroup>()!.Alpha, Content(0).Transform.LocalPosition.Y));
        Hand.Wait(60);
        Assert.Equal([true, true, false, true], Enumerable.Range(0, 4).Select(row => Content(row).Active));
        Assert.All([0, 1, 3], row => Assert.Equal((Vector3.Zero, 1f), (Content(row).Transform.LocalPosition, Content(row).Get<CanvasGroup>()!.Alpha)));
        Assert.Equal((1, 1f), (finished, list.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void A_row_of_costs_has_a_slot_for_each_however_often_it_changes_in_a_frame()
    {
        SceneObject row = Page.AddChild("row");
        var costs = row.Add(new UISharedHubCost { containerSlot = row, slotTemplate = static () =>
        {
            SceneObject slot = SceneObject.Ui("slot");
            slot.Add(new UISharedHubCostSlot { imgIcon = slot.AddChild("icon").Add(new Image()), textValue = slot.AddChild("text").Add(new Label()) });
            return slot;
        } });
        // Three calls in one frame must leave just the slots of the last, not leftovers from the
        // earlier ones. An amount is green when the current count reaches the need, 1 of 1, and
        // red below it, 1 of 2.
        foreach (int count in new[] { 3, 1, 2 })
            costs.Init([.. Enumerable.Range(1, count).Select(needed => new UISharedHubCostArgs { iconName = ItemConstant.CURRENCY_COIN, current = 1, needed = needed })]);
        Hand.Wait();
        Assert.Equal(["<color=green>1</color>/1", "<color=red>1</color>/2"], row.Children.Select(slot => slot.Get<UISharedHubCostSlot>()!.textValue.Text));
    }

    [Fact]
    public void What_jumps_lands_where_it_stood_when_it_is_hidden()
    {
        SceneObject thing = Page.AddChild("thing");
        thing.Add(new EnableAnimationHandle { animationType = EnableAnimationType.Jump });
        float ground = thing.Transform.LocalPosition.Y;
        Hand.Wait(40);
        Assert.True(thing.Transform.LocalPosition.Y > ground + 5);
        // Hiding the object in mid-jump must restore the ground height, or the next jump would
        // start from the air.
        thing.Active = false;
        Assert.Equal(ground, thing.Transform.LocalPosition.Y);
    }

    [Fact]
    public void A_place_for_summoning_finds_its_parts_and_checks_the_price()
    {
        SceneObject hub = SceneObject.Ui("hub"), summon = hub.AddChild("Summon"), xp = hub.AddChild("xp");
        Label level = xp.AddChild("TEXT_LEVEL").Add(new Label()), progress = xp.AddChild("text_xp").Add(new Label());
        // Parts are found by name without regard to case, and the number after the x links a
        // button to its option. The x0 and xy buttons match no option.
        foreach (string name in new[] { "BTN_SUMMON_X10", "btn_summon_x1", "btn_summon_x0", "btn_summon_xy" })
        {
            SceneObject button = summon.AddChild(name), cost = button.AddChild("hub_cost");
            button.Add(new Button());
            cost.AddChild("icon").Add(new Image());
            cost.AddChild("text").Add(new Label());
        }
        var place = hub.Add(new UISharedHubSummon());
        Page.AddChild(hub);
        List<int> asked = [];
        // Three tokens pay for the single summon. Nothing is spent by asking, so the summon of ten
        // lacks 10 - 3 = 7, which the toast shows, and the callback gets only the 1.
        ItemControl.GainItem(ItemConstant.TOKEN_GACHA, 3);
        place.Init(new UISharedHubSummonArgs
        {
            level = 4, experience = 7, requiredExperience = 20, costItemName = ItemConstant.TOKEN_GACHA, options = [new(1, 1), new(10, 10), new(35, 30)],
        }, asked.Add, null);
        Assert.Equal(("Level 4", "7/20"), (level.Text, progress.Text));
        summon.Children[1].Get<Button>()!.Click();
        summon.Children[0].Get<Button>()!.Click();
        summon.Children[2].Get<Button>()!.Click();
        Assert.Equal([1], asked);
        Assert.Equal("x7", Root.Find<ToastItemMissingView>()!.textNum.Text);
        place.Clear();
        Assert.False(summon.Children[1].Active);
    }

    [Fact]
    public void Chances_follow_what_their_owner_says()
    {
        // These locals are captured by the snapshot function, so changing them later changes what
        // the popup reads the next time it asks.
        int coins = 0, level = 1;
        bool isRunning = false;
        var args = new PopupRarityArgs
        {
            getSnapshot = () => new PopupRaritySnapshot(100, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN), 5, 0, 3600, 60, isRunning, 0.5f, level == 2, "MAX",
                [90, 12.5f, 33.333f, 150, -1, 0, 0], [80, 20, 40, 100, 0, 0, 0], showNextChance: level == 1, isReadyToConfirm: false),
            tryStartUpgrade = () => isRunning = ++coins > 0,
            trySkipUpgrade = () => true,
            upgradeCostItemName = ItemConstant.CURRENCY_COIN,
        };
        PopupControl.OpenInternal(args);
        Hand.Wait(20);
        PopupRarity popup = Root.Find<PopupRarity>()!;
        string Chances() => string.Join(' ', popup.raritySlotRoot.Children.Where(row => row.Exists()).Select(row => row.Get<PopupRaritySlot>()!.textChance.Text));
        // Chances are clamped to 0 to 100 and written with at most two decimals: 150 becomes 100%,
        // -1 becomes 0% and 33.333 becomes 33.33%.
        Assert.Equal("90% 12.5% 33.33% 100% 0% 0% 0%", Chances());
        Assert.False(popup.objUpgradeRedDot.Active);
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 100);
        // The dot lights up without a call to Refresh, so the popup itself follows changes in the
        // amount of coins.
        Assert.True(popup.objUpgradeRedDot.Active);

        Hand.Click("button_upgrade");
        Assert.Equal((false, true, "1 min"), (popup.buttonUpgrade.Object.Active, popup.buttonSkip.Object.Active, popup.textRemainingTime.Text));
        PopupRaritySlot kept = popup.raritySlotRoot.Children[0].Get<PopupRaritySlot>()!;
        // With the same chances a refresh must keep the existing rows rather than build new ones.
        popup.Refresh();
        Assert.Equal(kept, popup.raritySlotRoot.Children[0].Get<PopupRaritySlot>());
        (isRunning, level) = (false, 2);
        // The tick makes the popup read its snapshot again. At level 2 that snapshot is the
        // maximum, so the button locks, the price reads "MAX" and the rows are rebuilt, which ends
        // the one kept above.
        EventManager.TriggerEvent(EventNameTime.EVENT_TIME_TICK, new TimeArgs());
        Hand.Wait();
        Assert.Equal((false, "MAX", false), (popup.buttonUpgrade.Interactable, popup.textUpgradeCost.Text, kept.Exists()));
    }

    [Theory]
    [InlineData(0, "-----")]
    [InlineData(3, "111--")]
    [InlineData(6, "2----")]
    [InlineData(12, "22222")]
    public void The_second_five_stars_cover_the_first(int level, string expected)
    {
        // Each node has one child object per rank, and the row switches between them.
        UISharedHubStarNode Star(SceneObject row)
        {
            SceneObject star = row.AddChild("star");
            return star.Add(new UISharedHubStarNode { objFillRank0 = star.AddChild("0"), objFillRank1 = star.AddChild("1"), objFillRank2 = star.AddChild("2") });
        }
        SceneObject row = Page.AddChild("stars");
        UISharedHubStarNode[] stars = [.. Enumerable.Range(0, 5).Select(_ => Star(row))];
        row.Add(new UISharedHubStar { listNode = [.. stars] }).Init(level);
        // An inactive star reads as "-". Level 6 shows a single star of the second rank and hides
        // the other four, and levels above 10 stay at five: 12 gives "22222".
        Assert.Equal(expected, string.Concat(stars.Select(star => !star.Object.Active ? "-" : star.objFillRank1.Active ? "1" : "2")));
    }
}
