/*
 * Works out the health, damage, attack type and other battle values of a unit that is being made
 * or refreshed. ApplyValues leads one UnitRuntimeData through the row, the caller's changes, the
 * ally bonuses and the weapon. Camp and role decide which steps touch it: enemy monsters are
 * scaled by level and encounter, the ally hero gets gear, practice and mounts, and pets get
 * mounts. Level, encounter and gear are read from BattleData, so they must be in place beforehand.
 * After health has changed, currentHealth is read from it again, so that the unit starts full.
 */
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Mounts;
using HammerHatch.Rivals;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

// What a new unit is worth. The order of the steps is part of the result: a value that is set drops what was added before it.
public static partial class BattleUnitControl
{
    /// <summary>All that makes a unit strong, from its row to the player's progress.</summary>
    /// <param name="runtimeData">Whose values are filled.</param>
    /// <param name="weaponId">What a hero holds.</param>
    /// <param name="configureRuntimeData">Changes the values before the hero's and the pets' bonuses count.</param>
    private static void ApplyValues(UnitRuntimeData runtimeData, string? weaponId, Action<UnitRuntimeData>? configureRuntimeData)
    {
        ApplyUnitData(runtimeData);
        // Has to follow the row, which replaces the whole attribute set and would wipe out these
        // changes. The other player's hero gets his gear and practice through this call.
        configureRuntimeData?.Invoke(runtimeData);
        ApplyAllyProgressionAttributes(runtimeData);
        // Comes last, because it sets the attack range and replaces the row's attack type, reach
        // and bullet.
        ApplyPlayerWeaponCombat(runtimeData, weaponId);
    }

    /// <summary>Takes over the row; enemies grow with the level and its difficulty, the hero gets what his gear gives.</summary>
    public static void ApplyUnitData(UnitRuntimeData runtimeData)
    {
        // A row that is already there is kept; otherwise it is looked up by prefab name. Without
        // one the method ends here and leaves the data as it was, though ApplyValues still goes on
        // with its later steps.
        if ((runtimeData.unitData ??= ResolveUnitData(runtimeData.prefabName)) is not { } row) return;
        runtimeData.hasSuperArmor = row.hasSuperArmor;
        runtimeData.playHurtAnimation = row.playHurtAnimation;
        runtimeData.isStationary = row.isStationary;
        runtimeData.element = row.ResolvedElement;
        runtimeData.attackType = row.ResolvedAttackType;
        runtimeData.meleeReach = row.ResolvedMeleeReach;
        runtimeData.bulletData = row.bulletData;
        runtimeData.bulletEmission = new BulletEmissionSettings();
        runtimeData.deathVFX = row.deathVFX;
        runtimeData.moveVFX = row.moveVFX;
        runtimeData.glowTier = row.glowTier;
        runtimeData.attributes = row.CreateRuntimeAttributes();
        runtimeData.currentHealth = runtimeData.GetAttribute(AttributeType.Health);
        // Fills the name from the row for callers that gave a row alone; CreateUnit picks the
        // template by it afterwards.
        if (string.IsNullOrEmpty(runtimeData.prefabName)) runtimeData.prefabName = row.unitName;

        // Another player's hero is an enemy but no monster, so level, difficulty and stage do not
        // scale him.
        if (IsEnemyMonster(runtimeData))
        {
            ResolvedEncounterData? encounter = BattleData.currentEncounter;
            // The encounter's level counts first, then the one of the level data, and 1 if neither
            // is there.
            UnitFormula.ApplyEnemyLevel(runtimeData, encounter?.unitLevel ?? BattleData.currentLevelData?.unitLevel ?? 1);
            ApplyEnemyDifficulty(runtimeData, encounter?.difficultyData);
            ApplyEncounterProgression(runtimeData);
            ApplyLevelEnemyStatMultiplier(runtimeData);
            CampaignStageEnemyStatRule.Apply(encounter?.levelData ?? BattleData.currentLevelData, runtimeData);
        }
        ApplyPlayerGearAttributes(runtimeData);
    }

