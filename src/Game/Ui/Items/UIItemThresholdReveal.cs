/*
 * Switches a scene object on or off by whether one item has ever reached a required amount.
 * Refresh asks ItemControl about the past and, only if the amount was not yet reached, subscribes
 * to item changes; the first sufficient change reveals the target and ends the subscription.
 * Enabling refreshes and disabling unsubscribes, with isListening keeping the EventManager calls
 * paired.
 */
namespace HammerHatch.Ui;

/// <summary>Shows a part of a page once the player has ever owned enough of an item.</summary>
public sealed class UIItemThresholdReveal : Component
{
    private string itemName = "";
    private int requiredAmount = 1;
    private bool hasLoggedConfigurationError, isListening;

    /// <summary>What is shown.</summary>
    public SceneObject? target { get; init; }

    public bool IsRevealed { get; private set; }

    /// <summary>Raised when the part is shown while this is active.</summary>
    public event Action? Revealed;

    public void SetRequirement(string requiredItemName, int requiredItemAmount)
    {
        StopListening();
        (itemName, requiredAmount) = (requiredItemName, requiredItemAmount);
        // While inactive the requirement is only stored; OnEnable evaluates it later.
        if (IsActiveAndEnabled) Refresh();
    }

    public void Refresh()
    {
        if (target == null)
        {
            StopListening();
            IsRevealed = false;
            LogOnce("target 未绑定");
        }
        else if (string.IsNullOrEmpty(itemName) || requiredAmount < 1)
        {
            StopListening();
            SetRevealed(target, false);
            LogOnce("itemName 为空或 requiredAmount 无效");
        }
        else
        {
            SetRevealed(target, ItemControl.HasEverOwnedAtLeast(itemName, requiredAmount));
            if (IsRevealed) StopListening();
            else StartListening();
            // A valid setup rearms the log, so a later misconfiguration is reported again.
            hasLoggedConfigurationError = false;
        }
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDisable()
    {
        StopListening();
        IsRevealed = false;
    }

    private void OnItemChanged(ItemChangeArgs args)
    {
        // With a requirement of 5, a change to 4 is ignored and one to 5 reveals.
        if (args.itemName != itemName || args.currentValue < requiredAmount) return;
        // Listening starts only after Refresh has found the init-only target set, so it is not
        // null here.
        SetRevealed(target!, true);
        StopListening();
    }

    private void SetRevealed(SceneObject part, bool value)
    {
        IsRevealed = value;
        part.Active = value;
        // The old value is not compared, so refreshing a part already revealed raises the event
        // again.
        if (value && IsActiveAndEnabled) Revealed?.Invoke();
    }

    private void StartListening()
    {
        if (isListening || !EventManager.Instance.Exists()) return;
        isListening = true;
        EventManager.StartListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
    }

    private void StopListening()
    {
        if (isListening) EventManager.StopListening<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
        isListening = false;
    }

    private void LogOnce(string reason)
    {
        if (!hasLoggedConfigurationError) GLog.LogError("=== UIItemThresholdReveal: 配置无效 [" + Object.Name + "]，" + reason + " ===");
        hasLoggedConfigurationError = true;
    }
}
