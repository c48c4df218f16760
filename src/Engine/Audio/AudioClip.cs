namespace HammerHatch.Engine.Audio;

/// <summary>A sound in memory. It may have several takes, of which each play picks one.</summary>
public sealed class AudioClip
{
    private readonly Func<Task<AudioClip?>>? make;
    private AudioTake[] takes = [];
    private Task? making;

    /// <param name="rate">Frames a second.</param>
    /// <param name="loops">The end of each take runs on into its beginning.</param>
    /// <param name="takes">At least one.</param>
    public AudioClip(string name, int rate, bool loops, params AudioTake[] takes)
    {
        if (takes.Length == 0) throw new ArgumentException($"clip '{name}' has no samples", nameof(takes));
        (Name, Rate, Loops, this.takes) = (name, rate, loops, takes);
    }

    /// <summary>A clip that is made when it is first wanted. Until then it has no samples.</summary>
    public AudioClip(string name, Func<Task<AudioClip?>> make) => (Name, this.make) = (name, make);

    public string Name { get; }
    public int Rate { get; private set; }

    /// <summary>Whether the clip is made to be played in a loop. Whether it is, the source decides.</summary>
    public bool Loops { get; private set; }

    public IReadOnlyList<AudioTake> Takes => takes;

    /// <summary>Whether it has its samples.</summary>
    public bool IsReady => takes.Length > 0;

    /// <summary>Makes the samples where that has not been done. For the main thread. Fails as their making fails.</summary>
    public Task PrepareAsync() => IsReady ? Task.CompletedTask : making ??= MakeAsync();

    private async Task MakeAsync()
    {
        if (await make!() is { } made) (Rate, Loops, takes) = (made.Rate, made.Loops, made.takes);
    }
}
