using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>Sound effects: one-shots within their budget, loops, and one that breaks off.</summary>
public sealed partial class AudioManager
{
    public const int MAX_LOOP_SOURCES = 10;

    private readonly SFXBudget budget = new();
    private readonly List<SFXHandler> loopSources = [];
    private AudioSource sfxSource = null!, uiSfxSource = null!, playerSfxSource = null!, combatSfxSource = null!;
    private AudioSource? breakableSource;

    private void CreateEffects()
    {
        sfxSource = CreateSource("SFX");
        uiSfxSource = CreateSource("SFX");
        playerSfxSource = CreateSource("SFX");
        combatSfxSource = CreateSource("SFX");
    }

    /// <summary>Plays an effect once, if there is sound at all; null and "" play nothing.</summary>
    /// <param name="volume">0 to 1.</param>
    public static void PlayEffect(string? sfxKey, AudioSFXChannel channel = AudioSFXChannel.Generic, float volume = 1)
    {
        if (sfxKey != null && TryGetInstance(out AudioManager? audio)) audio.PlaySFX(sfxKey, channel, volume);
    }

    /// <summary>Plays an effect once on the generic channel.</summary>
    /// <param name="volume">0 to 1.</param>
    public void PlaySFX(string sfxKey, float volume = 1) => PlaySFX(sfxKey, AudioSFXChannel.Generic, volume);

    /// <summary>Plays an effect once, over whatever the channel plays, unless its budget is used up.</summary>
    public void PlaySFX(string sfxKey, AudioSFXChannel channel, float volume = 1) => PlayOneShot(GetSFXSource(channel), sfxKey, channel, volume);

    /// <inheritdoc cref="PlaySFX(AudioSource?, string, AudioSFXChannel, float)"/>
    public void PlaySFX(AudioSource? source, string sfxKey, float volume = 1) => PlaySFX(source, sfxKey, AudioSFXChannel.Generic, volume);

    /// <summary>Plays an effect on a source of the caller's; one without a group joins that of the channel.</summary>
    public void PlaySFX(AudioSource? source, string sfxKey, AudioSFXChannel channel, float volume = 1)
    {
        if (source != null) PlayOneShot(source, sfxKey, channel, volume);
    }

    /// <summary>Plays an effect that cuts off the one before it.</summary>
    public void PlaySFXWithBreak(string sfxKey, float volume = 1)
    {
        breakableSource ??= CreateSource("SFX");
        breakableSource.Stop();
        PlayOneShot(breakableSource, sfxKey, AudioSFXChannel.Generic, volume);
    }

    /// <summary>Plays an effect until it is stopped. Of more than ten, the first gives way.</summary>
    public void PlaySFXLoop(string sfxKey, float volume = 1)
    {
        if (string.IsNullOrEmpty(sfxKey)) return;
        SFXHandler? handler = loopSources.Find(h => h.sfxKey == sfxKey) ?? loopSources.Find(h => !h.isPlaying);
        if (handler == null && loopSources.Count < MAX_LOOP_SOURCES) loopSources.Add(handler = new SFXHandler(CreateSource("SFX", loop: true)));
        handler ??= loopSources[0];
        handler.Play(sfxKey, GetSFXClip(sfxKey), volume);
    }

    public void StopSFXLoop(string sfxKey) => loopSources.Find(h => h.sfxKey == sfxKey)?.source.Stop();

    public void StopAllSFXLoop()
    {
        foreach (SFXHandler handler in loopSources) handler.source.Stop();
    }

    /// <summary>The clip to play for a key now, or null after a line in the log.</summary>
    public AudioClip? GetSFXClip(string key)
    {
        AudioData? row = AllSFX.GetSFXData(key);
        return row != null && GameAssetManagerGeneric.TryGetInstance(out GameAssetManagerGeneric? assets) ? assets.GetSFXClip(row.GetClipKey()) : null;
    }

    /// <summary>Whether an effect may play now; if so, it counts as played.</summary>
    public bool TryConsumeSFXBudget(string sfxKey, AudioSFXChannel channel) => budget.TryConsume(sfxKey, channel, Time.Frame, Time.UnscaledNow);

    /// <inheritdoc cref="SFXBudget.FrameBudget"/>
    public static int GetChannelFrameBudget(AudioSFXChannel channel) => SFXBudget.FrameBudget(channel);

    /// <inheritdoc cref="SFXBudget.MinimumInterval"/>
    public static float GetMinimumInterval(AudioSFXChannel channel) => SFXBudget.MinimumInterval(channel);

    public AudioSource GetSFXSource(AudioSFXChannel channel) => channel switch
    {
        AudioSFXChannel.UI => uiSfxSource,
        AudioSFXChannel.Player => playerSfxSource,
        AudioSFXChannel.Combat => combatSfxSource,
        _ => sfxSource,
    };

    /// <summary>Loads the clips of all effects side by side; the result is by clip, not by effect.</summary>
    public static async Task<Dictionary<string, AudioClip?>> LoadAllSFXAsDict()
    {
        var clips = new Dictionary<string, AudioClip?>(StringComparer.Ordinal);
        await Task.WhenAll(AllSFX.dictSFXData.Values.Select(row => LoadSFX(row, clips)));
        return clips;
    }

    private static async Task LoadSFX(AudioData row, Dictionary<string, AudioClip?> into)
    {
        IReadOnlyList<string> keys = row is AudioGroupData group ? group.GetClipKeys() : [row.GetClipKey()];
        for (int i = 0; i < keys.Count; i++)
        {
            if (!string.IsNullOrEmpty(keys[i])) into[keys[i]] = await GameAsset.GetAudioAsync(keys[i]);
            else if (row is AudioGroupData) GLog.LogError($"=== AudioManager: SFX 组音频 key 为空，group={row.Name}, index={i}。请检查 AudioGroupData.clips / clipKeys ===");
            else GLog.LogError($"=== AudioManager: SFX 音频 key 为空，audioData={row.Name}。请检查 AudioData 的资源名或音频引用配置 ===");
        }
    }

    private void PlayOneShot(AudioSource source, string sfxKey, AudioSFXChannel channel, float volume)
    {
        if (string.IsNullOrEmpty(sfxKey) || !TryConsumeSFXBudget(sfxKey, channel)) return;
        source.Group ??= GetSFXSource(channel).Group;
        if (GetSFXClip(sfxKey) is { } clip) source.PlayOneShot(clip, volume);
    }

    /// <summary>A source for looped effects and what it plays.</summary>
    private sealed class SFXHandler(AudioSource source)
    {
        public readonly AudioSource source = source;
        public string sfxKey = "";

        public bool isPlaying => source.IsPlaying;

        public void Play(string key, AudioClip? clip, float volume)
        {
            sfxKey = key;
            if (clip == null) return;
            source.Clip = clip;
            source.Volume = volume;
            source.Play();
        }
    }
}
