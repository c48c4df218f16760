/*
 * Tests each dungeon row for its level, its key and its rewards, then each door of
 * RushSystem.Doors for a matching row and a feature. The second loop starts from the program's
 * list, so it finds doors that no row serves, which the first cannot see.
 */
using HammerHatch.Battle;
using HammerHatch.Dungeons;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Guide;
using HammerHatch.Stats;

namespace HammerHatch.Workbench.Check;

/// <summary>Every door of the street leads to a fight, costs a key that days bring, and pays at every level; one that does not cannot be swept.</summary>
public sealed class ErrandsAreWhole : IContentCheck
{
    /// <summary>Further than anybody gets in years.</summary>
    private const int LastLevel = 500;

    public IEnumerable<DataProblem> Find(ContentFolder content)
    {
        DataSet tables = CheckedGame.Of(content).Tables;
        Dictionary<string, ItemData> items = tables.Rows<ItemData>().ToDictionary(static item => item.itemName, StringComparer.Ordinal);
        foreach (DungeonData dungeon in tables.Rows<DungeonData>())
        {
            if (tables.Find<LevelData>(dungeon.levelName) is not { levelType: LevelType.Dungeon }) yield return dungeon.Problem($"names '{dungeon.levelName}', which is no dungeon's level");
            // An unknown item and one with a daily target of 0 fail alike.
            if (items.GetValueOrDefault(dungeon.costItemName) is not { ResolvedDailyTopUpTarget: > 0 }) yield return dungeon.Problem($"costs '{dungeon.costItemName}', of which days bring none");
            // Stops at the first bad level: a reward that fails from 40 to 500 gives one fault,
            // not 461.
            for (int level = 1; level <= LastLevel; level++)
            {
                DungeonRules.BuildRewards(dungeon, level, items, out bool isConfigValid);
                if (isConfigValid) continue;
                yield return dungeon.Problem($"has a reward that gives nothing at level {level}");
                break;
            }
        }
        foreach (DungeonDoor door in RushSystem.Doors)
        {
            // A missing row gives null, which differs from the door's key, so one test covers both
            // cases.
            if (tables.Find<DungeonData>(door.FeatureName)?.costItemName != door.KeyItemName) yield return new DataProblem("tables/errands", 0, $"'{door.FeatureName}' has no row whose key is '{door.KeyItemName}'");
            if (tables.Find<FeatureData>(door.FeatureName) == null) yield return new DataProblem("tables/home/features.json", 0, $"has no feature '{door.FeatureName}'");
        }
    }
}
