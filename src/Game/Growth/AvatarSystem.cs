using HammerHatch.Core;

namespace HammerHatch.Growth;

/// <summary>Faces and frames that the player may wear. There are none yet.</summary>
public sealed partial class AvatarSystem : Singleton<AvatarSystem>
{
    public void Init()
    {
    }
}
