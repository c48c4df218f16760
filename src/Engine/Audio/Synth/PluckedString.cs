using System.Runtime.CompilerServices;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>A plucked string: a burst of noise runs round a delay line and loses its brightness on the way.</summary>
internal static class PluckedString
{
    [MethodImpl(LayerRenderer.Hot)]
    public static void Add(Span<float> samples, SoundLayer layer, double hz, Dice dice)
    {
        float soft = layer.Damp * .5f, last = 0;
        double period = LayerRenderer.Rate / hz - soft;
        var line = new float[(int)(period - .2)];
        for (int i = 0; i < line.Length; i++)
        {
            float burst = (i < line.Length / 5 ? 1.6f : -.4f) + .5f * dice.Both();
            line[i] = last += (.9f - layer.Damp * .6f) * (burst - last);
        }
        float mean = line.Average();
        for (int i = 0; i < line.Length; i++) line[i] -= mean;

        // What the period has beyond whole samples is delayed by an all-pass, else the string would be out of tune.
        float part = (float)(period - line.Length), allPass = (1 - part) / (1 + part), input = 0, output = 0;
        float loss = (float)Math.Pow(.001, 1000 / (layer.Decay * hz));
        last = 0;
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            float now = samples[i] = line[at], round = (1 - soft) * now + soft * last;
            output = allPass * (round - output) + input;
            (last, input) = (now, round);
            line[at] = output * loss;
            if (++at == line.Length) at = 0;
        }
    }
}
