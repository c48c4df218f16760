/*
 * Follows loot in a running battle from the place where it falls to the hero, who picks it up. A
 * reward counts in the snapshot and gets its slot in the strip only on arrival, and Clear takes
 * away both what was counted and what still flies.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Play.Tests.Battle;

public sealed class DropPickupTests
{
    [Fact]
    public void LootFliesToALivingHeroAndCountsOnceInItsPlace()
    {
        using var game = new BattleGame();
        game.Enter();
        // Empties the count of whatever the battle has dropped so far, so that the exact numbers
        // below hold.
        BattleDropControl.Clear();
        BattleDropControl.Prepare();
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        // He beats nobody here: only the loot of this test falls.
        hero.BattleBrain!.Stop();
        // Two units away from the hero, so the loot has a way to fly.
        Vector3 place = hero.RootTransform!.Position + new Vector3(2, 0, 0);
        BattleDrop strip = game.Game.Runtime.Scenes.FindFirst<BattleDrop>(includeInactive: false)!;
        int Items() => Things().Count;
        // Searches anew at each call and leaves out items that no longer exist, so the count can
        // fall to 0.
        List<BattleDropItem> Things() => [.. BattleSceneContext.BattleDropRoot!.Object.FindAll<BattleDropItem>().Where(item => item.Exists())];

        BattleDropControl.Drop(0, [Reward("item_generic_xp", 5), Reward("item_mat_pet_food", 50)], EnemyRank.Boss, place, place, BattleDropPickupSortingMode.VFXOverlay);

        Assert.Equal(8, Items());
        Assert.Equal(8, Things().Select(item => item.Object.Name).Distinct().Count());
        // All eight items are still on their way, so nothing counts yet.
        Assert.Empty(BattleDropControl.GetPickedUpSnapshot().Rewards);
        game.Game.Run(() => Items() == 0);
        // The xp flew as well but leaves no entry; only the pet food is listed, with its full 50
        // in one place.
        BattleDropReward pickedUp = Assert.Single(BattleDropControl.GetPickedUpSnapshot().Rewards);
        Assert.Equal(("item_mat_pet_food", 50), (pickedUp.RewardId, pickedUp.Quantity));
        BattleDropSlot slot = Assert.Single(strip.Object.FindAll<BattleDropSlot>(includeInactive: false));
        Assert.Equal("50", slot.textNum!.Text);

        // What still flies when a battle is cleared belongs to nobody.
        BattleDropControl.Drop(1, [Reward("item_currency_hammer", 1)], EnemyRank.Normal, place, place, BattleDropPickupSortingMode.VFXOverlay);
        BattleDropControl.Clear();
        // Time enough for a hammer that Clear had missed to arrive and be counted.
        game.Game.Frames(120);
        Assert.Empty(BattleDropControl.GetPickedUpSnapshot().Rewards);
        Assert.Empty(strip.Object.FindAll<BattleDropSlot>(includeInactive: false));
        Assert.Empty(game.Game.TakeComplaints());
    }

    private static BattleDropReward Reward(string item, int count) => BattleDropReward.FromItem(new RewardArgs(item, count))!;
}
