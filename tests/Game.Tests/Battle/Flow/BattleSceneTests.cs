/*
 * Tests loading and unloading the battle scene beside the running game, including repeated,
 * stalled, half-built and abandoned loads. LoadAsync returns a task that moves on as frames run,
 * and BattleSceneContext holds the shared root that shows whether the scene is ready.
 */
using HammerHatch.Battle;
using HammerHatch.Engine.World;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleSceneTests : TestGame
{
    [Fact]
    public void The_scene_stands_beside_the_games_own_and_goes_without_a_trace()
    {
        Complete(BattleSceneLoader.LoadAsync(null));
        SceneObject root = BattleSceneContext.Root!.Object;
        Assert.Equal("Layer_Background Layer_Terrain Layer_Unit Layer_BattleDrop Layer_FX", string.Join(' ', root.Children.Select(layer => layer.Name)));
        Assert.NotNull(Camera.Main);
        Assert.True(Bus.Exists());

        // A second load of a ready scene must keep the same root and build no other.
        Complete(BattleSceneLoader.LoadAsync(null));
        Assert.Same(root, BattleSceneContext.Root!.Object);

        Complete(BattleSceneLoader.UnloadAsync());
        Assert.False(BattleSceneContext.IsReady);
        Assert.False(root.Exists());
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void A_scene_without_layers_is_given_up_after_a_while_even_in_a_pause()
    {
        // An empty builder yields no layers, so the load can end only by its time limit. With the
        // time scale at 0, the 15 seconds must run on unscaled time: still waiting after 14
        // one-second frames, failed by 18.
        Scenes.Director.Register(BattleSceneContext.SceneName, _ => { });
        Time.Scale = 0;
        Task load = BattleSceneLoader.LoadAsync(null);
        Frames(14, 1);
        Assert.False(load.IsCompleted);
        Frames(4, 1);
        Assert.Equal("战斗场景初始化超时（15 秒）", Assert.IsType<TimeoutException>(load.Exception!.InnerException).Message);
    }

    [Fact]
    public void A_half_built_scene_is_replaced_and_cannot_take_the_new_layers_with_it()
    {
        Complete(BattleSceneLoader.LoadAsync(null));
        SceneObject old = Scenes.Director.FindFirst<BattleSceneBootstrap>()!.Object;
        // The old scene object outlives the second load, so its late destruction must not clear
        // the context now held by the new scene.
        Scenes.KeepAcrossLoads(old);
        BattleSceneContext.Clear();
        Complete(BattleSceneLoader.LoadAsync(null));
        old.Destroy();
        Frames(1);
        Assert.True(BattleSceneContext.IsReady);
    }

    [Fact]
    public void A_load_that_nobody_wants_any_more_stops()
    {
        bool isWanted = true;
        Task load = BattleSceneLoader.LoadAsync(() => isWanted);
        // The load asks again while it runs, and ends as cancelled, not failed.
        isWanted = false;
        Frames(3);
        Assert.True(load.IsCanceled);
    }
}
