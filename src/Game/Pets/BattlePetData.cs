using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>One kind of pet.</summary>
public sealed class BattlePetData : DataAsset
{
    /// <summary>How it fights.</summary>
    public UnitData? unitData { get; set; }

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Its call when one looks at it.</summary>
    public AudioData? sfxFeature { get; set; }

    /// <summary>Its call when it has grown.</summary>
    public AudioData? sfxHappy { get; set; }

    /// <summary>Whether its unit can follow a hero; one that shoots needs something to shoot.</summary>
    public bool HasValidUnit => unitData is { CanBeUsedAsPet: true } && (unitData.ResolvedAttackType != UnitAttackType.Ranged || unitData.bulletData != null);
}
