using KepUtil.Vibration;

namespace HammerHatch.Assets;

/// <summary>Haptic feedback, if the player wants it.</summary>
public static class UtilityHaptic
{
    /// <summary>Where the player's choice is kept; below 0 he wants none.</summary>
    public const string PreferenceKey = "haptic";

    public static void Haptic(HapticTypes preset)
    {
        if (Preferences.GetInt(PreferenceKey, 1) < 0) return;
        if (preset == HapticTypes.None) KepVibration.Vibrate();
        else KepVibration.Haptic(preset);
    }

    public static void OnHapticButton() => Haptic(HapticTypes.MediumImpact);
}
