/*
 * Ties the shop to the game: which records are saved, which component runs, and how pages and
 * popups are built. AddTemplates also extends the gear, growth and mount pages, so that offers
 * appear there without those pages being changed.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Pets;
using HammerHatch.Platform;

namespace HammerHatch.Shop;

/// <summary>Shop, offers, the road fund, and passes.</summary>
public sealed class ShopModule : GameModule
{
    /// <summary>
    /// The records are static, so that of the passes is listed although Start creates no
    /// PrivilegeSystem.
    /// </summary>
    public override IEnumerable<GameRecord> Records => [ShopSystem.Saved, FundSystem.Saved, PromoSystem.Saved, PrivilegeSystem.Saved];

    /// <summary>Only a store outside of the game answers late.</summary>
    public override void Start(SceneObject systems)
    {
        if (!PlatformControlFactory.UseDevelopmentServices) systems.Add<LateDelivery>();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        shelf.Add(UIShop.Address, UIShop.Build);
        shelf.Add(FundSystem.PopupName, PopupFund.Build);
        // The shelf takes the prefixed address, while PrivilegeSystem.Open passes the bare
        // PageName.
        shelf.Add("ui_" + UISeasonCard.PageName, UISeasonCard.Build);
        shelf.Add(PromoGearData.Popup, PopupPromoGear.Build);
        shelf.Add(PromoPetData.Popup, PopupPromoPet.Build);
        shelf.Add(PromoMountData.Popup, PopupPromoMount.Build);
        // Offers stand where their things are needed.
        shelf.Extend(UIGear.Address, static page =>
        {
            PromoEntranceView entrance = PromoEntranceView.AddTo(page.At(UIGear.RightEntrances)!, 100, 64, 128, isNamed: true);
            // First among its siblings.
            entrance.Object.SiblingIndex = 0;
            PromoPageEntrance.AddTo(page, PromoSeriesType.Gear, entrance);
        });
        shelf.Extend(UIGrow.Address, static page =>
        {
            // The pet view may be inactive at this time, so the search includes such objects. Hung
            // on it, the entrance shows and hides with it.
            SceneObject nest = page.Find<GrowPetView>(includeInactive: true)!.Object;
            PromoPageEntrance.AddTo(nest, PromoSeriesType.Pet, PromoEntranceView.AddTo(nest, 978, 300, 104, isNamed: false));
        });
        shelf.Extend("ui_" + UIMount.PageName, static page =>
            PromoPageEntrance.AddTo(page, PromoSeriesType.Mount, PromoEntranceView.AddTo(page, 972, 304, 112, isNamed: false)));
    }
}
