using HammerHatch.Battle;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Rewards;
using HammerHatch.Stats;
using HammerHatch.Ui;

namespace HammerHatch.Campaign;

// What a battle brings. Each battle is paid once, however often it is asked for, also after a restart.
public partial class CampaignSystem
{
    private string cachedSettlementId = "";
    private CampaignSettlement? cachedSettlement;

    /// <summary>What the last battle has brought; null where it could not be settled.</summary>
    internal CampaignSettlement? LatestSettlement => cachedSettlement;

    /// <summary>A battle whose reward could not be granted: settled again when the player wants to leave.</summary>
    private (string Id, Func<Task<CampaignSettlement>> SettleAgain)? refused;

    public static bool IsVictoryResult(BattleEndResultType result) => result >= BattleEndResultType.CloseCallVictory;

    /// <summary>
    /// Settles a battle: progress, rewards, the day's counts, openings of features, and the save. Where the reward cannot be granted,
    /// nothing changes, and the same battle can be settled again.
    /// </summary>
    /// <param name="settlementId">The battle's session.</param>
    /// <param name="completedLevel">The level that was fought, the very object.</param>
    /// <param name="completedLogicalLevelNumber">Its number among all, from 1.</param>
    /// <param name="battleResult">How it ended.</param>
    /// <param name="earnedBattleRewards">What fallen enemies left.</param>
    /// <param name="fatigueSnapshot">Taken when the battle began; null to take it now.</param>
    /// <param name="hammerDropQuotaSnapshot">Taken when the battle began; null to take it now.</param>
    public async Task<CampaignSettlement> SettleAsync(string? settlementId, LevelData? completedLevel, int completedLogicalLevelNumber, BattleEndResultType battleResult,
        BattleDropRewardSnapshot? earnedBattleRewards, CampaignFatigueSnapshot? fatigueSnapshot, CampaignHammerDropQuotaSnapshot? hammerDropQuotaSnapshot)
    {
        if (string.IsNullOrEmpty(settlementId))
        {
            GLog.LogError("=== CampaignSystem: reject settlement without settlementId ===");
            return new CampaignSettlement { battleResult = battleResult, completedLevel = completedLevel, isVictory = IsVictoryResult(battleResult) };
        }
        if (settlementId == cachedSettlementId && cachedSettlement is { } cached)
        {
            if (!cached.isSaved) await cached.SaveAsync("campaign_settlement_retry");
            return cached;
        }
        userdata.EnsureValid();
        if (userdata.TryGetReceipt(settlementId, out CampaignSettlementReceipt? receipt)) return Remember(RestoreSettlement(receipt));
        if (userdata.HasSettled(settlementId)) return CreateHistoricalDuplicateSettlement(settlementId, completedLevel, battleResult);

        fatigueSnapshot ??= CreateNextFatigueSnapshot();
        hammerDropQuotaSnapshot ??= CreateHammerDropQuotaSnapshot();
        CampaignSettlement settlement = await PrepareSettlementAsync(settlementId, completedLevel, completedLogicalLevelNumber, battleResult, fatigueSnapshot);
        bool isFirstDefeat = battleResult == BattleEndResultType.Defeat && !userdata.hasCompletedFirstDefeat;
        CollectRewards(settlement, completedLogicalLevelNumber, earnedBattleRewards, isFirstDefeat);

        List<FeatureData> unlocked = GetNewlyUnlockedLevelFeatures(settlement.previousCompletedLevelCount, settlement.currentCompletedLevelCount);
        if (!TryGrant(settlement, unlocked, out RewardGrantResult? grant))
        {
            refused = (settlementId, () => SettleAsync(settlementId, completedLevel, completedLogicalLevelNumber, battleResult, earnedBattleRewards, fatigueSnapshot, hammerDropQuotaSnapshot));
            return Refuse(settlement);
        }
        refused = null;

        PetEggRewardArgs? egg = GrantPetEgg(settlement, unlocked);
        CommitDay(settlement, fatigueSnapshot, hammerDropQuotaSnapshot, earnedBattleRewards?.GetItemAmount(ItemConstant.CURRENCY_HAMMER) ?? 0);
        userdata.completedLevelCount = settlement.currentCompletedLevelCount;
        if (battleResult == BattleEndResultType.Defeat && userdata.defeatCount < int.MaxValue) userdata.defeatCount++;
        userdata.hasCompletedFirstDefeat |= isFirstDefeat;
        QueueUnlockPresentations(unlocked, isFirstDefeat, settlement);
        userdata.RecordSettlement(settlement);
        Remember(settlement);

        RewardSystem.Instance.NotifyGrant(grant, triggerSaveAction: true);
        if (egg != null && GrowPetSystem.TryGetInstance(out GrowPetSystem? pets)) pets.NotifyFeatureUnlockEggGranted(egg);
        if (!await settlement.SaveAsync("campaign_settlement")) GLog.LogError("=== CampaignSystem: GameSaver 未初始化，Campaign 结算未保存 ===");
        if ((settlement.isProgressAdvanced || isFirstDefeat) && FeatureSystem.TryGetInstance(out FeatureSystem? features)) features.OnInitEntrance();
        if (settlement is { isVictory: true, completedLevel: { } won }) ActionControl.OnTriggerAction(ActionCampaignLevelCleared, won.levelName);
        return settlement;
    }

