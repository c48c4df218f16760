using HammerHatch.Engine.Audio;

namespace HammerHatch.Engine.Assets;

/// <summary>Sounds and music by address.</summary>
public sealed class AudioClipSource(SoundLibrary library) : IAssetSource
{
    private readonly HashSet<string> addresses = new(library.Addresses, StringComparer.Ordinal);

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(AudioClip)) && addresses.Contains(address);

    public async Task<object?> LoadAsync(string address, Type kind) => await library.LoadAsync(address);

    public void Unload(string address, object asset) => library.Drop(address);
}
