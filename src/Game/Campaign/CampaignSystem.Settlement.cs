/*
 * Settles campaign battles: progress, rewards, daily counts, feature openings and the receipt.
 * SettleAsync wraps a battle in a Fight and gives it to the ledger, which works through the
 * overrides of that class. PrepareAsync checks the level and fills in missing snapshots, TryPlan
 * works out the settlement from them, and Mark writes it to userdata. They depend on that order,
 * since each uses fields set by the one before. Restore and Repeat answer for battles already
 * settled, from the saved receipt or from the id alone.
 */
using HammerHatch.Battle;
using HammerHatch.Growth;
using HammerHatch.Guide;
using HammerHatch.Pets;
using HammerHatch.Stats;

namespace HammerHatch.Campaign;

// What a battle brings. Each battle is paid once, however often it is asked for, also after a restart.
public partial class CampaignSystem
{
    /// <summary>
    /// Settling and the later check of the save go through this same ledger, so both know the same
    /// battles.
    /// </summary>
    private readonly SettlementLedger<CampaignSettlement> ledger =
        new("CampaignSystem", "Campaign ", "campaign_settlement", "campaign_settlement_retry", "campaign_settlement_exit_retry");

    public static bool IsVictoryResult(BattleEndResultType result) => BattleSystem.IsVictoryResult(result);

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
    public Task<CampaignSettlement> SettleAsync(string? settlementId, LevelData? completedLevel, int completedLogicalLevelNumber, BattleEndResultType battleResult,
        BattleDropRewardSnapshot? earnedBattleRewards, CampaignFatigueSnapshot? fatigueSnapshot, CampaignHammerDropQuotaSnapshot? hammerDropQuotaSnapshot) =>
        ledger.SettleAsync(new Fight(settlementId, completedLevel, completedLogicalLevelNumber, battleResult, earnedBattleRewards, fatigueSnapshot, hammerDropQuotaSnapshot));

    /// <inheritdoc cref="SettlementLedger{T}.EnsureSavedAsync"/>
    public Task<bool> EnsureSettlementSavedAsync(string? settlementId, Action<CampaignSettlement>? show = null) => ledger.EnsureSavedAsync(settlementId, show);

