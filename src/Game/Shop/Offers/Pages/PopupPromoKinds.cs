/*
 * Sets up the popups for gear, pets and mounts on top of PopupPromoBase. Each Build hands its
 * address, landscape, ray colour and idle motion to the shared builder, with a factory for its own
 * class. SupportsSeries ties each popup to its own data type. Gear alone replaces ShowGoods, to
 * follow the gains with a comparison.
 */
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>Offers a piece of gear. Once bought, it is compared with what the hero wears.</summary>
public sealed class PopupPromoGear : PopupPromoBase
{
    protected override bool SupportsSeries(PromoData series) => series is PromoGearData;

    protected override void ShowGoods(PromoPurchaseResult result)
    {
        UIItemGainPresenter.PresentToAvailableTargets(result.grantResult.GrantedItemChanges);
        // The comparison needs the id of a stored piece, so the first one acquired is used.
        if (result.grantResult.AcquiredGears.FirstOrDefault() is { } piece) GearSystem.Instance.OpenStoredGearComparison(piece.instanceId, isBought: true);
        else GLog.LogError("=== PopupPromoGear: 装备礼包购买成功但没有实际入库装备 ===");
    }

    internal static SceneObject Build() =>
        Build(PromoGearData.Popup, "hay_hills", "C6F06B", static () => new PromoLife { Lift = 6 },
            static parts => new PopupPromoGear { Parts = parts });
}

/// <summary>Offers a pet with its tricks.</summary>
public sealed class PopupPromoPet : PopupPromoBase
{
    protected override bool SupportsSeries(PromoData series) => series is PromoPetData;

    internal static SceneObject Build() =>
        Build(PromoPetData.Popup, "mill_creek", "FFFFFF", static () => new PromoLife { Lift = 4, Rock = 1.2f, Round = 2.6f },
            static parts => new PopupPromoPet { Parts = parts });
}

/// <summary>Offers a mount.</summary>
public sealed class PopupPromoMount : PopupPromoBase
{
    protected override bool SupportsSeries(PromoData series) => series is PromoMountData;

    /// <summary>
    /// Lift stays 0, so it only rocks, 4 degrees to each side.
    /// </summary>
    internal static SceneObject Build() =>
        Build(PromoMountData.Popup, "hay_hills", "FFF3B0", static () => new PromoLife { Rock = 4, Round = 1.8f },
            static parts => new PopupPromoMount { Parts = parts });
}
