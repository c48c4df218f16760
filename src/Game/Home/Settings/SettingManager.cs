using KepUtil.Vibration;
using HammerHatch.Assets;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Home;

/// <summary>The switches of the settings page. They belong to the device, not to the save.</summary>
public enum SettingSwitch { Sound, Music, Reminders, Haptic }

/// <summary>What the player has chosen in the settings. A switch is kept and obeyed as soon as it is turned.</summary>
public sealed partial class SettingManager : Singleton<SettingManager>, IFrameUpdate
{
    private const string FeatureName = "setting";
    private const int On = 1, Off = -1;

    private static readonly string[] Keys = ["sound", "music", "noti", UtilityHaptic.PreferenceKey];

    private readonly int[] values = [On, On, On, On];
    private bool isApplied;

    public void Init()
    {
        for (int i = 0; i < Keys.Length; i++) values[i] = Preferences.GetInt(Keys[i], On) == Off ? Off : On;
        isApplied = false;
        ApplySound();
        FeatureUtility.OnAddFeature(FeatureName, Open);
    }

    public bool IsOn(SettingSwitch setting) => values[(int)setting] == On;

    /// <summary>
    /// Whether anything obeys a switch here: only the publisher's plan and those who build the game remind anybody of something, and few
    /// computers can rumble.
    /// </summary>
    public static bool HasService(SettingSwitch setting) => setting switch
    {
        SettingSwitch.Reminders => OperationsSdkRuntime.State == OperationsSdkInitState.Initialized || DebugToolRuntime.IsEnabled,
        SettingSwitch.Haptic => KepVibration.Vibrator is not NullVibrator,
        _ => true,
    };

    public void Set(SettingSwitch setting, bool on)
    {
        values[(int)setting] = on ? On : Off;
        Preferences.SetInt(Keys[(int)setting], values[(int)setting]);
        Preferences.Save();
        if (setting == SettingSwitch.Reminders)
        {
            if (!on && NotificationSystem.TryGetInstance(out NotificationSystem? reminders)) reminders.CancelAllNotifications();
            OperationsReminderProvider.Set(on);
        }
        ApplySound();
    }

    /// <summary>Opens the settings over whatever page shows.</summary>
    public void Open() => UIRouter.OpenLoggedAsync(new UIRouteRequest
    {
        PageName = UISetting.PageName, PageType = UIPageType.Overlay, TransitionMode = UITransitionMode.Overlay,
    }, nameof(SettingManager)).Forget();

    /// <summary>The sound may come up after the settings.</summary>
    public void FrameUpdate()
    {
        if (!isApplied) ApplySound();
    }

    private void ApplySound()
    {
        if (!AudioManager.TryGetInstance(out AudioManager? audio)) return;
        isApplied = true;
        if (IsOn(SettingSwitch.Music)) audio.UnmuteBGM();
        else audio.MuteBGM();
        if (IsOn(SettingSwitch.Sound))
        {
            audio.UnmuteSFX();
            audio.UnmuteAMB();
        }
        else
        {
            audio.MuteSFX();
            audio.MuteAMB();
        }
    }
}
