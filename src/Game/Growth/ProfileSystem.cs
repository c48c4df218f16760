using HammerHatch.Core;

namespace HammerHatch.Growth;

/// <summary>Who the player is to others. There is no profile yet.</summary>
public sealed partial class ProfileSystem : Singleton<ProfileSystem>
{
    public void Init()
    {
    }
}
