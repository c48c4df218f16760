using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>One button of a place for summoning.</summary>
/// <param name="Count">How many it summons at once.</param>
/// <param name="Place">Its rectangle from the upper left corner.</param>
public readonly record struct SummonButton(int Count, Words Text, Box Place);

/// <summary>Trees for the widgets that several subjects share. Places are pixels from the parent's upper left corner.</summary>
public static class SharedKit
{
    private const int Stars = 5;

    /// <summary>Level, experience, chances and buttons for summoning. It fills its parent, so that all places are the page's own.</summary>
    /// <param name="bar">The bar; the level stands over its left end.</param>
    /// <param name="chances">Middle of the button that shows what may come.</param>
    /// <param name="dark">It lies on a dark page, not on parchment.</param>
    public static UISharedHubSummon SummonHub(this SceneObject parent, string name, Box bar, Vector2 chances, bool dark, params SummonButton[] buttons)
    {
        SceneObject hub = parent.Layer(name), progress = hub.Layer("xp"), summon = hub.Layer("summon");
        if (dark) progress.Title("text_level", Words.Plain(), bar.Left, bar.Top - 30, bar.Width, 36, KitColors.Gold, KitColors.Deep, Engine.Text.TextAlign.Left);
        else progress.Note("text_level", Words.Plain(), bar.Left + 4, bar.Top - 34, bar.Width, 38);
        progress.ProgressBar("bar", bar.Left, bar.Top, bar.Width, bar.Height).Text.Object.Name = "text_xp";
        hub.Entrance("通用详情", "icon_glyph_info", "popup_rarity:title", chances.X, chances.Y, 108, share: 0.5f);
        foreach (SummonButton button in buttons)
            summon.PriceButton($"btn_summon_x{button.Count}", ButtonLook.Primary, button.Text, "", button.Place.Left, button.Place.Top, button.Place.Width, button.Place.Height)
                .Object.At("cost")!.Name = "hub_cost";
        return hub.Add(new UISharedHubSummon());
    }

    /// <summary>A bar with a number in its middle. Children "fill" and "text".</summary>
    public static (Image Fill, Label Text) ProgressBar(this SceneObject parent, string name, float x, float y, float width, float height = 44, string set = "legendary")
    {
        Image fill = parent.Bar(name, x, y, width, height, set);
        Label text = fill.Object.Parent!.Title("text", Words.Plain(), width / 2, height / 2, width - 24, MathF.Max(26, height * 0.54f));
        text.Shadow = default;
        return (fill, text);
    }

    /// <summary>A bar of experience: a red dot when there is enough, "Max" at the end, a lock while it is closed.</summary>
    public static UISharedBarXP BarXP(this SceneObject parent, string name, float x, float y, float width, float height = 44, string set = "legendary")
    {
        SceneObject root = parent.Box(name, x, y, width, height);
        (Image fill, Label text) = root.ProgressBar("bar", 0, 0, width, height, set);
        SceneObject full = root.Layer("full"), max = root.Layer("max"), closed = root.Layer("lock");
        full.RedDot(width - 8, 6, height * 0.9f);
        // It covers the last numbers, which stay as they were.
        max.Plate("fill", "bar_fill", 0, 0, width, height, 0, "leaf").CatchesTouches = false;
        max.Title("text", "dynamic:level_max", width / 2, height / 2, width - 24, MathF.Max(26, height * 0.54f));
        closed.Lock(width / 2, height / 2, height * 1.2f);
        full.Active = max.Active = closed.Active = false;
        return root.Add(new UISharedBarXP { barFill = fill, textExp = text, objBarFull = full, objFillMax = max, objLock = closed });
    }

