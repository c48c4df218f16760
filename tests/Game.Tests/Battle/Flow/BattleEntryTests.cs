/*
 * Tests the one pending request that BattleEntryService keeps between a mode asking for a battle
 * and the battle taking it. Prepare stores the request, Consume hands it over together with its
 * reservation, and Clear drops it. Reservation counts its cancels, so a test can tell a
 * reservation given back once from one given back twice or not at all.
 */
using HammerHatch.Battle;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>Whatever becomes of a request, what its mode has set aside is either handed on or given back, once.</summary>
public sealed class BattleEntryTests : TestGame
{
    private readonly LevelData level = Stage("level_campaign_001_01"), other = Stage("level_campaign_001_02");

    [Fact]
    public void The_latest_request_counts_and_the_one_before_it_is_given_back()
    {
        var first = new Reservation();
        var second = new Reservation();
        var options = new BattleLaunchOptions();
        Assert.True(BattleEntryService.Prepare(level, BattleEntrySource.Campaign, "first", options, first));
        Assert.True(BattleEntryService.Prepare(level, BattleEntrySource.Dungeon, "second", options, second));
        // Changed after Prepare, yet the consumed request still grants rewards, so later edits by
        // the caller must not reach the stored options.
        options.grantRewards = false;
        Assert.Equal((1, 0), (first.Cancelled, second.Cancelled));
        Assert.Same(level, CacheData.selectedLevelData);

        BattleLaunchRequest request = BattleEntryService.Consume(level);
        Assert.Equal((BattleEntrySource.Dungeon, "second", true), (request.source, request.sourceId, request.options!.grantRewards));
        Assert.Same(second, request.entryReservation);
        // Consume has passed the reservation on to its caller, so Clear must no longer cancel it.
        // The next Consume finds nothing pending and answers with an Unknown source.
        BattleEntryService.Clear();
        Assert.Equal(0, second.Cancelled);
        Assert.Equal(BattleEntrySource.Unknown, BattleEntryService.Consume(level).source);
    }

    [Theory]
    [InlineData("consumed for another level")]
    [InlineData("consumed for none")]
    [InlineData("cleared")]
    [InlineData("refused")]
    [InlineData("entered without a game")]
    public void A_request_that_leads_nowhere_is_given_back(string fate)
    {
        var reservation = new Reservation();
        // These two fates pass the reservation in themselves further down, so nothing is prepared
        // for them here.
        bool isRefused = fate is "refused" or "entered without a game";
        if (!isRefused) BattleEntryService.Prepare(level, BattleEntrySource.Dungeon, null, null, reservation);
        switch (fate)
        {
            case "consumed for another level":
                // The pending request belongs to the first level, so it is given back. The caller
                // still gets a request, built from the level it asked for and without rewards.
                BattleLaunchRequest fallback = BattleEntryService.Consume(other);
                Assert.Equal((other.levelName, false), (fallback.sourceId, fallback.options!.grantRewards));
                break;
            case "consumed for none": Assert.Null(BattleEntryService.Consume(null).levelData); break;
            case "cleared": BattleEntryService.Clear(); break;
            // The refusal itself has to cancel the reservation, because no request remains through
            // which anyone could do it later.
            case "refused": Assert.False(BattleEntryService.Prepare(new LevelData { levelName = "nowhere" }, BattleEntrySource.Dungeon, null, null, reservation)); break;
            default: Assert.False(BattleEntryService.TryEnter(level, BattleEntrySource.Dungeon, null, null, reservation)); break;
        }
        Assert.Equal(1, reservation.Cancelled);
        Assert.Null(BattleEntryService.CurrentRequest);
    }

    private static LevelData Stage(string name) => new() { levelName = name, levelType = LevelType.Campaign, isRuntimeCampaignStage = true };

    private sealed class Reservation : IBattleEntryReservation
    {
        public int Cancelled { get; private set; }

        public bool TryCommit() => true;

        public void Cancel() => Cancelled++;
    }
}
