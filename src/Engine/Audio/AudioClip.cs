namespace HammerHatch.Engine.Audio;

/// <summary>A sound in memory. It may have several takes, of which each play picks one.</summary>
public sealed class AudioClip
{
    readonly float[][] takes;

    /// <param name="rate">Frames a second.</param>
    /// <param name="loops">The end of each take runs on into its beginning.</param>
    /// <param name="takes">At least one, none of them empty; samples for left and right in turn, from -1 to 1.</param>
    public AudioClip(string name, int rate, bool loops, params float[][] takes)
    {
        if (takes.Length == 0 || takes.Any(take => take.Length < 2)) throw new ArgumentException($"clip '{name}' has no samples", nameof(takes));
        (Name, Rate, Loops, this.takes) = (name, rate, loops, takes);
    }

    public string Name { get; }
    public int Rate { get; }

    /// <summary>Whether the clip is made to be played in a loop. Whether it is, the source decides.</summary>
    public bool Loops { get; }

    public IReadOnlyList<float[]> Takes => takes;

    /// <summary>Length of the first take in seconds.</summary>
    public double Seconds => takes[0].Length / 2 / (double)Rate;
}
