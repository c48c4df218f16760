/*
 * Fills in what a launch request leaves out and passes it on from overload to overload, until the
 * form that takes both a damage kind and a fallback key does the launch. Requests by name, or with
 * neither name nor row, first look up their row and hand on a template key as fallback; requests
 * by row go on without one unless the caller gives it. No state is kept here. The task may already
 * be complete on return, its result is null where no projectile could be launched, and as a
 * ValueTask it may be awaited only once.
 */
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// The shorter ways to ask for a projectile. Without a damage it carries that of its caster, without an aim it flies where it looks.
public static partial class BulletControl
{
    public static ValueTask<BulletBase?> CreateBulletAsync(UnitBase? caster, Vector3 spawnPosition, Vector2 direction) =>
        CreateBulletAsync(caster, spawnPosition, direction, ResolveTargetPosition(spawnPosition, direction));

    public static ValueTask<BulletBase?> CreateBulletAsync(UnitBase? caster, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(caster, null, spawnPosition, direction, targetPosition);

    /// <summary>
    /// The default template counts only if the default row is missing or has an empty RuntimeKey;
    /// otherwise the row's own key picks the template.
    /// </summary>
    public static ValueTask<BulletBase?> CreateBulletAsync(UnitBase? caster, UnitBase? target, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(ResolveBulletData(DefaultBulletName), caster, target, ResolveCasterDamage(caster), spawnPosition, direction, targetPosition, DefaultPrefabName);

    public static ValueTask<BulletBase?> CreateBulletAsync(string bulletName, UnitBase? caster, Vector3 spawnPosition, Vector2 direction) =>
        CreateBulletAsync(bulletName, caster, spawnPosition, direction, ResolveTargetPosition(spawnPosition, direction));

    public static ValueTask<BulletBase?> CreateBulletAsync(string bulletName, UnitBase? caster, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(bulletName, caster, ResolveCasterDamage(caster), spawnPosition, direction, targetPosition);

    public static ValueTask<BulletBase?> CreateBulletAsync(string bulletName, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction) =>
        CreateBulletAsync(bulletName, caster, damage, spawnPosition, direction, ResolveTargetPosition(spawnPosition, direction));

    /// <summary>
    /// The name serves twice, as row name and as fallback template key. With an unknown name the
    /// shot still launches from a template of that name, but without a row, so its MoveSpeed and
    /// LifeTime are 0 and no time limit ends it.
    /// </summary>
    public static ValueTask<BulletBase?> CreateBulletAsync(
        string bulletName, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(ResolveBulletData(bulletName), caster, null, damage, spawnPosition, direction, targetPosition, bulletName);

    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, Vector3 spawnPosition, Vector2 direction) =>
        CreateBulletAsync(data, caster, spawnPosition, direction, ResolveTargetPosition(spawnPosition, direction));

    /// <summary>
    /// Damage is read from the caster now, so a change to him while the template loads or the shot
    /// flies doesn't alter it.
    /// </summary>
    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(data, caster, ResolveCasterDamage(caster), spawnPosition, direction, targetPosition);

    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction) =>
        CreateBulletAsync(data, caster, damage, spawnPosition, direction, ResolveTargetPosition(spawnPosition, direction));

    public static ValueTask<BulletBase?> CreateBulletAsync(
        BulletData? data, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(data, caster, null, damage, spawnPosition, direction, targetPosition);

    public static ValueTask<BulletBase?> CreateBulletAsync(
        BulletData? data, UnitBase? caster, UnitBase? target, float damage, Vector3 spawnPosition, Vector2 direction, Vector3 targetPosition) =>
        CreateBulletAsync(data, caster, target, damage, spawnPosition, direction, targetPosition, BattleDamageKind.NormalAttack);

    /// <summary>
    /// With a null fallback key, a shot without a row gets DefaultPrefabName.
    /// </summary>
    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, UnitBase? target, float damage, Vector3 spawnPosition,
        Vector2 direction, Vector3 targetPosition, BattleDamageKind damageKind) =>
        CreateBulletAsync(data, caster, target, damage, spawnPosition, direction, targetPosition, damageKind, null);

    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, float damage, Vector3 spawnPosition, Vector2 direction,
        Vector3 targetPosition, BattleDamageKind damageKind) =>
        CreateBulletAsync(data, caster, null, damage, spawnPosition, direction, targetPosition, damageKind);

    /// <summary>
    /// Differs from the overload above that takes a target only in the type of its last argument: a
    /// string picks a template and leaves the damage kind at NormalAttack.
    /// </summary>
    public static ValueTask<BulletBase?> CreateBulletAsync(BulletData? data, UnitBase? caster, UnitBase? target, float damage, Vector3 spawnPosition,
        Vector2 direction, Vector3 targetPosition, string? fallbackKey) =>
        CreateBulletAsync(data, caster, target, damage, spawnPosition, direction, targetPosition, BattleDamageKind.NormalAttack, fallbackKey);

    /// <summary>
    /// Without a caster the shot deals 0 raw damage but is still launched.
    /// </summary>
    private static float ResolveCasterDamage(UnitBase? caster) => caster?.Damage ?? 0;

    /// <summary>
    /// Direction isn't normalized here, so its length sets how far away the aim lies: (3, 4) from
    /// the origin aims 5 units off, and a zero direction aims at the spawn point itself. This
    /// matters to motions that steer by TargetPosition, such as the boomerang's way out.
    /// </summary>
    private static Vector3 ResolveTargetPosition(Vector3 spawnPosition, Vector2 direction) => spawnPosition + new Vector3(direction, 0);
}
