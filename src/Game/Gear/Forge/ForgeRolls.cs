using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Gear;

/// <summary>Decides what comes off the anvil. Rarity first, then type, for weapons the category, then the piece: no type and no category is rarer for having fewer pieces.</summary>
public static class ForgeRolls
{
    /// <summary>The first starter piece is always the weapon; the others follow in any order.</summary>
    /// <param name="record">Knows which were forged already.</param>
    /// <param name="typeOrder">All types that are forged.</param>
    /// <param name="random">Source of chance.</param>
    /// <param name="gearType">The type.</param>
    public static bool TryRollStarterType(UserGear record, IReadOnlyList<BattleGearType> typeOrder, Random random, out BattleGearType gearType)
    {
        gearType = BattleGearType.Weapon;
        List<BattleGearType> left = [.. typeOrder.Where(type => !record.HasGrantedStarterForgeType(type))];
        if (left.Count == 0) return false;
        if (record.HasStartedStarterForgeGuarantee()) gearType = left[random.Next(left.Count)];
        return true;
    }

    /// <param name="weights">Chances by rarity; they are changed: what has no piece gets none.</param>
    /// <param name="typeOrder">All types that are forged.</param>
    /// <param name="piecesOf">The pieces of a rarity.</param>
    /// <param name="random">Source of chance.</param>
    /// <param name="gearData">The piece.</param>
    /// <param name="rarity">Its rarity.</param>
    public static bool TryRoll(float[] weights, IReadOnlyList<BattleGearType> typeOrder, Func<Rarity, List<BattleGearData>> piecesOf, Random random,
        [NotNullWhen(true)] out BattleGearData? gearData, out Rarity rarity)
    {
        gearData = null;
        var pieces = new List<BattleGearData>?[RarityUtility.GearRarityCount];
        for (int i = 0; i < pieces.Length; i++)
        {
            if (weights[i] > 0 && RarityUtility.TryGetByGearIndex(i, out Rarity candidate))
            {
                List<BattleGearData> forgeable = piecesOf(candidate).FindAll(data => typeOrder.Contains(data.gearType) && data.SupportsRarity(candidate) && data.TryGetMainAttribute(out _));
                if (forgeable.Count > 0) pieces[i] = forgeable;
            }
            if (pieces[i] == null) weights[i] = 0;
        }
        rarity = GearRarityProgression.RollRarity(weights, random);
        if (pieces[RarityUtility.GetGearIndex(rarity)] is not { } all) return false;

        BattleGearType type = Pick([.. typeOrder.Where(wanted => all.Exists(data => data.gearType == wanted))], random);
        List<BattleGearData> ofType = all.FindAll(data => data.gearType == type);
        if (type == BattleGearType.Weapon)
        {
            BattleWeaponCategory category = Pick([.. ofType.Select(data => data.weaponCategory).Distinct()], random);
            ofType = ofType.FindAll(data => data.weaponCategory == category);
        }
        gearData = Pick(ofType, random);
        return true;
    }

    private static T Pick<T>(List<T> choices, Random random) => choices[random.Next(choices.Count)];
}
