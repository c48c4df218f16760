/*
 * Turns the mount table into the lookup that the stable reads, and supplies the passive bonuses of
 * each rarity. InitializeRuntime passes the collection to AllBattleMount.Initialize, which checks
 * its rows and publishes dictData and activeCollection as shared static state; ResetRuntime takes
 * both away again. MountPassiveFormula asks AllBattleMount for the bonuses of a rarity and uses
 * its own CreateDefault where the answer is false, so bonuses resolve with or without a table.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Mounts;

/// <summary>What mounts of a rarity add to hero and pets, as shares, unless their own row says otherwise.</summary>
public sealed class MountPassiveRarityDefault
{
    public MountPassiveRarityDefault()
    {
    }

    public MountPassiveRarityDefault(Rarity rarity, float baseBonusRate, float bonusRatePerLevel)
    {
        this.rarity = rarity;
        this.baseBonusRate = baseBonusRate;
        this.bonusRatePerLevel = bonusRatePerLevel;
    }

    public Rarity rarity { get; set; } = Rarity.Common;

    /// <summary>At level 1.</summary>
    public float baseBonusRate { get; set; }

    /// <summary>With each further level.</summary>
    public float bonusRatePerLevel { get; set; }

    /// <summary>
    /// Both ends count as valid. NaN fails, since it compares false with either bound.
    /// </summary>
    public static bool IsValidRate(float value) => value is >= 0 and <= 1;

    public bool TryValidate(out string error)
    {
        // The rarity is judged first because the second message names it. An empty error is what
        // makes the result true.
        error = !RarityUtility.IsDefined(rarity) ? Fault("坐骑收藏被动品质无效：" + rarity + "。", $"has a bonus without a valid rarity: {rarity}")
            : !IsValidRate(baseBonusRate) || !IsValidRate(bonusRatePerLevel) ? Fault(rarity + " 的坐骑收藏加成必须在0%～100%之间。", $"needs bonuses from 0 to 1 for {rarity}")
            : "";
        return error.Length == 0;
    }
}

/// <summary>The mount table.</summary>
public sealed class BattleMountDataCollection : GameDataCollectionBase, IValidatedRow
{
    /// <summary>All mounts.</summary>
    [AllRows]
    public List<BattleMountData?>? listBattleMountData { get; set; }

    /// <summary>
    /// Starts from the built-in numbers, so a table that sets nothing still has a bonus. Common
    /// begins at 0.001 and gains 0.001 a level: at level 10 that is 0.001 + 9 × 0.001 = 0.01, just
    /// under the 0.011 at which Uncommon begins.
    /// </summary>
    public MountPassiveRarityDefault? commonPassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Common);

    public MountPassiveRarityDefault? uncommonPassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Uncommon);

    public MountPassiveRarityDefault? rarePassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Rare);

    public MountPassiveRarityDefault? epicPassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Epic);

    public MountPassiveRarityDefault? legendaryPassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Legendary);

    public MountPassiveRarityDefault? mythicPassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Mythic);

    public MountPassiveRarityDefault? arcanePassive { get; set; } = MountPassiveFormula.CreateDefault(Rarity.Arcane);

    public override void InitializeRuntime() => AllBattleMount.Initialize(this);

    /// <summary>What a rarity adds; one that stands in the place of another is not used.</summary>
    public bool TryGetPassiveDefault(Rarity rarity, [NotNullWhen(true)] out MountPassiveRarityDefault? data)
    {
        data = rarity switch
        {
            Rarity.Common => commonPassive,
            Rarity.Uncommon => uncommonPassive,
            Rarity.Rare => rarePassive,
            Rarity.Epic => epicPassive,
            Rarity.Legendary => legendaryPassive,
            Rarity.Mythic => mythicPassive,
            Rarity.Arcane => arcanePassive,
            _ => null,
        };
        // The slot alone does not decide: a row in commonPassive whose rarity says Rare is dropped
        // here, and so is an empty slot, since null differs from the rarity asked for.
        if (data?.rarity != rarity) data = null;
        return data != null;
    }

    public bool TryValidatePassiveDefaults(out string error)
    {
        // Stepping with ++ needs the gear rarities to be consecutive enum values. The first fault
        // ends the loop, with error set either here or by the row's own TryValidate.
        for (Rarity rarity = RarityUtility.FirstGearRarity; rarity <= RarityUtility.LastGearRarity; rarity++)
        {
            if (!TryGetPassiveDefault(rarity, out MountPassiveRarityDefault? data)) error = Fault("缺少 " + rarity + " 的坐骑收藏被动默认值。", $"lacks the bonuses of {rarity}");
            else if (data.TryValidate(out error)) continue;
            return false;
        }
        error = "";
        return true;
    }

    /// <summary>
    /// Judges the rarity bonuses only. A faulty mount does not fail the table; Initialize reports
    /// it and goes on with the next.
    /// </summary>
    bool IValidatedRow.TryValidate(out string error) => TryValidatePassiveDefaults(out error);
}

/// <summary>The mounts by id, in the order of their names. Rows with a fault are left out.</summary>
public static class AllBattleMount
{
    /// <summary>Null before the table is up.</summary>
    public static OrderedDictionary<string, BattleMountData>? dictData { get; private set; }

    public static BattleMountDataCollection? activeCollection { get; private set; }

    /// <summary>
    /// A null collection still leaves an empty dictData rather than null, so callers that test for
    /// null take the table as up.
    /// </summary>
    public static void Initialize(BattleMountDataCollection? collection)
    {
        activeCollection = collection;
        List<BattleMountData> accepted = [];
        HashSet<string> ids = new(StringComparer.Ordinal), shards = new(StringComparer.Ordinal);
        foreach (BattleMountData? data in collection?.listBattleMountData ?? [])
        {
            // The asset name stands in only so that a row without battleMountName can be reported;
            // TryValidate then refuses it, as it requires both to be equal. Null rows and rows
            // without either name are skipped silently.
            string id = string.IsNullOrEmpty(data?.battleMountName) ? data?.Name ?? "" : data.battleMountName;
            if (id.Length == 0) continue;
            // The order matters: TryValidate proves that shardItem is there before its name is
            // used, and shards.Add comes last so that a refused row reserves no part. The id is
            // stored only on acceptance, so a faulty row does not block a later good one of the
            // same name. While AllItem.dictData is null, the check that the part is a registered
            // item is skipped.
            if (ids.Contains(id)) Report(data!, "=== AllBattleMount: duplicate battleMountName - " + id + " ===");
            else if (!data!.TryValidate(out string error, AllItem.dictData)) Report(data!, "=== AllBattleMount: invalid mount - " + id + ": " + error + " ===");
            else if (!shards.Add(data.shardItem!.itemName)) Report(data!, "=== AllBattleMount: duplicate shard item - " + data.shardItem.itemName + ", mount=" + id + " ===");
            else
            {
                ids.Add(id);
                accepted.Add(data);
            }
        }
        dictData = new(StringComparer.Ordinal);
        // Accepted rows have battleMountName equal to Name and no duplicates, so sorting by one
        // and adding by the other agree and Add meets no existing key.
        foreach (BattleMountData data in accepted.OrderBy(data => data.Name, StringComparer.Ordinal)) dictData.Add(data.battleMountName, data);
    }

    public static bool TryGet(string? mountId, [NotNullWhen(true)] out BattleMountData? data)
    {
        data = string.IsNullOrEmpty(mountId) ? null : dictData?.GetValueOrDefault(mountId);
        return data != null;
    }

    /// <summary>A new list.</summary>
    public static List<BattleMountData> GetAll() => [.. dictData?.Values ?? (IReadOnlyList<BattleMountData>)[]];

    public static bool TryGetPassiveDefault(Rarity rarity, [NotNullWhen(true)] out MountPassiveRarityDefault? data)
    {
        // Set beforehand because the call below is skipped when there is no collection, and data
        // must still have a value.
        data = null;
        return activeCollection?.TryGetPassiveDefault(rarity, out data) == true;
    }

    public static void ResetRuntime()
    {
        dictData = null;
        activeCollection = null;
    }
}
