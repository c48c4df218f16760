using HammerHatch.Gear;
using HammerHatch.Pets;
using HammerHatch.Rewards;

namespace HammerHatch.Battle;

/// <summary>
/// The result that the player looks at, with how far its claim has come: a claim that failed goes on where it stopped, and nothing is
/// granted twice.
/// </summary>
internal sealed class EndSettlement(EndArgs args)
{
    public EndArgs Args { get; } = args;

    public List<RewardArgs> Rewards { get; } = [.. args.listRewardArgs ?? []];

    public List<GearRewardArgs> GearRewards { get; } = [.. args.listGearRewards ?? []];

    public List<PetEggRewardArgs> PetEggRewards { get; } = [.. args.listPetEggRewards ?? []];

    /// <summary>Read when the player leaves: some of it may come only then.</summary>
    public IReadOnlyList<RewardArgs> PostReturnChestRewards => Args.listPostReturnChestRewards ?? [];

    /// <summary>The mode's own record is on disk.</summary>
    public bool IsSaved { get; set; } = args.isSettlementSaved;

    public GrantProgress Double { get; } = new();

    /// <summary>The player has seen the film.</summary>
    public bool IsDoubleAuthorized { get; set; }

    /// <summary>Claims in a row that could not be brought to an end.</summary>
    public int FailedClaims { get; set; }

    /// <summary>The mode could grant only now what it had to refuse when the page opened.</summary>
    public bool HasLateRewards => Rewards.Count == 0 && Args.listRewardArgs is { Count: > 0 };

    public bool HasDoubleContent => Rewards.Count > 0 || GearRewards.Count > 0;

    public EndClaimAvailability Claims =>
        EndClaimPolicy.Resolve(Args.settlementSource, Args.campaignCompletedLevelCount, HasDoubleContent || PetEggRewards.Count > 0, HasDoubleContent);

    public UIEndArgs CreatePageArgs() => new()
    {
        battleEndResultType = Args.battleEndResultType,
        listRewardArgs = Rewards,
        listGearRewards = GearRewards,
        listPetEggRewards = PetEggRewards,
        characterExperienceChange = Args.characterExperienceChange?.Clone(),
        targetLevel = Args.targetLevel,
        landLevel = Args.landLevel ?? Args.targetLevel,
        settlementSource = Args.settlementSource,
        claimAvailability = Claims,
        useConfirmAction = Args.useConfirmAction,
        story = Args.story,
        ladderPoints = Args.ladderPoints,
        dailyHammerDropCount = Args.dailyHammerDropCount,
        dailyHammerDropLimit = Args.dailyHammerDropLimit,
    };

    /// <summary>One reward on its way into the save.</summary>
    public sealed class GrantProgress
    {
        public bool IsGranted { get; set; }

        public bool IsSaved { get; set; }

        /// <summary>Held between the grant and its save; nobody hears of it before.</summary>
        public RewardGrantResult? Result { get; set; }
    }
}
