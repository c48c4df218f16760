/*
 * Plays campaign levels in order with a FastGame and reports each battle. Run checks the range of
 * levels and turns the outcome into an exit code. The first Play repeats battles until the last
 * level is completed, with a visit by SensiblePlayer after each one; the second Play fights a
 * single battle and collects its result through BattleResult, which listens for the level's end.
 */
using System.Diagnostics;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Platform;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Sim;

/// <summary>Plays the campaign in the whole game without a window: home, into battle, its result, home again.</summary>
internal static class CampaignSim
{
    /// <summary>Defeats at one level after which a player would have to do something else.</summary>
    private const int MostDefeats = 12;

    public static int Run(string[] args)
    {
        int from = Arguments.Level(Arguments.Text(args, "--from") ?? "1-1"), to = Arguments.Level(Arguments.Text(args, "--to") ?? "1-4");
        if (from < 1 || to < from)
        {
            Console.WriteLine("Levels are written like 1-4, the last not before the first.");
            return 2;
        }

        using var game = new FastGame(Arguments.Number(args, "--seed", 7));
        bool isThere = Play(game, from, to);
        Console.WriteLine($"{game.Faults} errors in the log");
        // 0 needs both the last level completed and a log without errors. 2, above, is kept for
        // levels that cannot be used.
        return isThere && game.Faults == 0 ? 0 : 1;
    }

    private static bool Play(FastGame game, int from, int to)
    {
        if (!game.RunHome()) return false;
        if (!CampaignSystem.TrySetDebugCurrentLevelNumber(from, out string error))
        {
            Console.WriteLine(error);
            return false;
        }
        for (int defeats = 0; CampaignSystem.GetCompletedLevelCount() < to;)
        {
            // The completed count decides what comes next, so a lost level is tried again. With 2
            // completed, level 3 is fought: if the count stays at 2 that is a defeat, if it
            // reaches 3 the row of defeats starts again from zero.
            int level = CampaignSystem.GetCompletedLevelCount() + 1;
            if (!Play(game, level)) return false;
            defeats = CampaignSystem.GetCompletedLevelCount() < level ? defeats + 1 : 0;
            if (defeats == MostDefeats)
            {
                Console.WriteLine("He does not get any further.");
                return false;
            }
            if (SensiblePlayer.Visit() is { Length: > 0 } news) Console.WriteLine("      " + news);
        }
        return true;
    }

    private static bool Play(FastGame game, int number)
    {
        var result = new BattleResult();
        // Heard only during this battle: subscribed before it starts, so that the end is not
        // missed, and removed afterwards, so that a later battle does not write into this result.
        ActionControl.ActionTriggered += result.Hear;
        long began = Stopwatch.GetTimestamp();
        double start = Time.Now;
        bool hasEnded = game.Fight() && result.End != null;
        ActionControl.ActionTriggered -= result.Hear;
        // Game time against wall time; their quotient below tells how much faster than real time
        // the battle ran.
        double seconds = Time.Now - start, real = Stopwatch.GetElapsedTime(began).TotalSeconds;
        // Levels are numbered through from 1, ten to a chapter: 10 becomes chapter 1, level 10,
        // and 14 becomes chapter 2, level 4.
        string name = LevelUtility.GetChapterLevelLabel((number - 1) / 10 + 1, (number - 1) % 10 + 1);
        Console.WriteLine(FormattableString.Invariant(
            $"{name,-5} {(hasEnded ? result.End!.Result.ToString() : "no result"),-9} {seconds,6:0.0} s   wave {result.End?.CurrentWave}/{result.End?.TotalWaves}   hero {result.Health,-8} {seconds / real,5:0} times real time"));
        if (hasEnded && CampaignSystem.userdata.lastSettlementReceipt?.rewards is { } rewards)
            Console.WriteLine("      " + string.Join(", ", rewards.Select(reward => FormattableString.Invariant($"{reward!.num} {reward.itemName}"))));
        return hasEnded;
    }

    private sealed class BattleResult
    {
        public CampaignLevelEvent? End { get; private set; }

        /// <summary>The hero's when the battle was decided.</summary>
        public string Health { get; private set; } = "";

        /// <summary>
        /// Health is read inside the event, while the hero is still at hand. A context of another
        /// type leaves End null, which Play reports as no result.
        /// </summary>
        public void Hear(ActionArgs action)
        {
            if (action.actionName != CampaignLevelSession.LevelEndAction) return;
            End = action.context as CampaignLevelEvent;
            if (BattleUnitControl.PlayerUnit is { } hero) Health = FormattableString.Invariant($"{hero.CurrentHealth:0}/{hero.MaxHealth:0}");
        }
    }
}
