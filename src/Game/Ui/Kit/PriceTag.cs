using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>An icon and a number that stand centred together, whatever the number is.</summary>
public sealed class PriceTag : Component
{
    public required Image Icon { get; init; }

    public required Label Number { get; init; }

    /// <summary>Outline of the number when it can be paid.</summary>
    public required Rgba Line { get; init; }

    /// <summary>Shows a price.</summary>
    /// <param name="text">The number as it is read.</param>
    /// <param name="affordable">Otherwise it turns pale red; the button stays and answers.</param>
    public void Show(string text, bool affordable = true, Sprite? icon = null)
    {
        if (icon != null) Icon.Sprite = icon;
        Icon.Enabled = Icon.Sprite != null;
        Number.Text = text;
        Number.Color = affordable ? KitColors.White : KitColors.Poor;
        Number.Outline = affordable ? Line : KitColors.LineDanger;

        float iconRoom = Icon.Enabled ? Icon.Rect.Size.X + 8 : 0;
        float left = (Rect.Size.X - iconRoom - Number.PreferredWidth) / 2;
        Icon.Rect.AnchoredPosition = new Vector2(left + Icon.Rect.Size.X / 2, Icon.Rect.AnchoredPosition.Y);
        Number.Rect.AnchoredPosition = new Vector2(left + iconRoom + Number.Rect.Size.X / 2, Number.Rect.AnchoredPosition.Y);
    }
}
