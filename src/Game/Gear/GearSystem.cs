using HammerHatch.Core;

namespace HammerHatch.Gear;

/// <summary>The player's gear. There is none yet.</summary>
public sealed partial class GearSystem : Singleton<GearSystem>
{
    public Task Init() => Task.CompletedTask;
}
