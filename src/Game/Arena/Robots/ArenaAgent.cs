using System.Globalization;
using HammerHatch.Names;
using HammerHatch.Player;

namespace HammerHatch.Arena;

/// <summary>How often somebody fights.</summary>
public enum ArenaAgentActivity
{
    Casual = 0,
    Regular = 1,
    Active = 2,

    /// <summary>He only has a seat.</summary>
    Dormant = 3,
}

/// <summary>
/// Makes one of those who share the room with the player: who he is follows from the room's seed and his number, how far he is from the
/// clock besides. Nothing about him is saved, so the draws and their order never change.
/// </summary>
public static class ArenaAgent
{
    public const int CompetitionDurationDays = 3;
    public const int DailyBattleLimit = 5;
    public const int MinutesPerDay = 1440;

    /// <summary>Of a hundred; the rest is <see cref="ArenaAgentActivity.Active"/>.</summary>
    public const int CasualWeight = 30, RegularWeight = 50;

    private const int BuildSalt = 20903;

    public static int WeakVictoryScore => DuelBalance.Current.scoreAgainstWeaker;

    public static int EqualVictoryScore => DuelBalance.Current.scoreAgainstEqual;

    public static int StrongVictoryScore => DuelBalance.Current.scoreAgainstStronger;

    public static int MaximumBattleScore => StrongVictoryScore;

    public static int MaximumDailyScore => DailyBattleLimit * MaximumBattleScore;

    public static int MaximumCompetitionScore => CompetitionDurationDays * MaximumDailyScore;

    /// <param name="rootSeed">The room's.</param>
    /// <param name="index">His number, from 1.</param>
    /// <param name="simulationStartTimestamp">When the room was opened, in Unix seconds.</param>
    /// <param name="competitionEndTimestamp">No fight counts from then on.</param>
    /// <param name="currentTimestamp">Up to when he has fought.</param>
    /// <param name="name">What he is called; without one he names himself.</param>
    /// <param name="activation">When he came in.</param>
    /// <param name="forceDormant">He never fights.</param>
    public static ArenaRobotEntry Build(
        int rootSeed, int index, long simulationStartTimestamp, long competitionEndTimestamp, long currentTimestamp,
        AgentNameInfo name = default, ArenaAgentActivation activation = default, bool forceDormant = false) =>
        Advance(CreateIdentity(rootSeed, index, name, forceDormant), rootSeed, simulationStartTimestamp, competitionEndTimestamp, currentTimestamp, activation);

    /// <summary>Somebody who is known already, as far as he is by now.</summary>
    /// <inheritdoc cref="Build"/>
    public static ArenaRobotEntry Advance(
        ArenaRobotIdentity person, int rootSeed, long simulationStartTimestamp, long competitionEndTimestamp, long currentTimestamp, ArenaAgentActivation activation) =>
        new(person, ArenaAgentScore.Evaluate(rootSeed, person.Index, person.Activity, simulationStartTimestamp, competitionEndTimestamp, currentTimestamp, activation), activation.JoinedTimestamp);

    /// <summary>Who he is, for the whole competition.</summary>
    /// <inheritdoc cref="Build"/>
    public static ArenaRobotIdentity CreateIdentity(int rootSeed, int index, AgentNameInfo name, bool forceDormant)
    {
        index = Math.Max(1, index);
        var random = new Random(CombineSeed(rootSeed, index, BuildSalt));
        int opponentSeed = random.Next(1, int.MaxValue);
        ArenaAgentActivity activity = forceDormant ? ArenaAgentActivity.Dormant : random.Next(0, 100) switch
        {
            < CasualWeight => ArenaAgentActivity.Casual,
            < CasualWeight + RegularWeight => ArenaAgentActivity.Regular,
            _ => ArenaAgentActivity.Active,
        };
        if (string.IsNullOrWhiteSpace(name.displayName))
            name = AgentNameGenerator.GetNameInfo(string.Create(CultureInfo.InvariantCulture, $"arena:{rootSeed}:{index}:{opponentSeed}"));
        return new(index, opponentSeed, name, activity, AvatarDynamicDataUtility.ResolveGender(opponentSeed), AvatarDynamicDataUtility.CreateDeterministic(opponentSeed));
    }

    /// <summary>A seed of its own for each thing that is drawn; never 0 and never negative.</summary>
    public static int CombineSeed(int rootSeed, int index, int salt)
    {
        unchecked
        {
            uint hash = Mix((uint)rootSeed, (uint)index, 0x9E3779B9);
            hash = Mix(hash, (uint)salt, 0x05EBCA6B);
            int seed = (int)(hash & int.MaxValue);
            return seed == 0 ? 1 : seed;
        }

        static uint Mix(uint hash, uint value, uint constant) => unchecked(hash ^ (value + (hash << 6) + (hash >> 2) + constant));
    }
}
