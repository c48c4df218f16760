/*
 * Keeps finished layouts under their text, style and rich flag, with one test deciding both what
 * Find looks up and what Keep stores.
 */
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Remembers how short texts were laid out lately: numbers rise from fighters all the time, and mostly the same ones.</summary>
internal sealed class LayoutMemory
{
    private const int LongestText = 16, MostInGeneration = 1024;

    private readonly RecentMemory<Key, TextLayout> layouts = new(MostInGeneration);

    public TextLayout? Find(string text, in TextStyle style, float wrapWidth, bool rich) =>
        IsWorthKeeping(text, wrapWidth) && layouts.TryGet(new Key(text, style, rich), out TextLayout? layout) ? layout : null;

    public void Keep(string text, in TextStyle style, float wrapWidth, bool rich, TextLayout layout)
    {
        if (IsWorthKeeping(text, wrapWidth)) layouts.Add(new Key(text, style, rich), layout);
    }

    public void Clear() => layouts.Clear();

    /// <summary>
    /// The key holds no width, so a finite one must be refused: else a layout broken for one width
    /// would come back for another. Tags count towards the 16 characters.
    /// </summary>
    private static bool IsWorthKeeping(string text, float wrapWidth) => text.Length <= LongestText && float.IsPositiveInfinity(wrapWidth);

    private readonly record struct Key(string Text, TextStyle Style, bool Rich);
}
