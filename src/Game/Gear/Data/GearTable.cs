namespace HammerHatch.Gear;

/// <summary>What the tables say about gear, for rules that take it as an argument.</summary>
/// <param name="anvil">The balance of anvil and bag; null for the usual one.</param>
public sealed class GearTable(AnvilSettings? anvil = null)
{
    /// <summary>Stands in before the tables are up.</summary>
    public static readonly GearTable Empty = new();

    /// <summary>All rows by name.</summary>
    public Dictionary<string, BattleGearData> Rows { get; } = new(StringComparer.Ordinal);

    /// <summary>What random draws may pick, by rarity, in the order of names.</summary>
    public Dictionary<Rarity, List<BattleGearData>> ByRarity { get; } = [];

    public AnvilSettings Anvil { get; } = anvil ?? new();

    public BattleGearData? Find(string? name) => string.IsNullOrEmpty(name) ? null : Rows.GetValueOrDefault(name);

    /// <summary>A new list of what may be drawn at a rarity.</summary>
    public List<BattleGearData> OfRarity(Rarity rarity) => ByRarity.TryGetValue(rarity, out List<BattleGearData>? list) ? [.. list] : [];

    /// <summary>Draws a row; null where the rarity has none.</summary>
    public BattleGearData? Draw(Rarity rarity, Random random) =>
        ByRarity.TryGetValue(rarity, out List<BattleGearData>? list) && list.Count > 0 ? list[random.Next(list.Count)] : null;
}
