using System.Globalization;
using System.Text.RegularExpressions;
using HammerHatch.Gear;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>
/// Looks for what evens duels out between two kinds of weapon: each duel that is won makes the next opponent a little stronger, each that is
/// lost a little weaker, and where that comes to rest half of the duels are won.
/// </summary>
internal sealed partial class WeaponFactors
{
    /// <summary>How much the first duel changes; later ones change less and less.</summary>
    private const double FirstStep = 0.1;

    private readonly Dictionary<(BattleWeaponCategory Mine, BattleWeaponCategory Theirs), Search> searches = [];

    /// <summary>What the opponent's strength is multiplied with in the next duel.</summary>
    public float Next(BattleWeaponCategory mine, BattleWeaponCategory theirs) => (float)Math.Exp(Of(mine, theirs).At);

    public void Tell(BattleWeaponCategory mine, BattleWeaponCategory theirs, bool isWon) => Of(mine, theirs).Tell(isWon);

    /// <summary>Writes what was found into the table; kinds that never meet need nothing.</summary>
    public void Write(string path)
    {
        BattleWeaponCategory[] kinds = Enum.GetValues<BattleWeaponCategory>().Order().ToArray();
        string rows = string.Join(",\n", kinds.Select(mine => $"        {{ \"playerWeapon\": \"{mine}\", " + string.Join(", ", kinds.Select(theirs =>
            string.Create(CultureInfo.InvariantCulture, $"\"{char.ToLowerInvariant(theirs.ToString()[0])}{theirs.ToString()[1..]}\": {(searches.TryGetValue((mine, theirs), out Search? found) ? found.Result : 1):0.###}"))) + " }"));
        File.WriteAllText(path, Table().Replace(File.ReadAllText(path), "\"duelWeaponFactors\": [\n" + rows + "\n      ]", 1));
        Console.WriteLine(rows);
    }

    private Search Of(BattleWeaponCategory mine, BattleWeaponCategory theirs)
    {
        if (searches.TryGetValue((mine, theirs), out Search? search)) return search;
        return searches[(mine, theirs)] = new Search { At = Math.Log(PlunderConfig.Current!.GetDuelWeaponFactor(mine, theirs)) };
    }

    [GeneratedRegex("\"duelWeaponFactors\": \\[.*?\\n      \\]", RegexOptions.Singleline)]
    private static partial Regex Table();

    private sealed class Search
    {
        private readonly List<double> passed = [];

        public double At { get; set; }

        /// <summary>The middle of the later places: single duels hardly move it.</summary>
        public double Result => Math.Exp(passed.Skip(passed.Count / 3).DefaultIfEmpty(At).Average());

        public void Tell(bool isWon)
        {
            passed.Add(At);
            At += (isWon ? 1 : -1) * FirstStep / Math.Sqrt(passed.Count + 1);
        }
    }
}
