using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

public enum BattleAssetSessionState
{
    Idle = 0,
    Loading = 1,
    Ready = 2,
    Failed = 3,
    Releasing = 4,
    Disposed = 5,
}

/// <summary>
/// Holds the templates of one battle: loads a list of them, takes on more while it lasts, and lets all go at the end. It is used
/// once. Main thread only.
/// </summary>
public sealed class BattleAssetSession(int sessionId, BattleAssetManifest? manifest)
{
    public const int MaxConcurrentLoads = 16;

    private readonly TaskCompletionSource loadFinished = new(), releaseFinished = new();
    private readonly Dictionary<string, Template> prefabs = new(StringComparer.Ordinal);
    private readonly Dictionary<string, AssetHandle<Template>> handles = new(StringComparer.Ordinal);
    private TaskCompletionSource? assetLoadFinished;
    private bool loadStarted, releaseStarted, releaseRequested;
    private int completedLoadCount;

    public int SessionId { get; } = sessionId;

    public BattleAssetManifest Manifest { get; } = manifest ?? new BattleAssetManifest();

    public BattleAssetSessionState State { get; private set; }

    /// <summary>Loaded templates by key.</summary>
    public IReadOnlyDictionary<string, Template> Prefabs => prefabs;

    public IReadOnlyDictionary<string, AssetHandle<Template>> Handles => handles;

    /// <summary>0 to 1.</summary>
    public float Progress => Manifest.Count == 0 ? 1 : Math.Clamp((float)completedLoadCount / Manifest.Count, 0, 1);

    /// <summary>Loads the whole list. A second call only tells how the first one ended.</summary>
    /// <param name="isRequestActive">Whether the caller still wants the result; asked between the batches.</param>
    /// <returns>Whether all required templates are there.</returns>
    public async Task<bool> LoadAsync(Func<bool>? isRequestActive = null)
    {
        if (loadStarted)
        {
            await loadFinished.Task;
            return State == BattleAssetSessionState.Ready;
        }
        loadStarted = true;
        try
        {
            if (Manifest.IsValid) return await LoadEntriesAsync(Manifest.Entries, isRequestActive, "load");
            LogManifestErrors();
            State = BattleAssetSessionState.Failed;
            return false;
        }
        finally { loadFinished.SetResult(); }
    }

    /// <summary>Loads what a further list adds to a session that is ready.</summary>
    /// <inheritdoc cref="LoadAsync"/>
    public async Task<bool> EnsureLoadedAsync(BattleAssetManifest? additionalManifest, Func<bool>? isRequestActive = null)
    {
        while (assetLoadFinished is { } running) await running.Task;
        if (releaseRequested || releaseStarted || State != BattleAssetSessionState.Ready || additionalManifest == null) return false;
        if (!additionalManifest.IsValid)
        {
            LogManifestErrors(additionalManifest);
            return false;
        }

        var added = additionalManifest.Entries.Where(entry => !Manifest.Contains(entry.Key)).ToList();
        Manifest.MergeFrom(additionalManifest);
        if (!Manifest.IsValid)
        {
            LogManifestErrors();
            State = BattleAssetSessionState.Failed;
            return false;
        }
        if (added.Count == 0) return true;
        bool isLoaded = await LoadEntriesAsync(added, isRequestActive, "extend");
        // Who waited for this list may have begun with his own: the session is only ready when nobody loads.
        while (assetLoadFinished is { } next) await next.Task;
        return isLoaded && State == BattleAssetSessionState.Ready;
    }

    /// <summary>Ends a running load at its next batch.</summary>
    public void RequestRelease() => releaseRequested = true;

    /// <summary>Lets everything go, once a running load has ended.</summary>
    public async Task ReleaseAsync()
    {
        if (releaseStarted)
        {
            await releaseFinished.Task;
            return;
        }
        releaseStarted = releaseRequested = true;
        try
        {
            if (assetLoadFinished is { } running) await running.Task;
            State = BattleAssetSessionState.Releasing;
            foreach (AssetHandle<Template> handle in handles.Values) handle.Release();
            handles.Clear();
            prefabs.Clear();
            State = BattleAssetSessionState.Disposed;
        }
        finally { releaseFinished.SetResult(); }
    }

    public void LogManifestErrors() => LogManifestErrors(Manifest);

    public static void LogManifestErrors(BattleAssetManifest manifest)
    {
        foreach (string error in manifest.Errors) GLog.LogError("=== BattleAssetManifest: " + error + " ===");
    }

    private async Task<bool> LoadEntriesAsync(IReadOnlyList<BattleAssetManifestEntry> entries, Func<bool>? isRequestActive, string what)
    {
        var finished = assetLoadFinished = new TaskCompletionSource();
        State = BattleAssetSessionState.Loading;
        try
        {
            bool success = IsWanted();
            // What is missing does not end the load: the log then tells all of it at once.
            for (int start = 0; start < entries.Count && IsWanted(); start += MaxConcurrentLoads)
            {
                bool[] loaded = await Task.WhenAll(entries.Skip(start).Take(MaxConcurrentLoads).Select(LoadEntryAsync));
                success &= !loaded.Contains(false);
            }
            success = success && IsWanted();
            State = success ? BattleAssetSessionState.Ready : BattleAssetSessionState.Failed;
            return success;
        }
        catch (Exception exception)
        {
            State = BattleAssetSessionState.Failed;
            GLog.LogError($"=== BattleAssetSession: {what} failed, session={SessionId} === {exception}");
            return false;
        }
        finally
        {
            assetLoadFinished = null;
            finished.SetResult();
        }

        bool IsWanted() => !releaseRequested && (isRequestActive == null || isRequestActive());
    }

    /// <summary>False where the battle cannot do without what is missing.</summary>
    private async Task<bool> LoadEntryAsync(BattleAssetManifestEntry entry)
    {
        AssetHandle<Template> handle = Catalog.Load<Template>(entry.TemplateReference.IsValid ? entry.TemplateReference.Address! : entry.Key);
        handles[entry.Key] = handle;
        Template? template = await handle.WaitAsync();
        completedLoadCount++;
        if (releaseRequested) return false;
        if (template != null)
        {
            prefabs[entry.Key] = template;
            return true;
        }
        if (entry.Required) GLog.LogError($"=== BattleAssetSession: 资源加载失败，key={entry.Key}, required={entry.Required}, source={entry.SourceSummary} ===");
        return !entry.Required;
    }
}
