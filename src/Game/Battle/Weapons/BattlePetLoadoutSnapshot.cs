namespace HammerHatch.Battle.Weapons;

/// <summary>One pet as it goes into a battle.</summary>
public sealed class BattlePetLoadoutEntry(BattlePetData? petData, int damage = 0, int health = 1, float attackInterval = 1)
{
    public BattlePetData? PetData { get; } = petData;

    public int Damage { get; } = Math.Max(0, damage);

    public int Health { get; } = Math.Max(1, health);

    /// <summary>Seconds between two attacks.</summary>
    public float AttackInterval { get; } = MathF.Max(0.01f, attackInterval);
}

/// <summary>The pets that one side takes into a battle, in the order of their places. It never changes.</summary>
public sealed class BattlePetLoadoutSnapshot(IEnumerable<BattlePetLoadoutEntry>? entries = null)
{
    public static BattlePetLoadoutSnapshot Empty { get; } = new();

    public IReadOnlyList<BattlePetLoadoutEntry> Entries { get; } = entries?.ToArray() ?? [];

    public int Count => Entries.Count;
}
