using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;

namespace HammerHatch.Core;

/// <summary>Reads everything that the game knows as rows: its tables and its configuration, together.</summary>
public static class GameTables
{
    /// <param name="contentFolder">The folder that holds "tables" and "config".</param>
    public static DataSet Read(string contentFolder) => Read(new ContentFolder(contentFolder));

    public static DataSet Read(ContentFolder content)
    {
        var set = new DataSet(typeof(GameTables).Assembly, typeof(DataSet).Assembly);
        set.Read(content.Files("tables", ".json").Concat(content.Files("config", ".json")).Select(file => (file.Name, file.ReadBytes())));
        return set;
    }
}
