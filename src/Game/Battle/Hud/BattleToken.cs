/*
 * Counts kills of enemy units and shows the number with a short bounce. Register connects it to
 * the battle's action event and Init sets the count back to zero; neither calls the other, and
 * disabling the component ends the listening.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Counts whom the player's side has put to rest in this battle.</summary>
public sealed class BattleToken : Component
{
    private const string KillAction = "action_battle_unit_kill";

    private int count;

    public required Label textToken { get; init; }

    public required Label textChange { get; init; }

    public void Init()
    {
        count = 0;
        textToken.Text = "0";
        textChange.Object.Active = false;
    }

    public void Register() => EventManager.StartListening<BattleActionArgs>(EventNameBattleAction.EVENT_ON_BATTLE_ACTION, OnBattleAction);

    public void Unregister() => EventManager.StopListening<BattleActionArgs>(EventNameBattleAction.EVENT_ON_BATTLE_ACTION, OnBattleAction);

    protected override void OnDisable() => Unregister();

    private void OnBattleAction(BattleActionArgs? args)
    {
        // Other actions, and kills whose target is not a unit of the enemy camp, leave the count
        // alone; null args fail the pattern too.
        if (args is not { actionName: KillAction, targetObject: UnitBase { Camp: UnitCamp.Enemy } }) return;
        textToken.Text = (++count).ToString(CultureInfo.InvariantCulture);
        textToken.Transform.LocalScale = new(1.35f);
        // A bounce from the kill just before must not pull on the same scale as the new one.
        Tween.KillAll(textToken.Transform);
        textToken.Transform.TweenScale(1, 0.25f).WithEase(Ease.OutBack);
    }
}
