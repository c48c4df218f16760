namespace HammerHatch.Assets;

/// <summary>A sound that an animation plays.</summary>
public sealed class SFXInfo
{
    public AudioData? audioData;

    /// <summary>Seconds of game time within which it is not repeated.</summary>
    public float audioStep;

    /// <summary>0 to 1, on top of the helper's volume.</summary>
    public float volumeScale = 1;
}

/// <summary>Plays sounds at the events of the animations on its object.</summary>
public sealed class AEAudioHelper : Component
{
    public SFXInfo[] audioArray = [];
    public float overallVolume = 1;
    private readonly Dictionary<string, double> lastPlays = new(StringComparer.Ordinal);

    public void AE_PlaySFX(int index)
    {
        if (index < 0 || index >= audioArray.Length) return;
        SFXInfo info = audioArray[index];
        if (info.audioData == null)
        {
            GLog.LogError($"AEAudioHelper audioData is null at index: {index}");
            return;
        }
        if (lastPlays.TryGetValue(info.audioData.Name, out double last) && Time.Now - last < info.audioStep) return;
        lastPlays[info.audioData.Name] = Time.Now;
        AudioManager.PlayEffect(info.audioData.Name, volume: overallVolume * info.volumeScale);
    }

    public void AE_PlaySFXData(AudioData? audioData)
    {
        if (audioData == null) GLog.LogError("Passed parameter is not of type AudioData_SO");
        else AudioManager.PlayEffect(audioData.Name);
    }
}

/// <summary>Plays a sound each time it is switched on.</summary>
public sealed class PlaySFXOnEnable : Component
{
    public AudioData? audioAwake;

    protected override void OnEnable()
    {
        if (audioAwake != null) AudioManager.PlayEffect(audioAwake.Name);
    }
}
