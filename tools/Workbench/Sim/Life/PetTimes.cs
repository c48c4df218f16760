using HammerHatch.Battle;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>
/// How long pets stay with their hero in the fights that he wins, and how many fights show a trick. Pets who fall at the first touch are no
/// company, and nobody learns what they can do.
/// </summary>
internal sealed class PetTimes
{
    /// <summary>Part of a won fight that the median pet lives through in each span of chapters, and of longer fights that show a trick.</summary>
    private const double LeastLife = 0.6, LeastTricks = 0.7;

    /// <summary>Seconds; in a shorter fight nobody needs a trick.</summary>
    private const double ShortFight = 10;

    /// <summary>By span of chapters: the part of each won fight that each pet lived through, and whether each longer fight had a trick.</summary>
    private readonly SortedDictionary<int, (List<double> Lives, List<bool> Tricks)> spans = [];

    /// <summary>When each pet of this fight fell; infinite for whoever stands.</summary>
    private readonly Dictionary<UnitBase, double> falls = [];
    private double began;
    private int span, tricks;

    public PetTimes() => BattlePetSkillRuntime.TrickUsed += () => tricks++;

    public void Begin(int stage)
    {
        began = Time.Now;
        span = FightTimes.SpanOf(stage);
        tricks = 0;
        falls.Clear();
        foreach (UnitBase pet in BattlePetControl.CurrentPets)
        {
            falls[pet] = double.PositiveInfinity;
            pet.OnBattleUnitDied -= Fall;
            pet.OnBattleUnitDied += Fall;
        }
    }

    public void End(bool isWon)
    {
        double seconds = Time.Now - began;
        if (falls.Count == 0) return;
        if (!spans.TryGetValue(span, out (List<double> Lives, List<bool> Tricks) sum)) spans[span] = sum = ([], []);
        if (isWon) sum.Lives.AddRange(falls.Values.Select(fall => Math.Min(1, (fall - began) / seconds)));
        if (seconds > ShortFight) sum.Tricks.Add(tricks > 0);
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        int missed = 0;
        Console.WriteLine("pets, part of a won fight that they live through, and fights with a trick; by chapters: " + string.Join(", ", spans.Select(span =>
        {
            double life = Median(span.Value.Lives), shown = (double)span.Value.Tricks.Count(static isShown => isShown) / Math.Max(1, span.Value.Tricks.Count);
            bool isMissed = life < LeastLife || shown < LeastTricks;
            if (isMissed) missed++;
            return FormattableString.Invariant($"{FightTimes.NameOf(span.Key)} {life:0%} {shown:0%}{(isMissed ? " missed" : "")}");
        })));
        return missed;
    }

    private void Fall(UnitBase pet, UnitBase? killer)
    {
        // Pets of earlier fights still tell when they fall, wherever that is.
        if (falls.ContainsKey(pet)) falls[pet] = Time.Now;
    }

    private static double Median(List<double> values)
    {
        values.Sort();
        return values.Count == 0 ? 1 : values[values.Count / 2];
    }
}
