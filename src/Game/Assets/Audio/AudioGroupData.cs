using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>
/// Sounds for one moment, of which each play picks one at random. Without clips of its own it plays under its name; a recipe of
/// that name may bring several takes itself.
/// </summary>
public sealed class AudioGroupData : AudioData
{
    /// <summary>The clips.</summary>
    public List<AssetReference> clips { get; set; } = [];

    /// <summary>Their addresses; left out, they are those of the clips.</summary>
    public List<string> clipKeys
    {
        get => field.Count > 0 ? field : field = [.. clips.Select(clip => clip.ToString())];
        set;
    } = [];

    public override string GetClipKey() => HasClips ? clipKeys[GameRandom.Looks.Next(clipKeys.Count)] : Name;

    /// <summary>Addresses of all clips that it may play.</summary>
    public IReadOnlyList<string> GetClipKeys() => HasClips ? clipKeys : [Name];

    private bool HasClips => clips.Count > 0 && clipKeys.Count == clips.Count;
}
