/*
 * Replays somebody's fights from seeds instead of storing them, so the same arguments give the
 * same score at every call. Evaluate walks through the natural days that the competition touches,
 * and SimulateDay draws a plan for each: perhaps a burst just after joining, then a session spread
 * over some hours. Both hand their fights to Fight, which counts those up to now and keeps the
 * earliest later one as the next. The order of the random draws is part of the result: one draw
 * added, dropped or moved changes scores that players have already seen.
 */
namespace HammerHatch.Arena;

/// <summary>What somebody has reached by his fights up to a moment.</summary>
/// <param name="NextActivityTimestamp">When he fights next, in Unix seconds; 0 for never again.</param>
public readonly record struct ArenaAgentScore(int Score, int CompletedBattles, long NextActivityTimestamp)
{
    /// <summary>
    /// Each salt opens a random stream of its own, so drawing the burst does not shift the draws of
    /// the day's session.
    /// </summary>
    private const int BurstCountSalt = 27137, BurstTimesSalt = 27138;
    private const int SecondsPerMinute = 60, LastMinute = ArenaAgent.MinutesPerDay - 1;

    /// <summary>Lets him fight through the days of a competition.</summary>
    /// <inheritdoc cref="ArenaAgent.Build"/>
    public static ArenaAgentScore Evaluate(
        int rootSeed, int index, ArenaAgentActivity activity, long simulationStartTimestamp, long competitionEndTimestamp, long currentTimestamp, ArenaAgentActivation activation)
    {
        // The default value means no score, no fights and no next fight.
        if (simulationStartTimestamp <= 0 || simulationStartTimestamp >= competitionEndTimestamp || activity == ArenaAgentActivity.Dormant) return default;
        var fights = new Fights
        {
            RootSeed = rootSeed, Index = index, Activation = activation, End = competitionEndTimestamp,
            Now = Math.Clamp(currentTimestamp, simulationStartTimestamp, competitionEndTimestamp),
            ActivityStart = activation.HasJoinTiming ? Math.Max(simulationStartTimestamp, activation.ActiveFromTimestamp) : simulationStartTimestamp,
        };
        // Starts at the midnight before the opening, so a competition of 72 hours opened at noon
        // touches four days. Fights planned before the opening are drawn but not counted.
        long day = ServerTime.GetNaturalDayStartTimestamp(simulationStartTimestamp);
        for (int number = 1; day < competitionEndTimestamp; number++)
        {
            long next = ServerTime.AddNaturalDays(day, 1);
            fights.SimulateDay(activity, number, day, next);
            day = next;
        }
        return new(fights.Score, fights.Count, fights.Next);
    }

    /// <summary>His fights so far. A day has a session with its fights spread over it; who has just come in fights once or twice at once.</summary>
    private sealed class Fights
    {
        public required int RootSeed { get; init; }

        public required int Index { get; init; }

        public required ArenaAgentActivation Activation { get; init; }

        /// <summary>No fight counts up to then.</summary>
        public required long ActivityStart { get; init; }

        public required long Now { get; init; }

        public required long End { get; init; }

        public int Score { get; private set; }

        public int Count { get; private set; }

        public long Next { get; private set; }

        public void SimulateDay(ArenaAgentActivity activity, int number, long day, long nextDay)
        {
            var random = new Random(ArenaAgent.CombineSeed(RootSeed, Index, number));
            // The upper bounds are exclusive: one or two fights, two to four, or four to five.
            int daily = activity switch
            {
                ArenaAgentActivity.Casual => random.Next(1, 3),
                ArenaAgentActivity.Regular => random.Next(2, 5),
                _ => random.Next(4, 6),
            };
            // Minutes after midnight: the session begins between 7:00 and 10:00, 11:00 and 15:00,
            // or 17:00 and 21:00.
            int start = random.Next(0, 3) switch
            {
                0 => random.Next(420, 601),
                1 => random.Next(660, 901),
                _ => random.Next(1020, 1261),
            };
            // The session lasts 180 to 540 minutes but ends by 23:59. From 1200 there are 239
            // minutes left, so it lasts 180 to 239; from 1260 it lasts exactly 179.
            int rest = LastMinute - start, span = random.Next(Math.Min(rest, 180), Math.Min(rest, 540) + 1);
            int burst = DrawBurstCount(day, nextDay, daily);
            if (burst > 0) SimulateJoinBurst(burst, nextDay);

            // The burst is taken out of the day's number and does not add to it.
            int count = daily - burst, previous = start;
            for (int i = 0; i < count; i++)
            {
                // The score is drawn even for a fight that is then left out, so the later fights
                // of the day stay the same whenever he joined.
                int minute = start + Spread(i, count, span) + random.Next(-20, 21), score = DrawBattleScore(random);
                // Keeps the fights in order. Five fights in 180 minutes lie 30 apart, so shifts of
                // +20 and -20 put the first at 50 and the second at 40; the second then moves to
                // 51.
                previous = minute > previous ? Math.Min(minute, LastMinute) : previous + 1;
                long when = day + SecondsPerMinute * (long)previous;
                if (when > ActivityStart && when < End) Fight(when, score);
            }
        }

        private int DrawBurstCount(long day, long nextDay, int daily)
        {
            // Only the day in which his keen time begins has a burst.
            if (!Activation.IsEnabled || Activation.ActiveFromTimestamp < day || Activation.ActiveFromTimestamp >= nextDay) return 0;
            var random = new Random(ArenaAgent.CombineSeed(RootSeed, Index, BurstCountSalt));
            // Held to the day's number, so that the session's count cannot fall below zero.
            return Math.Clamp(random.Next(Activation.BurstBattleCountMin, Activation.BurstBattleCountMax + 1), 0, daily);
        }

        private void SimulateJoinBurst(int burst, long nextDay)
        {
            long from = Math.Max(Activation.ActiveFromTimestamp, ActivityStart + 1);
            // The last second allowed lies before both the competition's end and the next
            // midnight.
            long to = Math.Min(Activation.ActiveUntilTimestamp, Math.Min(End, nextDay) - 1);
            if (to < from) return;
            var random = new Random(ArenaAgent.CombineSeed(RootSeed, Index, BurstTimesSalt));
            int length = (int)Math.Max(1, to - from);
            long when = from - 1;
            for (int i = 0; i < burst && when < to; i++)
            {
                // Each fight comes at least a second after the one before and none after the last
                // second allowed; once that is reached, the loop ends, even with fights left over.
                when = Math.Min(to, Math.Max(when + 1, from + Spread(i, burst, length) + random.Next(-4, 5)));
                Fight(when, DrawBattleScore(random));
            }
        }

        private void Fight(long when, int score)
        {
            if (when > Now)
            {
                // The earliest is searched for, because a session fight may come before a burst
                // fight that was handed in sooner.
                if (Next == 0 || when < Next) Next = when;
                return;
            }
            Score += score;
            Count++;
        }

        /// <summary>
        /// Cuts the length into one part more than there are fights, which keeps both ends free:
        /// two fights in 100 fall on 33 and 67.
        /// </summary>
        private static int Spread(int fight, int count, int length) => (int)MathF.Round((fight + 1) / (float)(count + 1) * length, MidpointRounding.ToEven);

        /// <summary>
        /// Of a hundred fights about 20 bring nothing, 25 the weak score, 35 the equal and 20 the
        /// strong one.
        /// </summary>
        private static int DrawBattleScore(Random random) => random.Next(0, 100) switch
        {
            < 20 => 0,
            < 45 => ArenaAgent.WeakVictoryScore,
            < 80 => ArenaAgent.EqualVictoryScore,
            _ => ArenaAgent.StrongVictoryScore,
        };
    }
}
