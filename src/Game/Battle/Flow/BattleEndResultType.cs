namespace HammerHatch.Battle;

/// <summary>How a battle ended; the last three are victories.</summary>
public enum BattleEndResultType
{
    ManualQuit = 0,
    Defeat = 1,
    CloseCallVictory = 2,
    FlawlessVictory = 3,
    StylishVictory = 4,
}