    /// <summary>
    /// Makes sure that a settlement is saved before the player leaves its page. One that was refused is settled again; refused once
    /// more, the player is told and may leave without the reward.
    /// </summary>
    public async Task<bool> EnsureSettlementSavedAsync(string? settlementId)
    {
        if (string.IsNullOrEmpty(settlementId)) return true;
        if (refused is { } pending && pending.Id == settlementId)
        {
            CampaignSettlement again = await pending.SettleAgain();
            if (refused?.Id != settlementId) return again.isSaved;
            refused = null;
            GLog.LogError("=== CampaignSystem: 结算再次被拒绝，玩家可不领取奖励离开 id=" + settlementId + " ===");
            ToastManager.Say(BattleSettlement.RefusedTextKey);
            return true;
        }
        if (cachedSettlement is not { } settlement || cachedSettlementId != settlementId)
        {
            GLog.LogError("=== CampaignSystem: 无法重试未知结算的保存 id=" + settlementId + " ===");
            return false;
        }
        if (!settlement.isSaved) await settlement.SaveAsync("campaign_settlement_exit_retry");
        return settlement.isSaved;
    }

    public static CampaignSettlement RestoreSettlement(CampaignSettlementReceipt receipt)
    {
        CampaignSettlement settlement = receipt.ToSettlement();
        AllLevel.TryGetLevel(receipt.levelName, out settlement.completedLevel);
        if (settlement.isVictory) settlement.nextLevel = ResolveContinueLevel(settlement.currentCompletedLevelCount, GetTotalLevelCount());
        return settlement;
    }

    /// <summary>The answer for a battle that was settled long ago: nothing is paid.</summary>
    public static CampaignSettlement CreateHistoricalDuplicateSettlement(string settlementId, LevelData? completedLevel, BattleEndResultType battleResult)
    {
        LevelData? level = completedLevel is { isRuntimeCampaignStage: true } ? completedLevel : null;
        int total = GetTotalLevelCount(), completed = GetCompletedLevelCount(), number = level == null ? 0 : level.levelIndex + 1;
        return new CampaignSettlement
        {
            settlementId = settlementId,
            battleResult = battleResult,
            completedLevel = level,
            nextLevel = IsVictoryResult(battleResult) ? ResolveContinueLevel(completed, total) : null,
            logicalLevelNumber = number,
            logicalLevelId = number == 0 ? "" : BuildLogicalLevelId(number),
            templateId = level?.campaignTemplateId ?? "",
            isVictory = IsVictoryResult(battleResult),
            isCampaignCompleted = total > 0 && completed >= total,
            isSaved = true,
            previousCompletedLevelCount = completed,
            currentCompletedLevelCount = completed,
        };
    }

