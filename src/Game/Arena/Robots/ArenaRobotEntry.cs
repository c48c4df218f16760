using System.Globalization;
using HammerHatch.Names;
using HammerHatch.Player;

namespace HammerHatch.Arena;

/// <summary>Who somebody in the room is. It is made once for each room and never changes.</summary>
/// <param name="Index">His number, from 1.</param>
/// <param name="OpponentSeed">What he is made from when he is fought.</param>
public sealed record ArenaRobotIdentity(
    int Index, int OpponentSeed, AgentNameInfo NameInfo, ArenaAgentActivity Activity, UserGender Gender, UserAvatarDynamicData AvatarDynamic)
{
    public string RobotId { get; } = string.Create(CultureInfo.InvariantCulture, $"arena_robot_{Index:00}_{OpponentSeed:X8}");
}

/// <summary>Somebody in the room with what he has reached at one moment.</summary>
public sealed class ArenaRobotEntry(ArenaRobotIdentity identity, ArenaAgentScore progress, long joinedTimestamp)
{
    public ArenaRobotIdentity Identity { get; } = identity;

    public int Index => Identity.Index;

    public int OpponentSeed => Identity.OpponentSeed;

    public string RobotId => Identity.RobotId;

    public AgentNameInfo NameInfo => Identity.NameInfo;

    public string DisplayName => NameInfo.displayName;

    public ArenaAgentActivity Activity => Identity.Activity;

    public UserGender Gender => Identity.Gender;

    public UserAvatarDynamicData AvatarDynamic => Identity.AvatarDynamic;

    public int Score { get; } = progress.Score;

    public ArenaData? League { get; } = AllArena.GetByScore(progress.Score);

    public int CompletedBattles { get; } = progress.CompletedBattles;

    /// <summary>When he fights next, in Unix seconds; 0 for never again.</summary>
    public long NextActivityTimestamp { get; } = progress.NextActivityTimestamp;

    /// <summary>When he came in; 0 for somebody who has always been there.</summary>
    public long JoinedTimestamp { get; } = Math.Max(0, joinedTimestamp);
}

/// <summary>A row of the ladder.</summary>
/// <param name="Rank">From 1.</param>
/// <param name="Robot">Null for the player.</param>
public sealed record ArenaLeaderboardEntry(int Rank, int Score, AgentNameInfo NameInfo, ArenaData? League, ArenaRobotEntry? Robot)
{
    public bool IsPlayer => Robot == null;

    public string DisplayName => NameInfo.displayName;
}
