using System.Globalization;
using HammerHatch.Arena;
using HammerHatch.Campaign;
using HammerHatch.Core;
using HammerHatch.Dungeons;
using HammerHatch.Plunder;

namespace HammerHatch.Battle;

/// <summary>
/// Lets the mode that launched a battle settle it, and shows the result. What a mode refuses is told in the log, and the result is
/// shown without rewards, so that the player can always leave.
/// </summary>
public static class BattleEndSettlementService
{
    /// <param name="canOpenEndPage">Whether the battle is still the one that ends; asked after the settlement, which stands in any case.</param>
    public static async Task OpenAsync(BattleEndResultType result, Func<bool>? canOpenEndPage)
    {
        LevelData? level = BattleData.currentLevelData;
        BattleRunContext? context = BattleData.runContext;
        var args = new EndArgs
        {
            battleEndResultType = result,
            returnDestination = context?.returnDestination ?? BattleReturnDestination.Lobby,
            isSettlementSaved = false,
        };
        if (context?.source.IsDuel() == true) args.settlementSource = context.source;
        if (context != null && IsSettled(context)) await SettleAsync(context, level, result, args);
        if (canOpenEndPage?.Invoke() == false) return;

        args.useConfirmAction = context?.source == BattleEntrySource.Plunder;
        if (args.settlementSource == BattleEntrySource.Dungeon || args.settlementSource.IsDuel())
            args.targetLevel = CampaignSystem.GetCurrentCampaignLevelData();
        if (EndSystem.TryGetInstance(out EndSystem? end)) await end.OnOpen(args, canOpenEndPage);
        else if (BattleSystem.TryGetInstance(out _)) throw new InvalidOperationException("EndSystem 未初始化，无法打开战斗结算页");
    }

    /// <summary>Duels are settled for their rewards alone; everything else must also bring its mode forward.</summary>
    private static bool IsSettled(BattleRunContext context) =>
        context.options.grantRewards && (context.options.advanceProgress || context.source.IsDuel());

    private static async Task SettleAsync(BattleRunContext context, LevelData? level, BattleEndResultType result, EndArgs args)
    {
        string id = context.sessionId;
        switch (context.source)
        {
            case BattleEntrySource.Campaign when level is { levelType: LevelType.Campaign } && CampaignSystem.TryGetInstance(out CampaignSystem? campaign):
                if (!BattleDropSystem.TryGetEarnedRewards(id, out BattleDropRewardSnapshot? earned))
                    GLog.LogError("=== BattleEndSettlementService: 缺少战斗掉落缓存 id=" + id + " ===");
                Show(await campaign.SettleAsync(id, level, context.encounterProgression?.progressionLevel ?? level.levelIndex + 1, result, earned,
                    context.campaignFatigue, context.campaignHammerDropQuota), args);
                break;
            case BattleEntrySource.Dungeon when level is { levelType: LevelType.Dungeon } && DungeonSystem.TryGetInstance(out DungeonSystem? dungeon):
                // The ticket is taken for a victory alone, and before anything is granted for it.
                if (!context.TrySettleEntry(result))
                {
                    GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== BattleEndSettlementService: Dungeon 门票结算失败 id={0}, result={1} ===", id, result));
                    break;
                }
                DungeonSettlement dungeonResult = await dungeon.SettleAsync(id, context.sourceId, level, result);
                Show(BattleEntrySource.Dungeon, dungeonResult.settlementId, dungeonResult.isSaved, args);
                args.listRewardArgs = dungeonResult.rewards;
                break;
            case BattleEntrySource.Plunder when PlunderSystem.TryGetInstance(out PlunderSystem? plunder):
                PlunderSettlement loot = await plunder.SettleAsync(id, result);
                Show(BattleEntrySource.Plunder, loot.settlementId, loot.isSaved, args);
                args.listPostReturnChestRewards = loot.rewards;
                args.postReturnChestRarity = loot.rewardChestRarity;
                break;
            case BattleEntrySource.Arena when ArenaSystem.TryGetInstance(out ArenaSystem? arena):
                ArenaSettlement score = await arena.SettleAsync(id, context.sourceId, result);
                Show(BattleEntrySource.Arena, score.settlementId, score.isSaved, args);
                args.listRewardArgs = score.rewards;
                break;
            default:
                GLog.LogError(string.Format(CultureInfo.InvariantCulture,
                    "=== BattleEndSettlementService: 入口与关卡类型不匹配，拒绝正式结算 source={0}, level={1}, type={2} ===", context.source, level?.levelName, level?.levelType));
                break;
        }
    }

    private static void Show(CampaignSettlement settlement, EndArgs args)
    {
        Show(BattleEntrySource.Campaign, settlement.settlementId, settlement.isSaved, args);
        args.listRewardArgs = settlement.rewards;
        args.listGearRewards = settlement.gearRewards;
        args.listPetEggRewards = settlement.petEggRewards;
        args.characterExperienceChange = settlement.characterExperienceChange;
        args.targetLevel = settlement.CanContinue ? settlement.nextLevel : settlement.completedLevel;
        args.campaignCompletedLevelCount = settlement.currentCompletedLevelCount;
        args.dailyHammerDropCount = settlement.dailyHammerDropCount;
        args.dailyHammerDropLimit = settlement.dailyHammerDropLimit;
    }

    private static void Show(BattleEntrySource source, string settlementId, bool isSaved, EndArgs args)
    {
        args.settlementSource = source;
        args.settlementId = settlementId;
        args.isSettlementSaved = isSaved;
    }
}
