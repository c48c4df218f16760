namespace HammerHatch.Workbench.Bench;

/// <summary>
/// Measures what the game must do fast: one line a figure ("name value unit"), and a fault where a budget is missed. A new
/// measurement is one line in the table.
/// </summary>
internal static class BenchCommand
{
    private static readonly (string Name, string Help, Func<bool> Run)[] All =
    [
        ("start", "the steps of a start in a window, up to the lobby", StartBench.Run),
        ("memory", "what the game takes of the machine's memory: new, and after half an hour of somebody who has everything", MemoryBench.Run),
        ("rest", "what the lobby takes of the processors in front, behind another window and minimised", RestBench.Run),
        ("save", "the main thread's share of a save", SaveBench.Run),
        ("ui", "the lobby while nothing changes, with and without a window", UiBench.Run),
        ("brawl", "a frame of a fight with 24 units, and how fast it runs without a window", BrawlBench.Run),
        ("page", "the longest frame while a page of 200 labels and 100 icons opens, and one of long lists", PageBench.Run),
        ("openings", "frames with holes while pages that the lobby leads to open for the first time", OpeningBench.Run),
        ("nest", "the nest with 300 pets and 500 eggs: opening, scrolling, and a minute without a change", NestBench.Run),
        ("rich", "lobby and fight of a player who has everything", RichBench.Run),
        ("frame", "the whole game with 25 fighters, 300 particles and 50 numbers, with and without a window", FrameBench.Run),
    ];

    /// <summary>Parts of measurements that need a process of their own.</summary>
    private static readonly Dictionary<string, Action> Runs = new(StringComparer.Ordinal)
    {
        [StartBench.RunName] = StartBench.RunOnce, [RestBench.RunName] = RestBench.RunOnce,
        [MemoryBench.NewRunName] = MemoryBench.RunNew, [MemoryBench.AdvancedRunName] = MemoryBench.RunAdvanced,
    };

    /// <summary>Runs the measurements that the arguments name, or all.</summary>
    public static int Run(string[] args)
    {
        if (args is [var run] && Runs.TryGetValue(run, out Action? part))
        {
            part();
            return 0;
        }
        if (args.FirstOrDefault(name => All.All(known => known.Name != name)) is { } unknown)
        {
            Console.WriteLine($"workbench bench: there is no measurement '{unknown}'");
            foreach (var bench in All) Console.WriteLine($"workbench bench {bench.Name,-10} {bench.Help}");
            return 2;
        }
        bool good = true;
        foreach (var bench in All)
            if (args.Length == 0 || args.Contains(bench.Name)) good &= bench.Run();
        return good ? 0 : 1;
    }
}
