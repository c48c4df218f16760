namespace HammerHatch.Arena;

/// <summary>How a room fills: numbers of people and seconds, each from its least to its most.</summary>
public sealed record SocialRoomPopulationSettings
{
    /// <summary>How many are there at the beginning.</summary>
    public int initialMemberCountMin = 4, initialMemberCountMax = 19;

    /// <summary>Until the last ones come.</summary>
    public int fillDurationSecondsMin = 45, fillDurationSecondsMax = 60;

    /// <summary>How many come together.</summary>
    public int joinBatchSizeMin = 1, joinBatchSizeMax = 3;

    /// <summary>How long somebody looks for a seat.</summary>
    public int joiningPresentationSecondsMin = 1, joiningPresentationSecondsMax = 3;

    /// <summary>How long somebody counts as new.</summary>
    public int recentlyJoinedSecondsMin = 60, recentlyJoinedSecondsMax = 120;

    /// <summary>The same with every range in order and nobody more than the room holds.</summary>
    public SocialRoomPopulationSettings CloneNormalized(int memberCount)
    {
        var copy = new SocialRoomPopulationSettings();
        (copy.initialMemberCountMin, copy.initialMemberCountMax) = Order(initialMemberCountMin, initialMemberCountMax, 0);
        copy.initialMemberCountMin = Math.Min(copy.initialMemberCountMin, Math.Max(0, memberCount));
        copy.initialMemberCountMax = Math.Min(copy.initialMemberCountMax, Math.Max(0, memberCount));
        (copy.fillDurationSecondsMin, copy.fillDurationSecondsMax) = Order(fillDurationSecondsMin, fillDurationSecondsMax, 1);
        (copy.joinBatchSizeMin, copy.joinBatchSizeMax) = Order(joinBatchSizeMin, joinBatchSizeMax, 1);
        (copy.joiningPresentationSecondsMin, copy.joiningPresentationSecondsMax) = Order(joiningPresentationSecondsMin, joiningPresentationSecondsMax, 0);
        (copy.recentlyJoinedSecondsMin, copy.recentlyJoinedSecondsMax) = Order(recentlyJoinedSecondsMin, recentlyJoinedSecondsMax, 0);
        return copy;
    }

    private static (int Least, int Most) Order(int one, int other, int floor) => (Math.Max(floor, Math.Min(one, other)), Math.Max(floor, Math.Max(one, other)));
}
