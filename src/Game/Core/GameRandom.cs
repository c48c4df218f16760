namespace HammerHatch.Core;

/// <summary>
/// The one random source of the game, for all draws that no caller has seeded. With a seed, the same steps give the same game:
/// the order of draws is part of every result.
/// </summary>
public static class GameRandom
{
    public static Random Source { get; private set; } = new();

    /// <summary>For what is only seen or heard: how a nail lies in the ground must not decide the next blow.</summary>
    public static Random Looks { get; private set; } = new();

    /// <summary>Begins a sequence that repeats.</summary>
    public static void Seed(int seed)
    {
        Source = new Random(seed);
        Looks = new Random(~seed);
    }

    /// <summary>Any number from the first up to the second, each as likely as the others.</summary>
    public static float Between(float from, float to) => Source.Between(from, to);

    /// <inheritdoc cref="Between(float, float)"/>
    public static float Between(this Random source, float from, float to) => from + (to - from) * source.NextSingle();
}
