using System.Collections.Concurrent;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>A note as an instrument makes it, and the gain that brings it to the loudness all instruments share.</summary>
internal readonly record struct InstrumentNote(StereoMix Mix, float Level);

/// <summary>Renders recipes to sound. May be called from any thread.</summary>
/// <param name="instrumentPath">Finds the recipe file of an instrument by its key.</param>
internal sealed class RecipeRenderer(Func<string, string> instrumentPath)
{
    private readonly ConcurrentDictionary<string, (SoundRecipe Recipe, float Level)> instruments = new(StringComparer.Ordinal);

    /// <param name="key">Seeds the chance in the sound.</param>
    /// <param name="variant">The take, from 0 up to the recipe's variants.</param>
    public static AudioTake Render(string key, SoundRecipe recipe, int variant)
    {
        using var scratch = new Scratch();
        var mix = new StereoMix(scratch, (int)(recipe.Loop * LayerRenderer.Rate));
        uint seed = (uint)variant * 7919 + 17;
        foreach (char letter in key) seed = seed * 31 + letter;
        Play(recipe, 1, Detune(recipe, variant), 300, new Dice(seed), mix, scratch);
        if (recipe.Echo != null) mix.Apply(recipe.Echo);
        if (recipe.Room != null) Reverb.Apply(mix, recipe.Room);
        return Mastering.Finish(mix, recipe.Role, recipe.Gain);
    }

    public AudioTake Render(MusicRecipe recipe)
    {
        var score = new Score(recipe, instrument => Instrument(instrument).Recipe.Role == "drum");
        using var scratch = new Scratch();
        return Mastering.Finish(Band.Play(recipe, score, this, scratch), recipe.Role, recipe.Gain);
    }

    /// <summary>Spreads the takes over the range in the order 0 2 4 1 3, so that neighbours differ most.</summary>
    private static double Detune(SoundRecipe recipe, int variant)
    {
        int count = recipe.Variants;
        if (count < 2) return 1;
        int place = variant * 2 < count ? variant * 2 : variant * 2 - count | 1;
        return Math.Pow(2, recipe.Vary * (2.0 * place / (count - 1) - 1) / 12);
    }

    /// <summary>Adds all layers to the mix, "note" times as high as written (fixed pitches stay) and all of it "vary" times.</summary>
    private static void Play(SoundRecipe recipe, double note, double vary, double gateMs, Dice dice, StereoMix mix, Scratch scratch)
    {
        foreach (var layer in recipe.Layers)
        {
            double hz = vary * (layer.Pitch != null ? Pitch.Hz(layer.Pitch) : Pitch.Hz(recipe.Pitch) * layer.Ratio * note);
            int count = layer.Scatter?.Grains ?? layer.Notes?.Length ?? 1;
            for (int n = 0; n < count; n++)
            {
                double pitch = hz * Math.Pow(2, ((layer.Notes?[n % layer.Notes.Length] ?? 0) + layer.Spread * dice.Both()) / 12);
                float at = layer.At + layer.Strum * (n + .08f * dice.Both() * Math.Sign(n)), db = layer.Gain, pan = layer.Pan;
                if (layer.Scatter is { } scatter)
                {
                    float chance = dice.Unit();
                    at = layer.At + scatter.SpanMs * (mix.Loops ? (n + chance) / count : chance * chance);
                    db -= 9 * dice.Unit();
                    pan = Math.Clamp(pan + layer.Wide * dice.Both(), -1, 1);
                }
                float gain = Decibel.ToGain(db), angle = (pan + 1) * MathF.PI / 4, left = gain * MathF.Cos(angle), right = gain * MathF.Sin(angle);
                float shared = layer.Scatter != null ? 1 : 1 - layer.Wide;
                int start = (int)(at * LayerRenderer.Rate / 1000);
                int length = LayerRenderer.Length(layer, gateMs);
                NativeBuffer<float> buffer = scratch.Rent(length);
                Span<float> samples = buffer.Span[..length];
                LayerRenderer.Render(samples, layer, pitch, note * vary, gateMs, dice);
                mix.Add(samples, start, left, right * shared, gain * .5f);
                if (shared < 1)                              // the other side has its own take
                {
                    LayerRenderer.Render(samples, layer, pitch, note * vary, gateMs, dice);
                    mix.Add(samples, start, left * shared, right, gain * .5f);
                }
                scratch.Return(buffer);
            }
        }
    }

    /// <summary>Whether the instrument's notes end by themselves, however long the key is down.</summary>
    public bool Rings(string instrument) => Instrument(instrument).Recipe.Layers.All(layer => layer.Sustain <= 0 && layer.Release < 0);

    /// <param name="midi">The note, or 0 for the instrument's own pitch.</param>
    /// <param name="take">Seeds the chance in the note.</param>
    public InstrumentNote Note(string instrument, int midi, double gateMs, uint take, Scratch scratch)
    {
        var (recipe, level) = Instrument(instrument);
        var mix = new StereoMix(scratch);
        Play(recipe, midi > 0 ? Pitch.Hz(midi) / Pitch.Hz(recipe.Pitch) : 1, 1, gateMs, new Dice(take * 977 + (uint)midi), mix, scratch);
        return new(mix, level);
    }

    private (SoundRecipe Recipe, float Level) Instrument(string key) => instruments.GetOrAdd(key, _ =>
    {
        var recipe = RecipeReader.Sound(instrumentPath(key));
        using var scratch = new Scratch();
        var test = new StereoMix(scratch);
        Play(recipe, 1, 1, 500, new Dice(1), test, scratch);
        return (recipe, Decibel.ToGain(Mastering.InstrumentLoudness - Loudness.Measure(test.Left, test.Right, false)));
    });
}
