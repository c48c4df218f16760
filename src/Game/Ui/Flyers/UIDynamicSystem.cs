namespace HammerHatch.Ui;

/// <summary>
/// Knows which parts of pages stand for a name. Several may claim one: the newest that can be seen counts, and older ones come back
/// when it goes.
/// </summary>
public sealed class UIDynamicSystem : Singleton<UIDynamicSystem>
{
    private readonly Dictionary<string, List<SceneObject>> targetCandidates = new(StringComparer.Ordinal);
    private readonly Dictionary<string, SceneObject> uiTargetDict = new(StringComparer.Ordinal);

    /// <summary>What each name stood for when it was last asked or changed.</summary>
    public IReadOnlyDictionary<string, SceneObject> TargetDict => uiTargetDict;

    /// <summary>Lets an object stand for a name; one that does already becomes the newest.</summary>
    public void RegisterTarget(string? targetName, SceneObject? target)
    {
        if (string.IsNullOrEmpty(targetName))
        {
            GLog.LogError("=== UIDynamicSystem: RegisterTarget targetName 不能为空 ===");
            return;
        }
        if (!target.Exists())
        {
            GLog.LogError("=== UIDynamicSystem: RegisterTarget target 不能为空 targetName=" + targetName + " ===");
            return;
        }
        if (!targetCandidates.TryGetValue(targetName, out List<SceneObject>? candidates)) targetCandidates[targetName] = candidates = [];
        RemoveInvalidCandidates(candidates, target);
        candidates.Add(target);
        RefreshResolvedTarget(targetName, candidates);
    }

    public void UnregisterTarget(string? targetName, SceneObject? target)
    {
        if (string.IsNullOrEmpty(targetName) || !targetCandidates.TryGetValue(targetName, out List<SceneObject>? candidates)) return;
        RemoveInvalidCandidates(candidates, target);
        RefreshResolvedTarget(targetName, candidates);
    }

    /// <summary>The object of a name, or that of the name to which the table leads from there; null without any.</summary>
    public SceneObject? GetDynamicTarget(string? targetName, bool includeInactive) =>
        string.IsNullOrEmpty(targetName) ? null : ResolveDynamicTarget(targetName, new HashSet<string>(StringComparer.Ordinal), includeInactive);

    private SceneObject? ResolveDynamicTarget(string? targetName, HashSet<string> visited, bool includeInactive)
    {
        if (string.IsNullOrEmpty(targetName) || !visited.Add(targetName)) return null;
        if (targetCandidates.TryGetValue(targetName, out List<SceneObject>? candidates))
        {
            RefreshResolvedTarget(targetName, candidates);
            if (UIDynamicTargetSelectionPolicy.SelectLastCandidate(candidates, includeInactive) is { } found) return found;
        }
        return AllUIDynamicTarget.TryGetData(targetName, out UIDynamicTargetData? data) && data.fallbackTarget != null
            ? ResolveDynamicTarget(data.fallbackTarget.targetName, visited, includeInactive) : null;
    }

    private static void RemoveInvalidCandidates(List<SceneObject> candidates, SceneObject? targetToRemove)
    {
        for (int i = candidates.Count - 1; i >= 0; i--)
            if (!candidates[i].Exists() || candidates[i] == targetToRemove) candidates.RemoveAt(i);
    }

    private void RefreshResolvedTarget(string targetName, List<SceneObject> candidates)
    {
        RemoveInvalidCandidates(candidates, null);
        if (candidates.Count == 0) targetCandidates.Remove(targetName);
        if (UIDynamicTargetSelectionPolicy.SelectLastCandidate(candidates, false) is { } target) uiTargetDict[targetName] = target;
        else uiTargetDict.Remove(targetName);
    }
}

/// <summary>Which of several objects stands for their name.</summary>
public static class UIDynamicTargetSelectionPolicy
{
    /// <summary>The last one that exists and, unless told otherwise, is active.</summary>
    public static SceneObject? SelectLastCandidate(IReadOnlyList<SceneObject>? candidates, bool includeInactive)
    {
        for (int i = (candidates?.Count ?? 0) - 1; i >= 0; i--)
            if (candidates![i].Exists() && (includeInactive || candidates[i].ActiveInHierarchy)) return candidates[i];
        return null;
    }
}
