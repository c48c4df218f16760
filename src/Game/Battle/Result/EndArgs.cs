using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Pets;

namespace HammerHatch.Battle;

/// <summary>One settled battle, as its result is shown.</summary>
public sealed class EndArgs
{
    public BattleEndResultType battleEndResultType;
    public List<RewardArgs>? listRewardArgs;
    public List<GearRewardArgs>? listGearRewards;
    public List<PetEggRewardArgs>? listPetEggRewards;

    /// <summary>What lies in the chest that opens at home.</summary>
    public List<RewardArgs>? listPostReturnChestRewards;
    public int postReturnChestRarity;
    public GrowCharacterExperienceChange? characterExperienceChange;

    /// <summary>The level that the lobby shows afterwards.</summary>
    public LevelData? targetLevel;

    /// <summary>The level whose land lies behind the result; null for the one that the lobby shows.</summary>
    public LevelData? landLevel;

    /// <summary>Name of the mode's settlement; null where nothing was settled.</summary>
    public string? settlementId;
    public BattleEntrySource settlementSource;
    public int campaignCompletedLevelCount;
    public BattleReturnDestination returnDestination;

    /// <summary>The mode's settlement is on disk.</summary>
    public bool isSettlementSaved = true;
    public bool useConfirmAction;

    /// <summary>Null for results that show what they bring.</summary>
    public EndStory? story;

    /// <summary>What the player has gained on a ladder.</summary>
    public int ladderPoints;
    public int dailyHammerDropCount;
    public int dailyHammerDropLimit;

    /// <summary>Takes over what every mode's settlement says.</summary>
    public void Show(BattleSettlement settlement)
    {
        settlementId = settlement.settlementId;
        isSettlementSaved = settlement.isSaved;
        listRewardArgs = settlement.rewards;
        listGearRewards = settlement.gearRewards;
    }
}
