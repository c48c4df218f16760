/*
 * Plays an arena season on a save in a temporary folder and returns 0 only if the checks held and
 * the log brought no faults. Run makes the folder and hands it to Play, which opens one ArenaGame
 * after another on it with a clock that never goes back, so a later game knows of an earlier one
 * through what was saved. Each game has to be disposed before the next one opens the folder. Say
 * prints a check and gathers the verdict in the static isSound, which Run sets anew.
 */
using System.Globalization;
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Guide;
using HammerHatch.Player;
using HammerHatch.Rewards;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// Three days in a room of the arena: it fills, everybody fights, and the player beats five equal rivals a day as often as he loses. The
/// program is closed every night, and must find the same ladder and pay only once.
/// </summary>
internal static class ArenaSim
{
    private const long Begin = 1_767_636_000; // 2026-01-05 18:00 UTC
    private const int Day = 86400, FightsADay = 5;
    /// <summary>
    /// Places count from 1, so place 5 is read from robots[4]. Show leaves out those that lie
    /// beyond the end of the list.
    /// </summary>
    private static readonly int[] Places = [1, 5, 10, 15, 25, 49];

    /// <summary>
    /// Once false it stays false for the rest of the run, because Say combines into it with &amp;=.
    /// </summary>
    private static bool isSound;

    public static int Run(string[] args)
    {
        using var faults = new LogFaults(mostShown: int.MaxValue);
        int seed = Arguments.Number(args, "--seed", 7);
        string folder = Directory.CreateTempSubdirectory("hammer-hatch-sim-").FullName;
        isSound = true;
        // Play has disposed its games by the time the folder is deleted, even when it ends in an
        // exception.
        try { Play(folder, seed); }
        finally { Directory.Delete(folder, recursive: true); }
        return isSound && faults.Count == 0 ? 0 : 1;
    }

    private static void Play(string folder, int seed)
    {
        var random = new Random(seed);
        string left = "";
        using (var game = new ArenaGame(folder, Begin, seed))
        {
            game.Core.Complete(game.Arena.StartCompetitionAsync());
            Console.WriteLine($"root seed {ArenaSystem.userdata.robotSeed}");
            List<string> counts = [];
            // Seven counts are taken, from 0 to 60 seconds, with six plays of ten seconds between
            // them. The player is in the room too, hence the one taken off here and the one added
            // to RobotCount in the check below.
            for (int second = 0; second <= 60; second += 10)
            {
                counts.Add($"{second} s {game.Arena.GetRoomParticipantCount() - 1}");
                if (second < 60) game.Core.Play(10);
                game.Arena.GetRobots();
            }
            Console.WriteLine("others in the room: " + string.Join(", ", counts));
            Say("everybody is there after a minute", game.Arena.GetRoomParticipantCount() == ArenaRobotScoreboard.RobotCount + 1, "");
            game.Core.Play(60);
            Show("after 2 minutes", game.Arena);
            Fight(game, random, 1);
            left = Ladder(game.Arena);
        }
        // The first round is already fought, so passes 1 and 2 fight the rounds of days 2 and 3,
        // and pass 3 only shows and claims. Whole-number division takes the hours off Begin: pass
        // 1 is at 23:59 of the first date, pass 3 at the very midnight that ends the third.
        for (int day = 1; day <= 3; day++)
        {
            // A minute before midnight UTC, then the same minute once more: nothing may have changed but the program.
            long night = Begin / Day * Day + day * Day - (day < 3 ? 60 : 0);
            using (var game = new ArenaGame(folder, night, seed))
            {
                Show(day < 3 ? $"end of day {day}" : "the end", game.Arena);
                if (day < 3) Fight(game, random, day + 1);
                // Taken after the fights of this pass, so the restart below must bring back their
                // results as well.
                left = Ladder(game.Arena);
            }
            // This game lives until the end of the pass, so the folder is free again before the
            // next pass opens it.
            using var again = new ArenaGame(folder, night, seed);
            Say("the same ladder after a restart", Ladder(again.Arena) == left, "");
            if (day == 3) Claim(again);
        }
        // Four days after Begin is 18:00 on the fifth date, past the claim at the end of the
        // third. A further claim must leave the coins as they are and the arena ready for a new
        // start.
        using var last = new ArenaGame(folder, Begin + 4 * Day, seed);
        int coins = last.Core.Items.GetItemNum(ItemConstant.CURRENCY_COIN);
        last.Core.Complete(last.Arena.ClaimCompetitionAsync());
        Say("nothing more on another day", last.Core.Items.GetItemNum(ItemConstant.CURRENCY_COIN) == coins && last.Arena.GetCompetitionState() == ArenaCompetitionState.ReadyToStart, "");
    }

