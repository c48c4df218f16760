/*
 * Skips a test when a font file for one of five languages is not on the disk. The search runs
 * once, when the type is first used, and each attribute takes its result as Skip: a null lets the
 * test run, a text is shown as the reason.
 */
using System.Runtime.CompilerServices;
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Engine.Tests.Text;

/// <summary>A test that needs the game's own fonts. `./test` fetches them; without them it is skipped.</summary>
public sealed class FontFactAttribute : FactAttribute
{
    private static readonly string? Missing = FindMissing();

    /// <summary>
    /// The compiler fills in file and line where the attribute is written, and passing them on lets
    /// the runner point at the test instead of at this constructor.
    /// </summary>
    public FontFactAttribute([CallerFilePath] string? file = null, [CallerLineNumber] int line = -1) : base(file, line) => Skip = Missing;

    private static string? FindMissing()
    {
        // Without a folder the names are looked up relative to the working directory.
        string? folder = FontFiles.FindFolder();
        foreach (string language in (string[])["th", "ja", "ko", "zhs", "zht"])
            foreach (FontFile file in FontFiles.Of(language))
                if (!File.Exists(Path.Combine(folder ?? "", file.File))) return $"The font '{file.Name}' is not here; ./test fetches it.";
        return null;
    }
}
