/*
 * Replaces a sound by the sum of three band-filtered copies of itself, whose centres and levels
 * move from letter to letter. Speak looks up the shapes first, so an unknown letter throws before
 * the samples are cleared, then hands Filter.AddBand a function of time for each resonance.
 */
namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Gives a sound a mouth: three resonances that glide through the letters of a word.</summary>
internal static class Throat
{
    private readonly record struct Resonance(float Hz, float Level);

    /// <summary>The first three resonances of a grown man's throat.</summary>
    private static Resonance[] Shape(char vowel) => vowel switch
    {
        'a' => [new(800, 1), new(1250, .6f), new(2600, .25f)],
        'e' => [new(480, 1), new(1850, .5f), new(2600, .3f)],
        'i' => [new(300, 1), new(2200, .4f), new(3000, .3f)],
        'o' => [new(480, 1), new(850, .6f), new(2500, .12f)],
        'u' => [new(330, 1), new(750, .35f), new(2400, .08f)],
        'm' => [new(250, 1), new(1000, .08f), new(2200, .05f)],
        _ => throw new FormatException($"no vowel: '{vowel}'"),
    };

    public static void Speak(Span<float> samples, string word, float size, float pitch)
    {
        var source = samples.ToArray();
        var shapes = word.Select(Shape).ToArray();
        // Three letters over 1000 ms give .002 letters per ms, so 750 ms lies halfway between the
        // second and third. A single letter stands still.
        float last = shapes.Length - 1, lettersPerMs = last * LayerRenderer.PerMs / samples.Length;
        samples.Clear();
        for (int i = 0; i < 3; i++)
        {
            int resonance = i;
            Filter.AddBand(source, samples, ms =>
            {
                float letter = Math.Min(ms * lettersPerMs, last), part = letter - (int)letter;
                var (from, to) = (shapes[(int)letter][resonance], shapes[(int)MathF.Ceiling(letter)][resonance]);
                // A smaller throat moves resonances up: 800 Hz at size .55 becomes about 1455.
                float hz = (from.Hz + part * (to.Hz - from.Hz)) / size;
                return new(hz, (110 + hz * .07f + pitch * .25f) / hz, from.Level + part * (to.Level - from.Level));
            });
        }
    }
}
