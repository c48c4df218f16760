/*
 * Fills its room with the ranking demo, then hands it the rule row keyed "demo" and an English
 * weight of 4; without such a row First throws.
 */
using HammerHatch.Assets;
using HammerHatch.DevTools;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Gallery.Pages;

/// <summary>A simulated leaderboard that moves, with names from all languages.</summary>
internal sealed class RankingPage : IGalleryPage
{
    public string Name => "ranking";

    public void Build(SceneObject room, GameContent content)
    {
        AgentRankingDemo demo = AgentRankingDemo.Build(room, GalleryHall.RoomHeight);
        demo.ruleData = content.Tables.Rows<AgentRankingRuleData>().First(static rule => rule.ruleKey == "demo");
        demo.englishWeight = 4;
    }
}
