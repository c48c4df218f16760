using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Battle.Weapons;

/// <summary>One kind of mount.</summary>
public sealed partial class BattleMountData : DataAsset
{
    /// <summary>Its id everywhere.</summary>
    public string battleMountName { get; set; } = "";

    /// <summary>Address of its template.</summary>
    public AssetReference battlePrefab { get; set; }

    /// <summary>Dust at its feet.</summary>
    public VFXData? moveVFX { get; set; }
}

/// <summary>The mounts by id. There is no table of them yet.</summary>
public static partial class AllBattleMount
{
    public static bool TryGet(string? mountId, [NotNullWhen(true)] out BattleMountData? data)
    {
        data = null;
        return false;
    }
}

/// <summary>A mount in the world. It takes no rider yet.</summary>
public partial class BattleMount : Component
{
    public void Init(BattleMountData data)
    {
    }

    /// <summary>Puts a rider on its back; false where it cannot carry him.</summary>
    public bool BindRider(Transform? target) => false;

    /// <summary>Lets the rider down.</summary>
    /// <param name="resetLocalPose">Puts him where he stood before.</param>
    public void UnbindRider(bool resetLocalPose)
    {
    }

    /// <summary>Shows its name for a moment.</summary>
    public void ShowDebugName(BattleMountData data)
    {
    }
}
