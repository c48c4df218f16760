using HammerHatch.Battle.Flow;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Modes;
using HammerHatch.Ui;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Battle.Presentation;

/// <summary>What is seen over a fight. So far the player can pause it and let it run faster.</summary>
public sealed class UIModeBattleFight : UIBase, IFrameUpdate
{
    public const string Address = "ui_mode_battle_fight";

    /// <summary>Levels that a player has won before he may hurry.</summary>
    private const int LevelsBeforeSpeed = 7;

    private BattleSpeed? battleSpeed;

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        var page = root.Add(new UIModeBattleFight());
        root.RoundButton("btn_pause", "icon_glyph_pause", 112, 1652, 132, page.OnClickPause);
        page.battleSpeed = BattleSpeed.AddTo(root, 968, 1652);
        return root;
    }

    protected override void OnEnable()
    {
        battleSpeed!.Object.Active = CampaignSystem.GetCompletedLevelCount() >= LevelsBeforeSpeed;
        battleSpeed.Refresh();
    }

    /// <summary>Escape pauses; what lies over the fight takes the key first.</summary>
    public void FrameUpdate()
    {
        if ((EngineRuntime.Current.Input.Keys & InputKeys.Escape) != 0 && !PopupControl.HasActivePopup && !UIMessage.IsShowing) OnClickPause();
    }

    public void OnClickPause()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnPause();
    }
}
