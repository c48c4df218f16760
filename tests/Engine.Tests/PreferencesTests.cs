/*
 * Tests that Preferences come back from the file after Save and that an unreadable file counts as
 * empty. Preferences and DataFolder.Path are static, so the tests share them, and each test points
 * the path at a temporary folder of its own. Forget switches the path away and back to make
 * Preferences drop what it holds in memory; without it the tests would only see values that had
 * never left memory.
 */
namespace HammerHatch.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;

    public PreferencesTests() => DataFolder.Path = Path.Combine(folder, "first");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Makes the next question read the file again.</summary>
    private void Forget()
    {
        DataFolder.Path = Path.Combine(folder, "other");
        // The answer doesn't matter. Asking while the path is another one makes Preferences let go
        // of the first folder's values.
        Preferences.HasKey("");
        DataFolder.Path = Path.Combine(folder, "first");
    }

    [Fact]
    public void What_was_saved_is_there_the_next_time()
    {
        Preferences.SetString("loc", "zhs");
        Preferences.SetInt("music", -1);
        Preferences.SetFloat("speed", 1.1f);
        Preferences.Save();
        // Set after Save and never written, so the -1 from the file must be back after Forget.
        Preferences.SetInt("music", 1);
        Forget();
        Assert.Equal(("zhs", -1, 1.1f), (Preferences.GetString("loc"), Preferences.GetInt("music"), Preferences.GetFloat("speed")));
        // "loc" holds a text, so asking for a number gives the fallback 7.
        Assert.Equal(7, Preferences.GetInt("loc", 7));
        Assert.Equal("en", Preferences.GetString("missing", "en"));
    }

    [Theory]
    [InlineData("{ \"loc\": ")]
    [InlineData("[]")]
    [InlineData("null")]
    public void A_damaged_file_is_a_fresh_start(string content)
    {
        File.WriteAllText(DataFolder.File(Preferences.FileName), content);
        Forget();
        Assert.False(Preferences.HasKey("loc"));
        // The damaged file must not get in the way of later saving either.
        Preferences.SetString("loc", "de");
        Preferences.Save();
        Forget();
        Assert.Equal("de", Preferences.GetString("loc"));
    }
}
