namespace HammerHatch.Core;

/// <summary>The save that is being played.</summary>
public static class GameData
{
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
        // The next save replaces what could not be read, so the file is kept first.
        if (!InjectModuleData(userData)) ReadWrite.KeepReadFile();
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
