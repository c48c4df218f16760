using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Assets;

/// <summary>A text that is loaded by address.</summary>
/// <param name="Name">Its address.</param>
public sealed record TextAsset(string Name, string Text);

/// <summary>The text files of a folder and below; a file's path in it, without ending, is its address.</summary>
public sealed class TextFileSource : IAssetSource
{
    private readonly Dictionary<string, string> paths;

    /// <param name="folder">Where the files lie; one that does not exist holds none.</param>
    /// <param name="pattern">Which files count.</param>
    public TextFileSource(string folder, string pattern = "*")
    {
        IEnumerable<string> files = Directory.Exists(folder) ? Directory.EnumerateFiles(folder, pattern, SearchOption.AllDirectories) : [];
        paths = files.ToDictionary(path => Path.ChangeExtension(Path.GetRelativePath(folder, path), null).Replace('\\', '/'), StringComparer.Ordinal);
    }

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(TextAsset)) && paths.ContainsKey(address);

    public async Task<object?> LoadAsync(string address, Type kind) => new TextAsset(address, await Worker.Run(() => File.ReadAllText(paths[address])));
}
