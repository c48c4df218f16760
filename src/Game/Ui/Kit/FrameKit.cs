namespace HammerHatch.Ui;

/// <summary>The parts of a popup that its template fills.</summary>
/// <param name="Root">The whole screen, with the scrim.</param>
/// <param name="Body">All that comes and goes as one piece: the panel, and figures behind it or on it.</param>
/// <param name="Panel">The parchment; places in it count from its upper left corner.</param>
/// <param name="Title">Text of the ribbon, or null.</param>
/// <param name="Close">The cross, or null.</param>
public sealed record PopupFrame(SceneObject Root, SceneObject Body, SceneObject Panel, Label? Title, Button? Close);

/// <summary>Frames that whole pages and popups share.</summary>
public static class FrameKit
{
    /// <summary>The root of a full-screen template.</summary>
    public static SceneObject Screen(string name)
    {
        SceneObject root = SceneObject.Ui(name);
        root.Rect.Stretch();
        return root;
    }

    /// <summary>
    /// A popup: scrim, panel centred on a height, ribbon with the title, cross. A tap on the scrim closes too. It pops up by itself
    /// when it is shown, and "Out" of its animator takes it away.
    /// </summary>
    public static PopupFrame Popup(string name, Words? title, float width, float height, Action? close = null, float middle = 930, float scrim = 0.62f)
    {
        SceneObject root = Screen(name);
        Image veil = root.Scrim(scrim);
        if (close != null) veil.Object.Add(new Button()).Clicked += close;
        SceneObject body = root.Layer("body");
        SceneObject panel = body.Plate("panel", "panel", 540 - width / 2, middle - height / 2, width, height).Object;
        Label? text = title is { } words ? panel.Ribbon(words, width / 2, -56) : null;
        Button? cross = close == null ? null : panel.CloseButton(width - 30, 20, close);
        root.Moves(body, veil.Object);
        return new PopupFrame(root, body, panel, text, cross);
    }

    /// <summary>A title on its ribbon; x is the middle, y the upper edge. Child "text".</summary>
    public static Label Ribbon(this SceneObject parent, Words title, float x, float y, float width = 500, float size = 46)
    {
        SceneObject ribbon = parent.Plate("ribbon", "ribbon", x - width / 2, y, width, 110, 0).Object;
        ribbon.Get<Image>()!.CatchesTouches = false;
        return ribbon.Title("text", title, width / 2, 46, width - 136, size, line: KitColors.LineDanger);
    }

    /// <summary>The plate behind the header on full pages.</summary>
    public static Image HeaderPlate(this SceneObject parent) => parent.Plate("page_header", "page_header", -8, -20, 1096, 146, 0.9f);

    /// <summary>The lower bar of a full page with the way back; the page's main button goes to 212,1772,844,120.</summary>
    public static Button BackBar(this SceneObject parent, Action? back)
    {
        SceneObject bar = parent.Plate("back_bar", "tabbar", 0, 1752, 1080, 168).Object;
        return bar.RoundButton("btn_back", "icon_glyph_back", 104, 86, 136, back, 0.46f);
    }
}
