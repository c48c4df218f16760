using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>An opened font, for shaping and for drawing. It stays open as long as the process lives.</summary>
internal sealed class FontFace
{
    /// <summary>For shaping: one unit is a unit of the font's own grid.</summary>
    public readonly Font Shaping;

    /// <summary>For drawing; may be used from any thread.</summary>
    public readonly SKTypeface Typeface;

    /// <summary>Size of one unit of the font's grid in ems.</summary>
    public readonly float Unit;

    /// <summary>Width of a line drawn around each letter, in ems.</summary>
    public readonly float Fatten;

    /// <summary>What the font should not do with its letters, or nothing.</summary>
    private readonly Feature[] features;

    public FontFace(SKTypeface typeface, float fatten = 0, bool isCode = false)
    {
        features = isCode ? [new Feature(new Tag('c', 'a', 'l', 't'), 0), new Feature(new Tag('l', 'i', 'g', 'a'), 0)] : [];
        Typeface = typeface;
        Fatten = fatten;
        using var face = new Face(Memory(typeface, out int index), index);
        int em = Math.Max(1, face.UnitsPerEm);
        Unit = 1f / em;
        Shaping = new Font(face);
        Shaping.SetScale(em, em);
        Shaping.SetFunctionsOpenType();
    }

    public void Shape(HarfBuzzSharp.Buffer buffer) => Shaping.Shape(buffer, features);

    public bool Has(int codepoint) => Shaping.TryGetNominalGlyph((uint)codepoint, out _);

    /// <summary>The painted rectangle of a glyph in ems, its origin on the base line, y down; false for blanks.</summary>
    public bool TryInk(ushort glyph, out SKRect ink)
    {
        ink = default;
        if (!Shaping.TryGetGlyphExtents(glyph, out GlyphExtents e) || e.Width == 0 || e.Height == 0) return false;
        ink = new SKRect(e.XBearing * Unit, -e.YBearing * Unit, (e.XBearing + e.Width) * Unit, -(e.YBearing + e.Height) * Unit);
        return true;
    }

    /// <summary>The font's file; empty, which sets nothing, where the system has no font at all or keeps this one to itself.</summary>
    private static Blob Memory(SKTypeface typeface, out int index)
    {
        SKStreamAsset? stream = typeface.OpenStream(out index);
        if (stream == null) return Blob.Empty;
        int length = stream.Length;
        nint memory = stream.GetMemoryBase();
        Blob blob;
        if (memory != 0)
        {
            // The stream owns the mapped file, so it lives as long as the blob.
            blob = new Blob(memory, length, MemoryMode.ReadOnly, stream.Dispose);
        }
        else
        {
            memory = Marshal.AllocHGlobal(length);
            stream.Read(memory, length);
            stream.Dispose();
            blob = new Blob(memory, length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
        }
        blob.MakeImmutable();
        return blob;
    }
}
