using System.Globalization;

namespace HammerHatch.Workbench.Bench;

/// <summary>What runs of the players' build print as "name value unit", held against budgets.</summary>
internal sealed class Figures
{
    private readonly string unit;
    private readonly Dictionary<string, double> values = new(StringComparer.Ordinal);

    /// <param name="runs">Parts of the bench, one after the other. What they print is shown as it comes.</param>
    public Figures(string unit, params string[] runs)
    {
        this.unit = unit;
        foreach (string line in runs.SelectMany(static run => PlayersBuild.Run(run)))
        {
            Console.WriteLine(line);
            if (line.Split(' ') is [var name, var value, var its] && its == unit) values[name] = double.Parse(value, CultureInfo.InvariantCulture);
        }
    }

    /// <summary>One that was not measured is no number: no budget made of it is kept.</summary>
    public double this[string name] => values.GetValueOrDefault(name, double.NaN);

    public bool Within(string name, double budget)
    {
        if (this[name] <= budget) return true;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: there may be at most {budget:0.#} {unit}"));
        return false;
    }
}
