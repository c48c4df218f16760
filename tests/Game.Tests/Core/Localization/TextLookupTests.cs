namespace HammerHatch.Game.Tests.Core;

public sealed class TextLookupTests : IDisposable
{
    private readonly LanguageGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TextsTakeParametersAndAFaultIsToldOnce()
    {
        game.AddPack("en", ("level", "Level {0}"), ("second", "{1}"), ("dynamic:stage_x", "Stage {0}"), ("dynamic:chapter_progress_x_y", "{0}/{1}"), ("empty", ""));
        Assert.Equal("", LocalizationResolver.GetLocalization("level"));
        // The second lookup before loading gives the same empty text but adds no second line to
        // the log.
        Assert.Equal("", LocalizationResolver.GetLocalization("level"));
        Assert.StartsWith("=== LocalizationResolver: 本地化尚未完成异步初始化", Assert.Single(game.TakeLog()));

        game.Start();
        Assert.Equal("Level 5", LocalizationResolver.GetLocalization("level", ["5"]));
        // Without arguments nothing is formatted, so the braces stay.
        Assert.Equal("Level {0}", LocalizationResolver.GetLocalization("level"));
        Assert.Equal("Stage 3-7", LocalizationResolver.GetDynamicStageText(3, 7));
        Assert.Equal("2/10", LocalizationResolver.GetDynamicChapterProgressText(2, 10));
        // An empty entry counts as found and is not logged, unlike a missing key.
        Assert.Equal("", LocalizationResolver.GetLocalization("empty", ["5"]));
        Assert.Empty(game.TakeLog());

        // "{1}" wants a second argument and gets just one, so formatting fails and the raw text
        // comes back.
        Assert.Equal("{1}", LocalizationResolver.GetLocalization("second", ["5"]));
        Assert.StartsWith("=== UI Localization: 格式化失败，key: second, 错误: ", Assert.Single(game.TakeLog()));
        // Keys are case-sensitive: "level" exists, "Level" does not.
        Assert.Equal("", LocalizationResolver.GetLocalization("Level"));
        Assert.Equal("=== LocalizationUtility: 找不到 key : Level 请检查本地化资源 ===", Assert.Single(game.TakeLog()));
    }

    /// <summary>
    /// The first row is accepted: "DE " matches de without regard to case and outer spaces, and the
    /// null entry is no fault. The other packs are refused whole, so "both" comes from English. In
    /// the last row the parser words the message, so just the heading is compared.
    /// </summary>
    [Theory]
    [InlineData("""{"locale":"DE ","entries":{"both":"beide","null":null}}""", "beide", null)]
    [InlineData("""{"locale":"fr","entries":{"both":"deux"}}""", "both", "locale 不匹配，期望 de，实际 fr")]
    [InlineData("""{"locale":"de"}""", "both", "entries 为空")]
    [InlineData("null", "both", "entries 为空")]
    [InlineData("{\"locale\":", "both", "")]
    public void EnglishStandsInForWhatAPackLacks(string german, string both, string? fault)
    {
        game.AddPack("en", ("both", "both"), ("english", "English"));
        game.Packs["de"] = german;
        game.Start(LanguageType.de);
        Assert.Equal(both, LocalizationResolver.GetLocalization("both"));
        Assert.Equal("English", LocalizationResolver.GetLocalization("english"));
        string[] log = game.TakeLog();
        if (fault == null) Assert.Empty(log);
        else Assert.StartsWith("=== LocalizationRuntimeJsonLoader: 语言包 de 解析失败 ===\n" + fault, Assert.Single(log));
        // No pack may stay held after its texts are read, not even one that failed to parse.
        Assert.Equal(0, game.Runtime.Assets.Held.Count(address => address.StartsWith(LocalizationRuntimeJsonLoader.AddressPrefix)));
    }

    /// <summary>
    /// Case and outer spaces do not matter, and an underscore separates like a hyphen. A bare zh
    /// means zhs here, while a device set to zh starts the game in zht. The unknown zh-xx stays as
    /// it is and falls to the en group.
    /// </summary>
    [Theory]
    [InlineData(null, "en", "en")]
    [InlineData("ja", "ja", "zh")]
    [InlineData(" KO", "ko", "zh")]
    [InlineData("zh-TW", "zht", "zh")]
    [InlineData("zh_hans", "zhs", "zh")]
    [InlineData("zh", "zhs", "zh")]
    [InlineData("zh-xx", "zh-xx", "en")]
    [InlineData("th", "th", "th")]
    [InlineData("vi", "vi", "en")]
    public void ForeignCodesLeadToAFontGroup(string? code, string normal, string group)
    {
        Assert.Equal(normal, FontManager.NormalizeLanguageCode(code));
        Assert.Equal(group, FontManager.GetFontGroupByLanguageCode(code));
    }
}
