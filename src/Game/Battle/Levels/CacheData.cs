namespace HammerHatch.Battle.Levels;

/// <summary>The level that is about to be fought, or that the lobby shows.</summary>
public static class CacheData
{
    public static LevelData? selectedLevelData { get; set; }

    /// <summary>Kept for older callers; nothing sets it.</summary>
    public static bool isUnknownUser { get; set; }

    public static void Init()
    {
        OnResetBattleCacheData();
        isUnknownUser = false;
    }

    public static void OnResetBattleCacheData() => selectedLevelData = null;
}
