/*
 * Drives battles through BattleEntryService and steps the game frame by frame until a state holds,
 * then checks what the battle took, showed or spawned. Ticket stands in for the thing a mode
 * reserves and notes the calls it receives in order, so the first test can compare its whole fate
 * as one string. The other two enter with development options, one to follow the cover and the
 * counters, one to follow enemy numbers on a rewritten wave pattern. State is read from statics
 * such as BattleData and BattleUnitRegistry, so a BattleGame has to exist first.
 */
using HammerHatch.Battle;
using HammerHatch.Player;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>What a mode sets aside for a battle, through the battle itself.</summary>
public sealed class BattleRunTests
{
    private const string Dungeon = "level_dungeon_001_01";

    /// <summary>
    /// With true, the battle is left as soon as its run context exists and before the fight runs,
    /// so the ticket hears only "cancel" and no battle is counted. With false, the fight runs and
    /// is lost, so it hears "commit" and then "settle Defeat", and one battle is counted.
    /// </summary>
    [Theory]
    [InlineData(false, "commit, settle Defeat")]
    [InlineData(true, "cancel")]
    public void A_battle_takes_its_cost_when_it_begins_and_gives_it_back_when_it_never_does(bool isLeftBefore, string expected)
    {
        using var game = new BattleGame();
        var ticket = new Ticket();
        Assert.True(BattleEntryService.TryEnter(Dungeon, BattleEntrySource.Dungeon, "dungeon_pet", null, ticket));
        if (isLeftBefore)
        {
            game.Game.Run(() => BattleData.runContext != null);
            game.Battle.OnBattleManualQuit();
        }
        else
        {
            game.Game.Run(() => game.Battle.CurrentBattleState == BattleStates.FightRun);
            game.Battle.OnBattleEnd(BattleEndResultType.Defeat);
        }
        game.Game.Run(() => game.IsAtHome);
        Assert.Equal(expected, string.Join(", ", ticket.Fate));
        Assert.Equal(isLeftBefore ? 0 : 1, StatsSystem.BattleCount);
        Assert.Null(BattleData.runContext);
        // A second entry shows that the finished or abandoned run blocks nothing.
        game.Enter();
    }

    [Fact]
    public void The_cover_stays_until_the_battle_stands_and_a_developers_battle_leaves_no_trace()
    {
        using var game = new BattleGame();
        Task cover = TransitControl.OpenTransit(0);
        game.Game.Run(() => cover.IsCompleted);
        BattleLaunchOptions options = BattleLaunchOptions.Development;
        // The cover was opened by the test itself, and the options tell the battle which kind it
        // has to lift.
        options.entryCoverType = BattleEntryCoverType.Transit;
        Assert.True(BattleEntryService.TryEnter(Dungeon, BattleEntrySource.Development, null, options));
        game.Game.Run(() => game.Battle.CurrentWorldState == BattleWorldState.Preparing);
        Assert.True(IsCovered());
        game.Game.Run(() => game.Battle.CurrentBattleState == BattleStates.FightRun);
        Assert.False(IsCovered());
        game.Battle.OnBattleEnd();
        game.Game.Run(() => game.IsAtHome);
        // A battle did end here, yet neither the battle count nor the campaign news knows of it.
        Assert.Equal((0, 0), (StatsSystem.BattleCount, game.News.Count));
        Assert.Empty(game.Game.TakeComplaints());

        static bool IsCovered() => UIMain.Instance.groupOverlay!.At("ui_transit") != null;
    }

    [Fact]
    public void On_a_fixed_battlefield_the_first_enemies_await_the_hero_and_the_rest_follow_as_room_allows()
    {
        using var game = new BattleGame();
        WavePatternData pattern = AllLevel.dictData![Dungeon].wavePattern!;
        pattern.flowMode = EncounterFlowMode.FixedBattlefield;
        pattern.waves = [pattern.waves![0]];
        WavePatternPreSpawnEnemyData kind = pattern.waves[0]!.preSpawnEnemies![0]!;
        pattern.waves[0]!.preSpawnEnemies = [kind];
        pattern.waves[0]!.reinforcements = [new WavePatternReinforcementData { unitData = kind.unitData, count = 2, arrivalTime = 1, interval = 0.5f }];
        // 25 at the start and 2 reinforcements make 27 enemies, while only 20 may stand at once.
        // The 5 left over and the 2 must therefore come in as others die.
        kind.count = 25;
        int most = 0, dead = 0;
        // The camp that changed does not matter, as the enemy count is read anew each time and
        // only its peak is kept.
        void Count(UnitCamp camp) => most = Math.Max(most, BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy));
        BattleUnitRegistry.AliveCountChanged += Count;
        Assert.True(BattleEntryService.TryEnter(Dungeon, BattleEntrySource.Development, null, BattleLaunchOptions.Development));
        game.Game.Run(() => game.Battle.CurrentBattleState == BattleStates.FightRun);
        Assert.Equal(20, BattleUnitRegistry.GetAliveCount(UnitCamp.Enemy));

        // The champion rises after the first 20 are counted, or kills could spoil that number.
        Champion.Rise().OnBattleUnitKilled += (_, _) => dead++;
        game.Game.Run(() => game.Battle.CurrentBattleState == BattleStates.FightEnd);
        Assert.Equal((27, 20), (dead, most));
        Assert.Empty(game.Game.TakeComplaints());
        // The event is static and would otherwise keep this handler beyond the test.
        BattleUnitRegistry.AliveCountChanged -= Count;
    }

    private sealed class Ticket : IBattleEntryReservation, IBattleOutcomeEntryReservation
    {
        public List<string> Fate { get; } = [];

        public bool TryCommit()
        {
            Fate.Add("commit");
            return true;
        }

        public void Cancel() => Fate.Add("cancel");

        public bool TrySettle(BattleEndResultType result)
        {
            Fate.Add("settle " + result);
            return true;
        }
    }
}
