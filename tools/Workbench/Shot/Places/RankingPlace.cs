/*
 * Builds the ranking demo on a layer of its own above the header, gives it rules and a clock, and
 * lets it run for twenty seconds before the shot.
 */
using HammerHatch.DevTools;
using HammerHatch.Rivals;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Shot.Places;

/// <summary>The makers' page of the simulated ranking, after it has moved for a while.</summary>
internal sealed class RankingPlace : IShotPlace
{
    public string Name => "ranking-demo";

    public void Go(ShotGame game, string[] args)
    {
        SceneObject page = UIMain.Instance.Object.Layer("ranking_demo");
        page.Add(new Canvas { OverrideSorting = true, SortingOrder = UiRoot.PageOverHeaderOrder });
        AgentRankingDemo demo = AgentRankingDemo.Build(page);
        AllAgentRankingRule.TryGet("demo", out AgentRankingRuleData? rule);
        demo.ruleData = rule;
        demo.defaultGeneratedPercent = 20;
        demo.englishWeight = 4;
        long begin = 1_893_456_000_000;
        // A fixed beginning plus the unscaled seconds in milliseconds: after 2.5 seconds it reads
        // begin + 2500. The ranking so starts from the same time whatever the computer's clock
        // says.
        demo.Clock = () => begin + (long)(Time.UnscaledNow * 1000);
        game.Wait(20);
    }
}
