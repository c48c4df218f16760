namespace HammerHatch.Engine.Audio;

/// <summary>Loudness in dB and as the factor by which samples are multiplied.</summary>
public static class Decibel
{
    /// <summary>From here down there is nothing to be heard: a mixer's volume is then exactly 0.</summary>
    public const float Silence = -80;

    public static float ToGain(float db) => MathF.Pow(10, db / 20);
}
