/*
 * Checks that loading something that is no proper level ends in false and a logged reason, not in
 * an exception. The campaign game provides the current level and the log that is read back.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class LevelControlTests : IDisposable
{
    private readonly CampaignGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhatIsNoLevelIsRefusedWithItsReason()
    {
        game.StandBefore(1, 1);
        // Both are copies, so the level they come from stays as it is. The second is taken before
        // the first gets its wrong levelID and therefore lacks nothing but its theme.
        LevelData renamed = CampaignSystem.GetCurrentCampaignLevelData()!.CreateCopy("renamed"), bare = renamed.CreateCopy("bare");
        renamed.levelID = 2;
        bare.themeOverride = null;
        (Task<bool> Load, string Reason)[] cases =
        [
            (LevelControl.OnLoadLevel(null), "=== LevelControl: 未找到已选择的战斗关卡 ===|=== LevelControl: 无法解析待加载关卡 ==="),
            (LevelControl.OnLoadLevel(renamed), "=== LevelControl: 关卡字段不一致 levelName=level_campaign_001_01, byId=level_campaign_001_02 ==="),
            (LevelControl.OnLoadLevel(LevelType.Dungeon, 2, 3), "=== LevelControl: 未找到关卡 levelName=level_dungeon_002_03 ==="),
            (LevelControl.OnLoadLevel(bare), "=== LevelControl: Theme 场景未配置，无法创建关卡 level=level_campaign_001_01 ==="),
        ];
        Assert.All(cases, entry => Assert.False(entry.Load.GetAwaiter().GetResult()));
        // The first case logs two messages, so both sides are joined into one string before they
        // are compared.
        Assert.Equal(string.Join('|', cases.Select(entry => entry.Reason)), string.Join('|', game.TakeLog()));
        Assert.Equal("theme_dungeon_smithy", LevelControl.ResolveThemeData(AllLevel.dictData!["level_dungeon_002_01"])!.Name);
        Assert.Null(LevelControl.ResolveThemeData(null));
    }
}
