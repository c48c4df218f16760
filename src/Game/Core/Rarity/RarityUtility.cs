namespace HammerHatch.Core;

/// <summary>Order, neighbours and names of rarities.</summary>
public static class RarityUtility
{
    public const Rarity FirstGearRarity = Rarity.Common;
    public const Rarity LastGearRarity = Rarity.Arcane;
    public const int GearRarityCount = 7;

    /// <summary>Whether it is one of the seven rarities; None is not.</summary>
    public static bool IsDefined(Rarity rarity) => rarity is >= FirstGearRarity and <= LastGearRarity;

    /// <summary>0 for Common to 6 for Arcane; -1 for what is no rarity.</summary>
    public static int GetGearIndex(Rarity rarity) => IsDefined(rarity) ? (int)rarity - 1 : -1;

    public static int Compare(Rarity left, Rarity right) => GetGearIndex(left).CompareTo(GetGearIndex(right));

    public static bool TryGetByGearIndex(int index, out Rarity rarity)
    {
        bool known = index is >= 0 and < GearRarityCount;
        rarity = known ? (Rarity)(index + 1) : Rarity.None;
        return known;
    }

    public static bool TryGetNext(Rarity rarity, out Rarity next)
    {
        next = Rarity.None;
        return IsDefined(rarity) && TryGetByGearIndex(GetGearIndex(rarity) + 1, out next);
    }

    public static bool TryGetPrevious(Rarity rarity, out Rarity previous)
    {
        previous = Rarity.None;
        return IsDefined(rarity) && TryGetByGearIndex(GetGearIndex(rarity) - 1, out previous);
    }

    /// <summary>The name that the table row of a rarity must have: "rarity_1_common".</summary>
    public static string GetExpectedAssetName(Rarity rarity) =>
        IsDefined(rarity) ? $"rarity_{(int)rarity}_{rarity.ToString().ToLowerInvariant()}" : "";

    /// <summary>The text key that holds without a table: "rarity:common".</summary>
    public static string GetLocalizationKey(Rarity rarity) => rarity switch
    {
        Rarity.Common => "rarity:common",
        Rarity.Uncommon => "rarity:uncommon",
        Rarity.Rare => "rarity:rare",
        Rarity.Epic => "rarity:epic",
        Rarity.Legendary => "rarity:legendary",
        Rarity.Mythic => "rarity:mythic",
        Rarity.Arcane => "rarity:arcane",
        _ => "",
    };

    /// <summary>The text key of the shown name, from the table where it has one.</summary>
    public static string GetDisplayKey(Rarity rarity) =>
        AllRarity.TryGet(rarity, out RarityData? data) && !string.IsNullOrWhiteSpace(data.displayKey) ? data.displayKey : GetLocalizationKey(rarity);

    /// <summary>One icon serves all rarities; its frame carries the colour.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The value is no rarity.</exception>
    public static string GetIconAssetName(Rarity rarity) =>
        IsDefined(rarity) ? "icon_rarity_conmon" : throw new ArgumentOutOfRangeException(nameof(rarity), rarity, null);
}
