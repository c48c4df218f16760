/*
 * Works out from a seed when each member of a room arrives, then answers who is there at a given
 * moment. SocialRoomPopulation.Begin has SocialRoomSchedule.Build draw every arrival up front;
 * Evaluate only compares those fixed times with the timestamp it is given and returns a
 * SocialRoomSnapshot. No clock runs here, so asking twice for the same moment gives the same
 * members. Begin must come first for anyone to appear, and CompleteImmediately after it, because
 * Begin clears that flag.
 */
namespace HammerHatch.Arena;

/// <summary>Who is in a room at one moment, in the order of their numbers.</summary>
public sealed class SocialRoomSnapshot(long evaluatedTimestamp, int totalMemberCount, IReadOnlyList<SocialRoomMemberPresence>? joinedMembers)
{
    public static readonly IReadOnlyList<SocialRoomMemberPresence> EmptyMembers = [];

    public long EvaluatedTimestamp { get; } = Math.Max(0, evaluatedTimestamp);

    public int TotalMemberCount { get; } = Math.Max(0, totalMemberCount);

    public IReadOnlyList<SocialRoomMemberPresence> JoinedMembers { get; } = joinedMembers ?? EmptyMembers;

    public int JoinedMemberCount => JoinedMembers.Count;

    /// <summary>
    /// Also true for a room of nobody, since 0 &gt;= 0; a population that has not begun therefore
    /// reports full.
    /// </summary>
    public bool IsFull => JoinedMemberCount >= TotalMemberCount;
}

/// <summary>
/// Who comes into a room when. It follows from seed, beginning and settings alone: the draws and their order are part of it, and
/// nothing of it is saved.
/// </summary>
public sealed class SocialRoomSchedule
{
    /// <summary>Above 1, the first ones come closer together than the last.</summary>
    private const float Haste = 1.15f;

    /// <summary>After so many batches the door stays shut for a while.</summary>
    private const int BatchesBetweenPauses = 4;

    /// <summary>
    /// Position equals MemberIndex, which keeps snapshots in number order although arrivals are
    /// shuffled.
    /// </summary>
    private readonly SocialRoomMemberPresence[] members;

    private SocialRoomSchedule(SocialRoomMemberPresence[] members) => this.members = members;

    public int MemberCount => members.Length;

    public static SocialRoomSchedule Build(int memberCount, int seed, long startTimestamp, SocialRoomPopulationSettings? settings)
    {
        var members = new SocialRoomMemberPresence[Math.Max(0, memberCount)];
        if (members.Length == 0) return new(members);
        // Normalizing caps the initial count at the number of members, so the first loop cannot
        // run past the shuffled order, and keeps the fill time at 1 second or more, as the clamp
        // below needs.
        settings = (settings ?? new()).CloneNormalized(members.Length);
        var random = new Random(seed == 0 ? 1 : seed);

        // Every draw shares one generator, so adding, removing or moving one shifts all later
        // results for the same seed.
        int[] order = CreateShuffledOrder(members.Length, random);
        int initial = Draw(random, settings.initialMemberCountMin, settings.initialMemberCountMax);
        int fillSeconds = Draw(random, settings.fillDurationSecondsMin, settings.fillDurationSecondsMax);
        int next = 0;
        while (next < initial) Join(0);
        if (next == members.Length) return new(members);

        List<JoinBatch> batches = BuildBatches(members.Length - initial, settings, random);
        float whole = 0, running = 0;
        foreach (JoinBatch batch in batches) whole += batch.intervalWeight;
        for (int b = 0; b < batches.Count; b++)
        {
            running += batches[b].intervalWeight;
            float share = whole > 0 ? running / whole : 1;
            // The offset grows with the share of weight used up. Weights 1, 0.5 and 1.5 over 60
            // seconds give shares of 1/3, 1/2 and 1, hence arrivals at 17, 27 and 60. The last
            // batch takes the full time directly, so float rounding cannot move it; the lower
            // bound of 1 keeps later batches apart from those present at second 0.
            int offset = b == batches.Count - 1 ? fillSeconds : Math.Clamp((int)Math.Round((double)(MathF.Pow(share, Haste) * fillSeconds)), 1, fillSeconds);
            for (int i = 0; i < batches[b].size; i++) Join(offset);
        }
        return new(members);

        void Join(int seconds)
        {
            int member = order[next++];
            members[member] = CreatePresence(member, startTimestamp + seconds, settings, random);
        }
    }

