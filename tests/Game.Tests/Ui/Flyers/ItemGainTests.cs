/*
 * Follows gained items from the moment they are owned to the moment the header shows them: icons
 * appear, fly to the counter of their item, and the counter moves when they arrive. Gain changes
 * the stock through ItemControl and hands that change to UIItemGainPresenter, and Flying lists the
 * icons still on their way. The constructor opens the lobby header, since a counter has to be on
 * the screen as the target. Waiting is counted in frames at 60 per second, so the frame numbers
 * below belong to the durations of the flights.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

public sealed class ItemGainTests : PlayedUi
{
    private const string Coin = ItemConstant.CURRENCY_COIN, Gem = ItemConstant.CURRENCY_GEM;

    public ItemGainTests() => HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);

    /// <summary>
    /// Destroyed children can still be listed, hence the Exists check; children that are not icons
    /// give null and are dropped by OfType.
    /// </summary>
    private UIFlyerView[] Flying => [.. Root.At("flyer")!.Children.Where(child => child.Exists()).Select(child => child.Get<UIFlyerView>()).OfType<UIFlyerView>()];

    private static void Gain(string item, int count)
    {
        Assert.True(ItemControl.TryGainItem(item, count, out ItemBalanceChange? change));
        UIItemGainPresenter.Present(change.Value);
    }

    [Fact]
    public void Coins_scatter_swing_to_their_counter_and_it_counts_up_to_what_is_owned()
    {
        ItemControl.GainItem(Coin, 120);
        // Gaining alone does not move the counter, so it is brought to 120 by hand, without
        // counting up.
        HeaderControl.RefreshNumber(Coin, 120, false);
        Root.At("active")!.Button("btn_gain", ButtonLook.Primary, Words.Plain("500"), 300, 1500, 480, 128, () => Gain(Coin, 500));
        Hand.Click("btn_gain");
        Canvas hub = Root.FindObject("header_hub_item_currency_coin")!.Get<Canvas>()!;
        // The counter is lifted above other things while icons fly to it, and has to return to its
        // old order once they are done.
        Assert.Equal((true, HeaderViewHub.RAISED_SORTING_ORDER), (hub.OverrideSorting, hub.SortingOrder));

        Vector2 goal = Root.FindObject("header_hub_item_currency_coin")!.FindObject("icon")!.Rect.ToWorld(default);
        Hand.Wait(30);
        // 500 coins do not make 500 icons: a batch from the centre stops at 15.
        Assert.Equal(15, Flying.Length);
        Assert.All(Flying, flyer => Assert.InRange(Vector2.Distance(flyer.Rect.ToWorld(default), new(540, 960)), 0, 260));
        Assert.Equal(120, Counter(Coin));

        // The first one arrives 0.9 seconds after it appeared.
        float nearest = float.MaxValue;
        // Steps one frame at a time until an icon is gone, so nearest holds the smallest distance
        // of the last frame in which all 15 were there.
        while (Flying.Length == 15)
        {
            nearest = Flying.Min(flyer => Vector2.Distance(flyer.Rect.ToWorld(default), goal));
            Hand.Wait();
        }
        Assert.True(nearest < 120, $"The first icon vanished {nearest} pixels from its counter.");
        Hand.Wait(10);
        // The bounds leave out 120 and 620, which proves that the counter is caught while counting
        // and does not jump.
        Assert.InRange(Counter(Coin)!.Value, 121, 619);
        Hand.Wait(40);
        Assert.Equal(620, Counter(Coin));
        Hand.Wait(60);
        Assert.Empty(Flying);
        Assert.Equal((false, 0), (hub.OverrideSorting, hub.SortingOrder));
        // The flyer layer may be empty or keep a single child named "flyer"; leftover icons would
        // make the joined names differ.
        Assert.Equal("flyer", string.Join(' ', Root.At("flyer")!.Children.Count == 0 ? ["flyer"] : Root.At("flyer")!.Children.Select(child => child.Name)));
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void Gains_of_one_item_follow_each_other_and_those_of_two_fly_together()
    {
        Gain(Coin, 3);
        Gain(Coin, 2);
        Gain(Gem, 1);
        Hand.Wait(20);
        // Three coins and one gem are in the air; the two coins of the second gain are still
        // waiting.
        Assert.Equal(4, Flying.Length);
        // The second batch of coins starts with the first arrival.
        Hand.Wait(45);
        Assert.Equal(2, Flying.Length);
        Hand.Wait(120);
        Assert.Equal((5, 1), (Counter(Coin), Counter(Gem)));
    }

    [Fact]
    public void A_crowd_of_gains_does_not_hold_the_counter_back()
    {
        for (int i = 0; i < 20; i++) Gain(Coin, 5);
        Hand.Wait(90);
        // A gain of 5 coins does not make 15 icons, so the gains that had to wait must have been
        // joined into one batch. Flown one by one, twenty batches would not be through after 210
        // frames.
        Assert.Equal(15, Flying.Length);
        Hand.Wait(120);
        Assert.Equal((100, 0), (Counter(Coin), Flying.Length));
    }

    [Fact]
    public void An_item_without_a_counter_on_the_screen_holds_nothing_up()
    {
        // The mount header has a gem counter but none for coins.
        HeaderControl.EnterPage("mount", "header_mount", HeaderShowMode.Replace);
        Assert.True(ItemControl.TryGainItem(Coin, 9, out ItemBalanceChange? coins));
        Assert.True(ItemControl.TryGainItem(Gem, 9, out ItemBalanceChange? gems));
        UIItemGainPresenter.PresentToAvailableTargets([coins.Value, gems.Value]);
        Hand.Wait(20);
        // Just the nine gems fly. The coins are skipped, and their counter shows the owned 9 as
        // soon as a header with it opens.
        Assert.Equal(9, Flying.Length);
        HeaderControl.EnterPage("lobby", "header_lobby", HeaderShowMode.Replace);
        Assert.Equal(9, Counter(Coin));

        // Asked to fly all the same, it gives up after two seconds.
        HeaderControl.EnterPage("mount", "header_mount", HeaderShowMode.Replace);
        int gaveUp = 0, arrived = 0;
        UIFlyerControl.PlayBatchToTarget(Coin, 1, 0, "", "", () => arrived++, () => gaveUp++);
        // 119 frames are just short of two seconds and two more go just beyond, so the time limit
        // is held from both sides.
        Hand.Wait(119);
        Assert.Equal(0, gaveUp);
        Hand.Wait(2);
        Assert.Equal((1, 0), (gaveUp, arrived));
        Assert.Contains("PlayBatchToTarget: targetName " + Coin + " not found", Assert.Single(TakeLog()));
    }

    /// <summary>
    /// From the centre, 100 is cut to 15 and 0 raised to 1; the spawn flight sends 20 although 3
    /// were asked for, and the rising one 25 for 30. The last value is when the first icon arrives.
    /// </summary>
    [Theory]
    [InlineData("center", 100, 15, 0.9f)]
    [InlineData("center", 0, 1, 0.9f)]
    [InlineData("spawn", 3, 20, 1.4f)]
    [InlineData("rise", 30, 25, 1.16f)]
    public void Each_flight_has_its_own_number_and_time(string flight, int asked, int expected, float seconds)
    {
        int arrived = 0;
        double first = 0, start = Time.Now;
        var args = new UIFlyerBatchArgs
        {
            targetName = Coin, flyerNum = asked, targetPoint = new(900, 1800, 0),
            onFlyerArrive = () => first = arrived++ == 0 ? Time.Now - start : first,
        };
        IUIFlyerBatchFlight way = flight switch
        {
            "center" => new UIFlyerHandlerBatchFromCenter(),
            "spawn" => new UIFlyerHandlerFromSpawnToTarget(),
            _ => new UIFlyerHandlerRiseHoverToTarget(),
        };
        UIFlyerControl.PlayBatch(args, way);
        Hand.Wait(6 * 60);
        Assert.Equal(expected, arrived);
        // An arrival is noticed on a whole frame, so it may be a little later than the nominal
        // time but hardly earlier.
        Assert.InRange(first, seconds - 0.01, seconds + 0.08);
        Assert.Empty(Flying);
    }
}
