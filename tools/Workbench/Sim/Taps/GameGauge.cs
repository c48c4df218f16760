using HammerHatch.Engine.Drawing;

namespace HammerHatch.Workbench.Sim.Taps;

/// <summary>What a game holds at a quiet moment in the lobby.</summary>
/// <param name="Minute">When.</param>
/// <param name="Megabytes">Everything but long arrays.</param>
/// <param name="LongMegabytes">Arrays so long that they have a heap of their own: nearly all of it is music and sounds.</param>
/// <param name="Objects">In all scenes, also those that are switched off.</param>
/// <param name="Listeners">Of the game's events.</param>
/// <param name="Waits">That have not come due.</param>
/// <param name="Pictures">Drawings, their parts, letters.</param>
internal readonly record struct GameGauge(double Minute, double Megabytes, double LongMegabytes, int Objects, int Listeners, int Waits, int Pictures)
{
    private const int LeastGauges = 6, LongArrays = 3;

    /// <summary>
    /// What is counted, and how much more of it the last third may hold than there ever was before. A second piece of music is there while
    /// one follows the other, and sounds stay once they were heard.
    /// </summary>
    private static readonly (string Name, double Tolerance, Func<GameGauge, double> Value)[] Values =
    [
        ("megabytes", 1.08, gauge => gauge.Megabytes), ("megabytes of sounds", 1.5, gauge => gauge.LongMegabytes), ("objects", 1.15, gauge => gauge.Objects),
        ("listeners", 1.15, gauge => gauge.Listeners), ("waits", 1.15, gauge => gauge.Waits + 10),
    ];

    public static GameGauge Take(double seconds, EngineRuntime runtime)
    {
        double all = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
        GCGenerationInfo arrays = GC.GetGCMemoryInfo().GenerationInfo[LongArrays];
        double inArrays = (arrays.SizeAfterBytes - arrays.FragmentationAfterBytes) / 1e6;
        return new GameGauge(seconds / 60, all - inArrays, inArrays, runtime.Scenes.All.Sum(scene => scene.Roots.Sum(Count)),
            EventManager.Instance!.ListenerCount, runtime.PendingWaits, Picture.Count);
    }

    public override string ToString() => FormattableString.Invariant(
        $"{Minute,5:0} min  {Megabytes:0.0} MB, {LongMegabytes:0} MB of sounds, {Objects} objects, {Listeners} listeners, {Waits} waits, {Pictures} pictures");

    /// <summary>
    /// Says what goes on growing. In the first two thirds everything is met for the first time, and also after a new start of the program;
    /// then the most that the game ever holds stays about the same.
    /// </summary>
    public static IEnumerable<string> FindGrowth(IReadOnlyList<GameGauge> gauges)
    {
        int third = gauges.Count / 3;
        if (third < LeastGauges) yield break;
        foreach ((string name, double tolerance, Func<GameGauge, double> value) in Values)
        {
            double before = gauges.SkipLast(third).Max(value), after = gauges.TakeLast(third).Max(value);
            if (after > before * tolerance) yield return FormattableString.Invariant($"There are more and more {name}: at most {before:0}, then {after:0}.");
        }
    }

    private static int Count(SceneObject thing) => 1 + thing.Children.Sum(Count);
}
