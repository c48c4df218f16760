using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

/// <summary>A battlefield on which projectiles are launched by hand. The shooter stands at the origin, his middle half a unit higher.</summary>
public class TestRange : TestBattle
{
    public TestRange() => Shooter = Add(UnitCamp.Ally, 0, 0);

    public TestUnit Shooter { get; }

    /// <summary>Launches a projectile at a place, and at a unit if there is one.</summary>
    public T Launch<T>(T motion, BulletData data, Vector2 from, Vector2 aim, UnitBase? target = null, float damage = 10) where T : BulletBase
    {
        Scenes.Create("bullet").Add(motion);
        motion.Init(data, Shooter, target, damage, new Vector3(from, 0), aim - from, new Vector3(aim, 0));
        return motion;
    }

    /// <summary>Runs frames until it is gone.</summary>
    /// <returns>Where it was after each.</returns>
    public List<Vector2> Follow(BulletBase bullet, float frame = 0.01f, int most = 1000)
    {
        List<Vector2> way = [];
        while (bullet.IsAlive && way.Count < most)
        {
            Frames(1, frame);
            way.Add(PlaceOf(bullet));
        }
        return way;
    }

    public static Vector2 PlaceOf(BulletBase bullet) => new(bullet.RootTransform.Position.X, bullet.RootTransform.Position.Y);
}
