namespace HammerHatch.Engine.Audio;

/// <summary>Takes away what lies above a frequency, 12 dB an octave, in stereo.</summary>
internal struct LowPass
{
    private const float Width = 1.41421356f;                         // no peak at the frequency itself

    private float left1, left2, right1, right2;

    public void Apply(Span<float> block, float hz)
    {
        float g = MathF.Tan(MathF.PI * hz / Mixer.Rate), a1 = 1 / (1 + g * (g + Width)), a2 = g * a1, a3 = g * a2;
        for (int i = 0; i < block.Length; i += 2)
        {
            block[i] = Next(block[i], ref left1, ref left2);
            block[i + 1] = Next(block[i + 1], ref right1, ref right2);
        }

        float Next(float input, ref float s1, ref float s2)
        {
            float v3 = input - s2, band = a1 * s1 + a2 * v3, low = s2 + a2 * s1 + a3 * v3;
            s1 = 2 * band - s1;
            s2 = 2 * low - s2;
            return low;
        }
    }
}