    public static void ApplyEnemyDifficulty(UnitRuntimeData runtimeData, EncounterDifficultyData? difficultyData)
    {
        if (difficultyData == null) return;
        // Of the three scalings from BattleData this is the one that touches defense; the other
        // two leave it at a factor of 1.
        ScaleEnemy(runtimeData, difficultyData.ResolvedHealthMultiplier, difficultyData.ResolvedDamageMultiplier, difficultyData.ResolvedDefenseMultiplier);
    }

    public static void ApplyEncounterProgression(UnitRuntimeData runtimeData)
    {
        if (BattleData.currentEncounter is not { } encounter) return;
        // A negative multiplier counts as 0: -0.5 scales the base to nothing, and ScaleEnemy still
        // leaves the enemy 1 current health.
        ScaleEnemy(runtimeData, MathF.Max(0, encounter.progressionHealthMultiplier), MathF.Max(0, encounter.progressionDamageMultiplier));
    }

    public static void ApplyLevelEnemyStatMultiplier(UnitRuntimeData runtimeData)
    {
        // One factor serves both health and damage. The encounter's goes before the level's, and
        // with neither it is 1, which changes nothing.
        float multiplier = BattleData.currentEncounter?.enemyStatMultiplier ?? BattleData.currentLevelData?.ResolvedEnemyStatMultiplier ?? 1;
        ScaleEnemy(runtimeData, multiplier, multiplier);
    }

    /// <summary>Sums, then what gear sets, then the health in percent; for the player's hero only.</summary>
    public static void ApplyPlayerGearAttributes(UnitRuntimeData runtimeData)
    {
        // The camp test keeps the player's gear off another player's hero, who has the same role.
        if (runtimeData is not { camp: UnitCamp.Ally, role: UnitRole.Hero, attributes: { } attributes }) return;
        ApplyGearValues(attributes, BattleData.gearAttributes);
        // Follows the gear values because the gear itself can bring HealthPercent, and the
        // percentage should count on the health that gear has already raised.
        ApplyHealthPercent(runtimeData);
        runtimeData.currentHealth = attributes.Get(AttributeType.Health);
    }

    public static void ApplyHealthPercent(UnitRuntimeData runtimeData)
    {
        float percent = runtimeData.GetAttribute(AttributeType.HealthPercent);
        // Zero or a negative percentage is passed over, so this step cannot lower health.
        if (percent > 0) runtimeData.attributes?.Modify(AttributeType.Health, percent, AttributeModifierOp.AddPercent);
    }

    /// <summary>The player's practice strengthens his hero; his mounts strengthen hero and pets.</summary>
    public static void ApplyAllyProgressionAttributes(UnitRuntimeData runtimeData)
    {
        // Monsters on the player's side get nothing here; the bonuses are for his hero and pets.
        if (runtimeData is not { camp: UnitCamp.Ally, role: UnitRole.Hero or UnitRole.Pet, attributes: { } attributes }) return;
        bool isHero = runtimeData.role == UnitRole.Hero;
        float damageRate = 0, healthRate = 0;
        if (isHero && GrowSystem.TryGetInstance(out GrowSystem? growth))
        {
            GrowAttributeTotals totals = growth.GetAttributeTotals();
            // Practice counts in whole percent, so 20 becomes 0.2; a negative total becomes 0. For
            // a pet the rate stays 0.
            damageRate = Math.Max(0, totals.damage) * 0.01f;
            healthRate = Math.Max(0, totals.health) * 0.01f;
        }
        MountSystem.TryGetInstance(out MountSystem? mounts);
        if (mounts != null)
        {
            MountGlobalAttributeBonus bonus = mounts.GetGlobalAttributeBonus();
            // The mounts' rates are fractions already and are summed with practice before
            // multiplying: 0.2 from practice and 0.1 from mounts make a factor of 1.3, not 1.2
            // times 1.1, which would be 1.32.
            damageRate += bonus.damageRate;
            healthRate += bonus.healthRate;
        }
        attributes.Modify(AttributeType.Damage, 1 + damageRate, AttributeModifierOp.Multiply);
        attributes.Modify(AttributeType.Health, 1 + healthRate, AttributeModifierOp.Multiply);
        // Of the ridden mount's affixes the pets have what they have of their hero's gear, too.
        foreach (UserAttributeValue value in mounts?.GetEquippedAttributeValues() ?? [])
            if (value.TryResolve(out AttributeData? data, out float amount) && (isHero ? AttributeUtility.IsGearAffix(data!.attributeType) : BattlePetControl.TakesFromHero(data!.attributeType)))
                attributes.Modify(data.attributeType, amount, AttributeModifierOp.Add);
        // Read after the mount's affixes, since one of them may have raised health once more.
        runtimeData.currentHealth = attributes.Get(AttributeType.Health);
    }

