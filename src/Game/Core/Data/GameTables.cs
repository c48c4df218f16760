using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>Reads everything that the game knows as rows: its tables and its configuration, together.</summary>
public static class GameTables
{
    /// <param name="contentFolder">The folder that holds "tables" and "config".</param>
    public static DataSet Read(string contentFolder)
    {
        var set = new DataSet(typeof(GameTables).Assembly);
        set.Read(FilesIn(contentFolder, "tables").Concat(FilesIn(contentFolder, "config")));
        return set;
    }

    private static IEnumerable<(string Name, byte[] Json)> FilesIn(string contentFolder, string part)
    {
        string folder = Path.Combine(contentFolder, part);
        if (!Directory.Exists(folder)) return [];
        return Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
            .Select(path => (Path: path, Name: Path.GetRelativePath(contentFolder, path).Replace('\\', '/')))
            .OrderBy(file => file.Name, StringComparer.Ordinal)
            .Select(file => (file.Name, File.ReadAllBytes(file.Path)));
    }
}
