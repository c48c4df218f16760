using HammerHatch.Engine.Audio.Synth;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// Mixes all sources in the groups "BGM", "AMB" and "SFX" under a master with a limiter. One thread, the main one, plays
/// sounds and sets parameters; another, the sound device's, asks for samples. Neither waits for the other. Where no
/// device asks, <see cref="AdvanceSilently"/> lets the sounds pass.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second of the output.</summary>
    public const int Rate = 48000;

    internal const int BlockFrames = 128;
    private const int VoiceCount = 64;
    private const double DeviceIsGoneAfter = 1;

    private readonly MixerParameter masterVolume = MixerParameter.Volume("master_volume");
    private readonly MixerParameter[] parameters;
    private readonly MixerGroup[] groups;

    private readonly SoundStartRing starts = new();
    private readonly Voice[] voices = new Voice[VoiceCount];
    private readonly Limiter limiter = new();
    private readonly float[] block = new float[BlockFrames * 2];
    private int blockRead = BlockFrames * 2;
    private SmoothGain masterGain = new(1);

    private readonly Dice dice = new(1);
    private int busy;
    private uint mixed, mixedBefore;
    private double unasked = DeviceIsGoneAfter;

    public Mixer()
    {
        MixerParameter bgm = MixerParameter.Volume("bgm_volume"), amb = MixerParameter.Volume("amb_volume"), sfx = MixerParameter.Volume("sfx_volume");
        MixerParameter cutoff = new("bgm_cutoff", 22000, 20, 22000);
        parameters = [masterVolume, bgm, amb, sfx, cutoff];
        groups = [new("BGM", bgm, cutoff), new("AMB", amb), new("SFX", sfx)];
    }

    /// <summary>Whether a device asks for samples.</summary>
    public bool IsHeard => unasked < DeviceIsGoneAfter;

    /// <summary>The group of that name, or null.</summary>
    public MixerGroup? FindGroup(string name)
    {
        foreach (var group in groups) if (group.Name == name) return group;
        return null;
    }

    /// <summary>
    /// Reads "master_volume", "bgm_volume", "amb_volume", "sfx_volume" (dB, 0 is as recorded, -80 silence) or
    /// "bgm_cutoff" (Hz, above which music is muffled; 22000 is open).
    /// </summary>
    /// <returns>Whether there is such a parameter.</returns>
    public bool TryGet(string parameter, out float value)
    {
        var found = Find(parameter);
        value = found?.Value ?? 0;
        return found != null;
    }

    /// <summary>Sets a parameter of <see cref="TryGet"/>, held within its range.</summary>
    /// <inheritdoc cref="TryGet"/>
    public bool TrySet(string parameter, float value)
    {
        var found = Find(parameter);
        if (found != null) found.Value = value;
        return found != null;
    }

    private MixerParameter? Find(string name)
    {
        foreach (var parameter in parameters) if (parameter.Name == name) return parameter;
        return null;
    }

    internal AudioTake PickTake(AudioClip clip) => clip.Takes.Count == 1 ? clip.Takes[0] : clip.Takes[(int)(dice.Unit() * .9999f * clip.Takes.Count)];

    /// <summary>False when too many sounds wait to be begun: the sound is then lost.</summary>
    internal bool Start(in SoundStart start) => starts.TryAdd(start);

    /// <summary>Fills the output with left and right samples in turn. For the audio thread; allocates nothing.</summary>
    public void Mix(Span<float> output)
    {
        Volatile.Write(ref mixed, mixed + 1);
        if (Interlocked.Exchange(ref busy, 1) == 1)          // the main thread still lets time pass: just once, when a device begins
        {
            output.Clear();
            return;
        }
        while (output.Length > 0)
        {
            if (blockRead == block.Length) MixBlock();
            int count = Math.Min(output.Length, block.Length - blockRead);
            block.AsSpan(blockRead, count).CopyTo(output);
            blockRead += count;
            output = output[count..];
        }
        Volatile.Write(ref busy, 0);
    }

    /// <summary>
    /// Lets sounds go on unheard, so that they end in time without a device too. For the main thread, each frame: it does
    /// nothing while a device asks for samples.
    /// </summary>
    public void AdvanceSilently(double seconds)
    {
        uint now = Volatile.Read(ref mixed);
        unasked = now == mixedBefore ? unasked + seconds : 0;
        mixedBefore = now;
        if (unasked < DeviceIsGoneAfter || Interlocked.Exchange(ref busy, 1) == 1) return;
        BeginSounds();
        foreach (ref var voice in voices.AsSpan()) if (!voice.IsFree) voice.Skip(seconds);
        Volatile.Write(ref busy, 0);
    }

    private void MixBlock()
    {
        BeginSounds();
        Array.Clear(block);
        blockRead = 0;
        foreach (ref var voice in voices.AsSpan()) if (!voice.IsFree) voice.AddTo(voice.Source.Group is { } group ? group.Open() : block);
        foreach (var group in groups) group.AddTo(block);
        var (level, step) = masterGain.Towards(masterVolume.Gain, BlockFrames);
        for (int i = 0; i < block.Length; i += 2, level += step)
        {
            block[i] *= level;
            block[i + 1] *= level;
        }
        limiter.Apply(block);
    }

    private void BeginSounds()
    {
        while (starts.TryTake(out var start))
        {
            // With all voices taken, the sound that is nearest to its end gives way: least is lost.
            int chosen = 0;
            for (int i = 0; i < voices.Length && !voices[chosen].IsFree; i++)
                if (voices[i].IsFree || voices[i].Left < voices[chosen].Left) chosen = i;
            if (!voices[chosen].IsFree) voices[chosen].End();
            voices[chosen].Begin(start);
        }
    }
}
