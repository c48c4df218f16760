namespace HammerHatch.Arena;

/// <summary>What somebody in a room is doing.</summary>
public enum SocialRoomMemberPhase
{
    /// <summary>Not there yet.</summary>
    Hidden = 0,

    /// <summary>Looking for a seat.</summary>
    Joining = 1,
    RecentlyJoined = 2,
    Settled = 3,
}

/// <summary>When somebody comes into a room, in Unix seconds. The times are always in order; all zeros stand for nobody.</summary>
public readonly record struct SocialRoomMemberPresence
{
    public SocialRoomMemberPresence(int memberIndex, long joined, long joiningUntil, long recentlyJoinedUntil)
    {
        MemberIndex = Math.Max(0, memberIndex);
        JoinedTimestamp = Math.Max(0, joined);
        JoiningUntilTimestamp = Math.Max(JoinedTimestamp, joiningUntil);
        RecentlyJoinedUntilTimestamp = Math.Max(JoiningUntilTimestamp, recentlyJoinedUntil);
    }

    /// <summary>His number in the room, from 0.</summary>
    public int MemberIndex { get; }

    public long JoinedTimestamp { get; }

    public long JoiningUntilTimestamp { get; }

    public long RecentlyJoinedUntilTimestamp { get; }

    public SocialRoomMemberPhase GetPhase(long currentTimestamp) =>
        currentTimestamp < JoinedTimestamp ? SocialRoomMemberPhase.Hidden
        : currentTimestamp < JoiningUntilTimestamp ? SocialRoomMemberPhase.Joining
        : currentTimestamp < RecentlyJoinedUntilTimestamp ? SocialRoomMemberPhase.RecentlyJoined
        : SocialRoomMemberPhase.Settled;
}
