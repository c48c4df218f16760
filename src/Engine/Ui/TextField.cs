using System.Globalization;
using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// One line of text that the player can change. It has the keys from a click on it until a click elsewhere, Enter or Escape;
/// Escape brings the old text back. Positions count characters, and never lie inside a letter that is made of several.
/// </summary>
public sealed class TextField : Control, IPointerDrag, IKeyFocus, IFrameUpdate
{
    private const double BlinkSeconds = 0.5;

    private readonly List<int> stops = [0];
    private readonly List<float> places = [0];
    private string text = "", textBefore = "";
    private string? composing;
    private int caret, anchor;
    private double blinkFrom;
    private float shift, composingWidth;
    private Image? caretMark, selectionMark;

    /// <summary>Shows the text.</summary>
    public Label? Label { get; set; }

    /// <summary>Colour of the caret; null for the label's.</summary>
    public Rgba? CaretColor { get; init; }

    public float CaretWidth { get; init; } = 4;

    /// <summary>Colour behind the marked part; null for a shade of the label's.</summary>
    public Rgba? SelectionColor { get; init; }

    /// <summary>Shown while the field is empty.</summary>
    public SceneObject? Placeholder { get; set; }

    /// <summary>Most characters that it takes; 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Setting another text calls <see cref="ValueChanged"/>.</summary>
    public string Text { get => text; set => Change(value ?? "", (value ?? "").Length, true); }

    /// <summary>Where the next letter is written; setting it drops the selection.</summary>
    public int CaretPosition
    {
        get => caret;
        set
        {
            caret = anchor = Snap(value);
            Show();
        }
    }

    /// <summary>The marked part, which the next letter replaces.</summary>
    public (int From, int To) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    public bool IsFocused => UiSystem.Focused == this;

    Area? IKeyFocus.WritingPlace
    {
        get
        {
            RectTransform place = caretMark?.Rect ?? Rect;
            Vector2 corner = place.ToWorld(new Vector2(place.LocalRect.X, place.LocalRect.Y));
            return new Area(corner.X, corner.Y, place.Size.X, place.Size.Y);
        }
    }

    private bool HasSelection => caret != anchor;

    /// <summary>The text is another, letter by letter.</summary>
    public event Action<string>? ValueChanged;

    /// <summary>The field lost the keys, for whatever reason.</summary>
    public event Action<string>? EditEnded;

    public event Action<bool>? FocusChanged;

    /// <summary>Takes the keys.</summary>
    public void Activate()
    {
        if (CanInteract) UiSystem.Focus(this);
    }

    public void SetWithoutNotify(string to) => Change(to ?? "", (to ?? "").Length, false);

