/*
 * Plays the arena's competition on a simulated game and clock: filling the room, settling fights,
 * paying the prize and repairing stored records. The constructor creates and initialises the arena
 * system, runs one frame and empties the log, so that the tests start from a settled state. They
 * then call the system, move the clock with Pass, and read the results from the static user record
 * and the item counts. The first test leaves the system aside and drives the room and the
 * scoreboard directly with fixed seeds and times.
 */
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Pets;

namespace HammerHatch.Game.Tests.Arena;

/// <summary>Three days in a room of the arena.</summary>
public sealed class ArenaTests : CompanionGame
{
    private const int Day = 86400;
    private const string Ribbon = ItemConstant.KEY_ARENA, Even = "arena_robot_07_0000002A|3";
    private readonly ArenaSystem arena;

    public ArenaTests()
    {
        arena = Scenes.Create("arena").Add<ArenaSystem>();
        arena.Init();
        Frames(1, 0);
        TakeLog();
    }

    /// <summary>
    /// Read anew on each use, because SetUserData may put another record in place.
    /// </summary>
    private static UserArena Ladder => ArenaSystem.userdata;

    private static long Today => ServerTime.GetNaturalDayStartTimestamp(ServerTime.CurrentTimestamp);

    /// <summary>Players have met them: neither who they are nor how they fight may change.</summary>
    [Fact]
    public void A_room_is_the_same_for_ever()
    {
        const int root = -327162348;
        // The three days count from the midnight 18 hours before begin, so the end comes 54 hours
        // after it.
        const long begin = 1_767_636_000, end = begin - 18 * 3600 + 3 * Day;
        var room = new ArenaRoomControl();
        room.Begin(ArenaRoomConfig.Current, root, begin);
        Assert.Equal(11, room.JoinedRobotCount);
        List<int> newcomers = [];
        // Evaluate tells whether anyone joined since the last call; a false would show up here as
        // 0. The calls move one room forward, so their order matters.
        Assert.Equal([19, 24, 32, 38], ((int[])[10, 20, 30, 40]).Select(second => room.Evaluate(begin + second, newcomers) ? room.JoinedRobotCount : 0));
        Assert.True(room.Evaluate(begin + 60, newcomers));
        Assert.False(room.Evaluate(begin + 61, newcomers));
        // The list gathers across the calls: 49 rivals less the 11 present from the start make 38
        // newcomers.
        Assert.Equal((38, true), (newcomers.Distinct().Count(), room.IsFull));

        int[] ScoresAt(long now)
        {
            List<ArenaRobotEntry> robots = ArenaRobotScoreboard.Build(root, begin, end, now, room.GetAgentActivation);
            return [.. ((int[])[1, 5, 10, 15, 25, 49]).Select(place => robots[place - 1].Score)];
        }
        Assert.Equal([8, 6, 5, 4, 3, 0], ScoresAt(begin + 120));
        Assert.Equal([16, 9, 8, 6, 4, 0], ScoresAt(begin + 6 * 3600));
        Assert.Equal([40, 33, 26, 23, 19, 0], ScoresAt(end));
        // Index is a rival's fixed number in the room, not the place: number 36 wins here.
        ArenaRobotEntry winner = ArenaRobotScoreboard.Build(root, begin, end, end, room.GetAgentActivation)[0];
        Assert.Equal((36, 439417852, "TrueHazel7631"), (winner.Index, winner.OpponentSeed, winner.DisplayName));
    }

    [Fact]
    public void A_seat_is_taken_for_three_days_and_paid_once()
    {
        Complete(arena.StartCompetitionAsync());
        Assert.False(Complete(arena.StartCompetitionAsync()));
        Assert.Equal((Today, Today + 3 * Day), (Ladder.competitionStartTimestamp, Ladder.competitionEndTimestamp));
        Assert.False(Complete(arena.ClaimCompetitionAsync()));
        // The seat runs from midnight, not from the moment it was taken, so three more days surely
        // reach its end.
        Pass(3 * Day);
        Assert.Equal(ArenaCompetitionState.ResultReady, arena.GetCompetitionState());
        Assert.Equal(50, arena.BuildLeaderboard().Count);

        int coins = Items.GetItemNum(ItemConstant.CURRENCY_COIN);
        Assert.True(Complete(arena.ClaimCompetitionAsync()));
        Assert.False(Complete(arena.ClaimCompetitionAsync()));
        // The 900 coins go to a player who has not fought once. The refused second claim must add
        // nothing.
        Assert.Equal(coins + 900, Items.GetItemNum(ItemConstant.CURRENCY_COIN));
        Assert.Equal((ArenaCompetitionState.ReadyToStart, 0L), (Ladder.competitionState, Ladder.competitionEndTimestamp));
    }

    [Fact]
    public void A_fight_counts_once_with_its_stamps()
    {
        int stamps = Items.GetItemNum(Stamp);
        ArenaSettlement won = Complete(arena.SettleAsync("a", "arena_robot_07_0000002A|5", BattleEndResultType.CloseCallVictory));
        ArenaSettlement again = Complete(arena.SettleAsync("a", "arena_robot_07_0000002A|5", BattleEndResultType.CloseCallVictory));
        Complete(arena.SettleAsync("b", Even, BattleEndResultType.Defeat));
        Assert.Equal((5, 4, 0, 0), (won.scoreDelta, won.rewards[0].num, again.scoreDelta, again.rewards.Count));
        // The victory brings 5 points and 4 stamps, its repeat nothing, and the defeat 2 stamps
        // without points: 4 + 2 = 6.
        Assert.Equal((5, stamps + 6), (Ladder.playerScore, Items.GetItemNum(Stamp)));
    }

