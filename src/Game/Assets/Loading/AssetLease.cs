using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

public static partial class GameAsset
{
    /// <summary>One load of the caller's own. Dispose it when the asset is no longer used.</summary>
    public sealed class AssetLease<T> : IDisposable where T : class
    {
        private readonly AssetHandle<T> handle;

        internal AssetLease(AssetHandle<T> handle) => this.handle = handle;

        /// <summary>The asset, or null once the lease is given back.</summary>
        public T? Asset => handle.Result;

        public void Dispose() => handle.Release();
    }

    /// <summary>Loads for a while. Null, after a line in the log, where there is no such asset.</summary>
    public static async Task<AssetLease<T>?> LoadTemporaryAsync<T>(string assetName) where T : class
    {
        if (string.IsNullOrEmpty(assetName))
        {
            GLog.LogError("=== GameAsset: 临时资源 key 为空，type=" + typeof(T).Name + " ===");
            return null;
        }
        AssetHandle<T> handle = Catalog.Load<T>(assetName);
        await handle.WaitAsync();
        if (handle.Succeeded) return new AssetLease<T>(handle);
        GLog.LogError($"=== GameAsset: 临时资源加载失败 key=[{assetName}], type={typeof(T).Name}, error={handle.Error} ===");
        handle.Release();
        return null;
    }

    /// <summary>
    /// Runs a function over items, so many side by side; the next batch begins when the whole one before has ended. The first
    /// fault ends it at once; what runs then goes on by itself.
    /// </summary>
    public static async Task LoadBatchAsync<T>(IEnumerable<T> items, Func<T, Task> loadFunc, int batchSize)
    {
        var batch = new List<Task>(batchSize);
        foreach (T item in items)
        {
            batch.Add(loadFunc(item));
            if (batch.Count >= batchSize) await WaitForAll(batch);
        }
        await WaitForAll(batch);
    }

    /// <summary>Unlike the library's own wait it does not sit out the others once one has failed. Empties the list.</summary>
    private static async Task WaitForAll(List<Task> batch)
    {
        while (batch.Count > 0)
        {
            Task ended = await Task.WhenAny(batch);
            batch.Remove(ended);
            if (!ended.IsCompletedSuccessfully)
                foreach (Task other in batch) other.Forget();
            await ended;
        }
    }
}
