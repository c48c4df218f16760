using HammerHatch.Stats;

namespace HammerHatch.Growth;

/// <summary>What practice adds to the hero, in whole percent. Practice never adds defence; old saves hold some.</summary>
public readonly record struct GrowAttributeTotals(int damage, int health, int defense)
{
    /// <summary>Of negative numbers nothing counts, and the sum stops at the largest number.</summary>
    public static int SaturatingAdd(int left, int right) => (int)Math.Min(int.MaxValue, (long)Math.Max(0, left) + Math.Max(0, right));

    public GrowAttributeTotals Add(AttributeType attribute, int value) => attribute switch
    {
        AttributeType.Damage => this with { damage = SaturatingAdd(damage, value) },
        AttributeType.Health => this with { health = SaturatingAdd(health, value) },
        _ => this,
    };

    public GrowAttributeTotals Add(GrowAttributeTotals other) =>
        this with { damage = SaturatingAdd(damage, other.damage), health = SaturatingAdd(health, other.health) };

    public GrowAttributeTotals EnsureNonNegative() => new(Math.Max(0, damage), Math.Max(0, health), 0);
}
