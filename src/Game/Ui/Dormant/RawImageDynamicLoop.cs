using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>Moves the picture of an image on, at an even pace.</summary>
public sealed class ScrollingImage : Component, IFrameUpdate
{
    public required Image img { get; init; }

    /// <summary>Pictures a second to the right.</summary>
    public float x { get; init; }

    /// <summary>Pictures a second upwards.</summary>
    public float y { get; init; }

    public void FrameUpdate()
    {
        Area crop = img.Crop;
        img.Crop = crop with { X = (crop.X + x * Time.Delta) % 1, Y = (crop.Y + y * Time.Delta) % 1 };
    }
}

/// <summary>Lets a picture that repeats in its own proportions flow over an image without end.</summary>
public sealed class RawImageDynamicLoop : Component, IFrameUpdate
{
    private const float ShortestLoop = 0.01f;

    private Vector2 uvOffset, lastRectSize;

    /// <summary>The one on the same object unless it is set.</summary>
    public Image? rawImage { get; set; }

    /// <summary>Repeats over the height.</summary>
    public float tileCountY { get; private set; } = 13;

    public bool enableLoopFlow { get; private set; } = true;

    public Vector2 direction { get; private set; } = Vector2.UnitY;

    /// <summary>Seconds in which it moves by a whole picture.</summary>
    public float loopDuration { get; private set; } = 8;

    public bool useTimeScale { get; init; } = true;

    public void SetLoopFlow(bool value) => enableLoopFlow = value;

    public void SetDirection(Vector2 value) => direction = value;

    public void SetLoopDuration(float value) => loopDuration = MathF.Max(value, ShortestLoop);

    public void SetTileCountY(float value)
    {
        tileCountY = MathF.Max(value, ShortestLoop);
        RefreshUV(force: true);
    }

    public void FrameUpdate()
    {
        if (rawImage?.Sprite == null) return;
        if (enableLoopFlow) UpdateLoop(useTimeScale ? Time.Delta : Time.UnscaledDelta);
        RefreshUV(force: false);
    }

    protected override void OnEnable()
    {
        rawImage ??= Object.Get<Image>();
        if (rawImage != null) uvOffset = new Vector2(rawImage.Crop.X, rawImage.Crop.Y);
        RefreshUV(force: true);
    }

    private void UpdateLoop(float deltaTime)
    {
        float length = direction.Length();
        if (loopDuration <= 0 || length <= 0.00001f) return;
        uvOffset += direction / length * (deltaTime / loopDuration);
        uvOffset = Vector2.Clamp(uvOffset - new Vector2(MathF.Floor(uvOffset.X), MathF.Floor(uvOffset.Y)), Vector2.Zero, Vector2.One);
    }

    private void RefreshUV(bool force)
    {
        Vector2 size = Rect.Size;
        if (rawImage?.Sprite is not { } picture || size.X <= 0 || size.Y <= 0) return;
        Area crop = rawImage.Crop;
        if (force || !UtilityNumberRule.IsNearly(size.X, lastRectSize.X) || !UtilityNumberRule.IsNearly(size.Y, lastRectSize.Y))
        {
            lastRectSize = size;
            crop = crop with { Width = size.X / size.Y * tileCountY / (picture.Width / picture.Height), Height = tileCountY };
        }
        rawImage.Crop = crop with { X = uvOffset.X, Y = uvOffset.Y };
    }
}

/// <summary>Keeps the trail on the same object as wide as the object is large.</summary>
public sealed class TrailRenderManager : Component, IFrameUpdate
{
    private TrailRenderer? trail;

    /// <summary>Gives the trail the shape of <see cref="curve"/>.</summary>
    public bool useCurve { get; init; }

    public Curve? curve { get; init; }

    /// <summary>Width at the object that the template gave the trail; 1 where it gave none.</summary>
    public float _trailStartWidth { get; private set; } = 1;

    public void FrameUpdate()
    {
        if (trail != null) trail.Width = Transform.LossyScale.X;
    }

    protected override void OnCreate()
    {
        trail = Object.Get<TrailRenderer>();
        if (trail == null) return;
        if (trail.StartWidth != 0) _trailStartWidth = trail.StartWidth;
        if (!useCurve || curve == null) return;
        trail.WidthCurve = curve;
        trail.StartWidth = _trailStartWidth;
    }
}
