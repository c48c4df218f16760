using System.Text.Json;
using System.Text.RegularExpressions;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Finds drawings below the art folder and reads their structure, mostly each once. May be asked from any thread.
/// </summary>
public sealed partial class ArtLibrary
{
    /// <summary>Drawings that keep their shapes: as many as a battle reads before any of them is painted.</summary>
    private const int KeptShapes = 256;

    /// <summary>Dyed drawings in one generation of the memory: everybody whom the player meets has colours of his own.</summary>
    private const int RememberedDyed = 256;

    private readonly string folder;
    private readonly Dictionary<string, string> byName = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Dictionary<string, string>> sets;
    private readonly Dictionary<string, IReadOnlyDictionary<string, string>> dyes = new(StringComparer.Ordinal);
    private readonly Dictionary<(string File, string Set), ArtFile> files = [];
    private readonly RecentMemory<(string File, string Set), ArtFile> dyed = new(RememberedDyed);
    private readonly ArtFile?[] readLately = new ArtFile[KeptShapes];
    private readonly Lock gate = new();
    private int oldest;

    /// <param name="folder">The art folder: it holds "palettes.json" and the drawings in subfolders.</param>
    public ArtLibrary(string folder)
    {
        this.folder = folder;
        foreach (string path in Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories))
        {
            string file = Path.GetRelativePath(folder, path).Replace('\\', '/')[..^4];
            byName[file] = file;
            byName.TryAdd(file[(file.LastIndexOf('/') + 1)..], file);
        }

        using JsonDocument palettes = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "palettes.json")));
        sets = palettes.RootElement.EnumerateObject().SelectMany(group => group.Value.EnumerateObject())
            .Where(set => set.Value.ValueKind == JsonValueKind.Object)
            .ToDictionary(set => set.Name, set => set.Value.EnumerateObject().ToDictionary(c => c.Name, c => c.Value.GetString()!));
    }

    /// <summary>Paths of all drawings, without ending.</summary>
    public IEnumerable<string> Files => byName.Values.Distinct();

    /// <summary>Names of the colour sets: "leaf", "epic".</summary>
    public IReadOnlyCollection<string> ColorSets => sets.Keys;

    /// <summary>Whether a drawing exists, by its path or by its file name alone.</summary>
    public bool Has(string name) => byName.ContainsKey(name);

    /// <summary>
    /// Adds a colour set for drawings that have colours of their own: it lets each of these give way to another one, "#25B7B5" to
    /// "#D93A55". One that is there already stays.
    /// </summary>
    public void AddDyes(string colorSet, Func<IReadOnlyDictionary<string, string>> colors)
    {
        lock (gate)
            if (!dyes.ContainsKey(colorSet)) dyes[colorSet] = colors();
    }

    /// <summary>The drawing of that path or file name in the colours of a set; null where there is none.</summary>
    public ArtFile? Find(string name, string colorSet = "")
    {
        if (!byName.TryGetValue(name, out string? file)) return null;
        var key = (file, colorSet);
        lock (gate)
            if (files.TryGetValue(key, out ArtFile? known) || dyed.TryGet(key, out known)) return known;

        var read = new ArtFile(this, file, colorSet);
        lock (gate)
        {
            if (files.TryGetValue(key, out ArtFile? other) || dyed.TryGet(key, out other)) return other;
            if (dyes.ContainsKey(colorSet)) dyed.Add(key, read);
            else files.Add(key, read);
            return read;
        }
    }

    /// <summary>A text file that lies among the drawings, by its path with ending; null where there is none.</summary>
    public string? ReadText(string path)
    {
        string full = Path.Combine(folder, path);
        return File.Exists(full) ? File.ReadAllText(full) : null;
    }

    /// <summary>The text of a drawing in the colours of a set.</summary>
    internal string Read(string file, string colorSet)
    {
        IReadOnlyDictionary<string, string>? dye;
        lock (gate) dyes.TryGetValue(colorSet, out dye);

        string text = File.ReadAllText(Path.Combine(folder, file + ".svg"));
        if (text.Contains('{'))
            foreach ((string key, string color) in sets[colorSet.Length == 0 || dye != null ? "none" : colorSet])
                text = text.Replace("{" + key + "}", color, StringComparison.Ordinal);
        return dye == null ? text : Color().Replace(text, match => dye.GetValueOrDefault(match.Value, match.Value));
    }

    /// <summary>Lets a drawing have its shapes until enough others were read.</summary>
    internal void KeepForNow(ArtFile file)
    {
        lock (gate)
        {
            readLately[oldest]?.ForgetShapes();
            readLately[oldest] = file;
            oldest = (oldest + 1) % KeptShapes;
        }
    }

    [GeneratedRegex("#[0-9A-F]{6}")]
    private static partial Regex Color();
}
