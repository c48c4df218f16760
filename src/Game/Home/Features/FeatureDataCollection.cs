using HammerHatch.Core;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Home;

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

    public static void Initialize(IEnumerable<FeatureData> features)
    {
        dictData = new(StringComparer.Ordinal);
        foreach (FeatureData feature in features) dictData.Add(feature.featureName, feature);
    }

    public static void ResetRuntimeState() => dictData = null;
}
