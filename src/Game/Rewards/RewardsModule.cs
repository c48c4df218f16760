/*
 * Hands the shelf to PopupReward and adds the reward chest's builder under "ui_" followed by the
 * chest page's name.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Rewards;

/// <summary>Rewards as they are granted and shown.</summary>
public sealed class RewardsModule : GameModule
{
    public override void AddTemplates(TemplateShelf shelf)
    {
        PopupReward.AddTo(shelf);
        shelf.Add("ui_" + RewardSystem.ChestOpenPageName, UIRewardChest.Build);
    }
}
