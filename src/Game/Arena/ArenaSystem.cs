namespace HammerHatch.Arena;

/// <summary>The ladder of the arena. It is not there yet.</summary>
public sealed partial class ArenaSystem : Singleton<ArenaSystem>
{
    public void Init()
    {
    }

    /// <summary>Shows its page. Without one the player stays where he is.</summary>
    public void Open()
    {
    }
}
