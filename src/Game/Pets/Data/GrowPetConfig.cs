using HammerHatch.Engine.Assets;
using HammerHatch.Guide;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>The numbers of the nest. Lists by rarity run from Common to Mythic. The game does not start with a faulty one.</summary>
public sealed partial class GrowPetConfig : GameDataBootstrapAsset, IValidatedRow
{
    public const string AssetName = "config_grow_pet", FeatureName = "pet";

    /// <summary>Pets that fight at a time, and nests.</summary>
    public const int SlotCount = 3;
    public const int GachaMaxLevel = 100;

    /// <summary>The level of the campaign from which so many pets fight.</summary>
    public static readonly int[] PetSlotUnlockChapters = [1, 4, 6], PetSlotUnlockLevels = [1, 1, 1];

    /// <summary>None until a valid one was brought up.</summary>
    public static GrowPetConfig? Current { get; private set; }

    /// <summary>The egg that comes with the nest.</summary>
    public EggData? featureUnlockRewardEgg { get; set; }

    public int featureUnlockRewardEggCount { get; set; } = 1;

    /// <summary>Eggs of that kind that hatch at a tap, for nothing.</summary>
    public int featureUnlockComplimentaryHatchCount { get; set; } = 1;

    /// <summary>Whoever was given an older version is given this one too.</summary>
    public int featureUnlockRewardVersion { get; set; } = 1;

    /// <summary>Gems for each nest; the first is free.</summary>
    public int[]? eggSlotUnlockGemCosts { get; set; } = [0, 100, 100];

    /// <summary>Food from the first level to the second.</summary>
    public int petExperiencePerLevel { get; set; } = 100;

    /// <summary>More food for each further level.</summary>
    [OrZero]
    public int petExperienceGrowthPerLevel { get; set; } = 5;

    /// <summary>Whose strength all pets have that shoot.</summary>
    public UnitData? rangedPetBaseUnit { get; set; }

    /// <summary>Whose strength all pets have that bite.</summary>
    public UnitData? meleePetBaseUnit { get; set; }

    public float[]? petAttributeRarityMultipliers { get; set; } = [2, 2.88f, 3.92f, 5.12f, 6.48f, 8];

    public int gachaMaxLevel { get; set; } = GachaMaxLevel;

    /// <summary>The level of the search from which eggs of a rarity turn up.</summary>
    public int[]? gachaRarityUnlockLevels { get; set; } = [1, 2, 25, 45, 65, 85];

    /// <summary>Chances at the highest level.</summary>
    public float[]? gachaMaxLevelRarityRates { get; set; } = [0.10f, 0.12f, 0.15f, 0.18f, 0.20f, 0.25f];

    /// <summary>Chance of a rarity when it turns up first.</summary>
    public float gachaNewRarityInitialRate { get; set; } = 0.001f;

    /// <summary>Chance towards which it grows.</summary>
    public float gachaRarityGrowthTargetRate { get; set; } = 0.2f;

    /// <summary>Share of its levels in which it grows there.</summary>
    public float gachaRarityGrowthPhaseRatio { get; set; } = 0.65f;

    public int gachaExperiencePerDraw { get; set; } = 10;

    /// <summary>Draws from the first level to the second.</summary>
    public int gachaBaseRequiredDrawCount { get; set; } = 2;

    /// <summary>How much more each further level needs.</summary>
    [OrZero]
    public int gachaRequiredDrawCountGrowth { get; set; } = 1;

    /// <summary>The larger, the later the need grows faster.</summary>
    public int gachaRequiredDrawCountAccelerationDivisor { get; set; } = 35;

    /// <exception cref="InvalidOperationException">The row is faulty.</exception>
    public override void InitializeRuntime()
    {
        if (!TryValidate(out string error)) throw new InvalidOperationException("GrowPetConfig 配置无效：" + error);
        Current = this;
    }

    public static void ResetRuntime() => Current = null;

    /// <summary>Whether the campaign has come far enough for a place among the fighters.</summary>
    public static bool IsPetSlotUnlocked(int slotIndex) =>
        slotIndex is >= 0 and < SlotCount && CampaignProgress.Current.HasReached(PetSlotUnlockChapters[slotIndex], PetSlotUnlockLevels[slotIndex]);

    /// <summary>Places among the fighters; one is always there.</summary>
    public static int GetUnlockedPetSlotCount()
    {
        int count = 0;
        while (IsPetSlotUnlocked(count)) count++;
        return Math.Max(1, count);
    }

    /// <summary>The level that opens a place: "4-1"; "" for none.</summary>
    public static string GetPetSlotUnlockLevelLabel(int slotIndex) =>
        slotIndex is >= 0 and < SlotCount ? LevelUtility.GetChapterLevelLabel(PetSlotUnlockChapters[slotIndex], PetSlotUnlockLevels[slotIndex]) : "";

    /// <summary>Gems for a nest; -1 where there is none.</summary>
    public int GetEggSlotUnlockGemCost(int slotIndex) => slotIndex >= 0 && slotIndex < eggSlotUnlockGemCosts?.Length ? eggSlotUnlockGemCosts[slotIndex] : -1;

    public int GetGachaRarityUnlockLevel(Rarity rarity) => Of(gachaRarityUnlockLevels, rarity);

    public float GetGachaMaxLevelRarityRate(Rarity rarity) => Of(gachaMaxLevelRarityRates, rarity);

    public float GetPetAttributeRarityMultiplier(Rarity rarity) => MathF.Max(1, Of(petAttributeRarityMultipliers, rarity));

    public UnitData? GetPetBaseUnit(UnitAttackType attackType) => attackType == UnitAttackType.Ranged ? rangedPetBaseUnit : meleePetBaseUnit;

    /// <summary>Says which level opens the nest.</summary>
    public static void ShowFeatureLockedToast() => FeatureUtility.ShowLockedToast(FeatureName);

    private static T Of<T>(T[]? values, Rarity rarity) where T : struct =>
        (int)rarity >= 1 && (int)rarity <= values?.Length ? values[(int)rarity - 1] : default;
}