    /// <summary>
    /// Rebuilds what the receipt leaves out. The fought level is found by name, and the next one is
    /// worked out from the saved count and the present total. After a defeat nextLevel stays null.
    /// </summary>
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
        // Any other level counts as unknown, which gives number 0 and an empty logical id.
        LevelData? level = completedLevel is { isRuntimeCampaignStage: true } ? completedLevel : null;
        int completed = GetCompletedLevelCount();
        // The same count before and after means no first clear and no progress, even for a battle
        // that once brought both.
        CampaignSettlement settlement = Describe(settlementId, level, level == null ? 0 : level.levelIndex + 1, battleResult, completed, completed);
        // The battle is in the record already, so nothing is left to write.
        settlement.isSaved = true;
        return settlement;
    }

    /// <summary>Item rewards of a level; the game's own source draws where no other is given.</summary>
    public static List<RewardArgs> BuildRewards(IReadOnlyList<ItemDataSlot?>? rewardSlots, Random? random)
    {
        List<RewardArgs> rewards = [];
        foreach (ItemDataSlot? slot in rewardSlots ?? [])
        {
            // Empty slots, slots without an item and items without a name are passed over.
            if (slot?.itemData is not { itemName.Length: > 0 } item) continue;
            // Min and max may stand in either order: 5 and 2 are drawn as 2 and 5. A slot that is
            // not random gives its fixed number.
            int count = slot.isRandom ? CampaignDropRule.Draw(random, Math.Min(slot.min, slot.max), Math.Max(slot.min, slot.max)) : slot.num;
            if (count > 0) rewards.Add(new RewardArgs(item.itemName, count, item.rarity));
        }
        return rewards;
    }

    /// <summary>
    /// Changes the given rewards in place, so the list must belong to the caller; BuildRewards
    /// makes new objects for this.
    /// </summary>
    public static void ScaleOrdinaryItemRewards(List<RewardArgs> rewards, CampaignFatigueState fatigueState)
    {
        if (fatigueState == CampaignFatigueState.Normal) return;
        foreach (RewardArgs reward in rewards) reward.num = CampaignFatigueRules.ScaleOrdinaryItemCount(reward.num, fatigueState);
        // Scaling can bring a small count down to 0, and such a reward is taken out instead of
        // being shown as nothing.
        rewards.RemoveAll(reward => reward.num < 1);
    }

    /// <summary>Which level it was, and how far the player has come by it: still without rewards.</summary>
    private static CampaignSettlement Describe(string id, LevelData? level, int number, BattleEndResultType result, int previous, int now)
    {
        // Everything here follows from the two counts: 22 before and 23 now is a first clear, 22
        // and 22 is a repeat or a defeat. With a total of 0 the campaign does not count as
        // completed.
        int total = GetTotalLevelCount();
        bool isVictory = IsVictoryResult(result);
        return new()
        {
            settlementId = id,
            battleResult = result,
            completedLevel = level,
            nextLevel = isVictory ? ResolveContinueLevel(now, total) : null,
            logicalLevelNumber = number,
            logicalLevelId = number == 0 ? "" : BuildLogicalLevelId(number),
            templateId = level?.campaignTemplateId ?? "",
            isVictory = isVictory,
            isFirstClear = now > previous,
            isProgressAdvanced = now > previous,
            isCampaignCompleted = total > 0 && now >= total,
            previousCompletedLevelCount = previous,
            currentCompletedLevelCount = now,
        };
    }

    /// <param name="givenNumber">The level's number as the battle knows it.</param>
    private sealed class Fight(string? id, LevelData? level, int givenNumber, BattleEndResultType result, BattleDropRewardSnapshot? earned,
        CampaignFatigueSnapshot? fatigue, CampaignHammerDropQuotaSnapshot? quota) : LedgerEntry<CampaignSettlement>(id)
    {
        /// <summary>The level's number if it is the one that it should be, else 0.</summary>
        private int number;

        /// <summary>
        /// Set by TryPlan before the rewards are collected, and read again by Mark and End. It has
        /// to be kept, because Mark changes the saved flag that it came from.
        /// </summary>
        private bool isFirstDefeat;
        /// <summary>
        /// Features that this battle opens, found by TryPlan and handed out by Mark.
        /// </summary>
        private List<FeatureData> unlocked = [];

        /// <summary>
        /// Restore and Repeat find a battle by its id, so one without an id could not be recognised
        /// when it is asked for again.
        /// </summary>
        public override string? Fault => Id.Length == 0 ? "reject settlement without settlementId" : null;

        public override string Refusal => "abort settlement because reward grant failed level=" + level?.levelName + ", id=" + Id;

        /// <summary>
        /// Reads the live count, so it turns false once Mark has raised that count; later steps use
        /// settlement.isFirstClear. With 22 completed only number 23 qualifies, not 20 or 24.
        /// </summary>
        private bool IsFirstClear => IsVictoryResult(result) && number == GetCompletedLevelCount() + 1;

        /// <summary>
        /// Only the bare result, without counts, rewards or a next level.
        /// </summary>
        public override CampaignSettlement Create() => new() { battleResult = result, completedLevel = level, isVictory = IsVictoryResult(result) };

        /// <summary>
        /// The full answer, rewards included, as long as userdata still has the receipt.
        /// </summary>
        public override CampaignSettlement? Restore() => userdata.TryGetReceipt(Id, out CampaignSettlementReceipt? receipt) ? RestoreSettlement(receipt) : null;

        /// <summary>
        /// For a battle whose id is known: it gets level and counts, but no rewards.
        /// </summary>
        public override CampaignSettlement? Repeat() => userdata.HasSettled(Id) ? CreateHistoricalDuplicateSettlement(Id, level, result) : null;

        public override async Task PrepareAsync()
        {
            // Both are taken before the wait below, so a slow load cannot move the battle into
            // another day.
            fatigue ??= CreateNextFatigueSnapshot();
            quota ??= CreateHammerDropQuotaSnapshot();
            // Null passes here without a message; a level of another kind is logged and then
            // treated like null. Either way the number becomes 0, and the level pays no rewards of
            // its own.
            if (level is not (null or { isRuntimeCampaignStage: true, levelType: LevelType.Campaign }))
            {
                GLog.LogError("=== CampaignSystem: invalid completed level " + level.levelName + " ===");
                level = null;
            }
            int total = GetTotalLevelCount(), next = GetCompletedLevelCount() + 1;
            // The range check keeps 0 and numbers past the end from being turned into an index.
            LevelData? expected = givenNumber >= 1 && givenNumber <= total ? GetCampaignLevelData(givenNumber - 1) : null;
            // The very object must match, so an equal copy or a stage that is no longer loaded
            // gives 0.
            number = expected != null && expected == level ? givenNumber : 0;
            if (number == 0)
                GLog.LogError(Format("=== CampaignSystem: logical campaign level mismatch, logical={0}, source={1}, expected={2} ===", givenNumber, level?.levelName, expected?.levelName));
            // Only reported here. What keeps the skip from counting is IsFirstClear, which needs
            // the exact next number, and CollectRewards: with 10 completed, level 13 brings
            // neither progress nor level rewards.
            if (IsVictoryResult(result) && number > next)
                GLog.LogError(Format("=== CampaignSystem: reject skipped progression, completed={0}, expected={1} ===", number, next));
            // Only who really moves on needs the next level.
            if (IsFirstClear && number < total) await CampaignStageRuntime.EnsureFollowingStageAsync(number - 1);
        }

        public override bool TryPlan(out CampaignSettlement settlement)
        {
            int previous = GetCompletedLevelCount();
            // The new count is the level's number on a first clear, else the old count. Userdata
            // still has the old one until Mark.
            settlement = Describe(Id, level, number, result, previous, IsFirstClear ? number : previous);
            // Not null here because PrepareAsync has filled it in.
            settlement.fatigueDayStartTimestamp = fatigue!.dayStartTimestamp;
            settlement.dailyChallengeOrdinal = fatigue.challengeOrdinal;
            settlement.fatigueState = fatigue.state;
            isFirstDefeat = result == BattleEndResultType.Defeat && !userdata.hasCompletedFirstDefeat;
            // Needs the fatigue state and isFirstDefeat from above, and has to come before the
            // experience, which is read from the collected rewards.
            CollectRewards(settlement);
            int experience = GrowSystem.GetCharacterExperienceRewardAmount(settlement.rewards);
            // A missing GrowSystem does not stop the settlement: it goes on without an experience
            // change and logs the fact.
            if (experience > 0 && GrowSystem.TryGetInstance(out GrowSystem? grow)) settlement.characterExperienceChange = grow.CaptureExperienceChange(experience);
            else if (experience > 0) GLog.LogError("=== CampaignSystem: GrowSystem is unavailable; experience remains in item inventory until initialization ===");

            unlocked = GetNewlyUnlockedLevelFeatures(previous, settlement.currentCompletedLevelCount);
            // Without the pet feature among the openings the plan stands. With it, the pet system
            // must be there and able to give the egg; otherwise the whole plan is turned down, so
            // the level is not counted without its egg.
            if (!ContainsFeature(unlocked, PetUnlockFeatureName) || GrowPetSystem.TryGetInstance(out GrowPetSystem? pets) && pets.CanGrantFeatureUnlockEgg()) return true;
            GLog.LogError("=== CampaignSystem: abort settlement because the pet feature-unlock egg reward is unavailable ===");
            return false;
        }

        /// <summary>
        /// Takes the planned progress back out of the settlement and offers the same level as the
        /// next one, so that what is shown agrees with the unchanged save.
        /// </summary>
        public override void Refuse(CampaignSettlement settlement)
        {
            settlement.characterExperienceChange = null;
            settlement.isProgressAdvanced = false;
            settlement.currentCompletedLevelCount = settlement.previousCompletedLevelCount;
            settlement.nextLevel = settlement.completedLevel;
        }

        public override void Mark(CampaignSettlement settlement)
        {
            // Instance can be used directly, since a change is only there if TryPlan found a
            // GrowSystem.
            if (settlement.characterExperienceChange is { } change) GrowSystem.Instance.CompleteExperienceChange(change);
            if (ContainsFeature(unlocked, PetUnlockFeatureName))
            {
                // The egg is put into the settlement here so that the receipt below contains it
                // and Tell can announce it.
                if (GrowPetSystem.Instance.TryGrantFeatureUnlockEgg(out PetEggRewardArgs? egg) && egg != null) settlement.petEggRewards.Add(egg);
                else GLog.LogError("=== CampaignSystem: failed to grant the validated pet feature-unlock egg reward ===");
            }
            // Comes before the receipt is recorded, because it passes the settlement on to take in
            // the day's hammer progress.
            CountDay(settlement);
            // Without progress this writes the old count again.
            userdata.completedLevelCount = settlement.currentCompletedLevelCount;
            // Stops at the largest int, where one more would turn the count negative.
            if (result == BattleEndResultType.Defeat && userdata.defeatCount < int.MaxValue) userdata.defeatCount++;
            // Can set the flag but not clear it, so a later defeat leaves it standing.
            userdata.hasCompletedFirstDefeat |= isFirstDefeat;
            QueueUnlockPresentations(unlocked, isFirstDefeat, settlement);
            // Stays last among the changes: the receipt is a copy, and whatever is added to the
            // settlement afterwards would be missing from it.
            userdata.RecordSettlement(settlement);
        }

        /// <summary>
        /// Announces the eggs that Mark has granted; without any it does nothing.
        /// </summary>
        public override void Tell(CampaignSettlement settlement)
        {
            foreach (PetEggRewardArgs egg in settlement.petEggRewards) GrowPetSystem.Instance.NotifyFeatureUnlockEggGranted(egg);
        }

        public override void End(CampaignSettlement settlement)
        {
            // Feature entrances are set up again only where something can have opened: after
            // progress or a first defeat.
            if ((settlement.isProgressAdvanced || isFirstDefeat) && FeatureSystem.TryGetInstance(out FeatureSystem? features)) features.OnInitEntrance();
            // Told for each victory on a known level, a repeated one included.
            if (settlement is { isVictory: true, completedLevel: { } won }) ActionControl.OnTriggerAction(ActionCampaignLevelCleared, won.levelName);
        }

        /// <summary>The level's own rewards, and what its enemies left. The same battle always rolls the same.</summary>
        private void CollectRewards(CampaignSettlement settlement)
        {
            // The count already includes a first clear, so 23 of 23 pays, as does a repeat of 5.
            // Number 0 pays nothing, which is why level can be used below without a null check.
            bool pays = settlement.isVictory && number >= 1 && number <= settlement.currentCompletedLevelCount;
            // Seeded from the battle's id and the number as given, so settling again after a
            // refusal does not roll new rewards.
            Random random = CampaignDropRule.CreateDeterministicRandom(Format("{0}:item:{1}", Id, givenNumber), level);
            List<RewardArgs> rolled = pays ? BuildRewards(settlement.isFirstClear ? level!.firstClearRewards : level!.repeatClearRewards, random) : [];
            // Scaled before the merge, so fatigue does not lessen the enemies' drops or the gift
            // for the first defeat here.
            ScaleOrdinaryItemRewards(rolled, settlement.fatigueState);

            BattleDropRewardAccumulator all = new();
            all.AddItemRange(rolled);
            all.AddRange(earned?.Rewards);
            // A gift outside the level's rewards, paid although the battle was lost.
            if (isFirstDefeat) all.Add(new RewardArgs(ItemConstant.CURRENCY_HAMMER, FirstDefeatHammerRewardCount, Rarity.Common));
            BattleDropRewardSnapshot sum = all.CreateSnapshot();
            settlement.rewards = sum.CreateItemRewards();
            settlement.gearRewards = sum.CreateGearRewards();
        }

        /// <summary>Counts the battle and its hammers. One that began on an earlier day counts for none.</summary>
        private void CountDay(CampaignSettlement settlement)
        {
            long day = GetCurrentNaturalDayStart();
            // A failed commit is reported only if the snapshot is of today. A battle begun before
            // midnight and settled after it has an earlier day start and passes without a message.
            if (!userdata.TryCommitFatigueSnapshot(fatigue, day) && fatigue!.dayStartTimestamp >= day)
                GLog.LogError(Format("=== CampaignSystem: 疲劳次数提交顺序无效 snapshot={0}, current={1}, id={2} ===", fatigue.challengeOrdinal, userdata.dailyChallengeCount, Id));
            // Only hammers left by enemies are counted; those from the level's rewards or the
            // first defeat are not. Without drops the amount is 0.
            if (!CampaignHammerDropService.TryCommit(userdata, quota, earned?.GetItemAmount(ItemConstant.CURRENCY_HAMMER) ?? 0, day) && quota!.dayStartTimestamp >= day)
                GLog.LogError(Format("=== CampaignSystem: 锤子每日额度提交顺序无效 snapshot={0}, current={1}, id={2} ===", quota.earnedAtStart, userdata.hammerDroppedToday, Id));
            // Runs after the commit, so it works on userdata as the commit left it.
            CampaignHammerDropService.ApplySettlementProgress(settlement, userdata, quota);
        }
    }
}
