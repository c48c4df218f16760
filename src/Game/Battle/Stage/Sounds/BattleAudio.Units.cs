/*
 * Picks sound, channel and volume for what units do: strike, take damage, enter and die. A sound
 * set in the unit's data generally wins over the constants, which are chosen by weapon, role, camp
 * and rank. The ally hero's own actions go to the Player channel, while ordinary fighters mostly
 * use Combat.
 */
using HammerHatch.Assets;
using HammerHatch.Gear;
using HammerHatch.Player;
using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Chooses the sounds of a battle. This part: what units are heard doing.</summary>
public static partial class BattleAudio
{
    public const string WeaponBow = "sfxgroup_battle_weapon_bow_release";
    public const string WeaponStaff = "sfxgroup_battle_weapon_magic";
    public const string WeaponHeavy = "sfxgroup_battle_weapon_blade_heavy";
    public const string WeaponLightBlade = "sfxgroup_battle_weapon_blade_light";
    public const string ImpactLight = "sfxgroup_battle_impact_light";
    public const string ImpactFlesh = "sfxgroup_battle_impact_flesh";
    public const string ImpactCritical = "sfx_battle_impact_critical";
    public const string HeroHurt = "sfx_battle_unit_hero_hurt";
    public const string CommonDeath = "sfxgroup_battle_unit_grunt_death";
    public const string EliteDeath = "sfx_battle_unit_elite_death";
    public const string BossDeath = "sfx_battle_unit_boss_death";
    public const string HeroDeath_Male = "sfx_battle_unit_hero_death_male";
    public const string HeroDeath_Female = "sfx_battle_unit_hero_death_female";
    /// <summary>
    /// The same key as CommonDeath; in PlayUnitDeath a pet differs from a common enemy only by its
    /// volume, 0.62 against 0.48.
    /// </summary>
    public const string PetDeath = "sfxgroup_battle_unit_grunt_death";

    /// <summary>Only the player's hero is heard striking.</summary>
    public static void PlayWeaponRelease(UnitBase? attacker)
    {
        // The pattern also rejects null, so attacker can be used freely below.
        if (attacker is not { Role: UnitRole.Hero, Camp: UnitCamp.Ally }) return;
        AudioManager.PlayEffect(attacker.RuntimeData?.weaponAttackSFX?.Name ?? ResolveWeaponRelease(attacker.RuntimeData), AudioSFXChannel.Player, 0.9f);
    }

    /// <summary>The sound of a weapon that is shown without anybody who holds it.</summary>
    public static void PlayWeaponRelease(AudioData? sound)
    {
        if (sound != null) AudioManager.PlayEffect(sound.GetClipKey(), AudioSFXChannel.Player, 0.9f);
    }

    /// <summary>The hero's blow lands.</summary>
    public static void PlayEnemyDamageFeedback() => AudioManager.PlayEffect(ImpactFlesh, AudioSFXChannel.Player, 0.72f);

    /// <summary>
    /// Falls back in steps: a known weapon category decides alone, and only without one does the
    /// attack type count. A staff gives WeaponStaff even if the attack type is Ranged.
    /// </summary>
    public static string ResolveWeaponRelease(UnitRuntimeData? data)
    {
        if (data is { hasWeaponCategory: true })
        {
            return data.weaponCategory switch
            {
                BattleWeaponCategory.Bow or BattleWeaponCategory.Crossbow => WeaponBow,
                BattleWeaponCategory.Staff => WeaponStaff,
                BattleWeaponCategory.Heavy => WeaponHeavy,
                _ => WeaponLightBlade,
            };
        }
        // Null data compares unequal to Ranged and so ends at WeaponLightBlade.
        return data?.attackType == UnitAttackType.Ranged ? WeaponBow : WeaponLightBlade;
    }

