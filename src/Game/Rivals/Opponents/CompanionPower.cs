/*
 * Turns pets and spells into power numbers that can be added to a hero's. OfPets gives each pet
 * the power of a fighter of its own, raised by its skills, and adds them up; OfSpells takes a
 * capped share of the hero's power. The private estimates yield such shares, where 0.1 means a
 * tenth more. Nothing is stored between calls.
 */
using HammerHatch.Pets;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Rivals;

/// <summary>Estimates what pets and tunes are worth in a duel, on the scale of a hero's strength.</summary>
internal static class CompanionPower
{
    /// <summary>
    /// Multipliers of zero or less count as this, so that health and damage keep a positive factor.
    /// </summary>
    private const float SmallestMultiplier = 0.01f;
    /// <summary>
    /// Caps as shares: one pet skill, all skills of one pet, all spells together.
    /// </summary>
    private const double MostPetSkill = 0.3, MostPetSkills = 0.6, MostSpells = 0.8;

    /// <param name="inDuel">Nobody has neighbours whom a shot hits too: shooters are worth no more than others.</param>
    public static long OfPets(BattlePetLoadoutSnapshot? pets, float damageMultiplier, float healthMultiplier, bool inDuel = false)
    {
        long sum = 0;
        foreach (BattlePetLoadoutEntry? pet in pets?.Entries ?? [])
        {
            if (pet == null) continue;
            long plain = PowerFormula.Calculate(
                MathF.Max(healthMultiplier, SmallestMultiplier) * pet.Health, MathF.Max(damageMultiplier, SmallestMultiplier) * pet.Damage, 0, pet.AttackInterval,
                inDuel ? UnitAttackType.Melee : pet.PetData?.unitData?.ResolvedAttackType ?? UnitAttackType.Melee);
            double power = plain * GetPetSkillMultiplier(pet.Skills);
            // Capped before the cast, since a double this large does not fit a long; the sum stops
            // at the limit in the same way.
            sum = PlunderOpponentGenerator.SaturatingAdd(sum, power >= long.MaxValue ? long.MaxValue : (long)Math.Round(power, MidpointRounding.AwayFromZero));
        }
        return sum;
    }

    /// <summary>
    /// Lies between 1 and 1.6. Skills of 0.3, 0.2 and 0.2 make 0.7, which is cut to 0.6.
    /// </summary>
    public static double GetPetSkillMultiplier(BattlePetSkillLoadoutSnapshot skills) =>
        1 + Math.Clamp(Estimate(skills.ActiveSkill) + skills.PassiveSkills.Sum(Estimate), 0, MostPetSkills);

    public static long OfSpells(IReadOnlyList<BattleSpellLoadoutEntry>? spells, HeroCombatStats? hero, float damageMultiplier, float healthMultiplier)
    {
        if (hero == null || spells is not { Count: > 0 }) return 0;
        // Both are divisors in the estimates, hence at least 1.
        double dps = Math.Max(MathF.Max(damageMultiplier, SmallestMultiplier) * hero.Dps, 1);
        double health = Math.Max(MathF.Max(healthMultiplier, SmallestMultiplier) * hero.Health, 1);
        double sum = 0;
        // Each step of rarity adds 2.5 percent: a spell of 0.2 at index 4 counts 0.22. Spells
        // without data are passed over.
        foreach (BattleSpellLoadoutEntry spell in spells)
            if (spell.Data != null) sum += (1 + 0.025 * Math.Max(RarityUtility.GetGearIndex(spell.Data.rarity), 0)) * Estimate(spell, spell.Data, dps, health);
        // Two spells of 0.45 make 0.9, cut to 0.8: with a hero's power of 1000 that is 800.
        return (long)Math.Round(Math.Min(sum, MostSpells) * hero.GetPower(damageMultiplier, healthMultiplier), MidpointRounding.ToEven);
    }

