using HammerHatch.Battle.Flow;
using HammerHatch.Engine.Objects;
using HammerHatch.Ui;
using HammerHatch.Ui.Kit;

namespace HammerHatch.Battle.Presentation;

/// <summary>What is seen over a fight. So far the player can only pause it.</summary>
public sealed class UIModeBattleFight : UIBase
{
    public const string Address = "ui_mode_battle_fight";

    public static SceneObject Build()
    {
        SceneObject root = FrameKit.Screen(Address);
        var page = root.Add(new UIModeBattleFight());
        root.RoundButton("btn_pause", "icon_glyph_pause", 112, 1652, 132, page.OnClickPause);
        return root;
    }

    public void OnClickPause()
    {
        if (BattleSystem.TryGetInstance(out BattleSystem? battle)) battle.OnPause();
    }
}
