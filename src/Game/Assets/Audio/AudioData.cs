using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>One sound or piece of music; its name is its key and the address of its clip.</summary>
public class AudioData : DataAsset
{
    /// <summary>What it sounds like, for those who choose sounds.</summary>
    public string description { get; set; } = "";

    /// <summary>Address of the clip to play now.</summary>
    public virtual string GetClipKey() => Name;
}
