/*
 * Checks the two components that write an attribute into labels: the affix row with its signed
 * bonus, and the attribute row with its preview of the next level. The constructor loads two small
 * language packs, starts the game and puts a page into the active scene; the tests then hang
 * labels and rows on that page and read the texts back.
 */
using HammerHatch.Game.Tests.Core;
using HammerHatch.Stats;

namespace HammerHatch.Game.Tests.Stats;

public sealed class AttributeSlotTests : IDisposable
{
    private readonly LanguageGame game = new();
    private readonly SceneObject page = SceneObject.Ui("page");

    public AttributeSlotTests()
    {
        game.AddPack("en", ("crit", "Crit chance"), ("seconds", "{0} s"));
        game.AddPack("de", ("crit", "Krit. Chance"));
        game.Start();
        Scenes.Active.Add(page);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_bonus_reads_in_the_players_language_and_hides_without_data()
    {
        Label text = page.AddChild("row").AddChild("text").Add(new Label());
        // The row is handed no label, so it has to find the one below its own object.
        var row = text.Object.Parent!.Add(new AttributeSlotAffix());
        row.SetData(new AttributeData { Name = "attribute_crit_rate", attributeType = AttributeType.CritRate, displayName = "crit", isPercentValue = true }, 0.06f);
        Assert.Equal("+6%  Crit chance", text.Text);
        Assert.True(game.Switch(LanguageType.de));
        // SetData is not called again: the row rewrites its text when the language changes.
        Assert.Equal("+6%  Krit. Chance", text.Text);
        row.SetData(null, 1);
        // Without data the text is emptied and the whole object switched off, and the next SetData
        // has to switch it on again.
        Assert.Equal(("", false), (text.Text, row.Object.Active));
        // With no display name the asset name is shown, and without the percent flag 3 stays 3.
        row.SetData(new AttributeData { Name = "nameless" }, 3);
        Assert.Equal(("+3  nameless", true), (text.Text, row.Object.Active));
    }

    [Fact]
    public void A_row_shows_the_gain_of_the_next_level_and_takes_it_back()
    {
        Label value = page.AddChild("value").Add(new Label()), title = page.AddChild("title").Add(new Label());
        SceneObject arrow = page.AddChild("arrow");
        var row = page.Add(new AttributeSlot { textAttributeValue = value, textAttributeTitle = title, objNextLevelAttributeBoost = arrow });
        row.Init(new AttributeData { displayName = "crit", useDynamicValueFormat = true, dynamicValueKey = "seconds" }, 2);
        Assert.Equal(("2 s", "Crit chance", false), (value.Text, title.Text, arrow.Active));
        row.DisplayNextLevelAttributeBoost(3);
        // The gain is appended as a bare number, outside the "{0} s" format.
        Assert.Equal(("2 s + 3", true), (value.Text, arrow.Active));
        row.HideNextLevelAttributeBoost();
        Assert.Equal(("2 s", false), (value.Text, arrow.Active));
    }
}
