using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Ui;

/// <summary>Where a text stands between the upper and lower edge of its rectangle.</summary>
public enum TextStand { Top, Middle, Bottom }

/// <summary>A text in a rectangle. It is shaped when it changes and kept until then. Lets touches through unless told otherwise.</summary>
public sealed class Label : Graphic, ILayoutWish
{
    private string text = "", font = "font_en", language = "en";
    private float size = 32, outlineWidth, lineHeight = 1.2f, smallestSize;
    private Rgba outline = Rgba.Black;
    private Rgba? gradient, foot;
    private Vector2 shadow;
    private TextAlign align = TextAlign.Center;
    private TextStand stand = TextStand.Middle;
    private bool wrap, richText = true;
    private int letters = int.MaxValue;

    private TextLayout? line, block;
    private Vector2 blockRoom;
    private bool blockFillsRoom;
    private int seenTexts;

    public Label() => CatchesTouches = false;

    /// <summary>What it says; null counts as nothing.</summary>
    public string Text { get => text; set => Reshape(ref text, value ?? ""); }

    /// <summary>Address of the font: "font_en", "font_th", "font_zh", or "font_code" with letters of one width.</summary>
    public string Font { get => font; set => Reshape(ref font, value); }

    /// <summary>Code of the language that the text is in.</summary>
    public string Language { get => language; set => Reshape(ref language, value); }

    /// <summary>Height of the letters' em square in pixels.</summary>
    public float Size { get => size; set => Reshape(ref size, value); }

    /// <summary>If above 0, a text that does not fit its rectangle shrinks as far as this.</summary>
    public float SmallestSize { get => smallestSize; set => Reshape(ref smallestSize, value); }

    /// <summary>Distance of the base lines as a multiple of the size.</summary>
    public float LineHeight { get => lineHeight; set => Reshape(ref lineHeight, value); }

    /// <summary>Width of the line around each letter in pixels, 0 for none.</summary>
    public float OutlineWidth { get => outlineWidth; set => Reshape(ref outlineWidth, value); }

    /// <summary>Colour of the outline and of the shadow; nowhere brighter than the text.</summary>
    public Rgba Outline { get => outline; set => Set(ref outline, value); }

    /// <summary>Offset of a copy behind the text in pixels, y down; zero for none.</summary>
    public Vector2 Shadow { get => shadow; set => Set(ref shadow, value); }

    /// <summary>Colour that the letters reach at the right end, or null for one colour throughout.</summary>
    public Rgba? Gradient { get => gradient; set => Set(ref gradient, value); }

    /// <summary>Colour that the letters reach at their lower edge, or null for one colour throughout. For great words on one line.</summary>
    public Rgba? Foot { get => foot; set => Set(ref foot, value); }

    public TextAlign Align { get => align; set => Reshape(ref align, value); }

    public TextStand Stand { get => stand; set => Set(ref stand, value); }

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap { get => wrap; set => Reshape(ref wrap, value); }

    /// <summary>Whether colour tags are obeyed; off, they are shown as they are written.</summary>
    public bool RichText { get => richText; set => Reshape(ref richText, value); }

    /// <summary>How many letters are shown, for texts that appear letter by letter.</summary>
    public int Letters { get => letters; set => Set(ref letters, value); }

    /// <summary>Number of letters that can be shown.</summary>
    public int LetterCount => Line.GlyphCount;

    /// <summary>Width that the text takes if it is not broken at the rectangle's edge.</summary>
    public float PreferredWidth => text.Length == 0 ? 0 : MathF.Ceiling(Line.Width);

    /// <summary>Height that the text takes at the rectangle's present width.</summary>
    public float PreferredHeight => MathF.Ceiling(wrap ? Shape(size, Rect.Size.X).Height : Line.Height);

    protected override bool IsStale => base.IsStale || seenTexts != UiSystem.TextVersion;

    /// <summary>Height of the letters as they were drawn: less than <see cref="Size"/> where there was no room for more; 0 before.</summary>
    public float DrawnSize { get; private set; }

    /// <summary>What the text takes up as it was drawn.</summary>
    public Vector2 DrawnRoom => block == null ? default : new(block.Width, block.Height);

    /// <summary>Whether a word was too wide for the rectangle even at <see cref="SmallestSize"/>, and was cut.</summary>
    public bool CutsWord => block is { CutsWord: true };

    /// <summary>The text in one go, broken only where it says so.</summary>
    private TextLayout Line
    {
        get
        {
            if (seenTexts != UiSystem.TextVersion) Forget();
            return line ??= UiSystem.Text.Layout(text, Style(size), rich: richText);
        }
    }

    /// <summary>Width that a part of the text would take, for carets.</summary>
    internal float Measure(string part) => UiSystem.Text.Layout(part, Style(size), rich: false).Width;

