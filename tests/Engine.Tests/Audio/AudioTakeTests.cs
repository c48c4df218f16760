/*
 * Packs generated stereo waves into an AudioTake, reads them back through Read and compares the
 * 16-bit samples exactly. The expected values are worked out here from the unpacked floats and the
 * Unit the take chose.
 */
using HammerHatch.Engine.Audio;

namespace HammerHatch.Engine.Tests.Audio;

public class AudioTakeTests
{
    /// <summary>What a take looks like: silence, a tone, noise, and leaps from one end of the range to the other, where left and right differ most.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(63)]
    [InlineData(64)]
    [InlineData(1000)]
    public void Packed_sound_comes_back_to_the_last_bit_from_any_place(int frames)
    {
        // Seeding with the length makes a failing case repeatable.
        var random = new Random(frames);
        Func<int, float>[] waves = [_ => 0, i => MathF.Sin(i * .05f), _ => random.NextSingle() * 2 - 1, i => i % 2 == 0 ? 1 : -1, i => i % 2 == 0 ? -1 : 1];
        foreach (Func<int, float> onLeft in waves)
            foreach (Func<int, float> onRight in waves)
            {
                // The noise gives new values at each call, so the waves are fixed in arrays before
                // both the take and the expectation use them.
                float[] left = [.. Enumerable.Range(0, frames).Select(onLeft)], right = [.. Enumerable.Range(0, frames).Select(onRight)];
                var take = new AudioTake(left, right);
                short[] expected = [.. left.Zip(right, (l, r) => new[] { Rounded(l), Rounded(r) }).SelectMany(both => both)];

                Assert.Equal(expected, Read(take, 0, frames, loop: false));
                int from = random.Next(frames);
                Assert.Equal(expected.Skip(2 * from).Take(20), Read(take, from, Math.Min(10, frames - from), loop: false));
                // Starting at -1 with a loop, the last frame comes first and the first frame
                // follows the end; without a loop those places are silent.
                Assert.Equal([.. expected[^2..], .. expected, .. expected[..2]], Read(take, -1, frames + 2, loop: true));
                Assert.Equal([0, 0, .. expected, 0, 0], Read(take, -1, frames + 2, loop: false));

                short Rounded(float sample) => (short)MathF.Round(sample / take.Unit);
            }
    }

    private static short[] Read(AudioTake take, int first, int frames, bool loop)
    {
        short[] samples = new short[2 * frames];
        take.Read(first, samples, loop);
        return samples;
    }
}
