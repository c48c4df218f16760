/*
 * Builds the picker's panel, its colour areas, slider, text field and buttons, and the sign that
 * follows the pointer in eyedropper mode. Init calls BuildView once the colour has been taken and
 * before ApplyColor, which writes to the fields set here. Input comes back through listeners and
 * two small components: InGameColorPickerDragArea passes presses and drags to OnDragArea, and
 * InGameColorPickerHexInputClickHandler selects the text of the field. The Create methods rest on
 * Place, which sets the common way of measuring.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>This part: builds what is seen. Places are those of middles from the middle of the parent, y up.</summary>
public sealed partial class InGameColorPicker
{
    private static readonly Rgba PanelColor = new(0.105f, 0.11f, 0.13f, 0.98f), ButtonColor = new(0.2f, 0.22f, 0.25f),
        ConfirmColor = new(0.16f, 0.56f, 0.78f), TrackColor = new(0.18f, 0.2f, 0.23f);

    /// <summary>
    /// These stay null until BuildView has run, so nothing that reads them, such as ApplyColor or
    /// SetColor, may be called earlier.
    /// </summary>
    private SceneObject panel = null!;
    private RectTransform svRect = null!, hueRect = null!, svHandle = null!, hueHandle = null!;
    private Slider alphaSlider = null!;
    private Image previewImage = null!, svHandleColor = null!, hexInputBackground = null!, eyedropperCursor = null!;
    private TextField hexInput = null!;
    private Label textAlpha = null!;

    private void BuildView()
    {
        Rect.Stretch();
        // Unseen, but it catches touches over the whole area: in eyedropper mode the panel is
        // hidden, and the click that picks a pixel must still reach the picker.
        Object.Add(new Image { Color = Rgba.Clear });
        panel = CreateImage(Object, "panel", 0, 0, 760, 980, PanelColor).Object;
        CreateText(panel, "title", "选择颜色", 0, 430, 680, 56, 34, TextAlign.Center);
        BuildAreas();

        CreateText(panel, "text_alpha_label", "透明度", -220, -268, 120, 42, 26, TextAlign.Left);
        alphaSlider = CreateSlider(40, -268, 400, 42);
        textAlpha = CreateText(panel, "text_alpha", "100%", 280, -268, 100, 42, 24, TextAlign.Right);
        previewImage = CreateImage(panel, "preview", -230, -340, 96, 96, Rgba.White);
        CreateHexInput(45, -340, 330, 60);

        var eyedropper = new Sprite("eyedropper", eyedropperTexture, EyedropperPicture.Pivot);
        SceneObject pick = CreateButton("btn_eyedropper", "", 300, -340, 74, ButtonColor, BeginEyedropperMode);
        CreatePicture(pick, "icon", eyedropper, 0, 0, 48, 48).CatchesTouches = false;
        CreateButton("btn_cancel", "取消", -120, -440, 200, ButtonColor, Cancel);
        CreateButton("btn_confirm", "确定", 120, -440, 200, ConfirmColor, Confirm);

        // It hangs on the root and not on the panel, which is switched off while the sign is in
        // use.
        eyedropperCursor = CreatePicture(Object, "eyedropper_cursor", eyedropper, 0, 0, 72, 72);
        // The sign lies right under the pointer and would otherwise take the click meant for the
        // picker.
        eyedropperCursor.CatchesTouches = false;
        // Place has put the pivot in the middle; here it moves to the drop, about 13 of 72 units
        // from the left and from the bottom, so that the drop lies on the pointer.
        eyedropperCursor.Rect.Pivot = EyedropperPicture.Pivot;
        eyedropperCursor.Object.Active = false;
    }

    /// <summary>
    /// Needs the panel. The handles are children of their areas and measured from the middle, as
    /// ApplyColor expects: saturation 1 and value 0.5 put the ring at (280, 0) in the square of
    /// 560.
    /// </summary>
    private void BuildAreas()
    {
        Image square = CreatePicture(panel, "sv_area", new Sprite("sv", svTexture), 0, 112, 560, 560);
        svRect = square.Rect;
        square.Object.Add(new InGameColorPickerDragArea { picker = this, areaType = InGameColorPickerDragArea.AreaType.SaturationValue });
        // A ring with the colour in it.
        Image ring = CreatePicture(square.Object, "sv_handle", KitArt.Sprite("disc"), 0, 0, 28, 28);
        svHandleColor = CreatePicture(ring.Object, "color", KitArt.Sprite("disc"), 0, 0, 19, 19);
        // Touches pass through the handles, so that a press on one still goes to the area below.
        ring.CatchesTouches = svHandleColor.CatchesTouches = false;
        svHandle = ring.Rect;

        Image bar = CreatePicture(panel, "hue_bar", new Sprite("hue", hueTexture), 0, -208, 560, 42);
        hueRect = bar.Rect;
        bar.Object.Add(new InGameColorPickerDragArea { picker = this, areaType = InGameColorPickerDragArea.AreaType.Hue });
        Image mark = CreateImage(bar.Object, "hue_handle", 0, 0, 10, 58, Rgba.White, 5);
        mark.CatchesTouches = false;
        hueHandle = mark.Rect;
    }

    private Slider CreateSlider(float x, float y, float width, float height)
    {
        SceneObject root = Place(panel, "alpha_slider", x, y, width, height);
        CreateImage(root, "background", 0, 0, width, height, TrackColor, 8);
        Image fill = CreateImage(root, "fill", 0, 0, width, height, ConfirmColor, 8), handle = CreateImage(root, "handle", 0, 0, 34, 54, Rgba.White, 8);
        fill.CatchesTouches = handle.CatchesTouches = false;
        var slider = root.Add(new Slider { Fill = fill.Rect, Handle = handle.Rect });
        // Set silently and before the listener is added: OnAlphaChanged runs ApplyColor, which
        // needs the preview and the hex field, and those are built later. The alpha must have been
        // taken by now.
        slider.SetWithoutNotify(alpha);
        slider.ValueChanged += OnAlphaChanged;
        return slider;
    }

    private void CreateHexInput(float x, float y, float width, float height)
    {
        const float inset = 18;
        hexInputBackground = CreateImage(panel, "input_hex", x, y, width, height, ToolColors.Field, 10);
        SceneObject field = hexInputBackground.Object;
        Label text = field.ToolCode("text", "", inset, height / 2, width - 2 * inset, 30);
        Label example = field.ToolCode("placeholder", "#RRGGBB", inset, height / 2, width - 2 * inset, 30, Rgba.White.WithAlpha(0.36f));
        text.Color = Rgba.White;
        // Nine characters hold # and eight digits, the longest form that TryParseHexInput accepts.
        hexInput = field.Add(new TextField
        {
            Label = text, Placeholder = example.Object, CharacterLimit = 9, CaretColor = Rgba.White, CaretWidth = 3, SelectionColor = ConfirmColor.WithAlpha(0.55f),
        });
        // SetColor writes the text back with SetWithoutNotify, so that a change typed here does
        // not set off another.
        hexInput.ValueChanged += OnHexInputChanged;
        hexInput.EditEnded += OnHexInputEndEdit;
        hexInput.FocusChanged += OnHexInputFocus;
        field.Add(new InGameColorPickerHexInputClickHandler { input = hexInput });
    }

    /// <summary>
    /// An empty text makes no label, as for the eyedropper button, which gets a picture instead.
    /// </summary>
    private SceneObject CreateButton(string name, string text, float x, float y, float width, Rgba color, Action clicked)
    {
        const float height = 74;
        SceneObject button = CreateImage(panel, name, x, y, width, height, color).Object;
        button.Add(new Button()).Clicked += clicked;
        if (text.Length > 0) CreateText(button, "text", text, 0, 0, width, height, 30, TextAlign.Center);
        return button;
    }

    private static Label CreateText(SceneObject parent, string name, string text, float x, float y, float width, float height, float size, TextAlign align)
    {
        Label label = Place(parent, name, x, y, width, height).Add(new Label { Size = size, Color = Rgba.White, Align = align, CatchesTouches = false });
        label.Tell(text);
        return label;
    }

    /// <summary>
    /// The radius becomes a scale of the sliced border: 12 leaves it at 1, and 8 makes it about
    /// 0.67.
    /// </summary>
    private static Image CreateImage(SceneObject parent, string name, float x, float y, float width, float height, Rgba color, float radius = 12) =>
        Place(parent, name, x, y, width, height).Add(new Image { Sprite = KitArt.Sprite("tool_plate"), Type = ImageType.Sliced, SliceScale = radius / 12, Color = color });

    private static Image CreatePicture(SceneObject parent, string name, Sprite sprite, float x, float y, float width, float height) =>
        Place(parent, name, x, y, width, height).Add(new Image { Sprite = sprite });

    /// <summary>
    /// Anchors and pivot share the parent's middle, so that x and y are offsets between middles. In
    /// the panel, 980 high, the title at 430 with height 56 reaches from 402 to 458, below the
    /// upper edge at 490.
    /// </summary>
    private static SceneObject Place(SceneObject parent, string name, float x, float y, float width, float height)
    {
        SceneObject thing = parent.AddChild(SceneObject.Ui(name));
        RectTransform rect = thing.Rect;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        rect.SizeDelta = new Vector2(width, height);
        rect.AnchoredPosition = new Vector2(x, y);
        return thing;
    }
}

/// <summary>The square or the bar of the picker: it follows the finger.</summary>
public sealed class InGameColorPickerDragArea : Component, IPointerPress, IPointerDrag
{
    public enum AreaType { SaturationValue = 0, Hue = 1 }

    public required InGameColorPicker picker { get; init; }

    public required AreaType areaType { get; init; }

    /// <summary>
    /// A press counts like a drag, so that a single tap already sets the colour. OnDragArea clamps
    /// places outside the area to its border.
    /// </summary>
    public void OnPointerDown(PointerEvent e) => picker.OnDragArea(areaType, e);

    /// <summary>
    /// Nothing is left to do, as each press and drag has been applied at once.
    /// </summary>
    public void OnPointerUp(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => picker.OnDragArea(areaType, e);
}

/// <summary>A click into the field marks all of it.</summary>
public sealed class InGameColorPickerHexInputClickHandler : Component, IPointerClick
{
    public required TextField input { get; init; }

    public void OnPointerClick(PointerEvent e)
    {
        input.Activate();
        // The length is read after Activate, since gaining focus lets OnHexInputFocus empty the
        // field.
        input.Select(0, input.Text.Length);
    }
}
