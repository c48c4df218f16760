using HammerHatch.Assets;

namespace HammerHatch.Battle;

/// <summary>This part: what the battlefield itself sounds like.</summary>
public static partial class BattleAudio
{
    public const string AmbienceFieldWind = "amb_battle_field_wind";
    public const string BattleStart = "sfx_battle_flow_battle_start";

    public static void StartBattleAmbience() => PlayAmbience(AmbienceFieldWind, 0.7f, 0.42f);

    /// <summary>Fades out whatever is heard in the background.</summary>
    public static void StopBattleAmbience() => PlayAmbience("", 0.5f, 1);

    /// <summary>A battle begins.</summary>
    public static void PlayBattleStart() => AudioManager.PlayEffect(BattleStart, AudioSFXChannel.Generic, 1);

    private static void PlayAmbience(string key, float fadeSeconds, float volume)
    {
        if (AudioManager.TryGetInstance(out AudioManager? audio)) audio.PlayAMBWithFade(key, fadeSeconds, volume);
    }
}
