using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>One kind of egg for each element and rarity, with the id that follows from them: "egg_leaf_common".</summary>
public static class EggCategoryUtility
{
    public static readonly IReadOnlyList<UnitElement> SupportedElements = [UnitElement.Leaf, UnitElement.Water, UnitElement.Fire, UnitElement.Wind];

    public static IReadOnlyList<Rarity> SupportedRarities => BattlePetData.PetRarityOptions;

    public static bool IsSupportedElement(UnitElement element) => GetElementId(element).Length > 0;

    public static bool IsSupportedRarity(Rarity rarity) => GetRarityId(rarity).Length > 0;

    /// <summary>"leaf"; "" for what eggs do not have.</summary>
    public static string GetElementId(UnitElement element) => element switch
    {
        UnitElement.Leaf => "leaf",
        UnitElement.Water => "water",
        UnitElement.Fire => "fire",
        UnitElement.Wind => "wind",
        _ => "",
    };

    /// <summary>"common"; "" for what eggs do not have.</summary>
    public static string GetRarityId(Rarity rarity) => rarity switch
    {
        Rarity.Common => "common",
        Rarity.Uncommon => "uncommon",
        Rarity.Rare => "rare",
        Rarity.Epic => "epic",
        Rarity.Legendary => "legendary",
        Rarity.Mythic => "mythic",
        _ => "",
    };

    /// <summary>The id of an egg; "" where there is none.</summary>
    public static string BuildEggId(UnitElement element, Rarity rarity) =>
        IsSupportedElement(element) && IsSupportedRarity(rarity) ? "egg_" + GetElementId(element) + "_" + GetRarityId(rarity) : "";

    /// <summary>The egg whose icon stands for its whole element.</summary>
    public static Rarity GetElementIconSourceRarity(UnitElement element) => element switch
    {
        UnitElement.Leaf => Rarity.Uncommon,
        UnitElement.Water => Rarity.Rare,
        UnitElement.Fire => Rarity.Mythic,
        UnitElement.Wind => Rarity.Legendary,
        _ => Rarity.None,
    };
}

/// <summary>How long eggs of a rarity are kept warm.</summary>
public static class EggHatchDurationUtility
{
    public static int CommonSeconds => GetSeconds(Rarity.Common);

    public static int UncommonSeconds => GetSeconds(Rarity.Uncommon);

    public static int RareSeconds => GetSeconds(Rarity.Rare);

    public static int EpicSeconds => GetSeconds(Rarity.Epic);

    public static int LegendarySeconds => GetSeconds(Rarity.Legendary);

    public static int MythicSeconds => GetSeconds(Rarity.Mythic);

    /// <summary>False for a rarity that eggs do not have.</summary>
    public static bool TryGetSeconds(Rarity rarity, out int seconds)
    {
        seconds = GetSeconds(rarity);
        return seconds > 0;
    }

    /// <summary>0 for a rarity that eggs do not have.</summary>
    public static int GetSeconds(Rarity rarity) =>
        EggCategoryUtility.IsSupportedRarity(rarity) ? NestBalance.Current.hatchSeconds[RarityUtility.GetGearIndex(rarity)] : 0;

    /// <summary>The same for people who write tables.</summary>
    public static string GetInspectorText(Rarity rarity) => GetSeconds(rarity) switch
    {
        0 => "暂未配置",
        < 3600 and int seconds => seconds / 60 + " 分钟",
        int seconds => seconds / 3600 + " 小时",
    };
}
