using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Audio;

namespace HammerHatch.Assets;

/// <summary>Keeps what is loaded once at the start and looked up ever after: sound effects and the entrances of features.</summary>
public sealed class GameAssetManagerGeneric : Singleton<GameAssetManagerGeneric>
{
    private Dictionary<string, AudioClip?>? dictSFXClip;
    private Dictionary<string, Template?>? dictFeatureEntrance;

    /// <summary>Entrance template by feature name; null where it could not be loaded.</summary>
    public IReadOnlyDictionary<string, Template?>? DictFeatureEntrance => dictFeatureEntrance;

    public Task Init() => InitAudioAsset();

    public async Task InitAudioAsset()
    {
        dictSFXClip = await AudioManager.LoadAllSFXAsDict();
        if (EngineRuntime.Current.Mixer.IsHeard) PrepareInTurn([.. dictSFXClip.Values]).Forget();
    }

    /// <summary>Loads "feature_entrance_" + name for each feature, one after the other. A name may stand in the list once.</summary>
    public async Task InitFeatureEntrance(IReadOnlyList<string> listFeatureEntranceName)
    {
        var entrances = dictFeatureEntrance = new(StringComparer.Ordinal);
        foreach (string name in listFeatureEntranceName) entrances.Add(name, await GameAsset.GetPrefabAsync("feature_entrance_" + name));
    }

    /// <summary>The clip of a key, or null after a warning.</summary>
    public AudioClip? GetSFXClip(string sfxKey)
    {
        if (dictSFXClip != null && dictSFXClip.TryGetValue(sfxKey, out AudioClip? clip)) return clip;
        GLog.LogWarning("未找到音效: " + sfxKey);
        return null;
    }

    /// <summary>Makes the samples of all effects ahead of their first play, one after the other so as not to be in the way.</summary>
    private static async Task PrepareInTurn(AudioClip?[] clips)
    {
        foreach (AudioClip? clip in clips)
            if (clip != null) await clip.PrepareAsync();
    }

    /// <inheritdoc cref="GameAsset.LoadBatchAsync{T}"/>
    public Task LoadAsset<T>(IEnumerable<T> items, Func<T, Task> loadFunc, int batchSize) => GameAsset.LoadBatchAsync(items, loadFunc, batchSize);
}
