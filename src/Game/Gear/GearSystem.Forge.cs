using System.Diagnostics.CodeAnalysis;
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The anvil: a hammer becomes a piece on offer, which is taken or sold. It is saved before anybody sees it, so that no way out brings another one.
public sealed partial class GearSystem
{
    public const int ForgeHammerCost = 1;
    public const string StarterForgeWeaponName = "battle_gear_weapon_a_0001";
    public const string StarterForgeNecklaceName = "battle_gear_necklace_0001";
    public const string StarterForgeArmorName = "battle_gear_armor_0001";
    public const string StarterForgeHelmetName = "battle_gear_helmet_0001";
    public const string StarterForgeRingName = "battle_gear_ring_0001";

    /// <summary>The first forged weapon is this good, so that one sees what the anvil is for.</summary>
    public const int StarterForgeWeaponLevel = 5;
    public const string StarterForgeNavigationLockedLocalizationKey = "gear:starter_forge_in_progress";

    /// <summary>Coins for a piece that is sold off the anvil, unless the table says otherwise.</summary>
    public const int ForgeSoldOfferCoinReward = 10;

    public static IReadOnlyList<BattleGearType> SupportedForgeGearTypes => ForgeRules.Types;

    public ForgeEntryState GetForgeEntryState()
    {
        EnsureUserDataReady();
        if (!FeatureUtility.CheckIsUnlock(FeatureName)) return ForgeEntryState.Locked;
        if (userdata.pendingForgeOffer != null) return ForgeEntryState.PendingDecision;
        return GetForgeHammerCount() < ForgeHammerCost ? ForgeEntryState.InsufficientHammer : ForgeEntryState.Ready;
    }

    public bool CanStartForge() => GetForgeEntryState() == ForgeEntryState.Ready;

    public bool CanOpenForge() => GetForgeEntryState() is ForgeEntryState.Ready or ForgeEntryState.PendingDecision;

    public int GetForgeHammerCount() => CountOwned(ItemConstant.CURRENCY_HAMMER);

    public void RefreshForgeEntryState() => RedDotControl.Refresh(RedDotForge);

    public bool TryForgeRandomGear([NotNullWhen(true)] out UserGearArgs? forgedGear, Random? random = null) => TryForgeRandomGear(out forgedGear, out _, random);

