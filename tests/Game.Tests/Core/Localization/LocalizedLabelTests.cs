/*
 * Follows labels and their UILocalizationHandler through switches of language, hiding and changes
 * of font. The constructor starts the game in English; each test then puts labels on its page and
 * reads what they show. The rule behind most checks is that the last write wins, whether it came
 * through the handler or straight to Label.Text. Japanese has no "cost", so that pattern comes
 * from English while its argument is still translated.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Core;

public sealed class LocalizedLabelTests : IDisposable
{
    private readonly LanguageGame game = new();

    public LocalizedLabelTests()
    {
        game.AddPack("en", ("title", "Forge"), ("cost", "{0} {1}"), ("coins", "coins"));
        game.AddPack("ja", ("title", "鍛冶"), ("coins", "コイン"));
        game.Start();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ALabelShowsWhatWasSetLastInEveryLanguage()
    {
        var (label, handler) = game.AddLabel("title");
        Assert.Equal("Forge", label.Text);

        UILocalizationArgument[] arguments = [UILocalizationArgument.Raw("12"), UILocalizationArgument.Localized("coins")];
        handler.SetLocalizedText("cost", arguments);
        // The handler may not depend on the caller's array: it formats again at the switch below
        // and must still find 12, not 13.
        arguments[0] = UILocalizationArgument.Raw("13");
        Assert.Equal("12 coins", label.Text);
        game.Switch(LanguageType.ja);
        Assert.Equal("12 コイン", label.Text);

        handler.SetDynamicText("Marl");
        game.Switch(LanguageType.en);
        Assert.Equal("Marl", label.Text);
        handler.SetLocalizationKey("title");
        Assert.Equal("Forge", label.Text);
        // A key that is not found leaves the last good text standing, whereas the empty key
        // further down clears the label.
        handler.SetLocalizationKey("no such key");
        Assert.Equal("Forge", label.Text);

        handler.SetLocalizationKey("");
        Assert.Equal("", label.Text);
        label.Text = "from code";
        game.Switch(LanguageType.ja);
        Assert.Equal("from code", label.Text);

        // Written over a key, it is what was set last too.
        handler.SetLocalizedText("coins");
        label.Text = "12";
        game.Switch(LanguageType.en);
        Assert.Equal("12", label.Text);
        // Showing a label again is a moment when its handler catches up, so the replaced key
        // "coins" must not come back here either.
        label.Text = "13";
        (label.Object.Active, label.Object.Active) = (false, true);
        Assert.Equal("13", label.Text);
        handler.SetLocalizedText("coins");
        Assert.Equal("coins", label.Text);
    }

    [Fact]
    public void AHiddenLabelCatchesUpWhenItIsShown()
    {
        var (label, handler) = game.AddLabel("title");
        handler.Object.Active = false;
        game.Switch(LanguageType.ja);
        // A switch passes an inactive label by; the new text arrives on activation.
        Assert.Equal("Forge", label.Text);
        handler.Object.Active = true;
        Assert.Equal("鍛冶", label.Text);
    }

    [Fact]
    public void TheTemplatesOutlineSurvivesEveryFont()
    {
        var (plain, _) = game.AddLabel("title");
        var (outlined, _) = game.AddLabel("title", outline: 4);
        game.Switch(LanguageType.ja);
        Assert.Equal((0f, "font_zh", "ja"), (plain.OutlineWidth, plain.Font, plain.Language));
        // The width may be adapted to the font, hence a range. Back in English it must be exactly
        // 4, so the template's width has to be kept apart from the adapted one.
        Assert.InRange(outlined.OutlineWidth, 2, 4);
        game.Switch(LanguageType.en);
        Assert.Equal((4f, "font_en"), (outlined.OutlineWidth, outlined.Font));
    }

    [Fact]
    public void AForeignNameTakesTheFontOfTheNewestRequest()
    {
        var (label, _) = game.AddLabel("");
        var font = new LabelFont(label);
        game.Hold("font_th");
        // Thai is asked for first but arrives last, and must be dropped then. Korean shares the zh
        // font group, which is why font_zh is expected.
        Task slow = font.UseLanguageAsync("th");
        game.Complete(font.UseLanguageAsync("ko"));
        game.Release("font_th");
        game.Complete(slow);
        Assert.Equal(("font_zh", "ko"), (label.Font, label.Language));
    }
}
