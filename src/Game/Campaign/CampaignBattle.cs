/*
 * Links a battle to the campaign system and brings the settlement back to the end page. Prepare
 * has to come first, because it puts the fatigue and hammer quota snapshots on the run and
 * SettleAsync later hands those same two back. Drop planning is passed on to DropPlan. SettleAsync
 * and EnsureSavedAsync both fill the page through Show, so its fields come out alike by either
 * path.
 */
using HammerHatch.Battle;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

/// <summary>The campaign as its battles see it.</summary>
public sealed class CampaignBattle : IBattleMode
{
    public void Prepare(BattleRunContext run)
    {
        run.campaignFatigue = CampaignSystem.CreateNextFatigueSnapshot();
        run.campaignHammerDropQuota = CampaignSystem.CreateHammerDropQuotaSnapshot();
    }

    public IEnumerable<(int SpawnIndex, BattleDropReward Reward)> PlanDrops(EnemyRank[] enemies, BattleRunContext? run, string sessionId, LevelData level) =>
        DropPlan.Create(enemies, run, sessionId, level);

    public async Task<bool> SettleAsync(BattleRunContext run, LevelData? level, BattleEndResultType result, EndArgs page)
    {
        // Levels of another type, a null level or an absent campaign system end here with false,
        // before the page is touched.
        if (level is not { levelType: LevelType.Campaign } || !CampaignSystem.TryGetInstance(out CampaignSystem? campaign)) return false;
        // Missing drops are only logged; the settlement still goes ahead with whatever the lookup
        // left in earned.
        if (!BattleDropSystem.TryGetEarnedRewards(run.sessionId, out BattleDropRewardSnapshot? earned))
            GLog.LogError("=== BattleEndSettlementService: 缺少战斗掉落缓存 id=" + run.sessionId + " ===");
        // Without an encounter progression the level number comes from the index, which starts at
        // zero: index 4 settles as level 5.
        CampaignSettlement settlement = await campaign.SettleAsync(run.sessionId, level, run.encounterProgression?.progressionLevel ?? level.levelIndex + 1,
            result, earned, run.campaignFatigue, run.campaignHammerDropQuota);
        page.settlementSource = BattleEntrySource.Campaign;
        Show(page, settlement);
        return true;
    }

    public async Task<bool> EnsureSavedAsync(EndArgs page) =>
        CampaignSystem.TryGetInstance(out CampaignSystem? campaign) && await campaign.EnsureSettlementSavedAsync(page.settlementId, settlement => Show(page, settlement));

    public bool TryPrepareNext(LevelData level) => CampaignSystem.TryGetInstance(out CampaignSystem? campaign) && campaign.TryPrepareCurrentCampaignEntry(level);

    private static void Show(EndArgs page, CampaignSettlement settlement)
    {
        page.Show(settlement);
        page.listPetEggRewards = settlement.petEggRewards;
        page.characterExperienceChange = settlement.characterExperienceChange;
        page.targetLevel = settlement.CanContinue ? settlement.nextLevel : settlement.completedLevel;
        page.campaignCompletedLevelCount = settlement.currentCompletedLevelCount;
        page.dailyHammerDropCount = settlement.dailyHammerDropCount;
        page.dailyHammerDropLimit = settlement.dailyHammerDropLimit;
    }
}
