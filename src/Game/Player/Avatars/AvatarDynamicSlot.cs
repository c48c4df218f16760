using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>A face in layers: white drawings that take the colours of its look, and on them what keeps its own.</summary>
public sealed class AvatarDynamicSlot : Component
{
    public Image? imageSkin { get; init; }

    public SceneObject? displayStyle0LeftEye { get; init; }

    public SceneObject? displayStyle1LeftEye { get; init; }

    public SceneObject? displayStyle0RightEye { get; init; }

    public SceneObject? displayStyle1RightEye { get; init; }

    public Image? imageStyle0Hair { get; init; }

    public Image? imageStyle1Hair { get; init; }

    public Image? imageStyle0Clothes { get; init; }

    public Image? imageStyle1Clothes { get; init; }

    public void SetData(int hairStyleIndex, int clothesStyleIndex, Rgba skinColor, Rgba clothesColor, Rgba hairColor)
    {
        // There is one pair of eyes for everybody.
        Show(displayStyle0LeftEye, true);
        Show(displayStyle0RightEye, true);
        Show(displayStyle1LeftEye, false);
        Show(displayStyle1RightEye, false);
        Tint(imageSkin, skinColor);
        ShowStyle(imageStyle0Hair, imageStyle1Hair, hairStyleIndex, hairColor);
        ShowStyle(imageStyle0Clothes, imageStyle1Clothes, clothesStyleIndex, clothesColor);
    }

    private static void ShowStyle(Image? style0, Image? style1, int style, Rgba color)
    {
        Show(style0.Exists() ? style0.Object : null, style != 1);
        Show(style1.Exists() ? style1.Object : null, style == 1);
        Tint(style0, color);
        Tint(style1, color);
    }

    private static void Tint(Image? image, Rgba color)
    {
        if (image.Exists()) image.Color = color;
    }

    private static void Show(SceneObject? thing, bool shown)
    {
        if (thing.Exists() && thing.Active != shown) thing.Active = shown;
    }
}
