/*
 * Switches the comparison window of the gear page between its default height and a lowered one.
 * The choice is a static flag, so it is shared by all instances and outlives the page.
 * ComparisonWindowY turns it into a position, and RefreshState writes it on the button.
 */
using HammerHatch.Gear;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>For those who build the game: moves the comparison down, so that it can be seen beside the developer's panel.</summary>
public sealed class DebugGear : DebugMenuBase
{
    public const string ToggleWindowOffsetAction = "toggle_window_offset";
    public const string WindowOffsetEnabledText = "窗口下调:开启", WindowOffsetDisabledText = "窗口下调:关闭";
    public const float DefaultComparisonWindowY = PopupGearComparison.DefaultWindowY;
    public const float LoweredComparisonWindowY = 330;

    private static bool isWindowOffsetEnabled;

    /// <summary>Says whether the window is lowered.</summary>
    public Label? textWindowOffsetState;

    /// <summary>
    /// With debug tools on and the flag set this gives 330. With the tools off it gives the
    /// default, though the flag keeps its value.
    /// </summary>
    public static float ComparisonWindowY => DebugToolRuntime.IsEnabled && isWindowOffsetEnabled ? LoweredComparisonWindowY : DefaultComparisonWindowY;

    public static void ResetRuntimeState() => isWindowOffsetEnabled = false;

    public void ToggleWindowOffset()
    {
        isWindowOffsetEnabled = !isWindowOffsetEnabled;
        RefreshState();
    }

    /// <summary>Hangs the menu onto the anvil's page.</summary>
    internal static void AddTo(SceneObject page)
    {
        DebugGear menu = page.DebugMenu<DebugGear>("debug_menu", 540, 200, (ToggleWindowOffsetAction, WindowOffsetDisabledText));
        // The path is built from the action id because the button is named after it.
        menu.textWindowOffsetState = menu.Object.At($"main/btn_{ToggleWindowOffsetAction}/text")!.Get<Label>();
    }

    protected override void RegisterDebugActions() => RegisterDebugAction(ToggleWindowOffsetAction, ToggleWindowOffset);

    protected override void OnEnable()
    {
        base.OnEnable();
        // The flag may have changed while the menu was off.
        RefreshState();
    }

    private void RefreshState()
    {
        // AddTo sets the label only after the menu has been made, so it can still be missing here.
        if (textWindowOffsetState.Exists()) textWindowOffsetState.Text = isWindowOffsetEnabled ? WindowOffsetEnabledText : WindowOffsetDisabledText;
    }
}
