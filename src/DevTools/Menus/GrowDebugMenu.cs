/*
 * Puts one button on the practice page that has GrowSystem add a level; without a GrowSystem the
 * press does nothing.
 */
using HammerHatch.Growth;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Developer's actions on the practice page.</summary>
public sealed class GrowDebugMenu : DebugMenuBase
{
    public const string AddGrowLevelAction = "add_grow_level";

    /// <summary>
    /// The view may be inactive while the page is built, so the search includes inactive objects.
    /// </summary>
    internal static void AddTo(SceneObject page) => page.Find<GrowView>(includeInactive: true)!.Object.DebugMenu<GrowDebugMenu>("debug_menu", 100, 470, (AddGrowLevelAction, "Add level"));

    protected override void RegisterDebugActions() => RegisterDebugAction(AddGrowLevelAction, static () =>
    {
        if (GrowSystem.TryGetInstance(out GrowSystem? system)) system.DebugAddLevel();
    });
}
