using HammerHatch.Rewards;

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
        if (args.Contains("peek")) game.Press("btn_chest");
        else RewardSystem.Instance.Show([.. Contents.Select(static entry => new RewardDisplayData(entry.Item, ItemUtility.GetItemIcon(entry.Item), entry.Rarity, entry.Count, showQuantity: true, showShard: false))], RewardViewType.Chest, 1);
        game.Until(() => game.Shows("btn_open"), "the chest stands there");
        game.Wait(0.6f);
    }
}

internal sealed class ChestOpenedPlace : ChestClosedPlace
{
    public override string Name => "chest-opened";

    public override void Go(ShotGame game, string[] args)
    {
        base.Go(game, args);
        game.Tap("btn_open");
        game.Until(() => game.Shows("close_tip"), "everything has come out");
    }
}
