using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: opens the chest on its page.</summary>
public sealed class RewardChestDebugMenu : DebugMenuBase
{
    public const string PreviewOpenAction = "reward_chest_open";

    public UIRewardChest? rewardChest;

    /// <summary>Hangs the menu onto the page.</summary>
    internal static void AddTo(SceneObject page) => page.DebugMenu<RewardChestDebugMenu>("debug_menu", 50, 200, (PreviewOpenAction, "Open")).rewardChest = page.Get<UIRewardChest>();

    protected override void RegisterDebugActions() => RegisterDebugAction(PreviewOpenAction, () =>
    {
        if (rewardChest.Exists()) rewardChest.GoOn();
    });
}
