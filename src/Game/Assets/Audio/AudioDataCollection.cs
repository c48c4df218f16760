using HammerHatch.Engine.Assets;

namespace HammerHatch.Assets;

/// <summary>The tables of music, ambience and sound effects. Lists that the file leaves out are filled by what names begin with.</summary>
public sealed class AudioDataCollection : GameDataCollectionBase
{
    /// <summary>Music: "bgm_".</summary>
    public List<AudioData?>? bgmList { get; set; }

    /// <summary>Ambience: "amb_".</summary>
    public List<AudioData?>? ambList { get; set; }

    /// <summary>Sound effects: "sfx_".</summary>
    public List<AudioData?>? sfxList { get; set; }

    /// <summary>Sound effects that pick one of several clips: "sfxgroup_". Music and ambience may do so in their own lists.</summary>
    public List<AudioGroupData?>? sfxGroupList { get; set; }

    /// <summary>Every row, from which the lists are filled.</summary>
    [AllRows]
    public List<AudioData>? allRows { get; set; }

    public override void InitializeRuntime()
    {
        bgmList ??= Beginning<AudioData>("bgm_");
        ambList ??= Beginning<AudioData>("amb_");
        sfxList ??= Beginning<AudioData>("sfx_");
        sfxGroupList ??= Beginning<AudioGroupData>("sfxgroup_");
        AllBGM.Initialize(this);
        AllAMB.Initialize(this);
        AllSFX.Initialize(this);
    }

    private List<T?>? Beginning<T>(string prefix) where T : AudioData =>
        allRows?.OfType<T>().Where(row => row.Name.StartsWith(prefix, StringComparison.Ordinal)).ToList<T?>();
}
