/*
 * Takes and disposes overlapping presentation handles and watches whether the hero's X grows, to
 * show that the newest live handle decides if he may walk. Disposing an older one changes nothing,
 * and a second Dispose of the same handle is harmless.
 */
using HammerHatch.Battle;

namespace HammerHatch.Play.Tests.Battle;

public sealed class BattleStagingTests
{
    [Fact]
    public void The_newest_staging_holds_and_the_hero_walks_on_after_it()
    {
        using var game = new BattleGame();
        BattlePresentationHandle still = Stage(isPaused: true), walking = Stage(isPaused: false);
        Assert.True(Walks());
        still.Dispose();
        Assert.True(BattlePresentationControl.HasActivePresentation);
        // Now the pausing handle is the newer one, so the hero stands still even after the walking
        // one goes.
        still = Stage(isPaused: true);
        walking.Dispose();
        Assert.False(Walks());
        still.Dispose();
        still.Dispose();
        Assert.False(BattlePresentationControl.HasActivePresentation);
        Assert.True(Walks());
        Assert.Null(BattlePresentationControl.Acquire(null));

        bool Walks()
        {
            float from = BattleUnitControl.PlayerUnit!.GroundPosition.X;
            game.Game.Frames(20);
            return BattleUnitControl.PlayerUnit.GroundPosition.X > from;
        }
    }

    private static BattlePresentationHandle Stage(bool isPaused) =>
        BattlePresentationControl.Acquire(new BattlePresentationRequest(" ", Vector3.Zero, 0, 0) { PausePlayerMovement = isPaused })!;
}
