/*
 * Maps a weapon category to its localization key through one switch and holds no state. A category
 * without an arm of its own gives an empty string rather than an exception, so callers must expect
 * one.
 */
namespace HammerHatch.Gear;

public static class BattleWeaponCategoryUtility
{
    public static string GetLocalizationKey(BattleWeaponCategory category) => category switch
    {
        BattleWeaponCategory.Throwing => "battlegear:weapon_category.throwing",
        BattleWeaponCategory.Bow => "battlegear:weapon_category.bow",
        BattleWeaponCategory.Crossbow => "battlegear:weapon_category.crossbow",
        BattleWeaponCategory.Staff => "battlegear:weapon_category.staff",
        BattleWeaponCategory.Heavy => "battlegear:weapon_category.heavy",
        BattleWeaponCategory.LightBlade => "battlegear:weapon_category.light_blade",
        _ => "",
    };
}
