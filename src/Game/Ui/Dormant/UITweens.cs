/*
 * Writes a rectangle's position or size, or an image's crop or dissolve, by mixing a start and an
 * end value with the factor given to OnUpdate. The ends are set as properties or by a static
 * Begin, which fills them in and then calls EndIfInstant. With tweenOffset, OnCreate turns
 * relative ends into absolute ones. Size alone is clamped; the others follow a factor below 0 or
 * above 1.
 */
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>Moves a rectangle relative to its anchors; curves that overshoot do so here too.</summary>
public sealed class TweenAnchoredPosition : UITweener
{
    /// <summary>Both ends are relative to where the object stands at first.</summary>
    public bool tweenOffset { get; init; }

    public Vector3 from { get; set; }

    public Vector3 to { get; set; }

    private Vector3 Value
    {
        get => new(Rect.AnchoredPosition, Rect.LocalPosition.Z);
        set
        {
            Rect.AnchoredPosition = new Vector2(value.X, value.Y);
            // Replaces only the depth; X and Y are carried over from LocalPosition as it reads
            // after the line above, so keep this order.
            Rect.LocalPosition = Rect.LocalPosition with { Z = value.Z };
        }
    }

    public static TweenAnchoredPosition Begin(SceneObject target, float duration, Vector3 position, Curve? curve = null)
    {
        TweenAnchoredPosition tween = Begin<TweenAnchoredPosition>(target, duration, 0, curve);
        tween.from = tween.Value;
        tween.to = position;
        // Comes last because a tween that ends here needs its final goal.
        tween.EndIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue() => from = Value;

    public override void SetEndToCurrentValue() => to = Value;

    public void SetCurrentValueToStart() => Value = from;

    public void SetCurrentValueToEnd() => Value = to;

    protected override void OnCreate()
    {
        // Shifts both ends by the place found now: from (0, -50, 0) and to (0, 0, 0) on an object
        // at (10, 20, 0) become (10, -30, 0) and (10, 20, 0). Ends assigned later count as
        // absolute.
        if (!tweenOffset) return;
        from += Value;
        to += Value;
    }

    protected override void OnUpdate(float factor, bool isFinished) => Value = from * (1 - factor) + to * factor;
}

/// <summary>Changes a rectangle's size; it never goes beyond its ends.</summary>
public sealed class TweenSizeDelta : UITweener
{
    /// <summary>Both ends are added to the size that the object has at first.</summary>
    public bool tweenOffset { get; init; }

    public Vector2 from { get; set; }

    public Vector2 to { get; set; }

    protected override void OnCreate()
    {
        if (!tweenOffset) return;
        from += Rect.SizeDelta;
        to += Rect.SizeDelta;
    }

    /// <summary>
    /// A factor of 1.1 from an overshooting curve counts as 1, so the size stops at its end.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => Rect.SizeDelta = Vector2.Lerp(from, to, Math.Clamp(factor, 0, 1));
}

/// <summary>Moves the part of a picture that an image shows.</summary>
public sealed class TweenRawImageUVRect : UITweener
{
    private Image? mRawImage;

    public Area from { get; set; } = new(1, 1, 1, 1);

    public Area to { get; set; } = new(1, 1, 1, 1);

    /// <summary>The part that shows. Whoever asks first lets the image start at <see cref="from"/>.</summary>
    public Area value
    {
        get => Picture().Crop;
        set => Picture().Crop = value;
    }

    public static TweenRawImageUVRect Begin(SceneObject target, float duration, Area rectangle, float delay = 0)
    {
        TweenRawImageUVRect tween = Begin<TweenRawImageUVRect>(target, duration, delay);
        tween.from = tween.value;
        tween.to = rectangle;
        tween.EndIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        float rest = 1 - factor;
        // Mixes the four parts separately and without a clamp: X going from 0 to 0.5 is 0.6 at a
        // factor of 1.2.
        value = new Area(from.X * rest + to.X * factor, from.Y * rest + to.Y * factor, from.Width * rest + to.Width * factor, from.Height * rest + to.Height * factor);
    }

    /// <summary>
    /// Returns the known image while it exists. Otherwise it looks one up, adds one if there is
    /// none, and sets its crop to from, so even reading value can change the object.
    /// </summary>
    private Image Picture()
    {
        if (mRawImage.Exists()) return mRawImage;
        mRawImage = Object.Get<Image>();
        if (mRawImage == null)
        {
            Log.Warning(Object.Name + " is missing a RawImage component. Adding one dynamically.");
            mRawImage = Object.Add(new Image());
        }
        mRawImage.Crop = from;
        return mRawImage;
    }
}

/// <summary>Lets an image crumble away, with a glowing edge.</summary>
public sealed class TweenRongjieUI : UITweener
{
    /// <summary>
    /// Looked up in OnCreate; while it is null, Show and the two SetToCurrentValue methods do
    /// nothing.
    /// </summary>
    private Image? mImage;

    public float fromDissolve { get; set; }

    public float toDissolve { get; set; } = 1;

    public float fromEdgeWidth { get; set; }

    public float toEdgeWidth { get; set; } = 0.1f;

    public static TweenRongjieUI Begin(SceneObject target, float duration, float dissolveTo, float edgeWidthTo)
    {
        TweenRongjieUI tween = Begin<TweenRongjieUI>(target, duration);
        // Asks the target and not mImage, so the start does not depend on OnCreate having run.
        // Without an image the start values stay as they were.
        if (target.Get<Image>() is { } image) (tween.fromDissolve, tween.fromEdgeWidth) = (image.Dissolved, image.DissolveEdge);
        (tween.toDissolve, tween.toEdgeWidth) = (dissolveTo, edgeWidthTo);
        tween.EndIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue()
    {
        if (mImage != null) (fromDissolve, fromEdgeWidth) = (mImage.Dissolved, mImage.DissolveEdge);
    }

    public override void SetEndToCurrentValue()
    {
        if (mImage != null) (toDissolve, toEdgeWidth) = (mImage.Dissolved, mImage.DissolveEdge);
    }

    public void SetCurrentValueToStart() => Show(fromDissolve, fromEdgeWidth);

    public void SetCurrentValueToEnd() => Show(toDissolve, toEdgeWidth);

    protected override void OnCreate() => mImage = Object.Get<Image>();

    /// <summary>
    /// One factor drives both values: with the default ends, 0.5 gives a dissolve of 0.5 and an
    /// edge of 0.05.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => Show(
        fromDissolve * (1 - factor) + toDissolve * factor, fromEdgeWidth * (1 - factor) + toEdgeWidth * factor);

    private void Show(float dissolved, float edge)
    {
        if (mImage != null) (mImage.Dissolved, mImage.DissolveEdge) = (dissolved, edge);
    }
}
