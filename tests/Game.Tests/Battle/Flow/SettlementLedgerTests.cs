/*
 * Checks for four game modes that one fight id is rewarded once, however often its settlement is
 * asked for. Each mode is reduced to a settle call and a lookup in its own record, so one test
 * body serves them all. The constructor sets up game data, saving, items and rewards on top of
 * CampaignGame before any mode settles.
 */
using HammerHatch.Arena;
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Dungeons;
using HammerHatch.Game.Tests.Campaign;
using HammerHatch.Plunder;
using HammerHatch.Rewards;

namespace HammerHatch.Game.Tests.Battle.Flow;

public sealed class SettlementLedgerTests : IDisposable
{
    private const string Id = "fight", NextPattern = "wave_pattern_campaign_001_02";
    private const BattleEndResultType Won = BattleEndResultType.FlawlessVictory;

    private readonly CampaignGame game = new();

    public SettlementLedgerTests()
    {
        GameData.Init();
        Scenes.Create("saver").Add<GameSaver>().Init();
        Scenes.Create("items").Add<ItemSystem>().Init(0, 0, 0);
        Scenes.Create("rewards").Add<RewardSystem>().Init();
    }

    public void Dispose() => game.Dispose();

    /// <summary>Asked for twice at once, and again later: the goods come once, and are in the record before anybody hears of them.</summary>
    [Theory]
    [InlineData("road")]
    [InlineData("errand")]
    [InlineData("theft")]
    [InlineData("arena")]
    public void A_fight_is_paid_once(string mode)
    {
        SceneObject systems = Scenes.Create("modes");
        var (errands, theft, arena) = (systems.Add<DungeonSystem>(), systems.Add<PlunderSystem>(), systems.Add<ArenaSystem>());
        // The road waits for its next level.
        game.Hold(NextPattern);
        game.StandBefore(1, 1);
        LevelData level = CampaignSystem.GetCurrentCampaignLevelData()!;
        (Func<Task> settle, Func<bool> isRecorded) = mode switch
        {
            "road" => ((Func<Task>)(() => game.System.SettleAsync(Id, level, 1, Won, null, null, null)), (Func<bool>)(() => CampaignSystem.userdata.HasSettled(Id))),
            "errand" => (() => errands.SettleAsync(Id, null, AllLevel.dictData!["level_dungeon_001_01"], Won), () => DungeonSystem.userdata.HasSettled(Id)),
            "theft" => (() => theft.SettleAsync(Id, Won), () => PlunderSystem.userdata.HasSettled(Id)),
            _ => (() => arena.SettleAsync(Id, null, Won), () => ArenaSystem.userdata.HasSettled(Id)),
        };
        // Notes for each reward event whether the record already held the id at that moment. The
        // expected [true] proves two things: [true, true] would be a double payment, and [false] a
        // payment ahead of its record.
        List<bool> heard = [];
        ActionControl.ActionTriggered += args =>
        {
            if (args.actionName == RewardSystem.ActionRewardGet) heard.Add(isRecorded());
        };

        // Both calls start before either is awaited. On the road the held pattern keeps settlement
        // waiting, so the second call meets the first in progress. Release lets them finish, and
        // the third call then asks about a fight already settled.
        Task[] both = [settle(), settle()];
        game.Release(NextPattern);
        game.Complete(Task.WhenAll(both));
        game.Complete(settle());
        Assert.Equal([true], heard);
    }
}
