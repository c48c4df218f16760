using HammerHatch.Core;

namespace HammerHatch.Growth;

/// <summary>How strong the player is altogether. Nothing adds to it yet.</summary>
public sealed partial class PowerSystem : Singleton<PowerSystem>
{
    public void Init()
    {
    }

    /// <summary>Sum of everything that the player owns.</summary>
    public long totalPower => 0;
}