    public void Select(int from, int to)
    {
        (anchor, caret) = (Snap(from), Snap(to));
        Show();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsPressed) return;
        Activate();
        CaretPosition = At(e.Position);
    }

    void IPointerDrag.OnDrag(PointerEvent e)
    {
        if (!IsFocused) return;
        caret = At(e.Position);
        Show();
    }

    void IKeyFocus.OnFocus(bool focused)
    {
        textBefore = text;
        Show();
        FocusChanged?.Invoke(focused);
        if (!focused) EditEnded?.Invoke(text);
    }

    void IKeyFocus.OnKeys(InputKeys keys, string typed)
    {
        // A slow frame may bring several keys: each acts on what the one before has left.
        if (keys.HasFlag(InputKeys.Left)) CaretPosition = HasSelection ? Selection.From : Neighbour(-1);
        if (keys.HasFlag(InputKeys.Right)) CaretPosition = HasSelection ? Selection.To : Neighbour(1);
        if (keys.HasFlag(InputKeys.Home)) CaretPosition = 0;
        if (keys.HasFlag(InputKeys.End)) CaretPosition = text.Length;
        if (keys.HasFlag(InputKeys.Backspace)) Erase(-1);
        if (keys.HasFlag(InputKeys.Delete)) Erase(1);

        string letters = string.Concat(typed.Where(letter => !char.IsControl(letter)));
        if (letters.Length > 0) Replace(Selection.From, Selection.To, letters);

        if (keys.HasFlag(InputKeys.Escape)) Text = textBefore;
        if ((keys & (InputKeys.Escape | InputKeys.Enter | InputKeys.Tab)) != 0 && IsFocused) UiSystem.Focus(null);
    }

    public void FrameUpdate()
    {
        string? letters = IsFocused ? EngineRuntime.Current.Input.Composing : null;
        if (letters != composing)
        {
            composing = letters;
            composingWidth = letters == null ? 0 : Label?.Measure(letters) ?? 0;
            Show();
        }
        if (caretMark == null) return;
        bool visible = IsFocused && (Time.UnscaledNow - blinkFrom) % (2 * BlinkSeconds) < BlinkSeconds;
        if (caretMark.Enabled != visible) caretMark.Enabled = visible;
    }

    protected internal override void OnCreate()
    {
        if (Label == null) return;
        Label.RichText = false;
        selectionMark = Mark("selection", SelectionColor ?? Label.Color.WithAlpha(0.25f));
        caretMark = Mark("caret", CaretColor ?? Label.Color);
        Measure();
        Show();
    }

    protected internal override void OnDisable()
    {
        if (IsFocused) UiSystem.Focus(null);
        base.OnDisable();
    }

    private Image Mark(string name, Rgba color)
    {
        Image mark = Label!.Object.AddChild(name).Add(new Image { Color = color, CatchesTouches = false });
        mark.Rect.AnchorMin = mark.Rect.AnchorMax = mark.Rect.Pivot = new Vector2(0, 0.5f);
        mark.Enabled = false;
        return mark;
    }

    /// <summary>Takes away the marked part, or without one the letter beside the caret.</summary>
    /// <param name="step">-1 for the letter before it, 1 for the one behind.</param>
    private void Erase(int step)
    {
        if (!HasSelection) anchor = Neighbour(step);
        Replace(Selection.From, Selection.To, "");
    }

    private void Replace(int from, int to, string with)
    {
        int room = CharacterLimit > 0 ? CharacterLimit - (text.Length - (to - from)) : int.MaxValue;
        if (with.Length > room) with = WholeLetters(with, room);
        Change(text.Remove(from, to - from).Insert(from, with), from + with.Length, true);
    }

    private void Change(string to, int newCaret, bool notify)
    {
        if (CharacterLimit > 0 && to.Length > CharacterLimit) to = WholeLetters(to, CharacterLimit);
        bool differs = to != text;
        text = to;
        if (differs) Measure();
        caret = anchor = Snap(newCaret);
        Show();
        if (differs && notify) ValueChanged?.Invoke(text);
    }

    /// <summary>The beginning of a text, cut where a letter ends.</summary>
    private static string WholeLetters(string from, int length)
    {
        int end = 0;
        while (end < from.Length)
        {
            int next = end + StringInfo.GetNextTextElementLength(from, end);
            if (next > length) break;
            end = next;
        }
        return from[..end];
    }

    private void Measure()
    {
        stops.Clear();
        places.Clear();
        stops.Add(0);
        places.Add(0);
        // A space at the end counts for the caret, though not for a text's width: so measure with something behind it.
        float tail = Label?.Measure("|") ?? 0;
        for (int at = 0; at < text.Length;)
        {
            at += StringInfo.GetNextTextElementLength(text, at);
            stops.Add(at);
            places.Add(Label == null ? 0 : Label.Measure(text[..at] + "|") - tail);
        }
    }

    private int Snap(int position)
    {
        foreach (int stop in stops)
            if (stop >= position) return stop;
        return text.Length;
    }

    private int Neighbour(int step) => stops[Math.Clamp(stops.IndexOf(caret) + step, 0, stops.Count - 1)];

    /// <summary>Left end of the text within the label.</summary>
    private float Start => Label!.Align switch
    {
        TextAlign.Left => 0,
        TextAlign.Center => (Label.Rect.Size.X - places[^1] - composingWidth) / 2,
        _ => Label.Rect.Size.X - places[^1] - composingWidth,
    };

    private int At(Vector2 pointer)
    {
        if (Label == null) return text.Length;
        float x = Label.Rect.ToLocal(pointer).X - Label.Rect.LocalRect.X - Start;
        int nearest = 0;
        for (int i = 1; i < places.Count; i++)
            if (MathF.Abs(places[i] - x) < MathF.Abs(places[nearest] - x)) nearest = i;
        return stops[nearest];
    }

    private void Show()
    {
        if (Placeholder != null) Placeholder.Active = text.Length == 0 && composing == null;
        if (Label == null) return;
        Label.Text = composing == null ? text : text.Insert(caret, composing);
        if (caretMark == null || selectionMark == null) return;

        blinkFrom = Time.UnscaledNow;
        float x = Start + places[stops.IndexOf(caret)] + composingWidth, other = Start + places[stops.IndexOf(anchor)] + composingWidth, height = Label.Size * 1.1f;
        caretMark.Rect.AnchoredPosition = new Vector2(x - CaretWidth / 2, 0);
        caretMark.Rect.SizeDelta = new Vector2(CaretWidth, height);
        caretMark.Enabled = IsFocused;
        selectionMark.Rect.AnchoredPosition = new Vector2(MathF.Min(x, other), 0);
        selectionMark.Rect.SizeDelta = new Vector2(MathF.Abs(x - other), height);
        selectionMark.Enabled = IsFocused && x != other;

        // A text that is too long moves so that the caret stays in sight.
        float room = Label.Rect.Size.X, wanted = !IsFocused ? 0 : x + shift > room ? room - x : x + shift < 0 ? -x : places[^1] <= room ? 0 : shift;
        Label.Rect.AnchoredPosition += new Vector2(wanted - shift, 0);
        shift = wanted;
    }
}
