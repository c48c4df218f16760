using HammerHatch.Idle;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: lets time pass at the watch fire.</summary>
public sealed class AFKDebugMenu : DebugMenuBase
{
    public const string AddOneHourAction = "add_one_hour";

    /// <summary>Hangs the menu onto the fire's popup.</summary>
    internal static void AddTo(SceneObject popup) => popup.DebugMenu<AFKDebugMenu>("debug_menu", 540, 200, (AddOneHourAction, "+1 h"));

    protected override void RegisterDebugActions() => RegisterDebugAction(AddOneHourAction, static () => AFKSystem.Instance.DebugAddOneHour());
}
