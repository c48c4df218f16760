namespace HammerHatch.Gear;

/// <summary>All pieces that a player owns, worn or not, by their ids.</summary>
public sealed partial class UserGearStorage(Dictionary<string, UserGearArgs?>? entries)
{
    private readonly Dictionary<string, UserGearArgs?> gearByInstanceId = entries ?? new(StringComparer.Ordinal);

    public UserGearStorage() : this(null)
    {
    }

    public bool IsEmpty => gearByInstanceId.Count == 0;

    public int Count => gearByInstanceId.Count;

    public IReadOnlyDictionary<string, UserGearArgs?> Entries => gearByInstanceId;

    public Dictionary<string, UserGearArgs?> GetSerializableEntries() => gearByInstanceId;

    /// <summary>Repairs every piece; what is none goes.</summary>
    public void EnsureValid()
    {
        foreach ((string id, UserGearArgs? gear) in gearByInstanceId.ToArray())
        {
            if (gear == null)
            {
                gearByInstanceId.Remove(id);
                continue;
            }
            gear.instanceId = id;
            if (string.IsNullOrEmpty(gear.gearName)) gear.gearName = id;
            if (!RarityUtility.IsDefined(gear.rarity)) gear.rarity = Rarity.Common;
            gear.NormalizeStoredValues();
        }
    }

    /// <summary>Reads rarities of the time when there were six.</summary>
    public void MigrateLegacySixTierRarities()
    {
        foreach (UserGearArgs? gear in gearByInstanceId.Values)
            if (gear != null) gear.rarity = (Rarity)RaritySaveMigration.MigrateFromLegacySixTier((int)gear.rarity);
    }

    public UserGearArgs? GetGearArgs(string? instanceId) => string.IsNullOrEmpty(instanceId) ? null : gearByInstanceId.GetValueOrDefault(instanceId);

    /// <summary>Removes a piece; a locked one stays.</summary>
    public bool RemoveGear(string? instanceId) => GetGearArgs(instanceId) is { isLocked: false } && gearByInstanceId.Remove(instanceId!);

    /// <summary>Brings back the very piece that was removed.</summary>
    public void PutBack(UserGearArgs gear) => gearByInstanceId[gear.instanceId!] = gear;

    /// <summary>Removes what the table no longer knows; answers how many.</summary>
    public int RemoveUnavailableGear(IReadOnlyDictionary<string, BattleGearData> table)
    {
        int before = gearByInstanceId.Count;
        foreach ((string id, UserGearArgs? gear) in gearByInstanceId.ToArray())
            if (string.IsNullOrEmpty(gear?.gearName) || !table.ContainsKey(gear.gearName)) gearByInstanceId.Remove(id);
        return before - gearByInstanceId.Count;
    }
}
