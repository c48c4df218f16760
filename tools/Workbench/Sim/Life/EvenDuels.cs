namespace HammerHatch.Workbench.Sim.Life;

/// <summary>
/// Fights with equals in the arena: they must stay open, however long somebody has played. Weeks are only shown: who loses meets the same neighbour
/// again, and so one good or bad match fills days. "sim duel" has thousands of opponents, and judges them strictly.
/// </summary>
internal sealed class EvenDuels
{
    private const double Least = 0.4, Most = 0.6;

    private const int Week = 7;

    /// <summary>Standard deviations that are left to chance.</summary>
    private const double Chance = 2;

    private readonly List<(int Fights, int Won)> days = [];
    private int fights, won;

    /// <param name="allFights">Until now.</param>
    /// <param name="allWon">Of them.</param>
    public void EndDay(int allFights, int allWon)
    {
        days.Add((allFights - fights, allWon - won));
        (fights, won) = (allFights, allWon);
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        (int fights, double share) = Sum(days);
        if (fights == 0) return 0;
        double room = Chance * Math.Sqrt(0.25 / fights);
        bool isMissed = share < Least - room || share > Most + room;
        Console.WriteLine(FormattableString.Invariant($"equal duels won: {share:0%}{(isMissed ? " (missed)" : "")}, by week {string.Join(' ', days.Chunk(Week).Select(static week => $"{Sum(week).Share:0%}"))}"));
        return isMissed ? 1 : 0;
    }

    private static (int Fights, double Share) Sum(IEnumerable<(int Fights, int Won)> part)
    {
        int fights = part.Sum(static day => day.Fights);
        return (fights, (double)part.Sum(static day => day.Won) / Math.Max(1, fights));
    }
}
