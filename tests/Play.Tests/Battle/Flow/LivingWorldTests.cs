/*
 * Sends overlapping requests to the battle world behind the lobby and checks which one wins, what
 * is built and what is cleared away. PrepareHomePreviewAsync builds or reuses a world for a level,
 * and ClearAsync takes it down. Both need frames to finish, so tests start tasks without awaiting
 * them and let Run step the game until they are done. A new instance serves each test, with its
 * own game.
 */
using HammerHatch.Battle;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Play.Tests.Battle;

/// <summary>The one battle world behind the lobby: who wants what of it, and when it is built anew.</summary>
public sealed class LivingWorldTests : IDisposable
{
    /// <summary>
    /// The game has to be the first field: initialisers run in order, and the levels below can be
    /// read only once it has started.
    /// </summary>
    private readonly BattleGame game = new();
    private readonly LevelData here = CampaignStageRuntime.Current!.LevelData, next = CampaignStageRuntime.Next!.LevelData;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Requests_for_one_level_share_a_world_and_those_for_another_get_their_own()
    {
        Task<bool> first = game.Battle.PrepareHomePreviewAsync(next), second = game.Battle.PrepareHomePreviewAsync(next);
        Run(first, second);
        SceneObject world = BattleSceneContext.Root!.Object;
        // Asks for another level and then for the first one again before either is built. All
        // requests succeed, but the old world is replaced on the way and the last request decides
        // what stands.
        Task<bool> back = game.Battle.PrepareHomePreviewAsync(here), again = game.Battle.PrepareHomePreviewAsync(next);
        Run(back, again);
        Assert.Equal([true, true, true, true], new[] { first, second, back, again }.Select(task => task.Result));
        Assert.False(world.Exists());
        Assert.Same(next, BattleData.currentLevelData);
        Assert.Empty(game.Game.TakeComplaints());
    }

    [Fact]
    public void A_request_that_nobody_wants_any_more_leaves_no_half_built_world()
    {
        bool isWanted = true;
        Task<bool> request = game.Battle.PrepareHomePreviewAsync(next, () => isWanted);
        // The request asks the callback while it works, so it sees this change although it was
        // made after the call.
        isWanted = false;
        Run(request);
        Assert.False(request.Result);
        Assert.Equal(BattleWorldState.Unloaded, game.Battle.CurrentWorldState);
        Assert.False(BattleSceneContext.IsReady);
    }

    [Fact]
    public void A_teardown_during_a_build_is_the_last_word_and_a_second_one_joins_it()
    {
        Task<bool> build = game.Battle.PrepareHomePreviewAsync(next);
        // The teardown comes after the build was asked for, so the build gives false and no world
        // is left.
        Task clear = game.Battle.ClearAsync(), same = game.Battle.ClearAsync();
        Run(build, clear, same);
        Assert.False(build.Result);
        Assert.Equal(BattleWorldState.Unloaded, game.Battle.CurrentWorldState);
        Run(game.Battle.PrepareHomePreviewAsync());
        Assert.True(game.IsAtHome);
        Assert.Empty(game.Game.TakeComplaints());
    }

    [Fact]
    public void The_hero_follows_changes_of_his_gear_in_the_lobby_only()
    {
        UnitBase hero = BattleUnitControl.PlayerUnit!;
        BattleGearRuntimeSnapshot worn = BattleData.gearSnapshot;
        // Five changes in a row must end in a new snapshot for the same hero, not in a new hero.
        for (int i = 0; i < 5; i++) EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, new GearLoadoutChangedArgs { affectsUnitVisual = true });
        game.Game.Run(() => !game.Battle.IsRefreshingHomePreview);
        Assert.NotSame(worn, BattleData.gearSnapshot);
        Assert.Same(hero, BattleUnitControl.PlayerUnit);

        game.Enter();
        worn = BattleData.gearSnapshot;
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, new GearLoadoutChangedArgs { affectsUnitVisual = true });
        // During a fight the same event starts no refresh, and the snapshot the battle began with
        // stays.
        Assert.False(game.Battle.IsRefreshingHomePreview);
        Assert.Same(worn, BattleData.gearSnapshot);
        Assert.Empty(game.Game.TakeComplaints());
    }

    [Fact]
    public void What_one_part_fails_to_clear_does_not_keep_the_others()
    {
        void Fail(UnitCamp camp) => throw new InvalidOperationException("A listener fails.");
        BattleUnitRegistry.AliveCountChanged += Fail;
        Run(game.Battle.ClearAsync());
        // Taken off before the rebuild, or the units coming in would make it throw again.
        BattleUnitRegistry.AliveCountChanged -= Fail;
        Assert.StartsWith("=== BattleCleanupRuntime: BattleUnit 清理失败 ===", Assert.Single(game.Game.TakeComplaints()));
        Assert.Equal(BattleWorldState.Unloaded, game.Battle.CurrentWorldState);
        Run(game.Battle.PrepareHomePreviewAsync());
        Assert.True(game.IsAtHome);
    }

    /// <summary>
    /// A failed task counts as completed too, so its exception shows only where a test reads
    /// Result.
    /// </summary>
    private void Run(params Task[] tasks) => game.Game.Run(() => tasks.All(task => task.IsCompleted));
}
