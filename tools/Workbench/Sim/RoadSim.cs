using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Workbench.Sim.Life;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Measures how even the road is. Takes a hero as the days of "sim life" leave him, and finds for each stage how many times as strong he, his
/// pets and his tunes must be to win half of his fights. A stage that asks for much more than all before it is a wall.
/// </summary>
internal static class RoadSim
{
    /// <summary>Part by which a stage may ask for more than the highest before it.</summary>
    private const double MostRise = 0.1;

    /// <summary>In logarithms of the factor: the first steps of the search, and how far chance blurs the border between defeat and victory.</summary>
    private const double Step = 0.2, Blur = 0.05;

    private const int Visits = 3, VisitSeconds = 600, Jobs = 7;

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), fights = Arguments.Number(args, "--fights", 12);
        int from = Arguments.Level(Arguments.Text(args, "--from") ?? "5-1"), to = Arguments.Level(Arguments.Text(args, "--to") ?? "18-10");
        if (Arguments.Text(args, "--hero") is { } hero) return Measure(hero, seed, from, to, Arguments.Number(args, "--part", 0), fights);

        string? kept = Arguments.Text(args, "--keep");
        string folder = kept ?? Directory.CreateTempSubdirectory("hammer-hatch-road-").FullName;
        int walls = 0;
        foreach (int day in (Arguments.Text(args, "--days") ?? "4,9").Split(',').Select(static text => int.Parse(text, CultureInfo.InvariantCulture)))
        {
            string save = Path.Combine(folder, $"day{day}");
            if (!Directory.Exists(save)) Live(save, seed, day);
            walls += Tell(day, from, MeasureAll(save, seed, from, to, fights));
        }
        if (kept == null) Directory.Delete(folder, recursive: true);
        return walls == 0 ? 0 : 1;
    }

    /// <summary>Plays the first days and leaves the save.</summary>
    private static void Live(string folder, int seed, int days)
    {
        string disk = folder + "-playing";
        Directory.CreateDirectory(disk);
        using (var game = new FastGame(seed, disk, FastGame.FirstDay + Regular.Evening * 3600))
        {
            if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
            var player = new Regular(game, isVerbose: false);
            player.PlayHour();
            for (int day = 2; day <= days; day++) player.PlayDay(Visits, VisitSeconds);
            player.Tell(days);
            game.Complete(GameSaver.Instance.SaveNowAsync("sim"));
        }
        Directory.Move(disk, folder);
    }

    /// <summary>One game to a process, each with every seventh stage.</summary>
    private static SortedDictionary<int, double> MeasureAll(string save, int seed, int from, int to, int fights)
    {
        var needs = new SortedDictionary<int, double>();
        foreach (string line in SideBySide.Run(Enumerable.Range(0, Jobs).Select(part => new[]
            { "road", "--hero", save, "--seed", $"{seed}", "--from", Regular.NameOf(from), "--to", Regular.NameOf(to), "--part", $"{part}", "--fights", $"{fights}" })))
            if (line.Split(' ') is ["need", var stage, var need]) needs[int.Parse(stage, CultureInfo.InvariantCulture)] = double.Parse(need, CultureInfo.InvariantCulture);
            else Console.WriteLine(line);
        return needs;
    }

    private static int Measure(string save, int seed, int from, int to, int part, int fights)
    {
        string disk = Directory.CreateTempSubdirectory("hammer-hatch-road-").FullName;
        foreach (string file in Directory.GetFiles(save, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(disk, Path.GetRelativePath(save, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        using (var game = new FastGame(seed + part, disk, FastGame.FirstDay + 40 * 86400))
        {
            if (!game.RunHome()) throw new InvalidOperationException("The game does not start.");
            double need = 0;
            // Backwards: a pet whose place is not open yet at a stage would be missing at all later ones.
            for (int stage = to - part; stage >= from; stage -= Jobs)
            {
                need = FindNeed(game, stage, need, fights);
                Console.WriteLine(FormattableString.Invariant($"need {stage} {Math.Exp(need):0.0000}"));
            }
        }
        Directory.Delete(disk, recursive: true);
        return 0;
    }

    /// <summary>Walks towards the border until a defeat and a victory are known, then fights where the border seems to be.</summary>
    /// <param name="guess">Logarithm of the factor, as the result.</param>
    public static double FindNeed(FastGame game, int stage, double guess, int fights)
    {
        List<(double Strength, bool IsWon)> known = [];
        for (int after = 0; after < fights;)
        {
            bool isWon = Fight(game, stage, (float)Math.Exp(guess));
            known.Add((guess, isWon));
            if (known.Exists(fight => fight.IsWon != isWon))
            {
                after++;
                guess = Estimate(known);
            }
            else guess += isWon ? -Step : Step;
        }
        return guess;
    }

    /// <summary>Where victory is as likely as defeat, by all fights so far.</summary>
    private static double Estimate(List<(double Strength, bool IsWon)> fights)
    {
        double low = fights.Min(static fight => fight.Strength) - Step, high = fights.Max(static fight => fight.Strength) + Step;
        int won = fights.Count(static fight => fight.IsWon);
        for (int i = 0; i < 30; i++)
        {
            double middle = (low + high) / 2;
            if (fights.Sum(fight => 1 / (1 + Math.Exp((middle - fight.Strength) / Blur))) > won) low = middle;
            else high = middle;
        }
        return (low + high) / 2;
    }

    private static bool Fight(FastGame game, int stage, float strength)
    {
        CampaignSystem.TrySetDebugCurrentLevelNumber(stage, out _);
        game.Complete(CampaignStageRuntime.PreloadWindowAsync(stage - 1));
        LevelData level = CampaignSystem.GetCampaignLevelData(stage - 1) ?? throw new InvalidOperationException($"There is no stage {stage}.");
        float before = level.enemyStatMultiplier;
        // Weaker enemies are the same as a stronger hero, and this way his tunes count too.
        level.enemyStatMultiplier = before / strength;
        bool hasEnded = game.Fight();
        level.enemyStatMultiplier = before;
        if (!hasEnded) throw new InvalidOperationException($"Stage {stage} never ends.");
        return CampaignSystem.GetCompletedLevelCount() >= stage;
    }

    /// <summary>Prints ten stages a line, then those that rise too far.</summary>
    private static int Tell(int day, int from, SortedDictionary<int, double> needs)
    {
        Console.WriteLine($"day {day}: what each stage asks of the hero and his pets");
        foreach (var chapter in needs.GroupBy(static need => (need.Key - 1) / CampaignScheduleData.LevelsPerChapter))
            Console.WriteLine($"{chapter.Key + 1,3}" + string.Concat(chapter.Select(static need => FormattableString.Invariant($" {need.Value,5:0.00}"))));
        double highest = needs.GetValueOrDefault(from);
        List<string> walls = [];
        Console.WriteLine("against the highest before");
        foreach (var chapter in needs.GroupBy(static need => (need.Key - 1) / CampaignScheduleData.LevelsPerChapter))
        {
            string line = $"{chapter.Key + 1,3}";
            foreach ((int stage, double need) in chapter)
            {
                double rise = need / highest;
                line += FormattableString.Invariant($" {rise,5:0.00}");
                if (rise > 1 + MostRise) walls.Add(FormattableString.Invariant($"{Regular.NameOf(stage)} {rise - 1:0%}"));
                highest = Math.Max(highest, need);
            }
            Console.WriteLine(line);
        }
        Console.WriteLine(walls.Count == 0 ? "no walls" : "walls: " + string.Join(", ", walls));
        return walls.Count;
    }
}
