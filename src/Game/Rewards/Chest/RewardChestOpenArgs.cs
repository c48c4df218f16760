using HammerHatch.Ui;

namespace HammerHatch.Rewards;

/// <summary>Asks for the page with a chest.</summary>
public sealed class RewardChestOpenArgs : UIBaseArgs
{
    private bool hasEnded;

    /// <summary>The caller's name for it.</summary>
    public string chestName = "";

    /// <inheritdoc cref="AllChest.LookOf"/>
    public int chestRarity;

    /// <summary>What comes out of it; none for a look inside.</summary>
    public PopupRewardArgs? rewardArgs;

    /// <summary>Runs when the chest stands there.</summary>
    public Action? onOpened;

    /// <summary>Runs when the player opens it.</summary>
    public Action? onOpenStarted;

    /// <summary>Runs when he has seen everything and the page is gone.</summary>
    public Action? onComplete;

    /// <summary>Runs instead when the page never came, or went early.</summary>
    public Action? onCanceled;

    /// <summary>The first end counts.</summary>
    internal void End(bool isCompleted)
    {
        if (hasEnded) return;
        hasEnded = true;
        (isCompleted ? onComplete : onCanceled)?.Invoke();
    }
}
