/*
 * Turns the loaded rows into a lookup by RuntimeKey. Each Initialize puts a new dictionary in
 * place, so a reference taken earlier keeps showing the old rows.
 */
using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>The table of projectiles.</summary>
public sealed class BulletDataCollection : GameDataCollectionBase
{
    /// <summary>The kinds of projectiles.</summary>
    [AllRows]
    public List<BulletData?>? listBulletData { get; set; }

    public override void InitializeRuntime() => AllBullet.Initialize(this);
}

/// <summary>Kinds of projectiles by name.</summary>
public static class AllBullet
{
    public static Dictionary<string, BulletData> dictData { get; private set; } = new(StringComparer.Ordinal);

    public static void Initialize(BulletDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (BulletData? row in collection?.listBulletData ?? [])
        {
            if (row == null || row.RuntimeKey.Length == 0) continue;
            // The first row with a name stays; a later one is only reported and cannot be looked
            // up.
            if (!dictData.TryAdd(row.RuntimeKey, row)) Report(row, "=== AllBullet: duplicate bulletName - " + row.RuntimeKey + " ===");
        }
    }
}
