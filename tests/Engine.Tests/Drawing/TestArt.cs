/*
 * Finds the art folder by climbing from the program's directory until content/art/palettes.json is
 * there, and throws if the root is passed without finding it.
 */
namespace HammerHatch.Engine.Tests.Drawing;

internal static class TestArt
{
    /// <summary>The game's own drawings.</summary>
    public static string Folder { get; } = Find();

    private static string Find()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder != null && !File.Exists(Path.Combine(folder, "content/art/palettes.json"))) folder = Path.GetDirectoryName(folder);
        return Path.Combine(folder ?? throw new DirectoryNotFoundException("content/art"), "content/art");
    }
}
