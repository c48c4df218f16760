/*
 * Reads the source of the table rules as plain text, picks out the string literals with Chinese
 * characters and demands that FaultsInEnglish.Beside has English words for each. A second test
 * pins the exact wording for one message, and the empty answer for a message that is English
 * already.
 */
using System.Text.RegularExpressions;
using HammerHatch.Workbench.Check;

namespace HammerHatch.Game.Tests.Workbench;

public sealed partial class FaultsInEnglishTests
{
    /// <summary>Whoever adds a fault to these rules, or changes its words, finds here that the authors of tables would not understand it.</summary>
    [Theory]
    [InlineData("Gear/Data/BattleGearDataRules.cs")]
    [InlineData("Stats/AffixRollSettings.cs")]
    [InlineData("Pets/Data/EggData.cs")]
    [InlineData("Pets/Data/GrowPetConfigRules.cs")]
    [InlineData("Pets/Data/PetSkillDataRules.cs")]
    [InlineData("Mounts/Data/BattleMountData.cs")]
    [InlineData("Mounts/Data/BattleMountDataCollection.cs")]
    [InlineData("Battle/Flow/Waves/WaveRules.cs")]
    [InlineData("Battle/Levels/CampaignSchedule.cs")]
    [InlineData("Battle/Levels/EncounterResolver.cs")]
    [InlineData("Battle/Levels/LevelDataValidation.cs")]
    public void EveryFaultOfATableIsToldInEnglishToo(string file)
    {
        string code = File.ReadAllText(Path.Combine(Repository.Root, "src/Game", file));
        // Each hole of an interpolated string becomes 7, as a finished message would have a value
        // there: "敌人 {id}" is tested as "敌人 7".
        string[] texts = [.. Texts().Matches(code).Select(match => Holes().Replace(match.Groups[1].Value, "7")).Where(text => text.Any(letter => letter is >= '\u3400' and <= '\u9fff'))];
        // Assert.All passes on an empty list, so a file whose messages have moved elsewhere must
        // fail here.
        Assert.NotEmpty(texts);
        // Half sentences, put together where they are used: "预生成敌人 " + number.
        Assert.All(texts, text => Assert.True(FaultsInEnglish.Beside(text.EndsWith(' ') || text.EndsWith('=') ? text + "7 " : text).Length > 0, text));
    }

    [Fact]
    public void NamesAndNumbersStayWhereTheyBelong()
    {
        // The rarities are carried over into the English words, but the row name 'stick' is not
        // repeated.
        Assert.Equal(" (rarities must follow one another: Common cannot be followed by Rare)", FaultsInEnglish.Beside("'stick' 稀有度必须连续：Common 后不能直接配置 Rare。"));
        Assert.Equal("", FaultsInEnglish.Beside("'stick' has no icon"));
    }

    [GeneratedRegex("\"([^\"\n]*)\"")]
    private static partial Regex Texts();

    /// <summary>
    /// A hole ends at the first closing brace, so a format such as {rate:P0} goes with it.
    /// </summary>
    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Holes();
}