    /// <summary>Item rewards of a level; the game's own source draws where no other is given.</summary>
    public static List<RewardArgs> BuildRewards(IReadOnlyList<ItemDataSlot?>? rewardSlots, Random? random)
    {
        List<RewardArgs> rewards = [];
        foreach (ItemDataSlot? slot in rewardSlots ?? [])
        {
            if (slot?.itemData is not { itemName.Length: > 0 } item) continue;
            int count = slot.isRandom ? CampaignDropRule.Draw(random, Math.Min(slot.min, slot.max), Math.Max(slot.min, slot.max)) : slot.num;
            if (count > 0) rewards.Add(new RewardArgs(item.itemName, count, item.rarity));
        }
        return rewards;
    }

    public static void ScaleOrdinaryItemRewards(List<RewardArgs> rewards, CampaignFatigueState fatigueState)
    {
        if (fatigueState == CampaignFatigueState.Normal) return;
        foreach (RewardArgs reward in rewards) reward.num = CampaignFatigueRules.ScaleOrdinaryItemCount(reward.num, fatigueState);
        rewards.RemoveAll(reward => reward.num < 1);
    }

    /// <summary>Which level it was, and how far the player comes by it.</summary>
    private static async Task<CampaignSettlement> PrepareSettlementAsync(
        string settlementId, LevelData? level, int number, BattleEndResultType result, CampaignFatigueSnapshot fatigue)
    {
        int total = GetTotalLevelCount(), previous = GetCompletedLevelCount();
        bool isVictory = IsVictoryResult(result);
        if (level is not (null or { isRuntimeCampaignStage: true, levelType: LevelType.Campaign }))
        {
            GLog.LogError("=== CampaignSystem: invalid completed level " + level.levelName + " ===");
            level = null;
        }
        LevelData? expected = number >= 1 && number <= total ? GetCampaignLevelData(number - 1) : null;
        int matched = expected != null && expected == level ? number : 0;
        if (matched == 0)
            GLog.LogError(Format("=== CampaignSystem: logical campaign level mismatch, logical={0}, source={1}, expected={2} ===", number, level?.levelName, expected?.levelName));
        if (isVictory && matched > previous + 1)
            GLog.LogError(Format("=== CampaignSystem: reject skipped progression, completed={0}, expected={1} ===", matched, previous + 1));

        bool isFirstClear = isVictory && matched == previous + 1;
        // Only who really moves on needs the next level.
        if (isFirstClear && matched < total) await CampaignStageRuntime.EnsureFollowingStageAsync(matched - 1);
        int now = isFirstClear ? matched : previous;
        return new CampaignSettlement
        {
            settlementId = settlementId,
            battleResult = result,
            completedLevel = level,
            nextLevel = isVictory ? ResolveContinueLevel(now, total) : null,
            logicalLevelNumber = matched,
            logicalLevelId = matched == 0 ? "" : BuildLogicalLevelId(matched),
            templateId = level?.campaignTemplateId ?? "",
            isVictory = isVictory,
            isFirstClear = isFirstClear,
            isProgressAdvanced = now > previous,
            isCampaignCompleted = total > 0 && now >= total,
            previousCompletedLevelCount = previous,
            currentCompletedLevelCount = now,
            fatigueDayStartTimestamp = fatigue.dayStartTimestamp,
            dailyChallengeOrdinal = fatigue.challengeOrdinal,
            fatigueState = fatigue.state,
        };
    }

    /// <summary>The level's own rewards, and what its enemies left. The same battle always rolls the same.</summary>
    private static void CollectRewards(CampaignSettlement settlement, int givenLevelNumber, BattleDropRewardSnapshot? earned, bool isFirstDefeat)
    {
        bool pays = settlement.isVictory && settlement.logicalLevelNumber >= 1 && settlement.logicalLevelNumber <= settlement.currentCompletedLevelCount;
        LevelData? level = settlement.completedLevel;
        Random random = CampaignDropRule.CreateDeterministicRandom(Format("{0}:item:{1}", settlement.settlementId, givenLevelNumber), level);
        List<RewardArgs> rolled = pays ? BuildRewards(settlement.isFirstClear ? level!.firstClearRewards : level!.repeatClearRewards, random) : [];
        ScaleOrdinaryItemRewards(rolled, settlement.fatigueState);

        BattleDropRewardAccumulator all = new();
        all.AddItemRange(rolled);
        all.AddRange(earned?.Rewards);
        if (isFirstDefeat) all.Add(new RewardArgs(ItemConstant.CURRENCY_HAMMER, FirstDefeatHammerRewardCount, Rarity.Common));
        BattleDropRewardSnapshot sum = all.CreateSnapshot();
        settlement.rewards = sum.CreateItemRewards();
        settlement.gearRewards = sum.CreateGearRewards();
    }

