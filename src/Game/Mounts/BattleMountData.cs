using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Mounts;

/// <summary>One kind of mount.</summary>
public sealed class BattleMountData : DataAsset
{
    /// <summary>Its key: the row's name.</summary>
    public string battleMountName { get; set; } = "";

    /// <summary>Text key of its name.</summary>
    [LocalizationKey(OwnerModuleOnly = true)]
    public string displayKey { get; set; } = "";

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Uses its own bonus per level instead of that of its rarity.</summary>
    public bool overrideBonusRatePerLevel { get; set; }

    /// <summary>What each level adds to hero and pets, as a share.</summary>
    public float bonusRatePerLevel { get; set; }

    /// <summary>Stars at which it is unlocked.</summary>
    public int unlockStar { get; set; }

    /// <summary>Address of the icon.</summary>
    public AssetReference icon { get; set; }

    /// <summary>What it is put together from.</summary>
    public ItemData? shardItem { get; set; }

    /// <summary>Address of its template.</summary>
    public AssetReference battlePrefab { get; set; }

    /// <summary>Draws the rider behind it.</summary>
    public bool renderRiderBehindMount { get; set; }

    /// <summary>What it stirs up while it runs.</summary>
    public VFXData? moveVFX { get; set; }
}

/// <summary>The mounts by name. There are none yet.</summary>
public static class AllBattleMount
{
    public static bool TryGet(string? mountId, [NotNullWhen(true)] out BattleMountData? data)
    {
        data = null;
        return false;
    }
}
