namespace HammerHatch.Ui;

/// <summary>Shows beside something long which part of it is in sight. It stands on the object of the <see cref="ScrollView"/>.</summary>
public sealed class ScrollThumb : Component, ILateUpdate
{
    private const float Shortest = 40;

    public required ScrollView Scroll { get; init; }

    /// <summary>The whole way; gone while everything is in sight.</summary>
    public required SceneObject Track { get; init; }

    /// <summary>The part in sight, on the track.</summary>
    public required RectTransform Part { get; init; }

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        float window = Rect.Size.Y, all = Scroll.Content!.Size.Y, way = Track.Rect.Size.Y;
        bool isLonger = all > window + 1;
        Track.Active = isLonger;
        if (!isLonger) return;
        float length = MathF.Max(Shortest, way * window / all), at = Math.Clamp(Scroll.Content.AnchoredPosition.Y / (all - window), 0, 1);
        Part.Place(0, (way - length) * at, Track.Rect.Size.X, length);
    }
}
