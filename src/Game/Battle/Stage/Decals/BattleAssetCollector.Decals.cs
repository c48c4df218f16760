/*
 * Enters the decal prefab of a bullet in the battle's asset manifest.
 */
using HammerHatch.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What projectiles leave behind.
public static partial class BattleAssetCollector
{
    static partial void CollectDecals(BattleAssetManifest manifest, BulletData bulletData, string source, int prewarmCount)
    {
        // Without a missDecal nothing is added; a prewarmCount of 0 becomes 1.
        if (bulletData.missDecal is { } decal)
            manifest.AddPrefab(decal.ResolvedPrefabName, BattleAssetUsage.Decal, true, source, Math.Clamp(prewarmCount, 1, MostBulletPrewarmCount), decal.prefab);
    }
}
