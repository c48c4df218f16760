using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>On the template of a unit: how large its kind is in each role.</summary>
public sealed class UnitRoleScaleHandler : Component
{
    private float petScale = 1;

    /// <summary>Size as a pet, from 0.1 to 2.</summary>
    public float PetScale
    {
        get => UnitRuntimeData.ResolveSizeScale(petScale);
        set => petScale = value;
    }

    public float ResolveSizeScale(UnitRole role) => role == UnitRole.Pet ? PetScale : 1;
}
