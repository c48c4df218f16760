using HammerHatch.Stats;

namespace HammerHatch.Pets;

/// <summary>What one attribute of a pet is worth.</summary>
public readonly record struct BattlePetAttributeSnapshot(AttributeType AttributeType, float Value)
{
    public bool IsEquivalentTo(BattlePetAttributeSnapshot other) => AttributeType == other.AttributeType && UtilityNumberRule.IsNearly(Value, other.Value);
}

/// <summary>One pet as it goes into a battle. It never changes.</summary>
public sealed class BattlePetLoadoutEntry(
    string? instanceId, BattlePetData? petData, int damage, int health, float attackInterval,
    BattlePetSkillLoadoutSnapshot? skills = null, IEnumerable<BattlePetAttributeSnapshot>? attributes = null)
{
    private const float ShortestAttackInterval = 0.01f;

    /// <summary>Which of the player's pets it is.</summary>
    public string InstanceId { get; } = instanceId ?? "";

    public BattlePetData? PetData { get; } = petData;

    public int Damage { get; } = Math.Max(0, damage);

    public int Health { get; } = Math.Max(1, health);

    /// <summary>Seconds between two attacks.</summary>
    public float AttackInterval { get; } = MathF.Max(ShortestAttackInterval, attackInterval);

    public BattlePetSkillLoadoutSnapshot Skills { get; } = skills ?? BattlePetSkillLoadoutSnapshot.Empty;

    /// <summary>What this pet has beyond its kind.</summary>
    public IReadOnlyList<BattlePetAttributeSnapshot> Attributes { get; } = [.. attributes ?? []];

    public bool HasEquivalentAttributes(BattlePetLoadoutEntry? other)
    {
        if (other == null || other.Attributes.Count != Attributes.Count) return false;
        for (int i = 0; i < Attributes.Count; i++)
            if (!Attributes[i].IsEquivalentTo(other.Attributes[i])) return false;
        return true;
    }
}

/// <summary>The pets that one side takes into a battle, in the order of their places. It never changes.</summary>
public sealed class BattlePetLoadoutSnapshot(IEnumerable<BattlePetLoadoutEntry>? entries = null)
{
    public static BattlePetLoadoutSnapshot Empty { get; } = new();

    public IReadOnlyList<BattlePetLoadoutEntry> Entries { get; } = entries?.ToArray() ?? [];

    public int Count => Entries.Count;
}
