using System.Diagnostics.CodeAnalysis;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The forged piece that waits: seen, taken or sold.
public sealed partial class GearSystem
{
    /// <summary>Coins for a piece that is sold off the anvil.</summary>
    public const int ForgeSoldOfferCoinReward = 10;

    /// <summary>The piece on offer. Looking at it also notes what the hero wears now, against which it is decided.</summary>
    public bool TryGetPendingForgeOffer(string? offerId, [NotNullWhen(true)] out GearStorageEntry? entry, out GearOfferDecisionMode decisionMode)
    {
        decisionMode = GearOfferDecisionMode.Normal;
        EnsureUserDataReady();
        if (!TryResolveOffer(offerId, out entry)) return false;
        userdata.pendingForgeOffer!.expectedEquippedInstanceId = GetWornId(entry.gearData.gearType);
        decisionMode = userdata.pendingForgeOffer.decisionMode;
        return true;
    }

    public bool HasPendingForgeOffer(string? offerId)
    {
        EnsureUserDataReady();
        return TryResolveOffer(offerId, out _);
    }

    /// <summary>The hero puts it on. What he wore goes into the bag, which must have room for it.</summary>
    public bool TryAcceptPendingForgeOffer(string? offerId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        result = null;
        EnsureUserDataReady();
        if (!TryResolveOffer(offerId, out GearStorageEntry? offer)) return false;
        BattleGearType type = offer.gearData.gearType;
        string replaced = GetWornId(type);
        if (replaced != userdata.pendingForgeOffer!.expectedEquippedInstanceId) return false;
        if (replaced.Length > 0 && GetStorageRemainingCapacity() < 1)
        {
            ToastManager.Say(StorageFullLocalizationKey);
            return false;
        }

        UserGearArgs piece = offer.userGear;
        UserGearArgs? gear = userdata.storage.AddGear(offer.gearData.Name, piece.rarity, piece.qualityPercent, null, piece.level, configuredAttributes: piece.GetAttributeValues());
        if (gear == null) return false;
        userdata.GetLoadout(GearTab.Unit).Equip(type, gear.instanceId);
        userdata.pendingForgeOffer = null;
        RefreshForgeEntryState();
        RaiseStorageChanged(gear.instanceId!);
        NotifyLoadoutChanged(GearTab.Unit, [type], gear.instanceId!, affectsUnitVisual: true);
        result = new ForgeDecisionResult(gear.instanceId, replaced, null);
        return true;
    }

    public bool TrySellPendingForgeOffer(string? offerId, [NotNullWhen(true)] out ForgeDecisionResult? result)
    {
        result = null;
        EnsureUserDataReady();
        if (userdata.pendingForgeOffer is not { decisionMode: not GearOfferDecisionMode.EquipOnly, previewGear: { } gear } || gear.instanceId != offerId
            || !CanGrantForgeCoin(ForgeSoldOfferCoinReward) || GrantForgeCoin(ForgeSoldOfferCoinReward) is not { } coins) return false;
        userdata.pendingForgeOffer = null;
        RefreshForgeEntryState();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, ItemConstant.CURRENCY_COIN);
        result = new ForgeDecisionResult(null, null, coins);
        return true;
    }

    /// <summary>The waiting piece with its row; null without one, or where it can no longer be made.</summary>
    private static GearStorageEntry? ResolvePendingOffer() =>
        userdata.pendingForgeOffer?.previewGear is { gearName.Length: > 0 } gear && AllBattleGear.dictData?.GetValueOrDefault(gear.gearName) is { } data
        && ForgeGearTypeRollOrder.Contains(data.gearType) && data.SupportsRarity(gear.rarity)
            ? new GearStorageEntry { gearData = data, userGear = gear }
            : null;

    private static bool TryResolveOffer(string? offerId, [NotNullWhen(true)] out GearStorageEntry? entry)
    {
        entry = ResolvePendingOffer();
        if (string.IsNullOrEmpty(offerId) || entry?.userGear.instanceId != offerId) entry = null;
        return entry != null;
    }

    /// <summary>
    /// A piece that the table no longer knows could be neither taken nor sold and would keep the anvil blocked for ever: it goes, and the
    /// hammer comes back. False while there is nobody to give the hammer to.
    /// </summary>
    private static bool TryDropUnresolvableOffer()
    {
        if (userdata.pendingForgeOffer is not { previewGear: { } gear } offer || ResolvePendingOffer() != null) return true;
        if (!ItemSystem.IsInitialized) return false;
        GLog.LogWarning("=== GearSystem: Pending Forge Offer 的装备已不存在，退还锻锤 [" + gear.gearName + "] ===");
        userdata.pendingForgeOffer = null;
        if (offer.decisionMode == GearOfferDecisionMode.EquipOnly) ForgetStarterPiece(gear.gearName!);
        ItemControl.GainItem(ItemConstant.CURRENCY_HAMMER, ForgeHammerCost);
        return true;
    }

    /// <summary>Lets a starter piece be forged again: that of the name or, where no type has that name any more, the one that the hero lacks.</summary>
    private static void ForgetStarterPiece(string gearName)
    {
        foreach (BattleGearType type in ForgeGearTypeRollOrder)
            if (GetStarterForgeGearName(type) == gearName)
            {
                userdata.ForgetStarterForgeType(type);
                return;
            }
        foreach (BattleGearType type in ForgeGearTypeRollOrder)
            if (GetWornId(type).Length == 0) userdata.ForgetStarterForgeType(type);
    }
}
