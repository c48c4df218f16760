using System.Globalization;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>
/// Lies over everything while a colour is chosen: in a square and on bars, as text, or from any pixel of the screen. Whoever opened it hears
/// of every change, and in the end of the choice, or that there is none.
/// </summary>
public sealed partial class InGameColorPicker : Component, IFrameUpdate, IPointerClick, IKeyFocus
{
    public const string RootName = "InGameColorPicker";
    private const int HueTextureWidth = 256, SvTextureSize = 128;

    private readonly PixelPicture svTexture = new(SvTextureSize, SvTextureSize), hueTexture = new(HueTextureWidth, 1), eyedropperTexture = EyedropperPicture.Make();
    private Action<Rgba>? onPreview, onConfirm;
    private Action? onCancel;
    private float hue, saturation, value, alpha;
    private Rgba currentColor;
    private bool isEyedropperMode, isSamplingPixel;

    /// <summary>Opens it over a canvas. One that is open there already goes.</summary>
    /// <param name="parent">Null for the first canvas that is there.</param>
    /// <param name="preview">Hears of each change.</param>
    /// <param name="confirm">Hears of the choice.</param>
    /// <param name="cancel">Hears that nothing was chosen.</param>
    /// <returns>Null, after a line in the log, where there is no canvas.</returns>
    public static InGameColorPicker? Open(SceneObject? parent, Rgba color, Action<Rgba>? preview = null, Action<Rgba>? confirm = null, Action? cancel = null)
    {
        parent ??= Scenes.Director.FindFirst<Canvas>(includeInactive: false)?.Object;
        if (parent == null)
        {
            GLog.LogError("=== InGameColorPicker: parent is null ===");
            return null;
        }
        parent.At(RootName)?.Destroy();
        SceneObject root = SceneObject.Ui(RootName);
        parent.AddChild(root);
        var picker = root.Add<InGameColorPicker>();
        picker.Init(color, preview, confirm, cancel);
        return picker;
    }

    /// <summary>Shows another colour.</summary>
    /// <param name="preview">Whether whoever opened the picker hears of it.</param>
    public void SetColor(Rgba color, bool preview)
    {
        Take(color);
        alphaSlider.SetWithoutNotify(alpha);
        DrawSquare();
        ApplyColor(preview);
    }

    public void Confirm()
    {
        onConfirm?.Invoke(currentColor);
        Close();
    }

    public void Cancel()
    {
        onCancel?.Invoke();
        Close();
    }

    public void Close() => Object.Destroy();

    /// <summary>It lies over everything, so that no page below may hear of the keys.</summary>
    public void FrameUpdate()
    {
        if (UiSystem.Focused == null) UiSystem.Focus(this);
        if (isEyedropperMode) UpdateEyedropperCursor();
    }

    void IKeyFocus.OnFocus(bool focused) { }

    void IKeyFocus.OnKeys(InputKeys keys, string typed)
    {
        if ((keys & InputKeys.Escape) == 0) return;
        if (isEyedropperMode) EndEyedropperMode(true);
        else Cancel();
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (isEyedropperMode && !isSamplingPixel) PickScreenPixel(e.Position).Forget();
    }

    internal void OnDragArea(InGameColorPickerDragArea.AreaType area, PointerEvent e)
    {
        if (isEyedropperMode) return;
        RectTransform rect = area == InGameColorPickerDragArea.AreaType.Hue ? hueRect : svRect;
        Vector2 share = Vector2.Clamp(rect.ToLocal(e.Position) / rect.Size + new Vector2(0.5f), Vector2.Zero, Vector2.One);
        if (area == InGameColorPickerDragArea.AreaType.Hue)
        {
            hue = share.X;
            DrawSquare();
        }
        else (saturation, value) = (share.X, share.Y);
        ApplyColor(true);
    }

    protected override void OnDestroy()
    {
        if (isEyedropperMode) Device.ShowPointer(true);
        svTexture.Dispose();
        hueTexture.Dispose();
        eyedropperTexture.Dispose();
    }

    private void Init(Rgba color, Action<Rgba>? preview, Action<Rgba>? confirm, Action? cancel)
    {
        (onPreview, onConfirm, onCancel) = (preview, confirm, cancel);
        Take(color);
        BuildView();
        hueTexture.Draw(static (x, _) => new Hsv(x / (HueTextureWidth - 1f), 1, 1).ToRgba());
        DrawSquare();
        ApplyColor(false);
    }

    private void Take(Rgba color)
    {
        (hue, saturation, value) = Hsv.Of(color);
        alpha = Math.Clamp(color.A, 0, 1);
    }

    private void DrawSquare()
    {
        float of = hue;
        svTexture.Draw((x, y) => new Hsv(of, x / (SvTextureSize - 1f), y / (SvTextureSize - 1f)).ToRgba());
    }

    /// <summary>Shows how things stand, in all places.</summary>
    private void ApplyColor(bool preview)
    {
        currentColor = new Hsv(hue, saturation, value).ToRgba(alpha);
        previewImage.Color = currentColor;
        svHandleColor.Color = currentColor.WithAlpha(1);
        hexInput.SetWithoutNotify(ToHex(currentColor));
        hexInput.Label!.Color = Rgba.White;
        textAlpha.Tell(string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(alpha * 100)}%"));
        svHandle.AnchoredPosition = new Vector2(saturation - 0.5f, value - 0.5f) * svRect.Size;
        hueHandle.AnchoredPosition = new Vector2((hue - 0.5f) * hueRect.Size.X, 0);
        if (preview) onPreview?.Invoke(currentColor);
    }

    private void OnAlphaChanged(float to)
    {
        alpha = Math.Clamp(to, 0, 1);
        ApplyColor(true);
    }

    private void OnHexInputChanged(string text)
    {
        if (TryParseHexInput(text, out Rgba color)) SetColor(color, true);
        else hexInput.Label!.Color = string.IsNullOrWhiteSpace(text) ? Rgba.White : ToolColors.Bad;
    }

    /// <summary>What was left unfinished gives way to the last colour that was one.</summary>
    private void OnHexInputEndEdit(string text)
    {
        if (TryParseHexInput(text, out Rgba color)) SetColor(color, true);
        else ApplyColor(false);
    }

    /// <summary>The field is emptied for whoever wants to write into it.</summary>
    private void OnHexInputFocus(bool focused)
    {
        hexInputBackground.Color = focused ? ToolColors.Focus : ToolColors.Field;
        if (focused) hexInput.SetWithoutNotify("");
    }

    private bool TryParseHexInput(string text, out Rgba color)
    {
        string digits = text.Trim();
        if (digits.StartsWith("0x", StringComparison.OrdinalIgnoreCase)) digits = digits[2..];
        if (!digits.StartsWith('#')) digits = "#" + digits;
        color = default;
        if (digits.Length is not (7 or 9) || !Rgba.TryParse(digits, out color)) return false;
        if (digits.Length == 7) color = color.WithAlpha(alpha);
        return true;
    }

    internal static string ToHex(Rgba color)
    {
        string text = color.ToString();
        return "#" + (text.Length == 6 ? text + "FF" : text);
    }
}