    /// <summary>Forges a piece for a hammer, or answers the one that still waits for a decision.</summary>
    public bool TryForgeRandomGear([NotNullWhen(true)] out UserGearArgs? forgedGear, out bool resumedPendingOffer, Random? random = null)
    {
        UserGear record = Record;
        forgedGear = ForgeOfferRules.Find(record, Table)?.userGear;
        resumedPendingOffer = forgedGear != null;
        if (forgedGear != null) return true;
        if (record.pendingForgeOffer != null)
        {
            GLog.LogError("=== GearSystem: Pending Forge Offer 资源无法解析，拒绝重复锻造 ===");
            return false;
        }
        random ??= GameRandom.Source;
        if (ForgeRules.Draw(record, Table, random) is not { } draft || !TryPay(ItemConstant.CURRENCY_HAMMER, ForgeHammerCost)) return false;
        forgedGear = ForgeRules.Make(record, draft, random);
        RefreshForgeEntryState();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_HAMMER);
        return true;
    }

    /// <inheritdoc cref="ForgeOfferRules.Find(UserGear, GearTable)"/>
    public GearStorageEntry? FindWaitingPiece() => ForgeOfferRules.Find(Record, Table);

    /// <summary>The piece on offer. Looking at it also notes what the hero wears now, against which it is decided.</summary>
    public bool TryGetPendingForgeOffer(string? offerId, [NotNullWhen(true)] out GearStorageEntry? entry, out GearOfferDecisionMode decisionMode)
    {
        decisionMode = GearOfferDecisionMode.Normal;
        entry = ForgeOfferRules.Find(Record, Table, offerId);
        if (entry == null) return false;
        UserPendingForgeOffer offer = userdata.pendingForgeOffer!;
        offer.expectedEquippedInstanceId = userdata.GetWornId(entry.gearData.gearType);
        decisionMode = offer.decisionMode;
        return true;
    }

    public bool HasPendingForgeOffer(string? offerId) => ForgeOfferRules.Find(Record, Table, offerId) != null;

    /// <inheritdoc cref="ForgeOfferRules.Accept"/>
    public bool TryAcceptPendingForgeOffer(string? offerId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        if (!Tell(ForgeOfferRules.Accept(Record, Table, offerId, out GearLoadoutChange? change, out result))) return false;
        RefreshForgeEntryState();
        RaiseStorageChanged(change!.InstanceIds);
        NotifyLoadoutChanged(change);
        return result != null;
    }

    /// <summary>The hero tries a forged piece on and takes his old one again, which leaves the new one in the bag. In the end he wears what he wore.</summary>
    public bool TryKeepPendingForgeOffer(string? offerId)
    {
        if (!Tell(ForgeOfferRules.Accept(Record, Table, offerId, out GearLoadoutChange? change, out ForgeDecisionResult? tried))) return false;
        bool isBack = GearLoadoutRules.Equip(userdata, Table, GearTab.Unit, tried!.ReplacedGearInstanceId, out _) == GearOutcome.Done;
        RefreshForgeEntryState();
        NotifyAcquiredGears([GetUserGearArgs(tried.EquippedGearInstanceId)], triggerSaveAction: true);
        if (!isBack) NotifyLoadoutChanged(change!);
        return true;
    }

    public bool TrySellPendingForgeOffer(string? offerId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        result = null;
        int price = Table.Anvil.coinsForForged;
        if (Record.pendingForgeOffer is not { decisionMode: not GearOfferDecisionMode.EquipOnly, previewGear: { } gear } || gear.instanceId != offerId
            || !CanGrantForgeCoin(price) || GrantForgeCoin(price) is not { } coins) return false;
        userdata.pendingForgeOffer = null;
        RefreshForgeEntryState();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_COIN);
        result = new ForgeDecisionResult(null, null, coins);
        return true;
    }

    /// <inheritdoc cref="ForgeRules.StarterPieceOf"/>
    public static string GetStarterForgeGearName(BattleGearType gearType) => ForgeRules.StarterPieceOf(gearType);

    /// <summary>
    /// Whether the player still has to make and wear the first pieces before leaving the anvil. Whoever has worn all five once is never
    /// held again, even if a place becomes empty later; nor is who has neither a hammer nor a piece to put on.
    /// </summary>
    public static bool IsStarterForgeNavigationLocked() =>
        userdata is { hasQueuedStarterLoadoutCompleteSequence: false } && userdata.HasStartedStarterForgeGuarantee()
        && (userdata.HasPendingStarterForgeGuarantee() || !HasCompleteUnitLoadout())
        && (userdata.pendingForgeOffer != null || CountOwned(ItemConstant.CURRENCY_HAMMER) >= ForgeHammerCost || GearLoadoutRules.CanFillPlace(userdata, Table));

    /// <summary>Says why the anvil cannot be left.</summary>
    public static void ShowStarterForgeNavigationLockedFeedback() => ToastManager.Say(StarterForgeNavigationLockedLocalizationKey);

    /// <summary>Drops an offer that can no longer be made and gives the hammer back. False while there is nobody to give it to.</summary>
    private static bool TryDropUnresolvableOffer()
    {
        if (userdata.pendingForgeOffer is { } offer && ForgeOfferRules.Find(userdata, Table) == null)
        {
            if (!ItemSystem.IsInitialized) return false;
            GLog.LogWarning("=== GearSystem: Pending Forge Offer 的装备已不存在，退还锻锤 [" + offer.previewGear?.gearName + "] ===");
            ForgeOfferRules.Drop(userdata);
        }
        if (userdata.owedHammers == 0) return true;
        if (!ItemSystem.IsInitialized) return false;
        int owed = userdata.owedHammers;
        userdata.owedHammers = 0;
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, owed);
        return true;
    }

    private static bool TryPay(string itemName, int count) => ItemControl.TryPay(itemName, count);

    private static int CountOwned(string itemName) => ItemControl.CountOwned(itemName);
}
