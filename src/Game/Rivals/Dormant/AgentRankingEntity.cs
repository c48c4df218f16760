using HammerHatch.Names;
using HammerHatch.Player;

namespace HammerHatch.Rivals;

/// <summary>What somebody has on a leaderboard.</summary>
/// <param name="rankScore">Never negative.</param>
/// <param name="playCount">Games that he has left.</param>
/// <param name="rankingPreference">How much he cares about this leaderboard, as a share.</param>
public record struct AgentRankingData(long rankScore, int playCount, float rankingPreference);

/// <summary>Somebody's new score.</summary>
public readonly record struct AgentRankingScoreChange(int agentId, long score);

/// <summary>A made-up player on a leaderboard.</summary>
public sealed class AgentRankingEntity(AgentRecord record, AgentRankingData agentData) : Agent<AgentRankingData>(record, agentData)
{
    public float activeRate => Persona.activeRate;

    public float shoppingRate => Persona.shoppingRate;

    public float skillRate => Persona.skillRate;

    public float rankingPreference => agentData.rankingPreference;

    public long rankScore => agentData.rankScore;

    public int remainingPlayCount => agentData.playCount;

    public float participationChance => AgentPersona.Clamp01(activeRate * rankingPreference);

    public string agentName => Profile.userName ?? "";

    public UserGender userGender => Profile.userGender;

    public UserAvatarDynamicData? avatarDynamic => Profile.avatarDynamic;

    public string languageCode => Profile.languageCode ?? "";

    public string fontGroup => Profile.fontGroup ?? "";

    internal AgentNameInfo NameInfo => new(agentName, languageCode, fontGroup);

    public void RestoreFeatureState(AgentRankingData state) => agentData = state;

    /// <summary>Lets him play for a tick, or not; true if his score is another.</summary>
    /// <param name="activeRoll">Below his chance he plays.</param>
    /// <param name="exhaustedRoll">The same where he has no game left.</param>
    /// <param name="scoreDelta">What it brings.</param>
    /// <param name="recoverPlayCount">He gets games back first.</param>
    public bool Simulate(AgentRankingRule rule, float activeRoll, float exhaustedRoll, long scoreDelta, bool recoverPlayCount)
    {
        AgentRankingData data = agentData;
        if (recoverPlayCount && rule.playCountRecoveryAmount >= 1)
            data.playCount = (int)Math.Min(rule.maxPlayCount, (long)data.playCount + rule.playCountRecoveryAmount);
        float chance = participationChance;
        bool isPlaying = activeRoll < chance;
        if (isPlaying)
        {
            data.playCount = Math.Clamp(data.playCount, 0, rule.maxPlayCount);
            if (data.playCount > 0) data.playCount--;
            else isPlaying = exhaustedRoll < AgentPersona.Clamp01(rule.exhaustedChanceScale * chance);
        }
        long before = data.rankScore;
        if (isPlaying && scoreDelta != 0) data.rankScore = Math.Max(0, AgentSimulationScheduler.SaturatingAdd(before, scoreDelta));
        agentData = data;
        return data.rankScore != before;
    }
}
