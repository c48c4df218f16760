using HammerHatch.Gear;

namespace HammerHatch.Battle;

/// <summary>What a battle has brought, whichever mode settled it.</summary>
public abstract class BattleSettlement
{
    /// <summary>Tells the player who leaves without a reward that was refused twice.</summary>
    public const string RefusedTextKey = "campaign:reward_refused";

    /// <summary>The battle's session.</summary>
    public string settlementId = "";

    public BattleEndResultType battleResult;
    public bool isVictory;

    /// <summary>Whether the save after it succeeded.</summary>
    public bool isSaved;

    public List<RewardArgs> rewards = [];
    public List<GearRewardArgs> gearRewards = [];
}