    /// <summary>A hero fights as his weapon does.</summary>
    public static void ApplyPlayerWeaponCombat(UnitRuntimeData runtimeData, string? weaponId)
    {
        // Camp is not asked, so the other player's hero gets his weapon here too. A hero without a
        // weapon keeps the attack type and reach of his row.
        if (runtimeData.role != UnitRole.Hero || string.IsNullOrEmpty(weaponId)) return;
        // An unknown id and a piece of gear that is no weapon both end here, with the row's combat
        // values still standing.
        if (FindWeapon(weaponId) is not { } weapon)
        {
            GLog.LogError("=== BattleUnitControl: hero weapon BattleGearData not found - " + weaponId + " ===");
            return;
        }
        runtimeData.attackType = weapon.ResolvedWeaponAttackType;
        runtimeData.hasWeaponCategory = true;
        runtimeData.weaponCategory = weapon.weaponCategory;
        runtimeData.weaponAttackSFX = weapon.attackSFX;
        runtimeData.meleeReach = weapon.ResolvedWeaponMeleeReach;
        // Set, not added: the weapon's range takes the place of what row, gear and mount gave
        // before.
        runtimeData.attributes?.Modify(AttributeType.AttackRange, weapon.ResolvedWeaponRangedAttackRange, AttributeModifierOp.Set);
        runtimeData.bulletData = weapon.ResolvedWeaponBulletData;
        runtimeData.bulletEmission = weapon.CreateResolvedWeaponBulletEmission();
        // This is logged and no more; the hero is still made, with no bullet data.
        if (runtimeData is { attackType: UnitAttackType.Ranged, bulletData: null })
            GLog.LogError("=== BattleUnitControl: ranged hero weapon has no BulletData - " + weaponId + " ===");
    }

    /// <summary>The other player's hero brings his own gear and practice.</summary>
    public static void ApplyPlunderHeroAttributes(UnitRuntimeData? runtimeData, BattlePlunderHeroSnapshot? heroSnapshot)
    {
        // Passed by CreatePlunderHeroUnit as the change between row and weapon. It stands in for
        // the gear and ally steps, which skip him because he is an enemy.
        if (runtimeData?.attributes is not { } attributes || heroSnapshot == null) return;
        // Gear goes first, as its override values are set and would drop the multipliers below if
        // they came later.
        ApplyGearValues(attributes, heroSnapshot.GearSnapshot.attributes);
        ApplyHealthPercent(runtimeData);
        // Growth and the snapshot's own multiplier are applied one after the other, so they
        // multiply: 1.2 and 1.5 make 1.8.
        attributes.Modify(AttributeType.Damage, GrowSystem.CalculateAttributeMultiplier(heroSnapshot.GrowthDamage), AttributeModifierOp.Multiply);
        attributes.Modify(AttributeType.Health, GrowSystem.CalculateAttributeMultiplier(heroSnapshot.GrowthHealth), AttributeModifierOp.Multiply);
        attributes.Modify(AttributeType.Damage, heroSnapshot.DamageMultiplier, AttributeModifierOp.Multiply);
        attributes.Modify(AttributeType.Health, heroSnapshot.HealthMultiplier, AttributeModifierOp.Multiply);
        runtimeData.currentHealth = MathF.Max(1, attributes.Get(AttributeType.Health));
    }

