using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>Music and ambience: what plays, how it changes, and how it steps back behind other things.</summary>
public sealed partial class AudioManager
{
    private readonly Dictionary<string, float> bgmDuckOffsetByOwner = new(StringComparer.Ordinal);
    private MusicTrack bgm = null!, amb = null!;
    private float baseBgmVolume, currentBgmMixerVolume;
    private Routine? volumeFade, cutoffFade;

    public string CurrentBGM => bgm.Current;

    public string CurrentAMB => amb.Current;

    private void CreateMusic()
    {
        bgm = new MusicTrack(CreateSource("BGM", loop: true), fades, key => LoadClip(key, "BGM", AllBGM.GetBGMData(key)));
        amb = new MusicTrack(CreateSource("AMB", loop: true), fades, key => LoadClip(key, "AMB", AllAMB.GetAMBData(key)));
    }

    /// <summary>Plays a piece from its start; of the one that plays already it only sets the volume. "" stops.</summary>
    public void PlayBGM(string audioKey, float volume = 1) => bgm.Play(audioKey, volume, restart: false);

    /// <summary>Fades the music out and the new piece in, half of the time each. "" ends in silence.</summary>
    public void PlayBGMWithFade(string audioKey, float fadeTime = DEFAULT_FADE_TIME, float volume = 1) =>
        bgm.PlayWithFade(audioKey, fadeTime, volume, resume: false);

    public void StopBGM() => bgm.Stop();

    /// <summary>Brings the current piece back to full volume.</summary>
    public void RestartBGM()
    {
        if (CurrentBGM.Length > 0) PlayBGM(CurrentBGM, 1);
    }

    /// <summary>Plays an ambience from its start. "" stops.</summary>
    public void PlayAMB(string audioKey, float volume = 1) => amb.Play(audioKey, volume, restart: true);

    /// <inheritdoc cref="PlayBGMWithFade"/>
    public void PlayAMBWithFade(string audioKey, float fadeTime = DEFAULT_FADE_TIME, float volume = 1) =>
        amb.PlayWithFade(audioKey, fadeTime, volume, resume: true);

    public void StopAMB() => amb.Stop();

    /// <summary>Sets the music's own volume; ducks lower it further.</summary>
    public void SetBGMVolume(float dB)
    {
        baseBgmVolume = dB;
        ApplyBGMMixerVolume(0);
    }

    public void MuteBGM() => SetBGMVolume(MIN_MIXER_VOLUME);

    public void UnmuteBGM()
    {
        SetBGMVolume(0);
        RestartBGM();
    }

    /// <summary>Lowers the music for as long as its owner wants. Of several owners the one that asks for least music counts.</summary>
    /// <param name="duckOffsetDb">0 or less; it never makes the music louder.</param>
    public void PushBGMDuck(string owner, float duckOffsetDb, float fadeTime = DEFAULT_FADE_TIME)
    {
        bgmDuckOffsetByOwner[owner] = MathF.Min(duckOffsetDb, 0);
        ApplyBGMMixerVolume(fadeTime);
    }

    public void PopBGMDuck(string owner, float fadeTime = DEFAULT_FADE_TIME)
    {
        if (bgmDuckOffsetByOwner.Remove(owner)) ApplyBGMMixerVolume(fadeTime);
    }

    /// <summary>Lets the music be heard in full.</summary>
    public void DoCrystalBGM(float fadeDuration = DEFAULT_FADE_TIME) => LerpBGMCutoff(CRYSTAL_BGM_CUT_OFF, fadeDuration);

    /// <summary>Lets the music sound as from another room.</summary>
    public void DoMuffleBGM(float fadeDuration = DEFAULT_FADE_TIME) => LerpBGMCutoff(MUFFLE_BGM_CUT_OFF, fadeDuration);

    private void ApplyBGMMixerVolume(float fadeTime)
    {
        float duck = 0;
        foreach (float offset in bgmDuckOffsetByOwner.Values) duck = MathF.Min(duck, offset);
        float target = MathF.Max(baseBgmVolume + duck, MIN_MIXER_VOLUME);
        volumeFade?.Stop();
        if (mainMixer == null) currentBgmMixerVolume = target;
        else volumeFade = StartRoutine(Lerp(currentBgmMixerVolume, target, fadeTime, SetVolume));

        void SetVolume(float dB)
        {
            currentBgmMixerVolume = dB;
            mainMixer.TrySet(BGM_VOLUME, dB);
        }
    }

    private void LerpBGMCutoff(float target, float duration)
    {
        if (mainMixer == null || !mainMixer.TryGet(BGM_CUT_OFF, out float start)) return;
        cutoffFade?.Stop();
        cutoffFade = StartRoutine(Lerp(start, target, duration, hz => mainMixer.TrySet(BGM_CUT_OFF, hz)));
    }

    /// <summary>In unscaled time, since a paused battle muffles its music too. A duration of 0 sets the target inside the call.</summary>
    private static IEnumerator<RoutineWait> Lerp(float start, float target, float duration, Action<float> set)
    {
        for (float elapsed = 0; elapsed < duration;)
        {
            yield return RoutineWait.NextFrame;
            elapsed += Time.UnscaledDelta;
            set(start + (target - start) * Math.Clamp(elapsed / duration, 0, 1));
        }
        set(target);
    }

    private static async Task<AudioClip?> LoadClip(string key, string kind, AudioData? row)
    {
        if (row == null) return null;
        string clipKey = row.GetClipKey();
        if (!string.IsNullOrEmpty(clipKey)) return await GameAsset.GetAudioAsync(clipKey);
        GLog.LogError($"=== AudioManager: {kind} 音频 key 为空，{kind.ToLowerInvariant()}Key={key}, audioData={row.Name} ===");
        return null;
    }
}
