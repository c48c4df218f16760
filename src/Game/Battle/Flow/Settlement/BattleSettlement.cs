namespace HammerHatch.Battle;

/// <summary>What a battle has brought, whichever mode settled it.</summary>
public abstract class BattleSettlement
{
    /// <summary>Tells the player who leaves without a reward that was refused twice.</summary>
    public const string RefusedTextKey = "campaign:reward_refused";

    /// <summary>The battle's session.</summary>
    public string settlementId = "";

    public bool isVictory;

    /// <summary>Whether the save after it succeeded.</summary>
    public bool isSaved;

    public List<RewardArgs> rewards = [];

    /// <summary>Saves the game with what the battle has brought, and notes whether that succeeded.</summary>
    /// <returns>Whether there was anybody to save it.</returns>
    public async Task<bool> SaveAsync(string actionName)
    {
        if (!GameSaver.TryGetInstance(out GameSaver? saver)) return false;
        isSaved = await saver.SaveNowAsync(actionName);
        return true;
    }
}
