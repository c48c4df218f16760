/*
 * Builds the list of drops for a battle, pairing the index of an enemy with a reward. Create adds
 * experience first, then pet food, then hammers, which AddHammers holds within the day's quota.
 * Under fatigue Thin then cuts the finished list. The order of entries matters, because Thin
 * scores gear by its place in the list.
 */
using System.Globalization;
using HammerHatch.Battle;
using HammerHatch.Growth;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

/// <summary>Decides what the enemies of a battle leave. The same battle always gives the same plan.</summary>
public static class DropPlan
{
    /// <summary>Know-how, biscuits and hammers by the number of the enemy that leaves them, thinned out by the day's fatigue.</summary>
    public static List<(int SpawnIndex, BattleDropReward Reward)> Create(EnemyRank[] enemies, BattleRunContext? context, string sessionId, LevelData level)
    {
        List<(int, BattleDropReward)> plan = [];
        for (int i = 0; i < enemies.Length; i++) Add(plan, i, GrowSystem.ExperienceItemName, CampaignDropRule.GetCharacterExperience(enemies[i]));
        for (int i = 0; i < enemies.Length; i++) Add(plan, i, ItemConstant.MAT_PET_FOOD, CampaignDropRule.GetPetFood(enemies[i]));
        // The first recorded battle leaves no hammers; a battle without a context still rolls for
        // them.
        if (context?.isFirstRecordedBattle != true) AddHammers(plan, enemies, context, sessionId, level);
        return context?.campaignFatigue is { state: not CampaignFatigueState.Normal } fatigue ? Thin(plan, fatigue.state, sessionId) : plan;
    }

    /// <summary>The strong leave theirs first; what the day still allows then goes to the others.</summary>
    private static void AddHammers(List<(int, BattleDropReward)> plan, EnemyRank[] enemies, BattleRunContext? context, string sessionId, LevelData level)
    {
        // Without a quota the limit is the largest int, so the same loop serves both cases.
        int quota = context?.campaignHammerDropQuota?.Remaining ?? int.MaxValue, total = 0;
        if (quota <= 0) return;
        Random random = CampaignHammerDropService.CreateRollRandom(context?.campaignHammerDropQuota, context?.campaignFatigue, sessionId, level);
        foreach (bool isStrongPass in new[] { true, false })
        {
            // All passes draw from one generator, so changing the order of the enemies or of the
            // passes changes the amounts rolled.
            for (int i = 0; i < enemies.Length && total < quota; i++)
            {
                if ((enemies[i] != EnemyRank.Normal) != isStrongPass) continue;
                // Cuts the last roll to what is left: with a quota of 3 and 2 already given, a
                // roll of 2 becomes 1.
                int amount = Math.Min(CampaignHammerDropService.RollAmount(enemies[i], random), quota - total);
                Add(plan, i, ItemConstant.CURRENCY_HAMMER, amount);
                total += Math.Max(0, amount);
            }
        }
    }

    private static void Add(List<(int, BattleDropReward)> plan, int spawnIndex, string item, int amount)
    {
        // Nothing is entered for zero or less, which is why AddHammers counts such a roll as zero
        // too.
        if (amount <= 0) return;
        Rarity rarity = AllItem.dictData?.GetValueOrDefault(item)?.rarity ?? Rarity.Common;
        plan.Add((spawnIndex, BattleDropReward.FromItem(new RewardArgs(item, amount, rarity))!));
    }

    /// <summary>Tired heroes carry less home; hammers are counted by the day instead.</summary>
    private static List<(int, BattleDropReward)> Thin(List<(int SpawnIndex, BattleDropReward Reward)> plan, CampaignFatigueState state, string sessionId)
    {
        // Ordering by hash picks the gear as if by chance, yet equally for the same session and
        // list; the index settles ties.
        var gear = plan.Select((entry, index) => (entry.Reward, Index: index)).Where(entry => entry.Reward.IsGear)
            .OrderBy(entry => StableScore(sessionId, entry.Reward.RewardId, entry.Index)).ThenBy(entry => entry.Index).Select(entry => entry.Reward).ToArray();
        // Fatigued keeps half, rounded down, so 2 of 5; the other state that gets here keeps none.
        HashSet<BattleDropReward> keptGear = [.. gear.Take(state == CampaignFatigueState.Fatigued ? gear.Length / 2 : 0)];
        return plan.FindAll(entry =>
        {
            if (entry.Reward.IsGear) return keptGear.Contains(entry.Reward);
            if (entry.Reward.RewardId == ItemConstant.CURRENCY_HAMMER) return true;
            // Writes the smaller number into the reward itself; what shrinks to zero leaves the
            // plan.
            entry.Reward.itemReward!.num = CampaignFatigueRules.ScaleOrdinaryItemCount(entry.Reward.itemReward.num, state);
            return entry.Reward.itemReward.num > 0;
        });
    }

    /// <summary>
    /// The index tells equal rewards apart, and the invariant culture keeps the text the same on
    /// all devices.
    /// </summary>
    private static uint StableScore(string sessionId, string? rewardId, int index) => TextHash.Of(string.Create(CultureInfo.InvariantCulture, $"{sessionId}|{rewardId}|{index}"));
}
