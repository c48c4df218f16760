using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>One kind of pet.</summary>
public sealed class BattlePetData : DataAsset
{
    /// <summary>Pets are no Arcane: that rarity is for what is made by hand.</summary>
    public static readonly IReadOnlyList<Rarity> PetRarityOptions = [Rarity.Common, Rarity.Uncommon, Rarity.Rare, Rarity.Epic, Rarity.Legendary, Rarity.Mythic];

    /// <summary>The name under which saves know it.</summary>
    public string PetId => Name;

    /// <summary>How it fights.</summary>
    public UnitData? unitData { get; set; }

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>Its call when one looks at it.</summary>
    public AudioData? sfxFeature { get; set; }

    /// <summary>Its call when it has grown.</summary>
    public AudioData? sfxHappy { get; set; }

    public AssetReference Icon => unitData?.icon ?? default;

    public bool HasValidRarity => IsValidPetRarity(rarity);

    /// <summary>Whether its unit can follow a hero; one that shoots needs something to shoot.</summary>
    public bool HasValidUnit => unitData != null && IsValidPetUnit(unitData);

    public bool IsValid => HasValidUnit && HasValidRarity;

    public static bool IsValidPetRarity(Rarity rarity) => rarity is >= Rarity.Common and <= Rarity.Mythic;

    /// <summary>Whether a unit may be chosen for a pet; none may.</summary>
    public static bool IsValidPetUnit(UnitData? unit) => unit == null || (unit.CanBeUsedAsPet && (unit.ResolvedAttackType != UnitAttackType.Ranged || unit.bulletData != null));
}
