namespace HammerHatch.Workbench.Sim.Life;

/// <summary>
/// The first hour and the days after it, measured by the aims of the balance sheet, for two who buy nothing: one does all that the game shows him, the
/// other only forges and wears.
/// </summary>
internal static class LifeSim
{
    private const string Keen = "keen", Smith = "smith";

    // The first hour of the keen one.
    private const int LeastStages = 45, MostStages = 60, MostDefeats = 8, MostTries = 4;

    private const double LongestWait = 4 * 60;

    // The days after it. The road is that of three visits of ten minutes; whoever comes more or less often must only not stand still.
    private const int MostDaysAtOneStage = 3, Month = 30;

    private const float RoadTolerance = 0.15f;

    private static readonly (int Day, int Stage)[] Road = [(7, 125), (Month, 301)];

    /// <summary>The part of the keen one's road that the smith has gone after a month, at least.</summary>
    private const float LeastOfSmith = 2 / 3f;

    public static int Run(string[] args)
    {
        string? player = Arguments.Text(args, "--player");
        if (player is not (null or Keen or Smith)) throw new ArgumentsException($"'--player {player}' is neither {Keen} nor {Smith}");
        return (player == Smith ? 0 : Live(args, isKeen: true)) + (player == Keen ? 0 : Live(args, isKeen: false)) == 0 ? 0 : 1;
    }

    /// <returns>How many aims were missed.</returns>
    private static int Live(string[] args, bool isKeen)
    {
        int seed = Arguments.Number(args, "--seed", 7), days = Arguments.Number(args, "--days", 1), visits = Arguments.Number(args, "--visits", 3), minutes = Arguments.Number(args, "--minutes", 10);
        // He begins in the evening; the first night already brings new keys.
        using var game = new FastGame(seed, now: FastGame.FirstDay + Regular.Evening * 3600);
        if (!game.RunHome()) return 1;
        Console.WriteLine(isKeen ? "who does all that the game shows him" : "who only forges and wears");
        var income = new Income();
        var player = new Regular(game, isKeen, isVerbose: Arguments.Text(args, "--verbose") != null);
        int missed = Judge(player.PlayHour(), isKeen) + CountMissing(income, 1), still = 0, longestStill = 0;
        player.Tell(1);
        for (int day = 2; day <= days; day++)
        {
            int before = Regular.Cleared;
            player.PlayDay(visits, minutes * 60);
            player.Tell(day);
            missed += CountMissing(income, day);
            longestStill = Math.Max(longestStill, still = Regular.Cleared == before ? still + 1 : 0);
            if (visits == 3) missed += JudgeRoad(day, isKeen);
        }
        if (longestStill > MostDaysAtOneStage) missed++;
        missed += player.TellAll();
        Console.WriteLine(income);
        Console.WriteLine($"seed {seed}: {missed} aims missed, at most {longestStill} days without a new stage, {game.Faults} errors");
        return missed + game.Faults;
    }

    private static int Judge(FirstHour hour, bool isKeen)
    {
        Console.WriteLine(FormattableString.Invariant($"first hour: {hour.Stages} stages, {hour.Defeats} defeats, {hour.Tries} tries at most, {hour.Wait / 60:0.0} min without anything new"));
        return !isKeen ? 0 : hour.Faults + new[] { hour.Stages is < LeastStages or > MostStages, hour.Defeats > MostDefeats, hour.Tries > MostTries, hour.Wait > LongestWait }.Count(static isMissed => isMissed);
    }

    private static int JudgeRoad(int day, bool isKeen)
    {
        int missed = 0;
        foreach ((int aim, int stage) in Road)
        {
            if (day != aim || (isKeen ? Math.Abs((float)Regular.Cleared / stage - 1) <= RoadTolerance : day != Month || Regular.Cleared >= LeastOfSmith * stage)) continue;
            missed++;
            Console.WriteLine($"day {day}: should be {(isKeen ? "near " + Regular.NameOf(stage) : "at least at " + Regular.NameOf((int)(LeastOfSmith * stage)))}");
        }
        return missed;
    }

    private static int CountMissing(Income income, int day)
    {
        string[] missing = income.EndDay();
        if (missing.Length > 0) Console.WriteLine($"day {day}: {string.Join(", ", missing)} comes from nowhere");
        return missing.Length;
    }
}
