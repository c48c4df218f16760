/*
 * Searches many random crowds for fights that get stuck, one seed after another, each in a world
 * of its own. Run lets Gather draw the hero and his enemies, adds pets unless --alone is given,
 * and has FightOut play until a side is gone or a limit is reached. It returns 0 only if no fight
 * got stuck and the log has no errors. A stuck seed can be played again by itself with --seed and
 * --count 1, if the other arguments stay the same.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim.Battle;

/// <summary>Lets the hero on a mount and three pets with tricks of chance fight crowds of all kinds of enemies, elites and bosses too. Every fight must end.</summary>
internal static class CrowdSim
{
    /// <summary>Seconds without any damage after which a fight counts as stuck.</summary>
    private const double Quiet = 20;

    /// <summary>
    /// Ends fights in which damage goes on but neither side falls, which Quiet alone would let run
    /// for ever.
    /// </summary>
    private const double LongestFight = 600;

    private static readonly string[] Enemies =
    [
        "unit_001_common_01_leaf", "unit_002_common_01_fire", "unit_003_common_01_fire", "unit_004_uncommon_01_leaf", "unit_005_uncommon_01_wind", "unit_006_rare_01_fire",
        "unit_007_rare_01_leaf", "unit_008_rare_01_water", "unit_101_epic_01_leaf", "unit_105_epic_01_wind", "unit_201_legendary_01_leaf", "unit_206_legendary_01_fire",
    ];

    public static int Run(string[] args)
    {
        int first = Arguments.Number(args, "--seed", 1), count = Arguments.Number(args, "--count", 1000), most = Arguments.Number(args, "--enemies", 20), stuck = 0, won = 0;
        double longest = 0, total = 0;
        using var faults = new LogFaults();
        for (int seed = first; seed < first + count; seed++)
        {
            using var world = new BattleWorld(seed);
            var random = new Random(seed);
            // The spread draws the whole crowd before the pets draw from the same generator, so
            // --alone leaves the crowd of a seed unchanged. Gather yields the hero first, which
            // makes him units[0].
            List<UnitBase> units = [.. Gather(random, most).Select(world.Add)];
            if (!args.Contains("--alone")) units.AddRange(world.AddPets(units[0], PetLoadouts.Random(random, damage: 20, health: 540)));
            bool hasEnded = FightOut(world, units, out double seconds);
            longest = Math.Max(longest, seconds);
            // Stuck fights count in the average too, with the seconds they ran.
            total += seconds;
            if (hasEnded && BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) > 0) won++;
            if (hasEnded) continue;
            stuck++;
            Console.WriteLine($"seed {seed} never ends:");
            foreach (UnitBase unit in units.Where(unit => unit.Exists() && !unit.isDead))
                Console.WriteLine(FormattableString.Invariant($"   {unit.RuntimeData!.unitId} at {unit.GroundPosition}, health {unit.CurrentHealth:0}, fights {unit.CurrentBattleTarget?.RuntimeData!.unitId ?? "nobody"}"));
        }
        Console.WriteLine(FormattableString.Invariant($"{count} crowds of up to {most} enemies: {stuck} never end, {won} won, {total / count:0} s on average, {longest:0} s at most, {faults.Count} errors in the log"));
        return stuck == 0 && faults.Count == 0 ? 0 : 1;
    }

    private static IEnumerable<Fighter> Gather(Random random, int most)
    {
        // Draws of 2 and 1 give battle_gear_weapon_c_0002. Adding, removing or moving a draw in
        // this method changes the crowd that belongs to a seed.
        string weapon = $"battle_gear_weapon_{"abcdef"[random.Next(6)]}_000{random.Next(3) + 1}";
        // The upper bound of Next is exclusive, so the one added lets the full number of enemies
        // occur.
        int enemies = random.Next(1, most + 1);
        yield return new("player", UnitCamp.Ally, Vector2.Zero, Damage: 12, Health: 30, Weapon: weapon, Mount: $"mount_{random.Next(10) + 1:000}");
        for (int i = 0; i < enemies; i++)
            yield return new(Enemies[random.Next(Enemies.Length)], UnitCamp.Enemy, new(4 + random.NextSingle() * 4, random.NextSingle() * 2.7f - 1.35f));
    }

    /// <summary>False where nobody is hurt any more although both sides stand.</summary>
    private static bool FightOut(BattleWorld world, List<UnitBase> units, out double seconds)
    {
        double lastHurt = 0;
        // Pets are in the list as well, so damage to anybody on either side starts the quiet time
        // again.
        foreach (UnitBase unit in units) unit.OnBattleDamageReceived += (_, _, _) => lastHurt = Time.Now;
        world.Begin(units[0]);
        // Set again after Begin, so the quiet time runs from the first frame of the fight.
        double start = lastHurt = Time.Now;
        while (BattleUnitRegistry.GetAliveCount(UnitCamp.Ally) > 0 && BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy) > 0 && Time.Now - lastHurt < Quiet && Time.Now - start < LongestFight)
            world.Step();
        seconds = Time.Now - start;
        // A last hit 30 seconds in and none after it ends the loop at about 50 seconds and gives
        // false. Reaching LongestFight gives false as well, however recent the last hit.
        return Time.Now - lastHurt < Quiet && seconds < LongestFight;
    }
}