    /// <summary>What something costs, side by side, centred about x.</summary>
    public static UISharedHubCost CostRow(this SceneObject parent, string name, float x, float y, float width, float height = 64)
    {
        SceneObject row = parent.Box(name, x - width / 2, y - height / 2, width, height);
        row.Add(new HorizontalLayout { Spacing = 24, ChildAlign = new Vector2(0.5f) });
        return row.Add(new UISharedHubCost { containerSlot = row, slotTemplate = Slot });

        SceneObject Slot()
        {
            SceneObject slot = SceneObject.Ui("cost");
            slot.Rect.SizeDelta = new Vector2(height * 3.2f, height);
            Label text = slot.Held("held", "", height * 1.6f, height / 2, height * 3.2f, height);
            slot.Add(new UISharedHubCostSlot { imgIcon = text.Object.Parent!.At("icon")!.Get<Image>()!, textValue = text });
            return slot;
        }
    }

    /// <summary>Gives a price button a lock for what is missing besides the price.</summary>
    public static UISharedHubCostButton CostLock(this Button button)
    {
        SceneObject closed = button.Object.Lock(button.Rect.Size.X - 24, 16, 56).Object;
        closed.Active = false;
        return button.Object.Add(new UISharedHubCostButton { objLock = closed, textCost = button.Object.Find<PriceTag>()!.Number });
    }

    /// <summary>Up to five stars in a row about x; the second five are red.</summary>
    public static UISharedHubStar StarRow(this SceneObject parent, string name, float x, float y, float size = 56)
    {
        float width = Stars * size * 1.1f;
        SceneObject row = parent.Box(name, x - width / 2, y - size / 2, width, size);
        row.Add(new HorizontalLayout { Spacing = size * 0.1f, ChildAlign = new Vector2(0.5f) });
        return row.Add(new UISharedHubStar { listNode = [.. Enumerable.Range(0, Stars).Select(_ => Star())] });

        UISharedHubStarNode Star()
        {
            SceneObject star = row.Box("star", 0, 0, size, size);
            SceneObject empty = star.Icon("rank_0", "icon_glyph_star_empty", size / 2, size / 2, size).Object;
            return star.Add(new UISharedHubStarNode
            {
                objFillRank0 = empty, objFillRank1 = star.Icon("rank_1", "star", size / 2, size / 2, size, "legendary").Object,
                objFillRank2 = star.Icon("rank_2", "star", size / 2, size / 2, size, "mythic").Object,
            });
        }
    }

    /// <summary>A window on views side by side. Add the views to <see cref="UISharedCarousel.itemRoot"/>, then call its Init.</summary>
    /// <param name="step">Pixels from one view to the next.</param>
    public static UISharedCarousel Carousel(this SceneObject parent, string name, float x, float y, float width, float height, float step, bool isLoop = false)
    {
        SceneObject window = parent.Box(name, x, y, width, height);
        window.Add(new Image { Color = Rgba.Clear });
        window.Add(new RectMask());
        return window.Add(new UISharedCarousel { itemRoot = window.Layer("items").Rect, itemStep = step, isLoop = isLoop });
    }

    /// <summary>Dots for the pages of a carousel, centred about a place.</summary>
    public static UISharedToggleNVG PageDots(this SceneObject parent, string name, float x, float y, float width = 600)
    {
        const float size = 26;
        SceneObject row = parent.Box(name, x - width / 2, y - size / 2, width, size);
        row.Add(new HorizontalLayout { Spacing = 16, ChildAlign = new Vector2(0.5f) });
        return parent.Box(name + "_owner", 0, 0, 0, 0).Add(new UISharedToggleNVG { rectToggle = row, templateToggle = Dot });

        static SceneObject Dot()
        {
            SceneObject dot = SceneObject.Ui("dot");
            dot.Rect.SizeDelta = new Vector2(size);
            dot.Icon("rim", "disc", size / 2, size / 2, size).Color = KitColors.Ink;
            Image off = dot.Icon("off", "disc", size / 2, size / 2, size - 8), on = dot.Icon("on", "disc", size / 2, size / 2, size - 6);
            (off.Color, on.Color) = (KitColors.Quiet, KitColors.Gold);
            dot.Add(new SharedToggleNVGNode { imgToggle = off, objOn = on.Object, imgToggleOn = on });
            return dot;
        }
    }
}
