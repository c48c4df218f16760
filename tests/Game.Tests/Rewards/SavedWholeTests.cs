/*
 * Checks that a save never catches a reward half given, for the shop, the fund and the dungeon.
 * Each test sets up a source that pays know-how and passes Give the action and a way to read its
 * mark. Give registers a probe among the saved entries, which notes goods and mark each time a
 * save collects its data, and compares the two once the save is over.
 */
using HammerHatch.Battle;
using HammerHatch.Dungeons;
using HammerHatch.Game.Tests.Pets;
using HammerHatch.Growth;
using HammerHatch.Shop;

namespace HammerHatch.Game.Tests.Rewards;

/// <summary>
/// Know-how becomes practice the moment it comes in, and practice saves: in the middle of whatever brought it. However the program ends, the
/// next start must find the goods together with the mark that they were given, or neither.
/// </summary>
public sealed class SavedWholeTests : CompanionGame
{
    /// <summary>
    /// Probe is the key of an extra save entry that serves only to observe.
    /// </summary>
    private const string Barn = "dungeon_pet", Probe = "TestProbe";

    public SavedWholeTests()
    {
        StandBefore(9, 1);
        Scenes.Create("saver").Add<GameSaver>().Init();
        SceneObject systems = Scenes.Create("givers");
        Complete(systems.Add<GrowSystem>().Init());
        systems.Add<ShopSystem>().Begin();
        systems.Add<FundSystem>();
        systems.Add<DungeonSystem>().Init();
        // This save runs to its end before a test registers the probe, so it is not among the
        // documents a test looks at.
        Complete(GameSaver.Instance.SaveNowAsync("test"));
    }

    private static ItemData KnowHow => AllItem.dictData![GrowSystem.ExperienceItemName];

    /// <summary>
    /// Level and experience are compared together, so that a gain which raises the level is noticed
    /// too.
    /// </summary>
    private static (int Level, int Experience) Practice => (GrowSystem.userdata.growLevel, GrowSystem.userdata.growExperience);

    public override void Dispose()
    {
        UserDataManager.entries.Remove(Probe);
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void A_parcel()
    {
        // It costs nothing, so no purse has to be filled first.
        var parcel = new ShopData { Name = "made_up", costType = CostType.Free, listRewardData = [new ShopRewardData { itemData = KnowHow, num = 10 }] };
        Give(() => ShopSystem.Instance.Purchase(parcel), () => ShopSystem.Instance.GetBuyCount(parcel) == 1);
    }

    [Fact]
    public void A_gift_of_the_fund()
    {
        AllFund.TryGetFund(FundSystem.DefaultFundId, out FundData? fund);
        FundRewardNodeData node = fund!.rewardNodes![0]!;
        // Puts know-how in place of what the table gives at this node, as only know-how turns into
        // practice and asks for a save.
        node.freeRewards = [new ItemDataSlot { itemData = KnowHow, num = 10 }];
        Give(() => FundSystem.Instance.TryClaimReward(fund.fundId, node.nodeId, FundRewardTrack.Free),
            () => FundSystem.IsNodeClaimed(fund.fundId, node.nodeId, FundRewardTrack.Free));
    }

    [Fact]
    public void An_errand()
    {
        AllDungeon.TryGet(Barn, out DungeonData? barn);
        barn!.rewardRules![0]!.itemName = KnowHow.itemName;
        // Nobody awaits the settlement here; Give waits for the save instead.
        Give(() => DungeonSystem.Instance.SettleAsync("won", Barn, AllLevel.dictData!["level_dungeon_001_01"], BattleEndResultType.FlawlessVictory).Forget(),
            () => DungeonSystem.userdata.HasSettled("won"));
    }

    /// <summary>Whoever saves anyway can keep practice from asking for it.</summary>
    [Fact]
    public void Practice_saves_at_once_unless_that_is_put_off()
    {
        int documents = 0;
        UserDataManager.Register(Probe, () =>
        {
            documents++;
            return new object();
        }, static _ => { });
        using (GrowSystem.Instance.DeferCharacterSave()) GrowSystem.Instance.AddExperience(1);
        Frames(2);
        // Still 0 after the using block has ended: the save put off is dropped, not made up for
        // later.
        Assert.Equal(0, documents);
        GrowSystem.Instance.AddExperience(1);
        Frames(2);
        Assert.Equal(1, documents);
    }

    /// <summary>Looks at the record whenever a document is made of it.</summary>
    private void Give(Action give, Func<bool> isMarked)
    {
        (int, int) before = Practice;
        // A save between goods and mark would leave a pair such as (true, false) here.
        List<(bool HasGoods, bool HasMark)> documents = [];
        UserDataManager.Register(Probe, () =>
        {
            documents.Add((Practice != before, isMarked()));
            return new object();
        }, static _ => { });
        give();
        Complete(GameSaver.Instance.WaitForActiveSaveAsync());
        // Needed because Assert.All passes on an empty list.
        Assert.NotEmpty(documents);
        Assert.All(documents, static document => Assert.Equal(document.HasGoods, document.HasMark));
        // Pairs of (false, false) would satisfy the check above, so the last document must also
        // hold the goods.
        Assert.True(documents[^1].HasGoods);
    }
}
