namespace HammerHatch.Engine.Content;

/// <summary>
/// The folder "content" with everything that the game reads: "art", "anim", "sounds", "music", "text", "tables", "config". A
/// published game has it beside the program; a program that runs from the repository reads the repository's, so that a changed file
/// needs no build.
/// </summary>
public sealed class ContentFolder(string root)
{
    /// <summary>Full path of the folder.</summary>
    public string Root { get; } = Path.GetFullPath(root);

    /// <summary>The folder beside the running program, or in the nearest folder above it.</summary>
    /// <exception cref="DirectoryNotFoundException">There is none.</exception>
    public static ContentFolder Find() => FindFrom(AppContext.BaseDirectory);

    /// <inheritdoc cref="Find"/>
    public static ContentFolder FindFrom(string start)
    {
        for (DirectoryInfo? at = new(start); at != null; at = at.Parent)
        {
            string folder = Path.Combine(at.FullName, "content");
            // "art" tells it from other folders of that name on the way up.
            if (Directory.Exists(Path.Combine(folder, "art"))) return new ContentFolder(folder);
        }
        throw new DirectoryNotFoundException($"There is no folder 'content' with the game's files in '{start}' or above it.");
    }

    /// <summary>Full path of a subject, such as "art" or "text/en".</summary>
    public string PathOf(string subject) => Path.Combine(Root, subject);

    /// <summary>All files of a subject and its folders in the order of their names; none if the subject is missing.</summary>
    /// <param name="subject">"art", "text/en"; empty for everything.</param>
    /// <param name="extension">With its dot: ".json".</param>
    public IReadOnlyList<ContentFile> Files(string subject, string extension)
    {
        string folder = PathOf(subject);
        if (!Directory.Exists(folder)) return [];
        return
        [
            .. Directory.EnumerateFiles(folder, "*" + extension, SearchOption.AllDirectories)
                .Select(path => new ContentFile(Path.GetRelativePath(Root, path).Replace('\\', '/'), path))
                .OrderBy(file => file.Name, StringComparer.Ordinal),
        ];
    }
}

/// <summary>A file of the content folder.</summary>
/// <param name="Name">Where it lies in the folder, with forward slashes: "art/hero/hero.svg".</param>
/// <param name="Path">Where it lies on this machine.</param>
public sealed record ContentFile(string Name, string Path)
{
    /// <summary>The name alone, without folders and extension: "hero".</summary>
    public string Title => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string ReadText() => File.ReadAllText(Path);

    public byte[] ReadBytes() => File.ReadAllBytes(Path);
}
