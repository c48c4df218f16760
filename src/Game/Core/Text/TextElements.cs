using System.Globalization;

namespace HammerHatch.Core;

/// <summary>
/// Counts a text as a reader does: a character together with the marks on it is one. Joined emoji and some Thai vowels count for
/// themselves, unlike with the library's own counter; saved names rely on this rule.
/// </summary>
public static class TextElements
{
    public static int Count(string? text)
    {
        int count = 0;
        for (int at = 0; at < text?.Length; at = Next(text, at)) count++;
        return count;
    }

    /// <summary>The beginning of a text, at most so many elements long.</summary>
    public static string Take(string text, int count)
    {
        int end = 0;
        for (; count > 0 && end < text.Length; count--) end = Next(text, end);
        return end < text.Length ? text[..end] : text;
    }

    public static bool IsMark(UnicodeCategory category) =>
        category is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;

    /// <summary>Where the element after the one at a place begins.</summary>
    private static int Next(string text, int at)
    {
        UnicodeCategory category = CharUnicodeInfo.GetUnicodeCategory(text, at);
        at += char.IsSurrogatePair(text, at) ? 2 : 1;
        // Nothing can stand on these: a mark behind them is an element of its own.
        if (IsMark(category) || category is UnicodeCategory.Format or UnicodeCategory.Control or UnicodeCategory.OtherNotAssigned or UnicodeCategory.Surrogate) return at;
        while (at < text.Length && IsMark(CharUnicodeInfo.GetUnicodeCategory(text, at))) at += char.IsSurrogatePair(text, at) ? 2 : 1;
        return at;
    }
}
