/*
 * Checks which component a Singleton type answers with when there are two, none, or one that has
 * gone. The two nested types show that a missing instance is reported for each type separately,
 * and SingletonPlaySession.Begin starts the session anew.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class SingletonTests : TestGame
{
    private sealed class Keeper : Singleton<Keeper>;

    private sealed class Other : Singleton<Other>;

    [Fact]
    public void TheFirstStaysAndASecondGoesWithItsObject()
    {
        Keeper first = Scenes.Create("first").Add<Keeper>();
        SceneObject second = Scenes.Create("second");
        second.Add<Keeper>();
        Frames(1);

        Assert.Same(first, Keeper.Instance);
        Assert.False(second.Exists());
        Assert.Equal(["=== Singleton: duplicate Keeper detected on second. Destroying duplicate instance. ==="], TakeLog());
    }

    [Fact]
    public void AMissingOneIsToldOnceASession()
    {
        Assert.Null(Keeper.Instance);
        Assert.Null(Keeper.Instance);
        Assert.False(Keeper.TryGetInstance(out _));
        Assert.Null(Other.Instance);
        // Four questions, two messages: one for Keeper, one for Other.
        Assert.Equal(2, TakeLog().Length);

        SingletonPlaySession.Begin();
        Assert.Null(Keeper.Instance);
        Assert.Single(TakeLog());
    }

    [Fact]
    public void AnotherIsFoundWhenTheInstanceIsGone()
    {
        Keeper first = Scenes.Create("first").Add<Keeper>();
        // Created before the session, so that both live side by side.
        SingletonPlaySession.Begin();
        Keeper second = Scenes.Create("second").Add<Keeper>();
        Assert.Same(second, Keeper.Instance);
        // With the newer one destroyed, the next question has to search again and finds the one
        // from before the session.
        second.Object.Destroy();
        Assert.Same(first, Keeper.Instance);
    }

    [Fact]
    public void NobodyGetsItOnceTheProgramQuits()
    {
        Scenes.Create("first").Add<Keeper>();
        Assert.True(Keeper.TryGetInstance(out Keeper? keeper));
        keeper.ProgramQuitting();
        TakeLog();
        // The component still exists, but after the notice of quitting the answer is null, without
        // a message.
        Assert.Null(Keeper.Instance);
        Assert.Empty(TakeLog());
    }
}
