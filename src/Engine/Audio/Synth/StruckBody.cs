/*
 * Synthesizes struck sounds as sums of decaying sines. Find looks up a body in a fixed table; Add
 * turns its partials into coefficients of a two-step recursion, varied by the dice, and hands them
 * in batches of up to four to Ring, which adds them onto the samples. The bodies are shared and
 * hold no state of a hit, so all that changes lives in the caller's span and dice.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>A thing that rings when it is hit: damped partials, whose loudness and tuning differ a little with every hit.</summary>
/// <param name="damping">How much sooner the higher partials fall silent.</param>
/// <param name="partials">Frequency ratio and loudness of each in turn.</param>
internal sealed class StruckBody(float damping, float[] partials)
{
    private const double HighestHz = 14000;

    private static readonly Dictionary<string, StruckBody> Bodies = new(StringComparer.Ordinal)
    {
        ["anvil"] = new(.55f, [1, .5f, 1.011f, .4f, 1.94f, .8f, 2.71f, 1, 2.735f, .6f, 4.06f, .7f, 5.18f, .5f, 6.83f, .35f, 8.2f, .2f]),
        ["steel"] = new(.8f, [1, .7f, 1.43f, .5f, 2.17f, 1, 2.2f, .5f, 3.35f, .7f, 4.52f, .5f, 5.9f, .3f]),
        ["pan"] = new(.5f, [1, 1, 1.37f, .7f, 1.82f, .8f, 2.24f, .6f, 2.9f, .6f, 3.46f, .5f, 4.3f, .4f, 5.4f, .3f]),
        ["coin"] = new(.45f, [1, .8f, 1.012f, .5f, 1.52f, .5f, 2.13f, .9f, 2.76f, .4f]),
        ["bell"] = new(.7f, [.5f, .4f, 1, 1, 1.003f, .5f, 1.2f, .45f, 1.5f, .3f, 2, .7f, 2.51f, .3f, 3.01f, .35f, 4.1f, .2f]),
        ["bar"] = new(1.1f, [1, 1, 2.756f, .35f, 5.404f, .2f, 8.93f, .08f]),
        ["marimba"] = new(1.3f, [1, 1, 3.98f, .3f, 9.8f, .1f]),
        ["glass"] = new(.6f, [1, 1, 2.32f, .6f, 4.25f, .4f, 6.63f, .2f]),
        ["wood"] = new(.7f, [1, 1, 1.62f, .45f, 2.47f, .6f, 3.6f, .4f, 4.9f, .25f]),
        ["stone"] = new(.35f, [1, 1, 1.44f, .8f, 1.83f, .7f, 2.41f, .7f, 3.3f, .5f, 4.6f, .3f]),
        ["shell"] = new(.3f, [1, .8f, 1.31f, .9f, 1.74f, 1, 2.38f, .8f, 3.1f, .5f]),
        ["skin"] = new(.9f, [1, 1, 1.59f, .6f, 2.14f, .4f, 2.3f, .3f, 2.65f, .25f, 3.16f, .2f, 3.6f, .12f]),
    };

    public static StruckBody? Find(string name) => Bodies.GetValueOrDefault(name);

    /// <param name="decayMs">Time to silence of the lowest partial.</param>
    [MethodImpl(LayerRenderer.Hot)]
    public void Add(Span<float> samples, float decayMs, double hz, Dice dice)
    {
        // A partial is y = a y1 - b y2, where each sample waits for the last. So four of them run side by side.
        Span<double> a = stackalloc double[4], b = stackalloc double[4], y2 = stackalloc double[4];
        Span<int> end = stackalloc int[4];
        int count = 0;
        for (int m = 0; m < partials.Length; m += 2)
        {
            // The dice are thrown before the frequency check, so the number of throws does not
            // depend on the pitch.
            double frequency = hz * partials[m] * (1 + .003 * dice.Both());
            double level = partials[m + 1] * (m == 0 ? 1 : .6 + .8 * dice.Unit());
            if (frequency <= HighestHz)
            {
                // Ratios below 1 count as 1, so no partial outlasts decayMs. For "bar" at 1000 ms,
                // ratio 2.756 gives about 328 ms.
                double seconds = decayMs / 1000 * Math.Pow(Math.Max(1, partials[m]), -damping);
                // The factor per sample that leaves a thousandth, -60 dB, after the given seconds.
                double radius = Math.Pow(.001, 1 / (seconds * LayerRenderer.Rate)), angle = Math.Tau * frequency / LayerRenderer.Rate;
                a[count] = 2 * radius * Math.Cos(angle);
                b[count] = radius * radius;
                // With y1 at zero this start makes the first sample level * radius * sin(angle),
                // so the partial sets in as a sine from zero without a jump.
                y2[count] = -level * Math.Sin(angle) / radius;
                end[count++] = Math.Min(samples.Length, (int)(seconds * 1.15 * LayerRenderer.Rate));
            }
            // Rings when four are gathered or the list ends, even if the last partial was too
            // high. Lanes left unfilled must be zero, hence the reset after each batch.
            if (count < 4 && (count == 0 || m + 2 < partials.Length)) continue;
            Ring(samples, Vector256.Create<double>(a), Vector256.Create<double>(b), Vector256.Create<double>(y2), end[..count]);
            (count, a[1], a[2], a[3], b[1], b[2], b[3], y2[1], y2[2], y2[3]) = (0, 0, 0, 0, 0, 0, 0, 0, 0, 0);
        }
    }

    /// <param name="ends">Where each partial is silent; it stops there.</param>
    [MethodImpl(LayerRenderer.Hot)]
    private static void Ring(Span<float> samples, Vector256<double> a, Vector256<double> b, Vector256<double> y2, Span<int> ends)
    {
        var y1 = Vector256<double>.Zero;
        ref float first = ref MemoryMarshal.GetReference(samples);
        for (int i = 0; ;)
        {
            // Runs to the nearest end still ahead, as the ends come in no order: 300, 100, 200 are
            // reached as 100, 200, 300.
            int next = int.MaxValue;
            foreach (int end in ends) if (end > i) next = Math.Min(next, end);
            if (next == int.MaxValue) return;
            for (; i < next; i++)
            {
                var y = a * y1 - b * y2;
                // No bounds are checked here, so no end may exceed samples.Length; Add caps them.
                Unsafe.Add(ref first, i) += (float)Vector256.Sum(y);
                (y2, y1) = (y1, y);
            }
            // A lane with both past values at zero stays silent while the others ring on.
            for (int k = 0; k < ends.Length; k++)
                if (ends[k] <= i) (y1, y2) = (y1.WithElement(k, 0), y2.WithElement(k, 0));
        }
    }
}
