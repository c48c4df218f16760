using HammerHatch.Core;

namespace HammerHatch.Home;

/// <summary>The first page at home. It has no content yet.</summary>
public sealed partial class LobbySystem : Singleton<LobbySystem>
{
    public Task Init() => Task.CompletedTask;

    /// <summary>Whether the story's beginning still has to be shown.</summary>
    public bool IsStartupSequencePending => false;

    public void Open()
    {
    }
}
