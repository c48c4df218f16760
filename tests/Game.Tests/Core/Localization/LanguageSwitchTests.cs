/*
 * Follows a change of language from the request to the texts, the font and the stored preference.
 * The packs differ in content: just English has the key "only", so a gap in another language can
 * be seen. xUnit builds the class anew for each test case, so each gets its own LanguageGame and
 * disposes it. A switch needs the FontManager that Start creates, which is why tests that expect a
 * switch to succeed call Start first. Broken and Hold work on single addresses, so one asset can
 * fail or lag while the others load.
 */
namespace HammerHatch.Game.Tests.Core;

public sealed class LanguageSwitchTests : IDisposable
{
    private readonly LanguageGame game = new();

    public LanguageSwitchTests()
    {
        game.AddPack("en", ("hello", "Hello"), ("only", "English"));
        game.AddPack("de", ("hello", "Hallo"));
        game.AddPack("ja", ("hello", "こんにちは"));
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Chinese is told apart by script or region: Hans gives zhs, Hong Kong gives zht, and a bare
    /// zh gives zht too. The empty name is the invariant culture and ends in English, as Polish
    /// does.
    /// </summary>
    [Theory]
    [InlineData("de-AT", "de")]
    [InlineData("zh-Hans-CN", "zhs")]
    [InlineData("zh-HK", "zht")]
    [InlineData("zh", "zht")]
    [InlineData("pl-PL", "en")]
    [InlineData("", "en")]
    public void TheFirstStartTakesTheDevicesLanguage(string culture, string expected)
    {
        Preferences.DeleteKey(LocalizationControl.LanguagePreferenceKey);
        Device.Language = Device.LanguageOf(new System.Globalization.CultureInfo(culture));
        LocalizationControl.InitializeRuntimeLocalization();
        Assert.Equal(expected, LocalizationControl.GetActiveLanguageCode());

        // The first result has to stick: a device that turns Korean later changes nothing, even in
        // the rows where English was merely the way out.
        Device.Language = DeviceLanguage.Korean;
        LocalizationControl.InitializeRuntimeLocalization();
        Assert.Equal(expected, LocalizationControl.GetActiveLanguageCode());
    }

    [Fact]
    public void OnlyThePlayersChoiceIsRemembered()
    {
        // A value that neither switch below asks for shows who writes: the runtime override must
        // leave zht alone, while ApplyUserLanguage replaces it.
        Preferences.SetString(LocalizationControl.LanguagePreferenceKey, "zht");
        game.Start();
        Assert.True(game.Switch(LanguageType.ja));
        Assert.Equal("zht", Preferences.GetString(LocalizationControl.LanguagePreferenceKey));

        Assert.True(game.Complete(LocalizationControl.ApplyUserLanguage(LanguageType.de)));
        Assert.Equal("de", Preferences.GetString(LocalizationControl.LanguagePreferenceKey));
        // By the time the task is complete the choice must be in the file as well, not just in
        // memory.
        Assert.Contains("\"de\"", File.ReadAllText(DataFolder.File(Preferences.FileName)));
        Assert.Equal("Hallo", LocalizationResolver.GetLocalization("hello"));
        Assert.Equal("English", LocalizationResolver.GetLocalization("only"));
    }

    /// <summary>
    /// Each row breaks another stage of loading. The last takes English away together with
    /// Japanese, because English entries fill the gaps of other packs.
    /// </summary>
    [Theory]
    [InlineData("font_zh")]
    [InlineData("font_zh_content")]
    [InlineData("font_zh_material_outline50")]
    [InlineData("localization_runtime_en", "localization_runtime_ja")]
    public void ALanguageThatCannotBeLoadedLeavesTheOldOneWhole(params string[] broken)
    {
        FontManager fonts = game.Start(LanguageType.de);
        int changes = 0;
        LocalizationControl.LanguageChanged += () => changes++;
        game.Broken.UnionWith(broken);

        Assert.False(game.Complete(LocalizationControl.ApplyUserLanguage(LanguageType.ja)));
        Assert.Equal(0, changes);
        Assert.Equal("de", LocalizationControl.GetActiveLanguageCode());
        Assert.Equal("Hallo", LocalizationResolver.GetLocalization("hello"));
        Assert.Equal("font_en", fonts.font!.Name);
        Assert.NotEqual("ja", Preferences.GetString(LocalizationControl.LanguagePreferenceKey));
        Assert.Contains("=== LocalizationControl: 加载语言失败：ja ===", game.TakeLog());

        // The same switch succeeds once the assets are back, so a failure may leave nothing behind
        // that blocks the next try.
        game.Broken.Clear();
        Assert.True(game.Switch(LanguageType.ja));
        Assert.Equal("font_zh", fonts.font.Name);
    }

    [Theory]
    [InlineData("localization_runtime_ja")]
    [InlineData("font_zh_material_none")]
    public void TheNewestWishWinsHoweverSlowTheOthersAre(string slow)
    {
        FontManager fonts = game.Start();
        var (label, _) = game.AddLabel("hello");
        game.Hold(slow);
        Task<bool> first = LocalizationControl.ApplyUserLanguage(LanguageType.ja);
        game.Frames(3);
        Assert.False(first.IsCompleted);
        // The old texts answer until the whole switch is through, also in the row where a font
        // material is held and not the pack.
        Assert.Equal("Hello", LocalizationResolver.GetLocalization("hello"));

        Assert.True(game.Complete(LocalizationControl.ApplyUserLanguage(LanguageType.de)));
        // Releasing the asset lets the overtaken request run to its end. It must then report false
        // and touch neither label, font nor preference.
        game.Release(slow);
        Assert.False(game.Complete(first));
        Assert.Equal(("Hallo", "font_en", "de"), (label.Text, fonts.font!.Name, label.Language));
        Assert.Equal("de", Preferences.GetString(LocalizationControl.LanguagePreferenceKey));
    }

    [Fact]
    public void WithoutAFontServiceNothingIsSwitched()
    {
        Assert.False(game.Switch(LanguageType.de));
        Assert.Equal("=== LocalizationControl: FontManager 尚未初始化 ===", Assert.Single(game.TakeLog()));
    }
}
