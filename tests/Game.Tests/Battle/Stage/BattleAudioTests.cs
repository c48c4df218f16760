/*
 * Checks which release sound BattleAudio picks for a unit: the weapon category decides where there
 * is one, and the attack type otherwise.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Battle;

public sealed class BattleAudioTests
{
    /// <summary>
    /// Null means no category: the flag is false and the field holds a mere default that must be
    /// ignored. Throwing is ranged yet sounds like a light blade, so category goes before attack
    /// type.
    /// </summary>
    [Theory]
    [InlineData(BattleWeaponCategory.Crossbow, UnitAttackType.Ranged, BattleAudio.WeaponBow)]
    [InlineData(BattleWeaponCategory.Throwing, UnitAttackType.Ranged, BattleAudio.WeaponLightBlade)]
    [InlineData(BattleWeaponCategory.Staff, UnitAttackType.Ranged, BattleAudio.WeaponStaff)]
    [InlineData(BattleWeaponCategory.Heavy, UnitAttackType.Melee, BattleAudio.WeaponHeavy)]
    [InlineData(null, UnitAttackType.Ranged, BattleAudio.WeaponBow)]
    [InlineData(null, UnitAttackType.Melee, BattleAudio.WeaponLightBlade)]
    public void A_weapon_sounds_like_its_kind(BattleWeaponCategory? category, UnitAttackType attack, string expected) => Assert.Equal(expected,
        BattleAudio.ResolveWeaponRelease(new UnitRuntimeData { hasWeaponCategory = category != null, weaponCategory = category ?? default, attackType = attack }));
}
