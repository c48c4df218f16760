/*
 * Turns owned pets and their rows into snapshots that are worked out anew on each call and change
 * nothing in the record. Describe serves the page: strength at the pet's own level, tricks, and a
 * comparison of its kind at level 1. PrepareForBattle goes through the fighters in order and calls
 * PrepareTricks for each. The page gives up on a pet without strength, while a battle takes it
 * along with fallback numbers.
 */
using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>Describes pets: for the page of one, and for a battle.</summary>
public static class PetInfoRules
{
    /// <summary>Null for a pet whose row has no unit.</summary>
    public static GrowPetInfoSnapshot? Describe(GrowPetEntry entry, PetTables tables)
    {
        (UserPetInstance pet, BattlePetData data) = (entry.userPet, entry.petData);
        // This must come first: a strength is there only when the row has a unit, and the lines
        // below use that unit without asking again.
        if (PetStrength.Of(pet, data, tables.Config) is not { } strength) return null;
        UnitData unit = data.unitData!;
        (float damage, float health, float speed) = Radar(data, tables);
        // The passive list is as long as PassiveCountOf says, not as long as the stored ids. A
        // place without a sound trick holds null, so the others keep their positions.
        return new GrowPetInfoSnapshot
        {
            entry = entry,
            displayNameKey = unit.displayKey,
            icon = unit.icon,
            prefabName = unit.unitName,
            element = unit.element,
            rarity = data.rarity,
            level = UnitFormula.NormalizeLevel(pet.level),
            damage = strength.Damage,
            health = strength.Health,
            attackInterval = strength.AttackInterval,
            attacksPerSecond = 1 / strength.AttackInterval,
            power = PowerFormula.Calculate(strength.Health, strength.Damage, 0, strength.AttackInterval, unit.ResolvedAttackType),
            growthRate = unit.ResolvedGrowthRate,
            baseDamageNormalized = damage,
            baseHealthNormalized = health,
            baseAttackSpeedNormalized = speed,
            isLocked = pet.isLocked,
            gender = pet.gender,
            activeSkill = Show(tables.FindSkill(pet.activeSkillId, PetSkillMode.Active)),
            passiveSkills = [.. Enumerable.Range(0, PetRules.PassiveCountOf(pet, data.rarity)).Select(i => Show(tables.FindSkill(pet.passiveSkillIds.ElementAtOrDefault(i), PetSkillMode.Passive)))],
        };
    }

    /// <summary>The pets of a battle. One whose row has no unit goes along, weak as it is.</summary>
    public static BattlePetLoadoutSnapshot PrepareForBattle(IReadOnlyList<GrowPetEntry> fighters, PetTables tables, PetWarnings warnings)
    {
        List<BattlePetLoadoutEntry> entries = [];
        foreach (GrowPetEntry fighter in fighters)
        {
            UserPetInstance pet = fighter.userPet;
            if (pet.instanceId.Length == 0) continue;
            // The fallback keeps such a pet in the line-up, and its 1s keep later divisions by the
            // interval from meeting zero.
            PetStrength strength = PetStrength.Of(pet, fighter.petData, tables.Config) ?? new PetStrength(0, 1, 1);
            entries.Add(new BattlePetLoadoutEntry(pet.instanceId, fighter.petData, strength.Damage, strength.Health, strength.AttackInterval,
                PrepareTricks(pet, tables, warnings), PetStrength.OwnAttributes(pet)));
        }
        return entries.Count == 0 ? BattlePetLoadoutSnapshot.Empty : new BattlePetLoadoutSnapshot(entries);
    }

    /// <summary>The sound tricks of a pet; the others are told once.</summary>
    public static BattlePetSkillLoadoutSnapshot PrepareTricks(UserPetInstance? pet, PetTables tables, PetWarnings warnings)
    {
        if (pet == null) return BattlePetSkillLoadoutSnapshot.Empty;
        // The prefix keeps these warnings apart from those of PetReadiness, which uses the bare
        // instance id as a key.
        string id = pet.instanceId, key = "battle:" + id;
        PetSkillData? active = tables.FindSkill(pet.activeSkillId, PetSkillMode.Active);
        // A missing id and an unknown one share a key, so a pet is reported for one of them only.
        if (string.IsNullOrEmpty(pet.activeSkillId)) warnings.Once(key + ":active", "战斗主动技能缺失 instanceId=" + id);
        else if (active == null) warnings.Once(key + ":active", "战斗主动技能配置无效 instanceId=" + id + ", skillId=" + pet.activeSkillId);

        if (pet.passiveSkillIds.Count == 0) warnings.Once(key + ":passive", "战斗被动技能缺失 instanceId=" + id);
        List<PetSkillData> passives = [];
        // Unlike on the page, bad tricks leave no gap: of three ids with the second unknown, two
        // tricks go into battle. The index in the key lets each bad place be told separately.
        for (int i = 0; i < pet.passiveSkillIds.Count; i++)
        {
            if (tables.FindSkill(pet.passiveSkillIds[i], PetSkillMode.Passive) is { } skill) passives.Add(skill);
            else warnings.Once(key + ":passive:" + i.ToString(System.Globalization.CultureInfo.InvariantCulture), "战斗被动技能配置无效 instanceId=" + id + ", skillId=" + pet.passiveSkillIds[i]);
        }
        return new BattlePetSkillLoadoutSnapshot(active, passives);
    }

    /// <summary>
    /// The snapshot would accept null and come out blank; null is passed on instead so that a page
    /// can tell a missing trick.
    /// </summary>
    private static GrowPetSkillSnapshot? Show(PetSkillData? skill) => skill == null ? null : new GrowPetSkillSnapshot(skill);

    /// <summary>How a kind compares with the best of all kinds when they are young.</summary>
    private static (float Damage, float Health, float Speed) Radar(BattlePetData data, PetTables tables)
    {
        // Starting from its own values means the best is never below them, even when no pet table
        // is loaded.
        Vector3 own = Young(data, tables.Config), best = own;
        // The maximum is taken for each value by itself, so best damage and best health may come
        // from different kinds.
        foreach (BattlePetData other in tables.Pets?.Values ?? (IEnumerable<BattlePetData>)[])
            if (other.unitData != null) best = Vector3.Max(best, Young(other, tables.Config));
        return (NormalizeRadarValue(own.X, best.X), NormalizeRadarValue(own.Y, best.Y), NormalizeRadarValue(own.Z, best.Z));
    }

    /// <summary>
    /// Speed is the inverse of the interval, so that more is better in all three: 0.5 seconds gives
    /// 2.
    /// </summary>
    private static Vector3 Young(BattlePetData data, GrowPetConfig? config) => new(
        GrowPetFormula.CalculatePetAttribute(data.unitData, AttributeType.Damage, 1, data.rarity, config),
        GrowPetFormula.CalculatePetAttribute(data.unitData, AttributeType.Health, 1, data.rarity, config),
        1 / GrowPetFormula.CalculatePetAttackInterval(data.unitData, config));

    /// <summary>
    /// A best of 0 or less gives 0 rather than a division by zero; otherwise 20 against a best of
    /// 80 gives 0.25.
    /// </summary>
    private static float NormalizeRadarValue(float value, float maximum) => maximum <= 0 ? 0 : MathF.Min(1, MathF.Max(0, value) / maximum);
}
