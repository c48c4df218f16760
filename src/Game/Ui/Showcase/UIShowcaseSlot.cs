using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>
/// Shows a living thing of the world in the view on the same object. The view borrows a stage while it is on screen.
/// </summary>
public sealed class UIShowcaseSlot : Component
{
    /// <summary>Height of a view in pixels at which the camera sees <see cref="orthographicSize"/>.</summary>
    private const float ReferenceDisplayHeight = 200;

    private RawView? targetImage;
    private (int X, int Y) textureSize = (512, 512);

    /// <summary>Height at which the thing stands in its room, in world units.</summary>
    public float ShowcaseOffsetY { get; set; }

    /// <summary>The camera sees so much that things look equally large in views of every size.</summary>
    public bool overrideOrthographicSize { get; init; }

    public float orthographicSize { get; set; } = 5;

    public RawView? TargetImage => targetImage ??= Object.Get<RawView>();

    /// <summary>The picture is never larger than this; it takes the proportions of the view.</summary>
    public (int X, int Y) RenderTextureSize
    {
        get => textureSize;
        set => textureSize = (Math.Max(1, value.X), Math.Max(1, value.Y));
    }

    public void Configure((int X, int Y) textureSize, float offsetY, float cameraSize)
    {
        this.textureSize = textureSize;
        ShowcaseOffsetY = offsetY;
        if (overrideOrthographicSize) orthographicSize = cameraSize;
    }

    public void Show(Template? prefab) => ShowAndGetObject(prefab);

    /// <summary>Shows a copy of a template in place of what was shown; null where that is impossible.</summary>
    public SceneObject? ShowAndGetObject(Template? prefab)
    {
        if (!TryGetSystem(out UIShowcaseSystem? system)) return null;
        float cameraSize = ResolveOrthographicSize();
        if (!system.BindRawImage(TargetImage, ResolveTextureSize(), cameraSize)) return null;
        SceneObject? shown = system.CreateObject(TargetImage, prefab, cameraSize);
        if (shown != null) shown.Transform.LocalPosition += new Vector3(0, ShowcaseOffsetY, 0);
        return shown;
    }

    /// <summary>Borrows the stage before there is anything to show.</summary>
    public void PrepareCamera()
    {
        if (!TryGetSystem(out UIShowcaseSystem? system)) return;
        system.BindRawImage(TargetImage, ResolveTextureSize(), -1);
        if (overrideOrthographicSize) system.SetOrthographicSize(TargetImage, ResolveOrthographicSize());
    }

    /// <summary>Has painted what stands in a view that nobody sees yet, so that it is whole when it comes. Nobody has to wait for it.</summary>
    public void PaintAhead(SceneObject shown)
    {
        if (!Pictures.CanPrepare) return;
        float pixels = ReferenceDisplayHeight / 2 / orthographicSize;
        foreach (WorldRenderer renderer in shown.FindAll<WorldRenderer>())
            if (renderer.Palette is { Unit: > 0 } palette) Pictures.Prepare(palette.Pictures, palette.Unit * pixels * MathF.Abs(renderer.Transform.LossyScale.Y)).Forget();
    }

    public void Clear()
    {
        if (TryGetSystem(out UIShowcaseSystem? system)) system.ClearObject(TargetImage);
    }

    protected override void OnDisable()
    {
        if (!TryGetSystem(out UIShowcaseSystem? system)) return;
        system.ClearObject(TargetImage);
        system.UnbindRawImage(TargetImage);
    }

    private static bool TryGetSystem([NotNullWhen(true)] out UIShowcaseSystem? system)
    {
        system = UIShowcaseSystem.IsInitialized ? UIShowcaseSystem.Instance : null;
        return system != null;
    }

    /// <summary>-1 for the stage's own.</summary>
    private float ResolveOrthographicSize()
    {
        if (!overrideOrthographicSize) return -1;
        float height = TargetImage == null ? 0 : DisplayedHeight(TargetImage.Rect);
        return height <= 0 ? orthographicSize : height * orthographicSize / ReferenceDisplayHeight;
    }

    private static float DisplayedHeight(RectTransform rect)
    {
        if (rect.Object.FindAbove<Canvas>() is not { } canvas) return rect.Size.Y * MathF.Abs(rect.LossyScale.Y);
        Span<Vector2> corners = stackalloc Vector2[4];
        rect.GetWorldCorners(corners);
        return Vector2.Distance(canvas.Transform.ToLocal(corners[0]), canvas.Transform.ToLocal(corners[1]));
    }

    private (int X, int Y) ResolveTextureSize()
    {
        int width = Math.Max(1, textureSize.X), height = Math.Max(1, textureSize.Y);
        if (TargetImage?.Rect.Size is not { X: > 0, Y: > 0 } size) return (width, height);
        float aspect = size.X / size.Y;
        int fitting = (int)MathF.Round(width / aspect);
        if (fitting > height) (width, fitting) = ((int)MathF.Round(aspect * height), height);
        return (Math.Max(1, width), Math.Max(1, fitting));
    }
}
