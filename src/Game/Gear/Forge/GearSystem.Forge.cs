/*
 * Turns hammers into gear pieces and holds each one in userdata.pendingForgeOffer until the player
 * decides. TryForgeRandomGear answers a waiting piece first; otherwise it draws one, starter
 * pieces before regular ones, takes the hammer, and only then changes the forge progress and
 * stores the offer. Which type and piece come out is left to ForgeRolls, fed from AllBattleGear
 * and the anvil's level. Forging neither stores nor equips the piece, so the bag and the loadout
 * stay as they are.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The anvil: a hammer becomes a piece on offer. It is saved before anybody sees it, so that no way out brings another one.
public sealed partial class GearSystem
{
    /// <summary>
    /// ForgeOfferRules.Drop owes this same number back for a piece that it discards.
    /// </summary>
    public const int ForgeHammerCost = 1;
    /// <summary>
    /// Each starter name must lead to a table entry of its own type that supports Common, or
    /// TryRollStarterGear refuses to forge.
    /// </summary>
    public const string StarterForgeWeaponName = "battle_gear_weapon_a_0001";
    public const string StarterForgeNecklaceName = "battle_gear_necklace_0001";
    public const string StarterForgeArmorName = "battle_gear_armor_0001";
    public const string StarterForgeHelmetName = "battle_gear_helmet_0001";
    public const string StarterForgeRingName = "battle_gear_ring_0001";

    /// <summary>The first forged weapon is this good, so that one sees what the anvil is for.</summary>
    public const int StarterForgeWeaponLevel = 5;
    public const string StarterForgeNavigationLockedLocalizationKey = "gear:starter_forge_in_progress";

    /// <summary>Everything that is forged, in the order of the draws; also the places of a complete set.</summary>
    private static readonly BattleGearType[] ForgeGearTypeRollOrder =
        [BattleGearType.Weapon, BattleGearType.Helmet, BattleGearType.Armor, BattleGearType.Ring, BattleGearType.Necklace];

    public static IReadOnlyList<BattleGearType> SupportedForgeGearTypes => ForgeGearTypeRollOrder;

    /// <summary>
    /// The order of the checks matters: a lock hides everything, and a waiting piece counts before
    /// the hammers, so it is still reported with 0 hammers left. Only the field is tested, so an
    /// offer that cannot be resolved is pending too.
    /// </summary>
    public ForgeEntryState GetForgeEntryState()
    {
        EnsureUserDataReady();
        if (!FeatureUtility.CheckIsUnlock(FeatureName)) return ForgeEntryState.Locked;
        if (userdata.pendingForgeOffer != null) return ForgeEntryState.PendingDecision;
        return GetForgeHammerCount() < ForgeHammerCost ? ForgeEntryState.InsufficientHammer : ForgeEntryState.Ready;
    }

    public bool CanStartForge() => GetForgeEntryState() == ForgeEntryState.Ready;

    /// <summary>
    /// A waiting piece opens the anvil even without a hammer, since answering it costs nothing.
    /// </summary>
    public bool CanOpenForge() => GetForgeEntryState() is ForgeEntryState.Ready or ForgeEntryState.PendingDecision;

    public int GetForgeHammerCount() => ItemControl.TryGetItemNum(ItemConstant.CURRENCY_HAMMER, out int count) ? count : 0;

    public void RefreshForgeEntryState() => RedDotControl.Refresh(RedDotForge);

    public bool TryForgeRandomGear([NotNullWhen(true)] out UserGearArgs? forgedGear, Random? random = null) => TryForgeRandomGear(out forgedGear, out _, random);

    /// <summary>Forges a piece for a hammer, or answers the one that still waits for a decision.</summary>
    public bool TryForgeRandomGear([NotNullWhen(true)] out UserGearArgs? forgedGear, out bool resumedPendingOffer, Random? random = null)
    {
        (forgedGear, resumedPendingOffer) = (null, false);
        EnsureUserDataReady();
        // Comes before any draw or payment, so repeated calls give the same piece and take one
        // hammer in all.
        if (ResolvePendingOffer() is { } waiting)
        {
            (forgedGear, resumedPendingOffer) = (waiting.userGear, true);
            return true;
        }
        // An offer exists but could not be resolved. Going on would take another hammer and
        // overwrite it.
        if (userdata.pendingForgeOffer != null)
        {
            GLog.LogError("=== GearSystem: Pending Forge Offer 资源无法解析，拒绝重复锻造 ===");
            return false;
        }

        // One source serves all the draws below, so changing their order changes what a seeded
        // Random yields.
        Random source = random ?? GameRandom.Source;
        bool isStarter = userdata.HasPendingStarterForgeGuarantee();
        // Starter pieces keep Common; only the regular draw replaces it.
        Rarity rarity = Rarity.Common;
        BattleGearData? data;
        if (isStarter ? !TryRollStarterGear(source, out data) : !TryRollRegularGear(source, out data, out rarity)) return false;
        int quality = data.UsesInstanceQuality ? AllBattleGear.RollQualityPercent(source) : UserGearArgs.DefaultQualityPercent;
        // Payment is the last step that can fail. The || stops at a failed attribute roll, so no
        // hammer is taken for a piece that cannot be made.
        if (!AffixRollUtility.TryRoll(AffixOwnerKind.Gear, rarity, source, out List<UserAttributeValue> attributes)
            || !TryPay(ItemConstant.CURRENCY_HAMMER, ForgeHammerCost)) return false;

        int level = StarterForgeWeaponLevel;
        // The starter weapon has its fixed level 5 and merely advances the progress; all other
        // pieces, the remaining starters included, roll their level.
        if (isStarter && data.gearType == BattleGearType.Weapon) userdata.AdvanceForgeGearLevelProgress(data.gearType, rarity);
        else level = userdata.RollNextForgeGearLevel(data.gearType, rarity, source);
        // Recorded only once paid, because TryRollStarterType leaves out recorded types; a failed
        // attempt must not use one up.
        if (isStarter) userdata.RecordStarterForgeType(data.gearType);

        forgedGear = new UserGearArgs
        {
            instanceId = "forge_" + UserGearStorage.NewId(),
            gearName = data.Name,
            rarity = rarity,
            level = level,
            qualityPercent = quality,
            attributes = [.. attributes],
        };
        forgedGear.EnsureAttributeValues();
        // Remembers what is worn now, "" for nothing: ForgeOfferRules.Accept refuses when that has
        // changed. EquipOnly marks a starter piece, which Drop allows to be forged again.
        userdata.pendingForgeOffer = new UserPendingForgeOffer
        {
            previewGear = forgedGear,
            expectedEquippedInstanceId = GetWornId(data.gearType),
            decisionMode = isStarter ? GearOfferDecisionMode.EquipOnly : GearOfferDecisionMode.Normal,
        };
        // Follows the storing of the offer, so that listeners who read the state find the new
        // piece.
        RefreshForgeEntryState();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_HAMMER);
        return true;
    }

    /// <summary>The fixed piece of each type that everyone forges first; "" for what has none.</summary>
    public static string GetStarterForgeGearName(BattleGearType gearType) => gearType switch
    {
        BattleGearType.Weapon => StarterForgeWeaponName,
        BattleGearType.Necklace => StarterForgeNecklaceName,
        BattleGearType.Armor => StarterForgeArmorName,
        BattleGearType.Helmet => StarterForgeHelmetName,
        BattleGearType.Ring => StarterForgeRingName,
        _ => "",
    };

    /// <summary>
    /// Whether the player still has to make and wear the first pieces before leaving the anvil. Whoever has worn all five once is never
    /// held again, even if a place becomes empty later.
    /// </summary>
    public static bool IsStarterForgeNavigationLocked() =>
        userdata is { hasQueuedStarterLoadoutCompleteSequence: false } && userdata.HasStartedStarterForgeGuarantee()
        && (userdata.HasPendingStarterForgeGuarantee() || !HasCompleteUnitLoadout());

    /// <summary>Says why the anvil cannot be left.</summary>
    public static void ShowStarterForgeNavigationLockedFeedback() => ToastManager.Say(StarterForgeNavigationLockedLocalizationKey);

    private static bool TryRollStarterGear(Random random, [NotNullWhen(true)] out BattleGearData? data)
    {
        data = null;
        if (!ForgeRolls.TryRollStarterType(userdata, ForgeGearTypeRollOrder, random, out BattleGearType type)) return false;
        string name = GetStarterForgeGearName(type);
        data = AllBattleGear.dictData?.GetValueOrDefault(name);
        // A missing entry has no type, so it fails the first comparison and ends in the error
        // below.
        if (data?.gearType == type && data.SupportsRarity(Rarity.Common) && data.TryValidateRarities(out _) && data.TryValidateWeaponCombat(out _)
            && data.TryGetMainAttribute(out _)) return true;
        GLog.LogError($"=== GearSystem: starter forge config invalid, gearType={type}, gearName={name} ===");
        data = null;
        return false;
    }

    private static bool TryRollRegularGear(Random random, [NotNullWhen(true)] out BattleGearData? data, out Rarity rarity)
    {
        // Needs an array of its own, because ForgeRolls.TryRoll sets the weight of rarities
        // without pieces to 0.
        var weights = new float[RarityUtility.GearRarityCount];
        GearRarityProgression.GetChanceWeights(userdata.forgeRarityLevel, weights);
        return ForgeRolls.TryRoll(weights, ForgeGearTypeRollOrder, AllBattleGear.GetByRarity, random, out data, out rarity);
    }

    private static bool TryPay(string itemName, int count)
    {
        // Stays false unless UseItem runs the callback before it returns; that is the only sign of
        // payment.
        bool isPaid = false;
        ItemControl.UseItem(itemName, count, () => isPaid = true);
        return isPaid;
    }

    private static string GetWornId(BattleGearType gearType) => userdata.GetLoadout(GearTab.Unit).TryGetEquippedInstanceId(gearType, out string? id) ? id : "";
}
