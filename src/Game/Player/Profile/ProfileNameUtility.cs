using System.Globalization;
using System.Text;

namespace HammerHatch.Player;

public enum ProfileNameValidationResult
{
    Valid = 0,
    Empty = 1,
    InvalidCharacters = 2,
    TooLong = 3,
}

/// <summary>Which names a player may give himself: letters and digits of any script, with single spaces between words.</summary>
public static class ProfileNameUtility
{
    public const int MaxTextElementCount = 16;

    /// <summary>
    /// What stays of a text while it is typed: no control characters, no space in front, one where there were several. One at the
    /// end stays, since the next word may follow.
    /// </summary>
    public static string NormalizeInput(string? value)
    {
        var cleaned = new StringBuilder();
        bool afterSpace = false;
        foreach (char unit in NormalizeCanonical(value))
        {
            if (char.IsControl(unit)) continue;
            if (!char.IsWhiteSpace(unit)) cleaned.Append(unit);
            else if (cleaned.Length > 0 && !afterSpace) cleaned.Append(' ');
            afterSpace = char.IsWhiteSpace(unit) && cleaned.Length > 0;
        }
        return cleaned.ToString();
    }

    /// <summary>Letters and their marks composed where they can be; a malformed text as it is.</summary>
    public static string NormalizeCanonical(string? value)
    {
        if (string.IsNullOrEmpty(value)) return "";
        try { return value.Normalize(NormalizationForm.FormC); }
        catch (ArgumentException) { return value; }
    }

    public static string NormalizeForSave(string? value) => NormalizeInput(value).TrimEnd();

    public static string TruncateToMaxLength(string? value) => TextElements.Take(value ?? "", MaxTextElementCount);

    public static ProfileNameValidationResult Validate(string? value)
    {
        if (string.IsNullOrWhiteSpace(value)) return ProfileNameValidationResult.Empty;
        if (TextElements.Count(value) > MaxTextElementCount) return ProfileNameValidationResult.TooLong;
        bool carriesMarks = false;
        for (int i = 0; i < value.Length; i++)
        {
            // Each half of a pair for itself: nothing beyond the basic plane is a letter of a name.
            UnicodeCategory category = char.GetUnicodeCategory(value[i]);
            bool isSpace = value[i] == ' ';
            if (isSpace ? i == 0 || i == value.Length - 1 || value[i - 1] == ' ' : !IsLetterOrNumber(category) && !(carriesMarks && IsCombiningMark(category)))
                return ProfileNameValidationResult.InvalidCharacters;
            carriesMarks = !isSpace;
        }
        return ProfileNameValidationResult.Valid;
    }

    public static bool TryNormalizeAndValidate(string? value, out string normalizedName, out ProfileNameValidationResult result)
    {
        normalizedName = NormalizeForSave(value);
        result = Validate(normalizedName);
        return result == ProfileNameValidationResult.Valid;
    }

    public static bool IsLetterOrNumber(UnicodeCategory category) => category is
        UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter or UnicodeCategory.ModifierLetter or UnicodeCategory.OtherLetter
        or UnicodeCategory.DecimalDigitNumber or UnicodeCategory.LetterNumber or UnicodeCategory.OtherNumber;

    public static bool IsCombiningMark(UnicodeCategory category) => TextElements.IsMark(category);
}
