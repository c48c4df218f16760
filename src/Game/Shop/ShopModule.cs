using HammerHatch.Assets;

namespace HammerHatch.Shop;

/// <summary>Shop, offers and the road fund.</summary>
public sealed class ShopModule : GameModule
{
}
