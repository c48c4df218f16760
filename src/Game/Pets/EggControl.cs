using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Pets;

/// <summary>One kind of egg.</summary>
public sealed partial class EggData : DataAsset
{
    public string EggId => Name;

    public AssetReference icon { get; set; }

    public Rarity rarity { get; set; } = Rarity.Common;
}

/// <summary>Finds eggs by id. There are none yet.</summary>
public static partial class EggControl
{
    public static bool TryGet(string? eggId, [NotNullWhen(true)] out EggData? egg)
    {
        egg = null;
        return false;
    }
}
