/*
 * Turns a request for an enemy into a unit on the battlefield. The public spawn methods only fill
 * in defaults and lead to SpawnAsync, which waits for a permit from BattleEnemySpawnQueue, chooses
 * a position, has BattleUnitControl create the unit and gives the permit back. Clear must run
 * between battles: it raises spawnSessionVersion, by which calls that began earlier notice that
 * their battle is over.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Brings enemies into the battle, one a call; many calls may run at once. A call ends with null where the battle is over before
/// its enemy stands.
/// </summary>
public static class BattleSpawnerControl
{
    /// <summary>The enemy that comes where nobody says which.</summary>
    public const string DefaultEnemyPrefabName = BattleUnitControl.DefaultCommonUnitName;

    private static int enemySerial, spawnSessionVersion;

    public static Task<UnitBase?> SpawnInitialEnemyAsync(CancellationToken cancellation = default) =>
        SpawnEnemyFromRightAsync(DefaultEnemyPrefabName, cancellation);

    /// <summary>
    /// The data is looked up at once, before any waiting. If none is found, the name itself is used
    /// to create the enemy.
    /// </summary>
    public static Task<UnitBase?> SpawnEnemyFromRightAsync(string prefabName, CancellationToken cancellation = default) =>
        SpawnAsync(ResolveUnitData(prefabName), prefabName, null, WaveSpawnPlacement.DefaultEntry, Vector2.Zero, cancellation);

    /// <summary>
    /// Passes no name to fall back on, so null data ends in a logged error and null.
    /// </summary>
    public static Task<UnitBase?> SpawnEnemyFromRightAsync(UnitData? unitData, CancellationToken cancellation = default) =>
        SpawnAsync(unitData, "", null, WaveSpawnPlacement.DefaultEntry, Vector2.Zero, cancellation);

    /// <param name="spawnReferenceLocalPosition">The place ahead of which it appears, instead of the hero's.</param>
    public static Task<UnitBase?> SpawnEnemyFromRightAsync(UnitData? unitData, Vector2 spawnReferenceLocalPosition, CancellationToken cancellation = default) =>
        SpawnAsync(unitData, "", spawnReferenceLocalPosition, WaveSpawnPlacement.DefaultEntry, Vector2.Zero, cancellation);

    /// <summary>
    /// Without a reference place the hero's is used, read when the permit has come and not when the
    /// call is made.
    /// </summary>
    public static Task<UnitBase?> SpawnEnemyAsync(
        UnitData? unitData, WaveSpawnPlacement placement, Vector2 customOffset, CancellationToken cancellation = default) =>
        SpawnAsync(unitData, "", null, placement, customOffset, cancellation);

    /// <inheritdoc cref="SpawnEnemyFromRightAsync(UnitData?, Vector2, CancellationToken)"/>
    public static Task<UnitBase?> SpawnEnemyAsync(
        UnitData? unitData, Vector2 spawnReferenceLocalPosition, WaveSpawnPlacement placement, Vector2 customOffset, CancellationToken cancellation = default) =>
        SpawnAsync(unitData, "", spawnReferenceLocalPosition, placement, customOffset, cancellation);

    public static UnitData? ResolveUnitData(string? prefabName) => BattleUnitControl.ResolveUnitData(prefabName);

    /// <summary>Ends every spawn that still waits, and numbers enemies afresh.</summary>
    public static void Clear()
    {
        enemySerial = 0;
        // Raised before the queue is cleared, because refused callers may go on at once; a spawn
        // they start then must already count for the new battle.
        spawnSessionVersion++;
        BattleEnemySpawnQueue.Clear();
    }

    /// <summary>The room that an enemy's template takes on the ground; the usual one while the battle has none.</summary>
    public static float ResolvePrefabBodyRadius(UnitData? unitData, string fallbackPrefabName)
    {
        // The radius is needed before the unit exists, so it is read from the prototype of its
        // template.
        string name = string.IsNullOrEmpty(unitData?.unitName) ? fallbackPrefabName : unitData.unitName;
        return GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) && assets.TryGetBattlePrefab(name, out Template? prefab)
            && prefab.Prototype.Find<UnitBase>(includeInactive: true) is { } unit ? unit.BodyRadius : UnitBase.DefaultBodyRadius;
    }

    private static async Task<UnitBase?> SpawnAsync(UnitData? unitData, string fallbackPrefabName, Vector2? spawnReferenceLocalPosition,
        WaveSpawnPlacement placement, Vector2 customOffset, CancellationToken cancellation)
    {
        // Remembered before the wait, to be compared with the current number after it.
        int session = spawnSessionVersion;
        int permit = await BattleEnemySpawnQueue.AcquireAsync(cancellation);
        // Stands outside the try, since a permit that was never given must not be released.
        if (permit == BattleEnemySpawnQueue.NoPermit) return null;
        // From here on the permit is given back on every way out, exceptions included. Until then
        // it holds a place under the limit while the enemy is being made.
        try
        {
            // The battle can end between the granting of the permit and this line, so everything
            // is checked again.
            if (cancellation.IsCancellationRequested || session != spawnSessionVersion || !BattleEnemySpawnQueue.IsCurrent(permit)) return null;
            // An entry from outside is a walk to a target, which a stationary unit cannot make.
            if (placement == WaveSpawnPlacement.OffstageEntry && unitData is { isStationary: true })
            {
                GLog.LogError("=== BattleSpawnerControl: 固定单位不能使用场外入场 unit=" + unitData.unitName + " ===");
                return null;
            }

            float bodyRadius = ResolvePrefabBodyRadius(unitData, fallbackPrefabName);
            Vector3 position = BattleSpawnPositionResolver.ResolveEnemyPosition(bodyRadius, placement, spawnReferenceLocalPosition, customOffset);
            // The first enemy is enemy_000; after enemy_999 comes enemy_1000, as the format only
            // sets the least number of digits.
            string unitId = "enemy_" + enemySerial++.ToString("000", CultureInfo.InvariantCulture);
            if (unitData == null && fallbackPrefabName.Length == 0)
            {
                GLog.LogError("=== BattleSpawnerControl: UnitData 为空，取消生成敌人 ===");
                return null;
            }
            UnitBase? unit = await (unitData != null
                ? BattleUnitControl.CreateEnemyUnit(unitId, unitData, position)
                : BattleUnitControl.CreateEnemyUnit(unitId, fallbackPrefabName, position));
            // The hero's place is read anew here if no reference was given, so the target follows
            // a hero who moved during creation.
            if (unit != null && placement == WaveSpawnPlacement.OffstageEntry
                && BattleSpawnPositionResolver.TryResolveOffstageEntryTargetWorldX(spawnReferenceLocalPosition, customOffset, out float targetWorldX))
                unit.ConfigureBattleEntry(targetWorldX);
            return unit;
        }
        finally { BattleEnemySpawnQueue.Release(permit); }
    }
}
