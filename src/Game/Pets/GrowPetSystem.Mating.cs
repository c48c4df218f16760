/*
 * Answers for mating while it is closed: each query or attempt returns false, and none reads or
 * changes the record.
 */
namespace HammerHatch.Pets;

// Pets that meet others: not open yet. What the record holds of it is kept.
public sealed partial class GrowPetSystem
{
    public const int DailyMatingMinCount = 2, DailyMatingMaxCount = 3;

    public static bool IsMatingFeatureEnabled => false;

    public bool IsPetInMatingPeriod(string? instanceId) => false;

    public bool TryBuildPetMatingCandidates(string? sourceInstanceId, int count, bool forceRefresh, out List<GrowPetMatingCandidateSnapshot> candidates)
    {
        // An empty list, not null, so a caller may walk through it even after false.
        candidates = [];
        return false;
    }

    public bool TryCompletePetMating(string? sourceInstanceId, GrowPetMatingCandidateSnapshot? candidate, out EggData? rewardEgg) =>
        TryResolvePetMatingEgg(sourceInstanceId, candidate, out rewardEgg);

    public bool TryResolvePetMatingEgg(string? sourceInstanceId, GrowPetMatingCandidateSnapshot? candidate, out EggData? rewardEgg)
    {
        rewardEgg = null;
        return false;
    }

    /// <summary>
    /// Init and the methods that take in pets call this and ignore the result; notify has no effect
    /// at present.
    /// </summary>
    public bool EnsureDailyMatingState(bool notify) => false;

    public bool OpenPetMating(string? instanceId) => false;
}
