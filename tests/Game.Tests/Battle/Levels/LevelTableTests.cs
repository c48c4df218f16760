/*
 * Checks the strict spelling of level names and the table that holds all levels.
 * AllLevel.Initialize sorts, numbers and validates its lists, and writes each fault to the log,
 * which the tests collect through Listen. Chapters have to be initialized first, because campaign
 * levels here take their theme from their chapter. Log, chapters and levels are static, so Dispose
 * puts the console setting back and empties both tables.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class LevelTableTests : IDisposable
{
    private readonly List<string> log = [];
    private readonly bool toConsole = Log.ToConsole;

    private readonly ThemeData theme = new()
    {
        Name = "theme_test", themeName = "theme_test", battlefield = new BattlefieldData(),
        battleTerrain = new ThemeBattleTerrainData { chunkPrefabs = [new AssetReference("chunk")] },
    };

    public LevelTableTests()
    {
        Log.ToConsole = false;
        Log.Written += Listen;
        AllChapter.Initialize(new ChapterDataCollection { listChapterData = [new ChapterData { chapterID = 1, theme = theme }, new ChapterData { chapterID = 2, theme = theme }] });
    }

    public void Dispose()
    {
        // Listening stops before the tables are emptied; a static event would otherwise also keep
        // this object alive.
        Log.Written -= Listen;
        Log.ToConsole = toConsole;
        AllChapter.Initialize(new ChapterDataCollection { listChapterData = [] });
        AllLevel.Initialize(new LevelDataCollection());
    }

    /// <summary>
    /// Numbers are padded to three and two digits but may be wider, as 1000 shows. The last case
    /// can be read, yet its name written anew differs from what was given, so it is refused.
    /// </summary>
    [Theory]
    [InlineData("level_campaign_001_01", "")]
    [InlineData("level_dungeon_1000_01", "")]
    [InlineData("   ", "levelName is empty")]
    [InlineData("level_campaign_001", "命名格式应为 level_campaign_001_01，实际为 level_campaign_001")]
    [InlineData("level_boss_001_01", "无法解析 LevelType: boss")]
    [InlineData("level_campaign_000_01", "chapterID 必须从 1 开始: 000")]
    [InlineData("level_campaign_001_x", "levelID 必须从 1 开始: x")]
    [InlineData("level_Campaign_1_+1", "关卡名必须使用标准补零格式: level_campaign_001_01")]
    public void OnlyOneSpellingOfALevelIsRead(string name, string expected)
    {
        Assert.Equal(expected.Length == 0, LevelUtility.TryParseLevelName(name, out LevelType type, out int chapter, out int level, out string error));
        Assert.Equal(expected, error);
        if (expected.Length == 0) Assert.Equal(name, LevelUtility.GetLevelName(chapter, level, type));
    }

    [Fact]
    public void TheTableSortsAndNumbersItsLevels()
    {
        // The campaign levels go in out of order, so the sorted result cannot come from the input.
        LevelData last = Level(2, 1), first = Level(1, 1), second = Level(1, 2), dungeon = Level(3, 1, LevelType.Dungeon);
        AllLevel.Initialize(new LevelDataCollection { listCampaignData = [last, second, first], listLevelDungeonData = [dungeon] });
        Assert.Empty(log);
        Assert.Equal([first, second, last], AllLevel.listCampaignData);
        // The index runs on across chapters, 0, 1, 2, but starts again at 0 for the dungeon list.
        Assert.Equal([0, 1, 2, 0], new[] { first, second, last, dungeon }.Select(level => level.levelIndex));
        Assert.Equal([first, second], AllLevel.GetCampaignLevels(1));
        Assert.Empty(AllLevel.GetCampaignLevels(9));
        Assert.True(AllLevel.TryGetLevel("level_dungeon_003_01", out LevelData? found));
        Assert.Same(dungeon, found);
        Assert.False(AllLevel.TryGetCampaignLevel(-1, out _));

        // This stage has the same index as a level in the table. Its runtime flag makes it resolve
        // to itself, not to that level.
        var stage = new LevelData { levelName = "level_campaign_050_01", levelIndex = 1, isRuntimeCampaignStage = true };
        Assert.True(AllLevel.TryResolveCampaignLevel(stage, out found));
        Assert.Same(stage, found);
        Assert.Same(stage, LevelControl.ResolveBattleLevelData(stage));
        // Without the flag the name decides, and the table's own object is returned instead of the
        // one passed in.
        Assert.Same(first, LevelControl.ResolveBattleLevelData(new LevelData { levelName = first.levelName }));
    }

    /// <summary>A table with a fault stays out of service as a whole, and every fault is told.</summary>
    [Fact]
    public void OneFaultKeepsAllLevelsOut()
    {
        // Level 3 follows level 1 and leaves a gap, the dungeon has no theme, and the arena
        // level's chapter contradicts its name.
        LevelData gap = Level(1, 3), bare = Level(1, 1, LevelType.Dungeon), wrong = Level(2, 1, LevelType.Arena);
        bare.themeOverride = null;
        wrong.chapterID = 5;
        // The gap level stands in two lists and is reported as a duplicate too. The missing theme
        // gives two messages, and the gap in the campaign comes last, after all lists have been
        // gone through.
        AllLevel.Initialize(new LevelDataCollection { listCampaignData = [Level(1, 1), gap], listLevelDungeonData = [bare, gap], listArenaData = [wrong, null] });
        Assert.False(AllLevel.IsInitialized);
        // This level is sound, but it cannot be found because others are not.
        Assert.False(AllLevel.TryGetLevel("level_campaign_001_01", out _));
        Assert.Equal(
        [
            "=== AllLevel: LevelDataCollection: level_dungeon_001_01 Encounter 无效：level_dungeon_001_01 未配置场景 Theme ===",
            "=== AllLevel: LevelDataCollection: level_dungeon_001_01 无法解析 Theme ===",
            "=== AllLevel: LevelDataCollection: 重复 levelName=level_campaign_001_03 ===",
            "=== AllLevel: LevelDataCollection: level_arena_002_01 字段与资源名不一致 type=Arena, chapter=5, level=1 ===",
            "=== AllLevel: LevelDataCollection: 关卡列表存在空引用 index=1 ===",
            "=== AllLevel: LevelDataCollection: Campaign 关卡必须连续，期望 001_02，实际 001_03 ===",
        ], log);
    }

    /// <summary>
    /// Campaign levels get no theme of their own, so they depend on the chapters set up in the
    /// constructor. One wave with one enemy is enough for a valid encounter.
    /// </summary>
    private LevelData Level(int chapter, int number, LevelType type = LevelType.Campaign)
    {
        string name = LevelUtility.GetLevelName(chapter, number, type);
        return new LevelData
        {
            Name = name, levelName = name, levelType = type, chapterID = chapter, levelID = number,
            themeOverride = type == LevelType.Campaign ? null : theme,
            difficultyData = new EncounterDifficultyData(),
            wavePattern = new WavePatternData { waves = [new() { preSpawnEnemies = [new() { unitData = new UnitData { unitName = "unit" } }] }] },
        };
    }

    private void Listen(string message, string trace, LogKind kind) => log.Add(message);
}
