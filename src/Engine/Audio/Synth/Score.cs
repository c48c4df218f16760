using System.Globalization;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>One note; beats count from the start of the piece.</summary>
/// <param name="Midi">0 for a drum.</param>
/// <param name="Db">Accent or softness.</param>
internal record struct Note(string Player, double Start, double Beats, int Midi, float Db);

/// <summary>
/// Reads the lines of a piece into notes. The tokens of a bar share it evenly, those in [ ] share one place; bars are
/// divided by "|", short lines repeat, "%" is the bar before. Tokens: "d5" "f#" a note, without octave the nearest to
/// the last; "0 1 3 5 7 8" bass, root, third and so on of the chord; "x" the whole chord, or a hit on a drum; "-" hold;
/// "." rest; "+" joins notes; "!" accent; "," soft. "@-4" at the start makes the line 4 dB softer.
/// </summary>
internal sealed class Score
{
    private readonly MusicRecipe recipe;
    private readonly Func<string, bool> isDrum;

    public List<Note> Notes { get; } = [];

    /// <summary>Length of the piece.</summary>
    public double Beats { get; }

    /// <param name="isDrum">Whether the instrument with this key has no pitch.</param>
    public Score(MusicRecipe recipe, Func<string, bool> isDrum)
    {
        (this.recipe, this.isDrum) = (recipe, isDrum);
        foreach (string name in recipe.Song.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var lines = Part(name);
            if (!lines.TryGetValue("chords", out string? harmony)) throw new FormatException($"part {name}: no chords");
            int bars = harmony.Split('|').Length;
            var chords = Tokens(harmony, bars).Where(t => t.Text != "-").Select(t => Chord.Parse(t.Text, Beats + t.Start)).ToList();
            foreach (var (player, line) in lines)
            {
                if (player == "chords") continue;
                try { Write(player, line, bars, chords); }
                catch (FormatException e) { throw new FormatException($"part {name}, {player}: {e.Message}", e); }
            }
            Beats += bars * recipe.Beats;
        }
        if (Beats == 0) throw new FormatException("no song");
    }

    /// <summary>A part's lines over those of the part that it is "like"; an empty line silences its player.</summary>
    private Dictionary<string, string> Part(string name, int depth = 0)
    {
        if (!recipe.Parts.TryGetValue(name, out var own)) throw new FormatException($"no part: '{name}'");
        if (depth > recipe.Parts.Count) throw new FormatException($"part {name} is like itself");
        Dictionary<string, string> lines = own.TryGetValue("like", out string? like) ? Part(like, depth + 1) : [];
        foreach (var (key, line) in own) if (key != "like") lines[key] = line;
        return lines;
    }

    /// <summary>Cuts a line into tokens with start and length in beats.</summary>
    private List<(string Text, double Start, double Beats)> Tokens(string line, int bars)
    {
        string[] written = line.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var tokens = new List<(string, double, double)>();
        if (written.Length == 0) return tokens;
        if (bars % written.Length != 0) throw new FormatException($"{written.Length} bars do not fill {bars}");
        if (written[0] == "%") throw new FormatException("there is no bar before the first");
        for (int bar = 0; bar < bars; bar++)
        {
            int from = bar % written.Length;
            while (written[from] == "%") from--;
            string spaced = written[from].Replace("[", " [ ", StringComparison.Ordinal).Replace("]", " ] ", StringComparison.Ordinal);
            Share(Group(new(spaced.Split(' ', StringSplitOptions.RemoveEmptyEntries))), bar * recipe.Beats, recipe.Beats);
        }
        return tokens;

        static List<object> Group(Queue<string> words)
        {
            var group = new List<object>();
            while (words.TryDequeue(out string? word) && word != "]") group.Add(word == "[" ? Group(words) : word);
            return group;
        }

        void Share(List<object> group, double start, double beats)
        {
            beats /= group.Count;
            for (int i = 0; i < group.Count; i++)
                if (group[i] is List<object> inner) Share(inner, start + i * beats, beats);
                else tokens.Add(((string)group[i], start + i * beats, beats));
        }
    }

    private void Write(string player, string line, int bars, List<Chord> chords)
    {
        if (!recipe.Band.TryGetValue(player, out var seat)) throw new FormatException($"no player: '{player}'");
        bool drum = isDrum(seat.Sound);
        int low = Pitch.Midi(seat.Low), last = low + 5, held = 0;
        int[] voicing = [];
        float level = 0;
        Chord? before = null;
        if (line.StartsWith('@'))
        {
            int space = line.IndexOf(' ', StringComparison.Ordinal);
            level = float.Parse(line.AsSpan(1, space - 1), CultureInfo.InvariantCulture);
            line = line[space..];
        }
        foreach (var (token, start, beats) in Tokens(line, bars))
        {
            double at = Beats + start;
            var chord = chords.Last(c => c.Start <= at + .001);
            bool followsChord = token == "-" && held > 1 && held == voicing.Length && chord != before;
            string word = followsChord ? "x" : token;
            before = chord;
            if (word == "-")
            {
                for (int i = Notes.Count - held; i < Notes.Count; i++) Notes[i] = Notes[i] with { Beats = Notes[i].Beats + beats };
                continue;
            }
            held = 0;
            if (word == ".") continue;
            float db = level + (word.EndsWith('!') ? 3 : word.EndsWith(',') ? -5 : 0);
            foreach (string note in word.TrimEnd('!', ',').Split('+'))
            {
                if (note == "x" && !drum)
                    foreach (int midi in voicing = chord.Voicing(voicing, low)) Add(midi);
                else if (note == "x") Add(0);
                else if (int.TryParse(note, NumberStyles.None, CultureInfo.InvariantCulture, out int degree)) Add(chord.Degree(degree, low));
                else Add(last = Near(note, last));
            }

            void Add(int midi)
            {
                Notes.Add(new(player, at, beats, midi, db));
                held++;
            }
        }
    }

    /// <summary>The named note; without an octave the nearest such note to the last one.</summary>
    private static int Near(string note, int last)
    {
        int tone = Pitch.Tone(note, out int length);
        return length < note.Length ? Pitch.Midi(note) : last + (tone - last % 12 + 17) % 12 - 5;
    }
}
