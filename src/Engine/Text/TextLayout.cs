using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Text;

public enum TextAlign : byte { Left, Center, Right }

/// <summary>Look of a text. Sizes are virtual pixels.</summary>
/// <param name="Font">Address of the font: "font_en", "font_th", "font_zh", or "font_code" with letters of one width.</param>
/// <param name="Language">Code of the language that the text is in; it chooses among the font's fallbacks.</param>
/// <param name="Size">Height of the em square.</param>
/// <param name="Outline">Width of the outline around each letter, 0 for none.</param>
/// <param name="Align">Where shorter lines stand within the widest, or within the wrap width.</param>
/// <param name="LineHeight">
/// Distance of the base lines as a multiple of the size; scripts with piled marks may take more. Capitals stand in the middle of a line.
/// </param>
public readonly record struct TextStyle(
    string Font, string Language, float Size, float Outline = 0, TextAlign Align = TextAlign.Left, float LineHeight = 1.2f);

/// <summary>
/// A text, shaped and broken into lines once; drawn as often as wanted. Origin is the upper left of the block, y down, in
/// virtual pixels. Colour tags are already taken out of the text and kept per letter.
/// </summary>
public abstract class TextLayout
{
    /// <summary>Width of the widest line, without outline. Spaces count, except where a line was wrapped.</summary>
    public float Width { get; protected init; }

    /// <summary>Height of all lines.</summary>
    public float Height { get; protected init; }

    public int LineCount { get; protected init; }

    /// <summary>Whether a word was wider than the wrap width and had to be cut.</summary>
    public bool CutsWord { get; init; }

    /// <summary>Number of letters that <see cref="Draw"/> can show, for texts that appear letter by letter. Marks come with their letter, blanks don't count.</summary>
    public int GlyphCount { get; protected init; }

    /// <summary>Adds the letters to a list.</summary>
    /// <param name="list">The list that is drawn.</param>
    /// <param name="place">Places the block's local pixels on the screen.</param>
    /// <param name="fill">Colour of letters without a colour tag; its alpha fades everything: tagged letters, outline and shadow too.</param>
    /// <param name="outline">Colour of the outline; with alpha 0 there is none. Drawing is cheapest where it is in no channel brighter than the fill.</param>
    /// <param name="shadow">Offset of a copy in the outline's colour below the text, in local pixels; zero for none.</param>
    /// <param name="letters">How many letters are shown.</param>
    public abstract void Draw(DrawList list, in Matrix3x2 place, Rgba fill, Rgba outline, Vector2 shadow = default, int letters = int.MaxValue);
}

/// <summary>Shapes text. Works without a window, so that layout is the same in tests. Main thread only.</summary>
public interface ITextEngine
{
    /// <summary>
    /// Lays a text out. Tags "&lt;color=red|green|white|#RRGGBB|#RRGGBBAA&gt;…&lt;/color&gt;" colour their letters unless
    /// <paramref name="rich"/> is off. Lines break at "\n", and at <paramref name="wrapWidth"/> by the rules of the script.
    /// </summary>
    TextLayout Layout(string text, in TextStyle style, float wrapWidth = float.PositiveInfinity, bool rich = true);

    /// <summary>Lets go of what is only kept for speed, after a change of language.</summary>
    void ClearGlyphs();
}
