/*
 * Runs four content checks over a small content tree in a temporary folder. The constructor writes
 * a sound tree, a test then replaces or adds one file, and Find runs the checks on what lies on
 * disk. Since the tree starts without a fault, a test can demand exactly one problem and know that
 * its own file caused it.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Workbench;

/// <summary>Each check passes a sound content folder, and names file and line of a fault.</summary>
public sealed class ContentCheckTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so a file spoiled in one case is not seen by the
    /// next.
    /// </summary>
    private readonly ContentFolder content = new(Directory.CreateTempSubdirectory("check-").FullName);

    public ContentCheckTests()
    {
        Write("art/hero/hero.svg", "<svg viewBox=\"0 0 9 9\"><g id=\"a\"><path d=\"M0 0\" fill=\"{main}\"/></g></svg>");
        Write("art/land/a/sky.svg", "<svg viewBox=\"0 0 9 9\"/>");
        // The same drawing name in two folders under art/land has to pass, whereas the hero.svg
        // that a later case adds under art/ui is a fault.
        Write("art/land/b/sky.svg", "<svg viewBox=\"0 0 9 9\"/>");
        Write("anim/hero.json", "{}");
        // Each language gets the same texts, so keys and placeholders agree. The unclosed brace in
        // "x {y" has to pass too.
        foreach (string language in Enum.GetNames<LanguageType>())
        {
            Write($"text/{language}/a.json", "{\n  \"a\": \"{0} of {1}\"\n}");
            Write($"text/{language}/b.json", "{\n  \"b\": \"{1}%\",\n  \"c\": \"x {y\"\n}");
        }
    }

    public void Dispose() => Directory.Delete(content.Root, true);

    private void Write(string name, string text)
    {
        string path = content.PathOf(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    private List<DataProblem> Find() =>
    [
        .. new IContentCheck[] { new JsonFilesParse(), new DrawingsFollowTheRules(), new DrawingsHaveTheirOwnNames(), new LanguagesMatchEnglish() }
            .SelectMany(check => check.Find(content)),
    ];

    [Fact]
    public void Sound_content_has_no_faults() => Assert.Empty(Find());

    [Theory]
    [InlineData("anim/hero.json", "{\n\"a\": 1,\n}", 3)]
    [InlineData("art/hero/hero.svg", "<svg viewBox=\"0 0 9 9\">\n<g><text>a</text></g></svg>", 2)]
    [InlineData("art/hero/hero.svg", "<svg viewBox=\"0 0 9 9\">\n<path style=\"fill:red\" d=\"M0 0\"/></svg>", 2)]
    [InlineData("art/hero/hero.svg", "<svg viewBox=\"0 0 9 9\">\n\n<g></svg>", 3)]
    [InlineData("art/ui/hero.svg", "<svg viewBox=\"0 0 9 9\"/>", 1)]
    [InlineData("text/de/a.json", "{\n  \"a\": \"{0} von {2}\"\n}", 2)]
    [InlineData("text/de/a.json", "{\n  \"a\": \"{0} von {1\"\n}", 2)]
    [InlineData("text/de/a.json", "{\n  \"a\": \" \"\n}", 2)]
    [InlineData("text/de/c.json", "{\n\n  \"a\": \"{0} von {1}\"\n}", 3)]
    [InlineData("text/de/c.json", "{\n  \"only_here\": \"a\"\n}", 2)]
    [InlineData("text/th/b.json", "{\n  \"b\": \"{1}%\",\n  \"c\": \"สัญญาณช้าอยู่ที่ไหนสักแห่ง\"\n}", 3)]
    public void A_fault_is_told_with_its_place(string file, string text, int line)
    {
        Write(file, text);
        DataProblem problem = Assert.Single(Find());
        Assert.Equal((file, line), (problem.File, problem.Line));
    }

    [Fact]
    public void A_missing_text_is_told_where_English_has_it()
    {
        Write("text/de/b.json", "{\n  \"b\": \"{1}%\"\n}");
        DataProblem problem = Assert.Single(Find());
        Assert.Equal(("text/en/b.json", 3), (problem.File, problem.Line));
        Assert.Contains("'de'", problem.Text, StringComparison.Ordinal);
    }
}
