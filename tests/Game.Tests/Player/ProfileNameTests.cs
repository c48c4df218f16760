/*
 * Checks the two halves of handling a player's name: cleaning it, and judging it. Cleaning is
 * gentler while the name is typed than when it is kept, and judging does not clean, so a name has
 * to be cleaned first to pass.
 */
using HammerHatch.Player;

namespace HammerHatch.Game.Tests.Player;

public sealed class ProfileNameTests
{
    /// <summary>
    /// One blank at the end survives typing, or a second word could not be begun. Tabs and line
    /// breaks vanish, other blanks become plain ones, and e with an accent becomes one character.
    /// Half a surrogate pair must come through without an exception.
    /// </summary>
    [Theory]
    [InlineData(null, "", "")]
    [InlineData("  Ann   Lee  ", "Ann Lee ", "Ann Lee")]
    [InlineData("Ann\tLee\n", "AnnLee", "AnnLee")]
    [InlineData("Ann\u00A0\u2003Lee", "Ann Lee", "Ann Lee")]
    [InlineData("e\u0301", "\u00E9", "\u00E9")]
    [InlineData("a\uD800", "a\uD800", "a\uD800")]
    public void Names_are_cleaned_while_they_are_typed_and_when_they_are_kept(string? typed, string shown, string kept)
    {
        Assert.Equal(shown, ProfileNameUtility.NormalizeInput(typed));
        Assert.Equal(kept, ProfileNameUtility.NormalizeForSave(typed));
    }

    /// <summary>
    /// Sixteen is the limit, counted in visible characters: q with an accent and fifteen letters
    /// are 17 chars but 16 characters. Length is judged before content, so a name that is too long
    /// and has a "!" is TooLong. A combining mark needs a letter before it.
    /// </summary>
    [Theory]
    [InlineData("", ProfileNameValidationResult.Empty)]
    [InlineData("   ", ProfileNameValidationResult.Empty)]
    [InlineData("abcdefghijklmnop", ProfileNameValidationResult.Valid)]
    [InlineData("abcdefghijklmnopq", ProfileNameValidationResult.TooLong)]
    [InlineData("!bcdefghijklmnopq", ProfileNameValidationResult.TooLong)]
    [InlineData("q\u0301bcdefghijklmnop", ProfileNameValidationResult.Valid)]
    [InlineData("Ann 7 \u738B \u0E1B\u0E39\u0E48", ProfileNameValidationResult.Valid)]
    [InlineData("Ann-Lee", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("Ann_Lee", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("Ann  Lee", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("Ann ", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("\u0301Ann", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("Ann \u0301", ProfileNameValidationResult.InvalidCharacters)]
    [InlineData("Ann\U0001F600", ProfileNameValidationResult.InvalidCharacters)]
    public void Names_are_letters_and_digits_of_any_script(string name, ProfileNameValidationResult expected) =>
        Assert.Equal(expected, ProfileNameUtility.Validate(name));
}
