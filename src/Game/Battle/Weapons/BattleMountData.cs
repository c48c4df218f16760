using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle.Weapons;

/// <summary>One kind of mount.</summary>
public sealed class BattleMountData : DataAsset
{
    /// <summary>Its key: the row's name.</summary>
    public string battleMountName { get; set; } = "";

    /// <summary>Address of its template.</summary>
    public AssetReference battlePrefab { get; set; }

    /// <summary>What it stirs up while it runs.</summary>
    public VFXData? moveVFX { get; set; }
}

/// <summary>The mounts by name. There are none yet.</summary>
public static partial class AllBattleMount
{
    public static bool TryGet(string? mountId, [NotNullWhen(true)] out BattleMountData? data)
    {
        data = null;
        return false;
    }
}
