namespace HammerHatch.Engine.Audio.Synth;

/// <summary>A chord and the beat it starts at.</summary>
/// <param name="Root">Place in the octave, 0 to 11.</param>
/// <param name="Bass">The note after the slash ("G/B"), or the root.</param>
/// <param name="Steps">Semitones above the root.</param>
internal sealed record Chord(double Start, int Root, int Bass, int[] Steps)
{
    private static readonly Dictionary<string, int[]> Kinds = new(StringComparer.Ordinal)
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11], ["m7"] = [0, 3, 7, 10], ["9"] = [0, 4, 7, 10, 14], ["add9"] = [0, 4, 7, 14], ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10], ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["aug"] = [0, 4, 8],
    };

    public static Chord Parse(string name, double start)
    {
        string[] halves = name.Split('/');
        int root = Pitch.Tone(halves[0], out int length);
        if (!Kinds.TryGetValue(halves[0][length..], out var steps)) throw new FormatException($"no chord: '{name}'");
        return new(start, root, halves.Length > 1 ? Pitch.Tone(halves[1], out _) : root, steps);
    }

    /// <summary>0 bass, 1 root, 3 third, 5 fifth, 7 seventh; 8, 10, 12 and 15 lie an octave or two higher.</summary>
    public int Degree(int degree, int low)
    {
        if (degree == 0) return Above(Bass);
        int index = ((degree - 1) % 7) switch
        {
            0 => 0, 2 => 1, 4 => 2, 6 => 3,
            _ => throw new FormatException($"no chord tone: {degree}"),
        };
        int step = index < Steps.Length ? Steps[index] : index == 3 ? 12 : 7;
        return Above(Root) + 12 * ((degree - 1) / 7) + step;

        int Above(int tone) => low + ((tone - low) % 12 + 12) % 12;
    }

    /// <summary>All tones in the position that moves least from the one before.</summary>
    public int[] Voicing(int[] before, int low) => Enumerable.Range(low - 3, 13)
        .Where(bottom => Steps.Any(step => (bottom - Root - step) % 12 == 0))
        .Select(bottom => Steps.Select(step => bottom + ((Root + step - bottom) % 12 + 12) % 12).Order().ToArray())
        .MinBy(tones => Math.Abs(tones[0] - low - 2) + (before.Length == 0 ? 0 : 4 * tones.Sum(tone => before.Min(old => Math.Abs(old - tone)))))!;
}