    /// <summary>
    /// With completeImmediately the stored times stay as drawn, so a listed member may have a
    /// JoinedTimestamp still ahead, for which GetPhase gives Hidden.
    /// </summary>
    public SocialRoomSnapshot Evaluate(long currentTimestamp, bool completeImmediately) =>
        new(currentTimestamp, members.Length, [.. members.Where(member => completeImmediately || member.JoinedTimestamp <= currentTimestamp)]);

    public bool TryGetMember(int memberIndex, out SocialRoomMemberPresence presence)
    {
        bool isThere = memberIndex >= 0 && memberIndex < members.Length;
        presence = isThere ? members[memberIndex] : default;
        return isThere;
    }

    /// <summary>
    /// Both ends can be drawn: Next excludes its upper bound, hence the + 1.
    /// </summary>
    private static int Draw(Random random, int least, int most) => random.Next(least, most + 1);

    private static int[] CreateShuffledOrder(int count, Random random)
    {
        int[] order = [.. Enumerable.Range(0, count)];
        for (int i = count - 1; i > 0; i--)
        {
            int j = Draw(random, 0, i);
            (order[i], order[j]) = (order[j], order[i]);
        }
        return order;
    }

    private static SocialRoomMemberPresence CreatePresence(int member, long joined, SocialRoomPopulationSettings settings, Random random)
    {
        // The spans are chained: joined at 100 with draws of 2 and 90 gives 102 and 192.
        long seated = joined + Draw(random, settings.joiningPresentationSecondsMin, settings.joiningPresentationSecondsMax);
        return new(member, joined, seated, seated + Draw(random, settings.recentlyJoinedSecondsMin, settings.recentlyJoinedSecondsMax));
    }

    private static List<JoinBatch> BuildBatches(int remaining, SocialRoomPopulationSettings settings, Random random)
    {
        List<JoinBatch> batches = [];
        while (remaining > 0)
        {
            // The last batch is cut to those left, so the sizes add up to exactly the remaining
            // members.
            int size = Math.Min(remaining, Draw(random, settings.joinBatchSizeMin, settings.joinBatchSizeMax));
            // The weight stands for the gap before this batch, relative to the others: 0.45 up to
            // 1.65.
            float weight = random.NextSingle() * 1.2f + 0.45f;
            // Batches at index 4, 8 and so on get 1.25 to 2.25 more, a long gap; those at 1, 5, 9
            // shrink to under half and follow closely.
            if (batches.Count > 0 && batches.Count % BatchesBetweenPauses == 0) weight += random.NextSingle() + 1.25f;
            else if (batches.Count % BatchesBetweenPauses == 1) weight *= 0.45f;
            batches.Add(new(size, weight));
            remaining -= size;
        }
        return batches;
    }

    /// <summary>Some who come through the door together, and how long that takes beside the others.</summary>
    private readonly record struct JoinBatch(int size, float intervalWeight);
}

/// <summary>A room that fills by itself.</summary>
public sealed class SocialRoomPopulation
{
    private SocialRoomSchedule? schedule;
    private bool completeImmediately;

    public bool IsInitialized => schedule != null;

    public void Begin(int memberCount, int seed, long startTimestamp, SocialRoomPopulationSettings? settings)
    {
        schedule = SocialRoomSchedule.Build(memberCount, seed, startTimestamp, settings);
        completeImmediately = false;
    }

    /// <summary>Everybody is there, whatever the time.</summary>
    public void CompleteImmediately() => completeImmediately = true;

    public SocialRoomSnapshot Evaluate(long currentTimestamp) => schedule?.Evaluate(currentTimestamp, completeImmediately) ?? new(currentTimestamp, 0, null);

    public bool TryGetMember(int memberIndex, out SocialRoomMemberPresence presence)
    {
        // Set beforehand because the call below is skipped while there is no schedule.
        presence = default;
        return schedule?.TryGetMember(memberIndex, out presence) == true;
    }

    public void Reset() => (schedule, completeImmediately) = (null, false);
}
