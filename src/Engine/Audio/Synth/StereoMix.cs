using System.Numerics;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// Two growing channels and what goes to the reverb. With a fixed length it is a circle: what runs over the end sounds
/// on at the beginning.
/// </summary>
/// <param name="circle">The fixed length in samples, or 0.</param>
sealed class StereoMix(int circle = 0)
{
    /// <summary>Valid up to <see cref="Length"/>.</summary>
    public float[] Left = new float[circle], Right = new float[circle], Send = new float[circle];

    public int Length { get; private set; } = circle;
    public bool Loops { get; } = circle > 0;

    public void Add(float[] sound, int at, float left, float right, float send) =>
        Add(sound, sound, sound, sound.Length, at, left, right, send);

    public void Add(StereoMix sound, int at, float left, float right, float send) =>
        Add(sound.Left, sound.Right, sound.Send, sound.Length, at, left, right, send);

    void Add(float[] left, float[] right, float[] send, int length, int at, float leftGain, float rightGain, float sendGain)
    {
        if (!Loops) Grow(at + length);
        for (int from = 0, count; from < length; from += count)
        {
            int to = Loops ? (at + from) % Length : at + from;
            count = Math.Min(length - from, Length - to);
            Add(Left.AsSpan(to, count), left.AsSpan(from, count), leftGain);
            Add(Right.AsSpan(to, count), right.AsSpan(from, count), rightGain);
            Add(Send.AsSpan(to, count), send.AsSpan(from, count), sendGain);
        }
    }

    static void Add(Span<float> target, ReadOnlySpan<float> source, float gain)
    {
        if (gain == 0) return;
        int i = 0, width = Vector<float>.Count;
        for (; i <= source.Length - width; i += width)
            (new Vector<float>(target[i..]) + new Vector<float>(source[i..]) * gain).CopyTo(target[i..]);
        for (; i < source.Length; i++) target[i] += source[i] * gain;
    }

    public void Grow(int length)
    {
        Length = Math.Max(Length, length);
        if (Length <= Left.Length) return;
        int size = Math.Max(Length, Left.Length * 3 / 2);
        Array.Resize(ref Left, size);
        Array.Resize(ref Right, size);
        Array.Resize(ref Send, size);
    }

    public void Apply(Echo echo)
    {
        int delay = (int)(echo.DelayMs * LayerRenderer.PerMs);
        if (!Loops) Grow(Length + (int)(delay * Math.Min(8, Math.Log(.01) / Math.Log(echo.Strength))));
        for (int i = delay; i < Length; i++)
        {
            (Left[i], Right[i]) = (Left[i] + echo.Strength * Right[i - delay], Right[i] + echo.Strength * Left[i - delay]);
            Send[i] += echo.Strength * Send[i - delay];
        }
    }
}
