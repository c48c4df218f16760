namespace HammerHatch.Player;

/// <summary>What the player may wear about his face. Saved under these names, in this order.</summary>
public sealed class UserAvatar
{
    /// <summary>Names of avatars, as they came.</summary>
    public List<string>? listUnlockedAvatar { get; set; } = [];

    /// <summary>Names of frames, as they came.</summary>
    public List<string>? listUnlockedAvatarFrame { get; set; } = [];
}
