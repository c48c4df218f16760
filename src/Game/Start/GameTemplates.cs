/*
 * Fills a new template shelf by running each subject's registration method over it, in the order
 * of the list.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Engine.Assets;
using HammerHatch.Gear;
using HammerHatch.Home;
using HammerHatch.Platform;
using HammerHatch.Player;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>All templates of the game. Each subject registers its own; whoever adds a subject adds its line.</summary>
public static class GameTemplates
{
    /// <summary>
    /// Holds only references to methods: nothing is registered until CreateShelf calls them.
    /// </summary>
    private static readonly Action<TemplateShelf>[] Subjects =
    [
        UiTemplates.AddTo,
        HomeTemplates.AddTo,
        GearTemplates.AddTo,
        BattleDropControl.AddTo,
        ModeBattleControl.AddTo,
        PopupBattlePause.AddTo,
        ToastPowerView.AddTo,
        PopupReward.AddTo,
        UIEnd.AddTo,
        PopupCampaignInfo.AddTo,
        PlatformTemplates.AddTo,
        ProfileTemplates.AddTo,
    ];

    /// <summary>
    /// Each call makes a separate shelf and runs the whole list again. An exception from one
    /// subject ends the call, and no shelf is returned.
    /// </summary>
    public static TemplateShelf CreateShelf()
    {
        var shelf = new TemplateShelf();
        foreach (Action<TemplateShelf> add in Subjects) add(shelf);
        return shelf;
    }
}
