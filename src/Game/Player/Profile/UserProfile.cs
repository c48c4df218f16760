namespace HammerHatch.Player;

public enum UserGender
{
    /// <summary>Nothing said.</summary>
    None = 0,
    Female = 1,
    Male = 2,

    /// <summary>Of made-up players who keep it to themselves.</summary>
    Hidden = 3,
}

/// <summary>Who the player is to others. Saved under these names, in this order.</summary>
public sealed class UserProfile
{
    /// <summary>Blank or "Player" as long as no name was chosen.</summary>
    public string? userName { get; set; } = ProfileSystem.DEFAULT_USER_NAME;

    /// <summary>Name of a row of the avatar table.</summary>
    public string? userAvatar { get; set; } = ProfileSystem.DEFAULT_AVATAR;

    /// <summary>Name of a row of the frame table.</summary>
    public string? userFrame { get; set; } = ProfileSystem.DEFAULT_AVATAR_FRAME;

    public UserGender userGender { get; set; }

    public UserAvatarDynamicData? avatarDynamic { get; set; } = new();

    public void EnsureValid()
    {
        if (string.IsNullOrEmpty(userName)) userName = ProfileSystem.DEFAULT_USER_NAME;
        if (string.IsNullOrEmpty(userAvatar)) userAvatar = ProfileSystem.DEFAULT_AVATAR;
        if (string.IsNullOrEmpty(userFrame)) userFrame = ProfileSystem.DEFAULT_AVATAR_FRAME;
        avatarDynamic ??= new();
    }
}
