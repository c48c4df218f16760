/*
 * Runs a page with two faces, of which ShowEditor shows one at a time: the main section with
 * presets and saved patterns, and the editor. A pattern is text, segments of on, strength and off;
 * OpenEditor turns it into sliders, PatternText turns the sliders back into text, and Save stores
 * that in a preset and has ListSaved draw the list again. OnCreate must have built everything
 * before the other methods run, as they use its sections and labels unchecked. Vibration, hints
 * and the clipboard go through KorvoSDK.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;
using KorvoSDK = HammerHatch.Sdk.Korvo.KorvoSDK;

namespace HammerHatch.Sdk;

/// <summary>Tries the device's vibration out, and lets patterns be composed. They last as long as the page.</summary>
public sealed partial class KVUIVibratorSV : Component
{
    /// <summary>
    /// Strengths are single numbers for Vibrate, patterns are texts for Play. "60-160-80;60-160-0"
    /// is 60 on at strength 160, 80 off, then 60 on again. These presets are shared by all
    /// instances and are not handed to the editor, which changes presets in place.
    /// </summary>
    private static readonly VibrationPreset[]
        m_AmplitudePresets = [new("light", "Light", "60"), new("medium", "Medium", "140"), new("strong", "Strong", "255")],
        m_AmplitudePresetsAlt = [new("tap", "Tap", "60"), new("knock", "Knock", "140"), new("blow", "Blow", "255")],
        m_PatternPresets = [new("tick", "Tick", "40-120-0"),
            new("double", "Double", "60-160-80;60-160-0"),
            new("anvil", "Anvil", "200-255-100;80-120-0")],
        m_PatternPresetsAlt = [new("drop", "Drop", "20-90-0"),
            new("steps", "Steps", "60-120-60;60-120-60;60-120-0"),
            new("bell", "Bell", "500-255-0")];

    /// <summary>
    /// One entry for each segment drawn in m_SegmentList, in playing order. Both are cleared and
    /// filled together.
    /// </summary>
    private readonly List<SegmentEditor> m_Segments = [];
    private readonly List<VibrationPreset> m_SavedPatterns = [];
    private SceneObject? m_RootContent, m_MainSection, m_EditorSection, m_SegmentList, m_SavedSection;
    private Label? m_VibratorStatus, m_AmplitudeStatus;
    /// <summary>
    /// The saved preset that Save will overwrite; null while a new pattern is composed.
    /// </summary>
    private VibrationPreset? m_EditingPreset;
    /// <summary>
    /// Only counts up, so that names and labels of saved patterns stay distinct.
    /// </summary>
    private int m_SavedCount;

    protected override void OnCreate()
    {
        Object.ToolBar("Vibration", static () => KVUIGm.Instance!.OnClickClose());
        m_RootContent = Object.ToolScroll("content", 0, ToolFrames.BarHeight, 1080, 1920 - ToolFrames.BarHeight);
        m_RootContent.Add(new ContentFitter { FitHeight = true });
        m_RootContent.Add(Column(new Box(22, 22, 22, 22), 14));

        // Has to be set before Status and Presets, which add to it.
        m_MainSection = Section(m_RootContent, "main");
        m_VibratorStatus = Status("It can vibrate");
        m_AmplitudeStatus = Status("It knows strengths");
        Presets("Strength", m_AmplitudePresets, static preset => Vibrate(preset, 0));
        Presets("Strength, as games say it", m_AmplitudePresetsAlt, static preset => Vibrate(preset, 1));
        Presets("Patterns", m_PatternPresets, static preset => Play(preset.m_Value));
        Presets("Patterns of this game", m_PatternPresetsAlt, static preset => Play(preset.m_Value));
        Title(m_MainSection, "Your own");
        PresetButton(Row(m_MainSection, "custom", 98), new VibrationPreset("custom", "Compose", "new"), 300, () => OpenEditor(null));
        // Lies inside the main section, so it hides with it, and is separate so that ListSaved can
        // clear it without touching the presets.
        m_SavedSection = Section(m_MainSection, "saved");

        m_EditorSection = Section(m_RootContent, "editor");
        Title(m_EditorSection, "Milliseconds on, strength, milliseconds off");
        // A section of its own, so that clearing the segments leaves the title and the buttons in
        // place.
        m_SegmentList = Section(m_EditorSection, "segments", 60);
        SceneObject upper = Row(m_EditorSection, "upper", 98), lower = Row(m_EditorSection, "lower", 98);
        Button(upper, "btn_play", "Play", 300, () => Play(PatternText()));
        Button(upper, "btn_add", "Add a segment", 300, () => AddSegment(SegmentEditor.Default));
        Button(lower, "btn_save", "Save", 300, Save);
        Button(lower, "btn_back", "Back", 300, CloseEditor);
        m_EditorSection.Active = false;
    }

    /// <summary>
    /// The device is asked at each enabling, not just once when the page is built.
    /// </summary>
    protected override void OnEnable()
    {
        Answer(m_VibratorStatus!, KorvoSDK.UTHasVibrator());
        Answer(m_AmplitudeStatus!, KorvoSDK.UTIsAmplitudeControl());
    }

    private static void Answer(Label label, bool yes)
    {
        label.Tell(yes ? "yes" : "no");
        label.Color = yes ? new Rgba(0.18f, 0.82f, 0.32f) : new Rgba(1, 0.25f, 0.25f);
    }

    /// <param name="otherwise">The strength where the preset has no number.</param>
    private static void Vibrate(VibrationPreset preset, int otherwise)
    {
        // Only plain whole numbers count as a strength; a pattern such as "40-120-0" does not
        // parse and would give the other value.
        int strength = int.TryParse(preset.m_Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : otherwise;
        KorvoSDK.UTVibrator((short)strength);
        KorvoSDK.UIHint($"Vibrates: {preset.m_Label}, {preset.m_Value}");
    }

    /// <summary>
    /// An empty pattern is not sent to the device; the hint says so instead.
    /// </summary>
    private static void Play(string pattern)
    {
        if (pattern.Length > 0) KorvoSDK.UTVibratePattern(pattern);
        KorvoSDK.UIHint(pattern.Length > 0 ? "Vibrates: " + pattern : "The pattern is empty");
    }

    private void OpenEditor(VibrationPreset? preset)
    {
        m_EditingPreset = preset;
        // The drawn sliders and the list must go together: an entry left in m_Segments would still
        // be written by PatternText.
        m_SegmentList!.ClearChildren();
        m_Segments.Clear();
        // A part with fewer than three fields is dropped, and fields after the third are ignored.
        // "70-x-5" gives 70, 125, 5, since Read puts the default for what is no number.
        foreach (string part in (preset?.m_Value ?? "").Split(KVDText.PatternSegment, StringSplitOptions.RemoveEmptyEntries))
            if (part.Split('-') is [var on, var strength, var off, ..]) AddSegment(SegmentEditor.Read(on, strength, off));
        // A new pattern, or one with no usable part, starts with one default segment, so there is
        // something to move.
        if (m_Segments.Count == 0) AddSegment(SegmentEditor.Default);
        ShowEditor(true);
    }

    private void CloseEditor()
    {
        m_EditingPreset = null;
        ShowEditor(false);
    }

    private void ShowEditor(bool isOpen)
    {
        m_EditorSection!.Active = isOpen;
        m_MainSection!.Active = !isOpen;
        // Swapping the sections changes the height of the content, so the layout is brought up to
        // date before the scroll position is set. The scroll view is expected two levels above the
        // content.
        Layout.UpdateAllNow();
        m_RootContent!.Parent!.Parent!.Get<ScrollView>()!.VerticalPosition = 1;
    }

    /// <summary>
    /// Reads the sliders as they stand, so Play tries out what is not saved yet. The result has at
    /// least one segment; two may read "100-125-50;100-125-0".
    /// </summary>
    private string PatternText()
    {
        if (m_Segments.Count == 0) AddSegment(SegmentEditor.Default);
        return string.Join(KVDText.PatternSegment, m_Segments.Select(static segment => segment.Text));
    }

    /// <summary>Changes the pattern that was opened, or keeps a new one.</summary>
    private void Save()
    {
        string text = PatternText();
        if (m_EditingPreset != null)
        {
            // The object also stands in m_SavedPatterns, so the pattern keeps its place, name and
            // label.
            m_EditingPreset.m_Value = text;
            KorvoSDK.UIHint("Changed: " + text);
        }
        else
        {
            string number = KVUtil.Text(++m_SavedCount);
            m_SavedPatterns.Add(new VibrationPreset("saved_" + number, "Compose " + number, text));
            KorvoSDK.UIHint("Saved: " + text);
        }
        // Drawn only after the value is stored, because the captions copy it. CloseEditor comes
        // last, as it forgets which preset was being edited.
        ListSaved();
        CloseEditor();
    }

    /// <summary>
    /// Builds the whole list anew. The buttons hold the preset itself and read its value when
    /// clicked; Edit passes that same object on, so that Save can change it.
    /// </summary>
    private void ListSaved()
    {
        m_SavedSection!.ClearChildren();
        foreach (VibrationPreset preset in m_SavedPatterns)
        {
            SceneObject section = Section(m_SavedSection, preset.m_Name), play = Row(section, "play", 98), change = Row(section, "change", 98);
            PresetButton(play, preset, 300, () => Play(preset.m_Value));
            Button(change, "btn_edit", "Edit", 300, () => OpenEditor(preset));
            Button(change, "btn_copy", "Copy", 300, () =>
            {
                KorvoSDK.UTCopyToClip(preset.m_Value);
                KorvoSDK.UIHint("Copied: " + preset.m_Value);
            });
        }
    }

    /// <summary>Something that can be played.</summary>
    public sealed class VibrationPreset(string name, string label, string value)
    {
        public string m_Name { get; } = name;

        public string m_Label { get; } = label;

        /// <summary>A strength, or a pattern.</summary>
        public string m_Value { get; set; } = value;
    }

    /// <summary>The three sliders of a segment.</summary>
    public sealed record SegmentEditor(Slider m_First, Slider m_Second, Slider m_Third)
    {
        /// <summary>
        /// The upper ends of the sliders. Read does not enforce them; Slide does, by clamping.
        /// </summary>
        public const int MostTime = 500, MostStrength = 255;

        public static readonly (int On, int Strength, int Off) Default = (100, 125, 0);

        /// <summary>
        /// OpenEditor splits the fields at '-', so PatternField has to match that for a saved
        /// pattern to open again.
        /// </summary>
        public string Text => string.Join(KVDText.PatternField, new[] { m_First, m_Second, m_Third }.Select(static slider => KVUtil.Text((int)slider.Value)));

        /// <summary>A number that cannot be read is the usual one.</summary>
        public static (int On, int Strength, int Off) Read(string on, string strength, string off)
        {
            return (Number(on, Default.On), Number(strength, Default.Strength), Number(off, Default.Off));

            static int Number(string text, int otherwise) =>
                int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : otherwise;
        }
    }
}
