using HammerHatch.Stats;

namespace HammerHatch.Battle;

/// <summary>Adds up hits of one kind on one target that follow each other closely, so that they are shown as one number.</summary>
internal sealed class DamageTextAggregator
{
    private readonly Dictionary<int, PendingBucket> pendingMap = [];
    private readonly List<int> removeKeys = [];

    /// <param name="now">Unscaled seconds.</param>
    /// <param name="window">Seconds without a further hit after which the sum is shown.</param>
    public void Submit(in DamageTextRequest request, double now, float window)
    {
        int key = BuildKey(request.targetInstanceId, request.kind, request.elementRelation);
        DamageTextRequest sum = request;
        if (pendingMap.TryGetValue(key, out PendingBucket bucket))
        {
            sum = bucket.Request;
            sum.amount += request.amount;
            sum.isCrit |= request.isCrit;
            sum.timestamp = request.timestamp;
            sum.hitDirection = request.hitDirection;
            if (request.hasWorldPosition) (sum.worldPosition, sum.hasWorldPosition) = (request.worldPosition, true);
            if (request.hasHitVisualDirection) (sum.hitVisualDirection, sum.hasHitVisualDirection) = (request.hitVisualDirection, true);
        }
        pendingMap[key] = new PendingBucket(sum, now + window);
    }

    /// <summary>Hits with the same key are added up.</summary>
    public static int BuildKey(int targetId, HUDDamageNumberKind kind, UnitElementRelation relation) =>
        unchecked((targetId * 397 ^ (int)kind) * 397 ^ (int)relation);

    /// <summary>Hands over what has waited long enough.</summary>
    public void CollectReady(double now, List<DamageTextRequest> output)
    {
        foreach ((int key, PendingBucket bucket) in pendingMap)
        {
            if (bucket.FlushAt > now) continue;
            output.Add(bucket.Request);
            removeKeys.Add(key);
        }
        foreach (int key in removeKeys) pendingMap.Remove(key);
        removeKeys.Clear();
    }

    public void Clear() => pendingMap.Clear();

    private readonly record struct PendingBucket(DamageTextRequest Request, double FlushAt);
}