    [Fact]
    public void Stamps_that_nobody_can_take_wait_and_at_last_the_score_counts_alone()
    {
        Items.GainItem(Stamp, int.MaxValue - Items.GetItemNum(Stamp));
        // With the stamps at int.MaxValue the 4 earned do not fit, so neither score nor battle id
        // is booked yet.
        Assert.Empty(Complete(arena.SettleAsync("full", Even, BattleEndResultType.CloseCallVictory)).rewards);
        Assert.Equal((0, false), (Ladder.playerScore, Ladder.HasSettled("full")));

        Items.UseItem(Stamp, 100, null, null);
        // The id is enough, as the open settlement was kept. With room for 100 it books 3 points
        // and 4 stamps: int.MaxValue - 100 + 4.
        Complete(arena.EnsureSettlementSavedAsync("full"));
        Assert.Equal((3, int.MaxValue - 96), (Ladder.playerScore, Items.GetItemNum(Stamp)));

        Items.GainItem(Stamp, int.MaxValue - Items.GetItemNum(Stamp));
        Complete(arena.SettleAsync("fuller", Even, BattleEndResultType.CloseCallVictory));
        // Still no room at this second attempt: the score rises from 3 to 6, the battle counts as
        // settled and the stamps are given up.
        Complete(arena.EnsureSettlementSavedAsync("fuller"));
        Assert.Equal((6, true, int.MaxValue), (Ladder.playerScore, Ladder.HasSettled("fuller"), Items.GetItemNum(Stamp)));
    }

    /// <summary>
    /// The number after the bar counts if it is 1, 3 or 5. Anything else, a missing bar or null
    /// gives 3.
    /// </summary>
    [Theory]
    [InlineData("a|5", 5)]
    [InlineData("a|1", 1)]
    [InlineData("a|3", 3)]
    [InlineData("a|4", 3)]
    [InlineData("a|x", 3)]
    [InlineData("5", 3)]
    [InlineData(null, 3)]
    public void What_a_fight_brings_stands_in_its_name(string? source, int score) => Assert.Equal(score, ArenaSystem.ResolveVictoryScore(source));

    [Fact]
    public void Three_neighbours_can_be_fought_the_hardest_first()
    {
        Assert.Empty(arena.GetChallengeCandidates(3));
        Complete(arena.StartCompetitionAsync());
        Pass(60);
        // Three come back although nine are asked for.
        List<ArenaChallengeOpponent> three = arena.GetChallengeCandidates(9);
        Assert.Equal([5, 3, 1], three.Select(rival => rival.VictoryScore));
        Assert.Equal(3, three.DistinctBy(rival => rival.Robot.Index).Count());

        Ladder.playerScore = 1000;
        // 1000 points put the player above all rivals, so the hardest neighbour is the leader.
        Assert.Same(arena.GetRobots()[0], arena.GetChallengeCandidates(3)[0].Robot);
        var ribbon = new ArenaSystem.ArenaEntryReservation();
        Items.GainItem(Ribbon, 2);
        int owned = Items.GetItemNum(Ribbon);
        // A reservation pays once: the second commit succeeds too but takes no further ribbon.
        Assert.True(ribbon.TryCommit() && ribbon.TryCommit());
        Assert.Equal(owned - 1, Items.GetItemNum(Ribbon));
    }

    [Fact]
    public void A_clock_that_was_once_ahead_does_not_lock_the_ladder()
    {
        long start = Today + 365 * Day;
        ArenaSystem.SetUserData(new UserArena
        {
            competitionState = ArenaCompetitionState.Active, competitionStartTimestamp = start, competitionEndTimestamp = start + 3 * Day,
            agentSimulationStartTimestamp = start + 23 * 3600, robotSeed = 5, competitionIndex = 1,
        });
        // Init moves a start that lies in the future back to today and keeps the seat, with the
        // room full at once.
        arena.Init();
        Assert.Equal((Today, Today + 3 * Day, 50), (Ladder.competitionStartTimestamp, Ladder.competitionEndTimestamp, arena.GetRoomParticipantCount()));
        Assert.InRange(Ladder.agentSimulationStartTimestamp, Today, ServerTime.CurrentTimestamp);
    }

    [Fact]
    public void A_record_that_makes_no_sense_begins_anew()
    {
        ArenaSystem.SetUserData(new UserArena { competitionState = ArenaCompetitionState.Active, competitionStartTimestamp = 9, competitionEndTimestamp = 9, playerScore = -4, settledBattleIds = [.. Enumerable.Range(0, 40).Select(i => i.ToString())] });
        // SetUserData mends the record without Init: a competition of no length is dropped, the
        // negative score becomes 0 and the 40 battle ids are cut to 32.
        Assert.Equal((ArenaCompetitionState.ReadyToStart, 0L, 0, 32), (Ladder.competitionState, Ladder.competitionStartTimestamp, Ladder.playerScore, Ladder.settledBattleIds!.Count));
    }
}
