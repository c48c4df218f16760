/*
 * Draws the header's counters: one component for an item's number, one for the player's power.
 * Init has to come first on an item counter, because it reads the canvas defaults and hooks the
 * button that the other methods rely on. RefreshNum then records the goal and either draws it at
 * once or starts a tween, and both ways end in Show, which keeps the stored number equal to the
 * drawn one. The power component listens only while it is enabled, and asks for the present power
 * on enabling to catch up on what it missed.
 */
using System.Globalization;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Ui;

/// <summary>The counter of one item in the header. A tap tells what the item is.</summary>
public sealed class HeaderViewHub : Component
{
    public const int RAISED_SORTING_ORDER = 99;

    /// <summary>Seconds of game time that a lifted counter stays above everything.</summary>
    public const float SORTING_ORDER_HOLD_SECONDS = 2;

    private const string ButtonName = "main";

    private Canvas? hubCanvas;
    private bool defaultOverride;
    /// <summary>
    /// currentValue is the number the counter is heading for and displayValue the one drawn; they
    /// differ while a tween runs.
    /// </summary>
    private int defaultSortingOrder, sortingOrderVersion, currentValue, displayValue;
    private Tween? tweenNumber;
    private string itemName = "";

    public required Label textNum { get; init; }

    /// <summary>Opens the item's page; that of the child "main" unless it is set.</summary>
    public Button? buttonItemInfo { get; set; }

    /// <summary>What the counter shows at this moment.</summary>
    public int DisplayValue => displayValue;

    public void Init(string targetItemName, int num)
    {
        itemName = targetItemName;
        hubCanvas = Object.Find<Canvas>();
        // These are the values that RestoreSortingOrder puts back after a lift.
        if (hubCanvas != null) (defaultSortingOrder, defaultOverride) = (hubCanvas.SortingOrder, hubCanvas.OverrideSorting);
        buttonItemInfo ??= Object.At(ButtonName)?.Get<Button>();
        if (buttonItemInfo == null) GLog.LogError("=== HeaderViewHub: main Button 未配置 hub=" + Object.Name + " ===");
        else
        {
            // Removing the handler first keeps a second Init from opening the item's page twice
            // per tap.
            buttonItemInfo.Clicked -= OnButtonItemInfo;
            buttonItemInfo.Clicked += OnButtonItemInfo;
            buttonItemInfo.Interactable = itemName.Length > 0;
        }
        displayValue = num;
        RefreshNum(num, false, true, num, HeaderControl.CountDuration, 0);
    }

    /// <summary>Goes to a value: at once, or counting. Being told again where it is going does not stop it.</summary>
    public void RefreshNum(int targetValue, bool isPlayAnimation, bool hasStartValue, int startValue, float animationDuration, float animationDelay)
    {
        if (tweenNumber is { IsAlive: true })
        {
            // While counting from 10 to 50, a plain refresh to 50 changes nothing and the count
            // goes on; one to 60 kills the tween and draws 60.
            if (!isPlayAnimation && targetValue == currentValue) return;
            tweenNumber.Kill();
        }
        // Without a given start it goes on from the drawn number, so a count that is cut off at 30
        // continues from 30.
        int start = hasStartValue ? startValue : displayValue;
        currentValue = targetValue;
        if (isPlayAnimation && targetValue != start) PlayNumberAnimation(start, targetValue, animationDuration, animationDelay);
        else Show(targetValue);
    }

    /// <summary>Draws the counter above everything for two seconds from the last call on.</summary>
    public void RaiseSortingOrderTemporarily()
    {
        if (hubCanvas == null) return;
        hubCanvas.OverrideSorting = true;
        hubCanvas.SortingOrder = RAISED_SORTING_ORDER;
        // Each lift takes a new version, and only the wait that holds the newest one restores.
        // With lifts at 0 and 1.5 seconds, the first wait ends at 2 with version 1 against 2 and
        // does nothing; the second restores at 3.5.
        RestoreSortingOrder(hubCanvas, ++sortingOrderVersion).Forget();
    }

    public void OnButtonItemInfo()
    {
        if (itemName.Length > 0) ItemControl.TryOpenItemInfoPopup(itemName);
    }

    protected override void OnDestroy()
    {
        if (buttonItemInfo != null) buttonItemInfo.Clicked -= OnButtonItemInfo;
        tweenNumber?.Kill();
    }

    private async Task RestoreSortingOrder(Canvas canvas, int version)
    {
        await Wait.Seconds(SORTING_ORDER_HOLD_SECONDS);
        if (version != sortingOrderVersion || !canvas.Exists()) return;
        canvas.SortingOrder = defaultSortingOrder;
        canvas.OverrideSorting = defaultOverride;
    }

    private void PlayNumberAnimation(int start, int end, float duration, float delay)
    {
        // Draws the start right away, so the old number does not stay up during the delay.
        Show(start);
        tweenNumber = Tween.Count(start, end, duration, value => Show((int)value)).WithEase(Ease.OutCubic).WithDelay(delay).WithTarget(this);
    }

    private void Show(int value)
    {
        displayValue = value;
        textNum.Text = value.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>The player's power in the header.</summary>
public sealed class HeaderViewHubPower : Component
{
    public Label? textPower { get; init; }

    public void Refresh(long power)
    {
        if (textPower == null) GLog.LogError("=== HeaderViewHubPower: textPower is not assigned ===");
        else textPower.Text = UtilityNumberFormatter.FormatAbility(power);
    }

    /// <summary>
    /// An event without arguments carries no number, so the power is asked for instead.
    /// </summary>
    public void OnPowerChanged(UIHeaderPowerArgs? args) => Refresh(args?.targetValue ?? HeaderControl.GetPower());

    protected override void OnEnable()
    {
        EventManager.StartListening<UIHeaderPowerArgs>(EventNameHeader.EVENT_HEADER_REFRESH_POWER_UI, OnPowerChanged);
        Refresh(HeaderControl.GetPower());
    }

    protected override void OnDisable() => EventManager.StopListening<UIHeaderPowerArgs>(EventNameHeader.EVENT_HEADER_REFRESH_POWER_UI, OnPowerChanged);
}
