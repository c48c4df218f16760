using System.Text.Json.Serialization;

namespace HammerHatch.Core;

/// <summary>The whole save. Its members stand in the file in this order and under these names.</summary>
public sealed class UserData
{
    public UserAccount? userAccount { get; set; }

    public UserServer? userServer { get; set; }

    public UserProgress? userProgress { get; set; }

    /// <summary>None in a new save.</summary>
    public UserTag? userTag { get; set; }

    public UserMisc? userMisc { get; set; }

    /// <summary>One record for each feature, under the feature's key. Features reach theirs through <see cref="UserDataManager"/>.</summary>
    [JsonConverter(typeof(ModuleDataConverter))]
    public OrderedDictionary<string, SavedRecord>? moduleData { get; set; }

    /// <summary>Creates what a save needs and does not have.</summary>
    public void Init()
    {
        userAccount ??= new UserAccount();
        userServer ??= new UserServer();
        userProgress ??= new UserProgress();
        userMisc ??= new UserMisc();
        moduleData ??= [];
    }
}

/// <summary>Who plays, and when. Times are Unix seconds.</summary>
public sealed class UserAccount
{
    /// <summary>32 lowercase hexadecimal digits.</summary>
    public string? uuid { get; set; }

    public int userID { get; set; }

    /// <summary>First login; 0 before it.</summary>
    public long registerTimestamp { get; set; }

    /// <summary>Game time of the last write; idle time counts from here.</summary>
    public long saveTimestamp { get; set; }

    public long loginTimestamp { get; set; }

    public string? PlayerId => uuid;

    /// <summary>The player's id, made now if there is none.</summary>
    public string EnsurePlayerId() => string.IsNullOrWhiteSpace(uuid) ? uuid = SavedId.New() : uuid;

    public void SetUserLoginTime(long timestamp)
    {
        if (registerTimestamp < 1) registerTimestamp = timestamp;
        loginTimestamp = timestamp;
    }
}

public sealed class UserServer
{
    public long createdTimestamp { get; set; }

    public int serverID { get; set; }

    public string? seed { get; set; }
}

public sealed class UserProgress
{
    public bool isRegister { get; set; }

    /// <summary>Until the lobby was entered once.</summary>
    public bool isFirstGame { get; set; } = true;

    /// <summary>Features whose opening the player has seen.</summary>
    public List<string>? listUnlockedFeatureName { get; set; } = [];
}

public enum UserAcquisitionType
{
    None = 0,
    /// <summary>Came by himself. Reports know the word as it is written here.</summary>
    Ogranic = 1,
    AD = 2,
}

/// <summary>What kind of player this is, for offers and reports.</summary>
public sealed class UserTag
{
    public bool isPayUser { get; set; }

    public bool isCheatUser { get; set; }

    public UserAcquisitionType userAcquisition { get; set; }

    public string? installSource { get; set; }
}

public sealed class UserMisc
{
    public bool isNewDayLogin { get; set; }

    public string? loginVersion { get; set; }
}
