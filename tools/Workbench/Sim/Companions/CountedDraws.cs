using System.Globalization;

namespace HammerHatch.Workbench.Sim.Companions;

/// <summary>How often things were drawn, against how often they should be.</summary>
internal sealed class CountedDraws<T>(int count) where T : notnull
{
    private readonly Dictionary<T, int> drawn = [];

    public void Add(T thing) => drawn[thing] = drawn.GetValueOrDefault(thing) + 1;

    /// <summary>Both shares as text.</summary>
    /// <param name="chance">From 0 to 1.</param>
    /// <param name="allowed">Standard deviations that chance may stray.</param>
    /// <param name="faults">Counts what has strayed further.</param>
    public string Compare(T thing, double chance, double allowed, ref int faults)
    {
        int found = drawn.GetValueOrDefault(thing);
        double strayed = Math.Abs(found - count * chance), deviation = Math.Sqrt(count * chance * (1 - chance));
        bool isWrong = chance is 0 or 1 ? strayed > 0 : strayed > allowed * Math.Max(1, deviation);
        if (isWrong) faults++;
        return string.Create(CultureInfo.InvariantCulture, $"{100.0 * found / count,8:0.000} ({100 * chance,6:0.###}){(isWrong ? "!" : " ")}");
    }
}
