using System.Text.Json.Serialization;

namespace HammerHatch.Engine.Audio.Synth;

/// <summary>
/// How to make one sound or instrument. Times are in ms, pitches in Hz or note names, intervals in semitones,
/// gains in dB.
/// </summary>
public sealed class SoundRecipe
{
    /// <summary>What the sound is for; it sets the loudness, see <see cref="Mastering"/>.</summary>
    public string Role { get; set; } = "impact";

    /// <summary>Difference to the loudness of the role.</summary>
    public float Gain { get; set; }

    /// <summary>What the layers' <see cref="SoundLayer.Ratio"/> refers to; the notes of a score replace it.</summary>
    public string Pitch { get; set; } = "a4";

    /// <summary>How many takes there are; each play picks one of them.</summary>
    public int Variants { get; set; } = 1;

    /// <summary>The takes are spread over plus and minus so many semitones.</summary>
    public float Vary { get; set; }

    /// <summary>Length in seconds of a sound that closes in a circle; 0 for one that ends.</summary>
    public float Loop { get; set; }

    public Echo? Echo { get; set; }
    public Room? Room { get; set; }
    public SoundLayer[] Layers { get; set; } = [];
}

/// <summary>One source with its envelope and filters, played once, as a chord or as a scatter of grains.</summary>
public sealed class SoundLayer
{
    /// <summary>A wave (sine tri saw square throat), noise, pink, pluck, or one of the struck bodies.</summary>
    public string Osc { get; set; } = "sine";

    /// <summary>An own wave in place of <see cref="Osc"/>: the loudness of harmonics 1, 2, 3 and so on.</summary>
    public float[]? Harmonics { get; set; }

    /// <summary>A fixed pitch; without one the layer sounds at <see cref="Ratio"/> times the sound's pitch.</summary>
    public string? Pitch { get; set; }

    public float Ratio { get; set; } = 1;
    public float Gain { get; set; }
    public float At { get; set; }

    public float Attack { get; set; } = 1;
    public float Hold { get; set; }

    /// <summary>Time from full level to silence (-60 dB).</summary>
    public float Decay { get; set; } = 200;

    /// <summary>Instruments: the level, 0 to 1, to which the note falls while its key is down.</summary>
    public float Sustain { get; set; }

    /// <summary>Instruments: time to silence once the key is up; below 0 the note rings on.</summary>
    public float Release { get; set; } = -1;

    /// <summary>Semitones off the pitch.</summary>
    public Curve? Bend { get; set; }

    /// <summary>Frequencies of the low-pass, high-pass and band-pass.</summary>
    public Curve? Lp { get; set; }
    public Curve? Hp { get; set; }
    public Curve? Bp { get; set; }

    /// <summary>Sharpness of the filters.</summary>
    public float Q { get; set; } = .8f;

    public Vibrato? Vibrato { get; set; }
    public Tremolo? Tremolo { get; set; }
    public Modulation? Fm { get; set; }
    public Unison? Unison { get; set; }

    /// <summary>Mouth shapes from "aeioum" through which the sound glides.</summary>
    public string? Vowel { get; set; }

    /// <summary>Size of the throat: 1 a grown man, 0.55 a small pet.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Plucked strings: 0 steel, 1 felt.</summary>
    public float Damp { get; set; } = .5f;

    /// <summary>Distortion: 0 clean, 1 warm, 4 a growl.</summary>
    public float Drive { get; set; }

    /// <summary>Semitones of a chord, begun together or <see cref="Strum"/> apart.</summary>
    public float[]? Notes { get; set; }
    public float Strum { get; set; }

    public Scatter? Scatter { get; set; }

    /// <summary>Each note or grain is out of tune by up to so many semitones.</summary>
    public float Spread { get; set; }

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get; set; }

    /// <summary>0 the same on both sides, 1 two takes of their own.</summary>
    public float Wide { get; set; }

    /// <summary>Names the wave by what it consists of, so that equal waves share their tables.</summary>
    [JsonIgnore]
    internal string WaveName => waveName ??= Harmonics == null ? Osc : string.Join(' ', Harmonics);
    private string? waveName;
}

/// <summary>Repeats that bounce from side to side.</summary>
/// <param name="Strength">Level of each repeat against the one before, 0 to 1.</param>
public sealed record Echo(float DelayMs, float Strength);

/// <summary>Reverb: time to silence and loudness.</summary>
public sealed record Room(float LengthMs, float Db);

public sealed record Vibrato(float Hz, float Semitones, float DelayMs);

/// <param name="Depth">0 none, 1 down to silence.</param>
public sealed record Tremolo(float Hz, float Depth);

/// <summary>Frequency modulation, for bells and glass.</summary>
/// <param name="Ratio">Frequency of the modulator against the layer's.</param>
/// <param name="Index">Its strength at the start, in radians.</param>
/// <param name="DecayMs">Its time to silence.</param>
public sealed record Modulation(float Ratio, float Index, float DecayMs);

/// <summary>Several voices, slightly out of tune.</summary>
/// <param name="Cents">From the lowest to the highest.</param>
public sealed record Unison(int Voices, float Cents);

/// <summary>Grains at random times that thin out towards the end of the span.</summary>
public sealed record Scatter(int Grains, float SpanMs);
