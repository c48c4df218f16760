namespace HammerHatch.Shop;

/// <summary>The shop. It sells nothing yet.</summary>
public sealed partial class ShopSystem : Singleton<ShopSystem>
{
    public Task Init() => Task.CompletedTask;
}
