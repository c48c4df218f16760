/*
 * Indexes the dungeon rows twice, by dungeon name and by level name, so that a lookup need not
 * search the list. The collection hands itself to Initialize, which fills both tables, and the two
 * public lookups read them through one shared helper. Before Initialize, and again after
 * ResetRuntimeState, the tables are null and lookups answer false instead of throwing.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Dungeons;

/// <summary>The table of all dungeons.</summary>
public sealed class DungeonDataCollection : GameDataCollectionBase
{
    /// <summary>The dungeons.</summary>
    [AllRows]
    public List<DungeonData?>? listDungeonData { get; set; }

    public override void InitializeRuntime() => AllDungeon.Initialize(this);
}

/// <summary>Finds dungeons by their name and by the level that is fought in them.</summary>
public static class AllDungeon
{
    public static Dictionary<string, DungeonData>? dictData { get; private set; }

    public static Dictionary<string, DungeonData>? dictByLevelName { get; private set; }

    /// <summary>Of two with one name the first counts. One whose level is no dungeon's is found by its name alone.</summary>
    public static void Initialize(DungeonDataCollection? collection)
    {
        // New tables, so nothing of an earlier call stays; a null collection or list leaves them
        // empty, not null.
        dictData = new(StringComparer.Ordinal);
        dictByLevelName = new(StringComparer.Ordinal);
        foreach (DungeonData? dungeon in collection?.listDungeonData ?? [])
        {
            // Only a row whose name was accepted goes on to AddLevel: of two rows named "a", the
            // second is reported and its level is not indexed either.
            if (string.IsNullOrEmpty(dungeon?.dungeonName)) GLog.LogError("=== AllDungeon: 忽略空资源或空 Dungeon ID ===");
            else if (!dictData.TryAdd(dungeon.dungeonName, dungeon)) Report(dungeon, Fault("=== AllDungeon: Dungeon ID 重复 id=" + dungeon.dungeonName + " ===", $"has the same dungeonName as another: {dungeon.dungeonName}"));
            else if (!string.IsNullOrEmpty(dungeon.levelName)) AddLevel(dungeon, dictByLevelName);
        }
    }

    public static bool TryGet(string? dungeonName, [NotNullWhen(true)] out DungeonData? data) => TryGet(dictData, dungeonName, out data);

    public static bool TryGetByLevelName(string? levelName, [NotNullWhen(true)] out DungeonData? data) => TryGet(dictByLevelName, levelName, out data);

    public static void ResetRuntimeState() => (dictData, dictByLevelName) = (null, null);

    private static void AddLevel(DungeonData dungeon, Dictionary<string, DungeonData> byLevel)
    {
        // Levels are checked only if AllLevel is initialized by now; otherwise a level name is
        // indexed without knowing whether it is a dungeon's.
        if (AllLevel.IsInitialized && !(AllLevel.TryGetLevel(dungeon.levelName, out LevelData? level) && level.levelType == LevelType.Dungeon))
            Report(dungeon, Fault("=== AllDungeon: 引用的关卡不是有效 Dungeon dungeon=" + dungeon.dungeonName + ", level=" + dungeon.levelName + " ===", $"names '{dungeon.levelName}', which is no dungeon's level"));
        else if (!byLevel.TryAdd(dungeon.levelName, dungeon)) Report(dungeon, Fault("=== AllDungeon: Dungeon 关卡重复 level=" + dungeon.levelName + " ===", $"has the same level as another: {dungeon.levelName}"));
    }

    private static bool TryGet(Dictionary<string, DungeonData>? dungeons, string? key, [NotNullWhen(true)] out DungeonData? data)
    {
        // Set first, because an empty key or a null table skips TryGetValue, which would otherwise
        // assign it.
        data = null;
        return !string.IsNullOrEmpty(key) && dungeons?.TryGetValue(key, out data) == true;
    }
}
