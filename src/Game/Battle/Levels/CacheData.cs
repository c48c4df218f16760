namespace HammerHatch.Battle;

/// <summary>The level that is about to be fought, or that the lobby shows.</summary>
public static class CacheData
{
    public static LevelData? selectedLevelData { get; set; }

    public static void Init() => selectedLevelData = null;
}
