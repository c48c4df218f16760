namespace HammerHatch.Battle;

/// <summary>What a battle has brought, whichever mode settled it.</summary>
public abstract class BattleSettlement
{
    /// <summary>The battle's session.</summary>
    public string settlementId = "";

    public bool isVictory;

    /// <summary>Whether the save after it succeeded.</summary>
    public bool isSaved;

    public List<RewardArgs> rewards = [];
}
