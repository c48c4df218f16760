using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>What a tool's button is for.</summary>
public enum ToolLook
{
    Plain,

    /// <summary>Writes or plays.</summary>
    Main,

    /// <summary>Deletes.</summary>
    Danger,
}

/// <summary>Buttons of tools. They make no sound and do not move; locked ones are grey. Places are pixels from the parent's upper left corner.</summary>
public static class ToolButtons
{
    public const float Height = 72, Gap = 12;

    /// <param name="glyph">A white sign before the word, or "".</param>
    public static Button ToolButton(this SceneObject parent, string name, string text, float x, float y, float width, Action? clicked = null,
        ToolLook look = ToolLook.Plain, string glyph = "", float height = Height, float size = 27)
    {
        Image plate = parent.ToolPlate(name, x, y, width, height, ToolColors.Face);
        SceneObject face = plate.Object;
        float room = width - 24;
        Label word = face.ToolWord("text", text, width / 2, height / 2, room, size, align: TextAlign.Center);
        word.SmallestSize = 20;
        Image? sign = null;
        if (glyph.Length > 0)
        {
            sign = face.Icon("icon", glyph, 29, height / 2, 34);
            face.Add(new IconWord { Icon = sign, Word = word, Gap = 12, Margin = 12 });
        }
        return face.Wire(plate, clicked, look, word, sign);
    }

    /// <summary>A square button with a sign.</summary>
    /// <param name="turn">Degrees by which the sign is turned to the left.</param>
    public static Button ToolSign(this SceneObject parent, string name, string glyph, float x, float y,
        Action? clicked = null, float size = Height, float turn = 0, bool mirrored = false)
    {
        Image plate = parent.ToolPlate(name, x, y, size, size, ToolColors.Face);
        Image sign = plate.Object.Icon("icon", glyph, size / 2, size / 2, size * 0.5f);
        sign.Transform.LocalRotation = turn;
        if (mirrored) sign.Transform.LocalScale = new Vector2(-1, 1);
        return plate.Object.Wire(plate, clicked, ToolLook.Plain, null, sign);
    }

    /// <summary>Equal buttons, row after row.</summary>
    /// <returns>The height below the last of them.</returns>
    public static float ToolButtonRows(this SceneObject parent, float x, float y, float width, int columns, params ReadOnlySpan<ToolAction> actions)
    {
        float each = (width - Gap * (columns - 1)) / columns;
        for (int i = 0; i < actions.Length; i++)
        {
            ToolAction action = actions[i];
            float left = x + i % columns * (each + Gap), top = y + i / columns * (Height + Gap);
            Button button = parent.ToolButton(action.Name, action.Text, left, top, each, action.Clicked, action.Look);
            button.Interactable = action.Clicked != null;
        }
        return y + (actions.Length + columns - 1) / columns * (Height + Gap) - Gap;
    }

    /// <summary>Shows a blue rim around what is on or chosen.</summary>
    public static void SetOn(this Button button, bool on) => button.Object.Get<ToolFace>()!.IsOn = on;

    /// <summary>A thing to choose: its picture without its empty margin is the caller's.</summary>
    /// <param name="picture">Null for an empty place, which may get one later.</param>
    public static Button ToolThing(this SceneObject parent, string name, Sprite? picture, float x, float y, float size, Action? clicked = null)
    {
        Image plate = parent.ToolPlate(name, x, y, size, size, ToolColors.Face);
        plate.Object.Icon("icon", picture, size / 2, size / 2, size * 0.78f);
        return plate.Object.Wire(plate, clicked, ToolLook.Plain, null, null, rim: 5);
    }

    private static Button Wire(this SceneObject face, Image plate, Action? clicked, ToolLook look, Label? word, Image? sign, float rim = 4)
    {
        Button button = face.Add(new Button());
        if (clicked != null) button.Clicked += clicked;
        face.Add(new ToolFace(button, plate, word, sign, face.ToolRim(ToolColors.Chosen, rim)) { Look = look });
        return button;
    }
}

/// <summary>One button of a row.</summary>
/// <param name="Name">Of its object.</param>
/// <param name="Clicked">Null for one that has nothing to do here: it is locked.</param>
public readonly record struct ToolAction(string Name, string Text, Action? Clicked, ToolLook Look = ToolLook.Plain);

/// <summary>Gives a control of a tool the colour that tells how it stands.</summary>
public sealed class ToolFace : Component
{
    private readonly Control control;
    private readonly Image plate, rim;
    private readonly Label? word;
    private readonly Image? sign;

    public ToolFace(Control control, Image plate, Label? word, Image? sign, Image rim)
    {
        (this.control, this.plate, this.word, this.sign, this.rim) = (control, plate, word, sign, rim);
        control.LookChanged += Paint;
        Paint();
    }

    public ToolLook Look
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    /// <summary>Chosen, or switched on.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    private void Paint()
    {
        bool usable = control.Interactable;
        Rgba face = !usable ? ToolColors.Plate : Look == ToolLook.Main ? ToolColors.Blue : ToolColors.Face;
        if (usable && control.IsPressed) face = Rgba.Lerp(face, Rgba.Black, 0.1f);
        else if (usable && control.IsHovered) face = Rgba.Lerp(face, Rgba.White, 0.08f);
        plate.Color = face;
        rim.Object.Active = IsOn;
        if (word != null) word.Color = !usable ? ToolColors.Off : Look == ToolLook.Danger ? ToolColors.Bad : ToolColors.Text;
        if (sign != null) sign.Color = Rgba.White.WithAlpha(usable ? 1 : 0.4f);
    }
}
