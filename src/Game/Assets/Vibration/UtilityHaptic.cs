using HammerHatch.Home;
using KepUtil.Vibration;

namespace HammerHatch.Assets;

/// <summary>Haptic feedback, if the player wants it.</summary>
public static class UtilityHaptic
{
    public static void Haptic(HapticTypes preset)
    {
        if (!SettingManager.TryGetInstance(out SettingManager? settings) || !settings.IsOn(SettingSwitch.Haptic)) return;
        if (preset == HapticTypes.None) KepVibration.Vibrate();
        else KepVibration.Haptic(preset);
    }

    public static void OnHapticButton() => Haptic(HapticTypes.MediumImpact);
}
