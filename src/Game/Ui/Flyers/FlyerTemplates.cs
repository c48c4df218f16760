namespace HammerHatch.Ui;

public static class FlyerTemplates
{
    private const float IconSize = 84, ImpactSize = 190;

    /// <summary>An icon; it counts its place from the middle of the layer.</summary>
    public static SceneObject Item()
    {
        SceneObject root = SceneObject.Ui(UIFlyerSystem.FLYER_PREFAB_KEY);
        root.Rect.SizeDelta = new Vector2(IconSize);
        Image image = root.Add(new Image { Enabled = false, CatchesTouches = false });
        root.Add(new UIFlyerView { image = image });
        return root;
    }

    /// <summary>A flash where something arrives; it counts its place from the lower left corner, as the world does.</summary>
    public static SceneObject Impact()
    {
        SceneObject root = SceneObject.Ui(UIFlyerSystem.IMPACT_PREFAB_KEY);
        root.Rect.AnchorMin = root.Rect.AnchorMax = Vector2.Zero;
        root.Rect.SizeDelta = new Vector2(ImpactSize);
        Image flash = root.Icon("flash", "fx_header_impact", ImpactSize / 2, ImpactSize / 2, ImpactSize);
        root.Add(new FlyerImpact { Flash = flash });
        return root;
    }
}

/// <summary>Opens and fades, in game time.</summary>
public sealed class FlyerImpact : Component, IFrameUpdate
{
    private const float Seconds = 0.32f;

    private float time;

    public required Image Flash { get; init; }

    public void FrameUpdate()
    {
        time = MathF.Min(time + Time.Delta, Seconds);
        float p = time / Seconds;
        Flash.Transform.LocalScale = new Vector2(0.35f + 0.4f * MathF.Sqrt(p));
        Flash.Color = Flash.Color.WithAlpha(1 - p * p);
    }
}
