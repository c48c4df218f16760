using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>An icon and a number that stand centred together, whatever the number is.</summary>
public sealed class PriceTag : Component
{
    private Rgba line;
    private bool isAffordable = true;

    public required Image Icon { get; init; }

    public required Label Number { get; init; }

    /// <summary>Outline of the number when it can be paid: that of the button's face.</summary>
    public required Rgba Line
    {
        get => line;
        set
        {
            line = value;
            if (Number != null) Paint();
        }
    }

    /// <summary>Shows a price.</summary>
    /// <param name="text">The number as it is read.</param>
    /// <param name="affordable">Otherwise it turns pale red; the button stays and answers.</param>
    public void Show(string text, bool affordable = true, Sprite? icon = null)
    {
        if (icon != null) Icon.Sprite = icon;
        Icon.Enabled = Icon.Sprite != null;
        Number.Text = text;
        isAffordable = affordable;
        Paint();
    }

    private void Paint()
    {
        Number.Color = isAffordable ? KitColors.White : KitColors.Poor;
        Number.Outline = isAffordable ? line : KitColors.LineDanger;
    }
}
