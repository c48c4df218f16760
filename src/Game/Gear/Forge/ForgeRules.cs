using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>A piece that the anvil would make, before it is paid for.</summary>
public sealed record ForgeDraft(BattleGearData Data, Rarity Rarity, int QualityPercent, List<UserAttributeValue> Attributes, bool IsStarter);

/// <summary>How a hammer becomes a piece: first drawn, then, when it is paid for, made and put on offer.</summary>
public static class ForgeRules
{
    /// <summary>Everything that is forged, in the order of the draws; also the places of a complete set.</summary>
    public static readonly BattleGearType[] Types = [BattleGearType.Weapon, BattleGearType.Helmet, BattleGearType.Armor, BattleGearType.Ring, BattleGearType.Necklace];

    /// <summary>The fixed piece of each type that everyone forges first; "" for what has none.</summary>
    public static string StarterPieceOf(BattleGearType gearType) => gearType switch
    {
        BattleGearType.Weapon => GearSystem.StarterForgeWeaponName,
        BattleGearType.Necklace => GearSystem.StarterForgeNecklaceName,
        BattleGearType.Armor => GearSystem.StarterForgeArmorName,
        BattleGearType.Helmet => GearSystem.StarterForgeHelmetName,
        BattleGearType.Ring => GearSystem.StarterForgeRingName,
        _ => "",
    };

    /// <summary>Whether the hero wears something in all places that the anvil serves.</summary>
    public static bool IsSetComplete(UserGear record) => Array.TrueForAll(Types, type => record.GetWornId(type).Length > 0);

    /// <summary>Draws the next piece; null where none can be made. The record stays as it is.</summary>
    public static ForgeDraft? Draw(UserGear record, GearTable table, Random random)
    {
        bool isStarter = record.HasPendingStarterForgeGuarantee();
        Rarity rarity = Rarity.Common;
        BattleGearData? data;
        if (isStarter) data = DrawStarter(record, table, random);
        else ForgeRolls.TryRoll([.. table.Anvil.LevelAt(record.forgeRarityLevel).odds], Types, table.OfRarity, random, out data, out rarity);
        if (data == null) return null;
        int quality = data.UsesInstanceQuality ? AllBattleGear.RollQualityPercent(random) : UserGearArgs.DefaultQualityPercent;
        return AffixRollUtility.TryRoll(AffixOwnerKind.Gear, rarity, random, out List<UserAttributeValue> attributes) ? new ForgeDraft(data, rarity, quality, attributes, isStarter) : null;
    }

    /// <summary>Makes a drawn piece and puts it on offer.</summary>
    public static UserGearArgs Make(UserGear record, ForgeDraft draft, Random random)
    {
        BattleGearType type = draft.Data.gearType;
        int level = GearSystem.StarterForgeWeaponLevel;
        if (draft.IsStarter && type == BattleGearType.Weapon) record.AdvanceForgeGearLevelProgress(type, draft.Rarity);
        else level = record.RollNextForgeGearLevel(type, draft.Rarity, random);
        if (draft.IsStarter) record.RecordStarterForgeType(type);

        var gear = new UserGearArgs
        {
            instanceId = "forge_" + SavedId.New(),
            gearName = draft.Data.Name,
            rarity = draft.Rarity,
            level = level,
            qualityPercent = draft.QualityPercent,
            attributes = [.. draft.Attributes],
        };
        gear.EnsureAttributeValues();
        record.pendingForgeOffer = new UserPendingForgeOffer
        {
            previewGear = gear,
            expectedEquippedInstanceId = record.GetWornId(type),
            decisionMode = draft.IsStarter ? GearOfferDecisionMode.EquipOnly : GearOfferDecisionMode.Normal,
        };
        return gear;
    }

    private static BattleGearData? DrawStarter(UserGear record, GearTable table, Random random)
    {
        if (!ForgeRolls.TryRollStarterType(record, Types, random, out BattleGearType type)) return null;
        string name = StarterPieceOf(type);
        if (table.Find(name) is { } data && data.gearType == type && data.SupportsRarity(Rarity.Common) && data.TryValidateRarities(out _)
            && data.TryValidateWeaponCombat(out _) && data.TryGetMainAttribute(out _)) return data;
        GLog.LogError($"=== GearSystem: starter forge config invalid, gearType={type}, gearName={name} ===");
        return null;
    }
}
