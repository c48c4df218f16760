namespace HammerHatch.Shop;

public static class EventNameShop
{
    /// <summary>Something was bought, or a new day has begun.</summary>
    public const string EVENT_SHOP_REFRESH_UI = "EVENT_SHOP_REFRESH_UI";
}

public sealed class ShopRefreshArgs : EventArgs;