    /// <summary>
    /// Also vouches that attributes are not null; ScaleEnemy and CampaignStageEnemyStatRule use
    /// them unchecked after this test.
    /// </summary>
    internal static bool IsEnemyMonster(UnitRuntimeData runtimeData) =>
        runtimeData is { camp: UnitCamp.Enemy, role: UnitRole.Monster, attributes: not null };

    /// <summary>
    /// Works on the base values, so difficulty, progression and level factors build on each other.
    /// Calling one of those steps twice on the same data scales it twice.
    /// </summary>
    private static void ScaleEnemy(UnitRuntimeData runtimeData, float health, float damage, float defense = 1)
    {
        if (!IsEnemyMonster(runtimeData)) return;
        UnitAttributeSet attributes = runtimeData.attributes!;
        attributes.ScaleBase(AttributeType.Health, health);
        attributes.ScaleBase(AttributeType.Damage, damage);
        attributes.ScaleBase(AttributeType.Defense, defense);
        // At least 1, so that a tiny or zero factor does not bring an enemy into battle already
        // dead.
        runtimeData.currentHealth = MathF.Max(1, attributes.Get(AttributeType.Health));
    }

    private static void ApplyGearValues(UnitAttributeSet attributes, BattleGearAttributeSnapshot gear)
    {
        // Sums before overrides: if a type is in both lists, with 10 to add and 5 to set, it ends
        // at 5.
        foreach ((AttributeType type, float value) in gear.UnitValues) attributes.Modify(type, value, AttributeModifierOp.Add);
        foreach ((AttributeType type, float value) in gear.UnitOverrideValues) attributes.Modify(type, value, AttributeModifierOp.Set);
    }

    /// <summary>
    /// Null for an unloaded table, an unknown id or gear of another type, so callers need one
    /// check.
    /// </summary>
    internal static BattleGearData? FindWeapon(string weaponId) =>
        AllBattleGear.dictData?.GetValueOrDefault(weaponId) is { gearType: BattleGearType.Weapon } weapon ? weapon : null;
}

/// <summary>The very first stage makes its enemies a little tougher, so that there is something to hit.</summary>
public static class CampaignStageEnemyStatRule
{
    /// <summary>
    /// A null level matches nothing and gives false.
    /// </summary>
    public static bool IsFirstCampaignStage(LevelData? levelData) => levelData is { levelType: LevelType.Campaign, chapterID: 1, levelID: 1 };

    public static void Apply(LevelData? levelData, UnitRuntimeData runtimeData)
    {
        // Runs after the enemy scalings and adds fixed amounts, which is why ApplyUnitData calls
        // it last among them.
        if (!IsFirstCampaignStage(levelData) || !BattleUnitControl.IsEnemyMonster(runtimeData)) return;
        runtimeData.attributes!.Modify(AttributeType.Health, CampaignBalance.Current.firstStageHealth, AttributeModifierOp.Add);
        // Health goes up for all monsters of the stage, damage just for those whose row shows them
        // as common.
        if (runtimeData.unitData?.enemyDisplayRarity == Rarity.Common)
            runtimeData.attributes.Modify(AttributeType.Damage, CampaignBalance.Current.firstStageDamage, AttributeModifierOp.Add);
        runtimeData.currentHealth = MathF.Max(1, runtimeData.GetAttribute(AttributeType.Health));
    }
}
