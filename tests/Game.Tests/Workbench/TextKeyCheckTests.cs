/*
 * Tests TextKeysExist on one English text file and one table in a temporary folder. A key in a
 * table must have a text, and some texts must come with a partner.
 */
using HammerHatch.Engine.Content;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Workbench;

public sealed class TextKeyCheckTests : IDisposable
{
    private readonly ContentFolder content = new(Directory.CreateTempSubdirectory("keys-").FullName);

    public void Dispose() => Directory.Delete(content.Root, true);

    [Fact]
    public void Keys_that_lead_nowhere_are_told_with_their_place()
    {
        Write("text/en/a.json", "{\n  \"spell:1.name\": \"a\",\n  \"spell:1.description\": \"a\",\n  \"spell:2.name\": \"b\",\n  \"shop/ui/full\": \"c\"\n}");
        // "row/a" and "ui/full" look much like "shop/ui/empty", but only the last one is told as a
        // missing key.
        Write("tables/a.json", "{ \"Row\": [\n  { \"Name\": \"row/a\", \"key\": \"spell:1.name\", \"icon\": \"ui/full\" },\n  { \"key\": \"spell:3.name\",\n    \"other\": \"shop/ui/empty\" }\n] }");

        var problems = new TextKeysExist().Find(content).ToList();
        // Problems without a line are left out here; the keys that the program itself asks for are
        // looked for below.
        Assert.Equal([("tables/a.json", 3), ("tables/a.json", 4), ("text/en/a.json", 4)], problems.Where(problem => problem.Line > 0).Select(problem => (problem.File, problem.Line)));
        // The program's own wishes: nothing here fulfils them.
        Assert.Contains(problems, problem => problem.Text.Contains("'timer:seconds'", StringComparison.Ordinal));
    }

    [Fact]
    public void A_field_for_a_key_holds_nothing_else()
    {
        Write("text/en/a.json", "{ \"story:1\": \"a\" }");
        // "story.1" has a dot where a key has its colon. It is told all the same, because the
        // field dialogKey may hold nothing but a key.
        Write("tables/a.json", "{ \"PlotData\": [\n  { \"Name\": \"a\", \"listLine\": [{ \"dialogKey\": \"story:1\" }] },\n  { \"Name\": \"b\", \"listLine\": [{ \"dialogKey\": \"story.1\" }] }\n] }");
        Assert.Equal(3, Assert.Single(new TextKeysExist().Find(content), problem => problem.File == "tables/a.json").Line);
    }

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(content.PathOf(name))!);
        File.WriteAllText(content.PathOf(name), text);
    }
}
