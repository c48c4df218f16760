using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>Takes colour tags out of a text. One instance is used again and again, so that reading allocates nothing.</summary>
internal sealed class RichText
{
    private const string Open = "<color=";
    private const string Close = "</color>";

    private readonly List<(int Start, Rgba? Color)> spans = [];
    private readonly Stack<Rgba?> outer = new();
    private char[] plain = new char[256];
    private int length;

    /// <summary>The text without its tags.</summary>
    public ReadOnlySpan<char> Plain => plain.AsSpan(0, length);

    /// <summary>From which character on which colour holds; null stands for the label's own.</summary>
    public List<(int Start, Rgba? Color)> Spans => spans;

    /// <summary>Reads a text. What is no known tag is shown as it stands.</summary>
    public void Read(ReadOnlySpan<char> text, bool tags)
    {
        if (plain.Length < text.Length) plain = new char[text.Length * 2];
        length = 0;
        spans.Clear();
        outer.Clear();
        Rgba? current = null;
        for (int i = 0; i < text.Length; i++)
        {
            if (tags && text[i] == '<')
            {
                ReadOnlySpan<char> rest = text[i..];
                if (outer.Count > 0 && rest.StartsWith(Close, StringComparison.OrdinalIgnoreCase))
                {
                    current = outer.Pop();
                    spans.Add((length, current));
                    i += Close.Length - 1;
                    continue;
                }
                int end = rest.IndexOf('>');
                if (end > 0 && rest.StartsWith(Open, StringComparison.OrdinalIgnoreCase) && TryColor(rest[Open.Length..end], out Rgba color))
                {
                    outer.Push(current);
                    current = color;
                    spans.Add((length, current));
                    i += end;
                    continue;
                }
            }
            if (text[i] == '\r') continue;
            plain[length++] = text[i] == '\t' ? ' ' : text[i];
        }
    }

    private static bool TryColor(ReadOnlySpan<char> value, out Rgba color)
    {
        color = value switch
        {
            // They stand on coloured buttons and dark plates, in an outline.
            "red" => Rgba.Hex("FFC0B4"),
            "green" => Rgba.Hex("48B83C"),
            "white" => Rgba.White,
            _ => default,
        };
        return color != default || (value.StartsWith("#") && Rgba.TryParse(value, out color));
    }
}
