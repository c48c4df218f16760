namespace HammerHatch.Battle.Weapons;

/// <summary>One pet as it goes into a battle.</summary>
public sealed class BattlePetLoadoutEntry(BattlePetData? petData)
{
    public BattlePetData? PetData { get; } = petData;
}

/// <summary>The pets that one side takes into a battle, in the order of their places. It never changes.</summary>
public sealed class BattlePetLoadoutSnapshot(IEnumerable<BattlePetLoadoutEntry>? entries = null)
{
    public static BattlePetLoadoutSnapshot Empty { get; } = new();

    public IReadOnlyList<BattlePetLoadoutEntry> Entries { get; } = entries?.ToArray() ?? [];

    public int Count => Entries.Count;
}
