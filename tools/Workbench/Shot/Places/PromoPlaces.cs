using HammerHatch.Gear;
using HammerHatch.Shop;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>An offer on the page where its thing is needed; with "entrance" only the way to it; with "buy --at 0.1,0.3,1" it is bought.</summary>
internal abstract class PromoPlace : IShotPlace
{
    public abstract string Name { get; }

    public abstract string Popup { get; }

    public int Progress => 80;

    public void Go(ShotGame game, string[] args)
    {
        GoToPage(game);
        game.Wait(1);
        if (!args.Contains("entrance")) game.Press("btn_promo");
        game.Wait(0.8f);
        if (!args.Contains("buy")) return;
        game.Press("btn_buy");
        game.Tap("btn_pretend");
    }

    protected abstract void GoToPage(ShotGame game);
}

internal sealed class PromoGearPlace : PromoPlace
{
    public override string Name => "promo-gear";

    public override string Popup => PromoGearData.Popup;

    /// <summary>It is offered to those who wear nothing better.</summary>
    protected override void GoToPage(ShotGame game)
    {
        GearStock.GoToAnvil(game);
        GearSystem.Instance.TryUnequipGear(GearTab.Unit, BattleGearType.Weapon);
    }
}

internal sealed class PromoPetPlace : PromoPlace
{
    public override string Name => "promo-pet";

    public override string Popup => PromoPetData.Popup;

    protected override void GoToPage(ShotGame game) => CompanionStock.GoToNest(game);
}

internal sealed class PromoMountPlace : PromoPlace
{
    public override string Name => "promo-mount";

    public override string Popup => PromoMountData.Popup;

    protected override void GoToPage(ShotGame game) => CompanionStock.GoToStable(game);
}
