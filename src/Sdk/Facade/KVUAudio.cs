/*
 * Mute saves the master volume and lowers it to the mixer's minimum, and Restore puts it back.
 */
using HammerHatch.Assets;

namespace HammerHatch.Sdk;

/// <summary>Silences the game while an advertisement speaks.</summary>
internal static class KVUAudio
{
    private static float? before;

    public static void Mute()
    {
        // A saved volume means already muted; saving again would store the minimum as the volume
        // to restore.
        if (before != null || !EngineRuntime.IsRunning || !EngineRuntime.Current.Mixer.TryGet(AudioManager.MASTER_VOLUME, out float volume)) return;
        before = volume;
        EngineRuntime.Current.Mixer.TrySet(AudioManager.MASTER_VOLUME, AudioManager.MIN_MIXER_VOLUME);
    }

    public static void Restore()
    {
        if (before is not { } volume || !EngineRuntime.IsRunning) return;
        before = null;
        EngineRuntime.Current.Mixer.TrySet(AudioManager.MASTER_VOLUME, volume);
    }
}
