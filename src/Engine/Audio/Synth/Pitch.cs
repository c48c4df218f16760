using System.Globalization;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>Note names and frequencies. Notes count in semitones, with a4 = 69 = 440 Hz.</summary>
internal static class Pitch
{
    /// <summary>Place in the octave, 0 (c) to 11 (b), of a text that begins with "c", "f#" or "bb".</summary>
    /// <param name="length">How many letters of the text the name took.</param>
    public static int Tone(string text, out int length)
    {
        int tone = text.Length == 0 || text[0] == '.' ? -1 : "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(text[0]));
        if (tone < 0) throw new FormatException($"no note: '{text}'");
        length = text.Length > 1 && text[1] is '#' or 'b' ? 2 : 1;
        return length == 1 ? tone : (tone + (text[1] == '#' ? 1 : 11)) % 12;
    }

    /// <summary>The note of a name with its octave, such as "g4".</summary>
    public static int Midi(string note)
    {
        int tone = Tone(note, out int length);
        if (length != note.Length - 1 || !char.IsAsciiDigit(note[length])) throw new FormatException($"no octave: '{note}'");
        return tone + 12 * (note[length] - '0' + 1);
    }

    public static double Hz(double midi) => 440 * Math.Pow(2, (midi - 69) / 12);

    /// <summary>Frequency of a name ("g4") or of a number written out ("460").</summary>
    public static double Hz(string pitch) =>
        pitch.Length > 0 && char.IsAsciiDigit(pitch[0]) ? double.Parse(pitch, CultureInfo.InvariantCulture) : Hz(Midi(pitch));
}
