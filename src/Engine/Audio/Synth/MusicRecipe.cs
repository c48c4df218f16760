namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// A piece of music: a band, parts made of lines of notes, and the order in which the parts are played.
/// <see cref="Score"/> explains the notation.
/// </summary>
public sealed class MusicRecipe
{
    public string Role { get; set; } = "music";

    /// <summary>Difference to the loudness of the role, in dB.</summary>
    public float Gain { get; set; }

    /// <summary>The key the piece is written in, for its readers: notes are played as they stand.</summary>
    public string Key { get; set; } = "c";

    /// <summary>Names of parts, divided by spaces.</summary>
    public string Song { get; set; } = "";

    /// <summary>Beats a minute.</summary>
    public float Tempo { get; set; } = 100;

    /// <summary>How late the off-beats come, as a share of half a beat.</summary>
    public float Swing { get; set; }

    /// <summary>Beats in a bar.</summary>
    public int Beats { get; set; } = 4;

    public bool Loop { get; set; } = true;
    public Room Room { get; set; } = new(1800, -6);

    /// <summary>The players by name.</summary>
    public Dictionary<string, Seat> Band { get; set; } = [];

    /// <summary>Each part's "chords", "like" and lines by the player's name.</summary>
    public Dictionary<string, Dictionary<string, string>> Parts { get; set; } = [];
}

/// <summary>A player's place in the band.</summary>
public sealed class Seat
{
    /// <summary>Key of the instrument's recipe.</summary>
    public string Sound { get; set; } = "";

    /// <summary>Chord tones lie from this note upwards.</summary>
    public string Low { get; set; } = "c4";

    public float Gain { get; set; }
    public float Pan { get; set; }

    /// <summary>How much of the player goes to the reverb, in dB.</summary>
    public float Room { get; set; }

    /// <summary>Time between the notes of a chord, in ms.</summary>
    public float Strum { get; set; }

    /// <summary>Share of the written length that is held.</summary>
    public float Length { get; set; } = 1;
}
