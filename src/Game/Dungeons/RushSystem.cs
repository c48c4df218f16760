namespace HammerHatch.Dungeons;

/// <summary>The page of all errands. It is not there yet.</summary>
public sealed partial class RushSystem : Singleton<RushSystem>
{
    public Task Init() => Task.CompletedTask;

    /// <summary>Shows its page. Without one the player stays where he is.</summary>
    public void Open()
    {
    }
}
