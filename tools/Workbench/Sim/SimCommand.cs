/*
 * Finds a simulation by the first argument, checks the options against its help text and runs it
 * with the remaining arguments. The table is the one place where a name, its options and its entry
 * point meet; the options offered for the whole command are joined from it as well. The
 * simulation's own result becomes the result of the command. A missing or unknown name prints the
 * table and gives 2.
 */
namespace HammerHatch.Workbench.Sim;

/// <summary>Plays a part of the game without a window, as fast as it can. A new simulation is one line in the table.</summary>
internal static class SimCommand
{
    /// <summary>
    /// The help is more than text to read: Run hands it to Arguments.Check as the description of
    /// what may be given. An option that a simulation reads must therefore stand in its help,
    /// spelled alike, and one that is dropped must go from both. Names are compared exactly, with
    /// upper and lower case, and the first match wins, so each needs a name of its own. The order
    /// here is also the order of the printed list.
    /// </summary>
    private static readonly (string Name, string Help, Func<string[], int> Run)[] All =
    [
        ("arena", "[--seed 7] three days in a room of the arena, closed every night, and paid once", ArenaSim.Run),
        ("core", "[--days 35] [--seed 7] a player gains, spends and loses items; --kill 200 ends the program in the middle of saves", CoreSim.Run),
        ("crowds", "[--seed 1] [--count 1000] [--enemies 20] [--alone] random crowds with elites and bosses against a rider with three pets: every fight must end", Battle.CrowdSim.Run),
        ("bout", "[--seed 7] [--pictures FOLDER] the hero against one wakeling, twice", Battle.BattleSim.RunDuel),
        ("duel", "[--seed 7] [--players 16] [--count 4] [--weapons yes] players of a day, a week, two weeks and a month against weak, equal and strong opponents, each kind of weapon against each", Duels.DuelSim.Run),
        ("brawl", "[--seed 7] [--pictures FOLDER] the hero and three friends against twenty wakelings, twice", Battle.BattleSim.RunBrawl),
        ("campaign", "[--from 1-1] [--to 1-4] [--seed 7] plays the campaign as somebody who forges and wears sensibly", CampaignSim.Run),
        ("gauge", "[--seed 7] [--games 5] how much health the first levels cost a newcomer, with and without his first gear", GaugeSim.Run),
        ("life", "[--seed 7] [--days 1] [--visits 3] [--minutes 10] [--player keen] [--verbose yes] the first hour and the days after it, for one who does all that the game shows him and one who only forges and wears: keen, smith", Life.LifeSim.Run),
        ("mounts", "[--stamps 260] [--seed 7] a player spends all his stamps every day until all mounts have come to the top", Companions.MountSim.Run),
        ("names", "[--region Latin] [--from 1] [--count 50] names of made-up players, own and given; without a region, crowds of all", NamesSim.Run),
        ("plunder", "[--count 1000] [--seed 7] whom a player meets when he goes out for lunch, and what he brings home", Duels.PlunderSim.Run),
        ("range", "[--pictures FOLDER] [--only arrow] the hero fires every kind of projectile once and plays every tune; fails where one does not do what it should", Battle.RangeSim.Run),
        ("errands", "[--days 30] [--seed 7] a casual player's errands and watch fire in real fights, with a moved clock and with the power failing in between", Errands.ErrandsSim.Run),
        ("forge", "[--count 100000] [--level 12] [--seed 7] rolls pieces of gear and compares their rarities with the shown chances", ForgeSim.Run),
        ("operations", "[--seed 7] the publisher's build with a stand-in for its native part: advertisements, a purchase, events, a push; then slow, silent and endless servers, a night's sleep, and a store that answers late", OperationsSim.Run),
        ("pets", "[--count 100000] [--seed 7] eggs, pets and farewells with a moved clock, once more with the program ended after each step; then draws against their chances", Companions.PetSim.Run),
        ("road", "[--days 4,9] [--seed 7] [--from 5-1] [--to 18-10] [--fights 12] [--keep FOLDER] [--hero FOLDER] [--part 0] how strong the hero of those days must be for each stage", RoadSim.Run),
        ("shop", "[--days 60] [--seed 7] somebody who looks into the shop three times a day and buys wherever he can; then full bags, wrong clocks and a program that ends too soon", Shop.ShopSim.Run),
        ("strategy", "NODE [--count 1000] [--at 2030-01-05] [--set u_lv_max=25] [--seed 7] what a node of the publisher's strategy serves", StrategySim.Run),
        ("stages", "makes every stage of the campaign with its land, waves and enemies", StagesSim.Run),
        ("taps", "[--minutes 60] [--seed 7] [--progress 0] [--pictures FOLDER] somebody taps at random in the whole game, new or after that many levels; prints what he did before each fault", Taps.TapsSim.Run),
        ("weapons", "[--seed 7] [--games 6] [--kinds abcdef] [--duels 20] the six kinds of weapon at equal power, by chapter and in duels", WeaponsSim.Run),
        ("worth", "[--fights 20] [--company mixed] [--day 7] what equal power is worth on the road after a week and a month, with each kind of weapon and with pets that bite and shoot", WorthSim.Run),
    ];

    /// <summary>Every option of any simulation; which of them one knows, its help says.</summary>
    public static string Options => string.Join(' ', All.Select(simulation => simulation.Help)) + " " + KillSim.SaverFlag;

    /// <summary>
    /// Gives back whatever the simulation answers; the shop and stage simulations, for one, answer
    /// 0 without faults and 1 with them. The 2 for a name not found keeps a mistyped command apart
    /// from a simulation that ran and failed.
    /// </summary>
    public static int Run(string[] args)
    {
        foreach (var simulation in All)
        {
            // Without arguments the name compared is empty, which equals none in the table, so the
            // loop runs through and the list is printed.
            if (simulation.Name != args.FirstOrDefault("")) continue;
            // The saver flag is added for each simulation, though the printed help of a single one
            // does not show it. The check comes before anything is switched or started, so a wrong
            // option leaves nothing half done.
            Arguments.Check(args, simulation.Help + " " + KillSim.SaverFlag);
            // What is loaded or saved is then done in the same frame of each run, however busy the machine: a run repeats to the last blow.
            Worker.IsInline = true;
            // Cuts off the name, so a simulation sees its own arguments from index 0; strategy
            // counts on this, since it takes the first one as its node. The inline switch above
            // must be set before this call, because loading begins inside it, and it is not set
            // back afterwards.
            return simulation.Run(args[1..]);
        }
        // Names are padded to ten characters, the length of "operations"; a longer one would push
        // its help out of line.
        foreach (var simulation in All) Console.WriteLine($"workbench sim {simulation.Name,-10} {simulation.Help}");
        return 2;
    }
}
