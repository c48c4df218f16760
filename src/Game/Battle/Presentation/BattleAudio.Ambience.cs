namespace HammerHatch.Battle.Presentation;

/// <summary>This part: what the battlefield itself sounds like. It is silent yet.</summary>
public static partial class BattleAudio
{
    public static void StartBattleAmbience()
    {
    }

    public static void StopBattleAmbience()
    {
    }

    /// <summary>A battle begins.</summary>
    public static void PlayBattleStart()
    {
    }
}
