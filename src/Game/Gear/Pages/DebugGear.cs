using HammerHatch.Core;

namespace HammerHatch.Gear;

/// <summary>For those who build the game: moves the comparison down, so that it can be seen beside the developer's panel.</summary>
public static class DebugGear
{
    public const float DefaultComparisonWindowY = 400;
    public const float LoweredComparisonWindowY = 330;

    private static bool isWindowOffsetEnabled;

    public static float ComparisonWindowY => DebugToolRuntime.IsEnabled && isWindowOffsetEnabled ? LoweredComparisonWindowY : DefaultComparisonWindowY;

    public static void ToggleWindowOffset() => isWindowOffsetEnabled = !isWindowOffsetEnabled;

    public static void ResetRuntimeState() => isWindowOffsetEnabled = false;
}
