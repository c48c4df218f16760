using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>
/// A source that plays one long piece at a time, music or ambience. Clips arrive late, so the newest request wins: whatever
/// arrives for an older one is dropped.
/// </summary>
internal sealed class MusicTrack(AudioSource source, SourceFades fades, Func<string, Task<AudioClip?>> load)
{
    private int version;
    private string loaded = "", awaited = "";
    private float volume = 1;

    /// <summary>Key of the piece that plays, or of one that was asked for without a fade; "" for none.</summary>
    public string Current { get; private set; } = "";

    public AudioSource Source => source;

    /// <param name="restart">Begin anew where the piece plays already; else only its volume changes.</param>
    public void Play(string key, float volume, bool restart)
    {
        this.volume = volume;
        if (!restart && key == Current && (key == loaded || key == awaited))
        {
            // Another piece that was to follow is no longer wanted.
            if (key != awaited) Request("");
            fades.End(source);
            source.Volume = volume;
            return;
        }

        int request = Request(key);
        Current = key;
        if (key.Length == 0) Silence();
        else StartAsync(key, request).Forget();
    }

    /// <param name="resume">Start the piece again where it is the current one but does not play.</param>
    public void PlayWithFade(string key, float fadeTime, float volume, bool resume)
    {
        this.volume = volume;
        if (key.Length == 0)
        {
            Request("");
            if (source.IsPlaying) fades.Start(source, 0, fadeTime, stop: true);
            else fades.End(source);
            Current = "";
        }
        else if (key == Current && key == loaded)
        {
            Request("");
            if (resume && volume > 0 && !source.IsPlaying) source.Play();
            fades.Start(source, volume, fadeTime);
        }
        else if (key != awaited) CrossFadeAsync(key, fadeTime, Request(key)).Forget();
    }

    public void Stop()
    {
        Request("");
        Silence();
    }

    private void Silence()
    {
        fades.End(source);
        source.Stop();
    }

    private int Request(string key)
    {
        awaited = key;
        return ++version;
    }

    private async Task StartAsync(string key, int request)
    {
        if (await ArriveAsync(key, request) is not { } clip) return;
        fades.End(source);
        Start(key, clip, volume);
    }

    private async Task CrossFadeAsync(string key, float fadeTime, int request)
    {
        if (source.IsPlaying)
        {
            fades.Start(source, 0, fadeTime / 2);
            await Wait.Seconds((int)(fadeTime * 500) / 1000.0);
            if (request != version) return;
        }
        if (await ArriveAsync(key, request) is not { } clip) return;
        Start(key, clip, 0);
        fades.Start(source, volume, fadeTime / 2);
        Current = key;
    }

    /// <summary>The clip, unless there is none or something else was asked for since.</summary>
    private async Task<AudioClip?> ArriveAsync(string key, int request)
    {
        AudioClip? clip = await load(key);
        if (request != version) return null;
        awaited = "";
        return clip;
    }

    private void Start(string key, AudioClip clip, float volume)
    {
        loaded = key;
        source.Clip = clip;
        source.Volume = volume;
        source.Play();
    }
}
