using HammerHatch.Engine.Content;

namespace HammerHatch.Workbench.Check;

/// <summary>A content folder in which one may spoil things: each file is a link to the true one until it is written.</summary>
public sealed class ContentCopy : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly ContentFolder original;

    public ContentCopy(ContentFolder original)
    {
        this.original = original;
        foreach (ContentFile file in original.Files("", ""))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file.Name))!);
            Restore(file.Name);
        }
    }

    /// <summary>The folder as it is now; what was read of it before is not read again.</summary>
    public ContentFolder Folder => new(root);

    public void Write(string name, string text)
    {
        File.Delete(PathOf(name));
        File.WriteAllText(PathOf(name), text);
    }

    /// <summary>Writes a file with something else in one place.</summary>
    /// <exception cref="ArgumentException">The text does not stand there.</exception>
    public void Change(string name, string from, string to)
    {
        string text = File.ReadAllText(PathOf(name));
        int at = text.IndexOf(from, StringComparison.Ordinal);
        if (at < 0) throw new ArgumentException($"'{from}' does not stand in {name}.");
        Write(name, text[..at] + to + text[(at + from.Length)..]);
    }

    public void Delete(string name) => File.Delete(PathOf(name));

    public void Restore(string name)
    {
        File.Delete(PathOf(name));
        File.CreateSymbolicLink(PathOf(name), original.PathOf(name));
    }

    public void Dispose() => Directory.Delete(root, recursive: true);

    private string PathOf(string name) => Path.Combine(root, name);
}
