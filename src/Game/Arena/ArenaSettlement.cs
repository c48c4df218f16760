using HammerHatch.Battle;

namespace HammerHatch.Arena;

/// <summary>What an arena battle has brought.</summary>
public sealed class ArenaSettlement : BattleSettlement
{
    public int previousScore;
    public int currentScore;
    public int scoreDelta;
}
