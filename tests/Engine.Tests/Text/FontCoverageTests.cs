/*
 * Checks which fonts and letters FontCoverage finds missing for a language.
 */
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Engine.Tests.Text;

public sealed class FontCoverageTests
{
    [FontFact]
    public void LettersThatNoFontOfTheLanguageHasAreNamed()
    {
        var fonts = new FontCoverage();
        Assert.Null(fonts.MissingFont("th"));
        // The zero-width space, the space and the line break need no picture, so they don't count
        // as missing.
        Assert.Equal("", fonts.MissingLetters("th", "ที่\u200Bนี่ 12\n"));
        Assert.Equal("", fonts.MissingLetters("zhs", "锻造 Ä"));
        // The clef is a surrogate pair and has to come back whole, not as two halves.
        Assert.Equal("𝄞ع", fonts.MissingLetters("uk", "Ключ 𝄞 ع"));
        // In a folder that doesn't exist the font is missing and is given by name.
        Assert.Equal("Nunito", new FontCoverage("/nowhere").MissingFont("en"));
    }
}
