/*
 * Plays a run of short visits on one save in a temporary folder and checks that each start reads
 * back what the last visit left. Run picks the mode; Play builds a CoreGame for each visit, lets
 * Visit earn and spend items, and compares the texts State makes before and after. State and
 * Counts read the static ItemSystem.userdata, not a game handed to them. The exit code is 0 only
 * if the visits all matched and the log holds no errors.
 */
using System.Text.Json;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// A casual player's items over some weeks: three visits of ten minutes a day, the program closed in between. Each start must find
/// what the last visit left.
/// </summary>
internal static class CoreSim
{
    private const long FirstDay = 1_767_225_600; // 2026-01-01 00:00 UTC
    private const int Day = 86400, VisitMinutes = 10, LongestIdle = 4 * 3600;
    private static readonly int[] VisitHours = [8, 13, 20];

    public static int Run(string[] args)
    {
        using var faults = new LogFaults(mostShown: int.MaxValue);
        int kills = Arguments.Number(args, "--kill", 0);
        int seed = Arguments.Number(args, "--seed", 7);
        if (Arguments.Text(args, KillSim.SaverFlag) is { } folder) return KillSim.SaveUntilKilled(folder);
        if (kills > 0) return KillSim.Run(kills, seed);

        string data = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        try { return Play(data, Arguments.Number(args, "--days", 35), seed, faults); }
        finally { Directory.Delete(data, recursive: true); }
    }

    private static int Play(string folder, int days, int seed, LogFaults faults)
    {
        GameRandom.Seed(seed);
        string left = "";
        int visits = 0, same = 0;
        for (int day = 0; day < days; day++)
        {
            foreach (int hour in VisitHours)
            {
                string found = "";
                // The callback runs inside the constructor, once the save is read but before
                // clock, saver and items start, so found holds the bare save. Day index 1 at 13:00
                // starts at FirstDay + 86,400 + 46,800; the cast makes the sum a long.
                using var game = new CoreGame(folder, FirstDay + (long)day * Day + hour * 3600, () => found = State());
                // The first visit has nothing to compare with and counts as the same.
                if (visits++ == 0 || found == left) same++;
                else Console.WriteLine($"day {day + 1}, {hour}:00 found another state:\n  left  {left}\n  found {found}");
                Visit(game, isFirst: visits == 1);
                // Read while the game still runs; the end of the loop body then disposes it, and
                // the next start must find this state.
                left = State();
            }
            Console.WriteLine($"day {day + 1,3}  {Counts()}");
        }
        Console.WriteLine($"{visits} visits, {same} began where the last one ended, {faults.Count} errors in the log");
        return same == visits && faults.Count == 0 ? 0 : 1;
    }

    private static void Visit(CoreGame game, bool isFirst)
    {
        ItemSystem items = game.Items;
        // One coin for each second away, at most 14,400; the cap comes before the cast, so a long
        // absence cannot overflow int.
        items.GainItem(ItemConstant.CURRENCY_COIN, (int)Math.Min(TimeManager.Instance.secAFK, LongestIdle));
        if (isFirst) items.GainItem(ItemConstant.PASS_PRIVILEGE_MONTHLY_NORMAL, 1);
        for (int minute = 0; minute < VisitMinutes; minute++)
        {
            game.Play(60);
            items.GainItem(ItemConstant.CURRENCY_HAMMER, GameRandom.Source.Next(3));
            items.UseItem(ItemConstant.CURRENCY_HAMMER, 1, () => ActionControl.OnTriggerAction("action_gear_forge_resource_update"));
            items.UseItem(ItemConstant.KEY_DUNGEON_001, 1, () => items.GainItem(ItemConstant.MAT_PET_FOOD, 150));
            items.UseItemBatch(
                [new() { itemName = ItemConstant.CURRENCY_COIN, costNum = 5000 }, new() { itemName = ItemConstant.MAT_PET_FOOD, costNum = 100 }],
                () => items.GainItem(ItemConstant.TOKEN_GACHA, 10));
            ActionControl.OnTriggerAction("action_reward_get");
        }
        // What happens last waits for its save when the window closes.
        items.GainItem(ItemConstant.CURRENCY_GEM, 1);
        ActionControl.OnTriggerAction("action_grow_update");
    }

    /// <summary>
    /// Compared as text, so entries in another order count as a difference too.
    /// </summary>
    private static string State() => JsonSerializer.Serialize(ItemSystem.userdata, SaveJson.Options);

    /// <summary>
    /// Cuts five characters off each key unchecked, so keys must begin with "item_".
    /// </summary>
    private static string Counts() =>
        string.Join("  ", ItemSystem.userdata.userItemDict.Select(item => $"{item.Key["item_".Length..].Replace("currency_", "")} {item.Value}"));
}
