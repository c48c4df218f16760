/*
 * Maps each gear type to the id of the piece worn there and carries that map through JSON. The
 * serializer skips the public dictionary and uses a private twin keyed by the type's name, whose
 * setter drops entries it cannot use. Equip and the removal methods edit the dictionary in place,
 * while With edits a copy. Ids are plain strings here; only RemoveMissingInstances compares them
 * with what is owned.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace HammerHatch.Gear;

/// <summary>Which pieces are worn where.</summary>
public sealed class UserGearLoadout
{
    /// <summary>Ids of the pieces by the place where they are worn.</summary>
    [JsonIgnore]
    public Dictionary<BattleGearType, string> equippedInstanceIds { get; private set; } = [];

    [JsonInclude, JsonPropertyName("equippedInstanceIds")]
    private Dictionary<string, string?>? SerializedEquippedInstanceIds
    {
        get => equippedInstanceIds.ToDictionary(pair => pair.Key.ToString(), pair => (string?)pair.Value, StringComparer.Ordinal);
        // Null gives an empty loadout. Names match in any case, so of "weapon" and "Weapon" the
        // later one wins. A number such as "99" parses even without a matching member, hence the
        // IsDefined check.
        set
        {
            equippedInstanceIds = [];
            foreach ((string name, string? id) in value ?? [])
                if (!string.IsNullOrEmpty(id) && Enum.TryParse(name, ignoreCase: true, out BattleGearType type) && Enum.IsDefined(type)) equippedInstanceIds[type] = id;
        }
    }

    /// <summary>
    /// An empty id leaves the place as it was instead of clearing it, so With returns an unchanged
    /// copy for one.
    /// </summary>
    public void Equip(BattleGearType gearType, string? instanceId)
    {
        if (!string.IsNullOrEmpty(instanceId)) equippedInstanceIds[gearType] = instanceId;
    }

    /// <summary>A copy in which something else is worn in a place.</summary>
    public UserGearLoadout With(BattleGearType gearType, string? instanceId)
    {
        var copy = new UserGearLoadout { equippedInstanceIds = new(equippedInstanceIds) };
        copy.Equip(gearType, instanceId);
        return copy;
    }

    public bool Unequip(BattleGearType gearType) => equippedInstanceIds.Remove(gearType);

    public bool TryGetEquippedInstanceId(BattleGearType gearType, [NotNullWhen(true)] out string? instanceId) =>
        equippedInstanceIds.TryGetValue(gearType, out instanceId) && instanceId.Length > 0;

    public bool ContainsInstance(string? instanceId)
    {
        if (string.IsNullOrEmpty(instanceId)) return false;
        foreach (string worn in equippedInstanceIds.Values)
            if (string.Equals(worn, instanceId, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>Empties every place that holds a piece.</summary>
    public void UnequipInstance(string? instanceId)
    {
        if (!ContainsInstance(instanceId)) return;
        // The same id may sit in several places, so the matching keys are gathered into an array
        // before any is removed.
        foreach (BattleGearType type in equippedInstanceIds.Where(pair => string.Equals(pair.Value, instanceId, StringComparison.Ordinal)).Select(pair => pair.Key).ToArray())
            equippedInstanceIds.Remove(type);
    }

    /// <summary>Empties the places whose pieces are not owned.</summary>
    public void RemoveMissingInstances(IReadOnlyDictionary<string, UserGearArgs?>? storageEntries)
    {
        // Null entries empty every place; a key whose value is null still counts as owned.
        foreach ((BattleGearType type, string id) in equippedInstanceIds.ToArray())
            if (id.Length == 0 || storageEntries?.ContainsKey(id) != true) equippedInstanceIds.Remove(type);
    }
}
