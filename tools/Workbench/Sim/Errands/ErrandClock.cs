using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Idle;

namespace HammerHatch.Workbench.Sim.Errands;

/// <summary>
/// Somebody who moves the clock of his device about and each time takes whatever is there. No day may bring its keys twice, no second its
/// coins, and whoever comes back to the right time has lost nothing.
/// </summary>
internal sealed class ErrandClock(int seed)
{
    private const long Hour = 3600, Day = 24 * Hour, Noon = FastGame.FirstDay + 12 * Hour;
    private const int Full = 14400;

    /// <summary>What the clock says at a start, the keys of each door that lie there, and for how many seconds the fire has burnt.</summary>
    private static readonly (string When, long Now, int Keys, long Fire)[] Starts =
    [
        ("the first time", Noon, 2, Full),
        ("an hour later", Noon + Hour, 0, Hour),
        ("set back by a day", Noon - Day, 0, 0),
        // The game's time waits until the clock has made good what it lacks of a whole day.
        ("set back, an hour later", Noon - Day + Hour, 0, 0),
        ("right again", Noon + Hour + 60, 0, 60),
        ("a moment before midnight", FastGame.FirstDay + Day - 5, 0, Full),
        ("after midnight", FastGame.FirstDay + Day + 5, 2, 10),
        ("before midnight again", FastGame.FirstDay + Day - 1, 0, 0),
        ("after midnight again", FastGame.FirstDay + Day + 65, 0, 60),
        ("a year ahead", Noon + 365 * Day, 2, Full),
        // Twelve hours have passed since the last true claim, of which the fire has paid four.
        ("back from there", Noon + Day, 0, Full),
        // He has used up this day's keys a year ahead.
        ("the next day", Noon + 2 * Day, 0, Full),
        ("the day after", Noon + 3 * Day, 2, Full),
    ];

    /// <returns>How many times something was given twice or lost.</returns>
    public int Run()
    {
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        int faults = 0;
        try
        {
            foreach ((string when, long now, int keys, long fire) in Starts)
            {
                using var game = new FastGame(seed, folder, now);
                if (!game.RunHome()) return faults + 1;
                if (now == Noon)
                {
                    CampaignSystem.userdata.completedLevelCount = 40;
                    AFKSystem.Instance.TryStartAccumulation();
                }
                foreach (DungeonDoor door in RushSystem.Doors)
                {
                    int found = ItemControl.GetItemNum(door.KeyItemName);
                    if (found != keys) faults += Tell($"{when}: {found} keys for {door.FeatureName} instead of {keys}");
                    if (found > 0) ItemControl.TryPay(door.KeyItemName, found);
                }
                int seconds = AFKSystem.Instance.GetSnapshot().elapsedSeconds;
                if (Math.Abs(seconds - fire) > 1) faults += Tell($"{when}: the fire has burnt for {seconds} s instead of {fire}");
                AFKSystem.Instance.ClaimReward(static _ => { });
                Task<bool> save = GameSaver.Instance.SaveNowAsync("sim");
                while (!save.IsCompleted) game.Step();
                faults += game.Faults;
            }
        }
        finally { Directory.Delete(folder, recursive: true); }
        Console.WriteLine($"{Starts.Length} starts with a moved clock: {faults} faults");
        return faults;
    }

    private static int Tell(string fault)
    {
        Console.WriteLine("    " + fault);
        return 1;
    }
}
