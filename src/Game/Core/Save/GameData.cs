namespace HammerHatch.Core;

/// <summary>The save that is being played.</summary>
public static class GameData
{
    /// <summary>The records as they were read, until <see cref="KeepWhatWasLost"/>.</summary>
    private static Dictionary<string, SavedRecord> loaded = [];

    /// <summary>None before <see cref="Init"/> and after <see cref="Reset"/>.</summary>
    public static UserData? userData { get; private set; }

    /// <summary>Whether no save was found at all.</summary>
    public static bool IsNewUser { get; private set; }

    /// <summary>Whether this start has lost something of the save, or had to take it from the backup. Then the backup may be the better one.</summary>
    public static bool HasLoss { get; private set; }

    public static void Init()
    {
        Reset();
        InitUserdata();
    }

    /// <summary>Forgets the save and gives every feature a fresh record.</summary>
    public static void Reset()
    {
        userData = null;
        loaded = [];
        IsNewUser = HasLoss = false;
        UserDataManager.ResetAll();
    }

    public static void InitUserdata()
    {
        UserData? stored = ReadWrite.ReadUserData();
        IsNewUser = stored == null;
        userData = stored ?? new UserData();
        var backup = new Lazy<UserData?>(ReadWrite.ReadBackupBeside);
        bool isWhole = stored == null || !TakeMissingParts(stored, backup);
        userData.Init();
        EnsureUserIdentity(userData);
        isWhole &= UserDataManager.InjectAll(userData.moduleData!, () => backup.Value?.moduleData);
        loaded = userData.moduleData!.ToDictionary();
        MayChange(SteadyTime.RecordKey);
        if (isWhole) return;
        // The next save replaces what could not be read, so the file is kept first.
        HasLoss = true;
        ReadWrite.KeepReadFile();
    }

    /// <summary>
    /// Once all features have brought their records into order: where one dropped what it does not know, as from a save of a later
    /// version, the file that was read is kept beside the save.
    /// </summary>
    public static void KeepWhatWasLost()
    {
        if (loaded.Count == 0) return;
        SyncModuleData();
        string[] lost = SaveNames.FindLost(loaded.Values, userData!.moduleData!.Values);
        loaded = [];
        if (lost.Length == 0) return;
        HasLoss = true;
        GLog.LogWarning("=== GameData: 存档含有当前版本未知的内容，已另存副本: " + string.Join(", ", lost) + " ===");
        ReadWrite.KeepReadFile();
    }

    /// <summary>What is gone from this record at the end of the start is no loss.</summary>
    internal static void MayChange(string key) => loaded.Remove(key);

    /// <summary>Brings the document up to date with all features, before it is written.</summary>
    public static void SyncModuleData()
    {
        if (userData != null) UserDataManager.SyncAll(userData.moduleData ??= []);
    }

    public static void EnsureUserIdentity(UserData data) => (data.userAccount ??= new UserAccount()).EnsurePlayerId();

    /// <summary>Parts that every save has. Without one of them a player would begin anew in some way.</summary>
    /// <returns>Whether the backup had any that was missing.</returns>
    private static bool TakeMissingParts(UserData data, Lazy<UserData?> backup)
    {
        if (data is { userAccount.uuid: not null, userServer: not null, userProgress: not null, userMisc: not null, moduleData: not null }) return false;
        if (backup.Value is not { } spare) return false;
        if (data.userAccount?.uuid == null) data.userAccount = spare.userAccount;
        data.userServer ??= spare.userServer;
        data.userProgress ??= spare.userProgress;
        data.userTag ??= spare.userTag;
        data.userMisc ??= spare.userMisc;
        data.moduleData ??= spare.moduleData;
        return true;
    }

    /// <returns>Whether all records could be read.</returns>
    public static bool InjectModuleData(UserData data) => UserDataManager.InjectAll(data.moduleData ??= []);
}
