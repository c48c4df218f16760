namespace HammerHatch.Core;

/// <summary>What this room has to tell the player, who sees only pages.</summary>
public interface INotices
{
    void Say(string text);

    void SayMissing(string itemName, int count);

    /// <summary>Whether the popup about an item opens.</summary>
    bool TryOpenItemInfo(string itemName);
}

/// <summary>The way to the player; null while there are no pages.</summary>
public static class Notices
{
    public static INotices? Current { get; set; }
}
