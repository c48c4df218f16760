using HammerHatch.Engine.Audio;

namespace HammerHatch.Engine.Assets;

/// <summary>Sounds and music by address. Rendering all sounds would hold up the start, so each is rendered when it is first played.</summary>
public sealed class AudioClipSource(SoundLibrary library) : IAssetSource
{
    private readonly HashSet<string> addresses = new(library.Addresses, StringComparer.Ordinal);

    public bool Has(string address, Type kind) => kind.IsAssignableFrom(typeof(AudioClip)) && addresses.Contains(address);

    public async Task<object?> LoadAsync(string address, Type kind) => library.FindSound(address) ?? await library.LoadAsync(address);

    public void Unload(string address, object asset) => library.Drop(address);
}
