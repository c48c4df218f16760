using HammerHatch.Stats;

namespace HammerHatch.Gear;

/// <summary>A piece that is to be made.</summary>
public sealed class GearStorageCreateArgs
{
    public string gearName = "";
    public Rarity rarity;

    /// <summary>Wished quality in percent; below 1 to leave it to chance.</summary>
    public int qualityPercent;

    /// <summary>A single affix, as older rewards name it; null for none.</summary>
    public string? affixAttributeName;
    public float affixValue;

    /// <summary>Its affixes; none for those of chance.</summary>
    public List<UserAttributeValue> attributes = [];
}

// How pieces come into being: with ids of their own, affixes and quality.
public sealed partial class UserGearStorage
{
    /// <summary>Makes a piece; null where its name, rarity or affixes do not allow it.</summary>
    public UserGearArgs? AddGear(string? gearName, Rarity rarity, int qualityPercent, Random? random, int level = 1,
        string? affixAttributeName = null, float affixValue = 0, IReadOnlyList<UserAttributeValue?>? configuredAttributes = null)
    {
        UserGearArgs? gear = Create(gearName, rarity, qualityPercent, random, level, affixAttributeName, affixValue, configuredAttributes, null);
        if (gear != null) gearByInstanceId.Add(gear.instanceId!, gear);
        return gear;
    }

    /// <summary>Makes one new piece out of several; all or nothing.</summary>
    public bool TryReplaceGears(IReadOnlyList<string?>? consumedIds, string? gearName, Rarity rarity, out UserGearArgs? addedGear, Random? random)
    {
        addedGear = null;
        if (consumedIds is not { Count: > 0 } || string.IsNullOrEmpty(gearName) || !RarityUtility.IsDefined(rarity)) return false;
        for (int i = 0; i < consumedIds.Count; i++)
            if (GetGearArgs(consumedIds[i]) is not { isLocked: false } || consumedIds.Take(i).Contains(consumedIds[i], StringComparer.Ordinal)) return false;

        addedGear = Create(gearName, rarity, 0, random, 1, null, 0, null, null);
        if (addedGear == null) return false;
        foreach (string? id in consumedIds) gearByInstanceId.Remove(id!);
        gearByInstanceId.Add(addedGear.instanceId!, addedGear);
        return true;
    }

    /// <summary>Makes several new pieces out of one; all or nothing.</summary>
    public bool TryReplaceGearWithGears(string? consumedId, IReadOnlyList<GearStorageCreateArgs?>? outputs, out List<UserGearArgs> addedGears, Random? random)
    {
        addedGears = [];
        if (outputs is not { Count: > 0 } || GetGearArgs(consumedId) is not { isLocked: false }) return false;
        foreach (GearStorageCreateArgs? output in outputs)
        {
            UserGearArgs? gear = output == null ? null
                : Create(output.gearName, output.rarity, output.qualityPercent, random, 1, output.affixAttributeName, output.affixValue, output.attributes, addedGears);
            if (gear == null)
            {
                addedGears.Clear();
                return false;
            }
            addedGears.Add(gear);
        }
        gearByInstanceId.Remove(consumedId!);
        foreach (UserGearArgs gear in addedGears) gearByInstanceId.Add(gear.instanceId!, gear);
        return true;
    }

    /// <summary>The affixes of a new piece: those that were asked for, the single one of older rewards, or chance.</summary>
    public static bool TryResolveCreatedAttributes(Rarity rarity, IReadOnlyList<UserAttributeValue?>? configuredAttributes, string? legacyAttributeName,
        float legacyValue, Random? random, out List<UserAttributeValue> attributes)
    {
        if (configuredAttributes is { Count: > 0 })
        {
            attributes = UserGearArgs.CopyAttributes(configuredAttributes);
            return attributes.Count > 0;
        }
        if (!string.IsNullOrWhiteSpace(legacyAttributeName) && float.IsFinite(legacyValue) && legacyValue > 0)
        {
            attributes = [new UserAttributeValue { attributeName = UserGearArgs.NormalizeAffixAttributeName(legacyAttributeName), value = legacyValue }];
            return true;
        }
        return AffixRollUtility.TryRoll(AffixOwnerKind.Gear, rarity, random, out attributes);
    }

    /// <summary>The quality of a new piece. Only what the hero wears about himself has one of its own.</summary>
    /// <param name="qualityPercent">The wished one; below 1 to leave it to chance.</param>
    public static int ResolveNewQualityPercent(string? gearName, int qualityPercent, Random? random)
    {
        if (string.IsNullOrEmpty(gearName) || AllBattleGear.dictData?.GetValueOrDefault(gearName) is not { UsesInstanceQuality: true }) return UserGearArgs.DefaultQualityPercent;
        return qualityPercent < 1
            ? AllBattleGear.RollQualityPercent(random)
            : Math.Clamp(Math.Min(qualityPercent, UserGearArgs.MaxSupportedQualityPercent), AllBattleGear.MinQualityPercent, AllBattleGear.MaxQualityPercent);
    }

    private UserGearArgs? Create(string? gearName, Rarity rarity, int qualityPercent, Random? random, int level, string? affixName, float affixValue,
        IReadOnlyList<UserAttributeValue?>? configured, List<UserGearArgs>? sameCall)
    {
        if (string.IsNullOrEmpty(gearName) || !RarityUtility.IsDefined(rarity)
            || !TryResolveCreatedAttributes(rarity, configured, affixName, affixValue, random, out List<UserAttributeValue> attributes)) return null;
        string id;
        do id = SavedId.New();
        while (gearByInstanceId.ContainsKey(id) || sameCall?.Exists(gear => gear.instanceId == id) == true);
        var created = new UserGearArgs
        {
            instanceId = id,
            gearName = gearName,
            rarity = rarity,
            level = Math.Clamp(level, 1, AllBattleGear.GearMaxLevel),
            attributes = [.. attributes],
            qualityPercent = ResolveNewQualityPercent(gearName, qualityPercent, random),
        };
        created.EnsureAttributeValues();
        return created;
    }
}
