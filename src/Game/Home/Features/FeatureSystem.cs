using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>Shows which features are open. None is to be seen yet.</summary>
public sealed partial class FeatureSystem : Singleton<FeatureSystem>
{
    public void Init()
    {
    }

    /// <summary>Makes the buttons of all features, or brings them up to date.</summary>
    public void OnInitEntrance()
    {
    }
}
