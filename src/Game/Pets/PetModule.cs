using HammerHatch.Assets;

namespace HammerHatch.Pets;

/// <summary>Pets, their eggs and their tricks.</summary>
public sealed class PetModule : GameModule
{
    public override void Begin()
    {
        AllPetSkill.ResetRuntime();
        AllBattlePet.ResetRuntime();
        EggControl.ResetRuntime();
        GrowPetConfig.ResetRuntime();
        GrowPetSystem.RegisterModuleData();
    }
}
