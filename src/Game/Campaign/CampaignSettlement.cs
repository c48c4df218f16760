/*
 * Carries the outcome of one campaign battle in two shapes. CampaignSettlement is the live one and
 * points at LevelData objects; CampaignSettlementReceipt is the one to save and keeps only the
 * level's name. FromSettlement turns the first into the second, and ToSettlement goes back but
 * leaves both levels empty for CampaignSystem.RestoreSettlement to fill. Reward lists and the
 * experience change are copied in both directions, so a later change to one side does not reach
 * the other.
 */
using HammerHatch.Battle;
using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Pets;

namespace HammerHatch.Campaign;

/// <summary>What a campaign battle has brought.</summary>
public sealed class CampaignSettlement : BattleSettlement
{
    /// <summary>The level that was fought, if it was the one that it should be.</summary>
    public LevelData? completedLevel;

    /// <summary>The level to go on with.</summary>
    public LevelData? nextLevel;

    /// <summary>Number of the level among all, from 1; 0 where it did not match.</summary>
    public int logicalLevelNumber;

    /// <summary>"campaign:003:07", or nothing.</summary>
    public string logicalLevelId = "";

    /// <summary>
    /// Template that the fought level was made from; empty where the level is not known.
    /// </summary>
    public string templateId = "";
    public bool isFirstClear;
    /// <summary>
    /// Comes from the same comparison as isFirstClear, but a refused settlement clears this one
    /// alone.
    /// </summary>
    public bool isProgressAdvanced;
    public bool isCampaignCompleted;

    /// <summary>
    /// Levels completed before and after the battle. Equal counts mean that it brought no progress;
    /// 22 and 23 mean that level 23 was won for the first time.
    /// </summary>
    public int previousCompletedLevelCount;
    public int currentCompletedLevelCount;
    /// <summary>
    /// Start of the day on which the fatigue snapshot was taken. It can lie before the day of
    /// settling when a battle runs past midnight.
    /// </summary>
    public long fatigueDayStartTimestamp;
    public int dailyChallengeOrdinal;
    public CampaignFatigueState fatigueState;
    public int dailyHammerDropCount;

    /// <summary>0 while there is no limit.</summary>
    public int dailyHammerDropLimit;

    /// <summary>
    /// Filled only while the settlement is marked, when the pet feature opens; empty in a mere
    /// plan.
    /// </summary>
    public List<PetEggRewardArgs> petEggRewards = [];
    /// <summary>
    /// Null where the battle gives no experience, where GrowSystem is not there, or after a
    /// refusal.
    /// </summary>
    public GrowCharacterExperienceChange? characterExperienceChange;

    /// <summary>
    /// Needs both, because a refused settlement gets the fought level as its nextLevel even after a
    /// defeat.
    /// </summary>
    public bool CanContinue => isVictory && nextLevel != null;

    /// <summary>
    /// A lost battle whose level did not pass the type check has no completedLevel, so it cannot be
    /// tried again from here.
    /// </summary>
    public bool CanRetry => !isVictory && completedLevel != null;
}

/// <summary>The last settlement as it is saved. It shares no object with a live one.</summary>
public sealed class CampaignSettlementReceipt
{
    /// <summary>
    /// The reference members are nullable because a saved record may lack them; ToSettlement turns
    /// missing strings into empty ones and missing lists into empty lists.
    /// </summary>
    public string? settlementId { get; set; }
    /// <summary>
    /// Stands in for the level object: RestoreSettlement looks the level up again by this name.
    /// </summary>
    public string? levelName { get; set; }
    public int logicalLevelNumber { get; set; }
    public string? logicalLevelId { get; set; }
    public string? templateId { get; set; }
    public BattleEndResultType battleResult { get; set; }
    public bool isVictory { get; set; }
    public bool isFirstClear { get; set; }
    public bool isProgressAdvanced { get; set; }
    public bool isCampaignCompleted { get; set; }
    public int previousCompletedLevelCount { get; set; }
    public int currentCompletedLevelCount { get; set; }
    public long fatigueDayStartTimestamp { get; set; }
    public int dailyChallengeOrdinal { get; set; }
    public CampaignFatigueState fatigueState { get; set; }
    public int dailyHammerDropCount { get; set; }
    public int dailyHammerDropLimit { get; set; }
    /// <summary>
    /// Entries may be null as well; the clone methods drop those.
    /// </summary>
    public List<RewardArgs?>? rewards { get; set; } = [];
    public List<GearRewardArgs?>? gearRewards { get; set; } = [];
    public List<PetEggRewardArgs?>? petEggRewards { get; set; } = [];
    public GrowCharacterExperienceChange? characterExperienceChange { get; set; }

