using HammerHatch.Engine.Drawing;

namespace HammerHatch.Workbench.Sim.Taps;

/// <summary>What a game holds at a quiet moment in the lobby.</summary>
internal readonly record struct GameGauge(double Minute, double Megabytes, int Objects, int Listeners, int Waits, int Pictures)
{
    private const int LeastGauges = 6;

    /// <summary>
    /// What is counted, and how much more of it the last third may hold. Sounds stay once they were heard: a player with everything hears
    /// some for the first time in his second half hour.
    /// </summary>
    private static readonly (string Name, double Tolerance, Func<GameGauge, double> Value)[] Values =
    [
        ("megabytes", 1.08, gauge => gauge.Megabytes), ("objects", 1.15, gauge => gauge.Objects), ("listeners", 1.15, gauge => gauge.Listeners),
        ("waits", 1.15, gauge => gauge.Waits + 10),
    ];

    public static GameGauge Take(double seconds, EngineRuntime runtime) => new(
        seconds / 60, GC.GetTotalMemory(forceFullCollection: true) / 1e6, runtime.Scenes.All.Sum(scene => scene.Roots.Sum(Count)),
        EventManager.Instance!.ListenerCount, runtime.PendingWaits, Picture.Count);

    public override string ToString() =>
        FormattableString.Invariant($"{Minute,5:0} min  {Megabytes:0.0} MB, {Objects} objects, {Listeners} listeners, {Waits} waits, {Pictures} pictures");

    /// <summary>
    /// Says what goes on growing. In the first third everything is met for the first time; after that the most that the game ever holds
    /// stays about the same.
    /// </summary>
    public static IEnumerable<string> FindGrowth(IReadOnlyList<GameGauge> gauges)
    {
        int third = gauges.Count / 3;
        if (third < LeastGauges) yield break;
        GameGauge[] middle = [.. gauges.Skip(third).Take(third)], end = [.. gauges.Skip(2 * third)];
        foreach ((string name, double tolerance, Func<GameGauge, double> value) in Values)
        {
            double before = middle.Max(value), after = end.Max(value);
            if (after > before * tolerance) yield return FormattableString.Invariant($"There are more and more {name}: at most {before:0}, then {after:0}.");
        }
    }

    private static int Count(SceneObject thing) => 1 + thing.Children.Sum(Count);
}
