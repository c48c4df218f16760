using System.Globalization;
using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Player;
using HammerHatch.Stats;
using HammerHatch.Workbench.Sim.Duels;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// What equal power is worth on the road, with each kind of weapon and with pets that bite, that shoot, and both. Where it is worth more with one
/// than with another, whoever changes his weapon or hatches a pet runs through chapters, and others stand still for days.
/// </summary>
internal static class WorthSim
{
    /// <summary>Part by which the best and the worst weapon may lie apart, and the best and the worst company.</summary>
    private const double MostApart = 0.25;

    private const int Seed = 7, PetPlaces = 3;

    private static readonly int[] Days = [7, 30];

    /// <summary>Kinds of company with the number of those who shoot.</summary>
    private static readonly Dictionary<string, int> Companies = new() { ["bite"] = 0, ["mixed"] = 1, ["shoot"] = PetPlaces };

    private static readonly BattleWeaponCategory[] Kinds = Enum.GetValues<BattleWeaponCategory>();

    public static int Run(string[] args)
    {
        int fights = Arguments.Number(args, "--fights", 20);
        if (Arguments.Text(args, "--company") is { } company) return Measure(Arguments.Number(args, "--day", Days[0]), company, fights);

        (int Day, string Company, string Kind, double Worth)[] all = [.. SideBySide.Run(from day in Days from pets in Companies.Keys select new[] { "worth", "--day", $"{day}", "--company", pets, "--fights", $"{fights}" })
            .Select(static line => line.Split(' ')).Select(static words => (int.Parse(words[0], CultureInfo.InvariantCulture), words[1], words[2], double.Parse(words[3], CultureInfo.InvariantCulture)))];
        bool isEven = true;
        foreach (var day in all.GroupBy(static entry => entry.Day))
        {
            double average = day.Average(static entry => entry.Worth);
            Console.WriteLine($"day {day.Key,-4}" + string.Concat(Kinds.Select(static kind => $"{kind,11}")) + "        all");
            foreach (var row in day.GroupBy(static entry => entry.Company)) Console.WriteLine($"  {row.Key,-6}" + Tell(row.Select(static entry => entry.Worth), average));
            Console.WriteLine("  all   " + Tell(day.GroupBy(static entry => entry.Kind).Select(static kind => kind.Average(static entry => entry.Worth)), average));
            isEven &= Judge("weapons", day.GroupBy(static entry => entry.Kind).Select(static kind => kind.Average(static entry => entry.Worth)))
                & Judge("company", day.GroupBy(static entry => entry.Company).Select(static row => row.Average(static entry => entry.Worth)));
        }
        return isEven ? 0 : 1;
    }

    private static string Tell(IEnumerable<double> values, double average) =>
        string.Concat(values.Append(values.Average()).Select(value => FormattableString.Invariant($"{Math.Exp(value - average),11:0.00}")));

    private static bool Judge(string what, IEnumerable<double> values)
    {
        double apart = Math.Exp(values.Max() - values.Min()) - 1;
        Console.WriteLine(FormattableString.Invariant($"  {what}: {apart:0%} apart{(apart <= MostApart ? "" : ", too much")}"));
        return apart <= MostApart;
    }

    /// <summary>Prints a line for each kind of weapon: how strong the enemies are that it beats in half of the fights, for its power.</summary>
    private static int Measure(int day, string company, int fights)
    {
        using var game = new FastGame(Seed);
        CasualPlayer player = CasualPlayer.On(day);
        player.Come(game, Seed);
        player.TakeAlong(PetsWith(Companies[company]));
        int[] stages = [player.Stages - 4, player.Stages, player.Stages + 3];
        foreach (BattleWeaponCategory kind in Kinds)
        {
            CasualPlayer.Take(game, kind);
            double need = stages.Average(stage => RoadSim.FindNeed(game, stage, 0, fights));
            Console.WriteLine(FormattableString.Invariant($"{day} {company} {kind} {-need - Math.Log(PowerSystem.Instance.RefreshPlayerPower(false)):0.0000}"));
        }
        return 0;
    }

    private static IEnumerable<BattlePetData> PetsWith(int shooters)
    {
        ILookup<bool, BattlePetData> pets = AllBattlePet.GetAll().Where(static pet => pet.rarity is Rarity.Common or Rarity.Uncommon).OrderByDescending(static pet => pet.rarity)
            .ToLookup(static pet => pet.unitData!.ResolvedAttackType == UnitAttackType.Ranged);
        return pets[true].Take(shooters).Concat(pets[false].Take(PetPlaces - shooters));
    }
}
