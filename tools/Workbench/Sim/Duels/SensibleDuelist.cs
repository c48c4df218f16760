using HammerHatch.Arena;
using HammerHatch.Plunder;
using HammerHatch.Ui;

namespace HammerHatch.Workbench.Sim.Duels;

/// <summary>Steals lunches and climbs the arena's ladder as a player does, with the search, the fight and the way home.</summary>
internal sealed class SensibleDuelist(FastGame game)
{
    public int Thefts { get; private set; }

    public int Lunches { get; private set; }

    public int Challenges { get; private set; }

    /// <summary>Challenges that he won.</summary>
    public int Won { get; private set; }

    public override string ToString() => $"{Lunches} of {Thefts} lunches, {Won} of {Challenges} equals";

    /// <summary>Goes out for lunch if a box is left; whether he did.</summary>
    public bool Steal()
    {
        if (!PlunderSystem.IsUnlocked() || PlunderSystem.RefreshRewardChestState().AvailableCount == 0) return false;
        int left = PlunderSystem.userdata.rewardChestCount;
        if (!game.Fight(PlunderSystem.Instance.OnStartPlunder, null)) throw new InvalidOperationException("A theft never ends.");
        Thefts++;
        if (PlunderSystem.userdata.rewardChestCount < left) Lunches++;
        return true;
    }

    /// <summary>Takes the pay of the last three days and a seat for the next, then fights his equals for every ribbon; whether he did.</summary>
    public bool Climb()
    {
        if (!ArenaSystem.IsUnlocked()) return false;
        ArenaSystem arena = ArenaSystem.Instance;
        if (arena.GetCompetitionState() == ArenaCompetitionState.ResultReady) game.Complete(arena.ClaimCompetitionAsync());
        if (arena.GetCompetitionState() == ArenaCompetitionState.ReadyToStart) game.Complete(arena.StartCompetitionAsync());
        int before = Challenges;
        while (arena.GetRemainingDailyChallenges() > 0)
        {
            int score = ArenaSystem.userdata.playerScore;
            ArenaChallengeOpponent equal = arena.GetChallengeCandidates(3)[1];
            if (!game.Fight(() => arena.Challenge(equal), null)) throw new InvalidOperationException("A fight in the arena never ends.");
            Challenges++;
            if (ArenaSystem.userdata.playerScore > score) Won++;
        }
        UIScreen.Back();
        return Challenges > before;
    }
}