    /// <summary>Grants everything or nothing.</summary>
    private static bool TryGrant(CampaignSettlement settlement, List<FeatureData> unlocked, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out RewardGrantResult? grant)
    {
        grant = null;
        if (ContainsFeature(unlocked, PetUnlockFeatureName) && !(GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.CanGrantFeatureUnlockEgg()))
        {
            GLog.LogError("=== CampaignSystem: abort settlement because the pet feature-unlock egg reward is unavailable ===");
            return false;
        }

        GrowCharacterExperienceChange? experience = null;
        GrowSystem.TryGetInstance(out GrowSystem? grow);
        int gained = GrowSystem.GetCharacterExperienceRewardAmount(settlement.rewards);
        if (gained > 0 && grow != null) experience = grow.CaptureExperienceChange(gained);
        else if (gained > 0) GLog.LogError("=== CampaignSystem: GrowSystem is unavailable; experience remains in item inventory until initialization ===");

        if (!RewardSystem.TryGetInstance(out RewardSystem? rewards) || !rewards.TryGrantBatch(settlement.rewards, settlement.gearRewards, out grant))
        {
            GLog.LogError("=== CampaignSystem: abort settlement because reward grant failed level=" + settlement.completedLevel?.levelName + ", id=" + settlement.settlementId + " ===");
            return false;
        }
        if (experience != null) grow!.CompleteExperienceChange(experience);
        settlement.characterExperienceChange = experience;
        settlement.gearRewards = [.. grant.GrantedGearRewards];
        return true;
    }

    private static CampaignSettlement Refuse(CampaignSettlement settlement)
    {
        settlement.rewards = [];
        settlement.gearRewards = [];
        settlement.isProgressAdvanced = false;
        settlement.currentCompletedLevelCount = settlement.previousCompletedLevelCount;
        settlement.nextLevel = settlement.completedLevel;
        return settlement;
    }

    private static PetEggRewardArgs? GrantPetEgg(CampaignSettlement settlement, List<FeatureData> unlocked)
    {
        if (!ContainsFeature(unlocked, PetUnlockFeatureName)) return null;
        if (!GrowPetSystem.Instance.TryGrantFeatureUnlockEgg(out PetEggRewardArgs? egg))
            GLog.LogError("=== CampaignSystem: failed to grant the validated pet feature-unlock egg reward ===");
        if (egg != null) settlement.petEggRewards.Add(egg);
        return egg;
    }

    /// <summary>Counts the battle and its hammers. One that began on an earlier day counts for none.</summary>
    private static void CommitDay(CampaignSettlement settlement, CampaignFatigueSnapshot fatigue, CampaignHammerDropQuotaSnapshot quota, int hammers)
    {
        long day = GetCurrentNaturalDayStart();
        if (!userdata.TryCommitFatigueSnapshot(fatigue, day) && fatigue.dayStartTimestamp >= day)
            GLog.LogError(Format("=== CampaignSystem: 疲劳次数提交顺序无效 snapshot={0}, current={1}, id={2} ===", fatigue.challengeOrdinal, userdata.dailyChallengeCount, settlement.settlementId));
        if (!CampaignHammerDropService.TryCommit(userdata, quota, hammers, day) && quota.dayStartTimestamp >= day)
            GLog.LogError(Format("=== CampaignSystem: 锤子每日额度提交顺序无效 snapshot={0}, current={1}, id={2} ===", quota.earnedAtStart, userdata.hammerDroppedToday, settlement.settlementId));
        CampaignHammerDropService.ApplySettlementProgress(settlement, userdata, quota);
    }

    private CampaignSettlement Remember(CampaignSettlement settlement)
    {
        cachedSettlementId = settlement.settlementId;
        return cachedSettlement = settlement;
    }
}