    /// <summary>
    /// Leaves out nextLevel and isSaved. The first is worked out again from the completed count on
    /// restoring, and the second is set to true by ToSettlement, since a receipt exists only for a
    /// recorded battle.
    /// </summary>
    public static CampaignSettlementReceipt FromSettlement(CampaignSettlement source) => new()
    {
        settlementId = source.settlementId,
        levelName = source.completedLevel?.levelName,
        logicalLevelNumber = source.logicalLevelNumber,
        logicalLevelId = source.logicalLevelId,
        templateId = source.templateId,
        battleResult = source.battleResult,
        isVictory = source.isVictory,
        isFirstClear = source.isFirstClear,
        isProgressAdvanced = source.isProgressAdvanced,
        isCampaignCompleted = source.isCampaignCompleted,
        previousCompletedLevelCount = source.previousCompletedLevelCount,
        currentCompletedLevelCount = source.currentCompletedLevelCount,
        fatigueDayStartTimestamp = source.fatigueDayStartTimestamp,
        dailyChallengeOrdinal = source.dailyChallengeOrdinal,
        fatigueState = source.fatigueState,
        dailyHammerDropCount = source.dailyHammerDropCount,
        dailyHammerDropLimit = source.dailyHammerDropLimit,
        rewards = [.. CloneRewards(source.rewards)],
        gearRewards = [.. CloneGearRewards(source.gearRewards)],
        petEggRewards = [.. ClonePetEggRewards(source.petEggRewards)],
        characterExperienceChange = source.characterExperienceChange?.Clone(),
    };

    /// <summary>The settlement that was saved; the caller finds its levels.</summary>
    public CampaignSettlement ToSettlement() => new()
    {
        settlementId = settlementId ?? "",
        logicalLevelNumber = logicalLevelNumber,
        logicalLevelId = logicalLevelId ?? "",
        templateId = templateId ?? "",
        battleResult = battleResult,
        isVictory = isVictory,
        isFirstClear = isFirstClear,
        isProgressAdvanced = isProgressAdvanced,
        isCampaignCompleted = isCampaignCompleted,
        isSaved = true,
        previousCompletedLevelCount = previousCompletedLevelCount,
        currentCompletedLevelCount = currentCompletedLevelCount,
        fatigueDayStartTimestamp = fatigueDayStartTimestamp,
        dailyChallengeOrdinal = dailyChallengeOrdinal,
        fatigueState = fatigueState,
        dailyHammerDropCount = dailyHammerDropCount,
        dailyHammerDropLimit = dailyHammerDropLimit,
        rewards = CloneRewards(rewards),
        gearRewards = CloneGearRewards(gearRewards),
        petEggRewards = ClonePetEggRewards(petEggRewards),
        characterExperienceChange = characterExperienceChange?.Clone(),
    };

    /// <summary>
    /// Copies the plain values in one go, then replaces what MemberwiseClone would share: the three
    /// lists and the experience change. A new member of a reference type that can be changed needs
    /// a line here too.
    /// </summary>
    public CampaignSettlementReceipt Clone()
    {
        var copy = (CampaignSettlementReceipt)MemberwiseClone();
        // The copy gets its own list with its own RewardArgs. That matters because RewardArgs.num
        // can be written, as ScaleOrdinaryItemRewards does.
        copy.rewards = [.. CloneRewards(rewards)];
        copy.gearRewards = [.. CloneGearRewards(gearRewards)];
        copy.petEggRewards = [.. ClonePetEggRewards(petEggRewards)];
        copy.characterExperienceChange = characterExperienceChange?.Clone();
        return copy;
    }

    /// <summary>
    /// Null gives an empty list, and OfType skips null entries, so the result holds only real
    /// rewards. Each is built anew from name, number and rarity.
    /// </summary>
    public static List<RewardArgs> CloneRewards(IEnumerable<RewardArgs?>? source) =>
        [.. (source ?? []).OfType<RewardArgs>().Select(reward => new RewardArgs(reward.itemName, reward.num, reward.rarity))];

    /// <summary>Affixes are not kept.</summary>
    public static List<GearRewardArgs> CloneGearRewards(IEnumerable<GearRewardArgs?>? source) =>
        [.. (source ?? []).OfType<GearRewardArgs>().Select(reward => new GearRewardArgs(reward.gearName, reward.rarity))];

    /// <summary>
    /// Stricter than the other two: an entry with no egg id or a count below 1 is dropped as well
    /// as a null one. Of counts 2, 0 and null entry, only the first stays.
    /// </summary>
    public static List<PetEggRewardArgs> ClonePetEggRewards(IEnumerable<PetEggRewardArgs?>? source) =>
        [.. (source ?? []).Where(reward => reward is { count: > 0 } && !string.IsNullOrEmpty(reward.eggId)).Select(reward => new PetEggRewardArgs(reward!.eggId, reward.count))];
}
