namespace HammerHatch.Workbench.Sim.Life;

/// <summary>Fights with equals in the arena, by week: they must stay open, however long somebody has played.</summary>
internal sealed class EvenDuels
{
    private const double Least = 0.4, Most = 0.6;

    private const int Week = 7;

    /// <summary>A week has some thirty duels: so many standard deviations are left to chance there, none in the whole time.</summary>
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
        int missed = 0;
        List<string> weeks = [];
        for (int first = 0; first < days.Count; first += Week) weeks.Add($"days {first + 1} to {Math.Min(first + Week, days.Count)} {Judge(days.Skip(first).Take(Week), Chance, ref missed)}");
        if (days.Sum(static day => day.Fights) == 0) return 0;
        Console.WriteLine($"equal duels won: {string.Join(", ", weeks)}, all {Judge(days, days.Count > Week ? 0 : Chance, ref missed)}");
        return missed;
    }

    private static string Judge(IEnumerable<(int Fights, int Won)> part, double chance, ref int missed)
    {
        int fights = part.Sum(static day => day.Fights);
        if (fights == 0) return "none";
        double share = (double)part.Sum(static day => day.Won) / fights, room = chance * Math.Sqrt(0.25 / fights);
        bool isMissed = share < Least - room || share > Most + room;
        if (isMissed) missed++;
        return FormattableString.Invariant($"{share:0%}{(isMissed ? " (missed)" : "")}");
    }
}
