using HammerHatch.Gear;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>How many duels of each kind were won, and how long they took.</summary>
internal sealed class DuelSums
{
    /// <summary>Pairs of a hundred, each won two to eight times of ten: else a second try is a ribbon thrown away.</summary>
    private const double LeastOpen = 50;

    private readonly Dictionary<(BattleOpponentStrengthTier Tier, BattleWeaponCategory Mine, BattleWeaponCategory Theirs), (int Won, int Fought)> wins = [];
    private readonly SortedDictionary<(BattleOpponentStrengthTier Tier, int Day), (int Won, int Fought)> days = [];
    private readonly List<double> lengths = [];

    /// <summary>Part of the rounds that was won of each pair that met several times.</summary>
    private readonly List<double> pairs = [];

    /// <param name="day">How long the player has been in the game.</param>
    /// <param name="meeting">Who fought.</param>
    /// <param name="rounds">How it ended each time. Only the first counts for the sums: pairs that meet more often do not weigh more.</param>
    public void Add(int day, Meeting meeting, (bool Won, double Seconds)[] rounds)
    {
        lengths.AddRange(rounds.Select(static round => round.Seconds));
        int first = rounds[0].Won ? 1 : 0;
        (int won, int fought) = wins.GetValueOrDefault((meeting.Tier, meeting.Mine, meeting.Theirs));
        wins[(meeting.Tier, meeting.Mine, meeting.Theirs)] = (won + first, fought + 1);
        (won, fought) = days.GetValueOrDefault((meeting.Tier, day));
        days[(meeting.Tier, day)] = (won + first, fought + 1);
        if (rounds.Length > 1) pairs.Add((double)rounds.Count(static round => round.Won) / rounds.Length);
    }

    /// <summary>Prints everything; false where an aim is missed.</summary>
    public bool Report(BattleWeaponCategory[] kinds, Dictionary<BattleOpponentStrengthTier, (int Least, int Most)> aims, double longestMedian, double longestDuel)
    {
        lengths.Sort();
        double median = lengths[lengths.Count / 2], longest = lengths[^1];
        bool isFair = median < longestMedian && longest < longestDuel;
        Console.WriteLine(FormattableString.Invariant($"{lengths.Count} duels: median {median:0.0} s, longest {longest:0.0} s"));
        foreach ((BattleOpponentStrengthTier tier, (int least, int most)) in aims)
        {
            Console.WriteLine($"{tier}, won of 100  " + string.Concat(kinds.Select(static kind => $"{kind,11}")) + "        all");
            foreach (BattleWeaponCategory mine in kinds)
            {
                double share = Share(kinds.Select(theirs => (tier, mine, theirs)));
                bool isAimMissed = share < least || share > most;
                isFair &= !isAimMissed;
                Console.WriteLine($"  {mine,-16}" + string.Concat(kinds.Select(theirs => Write(Share([(tier, mine, theirs)])))) + Write(share) + (isAimMissed ? "  missed" : ""));
            }
        }
        foreach (((BattleOpponentStrengthTier tier, int day), (int won, int fought)) in days)
        {
            double share = 100.0 * won / fought;
            bool isAimMissed = share < aims[tier].Least || share > aims[tier].Most;
            isFair &= !isAimMissed;
            Console.WriteLine(FormattableString.Invariant($"{tier,-7}day {day,2} {share,5:0} of 100{(isAimMissed ? "  missed" : "")}"));
        }
        double open = 100.0 * pairs.Count(static share => share is >= 0.2 and <= 0.8) / Math.Max(1, pairs.Count);
        isFair &= open >= LeastOpen;
        Console.WriteLine(FormattableString.Invariant($"equal pairs that can end either way {open,5:0} of 100{(open < LeastOpen ? "  missed" : "")}"));
        return isFair;
    }

    private static string Write(double share) => double.IsNaN(share) ? $"{"-",11}" : FormattableString.Invariant($"{share,11:0}");

    private double Share(IEnumerable<(BattleOpponentStrengthTier, BattleWeaponCategory, BattleWeaponCategory)> keys)
    {
        (int won, int fought) = (0, 0);
        foreach (var key in keys)
            if (wins.TryGetValue(key, out (int Won, int Fought) sum)) (won, fought) = (won + sum.Won, fought + sum.Fought);
        return 100.0 * won / fought;
    }
}
