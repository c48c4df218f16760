using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>The three widths of popups. Small ones are 420 to 780 high, medium ones 900 to 1330, large ones 1340 to 1560.</summary>
public enum PopupSize { Small = 864, Medium = 936, Large = 1032 }

/// <summary>Where a button stands at a popup's foot: alone in the middle, or one of two. The quiet one goes left, the yellow one right.</summary>
public enum Foot { Middle, Left, Right }

/// <summary>The parts of a popup that its template fills.</summary>
/// <param name="Root">The whole screen, with the scrim.</param>
/// <param name="Body">All that comes and goes as one piece: the panel, and figures behind it or on it.</param>
/// <param name="Panel">The parchment; places in it count from its upper left corner.</param>
/// <param name="Title">Text of the ribbon, or null.</param>
/// <param name="Close">The cross, or null.</param>
public sealed record PopupFrame(SceneObject Root, SceneObject Body, SceneObject Panel, Label? Title, Button? Close);

/// <summary>The parchment of a popup: what stands on it belongs together.</summary>
public sealed class PopupPanel : Component;

/// <summary>Frames that whole pages and popups share.</summary>
public static class FrameKit
{
    /// <summary>Pixels of a popup's upper edge that stay free on both sides of its title, for the cross.</summary>
    private const float RibbonSide = 84;

    /// <summary>The root of a full-screen template.</summary>
    public static SceneObject Screen(string name)
    {
        SceneObject root = SceneObject.Ui(name);
        root.Rect.Stretch();
        return root;
    }

    /// <summary>A page that takes the place of whatever was there: it rises in front of it, with the plate of the header on top.</summary>
    public static SceneObject FullPage(string name)
    {
        SceneObject root = Screen(name);
        root.Backdrop();
        root.HeaderPlate();
        root.Moves(root, first: "PageIn");
        return root;
    }

    /// <summary>
    /// A popup: scrim, panel centred on a height, ribbon with the title, cross. A tap on the scrim closes too. It pops up by itself
    /// when it is shown, and "Out" of its animator takes it away.
    /// </summary>
    /// <param name="close">What cross and scrim do; null to close the <see cref="PopupBase"/> on the root.</param>
    /// <param name="cross">Off for a question that has to be answered: neither cross nor scrim do anything.</param>
    public static PopupFrame Popup(string name, Words? title, float width, float height, Action? close = null, float middle = 930, float scrim = 0.62f, bool cross = true)
    {
        SceneObject root = Screen(name);
        Image veil = root.Scrim(scrim);
        close ??= () => root.Get<PopupBase>()?.OnClose();
        if (cross)
        {
            Button outside = veil.Object.Add(new Button());
            outside.Clicked += static () => AudioManager.PlayEffect(ButtonFeedbackHandler.CloseSound, AudioSFXChannel.UI);
            outside.Clicked += close;
        }
        SceneObject body = root.Layer("body");
        SceneObject panel = body.Plate("panel", "panel", 540 - width / 2, middle - height / 2, width, height).Object;
        panel.Add(new PopupPanel());
        Label? text = title is { } words ? panel.Ribbon(words, width / 2, -56, most: width - 2 * RibbonSide) : null;
        Button? button = cross ? panel.CloseButton(width - 30, 20, close) : null;
        root.Moves(body, veil.Object);
        return new PopupFrame(root, body, panel, text, button);
    }

    /// <inheritdoc cref="Popup(string, Words?, float, float, Action?, float, float, bool)"/>
    public static PopupFrame Popup(string name, Words? title, PopupSize size, float height, Action? close = null) => Popup(name, title, (float)size, height, close);

    /// <summary>A button at a popup's foot.</summary>
    public static Button FootButton(this PopupFrame frame, string name, ButtonLook look, Words words, Foot place = Foot.Middle, Action? clicked = null, string icon = "")
    {
        Box at = frame.FootPlace(place);
        return frame.Panel.Button(name, look, words, at.Left, at.Top, at.Width, at.Height, clicked, icon: icon);
    }

    /// <summary>The same with a price below the word, or the price alone; the answer shows it.</summary>
    public static PriceTag FootPrice(this PopupFrame frame, string name, ButtonLook look, Words? words, string icon, Foot place = Foot.Middle, Action? clicked = null)
    {
        Box at = frame.FootPlace(place);
        return frame.Panel.PriceButton(name, look, words, icon, at.Left, at.Top, at.Width, at.Height, clicked).Object.Find<PriceTag>()!;
    }

    private static Box FootPlace(this PopupFrame frame, Foot place)
    {
        const float height = 128, below = 52, side = 56, gap = 24, alone = 480;
        (float width, float tall) = (frame.Panel.Rect.Size.X, frame.Panel.Rect.Size.Y);
        float half = (width - 2 * side - gap) / 2, top = tall - below - height;
        return place switch
        {
            Foot.Middle => new Box((width - alone) / 2, top, (width + alone) / 2, top + height),
            Foot.Left => new Box(side, top, side + half, top + height),
            _ => new Box(width - side - half, top, width - side, top + height),
        };
    }

    /// <summary>A title on its ribbon, which is as long as the words need; x is the middle, y the upper edge. Child "text".</summary>
    /// <param name="least">Its shortest length.</param>
    /// <param name="most">Its greatest length: longer words shrink.</param>
    public static Label Ribbon(this SceneObject parent, Words title, float x, float y, float least = 420, float size = 46, float most = 800)
    {
        const float height = 110, end = 68, air = 94, middle = 46;
        SceneObject ribbon = parent.Plate("ribbon", "ribbon", x - least / 2, y, least, height, 0).Object;
        ribbon.Get<Image>()!.CatchesTouches = false;
        Label text = ribbon.Title("text", title, least / 2, middle, least - 2 * end, size, line: KitColors.LineDanger);
        float tall = text.Rect.SizeDelta.Y;
        text.Rect.Stretch(end, height - middle - tall / 2, end, middle - tall / 2);
        ribbon.Add(new TextPlate { Text = text, Around = 2 * end + air, Least = least, Most = most });
        return text;
    }

    /// <summary>Tabs of equal widths, their upper edge at y; see <see cref="Ui.SubTabs"/>.</summary>
    /// <param name="chosen">Called with the place of the tab that the player taps, once it shows as chosen.</param>
    public static SubTabs SubTabs(this SceneObject parent, string name, float x, float y, float width, Action<int>? chosen, params SubTab[] tabs)
    {
        SubTabs row = parent.Box(name, x, y, width, Ui.SubTabs.Height).Add(new SubTabs());
        row.Build(width, chosen, tabs);
        return row;
    }

    /// <summary>The plate behind the header on full pages.</summary>
    public static Image HeaderPlate(this SceneObject parent) => parent.Plate("page_header", "page_header", -8, -20, 1096, 146, 0.9f);

    /// <summary>The lower bar of a full page with the way back; the page's main button goes to 212,1772,844,120.</summary>
    public static Button BackBar(this SceneObject parent, Action? back)
    {
        SceneObject bar = parent.Plate("back_bar", "tabbar", 0, 1752, 1080, 168).Object;
        Button button = bar.RoundButton("btn_back", "icon_glyph_back", 104, 86, 136, back, 0.46f);
        button.Object.Get<ButtonFeedbackHandler>()!.sfxType = ButtonFeedbackHandler.UIButtonSFXType.CloseUI;
        return button;
    }
}
