using HammerHatch.Ui;

namespace HammerHatch.Player;

public static class EventNameProfile
{
    /// <summary>Something of the profile is another, or the language is.</summary>
    public const string EVENT_PROFILE_REFRESH_UI = "EVENT_PROFILE_REFRESH_UI";
}

/// <summary>The profile as it is shown.</summary>
public sealed class UIProfileArgs : UIBaseArgs
{
    /// <summary>In the player's language where no name was chosen.</summary>
    public string userName = "";
    public string userAvatar = "";
    public UserGender userGender;

    /// <summary>A copy: whoever hears of it may keep it.</summary>
    public UserAvatarDynamicData avatarDynamic = new();
}