    private static void Fight(ArenaGame game, Random random, int day)
    {
        int wins = 0;
        for (int i = 0; i < FightsADay; i++)
        {
            bool isWon = random.Next(2) == 0;
            // The middle one of three candidates serves as the equal rival.
            ArenaChallengeOpponent rival = game.Arena.GetChallengeCandidates(3)[1];
            // Day and number make an id that comes once in a run, such as "2:0" for the first
            // fight of the second day.
            game.Core.Complete(game.Arena.SettleAsync($"{day}:{i}", ArenaSystem.CreateChallengeSourceId(rival), isWon ? BattleEndResultType.CloseCallVictory : BattleEndResultType.Defeat));
            if (isWon) wins++;
        }
        Console.WriteLine($"  the player fights {FightsADay} equal rivals, beats {wins} and has {ArenaSystem.userdata.playerScore} points");
    }

    private static void Claim(ArenaGame game)
    {
        game.Arena.TryGetCompetitionRewards(out ArenaData? league, out List<ArenaRewardAmount> rewards);
        // Counted before the claim and in the order of the rewards, so that index i finds the same
        // item again below.
        int[] before = [.. rewards.Select(reward => game.Core.Items.GetItemNum(reward.ItemData.itemName))];
        // Claims twice on purpose, as the gain must be exactly one amount. With 40 coins before
        // and a reward of 100, a count of 140 passes, and 240 after a second payment fails.
        game.Core.Complete(game.Arena.ClaimCompetitionAsync());
        game.Core.Complete(game.Arena.ClaimCompetitionAsync());
        bool isPaidOnce = rewards.Select((reward, i) => game.Core.Items.GetItemNum(reward.ItemData.itemName) - before[i] == reward.Amount).All(paid => paid);
        Say("paid once", isPaidOnce, $"{league?.arenaName}: {string.Join(", ", rewards.Select(reward => $"{reward.Amount} {reward.ItemData.itemName}"))}");
    }

    private static void Show(string when, ArenaSystem arena)
    {
        // The line below reads robots[0], so the room must hold at least one robot by now.
        IReadOnlyList<ArenaRobotEntry> robots = arena.GetRobots();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{when}: {string.Join(", ", Places.Where(place => place <= robots.Count).Select(place => $"place {place} has {robots[place - 1].Score}"))}; first is {robots[0].DisplayName}, robot {robots[0].Index}, opponent seed {robots[0].OpponentSeed}"));
    }

    private static string Ladder(ArenaSystem arena) => string.Join('\n', arena.BuildLeaderboard().Select(row => $"{row.Rank} {row.DisplayName} {row.Score}"));

    private static void Say(string what, bool holds, string details)
    {
        Console.WriteLine($"{(holds ? "  ok  " : "FAULT ")}{what}{(details.Length > 0 ? ": " + details : "")}");
        isSound &= holds;
    }

    /// <summary>The game's core with the systems that the arena needs.</summary>
    private sealed class ArenaGame : IDisposable
    {
        public ArenaGame(string folder, long now, int seed)
        {
            // The account id comes from the seed, so it is the same at each opening within a run.
            Core = new CoreGame(folder, now, () => GameData.userData!.userAccount!.uuid = "sim-" + seed);
            ProfileSystem.userdata.userName = "Wren";
            SceneObject systems = Scenes.Create("systems");
            systems.Add<RedDotSystem>().Init();
            systems.Add<RewardSystem>().Init();
            Arena = systems.Add<ArenaSystem>();
            Arena.Init();
            Core.Play(1);
        }

        public CoreGame Core { get; }

        public ArenaSystem Arena { get; }

        public void Dispose() => Core.Dispose();
    }
}
