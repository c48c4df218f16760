using HammerHatch.Engine.Drawing;

namespace HammerHatch.Player;

/// <summary>A face in layers: white drawings that take the colours of its look, and on them what keeps its own.</summary>
public sealed class AvatarDynamicSlot : Component
{
    public required Image imageSkin { get; init; }

    /// <summary>There is one pair of eyes for everybody.</summary>
    public required SceneObject displayStyle0LeftEye { get; init; }

    /// <inheritdoc cref="displayStyle0LeftEye"/>
    public required SceneObject displayStyle0RightEye { get; init; }

    public required Image imageStyle0Hair { get; init; }

    public required Image imageStyle1Hair { get; init; }

    public required Image imageStyle0Clothes { get; init; }

    public required Image imageStyle1Clothes { get; init; }

    public void SetData(int hairStyleIndex, int clothesStyleIndex, Rgba skinColor, Rgba clothesColor, Rgba hairColor)
    {
        imageSkin.Color = skinColor;
        ShowStyle(imageStyle0Hair, imageStyle1Hair, hairStyleIndex, hairColor);
        ShowStyle(imageStyle0Clothes, imageStyle1Clothes, clothesStyleIndex, clothesColor);
    }

    private static void ShowStyle(Image style0, Image style1, int style, Rgba color)
    {
        style0.Object.Active = style != 1;
        style1.Object.Active = style == 1;
        style0.Color = style1.Color = color;
    }
}
