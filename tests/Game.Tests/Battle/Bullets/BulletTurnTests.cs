/*
 * Checks how the handlers on a projectile turn its picture. One test moves a shot for a tenth of a
 * second and reads the world rotation of the child that carries the drawing, then releases the
 * shot; the other drives a BulletAimHandler by hand through Play, LockDirection and Tick.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BulletTurnTests : IDisposable
{
    private readonly TestRange range = new();

    public BulletTurnTests() => range.Stand(range.Shooter);

    public void Dispose() => range.Dispose();

    /// <summary>How the picture stands after a tenth of a second, the drawing itself being turned by 10 degrees.</summary>
    [Theory]
    [InlineData("aim", 1, 1, 45 + 10)]
    [InlineData("aim", -1, 0, 180 + 10)]
    [InlineData("aim offset", 0, -1, -90 + 90 + 10)]
    [InlineData("aim target", 1, 0, 90 + 10)]
    // A wheel rolls with its way, and knows nothing of how it was drawn.
    [InlineData("spin", 1, 0, -36)]
    [InlineData("spin", -1, 0, 180 + 36)]
    public void A_picture_turns_with_its_way(string handler, float x, float y, float degrees)
    {
        var shot = new BulletObjectGeneric();
        SceneObject bullet = Scenes.Create("bullet"), render = bullet.AddChild(BulletOrientationHandler.VisualName);
        render.Transform.LocalRotation = 10;
        bullet.Add<BulletOrientationHandler>(handler switch
        {
            "spin" => new BulletSpinHandler(),
            "aim offset" => new BulletAimHandler { angleOffset = 90 },
            "aim target" => new BulletAimHandler { aimMode = BulletAimMode.Target },
            _ => new BulletAimHandler(),
        });
        bullet.Add(shot);
        // The aim lies far above.
        shot.Init(new BulletData { moveSpeed = 1 }, range.Shooter, 1, Vector3.Zero, new Vector2(x, y), new Vector3(0, 100000, 0));
        // A tenth of a second turns the wheel by 36 degrees, clockwise when it flies right and the
        // other way when it flies left.
        range.Frames(10, 0.01f);
        // The remainder folds full turns away, so 190 and -170 count as equal.
        Assert.Equal(0, MathF.IEEERemainder(degrees - render.Transform.Rotation, 360), 0.01f);
        // A pooled shot is used again, so the drawing must get its own 10 degrees back, or turns
        // would pile up.
        shot.OnPoolRelease();
        Assert.Equal(10, render.Transform.LocalRotation, 0.001f);
    }

    [Fact]
    public void A_locked_aim_stays()
    {
        SceneObject bullet = Scenes.Create("bullet");
        var aim = bullet.Add(new BulletAimHandler());
        aim.Play(Vector2.UnitX);
        aim.LockDirection(Vector2.UnitY);
        // Looking at (-5, 0) would give 180 degrees; the lock keeps 90.
        aim.Tick(0.1f, Vector3.Zero, new Vector3(-5, 0, 0));
        Assert.Equal(90, bullet.Transform.Rotation, 0.001f);
    }
}
