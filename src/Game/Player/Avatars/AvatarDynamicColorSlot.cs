/*
 * Shows one dye as a round swatch and hands its colour to a callback when pressed. Build makes the
 * scene objects and the component that holds them; SetData then fills in colour, mark and
 * callback. A press does not move the mark, so the owner must call SetSelected on the old and the
 * new choice.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Player;

/// <summary>One colour to choose.</summary>
public sealed class AvatarDynamicColorSlot : Component
{
    private Action<Rgba>? onClick;

    public required Button button { get; init; }

    public required Image imageColor { get; init; }

    public required SceneObject objectSelected { get; init; }

    public Rgba Color { get; private set; } = Rgba.White;

    /// <summary>
    /// May be called again to refill the swatch: the callback is replaced, not added, because the
    /// button is subscribed once, in OnCreate. With a null callback a press does nothing.
    /// </summary>
    public void SetData(Rgba value, bool selected, Action<Rgba>? clickAction)
    {
        onClick = clickAction;
        Color = value;
        imageColor.Color = value;
        SetSelected(selected);
    }

    public void SetSelected(bool selected) => objectSelected.Active = selected;

    protected override void OnCreate() => button.Clicked += Choose;

    protected override void OnDestroy() => button.Clicked -= Choose;

    private void Choose() => onClick?.Invoke(Color);

    /// <summary>A ball of dye; a golden ring and a tick mark the chosen one.</summary>
    public static SceneObject Build()
    {
        const float size = 160, middle = size / 2;
        SceneObject swatch = SceneObject.Ui("color");
        swatch.Rect.SizeDelta = new(size);
        Image rim = swatch.Icon("rim", "disc", middle, middle, size);
        rim.Color = KitColors.Ink;
        rim.CatchesTouches = true;
        // 144 within 160 leaves 8 pixels of the ink rim visible all round.
        Image color = swatch.Icon("dye", "disc", middle, middle, 144);
        swatch.Icon("shine", "disc_shine", middle, middle, 144);
        SceneObject selected = swatch.Layer("selected");
        selected.Icon("ring", "disc_ring", middle, middle, 188);
        selected.Tick(140, 20, 64);
        swatch.Add(new AvatarDynamicColorSlot { button = swatch.MakeButton(), imageColor = color, objectSelected = selected });
        return swatch;
    }
}
