using HammerHatch.Engine.Audio.Synth;

namespace HammerHatch.Engine.Audio;

/// <summary>
/// The sounds and music of the game by address, which is the name of the recipe's file. They are rendered on worker
/// threads at the first request and kept until they are dropped. May be called from any thread.
/// </summary>
public sealed class SoundLibrary
{
    private readonly Dictionary<string, string> sounds, music;
    private readonly Dictionary<string, Task<AudioClip?>> clips = new(StringComparer.Ordinal);
    private readonly RecipeRenderer renderer;

    /// <param name="folder">Holds the recipes in "sounds" and "music".</param>
    public SoundLibrary(string folder)
    {
        (sounds, music) = (Find("sounds"), Find("music"));
        renderer = new RecipeRenderer(key => sounds.GetValueOrDefault(key) ?? throw new FormatException($"no instrument: '{key}'"));

        Dictionary<string, string> Find(string kind)
        {
            string path = Path.Combine(folder, kind);
            return Directory.Exists(path)
                ? Directory.EnumerateFiles(path, "*.json").ToDictionary(file => Path.GetFileNameWithoutExtension(file), StringComparer.Ordinal)
                : [];
        }
    }

    /// <summary>Everything that can be loaded.</summary>
    public IEnumerable<string> Addresses => sounds.Keys.Concat(music.Keys);

    /// <summary>
    /// A sound effect or ambience that is rendered when it is first played, also one that is written as music; null for true music and
    /// unknown addresses.
    /// </summary>
    public AudioClip? FindSound(string address) => sounds.ContainsKey(address) || (address.StartsWith("sfx_", StringComparison.Ordinal) && music.ContainsKey(address))
        ? new AudioClip(address, () => LoadAsync(address)) : null;

    /// <summary>
    /// The clip, or null when there is no such address. Once rendered, the task is complete. A recipe with a fault fails
    /// the task with a <see cref="FormatException"/> that names address and place.
    /// </summary>
    public Task<AudioClip?> LoadAsync(string address)
    {
        lock (clips)
        {
            if (clips.TryGetValue(address, out var clip)) return clip;
            if (!sounds.ContainsKey(address) && !music.ContainsKey(address)) return Task.FromResult<AudioClip?>(null);
            return clips[address] = Task.Run<AudioClip?>(() => Render(address));
        }
    }

    /// <summary>Forgets the clip; sources that play it play on. The next request renders it anew.</summary>
    public void Drop(string address)
    {
        lock (clips) clips.Remove(address);
    }

    private AudioClip Render(string address)
    {
        try
        {
            if (music.TryGetValue(address, out string? path))
            {
                var piece = RecipeReader.Music(path);
                return new(address, LayerRenderer.Rate, piece.Loop, renderer.Render(piece));
            }
            var recipe = RecipeReader.Sound(sounds[address]);
            var takes = Enumerable.Range(0, Math.Max(1, recipe.Variants)).Select(take => RecipeRenderer.Render(address, recipe, take));
            return new(address, LayerRenderer.Rate, recipe.Loop > 0, [.. takes]);
        }
        catch (FormatException e)
        {
            throw new FormatException($"{address}: {e.Message}", e);
        }
    }
}