    LayoutWish ILayoutWish.Wish(int axis) => new(0, axis == 0 ? PreferredWidth : PreferredHeight, 0);

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 room, float alpha)
    {
        if (text.Length == 0 || letters <= 0) return;
        if (seenTexts != UiSystem.TextVersion) Forget();
        if (block == null || blockRoom != room) Arrange(room);

        float free = room.Y - block!.Height;
        float top = stand switch { TextStand.Top => 0, TextStand.Middle => free / 2, _ => free };
        float left = blockFillsRoom ? 0 : align switch { TextAlign.Left => 0, TextAlign.Center => (room.X - block.Width) / 2, _ => room.X - block.Width };
        Matrix3x2 at = Matrix3x2.CreateTranslation(left, top) * place;
        Rgba fill = Rgba.Lerp(Color, Flash.WithAlpha(Color.A), FlashAmount);
        int first = list.Count;
        block.Draw(list, at, fill.WithAlpha(fill.A * alpha), outline, shadow, letters);
        if (gradient is { } end) Blend(list, at, end.WithAlpha(end.A * alpha));
        if (foot is { } lowest) Shade(list, first, at, lowest.WithAlpha(lowest.A * alpha));
    }

    /// <summary>Draws the text once more in the other colour and mixes each letter by its place.</summary>
    private void Blend(DrawList list, in Matrix3x2 at, Rgba end)
    {
        int count = list.Count;
        block!.Draw(list, at, end, outline, shadow, letters);
        Span<Quad> quads = list.Editable;
        if (quads.Length == count * 2 && count > 0)
        {
            float from = quads[0].A.X, to = from;
            foreach (ref readonly Quad quad in quads) (from, to) = (MathF.Min(from, quad.A.X), MathF.Max(to, quad.B.X));
            for (int i = 0; i < count; i++)
            {
                float share = ((quads[i].A.X + quads[i].B.X) / 2 - from) / MathF.Max(to - from, 1);
                quads[i].Mul = Mix(quads[i].Mul, quads[i + count].Mul, share);
                quads[i].Add = Mix(quads[i].Add, quads[i + count].Add, share);
            }
        }
        list.Shorten(count);
    }

    /// <summary>Cuts the letters into bands, each a little nearer to the other colour than the one above.</summary>
    /// <param name="first">Where the text begins in the list.</param>
    private void Shade(DrawList list, int first, in Matrix3x2 at, Rgba lowest)
    {
        const int bands = 8;
        int count = list.Count - first;
        block!.Draw(list, at, lowest, outline, shadow, letters);
        Quad[] both = [.. list.Quads[first..]];
        list.Shorten(first);
        // Pictures of letters reach far above them, but end at their feet; the highest foot is that of letters without a tail.
        float capitals = 0.72f * DrawnSize * new Vector2(at.M21, at.M22).Length(), ground = float.MaxValue;
        for (int i = 0; i < count; i++)
            if (both[i].Mul != both[i + count].Mul) ground = MathF.Min(ground, both[i].D.Y);
        for (int i = 0; i < count; i++)
        {
            Quad whole = both[i], other = both[i + count];
            if (whole.Mul == other.Mul)
            {
                // Outlines and shadows have one colour.
                list.Add(whole.Picture, default) = whole;
                continue;
            }
            float from = 0;
            for (int band = 0; band < bands; band++)
            {
                float to = band == bands - 1 ? 1 : Math.Clamp((ground - capitals * (1 - (band + 1f) / bands) - whole.A.Y) / (whole.D.Y - whole.A.Y), 0, 1);
                if (to <= from) continue;
                ref Quad part = ref list.Add(whole.Picture, default);
                float share = band / (bands - 1f);
                (part.Mul, part.Add) = (Mix(whole.Mul, other.Mul, share), Mix(whole.Add, other.Add, share));
                (part.A, part.D) = (Vector2.Lerp(whole.A, whole.D, from), Vector2.Lerp(whole.A, whole.D, to));
                (part.B, part.C) = (Vector2.Lerp(whole.B, whole.C, from), Vector2.Lerp(whole.B, whole.C, to));
                (part.U0, part.U1) = (whole.U0, whole.U1);
                (part.V0, part.V1) = (float.Lerp(whole.V0, whole.V1, from), float.Lerp(whole.V0, whole.V1, to));
                from = to;
            }
        }
    }

    private static uint Mix(uint a, uint b, float share)
    {
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            float x = a >> shift & 255, y = b >> shift & 255;
            mixed |= (uint)(x + (y - x) * share + 0.5f) << shift;
        }
        return mixed;
    }

    private TextStyle Style(float height) => new(font, language, height, outlineWidth * height / size, align, lineHeight);

    private void Arrange(Vector2 room)
    {
        blockRoom = room;
        block = Line;
        blockFillsRoom = false;
        DrawnSize = size;
        bool fits = block.Width <= room.X + 0.5f;
        if (smallestSize <= 0 || fits && block.Height <= room.Y + 0.5f)
        {
            if (wrap && !fits) block = Shape(size, room.X);
        }
        else if (!wrap)
        {
            float share = MathF.Min(room.X / MathF.Max(block.Width, 1), room.Y / MathF.Max(block.Height, 1));
            DrawnSize = MathF.Max(smallestSize, MathF.Floor(size * MathF.Min(share, 1)));
            block = UiSystem.Text.Layout(text, Style(DrawnSize), rich: richText);
        }
        else
        {
            // Whole sizes, so that labels share their letters' pictures.
            for (float height = size; ; height = MathF.Max(smallestSize, MathF.Floor(height * 0.94f)))
            {
                DrawnSize = height;
                block = Shape(height, room.X);
                if (height <= smallestSize || !block.CutsWord && block.Height <= room.Y + 0.5f && block.Width <= room.X + 0.5f) break;
            }
        }
        blockFillsRoom = wrap && block != line;
    }

    private TextLayout Shape(float height, float width) =>
        height == size && Line.Width <= width + 0.5f ? Line : UiSystem.Text.Layout(text, Style(height), width, richText);

    private void Reshape<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Forget();
        Refresh();
        if (Object != null) Layout.MarkChanged(Object);
    }

    private void Forget()
    {
        line = block = null;
        seenTexts = UiSystem.TextVersion;
    }
}
