/*
 * Checks the schedule that maps a running level index to a chapter, a level and a template, and
 * the naming of wave patterns by template. A valid schedule has 100 chapter slots in order, and
 * each slot names a template in the catalog. CampaignSchedule holds its state statically, so a
 * test initializes it with its own schedule before asking anything of it.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Game.Tests.Battle;

public sealed class CampaignScheduleTests
{
    /// <summary>
    /// Chapters 1 to 99 use template "1" and chapter 100 uses "2", so a lookup at the far end can
    /// be told from one at the start.
    /// </summary>
    private static CampaignScheduleData Schedule() => new()
    {
        templateCatalog = [Entry("1", "a"), Entry("2", "b")],
        chapters = [.. Enumerable.Range(1, 100).Select(i => new CampaignChapterSlot { chapterId = i, templateId = i < 100 ? "1" : "2" })],
    };

    private static CampaignTemplateCatalogEntry Entry(string? id, string address) => new() { templateId = id, templateReference = new AssetReference(address) };

    [Fact]
    public void LevelsFollowTheChapters()
    {
        CampaignSchedule.Initialize(Schedule());
        Assert.True(CampaignSchedule.TryResolve(0, out int chapter, out int level, out _, out _));
        Assert.Equal((1, 1), (chapter, level));
        // Ten levels make a chapter and the index counts from zero: 999 / 10 + 1 is chapter 100,
        // 999 % 10 + 1 is level 10.
        Assert.True(CampaignSchedule.TryResolve(999, out chapter, out level, out string id, out AssetReference template));
        Assert.Equal((100, 10, "2", "b"), (chapter, level, id, template.Address));
        Assert.False(CampaignSchedule.TryResolve(1000, out chapter, out _, out _, out _));
        Assert.False(CampaignSchedule.TryResolve(-1, out _, out _, out _, out _));
        // ChapterUtility counts levels from one, unlike TryResolve: 10 is still chapter 1, 11 is
        // chapter 2, and 0 and 1001 give 0.
        Assert.Equal((1, 2, 100, 0, 0), (ChapterUtility.GetChapterIDByLevelIndex(10), ChapterUtility.GetChapterIDByLevelIndex(11),
            ChapterUtility.GetChapterIDByLevelIndex(1000), ChapterUtility.GetChapterIDByLevelIndex(0), ChapterUtility.GetChapterIDByLevelIndex(1001)));
        // The hour changes every 20 chapters and comes round after three: chapter 61 is day again,
        // as (61 - 1) / 20 = 3 and 3 % 3 = 0.
        Assert.Equal([LandHour.Day, LandHour.Evening, LandHour.Night, LandHour.Day, LandHour.Evening], new[] { 20, 21, 60, 61, 100 }.Select(CampaignSchedule.HourOf));
    }

    [Fact]
    public void EveryFaultOfAScheduleIsToldAndKeepsItOut()
    {
        (Action<CampaignScheduleData> Break, string[] Expected)[] cases =
        [
            (s => s.chapters!.RemoveAt(99), ["章节槽必须正好 100 个"]),
            (s => s.chapters![4]!.chapterId = 6, ["章节槽不连续，索引 4 应为章节 5"]),
            (s => s.chapters![2]!.templateId = "001", ["章节 3 引用了不存在的模板 001"]),
            (s => s.templateCatalog!.AddRange([Entry("1", "c"), null, Entry(" ", "")]),
                ["模板 ID 重复: 1", "模板目录第 4 项 ID 为空", "模板 4 地址无效", "模板目录第 5 项 ID 为空", "模板   地址无效"]),
        ];
        foreach ((Action<CampaignScheduleData> makeFault, string[] expected) in cases)
        {
            // The fault is written into the schedule, so every case needs a fresh one.
            CampaignScheduleData schedule = Schedule();
            makeFault(schedule);
            Assert.Equal(expected, CampaignScheduleValidation.Validate(schedule));
            CampaignSchedule.Initialize(schedule);
            Assert.False(CampaignSchedule.IsInitialized || CampaignSchedule.TryResolve(0, out _, out _, out _, out _));
            Assert.Empty(CampaignSchedule.Templates);
        }
    }

    [Fact]
    public void PatternsTellWhoseTheyAre()
    {
        Assert.Equal("wave_pattern_campaign_012_10", CampaignPatternOwnership.GetPatternAssetName("0012", 10));
        Assert.True(CampaignPatternOwnership.IsOwnedByTemplate("wave_pattern_campaign_007_03", "007"));
        foreach (string name in new[] { "wave_pattern_campaign_007", "wave_pattern_campaign__1", "wave_pattern_dungeon_001_01" })
            Assert.False(CampaignPatternOwnership.TryGetTemplateId(name, out _), name);
        // The id is checked before the level. Both are bad here, and Assert.Throws wants the exact
        // type, so the out-of-range exception of the next line would not do.
        Assert.Throws<ArgumentException>(() => CampaignPatternOwnership.GetPatternAssetName("x", 11));
        Assert.Throws<ArgumentOutOfRangeException>(() => CampaignPatternOwnership.GetPatternAssetName("1", 11));
    }
}
