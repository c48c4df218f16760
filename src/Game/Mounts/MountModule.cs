using HammerHatch.Assets;

namespace HammerHatch.Mounts;

/// <summary>Mounts and what they add.</summary>
public sealed class MountModule : GameModule
{
    public override void Begin()
    {
        AllBattleMount.ResetRuntime();
        MountSystem.RegisterModuleData();
    }
}
