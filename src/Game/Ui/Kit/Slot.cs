using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>The parts of a slot, for those who fill it.</summary>
public sealed class Slot : Component
{
    private SceneObject? rim;

    public required Image Frame { get; init; }

    public required Image Icon { get; init; }

    public required Label Count { get; init; }

    /// <summary>Rims it as the chosen one.</summary>
    public bool IsChosen
    {
        get => rim is { Active: true };
        set
        {
            if (rim == null && value)
            {
                rim = Object.Chosen(scale: (Rect.Size.X + 24) / 150);
                rim.SiblingIndex = Count.Object.SiblingIndex;
            }
            if (rim != null) rim.Active = value;
        }
    }

    /// <summary>Shows a thing; no rarity leaves the frame as it is.</summary>
    public void Show(Sprite? icon, string count = "", string? rarity = null)
    {
        Icon.Sprite = icon;
        Icon.Enabled = icon != null;
        Count.Text = count;
        if (rarity != null) Frame.Sprite = KitArt.Sprite("frame_rarity", rarity);
    }
}
