using HammerHatch.Battle;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>How long fights last along the road. A long one may be tense; many of them are work.</summary>
internal sealed class FightTimes
{
    /// <summary>Seconds that a fight may take, and the share of those that take longer.</summary>
    private const double Longest = 45, MostLong = 0.015;

    private const int ChaptersInSpan = 5;

    /// <summary>By span of chapters.</summary>
    private readonly SortedDictionary<int, List<double>> spans = [];

    public void Add(int stage, double seconds)
    {
        int span = (stage - 1) / (CampaignScheduleData.LevelsPerChapter * ChaptersInSpan);
        if (!spans.TryGetValue(span, out List<double>? fights)) spans[span] = fights = [];
        fights.Add(seconds);
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        List<double> all = [.. spans.Values.SelectMany(static fights => fights)];
        bool isMissed = ShareOfLong(all) > MostLong;
        Console.WriteLine(FormattableString.Invariant($"fights longer than {Longest} s: {ShareOfLong(all):0.0%}{(isMissed ? ", too many" : "")}; by chapters: ")
            + string.Join(", ", spans.Select(static span => FormattableString.Invariant($"{span.Key * ChaptersInSpan + 1} to {(span.Key + 1) * ChaptersInSpan} {ShareOfLong(span.Value):0.0%}"))));
        return isMissed ? 1 : 0;
    }

    private static double ShareOfLong(List<double> fights) => (double)fights.Count(static seconds => seconds > Longest) / Math.Max(1, fights.Count);
}
