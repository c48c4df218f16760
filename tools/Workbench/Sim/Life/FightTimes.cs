using HammerHatch.Battle;

namespace HammerHatch.Workbench.Sim.Life;

/// <summary>How long fights last along the road. A long one may be tense; many of them are work.</summary>
internal sealed class FightTimes
{
    /// <summary>Seconds that a fight may take, and the share of those that take longer.</summary>
    private const double Longest = 45, MostLong = 0.015;

    private const int ChaptersInSpan = 5, StagesInSpan = ChaptersInSpan * CampaignScheduleData.LevelsPerChapter;

    /// <summary>By span of chapters.</summary>
    private readonly SortedDictionary<int, List<double>> spans = [];

    /// <summary>The part of the road, of five chapters, in which a stage lies.</summary>
    public static int SpanOf(int stage) => (stage - 1) / StagesInSpan;

    public static string NameOf(int span) => $"{span * ChaptersInSpan + 1} to {(span + 1) * ChaptersInSpan}";

    public void Add(int stage, double seconds)
    {
        int span = SpanOf(stage);
        if (!spans.TryGetValue(span, out List<double>? fights)) spans[span] = fights = [];
        fights.Add(seconds);
    }

    /// <returns>How many aims were missed.</returns>
    public int Tell()
    {
        List<double> all = [.. spans.Values.SelectMany(static fights => fights)];
        bool isMissed = ShareOfLong(all) > MostLong;
        Console.WriteLine(FormattableString.Invariant($"fights longer than {Longest} s: {ShareOfLong(all):0.0%}{(isMissed ? ", too many" : "")}; by chapters: ")
            + string.Join(", ", spans.Select(static span => FormattableString.Invariant($"{NameOf(span.Key)} {ShareOfLong(span.Value):0.0%}"))));
        return isMissed ? 1 : 0;
    }

    private static double ShareOfLong(List<double> fights) => (double)fights.Count(static seconds => seconds > Longest) / Math.Max(1, fights.Count);
}
