/*
 * Follows a battle through the static BattleData: a level is prepared, a request reserves a
 * session with its ticket, committing the session id starts the battle, and finishing or
 * cancelling ends it. Ticket writes its calls into Log, so a test can read which arrived and in
 * what order. The constructor prepares the level that a request must match, and Dispose clears the
 * shared state.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleDataTests : IDisposable
{
    private readonly LevelData level = new() { levelName = "level_dungeon_001_01", levelType = LevelType.Dungeon };

    public BattleDataTests() => BattleData.PrepareBattleData(level, null, new ResolvedEncounterData());

    public void Dispose() => BattleData.Clear();

    /// <summary>
    /// Serves both reservation interfaces, so one log shows the entry being taken, given back or
    /// settled. With isThere false the commit is still logged, but refused.
    /// </summary>
    private sealed class Ticket(bool isThere = true) : IBattleEntryReservation, IBattleOutcomeEntryReservation
    {
        public string Log { get; private set; } = "";

        public bool TryCommit()
        {
            Log += "commit ";
            return isThere;
        }

        public void Cancel() => Log += "cancel ";

        public bool TrySettle(BattleEndResultType result)
        {
            Log += result;
            return true;
        }
    }

    private BattleLaunchRequest Request(Ticket ticket, BattleEntrySource source = BattleEntrySource.Dungeon) =>
        new() { levelData = level, source = source, options = BattleLaunchOptions.Standard, entryReservation = ticket };

    [Fact]
    public void ATicketIsTakenWithTheStartAndNeverGivenBack()
    {
        var ticket = new Ticket();
        Assert.True(BattleData.TryReservePreparedBattleSession(Request(ticket), out string id));
        Assert.Matches("^[0-9a-f]{32}$", id);
        BattleRunContext run = BattleData.runContext!;
        // Settling before the commit is refused without reaching the ticket, as the final log
        // holds no result ahead of "commit".
        Assert.False(run.TrySettleEntry(BattleEndResultType.Defeat));
        Assert.False(BattleData.CommitPreparedBattle("other"));
        // The right id works once. The repeat returns false and must not commit the ticket again.
        Assert.True(BattleData.CommitPreparedBattle(id));
        Assert.False(BattleData.CommitPreparedBattle(id));

        // A running battle is not displaced: the late request is refused and its ticket given back
        // at once, while the first run goes on.
        var late = new Ticket();
        Assert.False(BattleData.TryReservePreparedBattleSession(Request(late), out _));
        Assert.Equal("cancel ", late.Log);
        Assert.True(run.TrySettleEntry(BattleEndResultType.Defeat));
        // The ticket is already taken and settled, so finishing must not add a cancel to its log.
        // The level data outlives the run.
        BattleData.FinishBattle();
        Assert.Equal("commit Defeat", ticket.Log);
        Assert.False(BattleData.isBattleRunning);
        Assert.Same(level, BattleData.currentLevelData);
    }

    /// <summary>Whoever drops a reserved battle gives its ticket back.</summary>
    [Fact]
    public void ABattleThatDoesNotStartGivesItsTicketBack()
    {
        (string Name, Action Drop)[] ends =
        [
            ("another one", () => BattleData.TryReservePreparedBattleSession(Request(new Ticket()), out _)),
            ("cancelled", BattleData.CancelPreparedBattleSession),
            ("finished", BattleData.FinishBattle),
            ("another level", () => BattleData.PrepareBattleData(level, null, null)),
        ];
        foreach ((string name, Action drop) in ends)
        {
            var ticket = new Ticket();
            BattleData.TryReservePreparedBattleSession(Request(ticket), out _);
            drop();
            Assert.Equal((name, "cancel "), (name, ticket.Log));
            // The ticket has already been given back, so a further cancel must not reach it a
            // second time. After "another one" this call drops the newer session instead.
            BattleData.CancelPreparedBattleSession();
            Assert.Equal((name, "cancel "), (name, ticket.Log));
        }

        // The prepared level is level_dungeon_001_01, so a request for level_dungeon_001_02 is
        // refused with an empty id, yet its ticket is still given back.
        var wrong = new Ticket();
        BattleLaunchRequest request = Request(wrong);
        request.levelData = new LevelData { levelName = "level_dungeon_001_02" };
        Assert.False(BattleData.TryReservePreparedBattleSession(request, out string id));
        Assert.Equal(("", "cancel "), (id, wrong.Log));
    }

    [Fact]
    public void ARefusedTicketKeepsTheBattleFromStarting()
    {
        // The id is valid here. It is the ticket's own TryCommit that says no, and that alone must
        // keep the battle from running.
        BattleData.TryReservePreparedBattleSession(Request(new Ticket(isThere: false)), out string id);
        Assert.False(BattleData.CommitPreparedBattle(id));
        Assert.False(BattleData.isBattleRunning);
    }

    [Fact]
    public void OnlyBattlesThatCostOrGiveSomethingCount()
    {
        Assert.False(BattleData.ShouldCountTowardBattleStats(null));
        // The source and the options can each rule a battle out: Development does so even with
        // standard options, and Campaign does not help when the options are for development or
        // missing.
        Assert.False(BattleData.ShouldCountTowardBattleStats(Request(new Ticket(), BattleEntrySource.Development)));
        BattleLaunchRequest free = Request(new Ticket(), BattleEntrySource.Campaign);
        Assert.True(BattleData.ShouldCountTowardBattleStats(free));
        free.options = BattleLaunchOptions.Development;
        Assert.False(BattleData.ShouldCountTowardBattleStats(free));
        free.options = null;
        Assert.False(BattleData.ShouldCountTowardBattleStats(free));
    }

    [Fact]
    public void ProgressionIsHeldInItsLimits()
    {
        // Level 0 is raised to 1 and the health multiplier of -1 to 0, while 2 passes unchanged.
        // The values land in the encounter that the constructor prepared.
        BattleData.ApplyEncounterProgression(new BattleEncounterProgressionSnapshot { enemyUnitLevel = 0, enemyHealthMultiplier = -1, enemyDamageMultiplier = 2 });
        ResolvedEncounterData encounter = BattleData.currentEncounter!;
        Assert.Equal((1, 0f, 2f), (encounter.unitLevel, encounter.progressionHealthMultiplier, encounter.progressionDamageMultiplier));
    }
}
