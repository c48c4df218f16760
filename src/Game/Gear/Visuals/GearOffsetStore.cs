namespace HammerHatch.Gear;

/// <summary>Two numbers that can be written to a file.</summary>
public sealed class GearVector2
{
    public float x { get; set; }

    public float y { get; set; }
}

/// <summary>Where a piece of gear sits on the hero.</summary>
public sealed class GearOffset2D
{
    public GearOffset2D()
    {
    }

    public GearOffset2D(Vector2 position) => this.position = new GearVector2 { x = position.X, y = position.Y };

    public GearOffset2D(Vector3 position) : this(new Vector2(position.X, position.Y))
    {
    }

    public GearVector2? position { get; set; } = new();
}

/// <summary>Reads and changes where gear sits on the hero. Changes live as long as the loaded table.</summary>
public static class GearOffsetStore
{
    /// <summary>Called with a piece that sits elsewhere now, and where; whoever dresses the hero says how.</summary>
    public static Action<string, Vector2>? Moved { get; set; }

    /// <summary>Called by <see cref="Save"/>: whoever builds the game writes the table's file. False where that cannot be.</summary>
    public static Func<bool>? Saving { get; set; }

    public static bool SupportsOffset(GearSlot slot) => slot is GearSlot.Helmet or GearSlot.Clothes or GearSlot.Weapon;

    public static bool TryGetOffset(GearSlot slot, string? gearId, out GearOffset2D offset)
    {
        offset = new GearOffset2D();
        if (Find(slot, gearId) is not { } entry) return false;
        entry.playerVisualOffset = entry.sourceData?.playerVisualOffset ?? entry.playerVisualOffset;
        offset = new GearOffset2D(entry.playerVisualOffset);
        return true;
    }

    public static void SetOffset(GearSlot slot, string? gearId, GearOffset2D? offset)
    {
        if (offset == null || Find(slot, gearId) is not { } entry) return;
        entry.playerVisualOffset = new Vector2(offset.position?.x ?? 0, offset.position?.y ?? 0);
        if (entry.sourceData != null) entry.sourceData.playerVisualOffset = entry.playerVisualOffset;
        Moved?.Invoke(entry.id, entry.playerVisualOffset);
    }

    /// <summary>Shows a piece at another place on every hero and notes nothing; without a place at the one that is noted.</summary>
    public static void Show(GearSlot slot, string? gearId, Vector2? position = null)
    {
        if (Find(slot, gearId) is { } entry) Moved?.Invoke(entry.id, position ?? entry.playerVisualOffset);
    }

    /// <summary>Has the places written to the table's file, where there are tools that do so. False where it cannot be written.</summary>
    public static bool Save() => Saving?.Invoke() ?? true;

    private static GearEntry? Find(GearSlot slot, string? gearId) =>
        SupportsOffset(slot) && !string.IsNullOrEmpty(gearId) ? GearCatalog.GetEntry(slot, gearId) : null;
}
