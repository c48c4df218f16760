using HammerHatch.Assets;
using HammerHatch.Engine.Animation;
using HammerHatch.Gear;
using HammerHatch.Play.Tests.Start;
using HammerHatch.Start;

namespace HammerHatch.Play.Tests.DevTools;

public sealed class OtherScenesTests
{
    /// <summary>An editor has a scene without any of the game's managers. Nothing that waits to be saved is lost on the way there.</summary>
    [Fact]
    public void TheWayIntoASceneOfToolsAndBackKeepsWhatThePlayerOwns()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        // The second save within a second waits.
        GameSaver.Instance.RequestSave(new ActionArgs { actionName = "test", isSave = true });
        ItemControl.GainItem(ItemConstant.CURRENCY_COIN, 123);
        GameSaver.Instance.RequestSave(new ActionArgs { actionName = "test", isSave = true });
        int coins = ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN);
        Scenes.Director.Register("bare", static scene => scene.Add("[Tool]"));

        Task gone = GameReloader.RestartAsync("bare");
        game.Run(() => gone.IsCompleted);
        Assert.Equal("bare", Scenes.Active.Name);
        Assert.Equal("[Tool]", Assert.Single(Scenes.Active.Roots).Name);

        game.Through(static () => GameReloader.RestartAsync().Forget());
        Assert.Equal(coins, ItemControl.GetItemNum(ItemConstant.CURRENCY_COIN));
        Assert.DoesNotContain(game.TakeComplaints(), static line => line.Contains("GameReloader", StringComparison.Ordinal));
    }

    /// <summary>The table counts in world units with y up, figures in drawing units with y down.</summary>
    [Fact]
    public void AHelmetSitsWhereItWasMovedTo()
    {
        using PlayedGame game = new PlayedGame().ToHome();
        PuppetFigure Hero() => GamePuppets.Library.Find("hero", [GearSystem.StarterForgeHelmetName])!;
        PuppetFigure before = Hero();
        Assert.Same(before, Hero());

        GearOffsetStore.SetOffset(GearSlot.Helmet, GearSystem.StarterForgeHelmetName, new GearOffset2D(new Vector2(0.5f, 1)));
        Vector2 way = Hero().FromGround("helmet") - before.FromGround("helmet");
        Assert.True(way.X > 10, $"moved by {way}");
        Assert.Equal(2, way.Y / way.X, 3);
        Assert.Equal(before.FromGround("head"), Hero().FromGround("head"));
    }
}
