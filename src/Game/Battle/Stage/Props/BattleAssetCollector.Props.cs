/*
 * Hands the spawn effect of each row in AllBattleProp.dictData to CollectVFX, labelled with the
 * prop's name; a null table adds nothing.
 */
using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>This part: the effects with which things appear.</summary>
public static partial class BattleAssetCollector
{
    static partial void CollectProps(BattleAssetManifest manifest)
    {
        foreach (BattlePropData prop in AllBattleProp.dictData?.Values ?? Enumerable.Empty<BattlePropData>()) CollectVFX(manifest, prop.spawnVFX, "Battle prop " + prop.propName + " Spawn VFX");
    }
}
