/*
 * Turns the pet table into a lookup by id. InitializeRuntime hands the collection to Initialize,
 * which fills dictData; TryGet and GetAll read that dictionary until ResetRuntime drops it. While
 * there is none, TryGet returns false and GetAll gives an empty list.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Pets;

/// <summary>The pet table.</summary>
public sealed class BattlePetDataCollection : GameDataCollectionBase
{
    /// <summary>All pets.</summary>
    [AllRows]
    public List<BattlePetData?>? listBattlePetData { get; set; }

    public override void InitializeRuntime() => AllBattlePet.Initialize(this);
}

/// <summary>The kinds of pets by id, in the order of their table. Rows with a fault are left out.</summary>
public static class AllBattlePet
{
    /// <summary>Null before the table is up.</summary>
    public static OrderedDictionary<string, BattlePetData>? dictData { get; private set; }

    public static void Initialize(BattlePetDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (BattlePetData? data in collection?.listBattlePetData ?? [])
        {
            if (string.IsNullOrEmpty(data?.PetId)) continue;
            // The first valid row keeps its id. A faulty row is never added, so a later valid one
            // with the same id still gets in.
            if (dictData.ContainsKey(data.PetId)) Report(data, "=== AllBattlePet: duplicate pet id - " + data.PetId + " ===");
            else if (data.IsValid) dictData.Add(data.PetId, data);
            else Report(data, Fault("=== AllBattlePet: 宠物配置无效，检查宠物稀有度、UnitData 以及远程单位 BulletData - " + data.PetId + " ===", "needs a unit that can be a pet, with a projectile if it shoots, and a rarity up to Mythic"));
        }
    }

    public static IReadOnlyList<BattlePetData> GetAll() => dictData?.Values ?? (IReadOnlyList<BattlePetData>)[];

    public static bool TryGet(string? petId, [NotNullWhen(true)] out BattlePetData? data)
    {
        // Null is sorted out first because a dictionary throws on a null key.
        data = string.IsNullOrEmpty(petId) ? null : dictData?.GetValueOrDefault(petId);
        return data != null;
    }

    public static void ResetRuntime() => dictData = null;
}
