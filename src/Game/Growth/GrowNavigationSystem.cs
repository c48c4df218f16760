namespace HammerHatch.Growth;

/// <summary>Leads to the pages of practice, nest and tunes. There are none yet.</summary>
public sealed partial class GrowNavigationSystem : Singleton<GrowNavigationSystem>
{
    public Task Init() => Task.CompletedTask;
}
