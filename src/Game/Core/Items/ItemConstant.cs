/*
 * Fixes the item names and text keys that code refers to, so that callers need no literals of
 * their own. The item names are matched by exact, case-sensitive comparison with the keys of
 * AllItem.dictData. Saved counts are stored under the same names, so changing a value here also
 * cuts the link to what players already own.
 */
namespace HammerHatch.Core;

/// <summary>Items that code names. Each has a row in the item table.</summary>
public static class ItemConstant
{
    public const string BATTLE_TOKEN = "item_battle_token";
    /// <summary>
    /// Starter coins are granted under this name; with a starter count above 0, a missing row stops
    /// the whole grant.
    /// </summary>
    public const string CURRENCY_COIN = "item_currency_coin";
    public const string CURRENCY_GEM = "item_currency_gem";
    public const string CURRENCY_ENERGY = "item_currency_energy";
    /// <summary>
    /// AllItem renames the old scrap row to this value while it builds the table.
    /// </summary>
    public const string CURRENCY_HAMMER = "item_currency_hammer";
    public const string CURRENCY_CREDIT = "item_currency_credit";
    public const string CURRENCY_WOOD = "item_currency_wood";
    public const string MAT_AFK = "item_mat_afk";
    public const string MAT_PET_FOOD = "item_mat_pet_food";
    public const string TOKEN_MOUNT = "item_token_mount";
    public const string TOKEN_GACHA = "item_token_gacha";
    public const string TOKEN_SPELL = "item_token_spell";
    public const string TOKEN_TICKET_AD = "item_token_ticket_ad";
    public const string KEY_ARENA = "item_key_arena";
    public const string KEY_DUNGEON_001 = "item_key_dungeon_001";
    public const string KEY_DUNGEON_002 = "item_key_dungeon_002";
    public const string KEY_DUNGEON_003 = "item_key_dungeon_003";
    public const string POINT_TROPHY = "item_point_trophy";
    public const string POINT_TAMER_BADGE = "item_point_tamer_badge";
    public const string POINT_ONBOARDING = "item_point_onboarding";
    public const string PASS_PRIVILEGE_MONTHLY_NORMAL = "item_pass_privilege_monthly_normal";
    public const string PASS_PRIVILEGE_MONTHLY_PREMIUM = "item_pass_privilege_monthly_premium";
}

public static class ItemConstantLocKey
{
    public const string TOAST_NOT_ENOUGH_ITEM = "item/toast/not_enough";
    public const string TOAST_DYNAMIC_NOT_ENOUGH_X = "item/toast/dynamic/not_enough_x";
}
