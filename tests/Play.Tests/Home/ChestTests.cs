/*
 * Opens reward chests, first by the lobby's button and then through RewardSystem with two
 * callbacks that append to a string. The string shows both order and number of the calls, so "open
 * end" means that each came once. The same chest is ended in three ways: closed by hand, cleared
 * away for a battle, and destroyed from outside.
 */
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Home;

public sealed class ChestTests
{
    [Fact]
    public void The_old_chest_opens_for_a_look_inside()
    {
        using var home = new HomeGame(completedLevels: 12);
        home.Tap("btn_chest", 60);
        home.Tap("btn_open", 120);
        Assert.True(home.Shows("nothing"));
        home.Hand.Click(new System.Numerics.Vector2(540, 300));
        home.Hand.Wait(20);
        Assert.False(home.Shows("ui_reward_chest"));
        Assert.True(home.Shows("btn_fight"));
        Assert.Empty(home.Game.TakeComplaints());
    }

    /// <summary>Whoever waits for a chest goes on exactly once, however it ends.</summary>
    [Fact]
    public void Who_waits_for_a_chest_goes_on_however_it_ends()
    {
        using var home = new HomeGame(completedLevels: 12);
        string told = "";
        bool isHeaderFree = false;
        RewardDisplayData coin = new(ItemConstant.CURRENCY_COIN, ItemUtility.GetItemIcon(ItemConstant.CURRENCY_COIN), Rarity.Common, 5, showQuantity: true, showShard: false);
        void Open()
        {
            // The rounds share this string; without a fresh start the second would end as "open
            // endopen end".
            told = "";
            RewardSystem.Instance.Show([coin, coin], RewardViewType.Chest, 0, End, () => told += "open ");
        }

        void End()
        {
            told += "end";
            // Read inside the callback, since the header has to be free at the very moment when
            // the caller goes on.
            isHeaderFree = !UIScreen.IsHeaderCovered;
        }

        Open();
        home.Hand.Wait(60);
        Assert.Equal("open ", told);
        home.Tap("btn_open", 20);
        // Too early: things still come out.
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(160);
        Assert.Equal("open ", told);
        home.Hand.Type("", InputKeys.Escape);
        home.Hand.Wait(5);
        Assert.Equal("open end", told);
        // Things now fly to the counters there.
        Assert.True(isHeaderFree);

        Open();
        home.Hand.Wait(60);
        UIScreen.ClearForBattle();
        // No frame passes after the clearing, so the end must be told within that call.
        Assert.Equal("open end", told);

        Open();
        home.Hand.Wait(3);
        home.Hand.Find("ui_reward_chest").Destroy();
        home.Hand.Wait(3);
        Assert.Equal("open end", told);
    }
}
