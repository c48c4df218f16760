/*
 * Plays day after day of door fights and watch-fire claims in a simulated game and checks the
 * results against figures kept or worked out here. Run first lets ErrandClock and ErrandEnds go
 * through games of their own, then starts one more, whose save Month carries through all its days.
 * CasualHero sets stage, pets and strength for the day, and ErrandRunner turns keys into fights
 * and sweeps. A mismatch is printed and counted but stops nothing; these counts and the log's
 * errors together decide the exit code.
 */
using HammerHatch.Dungeons;
using HammerHatch.Idle;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>
/// Somebody who comes three times a day, uses both keys of each door and takes what lies at the watch fire. Fights are real ones, by a
/// hero as strong as such a player's on that day. Doors have to rise as the balance sheet says, and everything has to add up.
/// </summary>
internal static class ErrandsSim
{
    private const int Visits = 3, Keys = 2;

    /// <summary>Share by which a door's level may stray from its aim, and of fights that may last too long.</summary>
    private const float Stray = 0.25f, MostLongFights = 0.05f;

    /// <summary>
    /// Seconds of game time between the phases FightStart and FightEnd, as ErrandRunner measures
    /// them.
    /// </summary>
    private const double LongFight = 45;

    /// <summary>Level that each door should have after a day: every key wins one.</summary>
    private static readonly (int Day, int[] Levels)[] Aims = [(1, [3, 3, 3]), (3, [7, 7, 7]), (7, [15, 15, 15]), (14, [29, 29, 29]), (30, [61, 61, 61])];

