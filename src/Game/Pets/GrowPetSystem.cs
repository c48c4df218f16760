using HammerHatch.Core;

namespace HammerHatch.Pets;

/// <summary>The player's pets and eggs. There are none yet.</summary>
public sealed partial class GrowPetSystem : Singleton<GrowPetSystem>
{
    public void Init()
    {
    }
}
