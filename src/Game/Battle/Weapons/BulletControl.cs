using System.Numerics;
using HammerHatch.Battle.Units;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Weapons;

/// <summary>Makes projectiles. None can be made yet, so every request ends with none.</summary>
public static partial class BulletControl
{
    /// <summary>A projectile of the usual kind that carries the damage of its caster.</summary>
    public static Task<SceneObject?> CreateBulletAsync(UnitBase caster, UnitBase? target, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        Task.FromResult<SceneObject?>(null);

    /// <summary>A projectile of a kind, with its own damage.</summary>
    public static Task<SceneObject?> CreateBulletAsync(
        BulletData data, UnitBase caster, UnitBase? target, float damage, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        Task.FromResult<SceneObject?>(null);

    /// <summary>Makes the projectiles of the loaded battle ready.</summary>
    public static bool PreparePools() => true;

    public static void Clear()
    {
    }
}
