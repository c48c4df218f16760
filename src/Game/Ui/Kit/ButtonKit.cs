using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using static HammerHatch.Ui.ButtonFeedbackHandler;

namespace HammerHatch.Ui;

/// <summary>Kinds of buttons. A screen has one <see cref="Primary"/>: what a player wants to do next.</summary>
public enum ButtonLook { Primary, Secondary, Danger, Disabled }

/// <summary>Buttons. Places are pixels from the parent's upper left corner.</summary>
public static class ButtonKit
{
    /// <summary>Sounds of what is pressed but is no button to the eye.</summary>
    public const string TabSound = "sfx_ui_shared_tab", ToggleSound = "sfx_ui_shared_toggle";

    /// <summary>Makes an object with an image a button with the feedback that all buttons share.</summary>
    public static Button MakeButton(this SceneObject target, UIButtonSFXType sound = UIButtonSFXType.Generic)
    {
        Button button = target.Add(new Button());
        target.Add(new ButtonFeedbackHandler { sfxType = sound });
        target.Add(new ButtonShade());
        return button;
    }

    /// <summary>The same with a sound of the table, such as <see cref="TabSound"/>.</summary>
    public static Button MakeButton(this SceneObject target, string sound)
    {
        AudioData? row = AllSFX.dictSFXData.GetValueOrDefault(sound);
        Button button = target.MakeButton(row == null ? UIButtonSFXType.Generic : UIButtonSFXType.Custom);
        target.Get<ButtonFeedbackHandler>()!.customSFXData = row;
        return button;
    }

    /// <summary>A button with a word; child "text" is its label.</summary>
    public static Button Button(this SceneObject parent, string name, ButtonLook look, Words words, float x, float y, float width, float height,
        Action? clicked = null, float size = 0, string icon = "")
    {
        SceneObject face = parent.Plate(name, Art(look), x, y, width, height, 0).Object;
        float middle = height * 0.42f, letters = size > 0 ? size : Math.Clamp(height * 0.36f, 30, 46);
        float iconRoom = icon.Length == 0 ? 0 : letters * 1.6f;
        Image? sign = iconRoom > 0 ? face.Icon("icon", icon, 28 + iconRoom / 2, middle + 2, iconRoom) : null;
        Label word = face.Title("text", words, width / 2 + iconRoom / 2, middle, width - 56 - iconRoom, letters, line: Line(look));
        if (sign != null) face.Add(new IconWord { Icon = sign, Word = word });
        else word.Rect.KeepCentred();
        face.Add(new ButtonFace { Look = look });
        return Wired(face, clicked);
    }

    /// <summary>Binds a text or price to both sides, so that it stays in the middle when its button is made wider.</summary>
    private static void KeepCentred(this RectTransform text)
    {
        float margin = text.Object.Parent!.Rect.SizeDelta.X - text.SizeDelta.X, y = text.AnchoredPosition.Y, height = text.SizeDelta.Y;
        (text.AnchorMin, text.AnchorMax) = (new Vector2(0, 1), new Vector2(1, 1));
        (text.SizeDelta, text.AnchoredPosition) = (new Vector2(-margin, height), new Vector2(0, y));
    }

    /// <summary>A button with a price: the word above icon and number, or the price alone. Children "text", "icon", "price".</summary>
    /// <param name="size">Height of the number's letters; 0 for what suits the button.</param>
    public static Button PriceButton(this SceneObject parent, string name, ButtonLook look, Words? words, string icon, float x, float y, float width, float height,
        Action? clicked = null, float size = 0)
    {
        SceneObject face = parent.Plate(name, Art(look), x, y, width, height, 0).Object;
        float top = height * 0.84f, number = size > 0 ? size : words != null ? 36 : Math.Clamp(height * 0.36f, 32, 44);
        float row = words != null ? top * 0.71f : top / 2;
        if (words is { } text) face.Title("text", text, width / 2, top * 0.28f, width - 40, Math.Clamp(height * 0.26f, 28, 34), line: Line(look)).Rect.KeepCentred();
        face.PriceTag("cost", icon, width / 2, row, width - 40, number, Line(look)).Rect.KeepCentred();
        face.Add(new ButtonFace { Look = look });
        return Wired(face, clicked);
    }

