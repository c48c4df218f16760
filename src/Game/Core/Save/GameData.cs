namespace HammerHatch.Core;

/// <summary>The save that is being played.</summary>
public static class GameData
{
    /// <summary>The records as they were read, until <see cref="KeepWhatWasLost"/>.</summary>
    private static SavedRecord[] loaded = [];

    /// <summary>None before <see cref="Init"/> and after <see cref="Reset"/>.</summary>
    public static UserData? userData { get; private set; }

    /// <summary>Whether no save was found at all.</summary>
    public static bool IsNewUser { get; private set; }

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
        IsNewUser = false;
        UserDataManager.ResetAll();
    }

    public static void InitUserdata()
    {
        UserData? stored = ReadWrite.ReadUserData();
        IsNewUser = stored == null;
        userData = stored ?? new UserData();
        userData.Init();
        EnsureUserIdentity(userData);
        loaded = [.. userData.moduleData!.Values];
        // The next save replaces what could not be read, so the file is kept first.
        if (!InjectModuleData(userData)) ReadWrite.KeepReadFile();
    }

    /// <summary>
    /// Once all features have brought their records into order: where one dropped what it does not know, as from a save of a later
    /// version, the file that was read is kept beside the save.
    /// </summary>
    public static void KeepWhatWasLost()
    {
        if (loaded.Length == 0) return;
        SyncModuleData();
        string[] lost = SaveNames.FindLost(loaded, userData!.moduleData!.Values);
        loaded = [];
        if (lost.Length == 0) return;
        GLog.LogWarning("=== GameData: 存档含有当前版本未知的内容，已另存副本: " + string.Join(", ", lost) + " ===");
        ReadWrite.KeepReadFile();
    }

    /// <summary>Brings the document up to date with all features, before it is written.</summary>
    public static void SyncModuleData()
    {
        if (userData != null) UserDataManager.SyncAll(userData.moduleData ??= []);
    }

    public static void EnsureUserIdentity(UserData data) => (data.userAccount ??= new UserAccount()).EnsurePlayerId();

    /// <returns>Whether all records could be read.</returns>
    public static bool InjectModuleData(UserData data) => UserDataManager.InjectAll(data.moduleData ??= []);
}
