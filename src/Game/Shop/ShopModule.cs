using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Shop;

/// <summary>Shop, offers, the road fund, and passes.</summary>
public sealed class ShopModule : GameModule
{
    public override void Begin()
    {
        ShopSystem.RegisterModuleData();
        FundSystem.RegisterModuleData();
        PromoSystem.RegisterModuleData();
        PrivilegeSystem.RegisterModuleData();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
    }
}