    /// <summary>Icon and number side by side, centred together whoever sets them. Children "icon" and "price".</summary>
    public static PriceTag PriceTag(this SceneObject parent, string name, string icon, float x, float y, float width, float size, Rgba line)
    {
        SceneObject box = parent.Box(name, x - width / 2, y - size * 0.8f, width, size * 1.6f);
        Image image = box.Icon("icon", icon, 0, size * 0.8f, size * 1.36f);
        Label label = box.Title("price", Words.Plain(), width / 2, size * 0.8f, width, size, line: line);
        box.Add(new IconWord { Icon = image, Word = label, Gap = 8, Margin = 0 });
        return box.Add(new PriceTag { Icon = image, Number = label, Line = line });
    }

    /// <summary>A round button; its middle at a place.</summary>
    public static Button RoundButton(this SceneObject parent, string name, string icon, float x, float y, float size = 112, Action? clicked = null,
        float share = 0.66f, bool mirrored = false)
    {
        SceneObject face = parent.Plate(name, "round_button", x - size * 0.525f, y + 4 - size * 0.525f, size * 1.05f, size * 1.05f).Object;
        Image glyph = face.Icon("icon", icon, size * 0.525f, size * 0.525f - 5, size * share);
        if (mirrored) glyph.Transform.LocalScale = new Vector2(-1, 1);
        return Wired(face, clicked);
    }

    /// <summary>The cross at a popup's corner.</summary>
    public static Button CloseButton(this SceneObject parent, float x, float y, Action? clicked = null) =>
        Wired(parent.Plate("btn_close", "close", x - 52, y - 52, 104, 104).Object, clicked, UIButtonSFXType.CloseUI);

    private static Button Wired(SceneObject face, Action? clicked, UIButtonSFXType sound = UIButtonSFXType.Generic)
    {
        Button button = face.MakeButton(sound);
        if (clicked != null) button.Clicked += clicked;
        return button;
    }

    /// <summary>Gives a finished button another look. One that is of no use now shows it as soon as it is.</summary>
    public static void SetLook(this Button button, ButtonLook look)
    {
        if (button.Object.Get<ButtonFace>() is { } face)
        {
            face.Look = look;
            if (!face.IsUsable) return;
        }
        button.Paint(look);
    }

    /// <summary>
    /// Says whether pressing a button leads anywhere. If not, it is grey, calls none of its handlers, and answers a press with the
    /// reason; without a reason it does not react.
    /// </summary>
    public static void SetUsable(this Button button, bool usable, Words? reason = null)
    {
        ButtonFace face = button.Object.GetOrAdd<ButtonFace>();
        face.Reason = reason;
        button.Interactable = usable || reason != null;
        button.Refusal = usable ? null : face.TellReason;
        if (face.IsUsable == usable) return;
        face.IsUsable = usable;
        if (face.Look is { } look) button.Paint(usable ? look : ButtonLook.Disabled);
    }

    private static void Paint(this Button button, ButtonLook look)
    {
        if (button.Object.Get<Image>() is { } image) image.Sprite = KitArt.Sprite(Art(look));
        foreach (Label label in button.Object.FindAll<Label>()) label.Outline = Line(look);
        foreach (PriceTag tag in button.Object.FindAll<PriceTag>()) tag.Line = Line(look);
    }

    /// <summary>Does what the Enter key means for a page, popup or message: clicks its <see cref="ButtonLook.Primary"/> button, if a finger could. Of several none is the main one.</summary>
    public static void PressMain(this SceneObject view)
    {
        Sprite main = KitArt.Sprite(Art(ButtonLook.Primary));
        List<Button> found = view.FindAll<Button>().FindAll(button => button.CanInteract && button.Object.Get<Image>()?.Sprite == main && button.Object.IsInReach());
        if (found.Count == 1) found[0].Click();
    }

    /// <summary>Whether a touch on the middle of something reaches it, or a part of it.</summary>
    public static bool IsInReach(this SceneObject thing)
    {
        SceneObject? hit = UiSystem.ObjectAt(thing.Rect.ToWorld(thing.Rect.LocalRect.Center));
        while (hit != null && hit != thing) hit = hit.Parent;
        return hit != null;
    }

    private static string Art(ButtonLook look) => look switch
    {
        ButtonLook.Primary => "button_primary",
        ButtonLook.Secondary => "button_secondary",
        ButtonLook.Danger => "button_danger",
        _ => "button_disabled",
    };

    private static Rgba Line(ButtonLook look) => look switch
    {
        ButtonLook.Primary => KitColors.LinePrimary,
        ButtonLook.Secondary => KitColors.LineSecondary,
        ButtonLook.Danger => KitColors.LineDanger,
        _ => KitColors.LineDisabled,
    };
}
