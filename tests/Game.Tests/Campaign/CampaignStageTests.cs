/*
 * Checks which campaign stages CampaignStageRuntime keeps loaded: the current one, the one after
 * it, and previews that their caller disposes. The tests compare the asset names held by the
 * runtime, so a missing or doubled release shows up as a difference. Reset must leave nothing
 * held.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;

namespace HammerHatch.Game.Tests.Campaign;

public sealed class CampaignStageTests : IDisposable
{
    private readonly CampaignGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Sorted by ordinal value, so the comparison does not depend on the order of loading or on the
    /// culture.
    /// </summary>
    private string[] Held => [.. game.Runtime.Assets.Held.Order(StringComparer.Ordinal)];

    [Fact]
    public void TheWindowMovesAlongTheRoad()
    {
        game.StandBefore(1, 9);
        LevelData next = CampaignSystem.GetCampaignLevelData(9)!;
        Assert.Equal(("level_campaign_001_10", 10, "theme_hay_hills", 9), (next.levelName, next.unitLevel, next.themeOverride!.Name, next.levelIndex));
        Assert.Same(CampaignSystem.GetCampaignLevelData(8), CacheData.selectedLevelData);
        // Index 8 is current and 9 is loaded ahead; what lies beyond the window is null.
        Assert.Null(CampaignSystem.GetCampaignLevelData(10));

        Assert.True(game.Complete(CampaignStageRuntime.PreloadWindowAsync(9)));
        Assert.Same(next, CampaignStageRuntime.Current!.LevelData);
        Assert.Same(next, CacheData.selectedLevelData);
        Assert.Equal("level_campaign_002_01", CampaignStageRuntime.Next!.LevelData.levelName);
        // Both stages use the same theme, which is listed once, and nothing of the stages before
        // them is left.
        Assert.Equal(["campaign_template_001", "campaign_template_002", "theme_hay_hills", "wave_pattern_campaign_001_10", "wave_pattern_campaign_002_01"], Held);

        // Index 999 is the last level, so loading the window succeeds without a next stage.
        Assert.True(game.Complete(CampaignStageRuntime.PreloadWindowAsync(999)));
        Assert.Null(CampaignStageRuntime.Next);
        CampaignStageRuntime.Reset();
        Assert.Empty(Held);
    }

    /// <summary>Loads take their time; the newest request counts, and whoever waits for the same level shares one load.</summary>
    [Fact]
    public void OfOverlappingLoadsTheNewestCounts()
    {
        // Each load now waits a frame, so both requests are under way together. The older one ends
        // with false and must not replace the newer stage.
        game.Runtime.Assets.BeforeLoad = async _ => await Wait.NextFrame();
        Task<bool> old = CampaignStageRuntime.PreloadWindowAsync(4), current = CampaignStageRuntime.PreloadWindowAsync(50);
        Assert.True(game.Complete(current));
        Assert.False(game.Complete(old));
        Assert.Equal(51, CampaignStageRuntime.Current!.GlobalLevelNumber);
        Task<bool> one = CampaignStageRuntime.EnsureFollowingStageAsync(50), other = CampaignStageRuntime.EnsureFollowingStageAsync(50);
        Assert.True(game.Complete(one) && game.Complete(other));
        Assert.Equal(52, CampaignStageRuntime.Next!.GlobalLevelNumber);

        CampaignStageDefinition preview = game.Complete(CampaignStageRuntime.LoadPreviewAsync(50));
        preview.Dispose();
        // Disposing twice must release once; otherwise the loaded stages would lose assets they
        // share with the preview.
        preview.Dispose();
        Assert.Equal(4, Held.Length);
        CampaignStageRuntime.Reset();
        Assert.Empty(Held);
    }

    /// <summary>A stage that cannot be made gives back what it took, and nothing that others hold.</summary>
    [Fact]
    public void AFailedLoadLeavesOthersTheirAssets()
    {
        game.StandBefore(1, 1);
        string[] before = Held;
        // Index 4 is level 001_05, so one of its assets fails to load.
        game.Runtime.Assets.BeforeLoad = address => address.EndsWith("001_05", StringComparison.Ordinal) ? throw new IOException("lost") : Task.CompletedTask;
        game.TakeLog();
        Assert.False(game.Complete(CampaignStageRuntime.EnsureCurrentStageAsync(4)));
        Assert.StartsWith("=== CampaignStageRuntime: 当前关卡预载失败 index=4 ===", Assert.Single(game.TakeLog()));
        Assert.Equal(before, Held);
        Assert.Equal(1, CampaignStageRuntime.Current!.GlobalLevelNumber);
    }
}
