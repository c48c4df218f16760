using HammerHatch.Battle;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Campaign;

/// <summary>
/// A level of the campaign, made from the template of its chapter. It holds what it was made from until it is disposed; stages of
/// one land share it.
/// </summary>
public sealed class CampaignStageDefinition : IDisposable
{
    private readonly List<IAssetHandle> held = [];

    /// <summary>1 to 100.</summary>
    public int ChapterId { get; init; }

    /// <summary>1 to 10.</summary>
    public int LevelId { get; init; }

    /// <summary>Number among all levels, from 1.</summary>
    public int GlobalLevelNumber { get; init; }

    /// <summary>"campaign:003:07".</summary>
    public string LogicalId { get; init; } = "";

    public string TemplateId { get; init; } = "";

    public LevelData LevelData { get; internal set; } = null!;

    /// <summary>Loads a row and holds it.</summary>
    /// <exception cref="InvalidOperationException">It cannot be had.</exception>
    internal async Task<T> HoldAsync<T>(AssetReference reference) where T : DataAsset
    {
        AssetHandle<T> handle = Catalog.Load<T>(reference.Address!);
        held.Add(handle);
        return await handle.WaitAsync() ?? throw new InvalidOperationException(handle.Error ?? $"'{reference.Address}' was let go while it was loaded.");
    }

    public void Dispose()
    {
        foreach (IAssetHandle handle in held) handle.Release();
        held.Clear();
    }
}
