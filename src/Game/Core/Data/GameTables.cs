using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Core;

/// <summary>Reads everything that the game knows as rows: its tables and its configuration, together.</summary>
public static class GameTables
{
    /// <param name="contentFolder">The folder that holds "tables" and "config".</param>
    public static DataSet Read(string contentFolder) => Read(new ContentFolder(contentFolder));

    /// <param name="content">The folder that holds "tables" and "config".</param>
    /// <param name="checksValues">For tools: whether each value is held against what its property says of it.</param>
    public static DataSet Read(ContentFolder content, bool checksValues = false)
    {
        var set = new DataSet(typeof(GameTables).Assembly, typeof(DataSet).Assembly) { ChecksValues = checksValues };
        set.Read(content.Files("tables", ".json").Concat(content.Files("config", ".json")).Select(file => (file.Name, file.ReadBytes())));
        return set;
    }
}
