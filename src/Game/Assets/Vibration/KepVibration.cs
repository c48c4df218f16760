namespace KepUtil.Vibration;

/// <summary>Kinds of haptic feedback.</summary>
public enum HapticTypes
{
    Selection = 0,
    Success = 1,
    Warning = 2,
    Failure = 3,
    LightImpact = 4,
    MediumImpact = 5,
    HeavyImpact = 6,
    None = 7,
}

/// <summary>Something that can shake the device.</summary>
public interface IVibrator
{
    void Haptic(HapticTypes type);
}

/// <summary>Stands in where nothing can vibrate.</summary>
public sealed class NullVibrator : IVibrator
{
    public void Haptic(HapticTypes type) { }
}

/// <summary>
/// Haptic feedback by name. What each feels like is written down here, once for every vibrator: times in milliseconds, amplitudes
/// from 1 to 255; a pattern begins with a pause.
/// </summary>
public static class KepVibration
{
    public const int LightDuration = 30, MediumDuration = 45, HeavyDuration = 80;
    public const int LightAmplitude = 40, MediumAmplitude = 120, HeavyAmplitude = 255;

    public static readonly long[]
        SuccessPattern = [0, LightDuration, LightDuration, HeavyDuration],
        WarningPattern = [0, HeavyDuration, LightDuration, MediumDuration],
        FailurePattern = [0, MediumDuration, LightDuration, MediumDuration, LightDuration, HeavyDuration, LightDuration, LightDuration];

    public static readonly int[]
        SuccessAmplitudes = [0, LightAmplitude, 0, HeavyAmplitude],
        WarningAmplitudes = [0, HeavyAmplitude, 0, MediumAmplitude],
        FailureAmplitudes = [0, MediumAmplitude, 0, MediumAmplitude, 0, HeavyAmplitude, 0, LightAmplitude];

    /// <summary>The vibrator in use; a host with one puts it here.</summary>
    public static IVibrator Vibrator { get; set; } = new NullVibrator();

    public static void Haptic(HapticTypes type)
    {
        if (type != HapticTypes.None) Vibrator.Haptic(type);
    }

    public static void Vibrate() => Haptic(HapticTypes.MediumImpact);
}
