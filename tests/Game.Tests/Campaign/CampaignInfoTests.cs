/*
 * Opens the campaign info popup on the shipped content and counts the enemy and reward slots it
 * shows for two levels in turn.
 */
using HammerHatch.Campaign;
using HammerHatch.Start;

namespace HammerHatch.Game.Tests.Campaign;

public sealed class CampaignInfoTests : IDisposable
{
    private readonly CampaignGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Each kind shows once, in the frame of its rarity, and another level takes the place of the last.</summary>
    [Fact]
    public void APopupShowsWhomOneMeets()
    {
        GameAssetSources.AddTo(game.Runtime, Repository.Content);
        SceneObject root = PopupCampaignInfo.Build();
        Scenes.Active.Add(root);
        PopupCampaignInfo popup = root.Get<PopupCampaignInfo>()!;
        // Level 10 comes first on purpose of the count: its four enemies and seven rewards must
        // shrink to one and three for level 1, so slots left over from the first opening would be
        // found.
        foreach ((int level, string[] frames, int rewards) in new[] { (10, new[] { "common", "common", "common", "legendary" }, 7), (1, ["common"], 3) })
        {
            game.StandBefore(1, level);
            var stage = CampaignSystem.GetCurrentCampaignLevelData()!;
            popup.OnOpen(new PopupCampaignInfoArgs { levelData = stage, rewards = stage.firstClearRewards });
            game.Frames(2);
            // Single also demands that each slot has exactly one active rarity frame.
            Assert.Equal(frames, root.FindAll<CampaignEnemySlot>().Select(slot => slot.rarityObjects.Single(frame => frame.Active).Name["frame_".Length..]));
            Assert.Equal(rewards, root.FindAll<CampaignRewardSlot>().Count());
        }
        // The popup still shows level 1, the last one opened.
        Assert.Equal(["+100", "+2", "+20"], root.FindAll<CampaignRewardSlot>().Select(slot => slot.textCount.Text));
    }
}
