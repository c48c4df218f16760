using HammerHatch.Gear;
using HammerHatch.Growth;
using HammerHatch.Pets;
using HammerHatch.Ui;

namespace HammerHatch.Battle;

public static class EndEventName
{
    /// <summary>Show a result. Carries <see cref="UIEndArgs"/>.</summary>
    public const string EVENT_END_INIT_UI = "EVENT_END_INIT_UI";
}

/// <summary>A result as its page shows it.</summary>
public sealed class UIEndArgs : UIBaseArgs
{
    public BattleEndResultType battleEndResultType;
    public IReadOnlyList<RewardArgs> listRewardArgs = [];
    public IReadOnlyList<GearRewardArgs> listGearRewards = [];
    public IReadOnlyList<PetEggRewardArgs> listPetEggRewards = [];
    public GrowCharacterExperienceChange? characterExperienceChange;
    public LevelData? targetLevel;

    /// <summary>The level whose land lies behind the result.</summary>
    public LevelData? landLevel;
    public BattleEntrySource settlementSource;
    public EndClaimAvailability claimAvailability;
    public bool useConfirmAction;
    public EndStory? story;
    public int ladderPoints;
    public int dailyHammerDropCount;
    public int dailyHammerDropLimit;
}
