/*
 * Works out who a player is and what he begins with. New and restored players both come through
 * BuildRecord, which turns to the shared registry if there is one and otherwise builds the record
 * itself. A profile or persona from the context's callbacks goes before a drawn one. Draws here
 * use tick 0, so it does not matter when somebody joins.
 */
using HammerHatch.Names;
using HammerHatch.Player;
using static HammerHatch.Rivals.AgentDeterministicRandom;

namespace HammerHatch.Rivals;

// Who plays: all of it follows from seed and id, unless the leaderboard's owner knows better.
public sealed partial class AgentRankingHandler
{
    /// <summary>Somebody whom features share stays as he is.</summary>
    private AgentRecord BuildRecord(int localID, Func<int, AgentProfile?> profile, Func<int, AgentPersona> persona, long revision) =>
        context.agentRegistry?.GetOrCreate(localID, profile, persona) ?? new AgentRecord(localID, profile(localID), persona(localID), revision);

    private AgentRankingData BuildInitialRankingData(int localID, AgentPersona persona) =>
        new(GetInitDeltaScore(persona.shoppingRate, localID, 0), rule.maxPlayCount, BuildRankingPreference(localID, persona));

    private AgentProfile BuildFallbackProfile(int localID)
    {
        if (context.getAgentProfile?.Invoke(localID) is { } known) return NormalizeProfile(known, localID);
        AgentNameInfo name = names.BuildUniqueNameInfo(localID);
        return NormalizeProfile(new AgentProfile
        {
            userName = name.displayName, languageCode = name.languageCode, fontGroup = name.fontGroup,
            userGender = AvatarDynamicDataUtility.ResolveGender(localID), avatarDynamic = AvatarDynamicDataUtility.CreateDeterministic(localID),
        }, localID);
    }

    private static AgentProfile NormalizeProfile(AgentProfile source, int localID)
    {
        // The names are set on the clone, not on the profile that the caller handed in.
        AgentProfile profile = source.Clone();
        (profile.userName, profile.languageCode, profile.fontGroup) = AgentRankingNames.NormalizeNameInfo(new(profile.userName ?? "", profile.languageCode ?? "", profile.fontGroup ?? ""));
        AgentRecord.NormalizeAvatar(profile, localID);
        return profile;
    }

    private AgentPersona BuildFallbackPersona(int localID)
    {
        if (context.getAgentPersona != null) return context.getAgentPersona(localID).Normalized();
        AgentRankingArchetypeConfig kind = PickArchetype(localID);
        return new(kind.type.ToString(), kind.activeRate, kind.shoppingRate, kind.skillRate, kind.socialRate);
    }

    private AgentRankingArchetypeConfig PickArchetype(int agentId)
    {
        List<AgentRankingArchetypeConfig?> kinds = rule.archetypeConfigs;
        long total = kinds.Sum(static kind => (long)kind!.weight);
        if (total < 1) return kinds[0]!;
        // A draw by weight: with weights 50, 30 and 20 a draw of 0.6 gives target 60, the sums run
        // 50, 80, and the second kind is taken. A weight of 0 is never hit, as the sum has to
        // exceed the target. The last kind stands in if float rounding lifts the target to a large
        // total.
        long target = (long)(Value01(GetSeed(), 0, agentId, ArchetypeSalt) * total), sum = 0;
        return kinds.Find(kind => (sum += kind!.weight) > target) ?? kinds[^1]!;
    }

    private float BuildRankingPreference(int localID, AgentPersona persona)
    {
        // The parts add up to at most 1: 0.25 for everybody, 0.25 each for activity and skill,
        // 0.15 for the social rate and 0.1 by chance. Rates of 0.8, 0.4 and 0.5 with a draw of 0.5
        // give 0.675.
        float preference = persona.activeRate * 0.25f + 0.25f;
        preference += persona.skillRate * 0.25f;
        preference += persona.socialRate * 0.15f;
        return AgentPersona.Clamp01(Value01(GetSeed(), 0, localID, PreferenceSalt) * 0.1f + preference);
    }
}
