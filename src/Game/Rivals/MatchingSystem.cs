namespace HammerHatch.Rivals;

/// <summary>Looks for opponents. It finds none yet.</summary>
public sealed partial class MatchingSystem : Singleton<MatchingSystem>
{
    public void Init()
    {
    }

    /// <summary>Closes the page of the search.</summary>
    public void Close()
    {
    }
}
