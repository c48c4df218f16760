/*
 * Builds the controls with which tools take input, and keeps the colours of two of them in step
 * with their state. Each builder lays out its pictures first, then adds the control to the same
 * object, gives it its starting value and only then attaches the caller's callback, so that the
 * start is not reported as a change. ToolField and ToolMark are components that repaint when their
 * control says that its look changed; the switch does the same with a local function, and the
 * dropdown paints itself.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>What can be set in tools: texts, choices, switches, values. Places are pixels from the parent's upper left corner.</summary>
public static class ToolFields
{
    private const float FieldHeight = 64, FieldRadius = 10;

    /// <summary>A line of text to be written. It takes the keys on a click.</summary>
    /// <param name="example">Shown in grey while it is empty.</param>
    public static ToolField ToolField(this SceneObject parent, string name, string text, float x, float y, float width, float height = FieldHeight, float size = 27,
        string example = "", TextAlign align = TextAlign.Left)
    {
        const float margin = 18;
        Image plate = parent.ToolPlate(name, x, y, width, height, ToolColors.Field, FieldRadius);
        SceneObject face = plate.Object, window = face.Layer("window");
        // The mask is 18 pixels narrower than the plate at both sides, so that a long text is cut
        // off before it reaches the rim.
        window.Rect.Stretch(margin, 0, margin, 0);
        window.Add(new RectMask());
        // The x that a label takes is its left end, middle or right end, as it is aligned: in a
        // field 300 wide the room is 264, and it is 0, 132 or 264.
        float room = width - 2 * margin, middle = height / 2, at = align switch { TextAlign.Left => 0, TextAlign.Right => room, _ => room / 2 };
        Label hint = window.ToolCode("example", example, at, middle, room, size, ToolColors.Off, align);
        Label label = window.ToolCode("text", "", at, middle, room, size, ToolColors.Text, align);
        TextField field = face.Add(new TextField { Label = label, Placeholder = hint.Object });
        // The text enters through the field and not through the label, which was made empty, and
        // only once the field knows its label and placeholder.
        field.SetWithoutNotify(text);
        return face.Add(new ToolField(field, plate, face.ToolRim(ToolColors.Line, 2, FieldRadius)));
    }

    /// <summary>One of several, chosen from a list that opens over what follows.</summary>
    public static ToolDropdown ToolDropdown(this SceneObject parent, string name, float x, float y, float width,
        IReadOnlyList<string> options, Action<int>? changed = null)
    {
        Image plate = parent.ToolPlate(name, x, y, width, FieldHeight, ToolColors.Field, FieldRadius);
        SceneObject face = plate.Object;
        // Begins at 18 and ends 66 before the right edge; the sign, 30 wide around width - 36,
        // begins 51 before it, which leaves 15 between them.
        Label word = face.ToolCode("text", "", 18, FieldHeight / 2, width - 84, 27);
        word.SmallestSize = 20;
        Image sign = face.Icon("icon", "icon_glyph_back", width - 36, FieldHeight / 2, 30);
        sign.Transform.LocalRotation = 90;
        face.ToolRim(ToolColors.Line, 2, FieldRadius);
        Button button = face.Add(new Button());
        var list = face.Add(new ToolDropdown(button, plate, word, sign));
        list.Options = options;
        if (changed != null) list.Changed += changed;
        return list;
    }

    /// <summary>A choice with its mark at the left: several at once, or one of a few.</summary>
    public static ToolMark ToolMark(this SceneObject parent, string name, string text, float x, float y, float width,
        Action<bool>? changed = null, bool on = false, float height = 64)
    {
        Image plate = parent.ToolPlate(name, x, y, width, height, ToolColors.Plate);
        SceneObject face = plate.Object;
        Image box = face.ToolPlate("box", 14, height / 2 - 16, 32, 32, ToolColors.Track, 8);
        // Lets a touch on the box through to the plate, whose object carries the toggle.
        box.CatchesTouches = false;
        // Its middle is that of the box, which reaches from 14 to 46.
        Image tick = face.Icon("tick", "icon_glyph_check", 30, height / 2, 26);
        Label word = face.ToolWord("text", text, 60, height / 2, width - 72);
        word.SmallestSize = 19;
        Toggle toggle = face.Add(new Toggle());
        toggle.SetWithoutNotify(on);
        if (changed != null) toggle.ValueChanged += changed;
        // Comes after the toggle has its starting value, because the constructor of ToolMark
        // paints at once from what the toggle says.
        return face.Add(new ToolMark(toggle, plate, box, tick, word, face.ToolRim(ToolColors.Chosen, 3)));
    }

    /// <summary>On or off.</summary>
    public static Toggle ToolSwitch(this SceneObject parent, string name, float x, float y, Action<bool>? changed = null, bool on = false)
    {
        Image track = parent.ToolPlate(name, x, y, 88, 48, ToolColors.Track, 24), rim = track.Object.ToolRim(ToolColors.Focus, 2, 24);
        Image knob = track.Object.Icon("knob", "disc", 24, 24, 34);
        Toggle toggle = track.Object.Add(new Toggle());
        // Attached before the starting value is set, so that a switch that starts on can be
        // painted by that change; the pieces above are placed as for off.
        toggle.LookChanged += Paint;
        toggle.SetWithoutNotify(on);
        if (changed != null) toggle.ValueChanged += changed;
        return toggle;

        void Paint()
        {
            track.Color = toggle.IsOn ? ToolColors.Blue : ToolColors.Track;
            rim.Color = toggle.IsOn ? ToolColors.Blue : ToolColors.Focus;
            knob.Color = toggle.IsOn ? ToolColors.Text : ToolColors.Quiet;
            // Leaves 7 pixels around the knob at either end: off it covers 7 to 41, on 47 to 81 of
            // the track's 88.
            knob.Rect.Place(toggle.IsOn ? 47 : 7, 7, 34, 34);
        }
    }

    /// <summary>A value between two ends.</summary>
    public static Slider ToolSlider(this SceneObject parent, string name, float x, float y, float width,
        float from, float to, float value, Action<float>? changed = null, bool whole = false)
    {
        const float height = 48, handle = 26;
        SceneObject root = parent.Area(name, x, y, width, height, Rgba.Clear).Object;
        Image track = root.ToolPlate("track", 0, 17, width, 14, ToolColors.Track, 7), fill = root.ToolPlate("fill", 0, 17, width, 14, ToolColors.Blue, 7);
        // Touches go to the clear root instead, which is 48 high and so easier to hit than the
        // line of 14.
        track.CatchesTouches = fill.CatchesTouches = false;
        // The way is shorter by half a handle at each end. With a width of 300 it runs from 13 to
        // 287, so a handle centred on either end stops flush with the track, at 0 or 300.
        SceneObject way = root.Box("way", handle / 2, 0, width - handle, height);
        Image knob = way.ToolPlate("handle", -handle / 2, 0, handle, height, ToolColors.Text, 8);
        knob.CatchesTouches = false;
        Slider slider = root.Add(new Slider { Min = from, Max = to, WholeNumbers = whole, Fill = fill.Rect, Handle = knob.Rect });
        // Set after Min, Max and WholeNumbers, since the value has to be placed between these
        // ends.
        slider.SetWithoutNotify(value);
        if (changed != null) slider.ValueChanged += changed;
        return slider;
    }
}

/// <summary>The look of a field: whether it has the keys, and whether what was written was refused.</summary>
public sealed class ToolField : Component
{
    private readonly Image plate, rim;

    public ToolField(TextField field, Image plate, Image rim)
    {
        (Field, this.plate, this.rim) = (field, plate, rim);
        field.FocusChanged += focused =>
        {
            // Taking the keys is enough to clear the refusal, before a letter is written. The
            // setter paints too, but the call below is still needed when the focus is lost.
            if (focused) IsRefused = false;
            Paint();
        };
        field.LookChanged += Paint;
    }

    public TextField Field { get; }

    public string Text { get => Field.Text; set => Field.SetWithoutNotify(value); }

    /// <summary>Red until it is written into again.</summary>
    public bool IsRefused
    {
        get;
        set
        {
            field = value;
            Paint();
        }
    }

    /// <summary>
    /// A refusal outranks the focus on the rim, and a lock outranks the refusal on the text: a
    /// locked field that was refused has grey letters in a red rim. The field must have its Label
    /// by now.
    /// </summary>
    private void Paint()
    {
        plate.Color = Field.IsFocused ? ToolColors.Focus : ToolColors.Field;
        rim.Color = IsRefused ? ToolColors.Bad : Field.IsFocused ? ToolColors.Blue : ToolColors.Line;
        Field.Label!.Color = !Field.Interactable ? ToolColors.Off : IsRefused ? ToolColors.Bad : ToolColors.Text;
    }
}

/// <summary>The look of a choice.</summary>
public sealed class ToolMark : Component
{
    private readonly Image plate, box, tick, rim;
    private readonly Label word;

    public ToolMark(Toggle toggle, Image plate, Image box, Image tick, Label word, Image rim)
    {
        (Toggle, this.plate, this.box, this.tick, this.word, this.rim) = (toggle, plate, box, tick, word, rim);
        toggle.LookChanged += Paint;
        Paint();
    }

    public Toggle Toggle { get; }

    /// <summary>
    /// Set by code, it goes past the caller's callback. Marks know nothing of each other, so for
    /// one of a few the caller turns the others off, and can do it here without being called back
    /// for each.
    /// </summary>
    public bool IsOn { get => Toggle.IsOn; set => Toggle.SetWithoutNotify(value); }

    /// <summary>
    /// The lock shows only in the word, and there it wins over the choice; plate, box, tick and rim
    /// go on telling whether it is on.
    /// </summary>
    private void Paint()
    {
        plate.Color = IsOn ? ToolColors.Face : ToolColors.Plate;
        box.Color = IsOn ? ToolColors.Chosen : ToolColors.Track;
        tick.Object.Active = rim.Object.Active = IsOn;
        word.Color = !Toggle.Interactable ? ToolColors.Off : IsOn ? ToolColors.Text : ToolColors.Quiet;
    }
}
