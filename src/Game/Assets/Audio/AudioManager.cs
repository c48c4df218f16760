using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>
/// The game's one voice: music, ambience and sound effects by key. Volumes are in dB and not stored here; the settings switch
/// them through the mute operations. Main thread only.
/// </summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    public const string MASTER_VOLUME = "master_volume", BGM_VOLUME = "bgm_volume", AMB_VOLUME = "amb_volume", SFX_VOLUME = "sfx_volume";
    public const string BGM_CUT_OFF = "bgm_cutoff";

    /// <summary>Hz up to which music is heard: all of it, and as through a wall.</summary>
    public const float CRYSTAL_BGM_CUT_OFF = 22000, MUFFLE_BGM_CUT_OFF = 600;

    /// <summary>Silence, in dB.</summary>
    public const float MIN_MIXER_VOLUME = -80;

    /// <summary>Seconds.</summary>
    public const float DEFAULT_FADE_TIME = 0.5f;

    private SourceFades fades = null!;

    /// <summary>Where all is mixed. Without one, volumes cannot be changed, and sources play outside the groups.</summary>
    public Mixer? mainMixer { get; init; } = EngineRuntime.Current.Mixer;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Instance != this) return;
        Scenes.KeepAcrossLoads(Object);
        fades = new SourceFades(this);
        if (mainMixer != null && mainMixer.TryGet(BGM_VOLUME, out float volume)) baseBgmVolume = currentBgmMixerVolume = volume;
        CreateMusic();
        CreateEffects();
    }

    public void SetMasterVolume(float dB) => mainMixer?.TrySet(MASTER_VOLUME, dB);

    public void SetAMBVolume(float dB) => mainMixer?.TrySet(AMB_VOLUME, dB);

    public void SetSFXVolume(float dB) => mainMixer?.TrySet(SFX_VOLUME, dB);

    public void MuteAMB() => SetAMBVolume(MIN_MIXER_VOLUME);

    public void UnmuteAMB() => SetAMBVolume(0);

    public void MuteSFX() => SetSFXVolume(MIN_MIXER_VOLUME);

    public void UnmuteSFX() => SetSFXVolume(0);

    /// <summary>Changes a source's volume over scaled time.</summary>
    public void FadeTo(AudioSource? source, float targetVolume, float duration)
    {
        if (source != null) fades.Start(source, targetVolume, duration);
    }

    public void FadeOut(AudioSource? source, float duration, bool stopOnComplete = true)
    {
        if (source != null) fades.Start(source, 0, duration, stopOnComplete);
    }

    private AudioSource CreateSource(string group, bool loop = false) =>
        new(mainMixer ?? EngineRuntime.Current.Mixer, mainMixer?.FindGroup(group)) { Loop = loop };
}
