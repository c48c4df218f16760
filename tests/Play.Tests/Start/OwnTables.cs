using HammerHatch.Engine.Content;
using HammerHatch.Game.Tests;

namespace HammerHatch.Play.Tests.Start;

/// <summary>The game's content with tables that may be written. Everything else is linked.</summary>
internal sealed class OwnTables : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("hammer-hatch-content-").FullName;

    public OwnTables()
    {
        foreach (string subject in Directory.GetDirectories(Repository.Content))
            if (Path.GetFileName(subject) != "tables") Directory.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(subject)), subject);
        foreach (ContentFile file in new ContentFolder(Repository.Content).Files("tables", ""))
        {
            string copy = Path.Combine(folder, file.Name);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file.Path, copy);
        }
    }

    public ContentFolder Content => new(folder);

    /// <summary>A table's file, such as "gear/worn.json".</summary>
    public string PathOf(string table) => Path.Combine(folder, "tables", table);

    /// <summary>Writes a table as somebody does who changes one number.</summary>
    public OwnTables Change(string table, string from, string to)
    {
        string text = File.ReadAllText(PathOf(table));
        Assert.Contains(from, text);
        File.WriteAllText(PathOf(table), text.Replace(from, to, StringComparison.Ordinal));
        return this;
    }

    /// <summary>Links are removed, not what they lead to.</summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);
}
