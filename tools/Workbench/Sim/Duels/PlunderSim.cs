/*
 * Generates opponents for one player, each twice from its own seed, and counts a failure where the
 * two differ or the strength misses its target. Run then prints the spread by strength tier, lets
 * a DuelRing fight the first of them in the same game, and opens reward boxes. The player's
 * snapshot is taken once, after Come has set him up, and serves for generation and duels alike.
 * Failures and logged errors decide the exit code; the share of won duels is only printed.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Rivals;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>
/// Whom a player of the seventh day meets when he goes out for lunch, how strong they are beside him, and how often he comes home with a box.
/// </summary>
internal static class PlunderSim
{
    /// <summary>How far a strength may lie from the wanted one.</summary>
    private const double Tolerance = 0.01;

    /// <summary>As many are fought.</summary>
    private const int MostDuels = 200;

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), count = Arguments.Number(args, "--count", 1000), failures = 0, won = 0;
        using var faults = new LogFaults();
        using var game = new FastGame(seed);
        CasualPlayer.On(7).Come(game, seed);
        PlunderConfig config = PlunderConfig.Current!;
        BattlePlunderSquadSnapshot player = DuelSquads.OfPlayer("sim", GearSystem.Instance);
        List<PlunderOpponentGenerationResult> met = [];
        for (int i = 0; i < count; i++)
        {
            PlunderOpponentGenerationResult opponent = Make(player, config, seed + i);
            // Added before the check, so opponents that fail it still count in the spread and the
            // duels.
            met.Add(opponent);
            PlunderOpponentGenerationResult again = Make(player, config, seed + i);
            // The tolerance is absolute: a target of 0.90 lets about 0.89 to 0.91 pass.
            bool isSame = Describe(opponent) == Describe(again), isStrongEnough = Math.Abs(Ratio(opponent) - opponent.TargetPowerRatio) <= Tolerance;
            if (isSame && isStrongEnough) continue;
            failures++;
            Console.WriteLine(FormattableString.Invariant($"seed {seed + i}: {(isSame ? "" : "another one the second time; ")}{Ratio(opponent):0.0000} of the player's strength instead of {opponent.TargetPowerRatio:0.0000}"));
        }
        foreach (var kind in met.GroupBy(static one => one.StrengthTier).OrderBy(static kind => kind.Key))
            Console.WriteLine(FormattableString.Invariant($"{kind.Key,-7}{kind.Count(),5}   {kind.Min(Ratio):0.000} to {kind.Max(Ratio):0.000}   ahead by {string.Join(", ", kind.GroupBy(static one => one.AdvantageSlot).OrderBy(static slot => slot.Key).Select(static slot => $"{slot.Key} {slot.Count()}"))}"));

        var ring = new DuelRing(game);
        // With the default count of 1000 the first 200 are fought, in the order of their seeds.
        int duels = Math.Min(count, MostDuels);
        foreach (PlunderOpponentGenerationResult opponent in met.Take(duels))
            if (ring.Fight(new(player, opponent.Squad, BattleConfig.Current!.ResolvedPlunderOpponentSpawnOffset, config.maxBattleDuration), opponent.Seed).Won) won++;
        // Whole-number division rounds down: 125 won of 200 prints 62.
        Console.WriteLine($"{100 * won / duels} of 100 thefts succeed");
        Console.WriteLine("five boxes: " + string.Join(", ", OpenBoxes(config, seed).Select(static reward => $"{reward.Item} {reward.Count}")));
        Console.WriteLine($"{failures} faults, {faults.Count} errors in the log");
        return failures + faults.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Only the seed differs between calls, so two results of one seed can be compared. A seed that
    /// yields nobody throws and ends the run instead of counting as a failure.
    /// </summary>
    private static PlunderOpponentGenerationResult Make(BattlePlunderSquadSnapshot player, PlunderConfig config, int seed)
    {
        BattlePlunderHeroSnapshot hero = player.Hero!;
        return PlunderOpponentGenerator.TryGenerate(seed, GearSystem.Instance, hero.GearSnapshot, hero.GrowthDamage, hero.GrowthHealth, player.Pets, config, out PlunderOpponentGenerationResult? made)
            ? made : throw new InvalidOperationException($"Nobody comes of seed {seed}.");
    }

    /// <summary>
    /// The number of each box goes into its rarity and into its id, as in "sim-7-1" for seed 7, so
    /// no two boxes share an id. Rewards of one name are added up over the boxes: 3 and 4 of an
    /// item become one entry of 7. The query is lazy, so an error is thrown only when the caller
    /// joins the text.
    /// </summary>
    private static IEnumerable<(string Item, int Count)> OpenBoxes(PlunderConfig config, int seed) =>
        Enumerable.Range(1, config.maxRewardChestCount).SelectMany(left =>
                config.TryBuildRewardChestRewards(Plunder.PlunderSystem.GetRewardRarity(left), $"sim-{seed}-{left}", CampaignSystem.HasReachedCampaignLevel, out List<RewardArgs> rewards, out string error)
                    ? rewards : throw new InvalidOperationException(error))
            .GroupBy(static reward => reward.itemName, StringComparer.Ordinal).Select(static kind => (kind.Key, kind.Sum(static reward => reward.num)));

    /// <summary>
    /// Hero, pets and spells are summed on each side before dividing: 300 + 100 + 50 against 500
    /// gives 0.9. The cast to double keeps the fraction even if the powers are whole numbers.
    /// </summary>
    private static double Ratio(PlunderOpponentGenerationResult one) =>
        (double)(one.OpponentHeroPower + one.OpponentPetPower + one.OpponentSpellPower) / (one.LocalHeroPower + one.LocalPetPower + one.LocalSpellPower);

    /// <summary>
    /// Holds what must be the same when a seed is used again. Tier, advantage slot and target ratio
    /// are left out, so a difference in those alone is not reported.
    /// </summary>
    private static string Describe(PlunderOpponentGenerationResult one) =>
        $"{one.GearSummary}; {one.PetSummary}; {one.SpellSummary}; {one.OpponentHeroPower} {one.OpponentPetPower} {one.OpponentSpellPower}";
}
