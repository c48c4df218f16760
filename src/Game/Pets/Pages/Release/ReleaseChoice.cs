namespace HammerHatch.Pets;

/// <summary>
/// What the player has picked to let go, out of all that he has. It decides who can be picked; the popup shows it, however many cells
/// there are.
/// </summary>
public sealed class ReleaseChoice
{
    private readonly List<Row> rows = [];
    private readonly HashSet<GrowPetInventoryEntry> picked = [];

    /// <summary>All that could be listed: whoever brings food.</summary>
    public List<GrowPetInventoryEntry> Entries { get; } = [];

    /// <summary>Food for all that is picked.</summary>
    public long Food { get; private set; }

    public int Count => picked.Count;

    /// <summary>Begins anew with nothing picked.</summary>
    /// <param name="foodOf">Null for what cannot be let go.</param>
    /// <param name="canGo">Whether a pet neither fights nor is protected.</param>
    public void Fill(IEnumerable<GrowPetInventoryEntry> all, Func<GrowPetInventoryEntry, int?> foodOf, Func<GrowPetInventoryEntry, bool> canGo)
    {
        rows.Clear();
        picked.Clear();
        Entries.Clear();
        Food = 0;
        foreach (GrowPetInventoryEntry entry in all)
        {
            if (foodOf(entry) is not { } food) continue;
            Entries.Add(entry);
            rows.Add(new Row(entry, food, canGo(entry)));
        }
    }

    public bool IsPicked(GrowPetInventoryEntry entry) => picked.Contains(entry);

    public bool CanGo(GrowPetInventoryEntry entry) => rows.Exists(row => row.Entry == entry && row.CanGo);

    public bool Has(Rarity rarity) => rows.Exists(row => row.Entry.Rarity == rarity);

    /// <summary>Whether all of a rarity that can go are picked.</summary>
    public bool IsWhole(Rarity rarity) => rows.Exists(row => row.CanGo && row.Entry.Rarity == rarity) && !rows.Exists(row => row.CanGo && row.Entry.Rarity == rarity && !picked.Contains(row.Entry));

    /// <summary>Picks one, or drops it again.</summary>
    public void Toggle(GrowPetInventoryEntry entry)
    {
        if (rows.Find(row => row.Entry == entry) is { CanGo: true } found) Set(found, !picked.Contains(entry));
    }

    /// <summary>Picks all of a rarity; where they are picked already, drops them.</summary>
    public void Toggle(Rarity rarity)
    {
        bool isWhole = IsWhole(rarity);
        foreach (Row row in rows)
            if (row.CanGo && row.Entry.Rarity == rarity) Set(row, !isWhole);
    }

    public PetReleaseRequest BuildRequest()
    {
        var request = new PetReleaseRequest();
        foreach (GrowPetInventoryEntry entry in Entries.Where(picked.Contains))
        {
            if (entry.petEntry is { } pet) request.petInstanceIds.Add(pet.userPet.instanceId);
            else if (entry.eggEntry is { } egg) request.eggCounts[egg.eggData.EggId] = request.eggCounts.GetValueOrDefault(egg.eggData.EggId) + 1;
        }
        return request;
    }

    private void Set(Row row, bool isPicked)
    {
        if (isPicked ? picked.Add(row.Entry) : picked.Remove(row.Entry)) Food += isPicked ? row.Food : -row.Food;
    }

    private sealed record Row(GrowPetInventoryEntry Entry, int Food, bool CanGo);
}
