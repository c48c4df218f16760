using HammerHatch.Gear;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>How many duels of each kind were won, and how long they took.</summary>
internal sealed class DuelSums
{
    private readonly Dictionary<(BattleOpponentStrengthTier Tier, BattleWeaponCategory Mine, BattleWeaponCategory Theirs), (int Won, int Fought)> wins = [];
    private readonly List<double> lengths = [];

    public void Add(Meeting meeting, (bool Won, double Seconds) duel)
    {
        lengths.Add(duel.Seconds);
        (int won, int fought) = wins.GetValueOrDefault((meeting.Tier, meeting.Mine, meeting.Theirs));
        wins[(meeting.Tier, meeting.Mine, meeting.Theirs)] = (won + (duel.Won ? 1 : 0), fought + 1);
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
