using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;
using HammerHatch.Game.Tests.Core;

namespace HammerHatch.Game.Tests.Assets;

/// <summary>A running program whose assets the test makes up.</summary>
public class TestAssets : TestGame, IAssetSource
{
    private readonly Dictionary<string, object> assets = new(StringComparer.Ordinal);

    public TestAssets() => Runtime.Assets.AddSource(this);

    /// <summary>Addresses whose asset was let go.</summary>
    public List<string> Unloads { get; } = [];

    public T Put<T>(string address, T asset) where T : class
    {
        assets[address] = asset;
        return asset;
    }

    public Template PutTemplate(string address, Action<SceneObject>? build = null) => Put(address, new Template(address, () =>
    {
        var thing = new SceneObject(address);
        build?.Invoke(thing);
        return thing;
    }));

    /// <summary>A tone of one second.</summary>
    public AudioClip PutTone(string address, float level = .5f, double hz = 440, double seconds = 1)
    {
        var samples = new float[(int)(seconds * Mixer.Rate)];
        for (int i = 0; i < samples.Length; i++) samples[i] = level * (float)Math.Sin(Math.Tau * hz * i / Mixer.Rate);
        return Put(address, new AudioClip(address, Mixer.Rate, true, new AudioTake(samples, samples)));
    }

    /// <summary>Releases the loads of an address and runs a frame, in which those go on who wait for more than one.</summary>
    public void Arrive(string address, string? fault = null)
    {
        Release(address, fault);
        Frames(1);
    }

    bool IAssetSource.Has(string address, Type kind) => assets.TryGetValue(address, out object? asset) && kind.IsInstanceOfType(asset);

    Task<object?> IAssetSource.LoadAsync(string address, Type kind) => Task.FromResult<object?>(assets[address]);

    void IAssetSource.Unload(string address, object asset) => Unloads.Add(address);
}
