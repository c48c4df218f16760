using System.Text;

namespace HammerHatch.Engine.Desktop.Text;

/// <summary>
/// Where a line may end. Western scripts and Korean break at spaces, Thai at the zero-width spaces that its texts carry,
/// Chinese and Japanese between characters, except before closing and after opening punctuation.
/// </summary>
internal static class LineBreaker
{
    private const char ZeroWidthSpace = '\u200B';

    private const string NeverFirst =
        "、。，．・：；？！）］｝」』】〕〉》〗〙〛’”…‥—ー～·％‰℃々ゝゞヽヾ" +
        "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ" +
        ")]},.!?:;%/\"'";

    private const string NeverLast = "（［｛「『【〔〈《〖〘〚‘“＃＄￥([{#$¥€£\"'";

    /// <summary>Spaces that vanish at the end of a wrapped line. Non-breaking spaces are none of them.</summary>
    public static bool IsSpace(char c) => c is ' ' or '\u3000' or ZeroWidthSpace;

    /// <summary>Whether a line may end before the character at an index.</summary>
    public static bool MayBreak(ReadOnlySpan<char> text, int at)
    {
        char before = text[at - 1], after = text[at];
        if (IsSpace(after)) return false;
        if (before == ZeroWidthSpace) return true;
        if (IsSpace(before)) return !EndsPhrase(text, at) && !(at >= 2 && text[at - 2] == '«');
        if (IsIdeographic(RuneBefore(text, at)) || IsIdeographic(RuneAt(text, at)))
            return !NeverFirst.Contains(after) && !NeverLast.Contains(before) && before != '\u00A0' && after != '\u00A0';
        if (before is '-' or '‐' or '–' or '—')
            return at >= 2 && char.IsLetter(text[at - 2]) && char.IsLetter(after);
        return false;
    }

    /// <summary>Whether a word that is longer than a whole line may be cut here: Thai vowels stay with their consonant.</summary>
    public static bool MayCut(ReadOnlySpan<char> text, int at) =>
        text[at - 1] is not (>= '\u0E40' and <= '\u0E44') &&
        text[at] is not ('\u0E2F' or '\u0E30' or '\u0E32' or '\u0E33' or '\u0E45' or '\u0E46');

    /// <summary>French sets a space before such signs, German before the percent sign; they still belong to the word before.</summary>
    private static bool EndsPhrase(ReadOnlySpan<char> text, int at) =>
        text[at] is '!' or '?' or ':' or ';' or '»' or '%' && (at + 1 == text.Length || !char.IsLetterOrDigit(text[at + 1]));

    private static int RuneAt(ReadOnlySpan<char> text, int at)
    {
        Rune.DecodeFromUtf16(text[at..], out Rune rune, out _);
        return rune.Value;
    }

    private static int RuneBefore(ReadOnlySpan<char> text, int at)
    {
        Rune.DecodeLastFromUtf16(text[..at], out Rune rune, out _);
        return rune.Value;
    }

    private static bool IsIdeographic(int c) => c is
        (>= 0x2E80 and <= 0x312F) or (>= 0x31A0 and <= 0x4DBF) or (>= 0x4E00 and <= 0x9FFF) or
        (>= 0xF900 and <= 0xFAFF) or (>= 0xFF01 and <= 0xFF60) or (>= 0xFFE0 and <= 0xFFE6) or (>= 0x20000 and <= 0x3FFFF);
}
