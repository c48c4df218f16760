/*
 * Builds the tooltip layer and its panels, and places a finished panel beside what it explains.
 * Fill hands UITooltip two builder functions, which make a new panel for each tooltip that opens.
 * Such a panel takes its size from its content and carries a TooltipPointer as its tip. Once a
 * view has set its content, it calls TooltipPointer.Place, which measures the panel, moves it,
 * clamps it to the screen and aims the tip, in that order.
 */
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>The tip of a tooltip that points at what it explains.</summary>
public sealed class TooltipPointer : Component
{
    /// <summary>How far its middle stands outside the plate; below, the plate ends with its shadow.</summary>
    private const float Outside = 8, OutsideShadow = -4;

    /// <summary>
    /// FromCorner is the least distance along an edge between the tip's middle and a corner of the
    /// panel.
    /// </summary>
    private const float Size = 52, FromCorner = 56;

    /// <summary>Puts a panel on its side of the point, inside the screen, and its tip at the point.</summary>
    public static void Place(RectTransform panel, UITooltipArgs args, TooltipPointer? tip)
    {
        // The panel's size follows from its content, so the layout has to be done before Size is
        // read.
        Layout.RebuildNow(panel);
        Vector2 size = panel.Size;
        // The reach widens the gap. With direction Up, a point at y 300, a height of 100 and a
        // reach of 40, the middle goes to 300 + 50 + 20 + 40 = 410, and the lower edge to 360, 20
        // above the thing's edge at 340.
        panel.Position = new Vector3(TooltipManager.CalculateTooltipPosition(args.Position, size.X, size.Y, args.direction, TooltipManager.Offset + args.reach), 0);
        TooltipManager.ClampToScreen(panel);
        // Comes after the clamp, so that the tip is aimed from where the panel has really ended
        // up.
        tip?.PointAt(panel, args);
    }

    public static TooltipPointer AddTo(SceneObject panel)
    {
        SceneObject tip = panel.Icon("pointer", "tooltip_pointer_down", 0, 0, Size).Object;
        // PointAt reckons from the middle of the panel, so the tip is anchored there.
        tip.Rect.AnchorMin = tip.Rect.AnchorMax = new Vector2(0.5f);
        // Keeps the panel's vertical layout from treating the tip as one more row.
        tip.Add(new LayoutElement { Ignore = true });
        return tip.Add(new TooltipPointer());
    }

    /// <summary>
    /// The direction is the side on which the panel stands, so the tip goes to the opposite edge: a
    /// panel above its point has it at the bottom.
    /// </summary>
    private void PointAt(RectTransform panel, UITooltipArgs args)
    {
        // A panel 400 wide lets the tip slide 200 - 56 = 144 to either side. One 100 wide would
        // give -6, and Math.Clamp throws when its lower bound exceeds the upper; the zero puts the
        // tip in the middle instead.
        Vector2 to = panel.ToLocal(args.Position), half = panel.Size / 2, reach = Vector2.Max(Vector2.Zero, half - new Vector2(FromCorner));
        float x = Math.Clamp(to.X, -reach.X, reach.X), y = Math.Clamp(to.Y, -reach.Y, reach.Y);
        (string art, Vector2 at) = args.direction switch
        {
            Direction.Up => ("tooltip_pointer_down", new Vector2(x, -half.Y - OutsideShadow)),
            Direction.Down => ("tooltip_pointer_up", new Vector2(x, half.Y + Outside)),
            Direction.Left => ("tooltip_pointer_right", new Vector2(half.X + Outside, y)),
            _ => ("tooltip_pointer_left", new Vector2(-half.X - Outside, y)),
        };
        Object.Get<Image>()!.Sprite = KitArt.Sprite(art);
        Rect.AnchoredPosition = at;
    }
}

public static class TooltipTemplates
{
    /// <summary>
    /// Three slots side by side take 3 * 128 + 2 * 12 = 408.
    /// </summary>
    private const float SlotSize = 128, Gap = 12;

    /// <summary>Makes a layer of the screen the one of tooltips.</summary>
    public static void Fill(SceneObject layer)
    {
        SceneObject mask = layer.Layer("mask"), container = layer.Layer("container");
        mask.Add(new Image { Color = Rgba.Clear });
        UITooltip tooltip = layer.Add(new UITooltip { mask = mask, container = container, templateText = Text, templateItem = ItemHub });
        mask.Add(new Button()).Clicked += tooltip.OnClose;
        mask.Active = false;
    }

    private static SceneObject Text()
    {
        SceneObject root = Panel("tooltip_text", new Box(38, 26, 38, 34));
        Label text = root.Title("text", Words.Plain(), 0, 0, 100, 28);
        text.Wrap = true;
        text.LineHeight = 1.36f;
        text.SmallestSize = 0;
        // Left empty here; TooltipViewText writes the clamped width into it.
        text.Object.Add(new LayoutElement());
        root.Add(new TooltipViewText { textContent = text, pointer = TooltipPointer.AddTo(root) });
        return root;
    }

    private static SceneObject ItemHub()
    {
        SceneObject root = Panel("tooltip_items", new Box(30, 24, 30, 42));
        Label title = root.Title("title", Words.Plain(), 0, 0, 400, 34, KitColors.Gold, align: Engine.Text.TextAlign.Left);
        SceneObject slots = root.AddChild("slots");
        var grid = slots.Add(new GridLayout { CellSize = new Vector2(SlotSize), Spacing = new Vector2(Gap) });
        root.Add(new TooltipViewItemHub { templateItemSlot = ItemSlot, container = slots, gridLayoutGroup = grid, textTitle = title, pointer = TooltipPointer.AddTo(root) });
        return root;
    }

    private static SceneObject ItemSlot()
    {
        // The kit builds into a parent; a slot in a grid has none of its own.
        SceneObject holder = SceneObject.Ui("holder");
        SceneObject slot = holder.ItemSlot("slot", 0, 0, SlotSize).Object;
        // Taken out of the holder, so that the view can put it into its own container.
        slot.SetParent(null);
        return slot;
    }

    /// <summary>A dark plate that is as large as its content.</summary>
    private static SceneObject Panel(string name, Box padding)
    {
        SceneObject root = SceneObject.Ui(name);
        root.Add(new Image { Sprite = KitArt.Sprite("tooltip"), Type = ImageType.Sliced, SliceScale = 0.9f });
        root.Add(new VerticalLayout { ControlWidth = true, ControlHeight = true, Padding = padding });
        root.Add(new ContentFitter { FitWidth = true, FitHeight = true });
        return root;
    }
}
