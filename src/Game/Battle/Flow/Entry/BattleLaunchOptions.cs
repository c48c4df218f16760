namespace HammerHatch.Battle;

/// <summary>Where the player goes after a battle.</summary>
public enum BattleReturnDestination
{
    Lobby = 0,
    Rush = 1,
    Arena = 2,
}

/// <summary>What hides the loading of a battle.</summary>
public enum BattleEntryCoverType
{
    None = 0,
    Transit = 1,
    Matching = 2,
}

/// <summary>What a battle costs and gives.</summary>
public sealed class BattleLaunchOptions
{
    /// <summary>The mode's cost is taken when the battle starts.</summary>
    public bool consumeEntryCost = true;

    public bool grantRewards = true;

    public bool advanceProgress = true;

    public BattleEntryCoverType entryCoverType;

    /// <summary>A battle that counts; a fresh copy each time.</summary>
    public static BattleLaunchOptions Standard => new();

    /// <summary>A battle that neither costs nor gives anything; a fresh copy each time.</summary>
    public static BattleLaunchOptions Development => new() { consumeEntryCost = false, grantRewards = false, advanceProgress = false };

    /// <summary>Whether the transit cover hides the loading. Switching it off leaves any other cover.</summary>
    public bool closeTransitWhenReady
    {
        get => entryCoverType == BattleEntryCoverType.Transit;
        set
        {
            if (value) entryCoverType = BattleEntryCoverType.Transit;
            else if (closeTransitWhenReady) entryCoverType = BattleEntryCoverType.None;
        }
    }

    public BattleLaunchOptions Clone() => (BattleLaunchOptions)MemberwiseClone();
}
