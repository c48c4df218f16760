using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.Assets;

/// <summary>Where assets of some kinds come from: drawings, sounds, tables, templates.</summary>
public interface IAssetSource
{
    /// <summary>Whether it has an asset of that kind under an address; of any kind, for "object". Cheap; no loading.</summary>
    bool Has(string address, Type kind);

    /// <summary>Loads one. Null or an exception: it cannot be had. Heavy work belongs on a worker.</summary>
    Task<object?> LoadAsync(string address, Type kind);

    /// <summary>Nobody holds the asset any more.</summary>
    void Unload(string address, object asset) { }
}

/// <summary>Everything that can be loaded by address. Loads of one address share one operation and are counted.</summary>
public sealed class AssetCatalog
{
    private readonly List<IAssetSource> sources = [];
    private readonly Dictionary<(string Address, Type Kind), LoadOperation> operations = [];

    /// <summary>Awaited before each load; tests make templates slow with it.</summary>
    public Func<string, Task>? BeforeLoad { get; set; }

    /// <summary>Assets that somebody holds or waits for.</summary>
    public int HeldCount => operations.Count;

    /// <summary>Addresses that are held, for the search after leaks.</summary>
    public IEnumerable<string> Held => operations.Keys.Select(key => key.Address);

    public void AddSource(IAssetSource source) => sources.Add(source);

    public bool Has<T>(string address) where T : class => SourceOf(address, typeof(T)) != null;

    /// <summary>Whether anything of any kind lies under an address.</summary>
    public bool Has(string address) => !string.IsNullOrEmpty(address) && sources.Exists(source => source.Has(address, typeof(object)));

    /// <summary>Begins a load, or joins one. Never throws: the handle tells the outcome.</summary>
    public AssetHandle<T> Load<T>(string address) where T : class
    {
        var key = (address, typeof(T));
        if (operations.TryGetValue(key, out LoadOperation? operation)) operation.Holders++;
        else
        {
            // Held before it runs, since it may end inside the call, and what nobody holds by then is let go of.
            operation = new LoadOperation(address, typeof(T)) { Holders = 1 };
            operations[key] = operation;
            operation.Task = RunAsync(operation);
        }

        return new AssetHandle<T>(this, operation);
    }

    internal void Release(LoadOperation operation)
    {
        if (--operation.Holders > 0) return;
        operations.Remove((operation.Address, operation.Kind));
        if (operation.Asset is { } asset) SourceOf(operation.Address, operation.Kind)?.Unload(operation.Address, asset);
    }

    private IAssetSource? SourceOf(string address, Type kind)
    {
        if (string.IsNullOrEmpty(address)) return null;
        foreach (IAssetSource source in sources)
            if (source.Has(address, kind)) return source;
        return null;
    }

    private async Task RunAsync(LoadOperation operation)
    {
        try
        {
            if (BeforeLoad is { } before) await before(operation.Address);
            IAssetSource? source = SourceOf(operation.Address, operation.Kind);
            object? asset = source == null ? null : await source.LoadAsync(operation.Address, operation.Kind);
            if (asset != null && !operation.Kind.IsInstanceOfType(asset)) asset = null;
            operation.Asset = asset;
            if (asset == null) operation.Error = $"There is no {operation.Kind.Name} '{operation.Address}'.";
            else if (operation.Holders == 0) source!.Unload(operation.Address, asset);
        }
        catch (Exception exception)
        {
            operation.Error = exception.Message;
        }
        operation.IsDone = true;
    }
}

internal sealed class LoadOperation(string address, Type kind)
{
    public string Address { get; } = address;
    public Type Kind { get; } = kind;
    public Task Task { get; set; } = Task.CompletedTask;
    public object? Asset { get; set; }
    public string? Error { get; set; }
    public bool IsDone { get; set; }
    public int Holders { get; set; }
}

/// <summary>A hold on an asset of any kind, for those who keep many.</summary>
public interface IAssetHandle
{
    string Address { get; }

    /// <summary>Not released yet.</summary>
    bool IsValid { get; }

    bool Succeeded { get; }

    /// <summary>The asset once loaded, as long as the handle is held; else null.</summary>
    object? Asset { get; }

    /// <summary>Why there is no asset, or null.</summary>
    string? Error { get; }

    /// <summary>Ends when the load has ended, well or not; never throws. A finished load goes on inside the call.</summary>
    Task Ended { get; }

    void Release();
}

/// <summary>
/// One hold on a loaded asset, or on a load that runs. Release it once; from then on every copy of it is invalid. Two handles of
/// one load are equal.
/// </summary>
public sealed class AssetHandle<T> : IAssetHandle, IEquatable<AssetHandle<T>> where T : class
{
    private readonly AssetCatalog catalog;
    private readonly LoadOperation operation;

    internal AssetHandle(AssetCatalog catalog, LoadOperation operation)
    {
        this.catalog = catalog;
        this.operation = operation;
    }

    public string Address => operation.Address;

    /// <summary>Not released yet.</summary>
    public bool IsValid { get; private set; } = true;

    public bool Succeeded => operation.IsDone && operation.Error == null;

    /// <summary>The asset once loaded, as long as the handle is held; else null.</summary>
    public T? Result => IsValid ? operation.Asset as T : null;

    object? IAssetHandle.Asset => Result;

    Task IAssetHandle.Ended => operation.Task;

    /// <summary>Why there is no asset, or null.</summary>
    public string? Error => operation.Error;

    /// <summary>Ends when the load has ended, well or not; never throws. A finished load goes on inside the call.</summary>
    public async Task<T?> WaitAsync()
    {
        await operation.Task;
        return Result;
    }

    public void Release()
    {
        if (!IsValid) return;
        IsValid = false;
        catalog.Release(operation);
    }

    public bool Equals(AssetHandle<T>? other) => other != null && other.operation == operation;

    public override bool Equals(object? obj) => Equals(obj as AssetHandle<T>);

    public override int GetHashCode() => operation.GetHashCode();
}

/// <summary>Door to the running program's assets.</summary>
public static class Catalog
{
    /// <inheritdoc cref="AssetCatalog.Load{T}"/>
    public static AssetHandle<T> Load<T>(string address) where T : class => EngineRuntime.Current.Assets.Load<T>(address);

    /// <inheritdoc cref="AssetCatalog.Has{T}"/>
    public static bool Has<T>(string address) where T : class => EngineRuntime.Current.Assets.Has<T>(address);

    /// <inheritdoc cref="AssetCatalog.Has(string)"/>
    public static bool Has(string address) => EngineRuntime.Current.Assets.Has(address);
}
