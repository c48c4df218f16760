using HammerHatch.Engine.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>
/// Remembers how short texts were laid out lately: numbers rise from fighters all the time, and mostly the same ones. Two generations;
/// what the older one is not asked for falls away with it.
/// </summary>
internal sealed class LayoutMemory
{
    private const int LongestText = 16, MostInGeneration = 1024;

    private Dictionary<Key, TextLayout> young = [], old = [];

    public TextLayout? Find(string text, in TextStyle style, float wrapWidth, bool rich)
    {
        if (!IsWorthKeeping(text, wrapWidth)) return null;
        var key = new Key(text, style, rich);
        if (young.TryGetValue(key, out TextLayout? layout)) return layout;
        if (old.TryGetValue(key, out layout)) Add(key, layout);
        return layout;
    }

    public void Keep(string text, in TextStyle style, float wrapWidth, bool rich, TextLayout layout)
    {
        if (IsWorthKeeping(text, wrapWidth)) Add(new Key(text, style, rich), layout);
    }

    public void Clear()
    {
        young.Clear();
        old.Clear();
    }

    private static bool IsWorthKeeping(string text, float wrapWidth) => text.Length <= LongestText && float.IsPositiveInfinity(wrapWidth);

    private void Add(Key key, TextLayout layout)
    {
        if (young.Count >= MostInGeneration)
        {
            (young, old) = (old, young);
            young.Clear();
        }
        young[key] = layout;
    }

    private readonly record struct Key(string Text, TextStyle Style, bool Rich);
}
