using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>What the player has chosen in the settings. There is no settings page yet.</summary>
public sealed partial class SettingManager : Singleton<SettingManager>
{
    public void Init()
    {
    }
}