    /// <summary>
    /// The target is looked at first, then the kind of damage, then the source. A critical normal
    /// hit by the hero on an enemy plays two sounds: ImpactFlesh at 0.72 and ImpactCritical at 0.9.
    /// </summary>
    public static void PlayDamageFeedback(UnitBase? target, UnitBase? source, BattleDamageKind damageKind, bool isCritical)
    {
        if (target == null) return;
        // Returns before the other tests, so the hero's hurt sound is heard for skill damage too,
        // and no critical sound is added to it.
        if (IsPlayerHero(target))
        {
            AudioManager.PlayEffect(HeroHurt, AudioSFXChannel.Player, 0.82f);
            return;
        }
        // Skills bring their own sounds.
        if (damageKind is BattleDamageKind.SkillAttack or BattleDamageKind.SkillDirect) return;
        // A null source counts as somebody other than the hero and gives the light impact.
        if (IsPlayerHero(source)) PlayEnemyDamageFeedback();
        else AudioManager.PlayEffect(ImpactLight, AudioSFXChannel.Combat, 0.42f);
        if (isCritical) AudioManager.PlayEffect(ImpactCritical, AudioSFXChannel.Player, 0.9f);
    }

    /// <summary>False where nothing was played.</summary>
    public static bool TryPlayUnitEntry(UnitBase? unit)
    {
        // False for a null unit, a unit without an entry sound, or when there is no audio manager.
        if (unit?.UnitData is not { entrySFX: { } sound } data || !AudioManager.TryGetInstance(out AudioManager? audio)) return false;
        // Enemy monsters of any rank but Normal are heard on the Player channel; other units,
        // allies included, enter on Combat.
        bool isLeader = unit is { Camp: UnitCamp.Enemy, Role: UnitRole.Monster } && data.enemyRank != EnemyRank.Normal;
        audio.PlaySFX(sound.Name, isLeader ? AudioSFXChannel.Player : AudioSFXChannel.Combat, 1);
        return true;
    }

    /// <summary>
    /// The first match wins, so the order of the tests matters. The enemy hero must be caught
    /// before the general hero test, or he would die with the voice chosen by the player's gender.
    /// Rank is asked only after the roles; what is left gets CommonDeath at 0.48.
    /// </summary>
    public static void PlayUnitDeath(UnitBase? unit)
    {
        if (unit == null) return;
        // A sound of its own skips the rank tests: a boss that has one plays it on Combat at 0.72,
        // not on Player at 0.9.
        if (unit.UnitData?.deathSFX is { } own)
        {
            if (unit.Role == UnitRole.Hero) AudioManager.PlayEffect(own.Name, AudioSFXChannel.Player, 1);
            else AudioManager.PlayEffect(own.Name, AudioSFXChannel.Combat, 0.72f);
        }
        else if (unit is { Role: UnitRole.Pet, Camp: UnitCamp.Ally }) AudioManager.PlayEffect(PetDeath, AudioSFXChannel.Combat, 0.62f);
        else if (unit is { Role: UnitRole.Hero, Camp: UnitCamp.Enemy }) AudioManager.PlayEffect(CommonDeath, AudioSFXChannel.Combat, 0.72f);
        else if (unit.Role == UnitRole.Hero) AudioManager.PlayEffect(ProfileSystem.userdata.userGender == UserGender.Female ? HeroDeath_Female : HeroDeath_Male, AudioSFXChannel.Player, 1);
        else if (unit.UnitData?.enemyRank == EnemyRank.Boss) AudioManager.PlayEffect(BossDeath, AudioSFXChannel.Player, 0.9f);
        else if (unit.UnitData?.enemyRank == EnemyRank.Elite) AudioManager.PlayEffect(EliteDeath, AudioSFXChannel.Player, 0.9f);
        else AudioManager.PlayEffect(CommonDeath, AudioSFXChannel.Combat, 0.48f);
    }

    private static bool IsPlayerHero(UnitBase? unit) => unit is { Role: UnitRole.Hero, Camp: UnitCamp.Ally };
}
