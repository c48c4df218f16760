using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Guide;

/// <summary>The entrances at one side of the lobby, in the order of the feature table.</summary>
public sealed class FeatureEntranceBar : Component
{
    private List<FeatureEntranceView>? views;

    public required FeatureEntranceType entranceType { get; init; }

    /// <summary>Makes the entrances if they are missing, and shows their locks as they stand.</summary>
    public void Refresh()
    {
        if (views == null && GameAssetManagerGeneric.TryGetInstance(out GameAssetManagerGeneric? assets) && assets.DictFeatureEntrance is { } templates)
        {
            views = [];
            foreach (FeatureData feature in AllFeature.dictData?.Values.Reverse() ?? [])
            {
                if (feature.entranceType != entranceType || !templates.TryGetValue(feature.featureName, out Template? template) || template == null) continue;
                SceneObject made = template.Instantiate(Object);
                made.SiblingIndex = 0;
                if (made.Get<FeatureEntranceView>() is { } view) views.Add(view);
            }
        }
        if (views == null) return;
        // A new player sees nothing of what lies far ahead; the first that opens brings the others along.
        bool showClosed = AllFeature.dictData!.Values.Any(feature => feature.entranceType != FeatureEntranceType.None && FeatureEntranceView.IsFeatureOpen(feature.featureName));
        foreach (FeatureEntranceView view in views) view.Refresh(showClosed);
    }

    protected override void OnCreate() => FeatureSystem.LocksChanged += Refresh;

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy() => FeatureSystem.LocksChanged -= Refresh;
}
