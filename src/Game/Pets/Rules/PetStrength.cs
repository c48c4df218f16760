using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>How strong a pet is, with what it has beyond its kind.</summary>
/// <param name="Damage">Of a blow.</param>
/// <param name="Health">At the most.</param>
/// <param name="AttackInterval">Seconds between two blows.</param>
public readonly record struct PetStrength(int Damage, int Health, float AttackInterval)
{
    private const float ShortestAttackInterval = 0.01f;

    /// <summary>Null for a pet whose row has no unit.</summary>
    public static PetStrength? Of(UserPetInstance pet, BattlePetData data, GrowPetConfig? config)
    {
        if (data.unitData is not { } unit) return null;
        double damage = GrowPetFormula.CalculatePetAttribute(unit, AttributeType.Damage, pet.level, data.rarity, config);
        double health = GrowPetFormula.CalculatePetAttribute(unit, AttributeType.Health, pet.level, data.rarity, config), share = 1;
        float interval = GrowPetFormula.CalculatePetAttackInterval(unit, config);
        foreach ((AttributeType type, float value) in OwnAttributes(pet))
        {
            if (type == AttributeType.Damage) damage += value;
            else if (type == AttributeType.Health) health += value;
            else if (type == AttributeType.HealthPercent) share += value;
            else if (type == AttributeType.AttackSpeed) interval += value;
        }
        return new PetStrength(Whole(damage, 0), Whole(share * health, 1), MathF.Max(ShortestAttackInterval, interval));
    }

    /// <summary>What a pet has beyond its kind. Only the first two count.</summary>
    public static IEnumerable<BattlePetAttributeSnapshot> OwnAttributes(UserPetInstance pet)
    {
        for (int i = 0; i < Math.Min(pet.attributes.Count, UserAttributeValue.MaxConfiguredCount); i++)
            if (pet.attributes[i] is { } entry && entry.TryResolve(out AttributeData? attribute, out float value)) yield return new BattlePetAttributeSnapshot(attribute!.attributeType, value);
    }

    /// <summary>Halves go to the even number.</summary>
    private static int Whole(double value, int least) => (int)Math.Clamp(Math.Round(value, MidpointRounding.ToEven), least, int.MaxValue);
}
