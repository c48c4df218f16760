using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Every projectile of a battle is launched here and comes back here. Where its template is loaded, as always in a battle, a launch
/// ends inside the call and allocates nothing. A projectile that cannot be had is told in the log, and the caller gets null.
/// </summary>
public static partial class BulletControl
{
    /// <summary>The row of shots that name none.</summary>
    public const string DefaultBulletName = "bullet_0001_stone";

    /// <summary>The template of shots that name none.</summary>
    public const string DefaultPrefabName = "bullet_generic";

    public const string PoolNamePrefix = "battle_bullet_";
    public const int PoolMaxInactiveSize = 200;

    private static readonly BattlePoolSet Pools = new(nameof(BulletControl), PoolNamePrefix, BattleAssetUsage.Bullet, PoolMaxInactiveSize);

    /// <summary>Advances with <see cref="Clear"/>: who began before gives up.</summary>
    private static int lifecycleVersion;

    /// <summary>All that is said about one shot.</summary>
    private readonly record struct Shot(BulletData? Data, UnitBase? Caster, UnitBase? Target, float Damage, Vector3 SpawnPosition, Vector2 Direction,
        Vector3 TargetPosition, BattleDamageKind DamageKind, string Key);

    /// <summary>Launches a projectile, which then flies by itself.</summary>
    /// <param name="data">Its kind; null for a bare template.</param>
    /// <param name="target">Whom it is meant for, if anybody.</param>
    /// <param name="direction">Of any length.</param>
    /// <param name="targetPosition">Where it is aimed.</param>
    /// <param name="fallbackKey">The template of a shot without a kind.</param>
    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, UnitBase? target, float damage, Vector3 spawnPosition,
        Vector2 direction, Vector3 targetPosition, BattleDamageKind damageKind, string? fallbackKey)
    {
        if (!BattleCombatLifetime.IsCurrent(BattleCombatLifetime.Version)) return default;
        var shot = new Shot(data, caster, target, damage, spawnPosition, direction, targetPosition, damageKind, ResolveBulletKey(data, fallbackKey));
        return TryGetLoadedPrefab(shot.Key, out Template? template) ? new(Launch(shot, template)) : LoadAndLaunchAsync(shot);
    }

    /// <summary>Makes the projectiles ahead that the loaded battle's list asks for. False where a required one is missing.</summary>
    public static bool PreparePools() => Pools.Prepare();

    /// <summary>Ends all flights and gives up all projectiles.</summary>
    public static void Clear()
    {
        lifecycleVersion++;
        Pools.Clear();
    }

    public static BulletData? ResolveBulletData(string? bulletName) =>
        string.IsNullOrEmpty(bulletName) ? null : AllBullet.dictData.GetValueOrDefault(bulletName);

    public static string ResolveBulletKey(BulletData? data, string? fallbackKey) =>
        data is { RuntimeKey.Length: > 0 } ? data.RuntimeKey : string.IsNullOrEmpty(fallbackKey) ? DefaultPrefabName : fallbackKey;

    internal static void Recycle(BulletBase bullet, string? poolName) => Pools.Recycle(bullet.Object, poolName);

    /// <summary>Whether nothing needs to be loaded: a battle's templates are all there, and what it lacks it never gets.</summary>
    private static bool TryGetLoadedPrefab(string key, out Template? template)
    {
        template = null;
        if (!GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.HasActiveSession) return false;
        assets.TryGetBattlePrefab(key, out template);
        return true;
    }

    private static async ValueTask<BulletBase?> LoadAndLaunchAsync(Shot shot)
    {
        int combat = BattleCombatLifetime.Version, lifecycle = lifecycleVersion;
        Task<Template?> loading = shot.Data is { prefab.IsValid: true } data ? GameAsset.GetPrefabAsync(shot.Key, data.prefab) : GameAsset.GetPrefabAsync(shot.Key);
        Template? template;
        try { template = await loading.WaitAsync(BattleCombatLifetime.Token); }
        catch (OperationCanceledException) { return null; }
        return lifecycle == lifecycleVersion && BattleCombatLifetime.IsCurrent(combat) ? Launch(shot, template) : null;
    }

    private static BulletBase? Launch(in Shot shot, Template? template)
    {
        if (template == null)
        {
            GLog.LogError("=== BulletControl: bullet prefab load failed, key=" + shot.Key + " ===");
            return null;
        }
        SceneObject? made = Pools.Take(shot.Key, template, out string? poolName);
        if (made == null)
        {
            GLog.LogError("=== BulletControl: bullet object create failed, key=" + shot.Key + " ===");
            return null;
        }
        made.Name = shot.Key;
        if (made.Get<BulletBase>() is not { } bullet)
        {
            GLog.LogError("=== BulletControl: bullet prefab missing BulletBase component, key=" + shot.Key + " ===");
            Pools.Reject(made, poolName);
            return null;
        }
        bullet.BindPool(poolName);
        bullet.Init(shot.Data, shot.Caster, shot.Target, shot.Damage, shot.SpawnPosition, shot.Direction, shot.TargetPosition, shot.DamageKind);
        return bullet;
    }
}
