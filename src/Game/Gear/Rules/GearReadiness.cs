namespace HammerHatch.Gear;

/// <summary>Brings the record into order before anything asks it: what the table no longer knows goes, and everyone begins with something.</summary>
public static class GearReadiness
{
    /// <param name="record">The record.</param>
    /// <param name="table">Null while it is not up: then only what needs none is done.</param>
    /// <param name="config">What a new player begins with.</param>
    /// <param name="fault">Why nobody can begin; "" where all is well.</param>
    /// <returns>Whether something was put on.</returns>
    public static bool Prepare(UserGear record, GearTable? table, DefaultUserConfig? config, out string fault)
    {
        record.EnsureValid();
        if (table != null) record.storage.RemoveUnavailableGear(table.Rows);
        bool isDressed = EnsureStarterLoadout(record, table, config, out fault);
        if (table != null) NormalizeLoadouts(record, table);
        return isDressed;
    }

    private static bool EnsureStarterLoadout(UserGear record, GearTable? table, DefaultUserConfig? config, out string fault)
    {
        fault = "";
        bool isDressed = false;
        if (record.starterLoadoutVersion >= GearSystem.StarterLoadoutMigrationVersion) return false;
        if (record.starterLoadoutVersion == 1) isDressed = RestoreStarterWeapon(record, table, config?.GetRuntimeStarterWeapon());
        else if (record.storage.IsEmpty)
        {
            if (config == null) fault = "default_user_config 尚未初始化";
            else if (table != null) fault = CreateStarterLoadout(record, table, config);
            if (config == null || table == null || fault.Length > 0) return false;
            isDressed = true;
        }
        record.starterLoadoutVersion = GearSystem.StarterLoadoutMigrationVersion;
        return isDressed;
    }

    /// <summary>In older saves the first weapon may lie in the bag while the hand is empty.</summary>
    private static bool RestoreStarterWeapon(UserGear record, GearTable? table, BattleGearData? weapon)
    {
        if (record.GetWornId(BattleGearType.Weapon).Length > 0 || weapon is not { gearType: BattleGearType.Weapon } || table?.Find(weapon.Name) == null) return false;
        UserGearArgs? owned = record.storage.Entries.Values.FirstOrDefault(gear => gear?.gearName == weapon.Name && weapon.SupportsRarity(gear.rarity));
        if (owned == null) return false;
        record.GetLoadout(GearTab.Unit).Equip(BattleGearType.Weapon, owned.instanceId);
        return true;
    }

    /// <returns>What is wrong; "" where all was put on.</returns>
    private static string CreateStarterLoadout(UserGear record, GearTable table, DefaultUserConfig config)
    {
        List<BattleGearData> starters = config.GetRuntimeStarterGear();
        if (starters.Count == 0) return "默认武器数据未正确初始化";
        HashSet<BattleGearType> seen = [];
        foreach (BattleGearData? gear in starters)
        {
            if (gear == null || table.Find(gear.Name) == null || !seen.Add(gear.gearType)) return "默认 Gear 配置无效：" + (gear?.Name ?? "null");
            Rarity rarity = config.GetRuntimeStarterGearRarity(gear);
            if (!gear.SupportsRarity(rarity) || !gear.TryGetMainAttribute(out _)) return $"默认 Gear 配置无效：{gear.Name} / {rarity}";
        }

        List<UserGearArgs> created = [];
        foreach (BattleGearData gear in starters)
        {
            UserGearArgs? made = record.storage.AddGear(gear.Name, config.GetRuntimeStarterGearRarity(gear), UserGearArgs.DefaultQualityPercent, null);
            if (made == null)
            {
                foreach (UserGearArgs undone in created) record.RemoveGear(undone.instanceId);
                return "默认 Gear 创建失败：" + gear.Name;
            }
            created.Add(made);
            record.GetLoadout(GearTab.Unit).Equip(gear.gearType, made.instanceId);
        }
        return "";
    }

    /// <summary>Empties places whose piece does not belong there, or is worn twice; the hero's own set comes first.</summary>
    private static void NormalizeLoadouts(UserGear record, GearTable table)
    {
        HashSet<string> seen = new(StringComparer.Ordinal);
        foreach (GearTab tab in (ReadOnlySpan<GearTab>)[GearTab.Unit, GearTab.Wall])
        {
            UserGearLoadout worn = record.GetLoadout(tab);
            foreach ((BattleGearType type, string id) in worn.equippedInstanceIds.ToArray())
                if (GearRules.Find(record, table, id) is not { } piece || piece.gearData.gearType != type || !piece.gearData.SupportsRarity(piece.userGear.rarity) || !seen.Add(id))
                    worn.Unequip(type);
        }
    }
}
