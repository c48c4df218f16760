using HammerHatch.Engine.Assets;

namespace HammerHatch.Stats;

/// <summary>One kind of mark on the ground.</summary>
public sealed class DecalData : DataAsset
{
    /// <summary>The name by which it is looked up; the row's own name where this is empty.</summary>
    public string decalName { get; set; } = "";

    /// <summary>Address of the template.</summary>
    public AssetReference prefab { get; set; }

    /// <summary>The name under which battles hold the template; the lookup name where this is empty.</summary>
    public string prefabName { get; set; } = "";

    /// <summary>Seconds that it lies there.</summary>
    public float lifeTime { get; set; } = 4;

    public float ResolvedLifeTime => MathF.Max(0.1f, lifeTime);

    public string RuntimeKey => string.IsNullOrEmpty(decalName) ? Name : decalName;

    public string ResolvedPrefabName => string.IsNullOrEmpty(prefabName) ? RuntimeKey : prefabName;
}

/// <summary>The table of marks on the ground.</summary>
public sealed class DecalDataCollection : GameDataCollectionBase
{
    /// <summary>The kinds of marks.</summary>
    [AllRows]
    public List<DecalData?>? listDecalData { get; set; }

    public override void InitializeRuntime() => AllBattleDecal.Initialize(this);
}

/// <summary>Marks on the ground by name.</summary>
public static class AllBattleDecal
{
    public static Dictionary<string, DecalData> dictData { get; private set; } = new(StringComparer.Ordinal);

    public static void Initialize(DecalDataCollection? collection)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (DecalData? row in collection?.listDecalData ?? [])
        {
            if (row == null || row.RuntimeKey.Length == 0) continue;
            if (!dictData.TryAdd(row.RuntimeKey, row)) Report(row, "=== AllBattleDecal: duplicate decalName - " + row.RuntimeKey + " ===");
        }
    }
}
