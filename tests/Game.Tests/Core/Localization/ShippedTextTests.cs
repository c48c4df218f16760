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
        Scenes.Active.Add(page);

        var seen = new HashSet<string>();
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            Assert.True(Complete(LocalizationControl.ApplyRuntimeLanguageOverride(language)), language.ToString());
            Runtime.Step(0.02f);
            Assert.Equal(FontManager.GetFontName(), fonts.font!.Name);
            Assert.True(Runtime.Picture.Count >= 2, language.ToString());
            seen.Add(label.Text);
        }
        // Spanish and Portuguese may share a word, but no language may be left in another's.
        Assert.True(seen.Count > 12, string.Join(' ', seen));
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void ADamagedFileCostsOnlyItsOwnTexts()
    {
        string folder = Directory.CreateTempSubdirectory("texts-").FullName;
        string english = Directory.CreateDirectory(Path.Combine(folder, "en")).FullName;
        File.WriteAllText(Path.Combine(english, "a.json"), """{ "broken": "te""");
        File.WriteAllText(Path.Combine(english, "b.json"), """{ "whole": "text" }""");
        Runtime.Assets.AddSource(new LanguagePackSource(folder));

        Assert.True(Complete(LocalizationResolver.ReloadAsync()));
        Assert.Contains("a.json", Assert.Single(TakeLog()));
        Assert.Equal("text", LocalizationResolver.GetLocalization("whole"));
        Assert.False(Catalog.Has<TextAsset>(LocalizationRuntimeJsonLoader.GetAddress("../en")));
        Directory.Delete(folder, recursive: true);
    }
}
