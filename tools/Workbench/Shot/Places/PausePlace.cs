/*
 * Starts a campaign fight, lets it run for four seconds and pauses it. The wait for FightRun comes
 * first, so that the popup stands over a battle already under way.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;

namespace HammerHatch.Workbench.Shot.Places;

internal sealed class PausePlace : IShotPlace
{
    public string Name => "pause";

    public string? Popup => "popup_battle_pause";

    public void Go(ShotGame game, string[] args)
    {
        CampaignSystem.Instance.OnStartCampaign();
        game.Until(() => BattleSystem.Instance.CurrentBattleState == BattleStates.FightRun, "blows fall");
        game.Wait(4);
        BattleSystem.Instance.OnPause();
        game.Wait(1);
    }
}
