namespace HammerHatch.Battle.Presentation;

/// <summary>This part: what the battlefield itself sounds like. It is silent yet.</summary>
public static partial class BattleAudio
{
    public static void StopBattleAmbience()
    {
    }
}
