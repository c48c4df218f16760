/*
 * Draws gear with the game's own tables and roll code, without starting a game, and tests the
 * counts against the displayed percentages. Run prepares the tables and passes one random
 * generator through the levels in turn; Roll counts the pieces of one level, prints its row and
 * returns how many rarities lie out of bounds. The exit code is 0 only if none do.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Gear;

namespace HammerHatch.Workbench.Sim;

/// <summary>Rolls many pieces at one level of the anvil and compares their rarities with the chances that players are shown.</summary>
internal static class ForgeSim
{
    /// <summary>Standard deviations that chance may stray; beyond that the odds are wrong.</summary>
    private const double Allowed = 4.5;

    public static int Run(string[] args)
    {
        int count = Arguments.Number(args, "--count", 100_000), only = Arguments.Number(args, "--level", 0);
        var random = new Random(Arguments.Number(args, "--seed", 7));
        DataSet tables = GameTables.Read(ContentFolder.Find());
        foreach (string name in new[] { "all_rarity", "all_attribute", "config_gear_formula", "all_battle_gear" })
            tables.All.Single(row => row.Name == name).InitializeRuntime();

        int faults = 0;
        int[] levels = only > 0 ? [only] : [1, 2, 12, 20, 30, 36, 50];
        Console.WriteLine("level  " + string.Join("  ", Enum.GetNames<Rarity>().Skip(1).Select(name => $"{name,18}")) + "   in percent: rolled (shown)");
        foreach (int level in levels) faults += Roll(level, count, random);
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{count} pieces a level, {faults} rarities beyond chance"));
        return faults == 0 ? 0 : 1;
    }

    private static int Roll(int level, int count, Random random)
    {
        var counts = new int[RarityUtility.GearRarityCount];
        var weights = new float[RarityUtility.GearRarityCount];
        for (int i = 0; i < count; i++)
        {
            GearRarityProgression.GetChanceWeights(level, weights);
            // A failed roll ends the level at once: it counts as one fault, and the level's row is
            // not printed.
            if (!ForgeRolls.TryRoll(weights, GearSystem.SupportedForgeGearTypes, AllBattleGear.GetByRarity, random, out _, out Rarity rarity)) return 1;
            counts[RarityUtility.GetGearIndex(rarity)]++;
        }
        float[] shown = GearRarityProgression.GetDisplayPercentages(level);
        int faults = 0;
        Console.Write($"{level,5}  ");
        for (int i = 0; i < counts.Length; i++)
        {
            double chance = shown[i] / 100.0, strayed = Math.Abs(counts[i] - count * chance), deviation = Math.Sqrt(count * chance * (1 - chance));
            // With 100,000 pieces and 1 percent shown, 1000 are expected with a deviation of about
            // 31.5, so 859 to 1141 pass. A chance of 0 or 1 has no spread and tolerates no stray
            // piece; for very rare ones the deviation counts as at least 1, so that a few pieces
            // are no fault.
            bool isWrong = chance is 0 or 1 ? strayed > 0 : strayed > Allowed * Math.Max(1, deviation);
            if (isWrong) faults++;
            Console.Write(string.Create(CultureInfo.InvariantCulture, $"{100.0 * counts[i] / count,9:0.000} ({shown[i],5:0.##}){(isWrong ? "!" : " ")} "));
        }
        Console.WriteLine();
        return faults;
    }
}
