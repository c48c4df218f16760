using System.Diagnostics;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// Plays sounds: one clip, and any number of one-shots over it. Belongs to the main thread; the audio thread only reads
/// from it. Works the same where nothing can be heard.
/// </summary>
/// <param name="mixer">Where it is heard.</param>
/// <param name="group">Whose volume applies on top of the source's; without one only the master's does.</param>
public sealed class AudioSource(Mixer mixer, MixerGroup? group = null)
{
    private const double LatestSeconds = .25;

    // The upper half counts the stops, the lower half the sounds begun since the last one that have not ended. In one
    // number, so that the end of a sound from before a stop cannot be taken for one of those after it.
    private long playing;
    private int clipPlays;
    private float volume = 1, pitch = 1;
    private MixerGroup? group = group;

    /// <summary>What the next <see cref="Play"/> plays.</summary>
    public AudioClip? Clip { get; set; }

    /// <summary>Whether the next <see cref="Play"/> repeats the clip until it is stopped.</summary>
    public bool Loop { get; set; }

    /// <summary>0 to 1, for everything that the source plays.</summary>
    public float Volume
    {
        get => Volatile.Read(ref volume);
        set => Volatile.Write(ref volume, Math.Clamp(value, 0, 1));
    }

    /// <summary>Speed and with it pitch: 2 is an octave up. From 0.1 to 8.</summary>
    public float Pitch
    {
        get => Volatile.Read(ref pitch);
        set => Volatile.Write(ref pitch, Math.Clamp(value, .1f, 8));
    }

    public MixerGroup? Group
    {
        get => Volatile.Read(ref group);
        set => Volatile.Write(ref group, value);
    }

    /// <summary>Whether the clip or a one-shot is still sounding.</summary>
    public bool IsPlaying => (int)Volatile.Read(ref playing) > 0;

    /// <summary>Plays the clip from its start, in place of a clip that still plays; one-shots sound on.</summary>
    public void Play()
    {
        if (Clip == null) return;
        Volatile.Write(ref clipPlays, clipPlays + 1);
        Start(Clip, Loop, 1, clipPlays);
    }

    /// <summary>Plays a clip once, over whatever the source plays already.</summary>
    /// <param name="volume">0 to 1, on top of the source's volume.</param>
    public void PlayOneShot(AudioClip clip, float volume = 1) => Start(clip, false, Math.Clamp(volume, 0, 1), 0);

    /// <summary>Cuts off the clip and all one-shots.</summary>
    public void Stop() => Interlocked.Exchange(ref playing, (Volatile.Read(ref playing) >> 32) + 1 << 32);

    private void Start(AudioClip clip, bool loop, float volume, int clipPlay)
    {
        int stops = (int)(Interlocked.Increment(ref playing) >> 32);
        if (clip.IsReady) Start(clip, loop, volume, clipPlay, stops);
        else StartLate(clip, loop, volume, clipPlay, stops).Forget();
    }

    /// <summary>The first play of a sound that has to be made. One that belongs to a moment is dropped when that has passed.</summary>
    private async Task StartLate(AudioClip clip, bool loop, float volume, int clipPlay, int stops)
    {
        long asked = Stopwatch.GetTimestamp();
        try { await clip.PrepareAsync(); }
        finally
        {
            bool missed = !loop && clipPlay == 0 && Stopwatch.GetElapsedTime(asked).TotalSeconds > LatestSeconds;
            if (clip.IsReady && !missed && Wants(stops, clipPlay)) Start(clip, loop, volume, clipPlay, stops);
            else Ended(stops);
        }
    }

    private void Start(AudioClip clip, bool loop, float volume, int clipPlay, int stops)
    {
        if (!mixer.Start(new(this, mixer.PickTake(clip), clip.Rate, loop, volume, stops, clipPlay))) Ended(stops);
    }

    /// <summary>For the mixer: whether a sound that was begun after so many stops is still wanted.</summary>
    /// <param name="clipPlay">Which play of the clip it is, or 0 for a one-shot.</param>
    internal bool Wants(int stops, int clipPlay) =>
        (int)(Volatile.Read(ref playing) >> 32) == stops && (clipPlay == 0 || clipPlay == Volatile.Read(ref clipPlays));

    /// <summary>For the mixer: a sound that was begun after so many stops is over.</summary>
    internal void Ended(int stops)
    {
        long now = Volatile.Read(ref playing);
        while ((int)(now >> 32) == stops)
        {
            long before = Interlocked.CompareExchange(ref playing, now - 1, now);
            if (before == now) return;
            now = before;
        }
    }
}

/// <summary>A sound that a source begins, on its way to the audio thread.</summary>
internal readonly record struct SoundStart(AudioSource Source, AudioTake Take, int Rate, bool Loop, float Volume, int Stops, int ClipPlay);
