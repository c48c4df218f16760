namespace HammerHatch.Game.Tests;

/// <summary>Where the files of the project lie while its tests run.</summary>
internal static class Repository
{
    public static readonly string Root = FindRoot();

    /// <summary>The game's tables, texts, drawings and sounds.</summary>
    public static string Content => Path.Combine(Root, "content");

    private static string FindRoot()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "HammerHatch.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
