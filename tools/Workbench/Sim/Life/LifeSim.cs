namespace HammerHatch.Workbench.Sim.Life;

/// <summary>
/// A sensible player's first hour and the days after it, measured by the aims of the balance sheet.
/// </summary>
internal static class LifeSim
{
    // The first hour.
    private const int LeastStages = 45, MostStages = 60, MostDefeats = 8, MostTries = 4;

    private const double LongestWait = 4 * 60;

    // The days after it. The road is that of three visits of ten minutes; whoever comes more or less often must only not stand still.
    private const int MostDaysAtOneStage = 3;

    private const float RoadTolerance = 0.15f;

    private static readonly (int Day, int Stage)[] Road = [(7, 125), (30, 301)];

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), days = Arguments.Number(args, "--days", 1), visits = Arguments.Number(args, "--visits", 3), minutes = Arguments.Number(args, "--minutes", 10);
        // He begins in the evening; the first night already brings new keys.
        using var game = new FastGame(seed, now: FastGame.FirstDay + Regular.Evening * 3600);
        if (!game.RunHome()) return 1;
        var income = new Income();
        var player = new Regular(game, isVerbose: Arguments.Text(args, "--verbose") != null);
        int missed = Judge(player.PlayHour()) + CountMissing(income, 1), still = 0, longestStill = 0;
        player.Tell(1);
        for (int day = 2; day <= days; day++)
        {
            int before = Regular.Cleared;
            player.PlayDay(visits, minutes * 60);
            player.Tell(day);
            missed += CountMissing(income, day);
            longestStill = Math.Max(longestStill, still = Regular.Cleared == before ? still + 1 : 0);
            foreach ((int aim, int stage) in Road)
            {
                if (visits != 3 || day != aim || Math.Abs((float)Regular.Cleared / stage - 1) <= RoadTolerance) continue;
                missed++;
                Console.WriteLine($"day {day}: should be near {Regular.NameOf(stage)}");
            }
        }
        if (longestStill > MostDaysAtOneStage) missed++;
        missed += player.TellTimes();
        Console.WriteLine(income);
        Console.WriteLine($"most tries: {player.HardestStages}");
        Console.WriteLine($"seed {seed}: {missed} aims missed, at most {longestStill} days without a new stage, {game.Faults} errors");
        return missed == 0 && game.Faults == 0 ? 0 : 1;
    }

    private static int Judge(FirstHour hour)
    {
        Console.WriteLine(FormattableString.Invariant($"first hour: {hour.Stages} stages, {hour.Defeats} defeats, {hour.Tries} tries at most, {hour.Wait / 60:0.0} min without anything new"));
        return hour.Faults + new[] { hour.Stages is < LeastStages or > MostStages, hour.Defeats > MostDefeats, hour.Tries > MostTries, hour.Wait > LongestWait }.Count(static isMissed => isMissed);
    }

    private static int CountMissing(Income income, int day)
    {
        string[] missing = income.EndDay();
        if (missing.Length > 0) Console.WriteLine($"day {day}: {string.Join(", ", missing)} comes from nowhere");
        return missing.Length;
    }
}
