using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Gear;

/// <summary>Gear, its forge and its bag.</summary>
public sealed class GearModule : GameModule
{
    public override void Begin()
    {
        DefaultUserConfig.ResetRuntime();
        GearCatalog.ClearCache();
        PopupGearComparison.AskWindowY = null;
        GearSystem.RegisterModuleData();
    }

    public override void AddTemplates(TemplateShelf shelf)
    {
        GearTemplates.AddTo(shelf);
    }
}
