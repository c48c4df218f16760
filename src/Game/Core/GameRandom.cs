namespace HammerHatch.Core;

/// <summary>
/// The one random source of the game, for all draws that no caller has seeded. With a seed, the same steps give the same game:
/// the order of draws is part of every result.
/// </summary>
public static class GameRandom
{
    public static Random Source { get; private set; } = new();

    /// <summary>Begins a sequence that repeats.</summary>
    public static void Seed(int seed) => Source = new Random(seed);

    /// <summary>Any number from the first up to the second, each as likely as the others.</summary>
    public static float Between(float from, float to) => from + (to - from) * Source.NextSingle();
}