    /// <summary>
    /// Share of the hero's power that one spell is worth. An aura has a flat value, whatever its
    /// cooldown.
    /// </summary>
    private static double Estimate(BattleSpellLoadoutEntry spell, BattleSpellData data, double dps, double health)
    {
        if (data.IsAura) return 0.06;
        double cooldown = Math.Max(spell.CooldownSeconds, 0.1);
        // A fifth of the spell's damage per second, measured against the hero's: 3000 every 10
        // seconds beside 200 gives 300 / 200 * 0.2 = 0.3.
        if (!data.IsSelfHeal) return Math.Clamp(GetCycleDamage(spell, data) / cooldown / dps * 0.2, 0.01, 0.45);
        // In percent mode the value is a fraction of health: 0.2 every 8 seconds gives 0.2 / 8 * 3
        // = 0.075.
        double heal = data.healValueMode == SpellHealValueMode.MaxHealthPercent ? spell.EffectValue * health : spell.EffectValue;
        return Math.Clamp(heal / cooldown / health * 3, 0.01, 0.4);
    }

    /// <summary>All that a tune does each time it sounds.</summary>
    private static double GetCycleDamage(BattleSpellLoadoutEntry spell, BattleSpellData data)
    {
        int hits = data.effectType switch
        {
            SpellEffectType.RepeatedRandomTargetDamage or SpellEffectType.RepeatedTargetAreaDamage => data.ResolvedRepeatCount,
            SpellEffectType.ProjectileRainDamage => data.ResolvedProjectileCount,
            SpellEffectType.ProjectileDamageControlSecondaryDamage => data.ResolvedSequenceTargetCount,
            _ => 1,
        };
        double damage = (double)spell.EffectValue * hits;
        // The second damage comes with every hit: 50 and 10 at multiplier 1.5, four times, make
        // 200 + 60.
        if (data.IsDamageControlSecondaryDamage) damage += (double)data.ResolvedSecondaryDamage * spell.EffectValueMultiplier * hits;
        return Math.Max(damage, 0);
    }

    private static double Estimate(BattlePetSkillSnapshot? skill)
    {
        if (skill == null) return 0;
        bool hasCooldown = skill is { Mode: PetSkillMode.Active, CooldownMode: PetSkillTimeMode.Seconds };
        // Full worth up to 5 seconds of cooldown, half at 10, never below 0.15. Skills without a
        // cooldown in seconds count in full.
        double often = hasCooldown ? Math.Clamp(5 / Math.Max(skill.CooldownSeconds, 1.0), 0.15, 1) : 1;
        double sum = 0;
        foreach (BattlePetSkillEffectSnapshot effect in skill.Effects)
        {
            bool hitsMany = effect.Target is PetSkillTarget.AllEnemies or PetSkillTarget.EnemiesInRange;
            sum += Estimate(effect, skill.DurationSeconds) * (hitsMany ? 1.25 : 1);
        }
        return Math.Clamp(often * sum, 0, MostPetSkill);
    }

    private static double Estimate(BattlePetSkillEffectSnapshot effect, float duration)
    {
        double value = Math.Max(effect.Value, 0);
        // Weights per kind of effect; unlisted kinds add nothing. A sequence counts only beyond
        // one plain attack: three hits of 0.8 give 0.12 * (2.4 - 1) = 0.168. Periodic healing
        // counts its ticks, from 1 to 8: 6 seconds at intervals of 2 make 3.
        return effect.EffectType switch
        {
            PetSkillEffectType.StatModifier or PetSkillEffectType.HealMaxHealth => 0.5 * value,
            PetSkillEffectType.AttackSequence => 0.12 * Math.Max((double)effect.Value * Math.Max(effect.HitCount, 1) - 1, 0),
            PetSkillEffectType.DamageByAttack => 0.12 * value,
            PetSkillEffectType.PeriodicHealMaxHealth => 0.35 * value * Math.Clamp(duration / Math.Max(effect.IntervalSeconds, 0.1), 1, 8),
            PetSkillEffectType.Taunt => 0.03,
            PetSkillEffectType.DamageReduction => 0.6 * value,
            PetSkillEffectType.StoredDamageRelease => 0.15 * Math.Min(Math.Max(effect.MaxAttackRatio, 0), 3 * value),
            PetSkillEffectType.ConditionalDamageBonus => 0.5 * value * Math.Clamp(effect.HealthThreshold, 0, 1),
            PetSkillEffectType.DamageRedirect or PetSkillEffectType.DamageTakenModifier => 0.3 * value,
            _ => 0,
        };
    }
}
