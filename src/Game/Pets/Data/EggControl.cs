/*
 * Keeps the eggs of the table by id and draws pets from them by weight. Initialize first gives the
 * eggs of each element a common icon, then lets in those that pass validation; lookups go through
 * EggIds, so ids of older saves still lead to an egg. EggSystem wraps the lookup and the draw and
 * logs an error when either fails. Until Initialize has run, and again after ResetRuntime,
 * DictData is null and lookups find nothing.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>The egg table.</summary>
public sealed class EggDataCollection : GameDataCollectionBase
{
    /// <summary>All eggs.</summary>
    [AllRows]
    public List<EggData?>? listEggData { get; set; }

    public override void InitializeRuntime() => EggControl.Initialize(this);
}

/// <summary>The eggs by id, in the order of their table. Eggs that nobody can hatch from are left out.</summary>
public static class EggControl
{
    /// <summary>Null before the table is up.</summary>
    public static OrderedDictionary<string, EggData>? DictData { get; private set; }

    public static bool IsInitialized => DictData != null;

    public static void Initialize(EggDataCollection? collection)
    {
        DictData = new(StringComparer.Ordinal);
        // Without a table the dictionary stays empty but not null, so IsInitialized is true all
        // the same.
        if (collection?.listEggData is not { } eggs) return;
        // Must come before the loop: TryValidate faults an egg without an icon, and this step may
        // be what gives it one.
        ApplyElementDisplayIcons(eggs);
        foreach (EggData? egg in eggs)
        {
            // An egg without a name or with an empty pool is skipped without a report. It has
            // taken part in the icon step before, so it can still lend its picture to its element.
            if (string.IsNullOrEmpty(egg?.EggId) || !egg.HasHatchCandidates) continue;
            if (!egg.TryValidate(out string error)) Report(egg, Fault("=== EggControl: 蛋配置无效 - " + egg.EggId + ", " + error + " ===", error));
            else if (!DictData.TryAdd(egg.EggId, egg)) Report(egg, Fault("=== EggControl: 蛋 ID 重复 - " + egg.EggId + " ===", $"has the same id as another egg: {egg.EggId}"));
        }
    }

    public static IReadOnlyList<EggData> GetAll() => DictData?.Values ?? (IReadOnlyList<EggData>)[];

    /// <inheritdoc cref="EggIds.GetCanonicalId"/>
    public static string GetCanonicalId(string? eggId) => EggIds.GetCanonicalId(DictData, eggId);

    /// <inheritdoc cref="EggIds.GetLegacyElementFallbackId"/>
    public static string GetLegacyElementFallbackId(string? eggId) => EggIds.GetLegacyElementFallbackId(eggId);

    /// <summary>Finds an egg, also by an id of older saves.</summary>
    public static bool TryGet(string? eggId, [NotNullWhen(true)] out EggData? egg)
    {
        // An exact id wins; otherwise the canonical one is tried, so "pet_egg_rare_01" finds
        // "egg_leaf_rare" if the table has it.
        egg = EggIds.Find(DictData, eggId);
        return egg != null;
    }

    public static bool TryGetCategoryEgg(UnitElement element, Rarity rarity, [NotNullWhen(true)] out EggData? egg)
    {
        egg = DictData?.GetValueOrDefault(EggCategoryUtility.BuildEggId(element, rarity));
        // With no egg found, the left side compares null with an element and is true, so the
        // rarity of a null egg is not read.
        if (egg?.element != element || egg.rarity != rarity) egg = null;
        return egg != null;
    }

    /// <summary>Draws who hatches, by weight.</summary>
    public static bool TryRollPet(EggData? egg, [NotNullWhen(true)] out BattlePetData? pet, Random? random = null)
    {
        // IsValid checks the whole egg anew at each draw. Pick relies on it: the pool is not
        // empty, each place holds a pet and each weight is above 0.
        pet = egg?.IsValid == true ? Pick(egg.petPool!, (random ?? GameRandom.Source).NextSingle()) : null;
        return pet != null;
    }

    /// <summary>The pet of a pool that a number from 0 to 1 stands for.</summary>
    public static BattlePetData? Pick(IReadOnlyList<EggPetPoolEntry?> pool, float chance)
    {
        float sum = 0;
        for (int i = 0; i < pool.Count; i++) sum += pool[i]!.weight;
        // Weights 1 and 3 with chance 0.5 give a rest of 2; the first leaves 1, the second -2, so
        // the second pet is drawn. Up to 0.25 it is the first.
        float rest = sum * chance;
        for (int i = 0; i < pool.Count; i++)
        {
            rest -= pool[i]!.weight;
            if (rest <= 0) return pool[i]!.petData;
        }
        // Rounding can leave a tiny rest above 0 after the last weight; the last pet then takes
        // it. An empty pool would throw here.
        return pool[^1]!.petData;
    }

    public static void ResetRuntime() => DictData = null;

    /// <summary>All eggs of an element show the picture of one of them.</summary>
    private static void ApplyElementDisplayIcons(List<EggData?> eggs)
    {
        // Built from the raw list, as DictData is still empty now. Of two eggs with one name the
        // later counts here, while DictData keeps the earlier.
        Dictionary<string, EggData> byName = new(StringComparer.Ordinal);
        foreach (EggData? egg in eggs)
            if (!string.IsNullOrEmpty(egg?.Name)) byName[egg.Name] = egg;
        foreach (UnitElement element in EggCategoryUtility.SupportedElements)
        {
            // For Leaf this is "egg_leaf_uncommon".
            string source = EggCategoryUtility.BuildEggId(element, EggCategoryUtility.GetElementIconSourceRarity(element));
            if (byName.GetValueOrDefault(source) is not { icon: { IsValid: true } icon })
            {
                GLog.LogError("=== EggControl: 元素蛋显示图缺失 - element=" + element + ", sourceEgg=" + source + " ===");
                // The eggs of this element keep the icons they have; those without one fail
                // validation later.
                continue;
            }
            foreach (EggData? egg in eggs)
            {
                if (egg?.element != element) continue;
                // A differing icon is reported, yet replaced all the same, so it does not keep the
                // egg out.
                if (egg.icon != icon) Report(egg, Fault("=== EggControl: 蛋图标与元素不一致 - " + egg.EggId + " ===", $"shows '{egg.icon}' instead of '{icon}', the picture of its element"));
                egg.icon = icon;
            }
        }
    }
}

/// <summary>Draws pets out of eggs, and says in the log where that cannot be.</summary>
public static class EggSystem
{
    public static bool TryRollPet(string? eggId, [NotNullWhen(true)] out BattlePetData? pet)
    {
        pet = null;
        if (EggControl.TryGet(eggId, out EggData? egg)) return TryRollPet(egg, out pet);
        GLog.LogError("=== EggSystem: 找不到蛋配置 - " + (eggId ?? "null") + " ===");
        return false;
    }

    public static bool TryRollPet(EggData? egg, [NotNullWhen(true)] out BattlePetData? pet)
    {
        if (EggControl.TryRollPet(egg, out pet)) return true;
        GLog.LogError("=== EggSystem: 蛋没有有效的可孵化单位 - " + (egg?.EggId ?? "null") + " ===");
        return false;
    }
}
