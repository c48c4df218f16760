namespace HammerHatch.Engine.Audio;

/// <summary>Sources that share a volume, such as all music.</summary>
public sealed class MixerGroup
{
    private readonly MixerParameter volume;
    private readonly MixerParameter? cutoff;
    private readonly float[] block = new float[Mixer.BlockFrames * 2];
    private bool sounding;
    private SmoothGain gain;
    private LowPass lowPass;

    internal MixerGroup(string name, MixerParameter volume, MixerParameter? cutoff = null) =>
        (Name, this.volume, this.cutoff) = (name, volume, cutoff);

    public string Name { get; }

    /// <summary>Audio thread: the block to which the group's voices add.</summary>
    internal Span<float> Open()
    {
        sounding = true;
        return block;
    }

    /// <summary>Audio thread: adds what the voices left to the output, filtered and at the group's volume.</summary>
    internal void AddTo(Span<float> output)
    {
        if (!sounding)
        {
            (gain, lowPass) = (new(volume.Gain), default);
            return;
        }
        if (cutoff != null) lowPass.Apply(block, cutoff.Value);
        var (level, step) = gain.Towards(volume.Gain, Mixer.BlockFrames);
        for (int i = 0; i < output.Length; i += 2, level += step)
        {
            output[i] += block[i] * level;
            output[i + 1] += block[i + 1] * level;
        }
        Array.Clear(block);
        sounding = false;
    }
}

/// <summary>A number that the game sets by name and the audio thread reads.</summary>
internal sealed class MixerParameter(string name, float value, float lowest, float highest)
{
    private float value = value;

    public string Name => name;

    public float Value
    {
        get => Volatile.Read(ref value);
        set => Volatile.Write(ref this.value, Math.Clamp(value, lowest, highest));
    }

    /// <summary>The value, in dB, as a factor.</summary>
    public float Gain => Value <= Decibel.Silence ? 0 : Decibel.ToGain(Value);

    public static MixerParameter Volume(string name) => new(name, 0, Decibel.Silence, 20);
}
