/*
 * Walks the data of a coming battle and writes the prefabs and effects it names into a
 * BattleAssetManifest. The public Build methods each start a fresh manifest and pass it through
 * the Collect methods, which go from the large to the small: a squad or wave leads to units, a
 * unit to its attack, an attack to its bullet, and a bullet to its effects. The manifest is the
 * one thing they share, and it holds the errors too, so a fault in one branch does not keep the
 * others from being collected. Source texts grow on the way down and tell where an entry came
 * from.
 */
using System.Globalization;
using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Mounts;
using HammerHatch.Rivals;
using HammerHatch.Spells;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>
/// Lists every template that a battle may create, so that all of them are loaded before it begins. It loads nothing. Faults in the
/// tables become errors of the list, all of them in one go.
/// </summary>
public static partial class BattleAssetCollector
{
    public const string PlayerUnitName = BattleUnitControl.PlayerPrefabName;
    public const string DropPrefabName = "battle_drop_item";
    /// <summary>
    /// The two bullet counts are the bounds that CollectBullet clamps to; the last is what an
    /// effect gets when its caller asks for no number.
    /// </summary>
    private const int BulletPrewarmCount = 2, MostBulletPrewarmCount = 20, VFXPrewarmCount = 1;

    /// <summary>All that a battle on a level needs.</summary>
    /// <param name="resolvedEncounter">The level's waves; null where it cannot be fought.</param>
    public static BattleAssetManifest Build(LevelData? levelData, BattleGearRuntimeSnapshot? gearSnapshot, out ResolvedEncounterData? resolvedEncounter)
    {
        // Set before the null check, so that the early return also leaves the caller with null.
        resolvedEncounter = null;
        var manifest = new BattleAssetManifest();
        if (levelData == null)
        {
            manifest.AddError("LevelData 为空，无法收集战斗资源");
            return manifest;
        }
        CollectPlayer(manifest, gearSnapshot);
        CollectOwnedPets(manifest);
        // The spells are read from the current loadout of GrowSpellSystem, not from an argument,
        // so the result depends on the state of that system at the time of the call.
        CollectSpells(manifest, GrowSpellSystem.ResolveBattleLoadout());
        CollectProps(manifest);
        // A failed encounter adds its error and the work goes on, so a bad theme is still reported
        // in the same pass. The reverse also matters: an unsuitable enemy in a wave adds an error
        // but leaves resolvedEncounter set, so a caller has to look at the errors as well as at
        // null.
        if (EncounterResolver.TryResolve(levelData, out resolvedEncounter, out string error)) CollectWaves(manifest, resolvedEncounter.waves);
        else manifest.AddError("Encounter 解析失败: " + error);
        manifest.AddPrefab(DropPrefabName, BattleAssetUsage.Drop, true, "Battle drop item");
        CollectTerrain(manifest, levelData);
        return manifest;
    }

    /// <summary>All that a duel needs: both sides and the land.</summary>
    public static BattleAssetManifest BuildPlunder(LevelData? levelData, BattlePlunderMatchSnapshot? matchSnapshot)
    {
        var manifest = new BattleAssetManifest();
        // The checks form one chain, so a missing level hides an invalid snapshot, and with either
        // of them nothing at all is collected.
        if (levelData == null) manifest.AddError("LevelData 为空，无法收集 Plunder 资源");
        else if (matchSnapshot is not { IsValid: true }) manifest.AddError("Plunder 阵容快照无效");
        else
        {
            // Both squads write into one manifest; the source text is what tells their pets apart
            // in errors.
            CollectSquad(manifest, matchSnapshot.LocalSquad, "Plunder local squad");
            CollectSquad(manifest, matchSnapshot.OpponentSquad, "Plunder opponent squad");
            CollectProps(manifest);
            CollectTerrain(manifest, levelData);
        }
        return manifest;
    }

