/*
 * Runs the repository's real content through the localization, the fonts and the number forms, and
 * a damaged pack from a temporary folder through the loader. In each test a source is added to
 * Runtime.Assets first and ReloadAsync then draws the texts from it; lookups, LocalForm and labels
 * answer from what was loaded. A change to shipped texts can therefore break these tests without
 * any change to code.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Core;

public sealed class ShippedTextTests : TestGame
{
    [Fact]
    public void APageFollowsThroughAllLanguages()
    {
        GameAssetSources.AddTo(Runtime, Repository.Content);
        UiSystem.Text = new TextEngine(_ => { });
        FontManager fonts = Scenes.Create("fonts").Add<FontManager>();
        Assert.True(Complete(LocalizationResolver.ReloadAsync()));
        SceneObject page = SceneObject.Ui("page");
        page.Add<Canvas>();
        Label label = page.Add<Label>();
        page.Add(new UILocalizationHandler { localizationKey = "rarity:legendary" });
        // The page joins the scene when it is complete, so the handler has its key by the time it
        // comes up.
        Scenes.Active.Add(page);

        var seen = new HashSet<string>();
        // Going by the enum means that a language added there is tested at once and needs its
        // shipped texts and fonts to pass.
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            Assert.True(Complete(LocalizationControl.ApplyRuntimeLanguageOverride(language)), language.ToString());
            // One frame has to run before Picture shows the page in the new language.
            Runtime.Step(0.02f);
            Assert.Equal(FontManager.GetFontName(), fonts.font!.Name);
            Assert.True(Runtime.Picture.Count >= 2, language.ToString());
            seen.Add(label.Text);
        }
        // Spanish and Portuguese may share a word, but no language may be left in another's.
        Assert.True(seen.Count > 12, string.Join(' ', seen));
        // Missing keys, faulty packs and failed switches are logged, so an empty log rules them
        // out for the whole round.
        Assert.Empty(TakeLog());
    }

    /// <summary>No gem may get lost between a comma and a point.</summary>
    [Theory]
    [InlineData(LanguageType.en, "1,900 | 12.5% Dodge | Hammer (ranged) | 4/1h 0.83/s | Rare egg | Five rare make one epic")]
    [InlineData(LanguageType.de, "1_900 | 12.5% Dodge | Hammer (ranged) | 4/1 Std. 0.83/s | Seltenes Ei | Fünf seltene werden ein episches")]
    [InlineData(LanguageType.es, "1_900 | 12.5% Dodge | Hammer (ranged) | 4/1 h 0.83/s | Huevo raro | Cinco veces raro es épico")]
    [InlineData(LanguageType.ru, "1_900 | 12.5% Dodge | Hammer (ranged) | 4/1 ч 0.83/с | Редкое яйцо | Редкое × 5 = эпическое")]
    [InlineData(LanguageType.tr, "1_900 | %12.5 Dodge | Hammer (ranged) | 4/1 sa 0.83/sn | Nadir yumurta | Beş nadir bir destansı eder")]
    [InlineData(LanguageType.ja, "1,900 | Dodge 12.5% | Hammer（ranged） | 4/1時間 0.83/秒 | レアの卵 | レア5つでエピック1つ")]
    public void Each_language_writes_numbers_and_values_its_own_way(LanguageType language, string expected)
    {
        GameAssetSources.AddTo(Runtime, Repository.Content);
        // The override merely names the language; ReloadAsync brings its texts, so this order must
        // stay.
        LocalizationControl.SetRuntimeLanguageOverride(language);
        Assert.True(Complete(LocalizationResolver.ReloadAsync()));
        (string rare, string epic) = (LocalizationResolver.GetLocalization("rarity:rare"), LocalizationResolver.GetLocalization("rarity:epic"));
        // The underscore in the rows marks a no-break space, which would look like a plain one
        // there. Rate(4, 3600) means 4 in 3600 seconds and gives "4/1h" in English; Turkish puts
        // the percent sign first, Japanese puts the value after the name.
        Assert.Equal(expected.Replace('_', '\u00A0'), string.Join(" | ", LocalForm.Whole(1900), LocalForm.ValueAndName(LocalForm.Percent(12.5), "Dodge"),
            LocalForm.NameAndKind("Hammer", "ranged"), LocalForm.Rate(4, 3600) + " " + LocalForm.PerSecond(0.83),
            LocalForm.Sentence("pet:egg.title", rare), LocalForm.Sentence("gear:merge_outcome", rare, epic)));
    }

    [Fact]
    public void ADamagedFileCostsOnlyItsOwnTexts()
    {
        // LanguagePackSource expects one folder per language code and joins the JSON files in it
        // into a single pack.
        string folder = Directory.CreateTempSubdirectory("texts-").FullName;
        string english = Directory.CreateDirectory(Path.Combine(folder, "en")).FullName;
        // This JSON ends inside a string and cannot be parsed. The log must name the file once,
        // and b.json beside it must still deliver its text.
        File.WriteAllText(Path.Combine(english, "a.json"), """{ "broken": "te""");
        File.WriteAllText(Path.Combine(english, "b.json"), """{ "whole": "text" }""");
        Runtime.Assets.AddSource(new LanguagePackSource(folder));

        Assert.True(Complete(LocalizationResolver.ReloadAsync()));
        Assert.Contains("a.json", Assert.Single(TakeLog()));
        Assert.Equal("text", LocalizationResolver.GetLocalization("whole"));
        // A code that leads out of the folder must not be found as a pack.
        Assert.False(Catalog.Has<TextAsset>(LocalizationRuntimeJsonLoader.GetAddress("../en")));
        Directory.Delete(folder, recursive: true);
    }
}
