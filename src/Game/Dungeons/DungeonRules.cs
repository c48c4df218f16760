using HammerHatch.Battle;

namespace HammerHatch.Dungeons;

/// <summary>What a dungeon holds at a level: the strength of its enemies, and its rewards.</summary>
public static class DungeonRules
{
    /// <summary>Rewards at a level. What is wrong with a rule only costs that rule.</summary>
    /// <param name="items">The items that exist.</param>
    /// <param name="isConfigValid">Whether every rule gives something.</param>
    public static List<RewardArgs> BuildRewards(DungeonData? dungeon, int level, IReadOnlyDictionary<string, ItemData>? items, out bool isConfigValid)
    {
        List<RewardArgs> rewards = [];
        isConfigValid = dungeon?.rewardRules is { Count: > 0 };
        foreach (DungeonRewardRule? rule in dungeon?.rewardRules ?? [])
        {
            int amount = string.IsNullOrEmpty(rule?.itemName) ? 0 : rule.Evaluate(level);
            if (amount > 0 && items?.GetValueOrDefault(rule!.itemName) is { } item)
            {
                rewards.Add(new RewardArgs(item.itemName, amount, item.rarity));
                continue;
            }
            isConfigValid = false;
            if (amount > 0) GLog.LogError("=== DungeonSystem: 奖励物品不存在 dungeon=" + dungeon!.dungeonName + ", item=" + rule!.itemName + " ===");
        }
        return rewards;
    }

    /// <summary>How strong the enemies of a battle are.</summary>
    /// <param name="difficulty">The dungeon's level.</param>
    public static BattleEncounterProgressionSnapshot BuildProgression(DungeonData dungeon, LevelData level, int difficulty) => new()
    {
        progressionLevel = difficulty,
        enemyUnitLevel = DungeonData.ResolveBaseEnemyUnitLevel(level),
        enemyHealthMultiplier = dungeon.EvaluateEnemyHealthMultiplier(difficulty),
        enemyDamageMultiplier = dungeon.EvaluateEnemyDamageMultiplier(difficulty),
    };

    /// <summary>The level that a sweep pays: the last that was won; 0 where none was.</summary>
    public static int SweptLevel(int level) => Math.Max(0, level - 1);
}
