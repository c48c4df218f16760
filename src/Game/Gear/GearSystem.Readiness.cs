/*
 * Puts userdata in order before the rest of the class reads it: it repairs the record, removes
 * gear the table lacks, settles the starter gear and clears wrong places in both sets.
 * EnsureUserDataReady leads through these steps in a fixed order and remembers the finished pair
 * of record and table in readied, so later calls return at once. As long as the table is missing
 * or a step remains open, nothing is remembered and the next call tries again. How far the starter
 * gear has come is kept in starterLoadoutVersion.
 */
namespace HammerHatch.Gear;

// Brings the record into order before anything asks it: what the table no longer knows goes, and everyone begins with something.
public sealed partial class GearSystem
{
    /// <summary>Value of <see cref="UserGear.starterLoadoutVersion"/> once the first gear was handed out.</summary>
    public const int StarterLoadoutMigrationVersion = 2;

    /// <summary>
    /// Preparation is retried on later calls while it fails, so this keeps the same failure from
    /// filling the log.
    /// </summary>
    private bool hasLoggedStarterLoadoutError;

    private void EnsureUserDataReady()
    {
        userdata ??= new UserGear();
        // Without the table only the steps that can do without it run, and readied stays as it
        // was, so the full pass follows once the table is there.
        if (AllBattleGear.dictData is not { } table)
        {
            userdata.EnsureValid();
            EnsureStarterLoadout(null);
            return;
        }
        // Replacing either the record or the table makes the pair differ, and everything below
        // runs again.
        if (readied is { } last && last.Record == userdata && last.Table == table) return;

        userdata.EnsureValid();
        // Goes before the starter step, which looks at whether the storage is empty, and before
        // NormalizeLoadouts, which then empties places whose piece has just been removed.
        userdata.storage.RemoveUnavailableGear(table);
        EnsureStarterLoadout(table);
        NormalizeLoadouts(table);
        bool isOfferSettled = TryDropUnresolvableOffer();
        // Both conditions must hold; otherwise the whole pass is repeated on the next call.
        if (isOfferSettled && userdata.starterLoadoutVersion >= StarterLoadoutMigrationVersion) readied = (userdata, table);
    }

    private void EnsureStarterLoadout(Dictionary<string, BattleGearData>? table)
    {
        // Version 2 or higher is finished, and 1 gets only the weapon check. Below that, a storage
        // with anything in it is marked finished without gifts, and an empty one gets the full set
        // once config and table are both there.
        if (userdata.starterLoadoutVersion >= StarterLoadoutMigrationVersion) return;
        if (userdata.starterLoadoutVersion == 1)
        {
            RestoreStarterWeapon(table);
            userdata.starterLoadoutVersion = StarterLoadoutMigrationVersion;
        }
        else if (!userdata.storage.IsEmpty) userdata.starterLoadoutVersion = StarterLoadoutMigrationVersion;
        else if (DefaultUserConfig.Current is not { } config) LogStarterLoadoutError("default_user_config 尚未初始化");
        else if (table != null) CreateStarterLoadout(config, table);
    }

    /// <summary>In older saves the first weapon may lie in the bag while the hand is empty.</summary>
    private void RestoreStarterWeapon(Dictionary<string, BattleGearData>? table)
    {
        UserGearLoadout worn = userdata.GetLoadout(GearTab.Unit);
        if (worn.TryGetEquippedInstanceId(BattleGearType.Weapon, out _) || DefaultUserConfig.Current?.GetRuntimeStarterWeapon() is not { gearType: BattleGearType.Weapon } weapon
            || table?.ContainsKey(weapon.Name) != true) return;
        // No piece is made here: only one already owned, with the configured name and a rarity
        // that weapon supports, is put on.
        UserGearArgs? owned = userdata.storage.Entries.Values.FirstOrDefault(gear => gear?.gearName == weapon.Name && weapon.SupportsRarity(gear.rarity));
        if (owned == null) return;
        worn.Equip(BattleGearType.Weapon, owned.instanceId);
        // Raised by hand because this way round NotifyLoadoutChanged sends no event.
        LoadoutVersion++;
    }

    private void CreateStarterLoadout(DefaultUserConfig config, Dictionary<string, BattleGearData> table)
    {
        List<BattleGearData> starters = config.GetRuntimeStarterGear();
        if (starters.Count == 0)
        {
            LogStarterLoadoutError("默认武器数据未正确初始化");
            return;
        }
        // All starters are checked before the first is made, so a bad entry leaves the record
        // untouched. The set refuses a second piece of a type, as both would claim one place.
        HashSet<BattleGearType> seen = [];
        foreach (BattleGearData? gear in starters)
        {
            if (gear == null || !table.ContainsKey(gear.Name) || !seen.Add(gear.gearType))
            {
                LogStarterLoadoutError("默认 Gear 配置无效：" + (gear?.Name ?? "null"));
                return;
            }
            Rarity rarity = config.GetRuntimeStarterGearRarity(gear);
            if (gear.SupportsRarity(rarity) && gear.TryGetMainAttribute(out _)) continue;
            LogStarterLoadoutError($"默认 Gear 配置无效：{gear.Name} / {rarity}");
            return;
        }

        List<UserGearArgs> created = [];
        foreach (BattleGearData gear in starters)
        {
            UserGearArgs? made = userdata.storage.AddGear(gear.Name, config.GetRuntimeStarterGearRarity(gear), UserGearArgs.DefaultQualityPercent, null);
            if (made == null)
            {
                // RemoveGear also takes the piece off, so worn places are freed too. The version
                // has not been raised yet, so a later call can start over.
                foreach (UserGearArgs undone in created) userdata.RemoveGear(undone.instanceId);
                LogStarterLoadoutError("默认 Gear 创建失败：" + gear.Name);
                return;
            }
            created.Add(made);
            userdata.GetLoadout(GearTab.Unit).Equip(gear.gearType, made.instanceId);
        }
        userdata.starterLoadoutVersion = StarterLoadoutMigrationVersion;
        LoadoutVersion++;
        // Lets a later failure be logged again.
        hasLoggedStarterLoadoutError = false;
    }

    private void LogStarterLoadoutError(string message)
    {
        if (!hasLoggedStarterLoadoutError) GLog.LogError("=== GearSystem: " + message + " ===");
        hasLoggedStarterLoadoutError = true;
    }

    /// <summary>Empties places whose piece does not belong there, or is worn twice; the hero's own set comes first.</summary>
    private static void NormalizeLoadouts(Dictionary<string, BattleGearData> table)
    {
        // Shared by both sets, so a piece found in the hero's set is taken out of the second one.
        HashSet<string> seen = new(StringComparer.Ordinal);
        foreach (GearTab tab in (ReadOnlySpan<GearTab>)[GearTab.Unit, GearTab.Wall])
        {
            UserGearLoadout worn = userdata.GetLoadout(tab);
            // Looped over a copy, because Unequip changes the worn places during the loop.
            foreach ((BattleGearType type, string id) in worn.equippedInstanceIds.ToArray())
            {
                UserGearArgs? gear = userdata.storage.GetGearArgs(id);
                BattleGearData? data = string.IsNullOrEmpty(gear?.gearName) ? null : table.GetValueOrDefault(gear.gearName);
                // The id is claimed last, so only a valid place counts: a weapon listed under Ring
                // for the hero and under Weapon in the second set loses the first place and keeps
                // the second. A missing piece gives null data, which ends the test before gear is
                // read.
                if (data == null || data.gearType != type || !data.SupportsRarity(gear!.rarity) || !seen.Add(id)) worn.Unequip(type);
            }
        }
    }
}
