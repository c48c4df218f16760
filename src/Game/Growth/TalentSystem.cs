namespace HammerHatch.Growth;

/// <summary>Talents. There are none yet.</summary>
public sealed partial class TalentSystem : Singleton<TalentSystem>
{
    public Task Init() => Task.CompletedTask;
}