    /// <summary>What the hero needs as he is dressed.</summary>
    public static BattleAssetManifest BuildPlayerAssets(BattleGearRuntimeSnapshot? gearSnapshot)
    {
        var manifest = new BattleAssetManifest();
        CollectPlayer(manifest, gearSnapshot);
        CollectProps(manifest);
        return manifest;
    }

    /// <summary>
    /// Null gives an empty manifest without errors, since CollectSpells takes it as no spells.
    /// </summary>
    public static BattleAssetManifest BuildSpellAssets(IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells)
    {
        var manifest = new BattleAssetManifest();
        CollectSpells(manifest, equippedSpells);
        return manifest;
    }

    /// <summary>The player's pets, all of them, since any can be called during a preview. Pets add theirs.</summary>
    static partial void CollectOwnedPets(BattleAssetManifest manifest);

    /// <summary>Effects of the things that stand on battlefields. Props add theirs.</summary>
    static partial void CollectProps(BattleAssetManifest manifest);

    /// <summary>What a projectile leaves where it misses. Decals add theirs.</summary>
    static partial void CollectDecals(BattleAssetManifest manifest, BulletData bulletData, string source, int prewarmCount);

    private static void CollectSquad(BattleAssetManifest manifest, BattlePlunderSquadSnapshot? squad, string source)
    {
        // Hero is read below without a null check, so this test of IsValid has to come first. An
        // invalid squad adds one error and nothing else.
        if (squad is not { IsValid: true })
        {
            manifest.AddError(source + " 阵容无效");
            return;
        }
        CollectPlayer(manifest, squad.Hero!.GearSnapshot);
        for (int i = 0; i < squad.Pets.Entries.Count; i++)
        {
            // Slots are counted from 1 in messages: index 0 is reported as slot 1. A bad slot adds
            // its error and the loop goes on to the next.
            string slot = (i + 1).ToString(CultureInfo.InvariantCulture);
            if (squad.Pets.Entries[i].PetData is { HasValidUnit: true } pet)
                CollectPet(manifest, pet, source + " pet slot " + slot);
            else manifest.AddError(source + " 宠物槽 " + slot + " 配置无效");
        }
        CollectSpells(manifest, squad.Spells);
    }

    private static void CollectSpells(BattleAssetManifest manifest, IReadOnlyList<BattleSpellLoadoutEntry>? equippedSpells)
    {
        foreach (BattleSpellLoadoutEntry entry in equippedSpells ?? [])
        {
            // An entry without spell data is skipped and is no error.
            if (entry.Data is not { } spell) continue;
            string source = "Battle spell " + spell.spellName;
            CollectVFX(manifest, spell.castVFX, source + " cast VFX");
            // An effect that strikes all targets asks for as many copies as there can be enemies
            // at once; other effects ask for one. CollectVFX drops either number to 0 where the
            // effect is not pooled.
            CollectVFX(manifest, spell.effectVFX, source + " VFX", spell.effectType == SpellEffectType.AllTargetDamage ? BattleWaveControl.ResolveMaxConcurrentEnemyCount() : VFXPrewarmCount);
            // Only a projectile rain must have a bullet; other spells without one pass in silence.
            // The count asked for here is clamped in CollectBullet.
            if (spell.UsesProjectileBullet) CollectBullet(manifest, spell.projectileBulletData!, source + " projectile", spell.ResolvedProjectilePrewarmCount);
            else if (spell.effectType == SpellEffectType.ProjectileRainDamage) manifest.AddError(source + " 未配置投射物 BulletData");
        }
    }

