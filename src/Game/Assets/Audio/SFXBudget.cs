namespace HammerHatch.Assets;

/// <summary>Who a sound effect speaks for. Each has a source and a budget of its own.</summary>
public enum AudioSFXChannel
{
    Generic = 0,
    UI = 1,
    Player = 2,
    Combat = 3,
}

/// <summary>
/// Keeps many sounds at one moment from becoming noise: so many effects a frame, in all, for each channel and for each key, and a
/// shortest time between two plays of one key.
/// </summary>
internal sealed class SFXBudget
{
    public const int MAX_SFX_PER_FRAME = 12, MAX_SAME_SFX_PER_FRAME = 2;
    public const float SAME_SFX_MIN_INTERVAL = 0.05f;

    private readonly Dictionary<string, int> sfxPlayedCountByKeyInFrame = new(StringComparer.Ordinal);
    private readonly int[] sfxPlayedCountByChannelInFrame = new int[Enum.GetValues<AudioSFXChannel>().Length];
    private readonly Dictionary<string, double> sfxLastPlayTimeByKey = new(StringComparer.Ordinal);
    private int currentSfxFrame = -1, sfxPlayedCountInFrame;

    /// <summary>Effects a frame.</summary>
    public static int FrameBudget(AudioSFXChannel channel) => channel switch
    {
        AudioSFXChannel.UI => 4,
        AudioSFXChannel.Player or AudioSFXChannel.Combat => 6,
        _ => MAX_SFX_PER_FRAME,
    };

    /// <summary>Seconds between two plays of one key.</summary>
    public static float MinimumInterval(AudioSFXChannel channel) => channel switch
    {
        AudioSFXChannel.UI => 0.035f,
        AudioSFXChannel.Player => 0.025f,
        AudioSFXChannel.Combat => 0.075f,
        _ => SAME_SFX_MIN_INTERVAL,
    };

    /// <summary>Whether the effect may play; if so, it counts as played.</summary>
    /// <param name="frame">Number of the frame.</param>
    /// <param name="now">Unscaled seconds.</param>
    public bool TryConsume(string key, AudioSFXChannel channel, int frame, double now)
    {
        if (frame != currentSfxFrame)
        {
            currentSfxFrame = frame;
            sfxPlayedCountInFrame = 0;
            sfxPlayedCountByKeyInFrame.Clear();
            Array.Clear(sfxPlayedCountByChannelInFrame);
        }
        int ofChannel = Enum.IsDefined(channel) ? (int)channel : (int)AudioSFXChannel.Generic;
        int ofKey = sfxPlayedCountByKeyInFrame.GetValueOrDefault(key);
        if (sfxPlayedCountInFrame >= MAX_SFX_PER_FRAME
            || sfxPlayedCountByChannelInFrame[ofChannel] >= FrameBudget(channel)
            || ofKey >= MAX_SAME_SFX_PER_FRAME
            || sfxLastPlayTimeByKey.TryGetValue(key, out double last) && now - last < MinimumInterval(channel)) return false;

        sfxPlayedCountInFrame++;
        sfxPlayedCountByChannelInFrame[ofChannel]++;
        sfxPlayedCountByKeyInFrame[key] = ofKey + 1;
        sfxLastPlayTimeByKey[key] = now;
        return true;
    }
}
