using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Marks that a battle leaves on the ground. There are some only while a battle's assets are loaded.</summary>
public static class BattleDecalControl
{
    public const string PoolNamePrefix = "battle_decal_";
    public const int PoolMaxInactiveSize = 100;

    private static readonly BattlePoolSet Pools = new(nameof(BattleDecalControl), PoolNamePrefix, BattleAssetUsage.Decal, PoolMaxInactiveSize);

    /// <summary>Makes the marks ahead that the loaded battle's list asks for. False where a required one is missing.</summary>
    public static bool PreparePools() => Pools.Prepare();

    /// <summary>Leaves a mark at a place; null where the battle has none of that kind.</summary>
    public static BattleDecalBase? Create(DecalData? data, Vector3 worldPosition)
    {
        if (data == null || !GameAssetManagerBattle.TryGetInstance(out GameAssetManagerBattle? assets) || !assets.HasActiveSession) return null;
        string key = data.ResolvedPrefabName;
        if (!assets.TryGetBattlePrefab(key, out Template? template) || Pools.Take(key, template, out string? poolName) is not { } made) return null;
        made.Name = key;
        if (made.Get<BattleDecalBase>() is not { } decal)
        {
            GLog.LogError("=== BattleDecalControl: decal prefab missing BattleDecalBase component - " + key + " ===");
            Pools.Reject(made, poolName);
            return null;
        }
        decal.BindPool(poolName);
        decal.Init(data, worldPosition);
        return decal;
    }

    /// <summary>Takes all marks away and gives them up.</summary>
    public static void Clear() => Pools.Clear();

    internal static void Recycle(BattleDecalBase decal, string? poolName) => Pools.Recycle(decal.Object, poolName);
}
