namespace HammerHatch.Workbench.Sim.Life;

/// <summary>How the fights on the road end, by day. A road has walls where somebody comes home without a victory, or loses more often than he wins.</summary>
internal sealed class RoadDays
{
    /// <summary>Defeats at one stage, and the part of all days on which at least half of the fights are won.</summary>
    private const int DefeatsAllowed = 10;

    private const double LeastEvenDays = 0.9;

    private readonly List<(int Fights, int Won)> days = [];
    private readonly Dictionary<int, int> defeats = [];
    private int row, longestRow;

    /// <summary>Today's.</summary>
    public int Fights { get; private set; }

    /// <summary>Of today's.</summary>
    public int Won { get; private set; }

    /// <summary>At one stage.</summary>
    public int MostDefeats => defeats.Values.DefaultIfEmpty().Max();

    public int DefeatsAt(int stage) => defeats.GetValueOrDefault(stage);

    public void Add(int stage, bool isWon)
    {
        Fights++;
        if (isWon) Won++;
        else defeats[stage] = DefeatsAt(stage) + 1;
        longestRow = Math.Max(longestRow, row = isWon ? 0 : row + 1);
    }

    public void EndDay()
    {
        days.Add((Fights, Won));
        Fights = Won = 0;
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        int empty = days.Count(static day => day.Won == 0), even = days.Count(static day => day.Fights > 0 && day.Won * 2 >= day.Fights), most = MostDefeats;
        bool[] missed = [empty > 0, even < LeastEvenDays * days.Count, most > DefeatsAllowed];
        Console.WriteLine($"road: {empty} days without a victory{Mark(missed[0])}, at least half of the fights won on {even} of {days.Count}{Mark(missed[1])}, "
            + $"at most {most} defeats at one stage{Mark(missed[2])}, {longestRow} in a row; victories a day: {string.Join(' ', days.Select(static day => day.Won))}");
        Console.WriteLine("most defeats: " + string.Join(", ", defeats.OrderByDescending(static entry => entry.Value).Take(5).Select(static entry => $"{Regular.NameOf(entry.Key)} {entry.Value}")));
        return missed.Count(static isMissed => isMissed);
    }

    private static string Mark(bool isMissed) => isMissed ? " (missed)" : "";
}
