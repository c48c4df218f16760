using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Platform;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>The whole game with a player who fights in the campaign.</summary>
public sealed class BattleGame : IDisposable
{
    private readonly List<CampaignLevelEvent> news = [];

    /// <param name="takesResults">Whether whatever a battle has brought is taken at once, without a look at the page.</param>
    public BattleGame(bool takesResults = true)
    {
        Game.ToHome();
        ActionControl.ActionTriggered += Hear;
        if (takesResults) EventManager.StartListening<UIEndArgs>(EndEventName.EVENT_END_INIT_UI, TakeResult);
        Game.Run(() => Battle.CurrentWorldState == BattleWorldState.Preview);
        Game.TakeComplaints();
    }

    public PlayedGame Game { get; } = new();

    public BattleSystem Battle => BattleSystem.Instance;

    /// <summary>What was told about attempts at levels.</summary>
    public IReadOnlyList<CampaignLevelEvent> News => news;

    /// <summary>The lobby shows, and the hero lives behind it.</summary>
    public bool IsAtHome => Game.Program.IsHome && Battle.CurrentWorldState == BattleWorldState.Preview && Battle.CurrentBattleState == BattleStates.Finished
        && Battle.IsWorldPreparedFor(BattleData.currentLevelData);

    /// <summary>Goes into the battle of the next level until blows fall.</summary>
    public void Enter()
    {
        CampaignSystem.Instance.OnStartCampaign();
        Game.Run(() => Battle.CurrentBattleState == BattleStates.FightRun);
    }

    public void Dispose()
    {
        ActionControl.ActionTriggered -= Hear;
        Game.Dispose();
    }

    private static void TakeResult(UIEndArgs result) => _ = EndSystem.Instance.ClaimAndReturnHomeAsync(grantDoubleReward: false);

    private void Hear(ActionArgs action)
    {
        if (action.context is CampaignLevelEvent happened) news.Add(happened);
    }
}
