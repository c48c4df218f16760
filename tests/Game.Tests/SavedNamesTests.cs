using HammerHatch.Engine.Assets;
using HammerHatch.Shop;

namespace HammerHatch.Game.Tests;

/// <summary>
/// Saves refer to these rows by name. Each kind has a list of its names beside the tests: a name in it may never go, and a new
/// one is added to it when it lands. Kinds whose rows are still to come have an empty list.
/// </summary>
public sealed class SavedNamesTests
{
    [Fact]
    public void NoNameThatSavesReferToChanges()
    {
        DataSet set = GameTables.Read(Repository.Content);
        string[] lists = Directory.GetFiles(Path.Combine(Repository.Root, "tests", "Game.Tests", "SavedNames"), "*.txt");
        Assert.NotEmpty(lists);
        foreach (string list in lists)
        {
            string kind = Path.GetFileNameWithoutExtension(list);
            string[] known = File.ReadAllLines(list), present = [.. kind == "FundRewardNodeData" ? set.Rows<FundData>().SelectMany(fund => fund.rewardNodes!).Select(node => node!.nodeId) : set.All.Where(row => row.GetType().Name == kind).Select(row => row.Name)];
            Assert.True(known.Except(present).ToArray() is { Length: 0 }, $"Players lose their {kind}: {string.Join(", ", known.Except(present))}");
            Assert.True(present.Except(known).ToArray() is { Length: 0 }, $"New for SavedNames/{kind}.txt:\n{string.Join('\n', present.Except(known))}");
        }
    }
}