    /// <summary>
    /// The order is shared: before, expected and gained are matched by index, and the printed
    /// heading names the items in the same sequence.
    /// </summary>
    private static readonly string[] Gains =
        [ItemConstant.MAT_PET_FOOD, ItemConstant.TOKEN_GACHA, ItemConstant.CURRENCY_HAMMER, ItemConstant.CURRENCY_COIN, ItemConstant.TOKEN_SPELL, ItemConstant.CURRENCY_GEM];

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), days = Arguments.Number(args, "--days", 30);
        int faults = new ErrandClock(seed).Run() + new ErrandEnds(seed).Run();
        using var game = new FastGame(seed);
        if (!game.RunHome()) return 1;
        faults += new Month(game).Run(days);
        Console.WriteLine($"{faults} faults, {game.Faults} errors in the log");
        return faults + game.Faults == 0 ? 0 : 1;
    }

    private sealed class Month
    {
        private readonly FastGame game;
        private readonly ErrandRunner errands;
        private readonly int[] fights = new int[RushSystem.Doors.Count], won = new int[RushSystem.Doors.Count];
        private readonly List<(int Door, double Seconds)> lengths = [];
        private int faults;

        public Month(FastGame game)
        {
            this.game = game;
            // Made once for the whole month, because its constructor registers a listener for
            // battle phases.
            errands = new ErrandRunner(game);
        }

        public int Run(int days)
        {
            Console.WriteLine("day   barn smithy school   biscuits, nest tokens, hammers, coins, sheet music, gems of the doors");
            for (int day = 1; day <= days; day++)
            {
                CasualHero hero = CasualHero.On(day);
                LookAround();
                hero.Appear();
                AFKSystem.Instance.TryStartAccumulation();
                LookAround();
                for (int visit = 0; visit < Visits; visit++)
                {
                    // The fire is claimed before RunErrands takes its snapshot, so its coins and
                    // hammers do not count as gains of the doors.
                    SitAtFire();
                    if (visit == 0) RunErrands(day, hero);
                    // Eight steps of an hour: longer than the four hours the fire pays for, so it
                    // is full again at the next visit, and three visits make up the day that
                    // brings new keys.
                    for (int hour = 0; hour < 24 / Visits; hour++) game.Pass(3600);
                }
                // A door may be off by a quarter of its aim, or by one level where that is more:
                // aim 3 allows 2 to 4, aim 15 allows 12 to 18.
                foreach ((int aim, int[] levels) in Aims)
                    for (int door = 0; door < levels.Length && aim == day; door++)
                        if (MathF.Abs(Level(door) - levels[door]) > MathF.Max(1, levels[door] * Stray)) Fault($"day {day}: {RushSystem.Doors[door].FeatureName} is at {Level(door)} instead of {levels[door]}");
            }
            int tooLong = lengths.Count(static fight => fight.Seconds > LongFight);
            // A door without fights ends the loop, as its share would divide by zero and Min would
            // throw.
            for (int i = 0; i < fights.Length && fights[i] > 0; i++)
            {
                double[] own = [.. lengths.Where(fight => fight.Door == i).Select(static fight => fight.Seconds)];
                Console.WriteLine(FormattableString.Invariant($"{RushSystem.Doors[i].FeatureName}: {100 * won[i] / fights[i]} of 100 fights won, {own.Min():0} to {own.Max():0} s, {own.Average():0} on average"));
            }
            if (tooLong > lengths.Count * MostLongFights) Fault("too many fights last too long");
            return faults;
        }

        private static int Level(int door) => DungeonSystem.userdata.GetLevel(RushSystem.Doors[door].FeatureName);

        /// <summary>A few seconds, in which keys and pets come to their place.</summary>
        private void LookAround()
        {
            for (int i = 0; i < 180; i++) game.Step();
        }

        private void SitAtFire()
        {
            int coins = Owned(ItemConstant.CURRENCY_COIN), hammers = Owned(ItemConstant.CURRENCY_HAMMER);
            if (!AFKSystem.Instance.ClaimReward(static _ => { })) Fault("the fire gives nothing");
            if ((Owned(ItemConstant.CURRENCY_COIN) - coins, Owned(ItemConstant.CURRENCY_HAMMER) - hammers) != (14400, 16)) Fault("the fire gives something else than four hours");
        }

        private void RunErrands(int day, CasualHero hero)
        {
            int[] before = [.. Gains.Select(Owned)];
            int[] expected = new int[Gains.Length];
            for (int i = 0; i < RushSystem.Doors.Count; i++)
            {
                DungeonDoor door = RushSystem.Doors[i];
                AllDungeon.TryGet(door.FeatureName, out DungeonData? dungeon);
                if (!door.IsUnlocked) continue;
                if (Owned(door.KeyItemName) != Keys) Fault($"day {day}: {Owned(door.KeyItemName)} keys for {door.FeatureName}");
                // A loss at level 1 keeps the key, so the tries are capped; otherwise a hero too
                // weak for that level could fight on without end.
                for (int tries = 0; Owned(door.KeyItemName) > 0 && tries < 3; tries++)
                {
                    // Strengthen changes the unit on the field, so it is handed over to run once
                    // the fight has begun.
                    ErrandTry errand = errands.Try(door, hero.Strengthen);
                    lengths.Add((i, errand.Seconds));
                    fights[i]++;
                    if (errand.IsWon) won[i]++;
                    // No level was paid, so nothing is expected. Otherwise the amount grows in
                    // whole steps, by integer division: with an offset of -1 and five levels a
                    // step, level 5 adds none (4 / 5) and level 6 adds one (5 / 5).
                    if (errand.PaidLevel == 0) continue;
                    // Know-how becomes practice at once: nobody owns any.
                    foreach (DungeonRewardRule? rule in dungeon!.rewardRules!.Where(static rule => Gains.Contains(rule!.itemName))) expected[Array.IndexOf(Gains, rule!.itemName)] += rule.baseAmount + Math.Max(0, errand.PaidLevel + rule.levelOffset) / rule.levelsPerStep * rule.amountPerStep;
                }
            }
            int[] gained = [.. Gains.Select((item, i) => Owned(item) - before[i])];
            if (!gained.SequenceEqual(expected)) Fault($"day {day}: {string.Join(", ", gained)} instead of {string.Join(", ", expected)}");
            Console.WriteLine($"{day,3} {Level(0),6} {Level(1),6} {Level(2),6}   {string.Join(", ", gained)}");
        }

        private void Fault(string text)
        {
            faults++;
            Console.WriteLine("    " + text);
        }
    }

    private static int Owned(string item) => ItemControl.GetItemNum(item);
}
