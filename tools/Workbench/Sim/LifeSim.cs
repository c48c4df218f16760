/*
 * Plays one hero through a first hour and then through as many further days as asked, and turns
 * missed balance aims and errors into the exit code. Run keeps the calendar: it lets hours pass,
 * calls for visits and compares the stages reached with the aims. The nested Life does the
 * playing, in rounds of a fight and a trip home, and waits out the time a person would need around
 * them. Its counts of fights gather in Fight and are cleared by Tell, so Tell has to follow the
 * hour or day it reports.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Player;
using HammerHatch.Workbench.Sim.Errands;

namespace HammerHatch.Workbench.Sim;

/// <summary>
/// A sensible player's first hour and the days after it, measured by the aims of the balance sheet.
/// </summary>
internal static class LifeSim
{
    // The first hour.
    private const int LeastStages = 45, MostStages = 60, MostDefeats = 8, MostTries = 4;

    private const double LongestWait = 4 * 60;

    // The days after it. The road is that of three visits of ten minutes; whoever comes more or less often must only not stand still.
    private const int MostDaysAtOneStage = 3;

    /// <summary>
    /// Counts in both directions: for an aim of 125 stages, 107 to 143 cleared ones pass, and for
    /// 301 it is 256 to 346.
    /// </summary>
    private const float RoadTolerance = 0.15f;

    private static readonly (int Day, int Stage)[] Road = [(7, 125), (30, 301)];

    /// <summary>Seconds from the end of a fight to the first blow of the next, and for each piece that is forged and compared.</summary>
    private const double FirstPause = 19, LaterPause = 13, FirstForging = 4, LaterForging = 2;

    /// <summary>Stages before which somebody explains something new, and how many seconds that takes.</summary>
    private static readonly int[] Explained = [3, 5, 6, 8, 10, 11, 14, 16, 20, 25, 30, 35];

    private const double Explanation = 25;

    /// <summary>19:00, in seconds.</summary>
    private const int Evening = 19 * 3600;

    public static int Run(string[] args)
    {
        int seed = Arguments.Number(args, "--seed", 7), days = Arguments.Number(args, "--days", 1), visits = Arguments.Number(args, "--visits", 3), minutes = Arguments.Number(args, "--minutes", 10);
        // He begins in the evening; the first night already brings new keys.
        using var game = new FastGame(seed, now: FastGame.FirstDay + Evening);
        if (!game.RunHome()) return 1;
        var life = new Life(game, new LifeHelp(seed), isVerbose: Arguments.Text(args, "--verbose") != null);
        // The hour has to be judged before Tell(1), which clears the counts of fights and
        // victories that PlayHour subtracts to get its defeats.
        int missed = life.PlayHour(), still = 0, longestStill = 0;
        life.Tell(1);
        for (int day = 2; day <= days; day++)
        {
            int before = Life.Cleared;
            // With three visits the night takes 16 hours and the two breaks 4 each, 24 in all; the
            // minutes of play come on top. With seven visits nothing is left for the night, and
            // beyond that Rest gets a negative number and does nothing.
            life.Rest(24 - 4 * (visits - 1));
            for (int visit = 0; visit < visits; visit++)
            {
                if (visit > 0) life.Rest(4);
                life.PlayVisit(minutes * 60, isFirst: visit == 0);
            }
            life.Tell(day);
            // The inner assignment keeps the current row of days without a new stage, and one
            // cleared stage sets it back to 0. The outer one keeps the longest such row.
            longestStill = Math.Max(longestStill, still = Life.Cleared == before ? still + 1 : 0);
            foreach ((int aim, int stage) in Road)
            {
                // The road is an aim for three visits a day, so other rhythms are judged by the
                // standstill below alone.
                if (visits != 3 || day != aim || Math.Abs((float)Life.Cleared / stage - 1) <= RoadTolerance) continue;
                missed++;
                Console.WriteLine($"day {day}: should be near {Life.Name(stage)}");
            }
        }
        if (longestStill > MostDaysAtOneStage) missed++;
        Console.WriteLine($"seed {seed}: {missed} aims missed, at most {longestStill} days without a new stage, {game.Faults} errors");
        return missed == 0 && game.Faults == 0 ? 0 : 1;
    }

    private sealed class Life
    {
        private readonly FastGame game;
        private readonly LifeHelp help;
        private readonly ErrandRunner errands;
        private readonly bool isVerbose;
        private readonly Dictionary<int, int> tries = [];
        private double began, seconds, fightSeconds, longest;
        private int fights, won;

        public Life(FastGame game, LifeHelp help, bool isVerbose)
        {
            (this.game, this.help, this.isVerbose) = (game, help, isVerbose);
            errands = new ErrandRunner(game);
            // The length of a fight is taken from the campaign's own start and end actions, on the
            // scaled clock. Fight reads it from the field seconds afterwards, so these handlers
            // must be in place before the first fight.
            ActionControl.ActionTriggered += action =>
            {
                if (action.actionName == CampaignLevelSession.LevelStartAction) began = Time.Now;
                if (action.actionName == CampaignLevelSession.LevelEndAction) seconds = Time.Now - began;
            };
        }

        public static int Cleared => CampaignSystem.GetCompletedLevelCount();

        /// <summary>
        /// Ten stages make a chapter and both numbers begin at 1: stage 10 is 1-10, stage 11 is 2-1
        /// and stage 125 is 13-5.
        /// </summary>
        public static string Name(int stage) => $"{(stage - 1) / 10 + 1}-{(stage - 1) % 10 + 1}";

        /// <returns>How many aims it missed.</returns>
        public int PlayHour()
        {
            // The hour begins with 40 seconds already spent. The limit is looked at between
            // rounds, so the last round may run past it.
            double start = Time.UnscaledNow - 40, lastNews = start, longestWait = 0;
            int losses = 0;
            while (Time.UnscaledNow - start < 3600)
            {
                int stage = Cleared + 1;
                // GoHome stands before the || so that he goes home after a victory too; the other
                // way round, a win would skip the forging. A victory counts as news by itself.
                bool isWon = Fight(FirstPause), isNew = GoHome(FirstForging, out string news) || isWon;
                // The explanation belongs to the stage that comes next: winning stage 2 costs 25
                // seconds because 3 is in the list.
                if (isWon && Explained.Contains(stage + 1)) Wait(Explanation);
                if (isWon && stage == 7) BattleSpeedUtility.SetPreferredSpeed(BattleSpeedType.x2);
                if (isWon && stage == 9) LifeHelp.SitDown();
                if (isWon && stage is 10 or 13 or 19)
                {
                    RunErrands();
                    lastNews = Time.UnscaledNow;
                }
                losses = isWon ? 0 : losses + 1;
                // Two defeats in a row send him off to collect and plunder. That takes 100
                // seconds, or 30 while plunder is locked, and the row then starts anew, so the
                // next break needs two more defeats.
                if (losses == 2)
                {
                    LifeHelp.SitDown();
                    Wait(help.Plunder() + 30);
                    losses = 0;
                }
                if (isVerbose) Console.WriteLine(FormattableString.Invariant($"{(Time.UnscaledNow - start) / 60,5:0.0}  {Name(stage),-5} {(isWon ? "won " : "lost")} {seconds:0} s  {news}"));
                if (!isNew) continue;
                longestWait = Math.Max(longestWait, Time.UnscaledNow - lastNews);
                lastNews = Time.UnscaledNow;
            }
            // Max would throw on an empty collection, but the loop runs at least once and each
            // fight leaves an entry in tries.
            int defeats = fights - won, most = tries.Values.Max();
            Console.WriteLine(FormattableString.Invariant($"first hour: {Cleared} stages, {defeats} defeats, {most} tries at most, {longestWait / 60:0.0} min without anything new"));
            return new[] { Cleared is < LeastStages or > MostStages, defeats > MostDefeats, most > MostTries, longestWait > LongestWait }.Count(isMissed => isMissed);
        }

        /// <summary>Takes what waits, then fights until the time is over or four fights in a row are lost.</summary>
        public void PlayVisit(double room, bool isFirst)
        {
            double end = Time.UnscaledNow + room;
            LifeHelp.SitDown();
            // Errands belong to the first visit of a day because each run also moves LifeHelp's
            // count of days forward, and with it the hero's strength.
            if (isFirst) RunErrands();
            Wait(help.Plunder());
            GoHome(LaterForging, out _);
            for (int losses = 0; Time.UnscaledNow < end && losses < 4;)
            {
                losses = Fight(LaterPause) ? 0 : losses + 1;
                GoHome(LaterForging, out _);
            }
        }

        /// <summary>
        /// LifeHelp counts a day per call, whatever the calendar says: the three runs of a first
        /// hour that gets past stage 19 already multiply damage and health by 1.006.
        /// </summary>
        private void RunErrands()
        {
            double start = Time.UnscaledNow, fights = help.RunErrands(errands);
            // The local fights holds seconds here and hides the field of that name. Fight time is
            // divided by the battle speed, and what has already passed on the unscaled clock is
            // taken off: 120 seconds at speed 2, with 10 gone, leave 50 to wait.
            Wait(fights / BattleSpeedUtility.ResolveSpeed(BattleSpeedSetting.SpeedType) - (Time.UnscaledNow - start));
        }

        public void Rest(int hours)
        {
            for (int i = 0; i < hours; i++) Step(3600);
        }

        public void Tell(int day)
        {
            Console.WriteLine(FormattableString.Invariant($"day {day,2}  {Name(Cleared + 1),-5} {fights,3} fights, {won,3} won, {fightSeconds / Math.Max(1, fights):0} s on average, {longest:0} s at most; anvil {GearSystem.Instance.GetForgeRaritySnapshot().Level}, practice {GrowSystem.userdata.growTurn}-{GrowSystem.userdata.growLevel}, power {PowerSystem.Instance.RefreshPlayerPower(false)}"));
            // These start anew for the next day, while tries runs on through the whole life.
            fights = won = 0;
            fightSeconds = longest = 0;
        }

        /// <param name="pause">Seconds that the player takes for everything around the fight.</param>
        private bool Fight(double pause)
        {
            int before = Cleared;
            double start = Time.UnscaledNow;
            if (!game.Fight(() => help.Strengthen(BattleUnitControl.PlayerUnit!))) throw new InvalidOperationException($"{Name(before + 1)} never ends.");
            // Brings the round to its full length: a fight of 40 seconds at speed 2 with a pause
            // of 19 should take 39, so if 5 have passed, 34 are waited. A negative rest waits for
            // nothing.
            Wait(seconds / BattleSpeedUtility.ResolveSpeed(BattleSpeedSetting.SpeedType) + pause - (Time.UnscaledNow - start));
            // The key is the number of stages cleared before the fight, one less than the stage
            // fought for, so repeated tries at a stage share an entry.
            tries[before] = tries.GetValueOrDefault(before) + 1;
            fights++;
            fightSeconds += seconds;
            longest = Math.Max(longest, seconds);
            // Victory is read from the campaign's progress: a fight that clears no new stage
            // counts as lost.
            if (Cleared == before) return false;
            won++;
            return true;
        }

        /// <summary>Forges with all hammers, practises, and learns tunes.</summary>
        /// <returns>Whether anything got better.</returns>
        private bool GoHome(double forging, out string news)
        {
            int hammers = ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER);
            news = SensiblePlayer.Visit();
            // Hammers used are the difference between both counts: 5 of them at 4 seconds each
            // take 20.
            Wait(forging * (hammers - ItemControl.GetItemNum(ItemConstant.CURRENCY_HAMMER)));
            // The single | lets practice, tunes and breeding all take their turn, where || would
            // stop at the first success. The comma and space in the searched text matter, since
            // "10 better" also contains "0 better".
            return LifeHelp.Practise() | LifeHelp.Learn() | SensibleBreeder.Visit() || (news.Length > 0 && !news.Contains(", 0 better", StringComparison.Ordinal));
        }

        private void Wait(double time)
        {
            // Whole steps of one second, so a fraction is rounded up: 2.3 makes three steps, and
            // zero or less makes none.
            for (; time > 0; time--) Step(1);
        }

        /// <summary>Lets other threads load and write first, so that the same seed gives the same life.</summary>
        private void Step(float time)
        {
            while (ThreadPool.PendingWorkItemCount > 0) Thread.Yield();
            game.Program.Runtime.Step(time, draw: false);
        }
    }
}
