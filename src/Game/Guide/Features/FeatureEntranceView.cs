using HammerHatch.Assets;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// A feature's round button on the lobby. What cannot be played yet is hidden; what is closed, or waits to be seen opening, shows a
/// lock and says what has to happen.
/// </summary>
public sealed class FeatureEntranceView : Component
{
    private const float Size = 128, Width = 190, Height = 202, MiddleY = 70;

    public required string FeatureName { get; init; }

    public required Image Icon { get; init; }

    public required SceneObject Lock { get; init; }

    /// <inheritdoc cref="FeatureTabMark.Marks"/>
    public required SceneObject Marks { get; init; }

    /// <summary>Whether a tap opens the feature.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Shows the lock as it stands.</summary>
    /// <param name="showClosed">Whether closed features are to be seen at all.</param>
    public void Refresh(bool showClosed)
    {
        IsOpen = IsFeatureOpen(FeatureName);
        // What waits to be seen opening flies here, also the very first of them.
        Object.Active = IsOpen || FeatureUtility.CheckIsUnlock(FeatureName) && FeatureUtility.HasFeatureAction(FeatureName) || showClosed && AllFeature.Find(FeatureName) is { unlockConditionType: not FeatureUnlockConditionType.Coming };
        Lock.Active = !IsOpen;
        Marks.Active = IsOpen;
        Icon.Color = Icon.Color.WithAlpha(IsOpen ? 1 : 0.45f);
    }

    /// <summary>Whether a feature can be opened from the lobby now.</summary>
    public static bool IsFeatureOpen(string featureName) => FeatureUtility.LooksOpen(featureName) && FeatureUtility.HasFeatureAction(featureName);

    public void OnTap()
    {
        if (UIInputBlocker.IsInputSuppressed) return;
        if (IsOpen) FeatureUtility.OnFeature(FeatureName);
        else FeatureUtility.ShowLockedToast(FeatureName);
    }

    /// <summary>Adds the template of a feature's entrance. It carries the feature's mark, where there is one.</summary>
    public static void AddTo(GameContent content, FeatureData feature)
    {
        string redDotKey = "red_dot_" + feature.ShortName;
        bool isMarked = content.Tables.Find<RedDotData>(redDotKey) != null;
        content.Templates.Add(AddressOf(feature.featureName), () => Build(feature.featureName, isMarked ? redDotKey : ""));
    }

    /// <summary>The template of an entrance. Features that show more on theirs add it to what this answers.</summary>
    /// <param name="redDotKey">The mark that it carries; "" for none.</param>
    public static SceneObject Build(string featureName, string redDotKey)
    {
        var names = new FeatureData { Name = featureName };
        SceneObject root = SceneObject.Ui(AddressOf(featureName));
        root.Rect.SizeDelta = new(Width, Height);
        FeatureEntranceView? view = null;
        Entrance entrance = root.BecomeEntrance(names.icon, names.displayNameKey, Width / 2, MiddleY, Size, () => view!.OnTap());
        SceneObject marks = entrance.Button.Object.Layer("marks");
        if (redDotKey.Length > 0) marks.RedDot(redDotKey, Size * 0.885f, Size * 0.165f);
        view = root.Add(new FeatureEntranceView { FeatureName = featureName, Icon = entrance.Icon, Lock = entrance.Lock, Marks = marks });
        root.Add(UIDynamicTargetHandler.For(featureName, UIDynamicTargetType.Feature));
        return root;
    }

    private static string AddressOf(string featureName) => "feature_entrance_" + featureName;
}
