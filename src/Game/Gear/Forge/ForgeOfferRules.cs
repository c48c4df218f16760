namespace HammerHatch.Gear;

/// <summary>The forged piece that waits for the player's word.</summary>
public static class ForgeOfferRules
{
    /// <summary>The waiting piece with its row; null without one, or where it can no longer be made.</summary>
    public static GearStorageEntry? Find(UserGear record, GearTable table) =>
        record.pendingForgeOffer?.previewGear is { } gear && table.Find(gear.gearName) is { } data && ForgeRules.Types.Contains(data.gearType) && data.SupportsRarity(gear.rarity)
            ? new GearStorageEntry { gearData = data, userGear = gear }
            : null;

    /// <summary>The waiting piece, if it is the one that is asked for.</summary>
    public static GearStorageEntry? Find(UserGear record, GearTable table, string? offerId) =>
        !string.IsNullOrEmpty(offerId) && Find(record, table) is { } offer && offer.userGear.instanceId == offerId ? offer : null;

    /// <summary>The hero puts it on. What he wore goes into the bag, which must have room for it.</summary>
    public static GearOutcome Accept(UserGear record, GearTable table, string? offerId, out GearLoadoutChange? change, out ForgeDecisionResult? result)
    {
        (change, result) = (null, null);
        if (Find(record, table, offerId) is not { } offer) return GearOutcome.Refused;
        BattleGearType type = offer.gearData.gearType;
        string replaced = record.GetWornId(type);
        // He has changed clothes since the offer was shown, so it was another comparison that the player saw.
        if (replaced != record.pendingForgeOffer!.expectedEquippedInstanceId) return GearOutcome.Refused;
        if (replaced.Length > 0 && GearRules.RoomIn(record, table) < 1) return GearOutcome.BagFull;

        UserGearArgs piece = offer.userGear;
        UserGearArgs? gear = record.storage.AddGear(offer.gearData.Name, piece.rarity, piece.qualityPercent, null, piece.level, configuredAttributes: piece.GetAttributeValues());
        if (gear == null) return GearOutcome.Refused;
        record.GetLoadout(GearTab.Unit).Equip(type, gear.instanceId);
        record.pendingForgeOffer = null;
        change = new GearLoadoutChange(GearTab.Unit, [type], gear.instanceId!, IsSeen: true);
        result = new ForgeDecisionResult(gear.instanceId, replaced, null);
        return GearOutcome.Done;
    }

    /// <summary>
    /// Drops a piece that is damaged or that the table no longer knows: it could be neither taken nor sold and would keep the anvil
    /// blocked for ever. The player is owed its hammer.
    /// </summary>
    public static void Drop(UserGear record)
    {
        if (record.pendingForgeOffer is not { } offer) return;
        record.pendingForgeOffer = null;
        record.owedHammers += GearSystem.ForgeHammerCost;
        if (offer.decisionMode == GearOfferDecisionMode.EquipOnly) ForgetStarterPiece(record, offer.previewGear?.gearName);
    }

    /// <summary>Lets a starter piece be forged again: that of the name or, where no type has that name any more, the one that the hero lacks.</summary>
    private static void ForgetStarterPiece(UserGear record, string? gearName)
    {
        BattleGearType[] named = Array.FindAll(ForgeRules.Types, type => ForgeRules.StarterPieceOf(type) == gearName);
        foreach (BattleGearType type in named.Length > 0 ? named : Array.FindAll(ForgeRules.Types, type => record.GetWornId(type).Length == 0)) record.ForgetStarterForgeType(type);
    }
}
