using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>What a battle needs a template for.</summary>
[Flags]
public enum BattleAssetUsage
{
    None = 0,
    Unit = 1,
    Bullet = 2,
    VFX = 4,
    Terrain = 8,
    Drop = 16,
    Other = 32,
    Weapon = 64,
    Decal = 128,
}

/// <summary>One template on the list, with all that was said about it.</summary>
public sealed class BattleAssetManifestEntry
{
    private readonly HashSet<string> sources = new(StringComparer.Ordinal);

    public BattleAssetManifestEntry(string key, BattleAssetUsage usage, bool required, int prewarmCount, string? source, AssetReference assetReference = default)
    {
        Key = key;
        Merge(usage, required, prewarmCount, source, assetReference);
    }

    /// <summary>Address, and name by which the battle asks for it.</summary>
    public string Key { get; }

    public BattleAssetUsage Usage { get; private set; }

    /// <summary>Without it there is no battle.</summary>
    public bool Required { get; private set; }

    /// <summary>Copies to make before the battle.</summary>
    public int PrewarmCount { get; private set; }

    /// <summary>The template's own address, where it differs from the key.</summary>
    public AssetReference TemplateReference { get; private set; }

    /// <summary>Who asked for it.</summary>
    public IReadOnlySet<string> Sources => sources;

    public string SourceSummary => string.Join(", ", sources);

    public bool HasUsage(BattleAssetUsage usage) => (Usage & usage) != 0;

    /// <summary>Adds what another request says. False where it means a different template; the first one stays.</summary>
    public bool Merge(BattleAssetUsage usage, bool required, int prewarmCount, string? source, AssetReference assetReference = default)
    {
        Usage |= usage;
        Required |= required;
        PrewarmCount = Math.Max(PrewarmCount, prewarmCount);
        if (!string.IsNullOrEmpty(source)) sources.Add(source);
        if (!assetReference.IsValid) return true;
        if (TemplateReference.IsValid) return TemplateReference == assetReference;
        TemplateReference = assetReference;
        return true;
    }
}

/// <summary>The templates that a battle needs, each once. Faults are collected; a list with any is not loaded.</summary>
public sealed class BattleAssetManifest
{
    private readonly List<BattleAssetManifestEntry> entries = [];
    private readonly Dictionary<string, BattleAssetManifestEntry> entryByKey = new(StringComparer.Ordinal);
    private readonly List<string> errors = [];

    public IReadOnlyList<BattleAssetManifestEntry> Entries => entries;

    public IReadOnlyList<string> Errors => errors;

    public int Count => entries.Count;

    public bool IsValid => errors.Count == 0;

    /// <summary>Asks for a template. False where the key is empty or stands for another one already.</summary>
    public bool AddPrefab(string? key, BattleAssetUsage usage, bool required, string? source, int prewarmCount = 0, AssetReference assetReference = default)
    {
        if (string.IsNullOrEmpty(key))
        {
            if (required) errors.Add("必需资源 key 为空，source=" + source);
            return false;
        }
        if (!entryByKey.TryGetValue(key, out BattleAssetManifestEntry? entry))
        {
            entry = entryByKey[key] = new BattleAssetManifestEntry(key, usage, required, prewarmCount, source, assetReference);
            entries.Add(entry);
            return true;
        }
        if (entry.Merge(usage, required, prewarmCount, source, assetReference)) return true;
        errors.Add($"资源 key 指向不同的资源引用，key={key}, source={source}");
        return false;
    }

    public void AddError(string? error)
    {
        if (!string.IsNullOrEmpty(error)) errors.Add(error);
    }

    public bool Contains(string? key) => !string.IsNullOrEmpty(key) && entryByKey.ContainsKey(key);

    /// <summary>Takes over another list with its faults.</summary>
    public void MergeFrom(BattleAssetManifest? other)
    {
        if (other == null) return;
        errors.AddRange(other.errors.ToArray());
        foreach (BattleAssetManifestEntry entry in other.entries.ToArray())
            AddPrefab(entry.Key, entry.Usage, entry.Required, entry.SourceSummary, entry.PrewarmCount, entry.TemplateReference);
    }
}
