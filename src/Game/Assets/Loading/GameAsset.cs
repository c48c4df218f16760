using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Assets;

/// <summary>
/// The loader of everything that stays: one load and one handle for each key, shared by all who ask, never counted. What was
/// loaded stays, also across soft restarts; what is needed only for a while is taken on a lease. Main thread only. Whatever
/// cannot be had is told in the log, and the caller gets null.
/// </summary>
public static partial class GameAsset
{
    private static readonly Dictionary<string, IAssetHandle>
        _spriteHandles = new(StringComparer.Ordinal),
        _prefabHandles = new(StringComparer.Ordinal),
        _audioHandles = new(StringComparer.Ordinal),
        _scriptableHandles = new(StringComparer.Ordinal),
        _genericHandles = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, IAssetHandle>[] Registries = [_spriteHandles, _prefabHandles, _audioHandles, _scriptableHandles, _genericHandles];

    /// <summary>A template. Its name and a reference to it lead to one entry.</summary>
    public static Task<Template?> GetPrefabAsync(string assetName) => LoadAndTrack<Template>(assetName, assetName, _prefabHandles);

    /// <inheritdoc cref="GetPrefabAsync(string)"/>
    public static Task<Template?> GetPrefabAsync(AssetReference assetReference)
    {
        if (assetReference.IsValid) return LoadAndTrack<Template>(assetReference.Address!, assetReference.Address!, _prefabHandles);
        GLog.LogError("=== GameAsset: 加载失败，模板引用为空或无效 ===");
        return Task.FromResult<Template?>(null);
    }

    /// <summary>A template that is kept under a name of the caller's.</summary>
    public static Task<Template?> GetPrefabAsync(string handleID, AssetReference assetReference) =>
        LoadAndTrack<Template>(handleID, assetReference, _prefabHandles);

    public static Task<Sprite?> GetSpriteAsync(string assetName) => LoadAndTrack<Sprite>(assetName, assetName, _spriteHandles);

    public static Task<AudioClip?> GetAudioAsync(string assetName) => LoadAndTrack<AudioClip>(assetName, assetName, _audioHandles);

    public static Task<AudioClip?> GetAudioAsync(AssetReference assetReference) =>
        LoadAndTrack<AudioClip>(assetReference.ToString(), assetReference, _audioHandles);

    /// <summary>A row of the tables.</summary>
    public static Task<T?> GetScriptableAsync<T>(string assetName) where T : DataAsset => LoadAndTrack<T>(assetName, assetName, _scriptableHandles);

    /// <summary>An asset of any kind; one address asked for as two kinds is kept twice.</summary>
    public static Task<T?> GetManagedAssetAsync<T>(string assetName) where T : class =>
        LoadAndTrack<T>(GetGenericHandleKey<T>(assetName), assetName, _genericHandles);

    /// <inheritdoc cref="GetManagedAssetAsync{T}(string)"/>
    public static Task<T?> GetManagedAssetAsync<T>(AssetReference assetReference) where T : class =>
        LoadAndTrack<T>(GetGenericHandleKey<T>(assetReference.ToString()), assetReference, _genericHandles);

    /// <inheritdoc cref="GetManagedAssetAsync{T}(string)"/>
    public static Task<T?> GetAssetAsync<T>(string assetName) where T : class => GetManagedAssetAsync<T>(assetName);

    /// <inheritdoc cref="GetManagedAssetAsync{T}(string)"/>
    public static Task<T?> GetAssetAsync<T>(AssetReference assetReference) where T : class => GetManagedAssetAsync<T>(assetReference);

    /// <summary>Whether there is anything under an address, loaded or not.</summary>
    public static bool AssetExists(string key) => Catalog.Has(key);

    /// <summary>Gives up everything; the next request for a key loads afresh.</summary>
    public static void ReleaseAllAssets()
    {
        GLog.Log($"=== GameAsset: 开始释放，共 {Registries.Sum(handles => handles.Count)} 个 handle ===");
        foreach (Dictionary<string, IAssetHandle> handles in Registries)
        {
            foreach (IAssetHandle handle in handles.Values) handle.Release();
            handles.Clear();
        }
        GLog.Log("=== GameAsset: 释放完成 ===");
    }

    /// <summary>Always refused: a load that blocks would stop the picture.</summary>
    public static T? LoadAssetSync<T>(string assetName) where T : class
    {
        GLog.LogError($"=== GameAsset: Player 禁止同步加载 key=[{assetName}], type={typeof(T).Name}，请改用异步接口 ===");
        return null;
    }

    /// <summary>Forgets the handles of an earlier run, whose catalogue is gone.</summary>
    internal static void ResetRuntimeState()
    {
        foreach (Dictionary<string, IAssetHandle> handles in Registries) handles.Clear();
    }

    private static string GetGenericHandleKey<T>(string assetName) => typeof(T).FullName + "|" + assetName;

    private static Task<T?> LoadAndTrack<T>(string key, AssetReference reference, Dictionary<string, IAssetHandle> handles) where T : class
    {
        if (reference.IsValid) return LoadAndTrack<T>(key, reference.Address!, handles);
        GLog.LogError($"=== GameAsset: 加载失败，资源引用为空 key=[{key}], type={typeof(T).Name} ===");
        return Task.FromResult<T?>(null);
    }

    private static async Task<T?> LoadAndTrack<T>(string trackingKey, string assetAddress, Dictionary<string, IAssetHandle> handles) where T : class
    {
        if (string.IsNullOrEmpty(assetAddress))
        {
            GLog.LogError("=== GameAsset: 加载失败，资源 key 为空，type=" + typeof(T).Name + " ===");
            return null;
        }

        bool starts = !handles.TryGetValue(trackingKey, out IAssetHandle? handle) || !handle.IsValid;
        if (starts) handles[trackingKey] = handle = Catalog.Load<T>(assetAddress);
        await handle!.Ended;
        if (handle.Succeeded) return handle.Asset as T;

        // Who asked first tells the failure; whoever comes back first makes way for the next attempt.
        if (starts) GLog.LogError($"=== GameAsset: 加载失败 key=[{assetAddress}], type={typeof(T).Name}, error={handle.Error} ===");
        if (handles.TryGetValue(trackingKey, out IAssetHandle? kept) && kept == handle) handles.Remove(trackingKey);
        handle.Release();
        return null;
    }
}
