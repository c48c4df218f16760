/*
 * Builds small folder trees on disk and checks how ContentFolder finds its root and lists files.
 * Each test gets its own temporary folder, which Dispose deletes with all it holds.
 */
using HammerHatch.Engine.Content;

namespace HammerHatch.Engine.Tests.Content;

public sealed class ContentFolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("content-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void The_nearest_content_folder_with_drawings_is_found()
    {
        string game = Directory.CreateDirectory(Path.Combine(folder, "content", "art")).FullName;
        string program = Directory.CreateDirectory(Path.Combine(folder, "src", "bin")).FullName;
        // This one is nearer to the program but holds no art folder, so the search must pass it
        // and go on upwards.
        Directory.CreateDirectory(Path.Combine(folder, "src", "content"));

        Assert.Equal(Path.GetDirectoryName(game), ContentFolder.FindFrom(program).Root);

        // Now the program's own folder qualifies, and being nearer it wins over the one further
        // up.
        Directory.CreateDirectory(Path.Combine(program, "content", "art"));
        Assert.Equal(Path.Combine(program, "content"), ContentFolder.FindFrom(program).Root);
    }

    [Fact]
    public void Files_come_in_the_order_of_their_names_with_forward_slashes()
    {
        // Written out of order on purpose. In the expected list a/z comes before a_1 because a
        // slash has a lower character code than an underscore.
        foreach (string name in new[] { "text/en/b.json", "text/en/a_1.json", "text/en/a/z.json", "text/en/a.txt", "text/de/a.json" })
        {
            string path = Path.Combine(folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, name);
        }
        var content = new ContentFolder(folder);

        Assert.Equal(["text/en/a/z.json", "text/en/a_1.json", "text/en/b.json"], content.Files("text/en", ".json").Select(file => file.Name));
        Assert.Equal("text/en/b.json", content.Files("text/en", ".json")[^1].ReadText());
        // A folder that doesn't exist gives an empty list, not an exception.
        Assert.Empty(content.Files("tables", ".json"));
    }
}
