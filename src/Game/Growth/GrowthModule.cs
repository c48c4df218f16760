using HammerHatch.Assets;

namespace HammerHatch.Growth;

/// <summary>The hero's experience.</summary>
public sealed class GrowthModule : GameModule
{
    public override void Begin()
    {
        GrowSystem.RegisterModuleData();
    }
}
