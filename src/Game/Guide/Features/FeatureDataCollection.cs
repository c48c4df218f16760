using HammerHatch.Engine.Assets;

namespace HammerHatch.Guide;

/// <summary>The table of all features.</summary>
public sealed class FeatureDataCollection : GameDataCollectionBase
{
    /// <summary>All features in the order in which they open.</summary>
    [AllRows]
    public List<FeatureData>? listFeatureData { get; set; }

    public override void InitializeRuntime() => AllFeature.Initialize(listFeatureData ?? []);
}

/// <summary>Finds features by name, in the order of their table.</summary>
public static class AllFeature
{
    /// <summary>None before the tables are up.</summary>
    public static OrderedDictionary<string, FeatureData>? dictData { get; private set; }

    /// <summary>A row without a name is left out, and of two with one name the later.</summary>
    public static void Initialize(IEnumerable<FeatureData?> features)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (FeatureData? feature in features)
        {
            if (string.IsNullOrEmpty(feature?.featureName)) GLog.LogError("=== AllFeature: 存在空功能名称 ===");
            else if (!dictData.TryAdd(feature.featureName, feature)) Report(feature, Fault("=== AllFeature: 功能名称重复 - " + feature.featureName + " ===", $"has the same featureName as another: {feature.featureName}"));
        }
    }

    /// <summary>The row of a feature, or null without one or without the table.</summary>
    public static FeatureData? Find(string? featureName) => string.IsNullOrEmpty(featureName) ? null : dictData?.GetValueOrDefault(featureName);

    public static void ResetRuntimeState() => dictData = null;
}
