using HammerHatch.Stats;

namespace HammerHatch.Growth;

public static class EventNameGrow
{
    /// <summary>The page is to show a tab. Carries <see cref="UIGrowArgs"/>.</summary>
    public const string EVENT_GROW_REFRESH_UI = "EVENT_GROW_REFRESH_UI";

    /// <summary>Practice went on, or one of its rewards was taken. Carries <see cref="GrowChangedArgs"/>.</summary>
    public const string EVENT_GROW_CHANGED = "EVENT_GROW_CHANGED";

    /// <summary>Carries <see cref="GrowRewardClaimedArgs"/>.</summary>
    public const string EVENT_GROW_REWARD_CLAIMED = "EVENT_GROW_REWARD_CLAIMED";

    /// <summary>The player asks how to skip films. Carries <see cref="GrowIAPRequestedArgs"/>.</summary>
    public const string EVENT_GROW_IAP_REQUESTED = "EVENT_GROW_IAP_REQUESTED";
}

public sealed class GrowChangedArgs : Core.EventArgs;

public sealed class GrowRewardClaimedArgs : Core.EventArgs
{
    /// <summary>1 for a free reward, 2 for a film's.</summary>
    public int rewardCount;
    public AttributeType attribute1;
    public AttributeType attribute2;
}

public sealed class GrowIAPRequestedArgs : Core.EventArgs;

/// <summary>For which time films are skipped.</summary>
public enum GrowAdSkipType
{
    Permanent = 0,
    CurrentTurn = 1,
}

/// <summary>One level of the track, as it is shown.</summary>
public sealed class GrowNodeState
{
    public int turn;
    public int level;
    public bool isReached;
    public bool hasAdReward;
    public bool isFreeClaimed;
    public bool isAdClaimed;
    public bool isCompleted;
    public AttributeType freeAttribute;
    public AttributeType adAttribute1;
    public AttributeType adAttribute2;
}
