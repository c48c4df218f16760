/*
 * Turns the rows of AllBattleGear into GearEntry objects and files each one three ways: by slot,
 * by slot with id, and by id alone. The Get methods call BuildCache first, which does its work
 * once and then returns at the flag until ClearCache resets it. The three static dictionaries hold
 * the same entry objects, so a change to an entry, such as the offset that GearOffsetStore writes,
 * shows through all of them. The table must be loaded before the first question, otherwise the
 * answers are empty or null.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Mounts;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

/// <summary>One kind of gear as it is seen.</summary>
public sealed class GearEntry
{
    public string id = "";
    public string displayKey = "";
    public GearSlot slot;
    /// <summary>
    /// Keeps the order of the row, which PreviewRarity relies on.
    /// </summary>
    public List<Rarity> availableRarities = [];
    public Sprite? icon;

    /// <summary>What the hero wears; null for what is not seen on him.</summary>
    public Sprite? sprite;

    /// <summary>World units from its usual place on the hero.</summary>
    public Vector2 playerVisualOffset;
    public Vector3 defaultLocalPosition;
    public int sortingOrder;
    public PlayerAnimationSetData? playerAnimationData;
    public UnitAttackType weaponAttackType;
    public float weaponMeleeReach;
    public float weaponRangedAttackRange;
    /// <summary>
    /// The row itself, not a copy: GearOffsetStore writes a changed offset back through it.
    /// </summary>
    public BattleGearData? sourceData;

    /// <summary>Of a mount: its template and its row.</summary>
    public Template? mountPrefab;
    public BattleMountData? mountData;

    public bool HasEditorVisual => sprite != null;

    /// <summary>
    /// The first rarity the row names, not the lowest; Common where it names none.
    /// </summary>
    public Rarity PreviewRarity => availableRarities.Count > 0 ? availableRarities[0] : Rarity.Common;

    public bool SupportsRarity(Rarity rarity) => availableRarities.Contains(rarity);
}

/// <summary>All gear by the place where it is worn, built from the gear table when it is first asked for.</summary>
public static class GearCatalog
{
    public const int HelmetSortingOrder = 4;
    public const int ArmorSortingOrder = 2;
    public const int WeaponSortingOrder = 5;
    public const int MountSortingOrder = 6;

    private static readonly Dictionary<GearSlot, List<GearEntry>> entriesBySlot = [];
    private static readonly Dictionary<(GearSlot Slot, string Id), GearEntry> entriesByKey = [];
    private static readonly Dictionary<string, GearEntry> entriesById = new(StringComparer.Ordinal);
    /// <summary>
    /// Set only after a complete build, so a failed one is tried again at the next question.
    /// </summary>
    private static bool cacheBuilt;

    /// <summary>A new list of what belongs to a place, by id.</summary>
    public static List<GearEntry> GetEntries(GearSlot slot)
    {
        BuildCache();
        // The list is copied, so a caller may sort or shorten it without harm to the cache; the
        // entries in it are still shared.
        return entriesBySlot.TryGetValue(slot, out List<GearEntry>? entries) ? [.. entries] : [];
    }

    public static GearEntry? GetDefaultEntry(GearSlot slot)
    {
        BuildCache();
        // The first by ordinal id, or null where the slot has no entry. Index 0 needs no check,
        // because Add creates a list only together with its first entry.
        return entriesBySlot.GetValueOrDefault(slot)?[0];
    }

    public static GearEntry? GetEntry(GearSlot slot, string? id)
    {
        BuildCache();
        return string.IsNullOrEmpty(id) ? null : entriesByKey.GetValueOrDefault((slot, id));
    }

    public static GearEntry? GetEntry(string? id)
    {
        BuildCache();
        // The id is enough without a slot because Add admits a name only once across all slots.
        return string.IsNullOrEmpty(id) ? null : entriesById.GetValueOrDefault(id);
    }

    public static string EntryKey(GearSlot slot, string id) => $"{slot}|{id}";

    /// <summary>Forgets everything; the next question builds it anew.</summary>
    public static void ClearCache()
    {
        cacheBuilt = false;
        entriesBySlot.Clear();
        entriesByKey.Clear();
        entriesById.Clear();
    }

    /// <summary>
    /// On false the slot is still set, to Helmet, so callers must look at the result before they
    /// use it.
    /// </summary>
    public static bool TryGetSlot(BattleGearType gearType, out GearSlot slot)
    {
        GearSlot? found = gearType switch
        {
            BattleGearType.Weapon => GearSlot.Weapon,
            BattleGearType.Helmet => GearSlot.Helmet,
            BattleGearType.Armor => GearSlot.Clothes,
            BattleGearType.Necklace => GearSlot.Necklace,
            BattleGearType.Ring => GearSlot.Ring,
            BattleGearType.Mount => GearSlot.Mount,
            _ => null,
        };
        slot = found ?? GearSlot.Helmet;
        return found != null;
    }

    /// <summary>
    /// Slots without a case, such as Necklace and Ring, get 0.
    /// </summary>
    public static int GetSortingOrder(GearSlot slot) => slot switch
    {
        GearSlot.Helmet => HelmetSortingOrder,
        GearSlot.Clothes => ArmorSortingOrder,
        GearSlot.Weapon => WeaponSortingOrder,
        GearSlot.Mount => MountSortingOrder,
        _ => 0,
    };

    /// <summary>
    /// Compares character codes, not numbers or letters of a language: "ring_10" comes before
    /// "ring_2".
    /// </summary>
    public static int CompareEntries(GearEntry left, GearEntry right) => string.CompareOrdinal(left.id, right.id);

    private static void BuildCache()
    {
        if (cacheBuilt) return;
        // Starts from nothing, so that entries left by a build that broke off halfway are not
        // taken for duplicates.
        ClearCache();
        if (AllBattleGear.dictData == null)
        {
            GLog.LogError("=== GearCatalog: AllBattleGear has not been initialized ===");
            // Leaves the flag unset, so gear is found as soon as the table is there, without a
            // call to ClearCache.
            return;
        }
        foreach (BattleGearData data in AllBattleGear.dictData.Values) Add(data);
        // Sorting waits until all rows are in; GetDefaultEntry depends on this order.
        foreach (List<GearEntry> entries in entriesBySlot.Values) entries.Sort(CompareEntries);
        cacheBuilt = true;
    }

    private static void Add(BattleGearData? data)
    {
        // Rows without a name, and types that have no slot, are passed over without a message.
        if (string.IsNullOrEmpty(data?.Name) || !TryGetSlot(data.gearType, out GearSlot slot)) return;
        // The first row with a name wins, even where the second belongs to another slot; otherwise
        // the lookup by id alone would be ambiguous.
        if (entriesById.ContainsKey(data.Name))
        {
            GLog.LogError($"=== GearCatalog: duplicate gear id - {data.Name} ({slot}) ===");
            return;
        }
        // Values are taken over as they are at this moment: rarities into a list of its own,
        // pictures as found now. A row or drawing that changes later is seen here only after
        // ClearCache and a new build. A row without a display key shows its name.
        var entry = new GearEntry
        {
            id = data.Name,
            displayKey = string.IsNullOrEmpty(data.displayKey) ? data.Name : data.displayKey,
            slot = slot,
            availableRarities = [.. data.rarities ?? []],
            icon = SpriteOf(data.icon),
            sprite = SpriteOf(data.battleSprite),
            playerVisualOffset = data.playerVisualOffset,
            sortingOrder = GetSortingOrder(slot),
            playerAnimationData = data.playerAnimationData,
            weaponAttackType = data.ResolvedWeaponAttackType,
            weaponMeleeReach = data.ResolvedWeaponMeleeReach,
            weaponRangedAttackRange = data.ResolvedWeaponRangedAttackRange,
            sourceData = data,
        };
        if (!entriesBySlot.TryGetValue(slot, out List<GearEntry>? entries)) entriesBySlot[slot] = entries = [];
        entries.Add(entry);
        entriesByKey[(slot, entry.id)] = entry;
        entriesById[entry.id] = entry;
    }

    /// <summary>The drawing of an icon that a table names, in the colours of a set; null where there is none.</summary>
    public static Sprite? SpriteOf(AssetReference reference, string set = "") =>
        reference.IsValid && GamePuppets.IsReady && KitArt.Library.Has(reference.Address!) ? KitArt.Sprite(reference.Address!, set) : null;
}