    private static void CollectPlayer(BattleAssetManifest manifest, BattleGearRuntimeSnapshot? gearSnapshot)
    {
        // Without the player's data his prefab is still listed by its fixed name, but the method
        // ends there: hit effects, weapon and mount are not looked at.
        if (BattleUnitControl.ResolveUnitData(PlayerUnitName) is not { } player)
        {
            manifest.AddError("AllUnit 中缺少 player UnitData");
            manifest.AddPrefab(PlayerUnitName, BattleAssetUsage.Unit, true, "Player fallback prefab");
            return;
        }
        // The unit's own attack is left out here because the weapon decides it; CollectWeapon
        // falls back to the unit's attack when no weapon is worn.
        CollectUnit(manifest, player, PlayerUnitName, "Player UnitData", collectAttack: false);
        // A key that is missing from the effect table gives null, which CollectVFX ignores.
        foreach (string effect in UnitHitEffects.Keys) CollectVFX(manifest, AllVFX.dictData.GetValueOrDefault(effect), "Unit hit");
        // A missing snapshot or weapon name becomes an empty string, which CollectWeapon reads as
        // unarmed.
        CollectWeapon(manifest, player, gearSnapshot?.unitLoadout.GetGearName(BattleGearType.Weapon) ?? "");
        if (string.IsNullOrEmpty(gearSnapshot?.mountId)) return;
        if (AllBattleMount.TryGet(gearSnapshot.mountId, out BattleMountData? mount)) CollectMount(manifest, mount);
        else manifest.AddError("Player mount BattleMountData 不存在: " + gearSnapshot.mountId);
    }

    /// <summary>Whoever mounts does not wait: what carries him has to be there.</summary>
    private static void CollectMount(BattleAssetManifest manifest, BattleMountData mount)
    {
        // An invalid prefab address is left out without an error, and the move effect is collected
        // all the same.
        if (mount.battlePrefab.IsValid) manifest.AddPrefab(mount.battlePrefab.Address, BattleAssetUsage.Other, required: true, "Player mount");
        CollectVFX(manifest, mount.moveVFX, "Player mount Move VFX");
    }

    private static void CollectWeapon(BattleAssetManifest manifest, UnitData player, string gearName)
    {
        // Unarmed is a normal case and uses the attack type and bullet of the player's unit.
        if (gearName.Length == 0)
        {
            CollectAttack(manifest, player.ResolvedAttackType, player.bulletData, "Player UnitData fallback");
            return;
        }
        // A name that matches no weapon is an error and does not fall back to the unit's attack,
        // unlike an empty name.
        if (BattleUnitControl.FindWeapon(gearName) is not { } weapon)
        {
            manifest.AddError("玩家武器 BattleGearData 不存在: " + gearName);
            return;
        }
        if (!weapon.weaponPrefab.IsValid || string.IsNullOrEmpty(weapon.weaponPrefabName))
        {
            manifest.AddError("玩家武器未配置有效 Prefab: " + gearName);
            return;
        }
        // The 0 asks for no copies in advance, though the prefab itself is required.
        manifest.AddPrefab(weapon.weaponPrefabName, BattleAssetUsage.Weapon, true, "Player weapon " + gearName + " view", 0, weapon.weaponPrefab);
        CollectAttack(manifest, weapon.ResolvedWeaponAttackType, weapon.ResolvedWeaponBulletData, "Player weapon " + gearName);
    }

    private static void CollectWaves(BattleAssetManifest manifest, List<WaveData> waves)
    {
        // EncounterResolver already refuses a pattern without waves, so an encounter that it
        // resolved does not end up here.
        if (waves.Count == 0)
        {
            manifest.AddError("关卡没有有效的 ResolvedEncounter Wave");
            return;
        }
        for (int i = 0; i < waves.Count; i++)
        {
            // Waves and entries are numbered from 1, which gives sources such as "Wave 2,
            // Reinforcement 1" for indices 1 and 0.
            string wave = string.Create(CultureInfo.InvariantCulture, $"Wave {i + 1}, ");
            for (int k = 0; k < waves[i].preSpawnEnemies.Count; k++)
                CollectWaveUnit(manifest, waves[i].preSpawnEnemies[k].unitData, string.Create(CultureInfo.InvariantCulture, $"{wave}Pre-spawn Enemy {k + 1}"));
            for (int k = 0; k < waves[i].reinforcements.Count; k++)
                CollectWaveUnit(manifest, waves[i].reinforcements[k].unitData, string.Create(CultureInfo.InvariantCulture, $"{wave}Reinforcement {k + 1}"));
        }
    }

