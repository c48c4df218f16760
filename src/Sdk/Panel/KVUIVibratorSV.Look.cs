/*
 * Builds the parts of the vibration page: columns, rows, words, buttons and sliders. Section and
 * Row make the containers, and the other helpers fill them and attach layout elements, from which
 * the containers take their sizes. Status, Presets and AddSegment also work on m_MainSection,
 * m_SegmentList and m_Segments, so OnCreate has to set those sections before it calls them.
 * Children are looked up again by name, such as "text" and "track", so a renamed child breaks the
 * helper that looks for it.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Sdk;

// What the page is built from. Sizes are those of the publisher's own page.
public sealed partial class KVUIVibratorSV
{
    private const float RowSpacing = 24, FlowHeight = 98, ButtonHeight = 88, ButtonText = 40, LeastWidth = 130, AroundText = 86, Narrowest = 900;

    private static readonly Rgba ButtonColor = new(0.15f, 0.17f, 0.21f, 0.95f), ValueColor = new(1, 0, 0), NumberColor = new(1, 0.22f, 0.22f),
        TrackColor = new(0.08f, 0.09f, 0.1f), FillColor = new(0.22f, 0.58f, 0.95f);

    /// <summary>
    /// The box starts without a size: the column it stands in and its own Column layout work out
    /// width and height from what is added later.
    /// </summary>
    private static SceneObject Section(SceneObject parent, string name, float spacing = 20)
    {
        SceneObject section = parent.Box(name, 0, 0, 0, 0);
        section.Add(Column(new Box(0, 4, 0, 4), spacing));
        return section;
    }

    /// <summary>As wide as there is room, and as high as what is in it.</summary>
    private static VerticalLayout Column(Box padding, float spacing) => new()
    {
        Padding = padding, Spacing = spacing, ChildAlign = new Vector2(0.5f, 1), ControlWidth = true, ControlHeight = true, ExpandWidth = true,
    };

    /// <summary>
    /// The height goes into the layout element too, because the column above controls the heights
    /// of its children and asks there.
    /// </summary>
    private static SceneObject Row(SceneObject parent, string name, float height)
    {
        SceneObject row = parent.Box(name, 0, 0, 0, height);
        row.Add(new HorizontalLayout { Spacing = RowSpacing, ChildAlign = new Vector2(0.5f), ControlWidth = true, ControlHeight = true });
        row.Add(new LayoutElement { MinHeight = height, PreferredHeight = height });
        return row;
    }

    private static void Title(SceneObject parent, string text) => Text(parent, "title", text, 0, 70, ButtonText, TextAlign.Center);

    private static Label Text(SceneObject parent, string name, string text, float width, float height, float size, TextAlign align, Rgba? color = null)
    {
        Label label = parent.ToolWord(name, text, 0, 0, width, size, color, align);
        label.Object.Add(new LayoutElement { MinWidth = width, PreferredWidth = width, MinHeight = height, PreferredHeight = height });
        return label;
    }

    /// <summary>
    /// Without a handler the button cannot be pressed and only shows its text, which is how Status
    /// uses it.
    /// </summary>
    private static Button Button(SceneObject parent, string name, string text, float width, Action? clicked)
    {
        Button button = parent.ToolButton(name, text, 0, 0, width, clicked, height: ButtonHeight, size: ButtonText);
        button.Object.Add(new LayoutElement { MinWidth = width, PreferredWidth = width, MinHeight = ButtonHeight, PreferredHeight = ButtonHeight });
        button.Object.At("text")!.Rect.Stretch(14, 8, 14, 8);
        button.Interactable = clicked != null;
        return button;
    }

    /// <summary>
    /// The small caption is written once, from m_Value as it is now. A preset whose value changes
    /// later needs its button built anew, which is why Save calls ListSaved.
    /// </summary>
    private static void PresetButton(SceneObject parent, VibrationPreset preset, float width, Action clicked)
    {
        Button button = Button(parent, "btn_" + preset.m_Name, preset.m_Label, width, clicked);
        Label value = button.Object.ToolCode("value", $"[{preset.m_Value}]", 0, 0, LeastWidth, 26, ValueColor, TextAlign.Right);
        (value.SmallestSize, value.Wrap, value.LineHeight) = (12, true, 1);
        // The word gives way to what it stands for.
        button.Object.At("text")!.Rect.Stretch(14, 36, 14, 2);
        value.Rect.AnchorMin = value.Rect.AnchorMax = value.Rect.Pivot = new Vector2(1, 0);
        (value.Rect.SizeDelta, value.Rect.AnchoredPosition) = (new Vector2(LeastWidth - 2, 38), new Vector2(-4, 2));
    }

    /// <summary>
    /// The answer stays empty here. The returned label is the one inside the disabled button, and
    /// OnEnable writes "yes" or "no" into it.
    /// </summary>
    private Label Status(string question)
    {
        SceneObject row = Row(m_MainSection!, "status", 96);
        Text(row, "question", question, 400, ButtonHeight, 34, TextAlign.Right);
        return Button(row, "answer", "", 300, null).Object.At("text")!.Get<Label>()!;
    }

    /// <summary>Buttons as wide as their words, as many in a row as fit.</summary>
    private void Presets(string title, VibrationPreset[] presets, Action<VibrationPreset> play)
    {
        Title(m_MainSection!, title);
        float room = 1080 - 44, used = 0;
        if (room <= LeastWidth) room = Narrowest;
        SceneObject? row = null;
        foreach (VibrationPreset preset in presets)
        {
            // Room for the word and its margins, but at least 130. A word 200 wide gives 286, a
            // word 30 wide gives 130.
            float width = MathF.Ceiling(MathF.Max(LeastWidth, WidthOf(preset.m_Label) + AroundText));
            // A row is closed when the gap and the next button would pass 1036. With buttons of
            // 300 the sum goes 300, 624, 948; a fourth would make 1272 and so opens a new row. A
            // button wider than the room still gets a row, alone.
            if (row == null || used + RowSpacing + width > room) (row, used) = (Row(m_MainSection!, "presets", FlowHeight), 0);
            used += (used > 0 ? RowSpacing : 0) + width;
            PresetButton(row, preset, width, () => play(preset));
        }
    }

    /// <summary>
    /// Measures in the size the buttons use. Where the layout gives no width above zero, each
    /// letter counts as 40, so that the button is rather too wide than too narrow.
    /// </summary>
    private static float WidthOf(string text) =>
        UiSystem.Text.Layout(text, new TextStyle("font_en", "en", ButtonText)).Width is > 0 and var width ? width : text.Length * ButtonText;

    /// <summary>
    /// Keeps the drawn section and the entry in m_Segments in step. The sliders must be passed as
    /// on, strength, off, since SegmentEditor.Text writes them in that order.
    /// </summary>
    private void AddSegment((int On, int Strength, int Off) value)
    {
        SceneObject section = Section(m_SegmentList!, "segment");
        section.Add(new LayoutElement { MinHeight = 230, PreferredHeight = 230 });
        m_Segments.Add(new SegmentEditor(
            Slide(section, "on", SegmentEditor.MostTime, value.On),
            Slide(section, "strength", SegmentEditor.MostStrength, value.Strength),
            Slide(section, "off", SegmentEditor.MostTime, value.Off)));
    }

    /// <summary>
    /// The value is clamped to what the slider can show, so a pattern with 700 milliseconds opens
    /// as 500. Saving it then writes 500.
    /// </summary>
    private static Slider Slide(SceneObject section, string name, int most, int value)
    {
        SceneObject row = Row(section, name, 68);
        Text(row, "name", name + ":", 130, 62, 28, TextAlign.Right);
        Label number = Text(row, "number", "", 110, 62, 30, TextAlign.Center, NumberColor);
        Slider slider = row.ToolSlider("slider", 0, 0, 420, 0, most, Math.Clamp(value, 0, most), Show, whole: true);
        slider.Object.Add(new LayoutElement { MinWidth = 420, PreferredWidth = 420, MinHeight = 48, PreferredHeight = 48 });
        slider.Object.At("track")!.Get<Image>()!.Color = TrackColor;
        slider.Fill!.Object.Get<Image>()!.Color = FillColor;
        // The number label was made empty, so it is filled once by hand from the slider's own
        // value; later changes come through the callback.
        Show(slider.Value);
        return slider;

        void Show(float now) => number.Tell(KVUtil.Text((int)now));
    }
}
