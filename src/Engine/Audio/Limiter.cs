namespace HammerHatch.Engine.Audio;

/// <summary>
/// Turns loud moments down so that no sample passes the ceiling, and leaves everything else as it is. It looks one
/// block ahead, which delays the sound by that block.
/// </summary>
internal sealed class Limiter
{
    private const float Ceiling = .88f, ReleaseSeconds = .15f;
    private const float Release = Mixer.BlockFrames / (ReleaseSeconds * Mixer.Rate);

    private readonly float[] waiting = new float[Mixer.BlockFrames * 2];
    private float waitingGain = 1, gain = 1;

    /// <summary>Takes a new block and leaves the one before it, limited, in its place.</summary>
    public void Apply(Span<float> block)
    {
        float peak = 0;
        foreach (float sample in block) peak = Math.Max(peak, Math.Abs(sample));
        float nextGain = peak > Ceiling ? Ceiling / peak : 1;

        // From block to block the gain goes in a straight line between values that suit the blocks on both sides.
        float end = Math.Min(gain + (1 - gain) * Release, Math.Min(waitingGain, nextGain)), step = (end - gain) / Mixer.BlockFrames;
        for (int i = 0; i < block.Length; i += 2)
        {
            gain += step;
            (waiting[i], block[i]) = (block[i], waiting[i] * gain);
            (waiting[i + 1], block[i + 1]) = (block[i + 1], waiting[i + 1] * gain);
        }
        (gain, waitingGain) = (end, nextGain);
    }
}
