/*
 * Stages the chest, the shop and the fund with a prepared player. The shop and fund places write
 * purchases and claims straight into the static userdata of ShopSystem and FundSystem, and do so
 * before the page opens, so that it is built from them. The variants build on a base place: the
 * opened chest and the lower shop run the base Go and then carry on, while the bought fund only
 * changes HasJoined.
 */
using HammerHatch.Guide;
using HammerHatch.Rewards;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>A toolbox, as plunder brings it. "chest-closed peek" is the look into the old chest.</summary>
internal class ChestClosedPlace : IShotPlace
{
    private static readonly (string Item, Rarity Rarity, int Count)[] Contents =
    [
        (ItemConstant.CURRENCY_COIN, Rarity.Common, 900), (ItemConstant.CURRENCY_HAMMER, Rarity.Common, 8), (ItemConstant.TOKEN_SPELL, Rarity.Rare, 2),
        (ItemConstant.CURRENCY_GEM, Rarity.Rare, 15), (ItemConstant.TOKEN_GACHA, Rarity.Epic, 1),
    ];

    public virtual string Name => "chest-closed";

    public virtual void Go(ShotGame game, string[] args)
    {
        // With "peek" the old chest is opened from the lobby's button; otherwise the reward view
        // is filled from Contents. Both ways meet at btn_open below.
        if (args.Contains("peek")) game.Press("btn_chest");
        else RewardSystem.Instance.Show([.. Contents.Select(Show)], RewardViewType.Chest, 1);
        game.Until(() => game.Shows("btn_open"), "the chest stands there");
        game.Wait(0.6f);
    }

    private static RewardDisplayData Show((string Item, Rarity Rarity, int Count) entry) =>
        new(entry.Item, ItemUtility.GetItemIcon(entry.Item), entry.Rarity, entry.Count, showQuantity: true, showShard: false);
}

internal sealed class ChestOpenedPlace : ChestClosedPlace
{
    public override string Name => "chest-opened";

    public override void Go(ShotGame game, string[] args)
    {
        // The base returns only once btn_open is shown, so it can be tapped at once. The args go
        // along, so "peek" works here too.
        base.Go(game, args);
        game.Tap("btn_open");
        game.Until(() => game.Shows("close_tip"), "everything has come out");
    }
}

/// <summary>Somebody at the end of chapter 10, who has bought all parcels before; "shop bought": one of today's bundles too; "shop turn --at 0.05,0.15": on the way to the next parcel; "shop buy --at 0.3,0.6,1.2": a parcel was bought.</summary>
internal class ShopPlace : IShotPlace
{
    /// <summary>
    /// The order counts: "bought" records the entry at index 1, shop_daily_dungeon_1.
    /// </summary>
    private static readonly string[] Offers = ["shop_daily_coin_2", "shop_daily_dungeon_1", "shop_daily_pet_3"];

    public virtual string Name => "shop";

    public int Progress => 100;

    public virtual void Go(ShotGame game, string[] args)
    {
        // Lets the shop's lock go by levels, which Progress provides, whatever condition its row
        // held before.
        AllFeature.Find(ShopSystem.FeatureName)!.unlockConditionType = FeatureUnlockConditionType.Level;
        // Chapters below 10 are recorded as bought, which leaves the parcel of chapter 10 for
        // sale.
        foreach (ShopData parcel in ChapterBundles.List().Where(static row => row.chapterID < 10)) ShopSystem.userdata.RecordPurchase(parcel);
        ShopSystem.userdata.dailyOfferShopNames = [.. Offers];
        if (args.Contains("bought")) ShopSystem.userdata.RecordPurchase(AllShop.Of(ShopType.DailyBundle)[Offers[1]]);
        ShopSystem.Instance.Open();
        game.Wait(1);
        if (args.Contains("turn")) game.Tap("btn_next");
        // After "turn" alone Go ends here without a wait, so "--at" catches the page while it is
        // still moving.
        if (!args.Contains("buy")) return;
        game.Press("btn_buy");
        game.Tap("btn_pretend");
        // The goods come some frames after the pretended payment. The times of "--at" count from
        // the tap on btn_take below.
        game.Until(() => game.Shows("btn_take"), "the goods are shown");
        game.Wait(1);
        game.Tap("btn_take");
    }
}

internal sealed class ShopLowerPlace : ShopPlace
{
    public override string Name => "shop-lower";

    public override void Go(ShotGame game, string[] args)
    {
        // Passes its own word instead of args, so "turn" and "buy" have no effect here.
        base.Go(game, ["bought"]);
        IEnumerable<SceneObject> roots = game.Program.Runtime.Scenes.All.SelectMany(static scene => scene.Roots);
        // The page must already be open, since First throws when no scene holds a UIShop. Position
        // 0 is the lower end of the scroll.
        roots.Select(static root => root.Find<UIShop>()).First(static page => page != null)!.Scroll.VerticalPosition = 0;
        game.Wait(0.5f);
    }
}

/// <summary>Somebody who has just won 2-5 and collected everything before; "fund join --at 0.1,0.3,0.8": he joins.</summary>
internal class FundPlace : IShotPlace
{
    public virtual string Name => "fund";

    public string? Popup => FundSystem.PopupName;

    public int Progress => 15;

    protected virtual bool HasJoined => false;

    public void Go(ShotGame game, string[] args)
    {
        UserFundData record = FundSystem.userdata.GetOrCreate(FundSystem.DefaultFundId);
        record.hasPurchasedPaidTrack = HasJoined;
        // Only the two earlier nodes are marked as claimed, so what the last win brought is still
        // to be collected. The paid track is marked only for somebody who has joined.
        foreach (string node in (string[])["fund_main_001_05", "fund_main_001_10"])
        {
            record.TryMarkClaimed(node, FundRewardTrack.Free);
            if (HasJoined) record.TryMarkClaimed(node, FundRewardTrack.Paid);
        }
        FundSystem.OpenFund(FundSystem.DefaultFundId);
        game.Wait(1.5f);
        if (!args.Contains("join")) return;
        game.Press("btn_join");
        game.Tap("btn_pretend");
        // Waits for the purchase in the record, not for something on the screen, so "--at" counts
        // from the moment of joining.
        game.Until(static () => FundSystem.IsPaidTrackPurchased(FundSystem.DefaultFundId), "he has joined");
    }
}

internal sealed class FundBoughtPlace : FundPlace
{
    public override string Name => "fund-bought";

    protected override bool HasJoined => true;
}
