using HammerHatch.Engine.Assets;

namespace HammerHatch.Core;

/// <summary>Templates that are loaded before they are needed.</summary>
public sealed class UIPreloadProfile : DataAsset
{
    /// <summary>Addresses of the templates.</summary>
    public List<AssetReference>? prefabReferences { get; set; } = [];

    public IReadOnlyList<AssetReference>? PrefabReferences => prefabReferences;

    /// <summary>Each template once, in the order of the list.</summary>
    public IEnumerable<AssetReference> EnumerateValidReferences() => (prefabReferences ?? []).Where(reference => reference.IsValid).Distinct();
}
