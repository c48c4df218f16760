using HammerHatch.Shop;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game. The fund has no progress of its own that could be added to: only the road counts, and the menu says so.</summary>
public sealed class FundDebugMenu : DebugMenuBase
{
    public const string AddProgressAction = "add_fund_progress";

    /// <summary>Hangs the menu onto the popup.</summary>
    internal static void AddTo(SceneObject popup) => popup.DebugMenu<FundDebugMenu>("debug_menu", 1020, 200, (AddProgressAction, "Add progress"));

    public static void AddProgress()
    {
        if (!FundSystem.DebugAddProgress(FundSystem.DefaultFundId)) Notices.Current?.Say("The fund counts won stages: change those");
    }

    protected override void RegisterDebugActions() => RegisterDebugAction(AddProgressAction, AddProgress);
}
