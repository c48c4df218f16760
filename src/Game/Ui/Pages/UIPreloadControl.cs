using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

public enum UIPreloadStatus
{
    None = 0,
    Loading = 1,
    Ready = 2,
}

/// <summary>Loads templates before they are needed and has their pictures painted, so that pages and popups open at once and without holes.</summary>
public static class UIPreloadControl
{
    private static readonly HashSet<string> readyAddresses = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, TaskCompletionSource<bool>> pendingLoads = new(StringComparer.Ordinal);

    /// <summary>Seconds between two templates: each takes a longer frame, and in a row they would be felt.</summary>
    private const double PaintPause = 0.15;

    /// <summary>Ends when the last template in the queue is painted.</summary>
    private static Task painted = Task.CompletedTask;

    /// <summary>Loads a profile's templates from the end of this frame on; nobody waits for them.</summary>
    public static void Preload(UIPreloadProfile? profile)
    {
        foreach (AssetReference reference in profile?.EnumerateValidReferences() ?? []) GetOrStart(reference, deferOneFrame: true).Forget();
    }

    /// <summary>Loads a profile's templates now; false when one of them cannot be had.</summary>
    public static async Task<bool> PreloadAsync(UIPreloadProfile? profile)
    {
        Task<bool>[] loads = [.. (profile?.EnumerateValidReferences() ?? []).Select(reference => GetOrStart(reference, deferOneFrame: false))];
        return (await Task.WhenAll(loads)).All(ready => ready);
    }

    public static UIPreloadStatus GetStatus(AssetReference reference)
    {
        if (!reference.IsValid) return UIPreloadStatus.None;
        if (readyAddresses.Contains(reference.Address!)) return UIPreloadStatus.Ready;
        return pendingLoads.ContainsKey(reference.Address!) ? UIPreloadStatus.Loading : UIPreloadStatus.None;
    }

    /// <summary>Loads a template, or joins its load. A failed one is tried again by the next request.</summary>
    public static Task<bool> GetOrStart(AssetReference reference, bool deferOneFrame)
    {
        if (!reference.IsValid) return Task.FromResult(false);
        if (readyAddresses.Contains(reference.Address!)) return Task.FromResult(true);
        if (pendingLoads.TryGetValue(reference.Address!, out TaskCompletionSource<bool>? pending)) return pending.Task;
        var completion = new TaskCompletionSource<bool>();
        pendingLoads[reference.Address!] = completion;
        LoadReferenceAsync(reference.Address!, reference, completion, deferOneFrame).Forget();
        return completion.Task;
    }

    public static void ResetRuntimeState()
    {
        readyAddresses.Clear();
        pendingLoads.Clear();
        painted = Task.CompletedTask;
    }

    private static async Task LoadReferenceAsync(string address, AssetReference reference, TaskCompletionSource<bool> completion, bool deferOneFrame)
    {
        bool ready = false;
        try
        {
            if (deferOneFrame) await Wait.EndOfFrame();
            Template? template = await GameAsset.GetPrefabAsync(reference);
            ready = template != null;
            if (ready) readyAddresses.Add(address);
            if (template != null && Pictures.CanPrepare) painted = PaintAsync(template, painted);
        }
        catch (Exception exception)
        {
            GLog.LogError($"=== UIPreloadControl: UI预热异常 guid={address} ===\n{exception}");
        }
        pendingLoads.Remove(address);
        completion.SetResult(ready);
    }

    /// <summary>Builds a template for nobody to see and has painted what it would show. One after the other.</summary>
    private static async Task PaintAsync(Template template, Task before)
    {
        await before;
        // The loading screen waits for all that is being painted, and shall wait for the lobby alone.
        if (UIScreen.IsCovered) await Wait.Until(static () => !UIScreen.IsCovered);
        await Wait.UnscaledSeconds(PaintPause);
        try
        {
            SceneObject draft = template.Build();
            foreach (UILocalizationHandler text in draft.FindAll<UILocalizationHandler>()) text.RefreshNow();
            await Pictures.Prepare(Preview.Of(draft));
        }
        catch (Exception exception)
        {
            GLog.LogError($"=== UIPreloadControl: UI预热异常 guid={template.Address} ===\n{exception}");
        }
    }
}
