using System.Globalization;
using System.Text;
using HammerHatch.Core;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Workbench.Check;

/// <summary>
/// Each letter of each text is in a font of its language. A language whose fonts this machine lacks is left out: what stands in for
/// them says nothing about the game's.
/// </summary>
public sealed class FontsHaveAllLetters : IContentCheck
{
    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        string? folder = FontFiles.FindFolder();
        var fonts = new FontBook(folder, _ => { });
        var problems = new List<DataProblem>();
        foreach (string language in Enum.GetNames<LanguageType>())
        {
            FontFile[] files = [FontFiles.Latin, .. FontFiles.Of(language)];
            if (!files.All(file => File.Exists(Path.Combine(folder ?? "", file.File)))) continue;

            List<FontFace> faces = [.. files.Select(fonts.Open).OfType<FontFace>()];
            var seen = new HashSet<Rune>();
            foreach (TextEntry text in new TextTable(content, language).Entries.Values)
                foreach (Rune letter in text.Text.EnumerateRunes())
                {
                    if (!seen.Add(letter) || IsInvisible(letter) || faces.Exists(face => face.Has(letter.Value))) continue;
                    problems.Add(new DataProblem(text.File, text.Line, $"the fonts of '{language}' have no '{letter}' (U+{letter.Value:X4})"));
                }
        }
        return problems;
    }

    private static bool IsInvisible(Rune letter) => Rune.IsWhiteSpace(letter) || Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.Control;
}