    private static void CollectWaveUnit(BattleAssetManifest manifest, UnitData? unitData, string source)
    {
        // The null test has to stay first, as both later branches read the unit.
        if (unitData == null) manifest.AddError(source + " 未配置 UnitData");
        else if (!unitData.CanBeUsedAsEnemy) manifest.AddError(source + " 引用了不可作为敌人的 UnitData: " + unitData.unitName);
        else CollectUnit(manifest, unitData, unitData.unitName, source, collectAttack: true);
    }

    private static void CollectTerrain(BattleAssetManifest manifest, LevelData levelData)
    {
        // The chunk list is read below without a null check, which relies on HasBattleTerrain
        // being part of this pattern.
        if (LevelControl.ResolveThemeData(levelData) is not { HasBattleTerrain: true, battleTerrain: { } terrain } theme)
        {
            manifest.AddError("关卡 Theme 未配置完整战斗场景块");
            return;
        }
        for (int i = 0; i < terrain.chunkPrefabs!.Count; i++)
        {
            manifest.AddPrefab(terrain.GetPrefabKey(i), BattleAssetUsage.Terrain, true,
                string.Create(CultureInfo.InvariantCulture, $"{theme.themeName} terrain chunk {i + 1}"), 0, terrain.chunkPrefabs[i]);
        }
        CollectVFX(manifest, theme.weather, theme.themeName + " weather");
    }

    private static void CollectUnit(BattleAssetManifest manifest, UnitData? unitData, string prefabName, string source, bool collectAttack)
    {
        if (unitData == null)
        {
            manifest.AddError(source + " 的 UnitData 为空");
            return;
        }
        // A given prefab name wins over the unit's own, which is how the player is listed under
        // PlayerUnitName.
        manifest.AddPrefab(string.IsNullOrEmpty(prefabName) ? unitData.unitName : prefabName, BattleAssetUsage.Unit, true, source + " Unit prefab");
        CollectVFX(manifest, unitData.deathVFX, source + " Death VFX");
        CollectVFX(manifest, unitData.moveVFX, source + " Move VFX");
        if (collectAttack) CollectAttack(manifest, unitData.ResolvedAttackType, unitData.bulletData, source);
    }

    private static void CollectAttack(BattleAssetManifest manifest, UnitAttackType attackType, BulletData? bulletData, string source)
    {
        // Other attack types need no projectile, so a bullet set on such a unit is not collected.
        if (attackType != UnitAttackType.Ranged) return;
        if (bulletData == null) manifest.AddError(source + " 是远程攻击但未配置 BulletData");
        else CollectBullet(manifest, bulletData, source + " BulletData", BulletPrewarmCount);
    }

    /// <summary>A projectile with what it shows where it strikes or misses.</summary>
    public static void CollectBullet(BattleAssetManifest manifest, BulletData bulletData, string source, int prewarmCount)
    {
        // The bullet gets between 2 and 20 copies: 1 becomes 2, 50 becomes 20. The decals below
        // are handed the number as it was asked for, so 50 stays 50 there.
        manifest.AddPrefab(bulletData.RuntimeKey, BattleAssetUsage.Bullet, true, source + " Bullet prefab",
            Math.Clamp(prewarmCount, BulletPrewarmCount, MostBulletPrewarmCount), bulletData.prefab);
        CollectVFX(manifest, bulletData.impactVFX, source + " Impact VFX");
        CollectDecals(manifest, bulletData, source + " Miss Decal", prewarmCount);
    }

    /// <summary>A battle goes on without an effect that cannot be had.</summary>
    private static void CollectVFX(BattleAssetManifest manifest, VFXData? data, string source, int prewarmCount = VFXPrewarmCount)
    {
        // Effects are listed as not required, and null adds nothing. Copies in advance are only
        // asked for in Pooled mode: the default count gives 1 there and 0 in other modes.
        if (data != null) manifest.AddPrefab(data.vfxKey, BattleAssetUsage.VFX, false, source, data.manageMode == VFXManageMode.Pooled ? prewarmCount : 0);
    }
}
