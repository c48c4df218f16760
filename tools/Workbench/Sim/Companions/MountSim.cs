/*
 * Simulates day after day of collecting mounts with a fixed daily income of stamps. Run sets up a
 * game on a temporary save, then Play alternates between Progress, which unlocks and upgrades, and
 * searches for parts, until the star total equals the number of mounts or nothing leads further.
 * Refuse then uses the same game to check that a search without room is turned down and takes
 * nothing. Each returns its faults, and their sum decides the exit code.
 */
using HammerHatch.Mounts;

namespace HammerHatch.Workbench.Sim.Companions;

/// <summary>
/// Somebody who spends all his stamps every day, until all mounts have come as far as they can: stars and parts must always lead
/// further, and what is refused costs nothing.
/// </summary>
internal static class MountSim
{
    private const long FirstDay = 1_767_225_600; // 2026-01-01 00:00 UTC
    private const int LongestDays = 3000;

    public static int Run(string[] args)
    {
        int stamps = Arguments.Number(args, "--stamps", 260);
        // Seeded before the game is made, so that the same seed and stamps can be compared from
        // run to run.
        GameRandom.Seed(Arguments.Number(args, "--seed", 7));
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        using var log = new LogFaults();
        try
        {
            // Declared inside the try, so the game is disposed before the finally block deletes
            // the folder with its save.
            using var game = new CompanionGame(folder, FirstDay);
            CompanionGame.StandBefore(3, 10);
            int faults = Play(game, stamps);
            // However many errors were logged, they count as one fault; the count is taken before
            // Refuse runs.
            if (log.Count > 0) faults++;
            faults += Refuse(game);
            Console.WriteLine($"{faults} faults");
            return faults == 0 ? 0 : 1;
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    private static int Play(CompanionGame game, int stamps)
    {
        int mounts = AllBattleMount.GetAll().Count;
        for (int day = 0; day < LongestDays; day++)
        {
            game.Core.Items.GainItem(ItemConstant.TOKEN_MOUNT, stamps);
            bool moved = Progress(game, day);
            while (game.Mounts.CanRecruitMount())
            {
                // Commands may be heard only once a frame, so a frame without time passes before
                // each of them.
                game.NextFrame();
                if (!game.Mounts.TryRecruitFragments(out MountRecruitResult? found) || found.gainedShardItems.Values.Sum() != MountSystem.RecruitFragmentCount)
                {
                    Console.WriteLine($"day {day}: a search that was offered finds nothing");
                    return 1;
                }
                moved = true;
                // The parts just found may be enough for a mount, so they are used before the next
                // search is paid for.
                Progress(game, day);
            }
            if (game.Mounts.GetTotalStarCount() == mounts)
            {
                MountGlobalAttributeBonus bonus = game.Mounts.GetGlobalAttributeBonus();
                Console.WriteLine($"day {day}: all {mounts} are at the top and add {bonus.damageRate:0.0%}");
                return 0;
            }
            // A day without movement is fine while there are too few stamps for a search: they are
            // saved for tomorrow. With enough stamps and still no movement, waiting would not
            // help, and the run has failed.
            if (moved || ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT) < MountSystem.RecruitTokenCost) continue;
            Console.WriteLine($"day {day}: stamps lead no further, with {game.Mounts.GetTotalStarCount()} stars");
            return 1;
        }
        Console.WriteLine($"not done after {LongestDays} days");
        return 1;
    }

    /// <summary>Invites and improves whoever can be; whether there was anybody.</summary>
    private static bool Progress(CompanionGame game, int day)
    {
        bool moved = false;
        // The catalog is fetched anew each round, since each success changes who can progress. The
        // loop ends when nobody is found or when a command is refused, which keeps it from trying
        // the same mount forever.
        while (game.Mounts.GetMountCatalog().Find(MountSystem.CanProgressMount) is { } entry)
        {
            game.NextFrame();
            bool isNew = entry.userMount == null;
            if (!(isNew ? game.Mounts.TryUnlockMount(entry.mountData.battleMountName) : game.Mounts.TryUpgradeMount(entry.userMount!.instanceId))) return moved;
            if (isNew) Console.WriteLine($"day {day,3}: {entry.mountData.battleMountName} comes, {entry.mountData.rarity}, with {game.Mounts.GetTotalStarCount()} stars");
            moved = true;
        }
        return moved;
    }

    /// <summary>A search whose parts find no room must leave everything as it was.</summary>
    private static int Refuse(CompanionGame game)
    {
        // A mount that can use parts again, of which the player can hold no more.
        MountEntry last = game.Mounts.GetOwnedMounts()[^1];
        // Written straight into the user's data, past the mount system, which is why the pool is
        // refreshed right after.
        last.userMount.level = 1;
        game.Mounts.RefreshRecruitPool();
        string part = last.mountData.shardItem!.itemName;
        // Fills up to one below int.MaxValue: with 5 parts owned, 2147483641 are added and
        // 2147483646 held. The subtraction also keeps the sum from overflowing.
        game.Core.Items.GainItem(part, int.MaxValue - ItemControl.CountOwned(part) - 1);
        game.Core.Items.GainItem(ItemConstant.TOKEN_MOUNT, MountSystem.RecruitTokenCost);
        // Counted after both gains, so that any difference later comes from the search alone.
        int stamps = ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT), parts = ItemControl.CountOwned(part);
        game.NextFrame();
        bool isRefused = !game.Mounts.TryRecruitFragments(out _);
        bool isWhole = stamps == ItemControl.CountOwned(ItemConstant.TOKEN_MOUNT) && parts == ItemControl.CountOwned(part);
        Console.WriteLine(isRefused && isWhole ? "a refused search costs nothing" : "a search without room was not refused, or cost something");
        return isRefused && isWhole ? 0 : 1;
    }
}
