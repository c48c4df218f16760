/*
 * Runs a summoning panel: shows level, experience, counter and costs, and reports clicks through
 * the callbacks given to Init. Parts are found by name, and each button whose name ends in a
 * number becomes an entry for that count. Refresh matches the options to these entries and stores
 * their costs there, where OnSummonClicked reads them to check payment before it asks for a
 * summon. Clear drops the callbacks, so Init has to be called again before clicks are reported.
 */
using System.Globalization;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>What a place for summoning shows.</summary>
public sealed class UISharedHubSummonArgs
{
    public int level = 1;
    public int experience;
    public int requiredExperience;
    public bool isMaxLevel;
    public bool showProgress = true;

    /// <summary>The item that is paid with; blank for something else.</summary>
    public string? costItemName;

    /// <summary>Icon of what is paid with where that is no item.</summary>
    public Sprite? costIcon;

    /// <summary>How much of it one has, where the inventory does not know.</summary>
    public int ownedCost;

    /// <summary>
    /// Matched to the buttons by count, not by position; a button without an option is hidden.
    /// </summary>
    public IReadOnlyList<UISharedHubSummonOptionArgs>? options;
    /// <summary>
    /// Null hides the counter, which is not the same as 0.
    /// </summary>
    public int? counterValue;
}

/// <summary>One button: how many are summoned at once, and for how much.</summary>
public readonly record struct UISharedHubSummonOptionArgs
{
    /// <summary>
    /// Raises count to at least 1 and cost to at least 0. A default value bypasses this constructor
    /// and has count 0 and visible false, which SetSummonOptions uses to hide a button.
    /// </summary>
    public UISharedHubSummonOptionArgs(int count, int cost, bool visible = true, bool interactable = true, bool showCost = true) =>
        (this.count, this.cost, this.visible, this.interactable, this.showCost) = (Math.Max(1, count), Math.Max(0, cost), visible, interactable, showCost);

    public int count { get; }
    public int cost { get; }
    public bool visible { get; }
    public bool interactable { get; }
    public bool showCost { get; }
}

/// <summary>
/// A place for summoning: level, experience, a counter, and a button for each number at once. It finds its parts by name, so that each
/// feature can give it its own look.
/// </summary>
public sealed class UISharedHubSummon : Component
{
    /// <summary>
    /// Looked up without regard to case. What follows the button prefix is the count, so
    /// "btn_summon_x10" summons 10.
    /// </summary>
    private const string SummonButtonPrefix = "btn_summon_x", SummonRootName = "summon", ProgressRootName = "xp", ProgressTextName = "text_xp",
        LevelTextName = "text_level", CostRootName = "hub_cost", DetailRootName = "通用详情", CounterRootName = "抽奖次数";

    private readonly List<SummonButtonRuntime> summonButtons = [];
    private Action<int>? summonRequested;
    private Action? detailRequested;
    private string costItemName = "";
    /// <summary>
    /// Stands in for the inventory's number when no item is named or there is no ItemSystem.
    /// </summary>
    private int fallbackOwnedCost;
    private bool listenersBound;

    // Whatever a template does not set is looked for.
    public SceneObject? summonRoot { get; set; }
    public SceneObject? progressRoot { get; set; }
    public Slider? progressSlider { get; set; }
    public Image? progressFill { get; set; }
    public Label? textProgress { get; set; }
    public Label? textLevel { get; set; }
    public SceneObject? detailRoot { get; set; }
    public Button? buttonDetail { get; set; }
    public SceneObject? counterRoot { get; set; }
    public Label? textCounter { get; set; }

    public bool IsInitialized { get; private set; }

    private sealed class SummonButtonRuntime
    {
        public required int count;
        public required Button button;
        /// <summary>
        /// Kept because unsubscribing needs an equal delegate; a lambda written anew would not
        /// remove the old one.
        /// </summary>
        public required Action listener;
        public SceneObject? costRoot;
        public Image? costIcon;
        public Label? textCost;
        /// <summary>
        /// Cost from the latest options that showed this button, checked again at the click.
        /// </summary>
        public int cost;
        public bool showCost;
    }

    /// <summary>
    /// The callbacks are set before Refresh because null args lead to Clear, which drops them again
    /// and leaves IsInitialized false.
    /// </summary>
    public void Init(UISharedHubSummonArgs? args, Action<int>? onSummonRequested, Action? onDetailRequested)
    {
        summonRequested = onSummonRequested;
        detailRequested = onDetailRequested;
        IsInitialized = true;
        Refresh(args);
    }

    public void Refresh(UISharedHubSummonArgs? args)
    {
        ResolveReferences();
        // Covers a Refresh that comes before OnCreate, and looks again for buttons if none were
        // found earlier.
        if (!listenersBound || summonButtons.Count == 0) RebuildButtonBindings();
        if (args == null)
        {
            Clear();
            return;
        }
        SetProgress(args);
        counterRoot.Show(args.counterValue != null);
        if (args.counterValue is { } counter && textCounter != null) textCounter.Text = UtilityTextFormat.GetNumFormat(Math.Max(0, counter));
        SetSummonOptions(args);
    }

    /// <summary>
    /// Hides the buttons but leaves their listeners bound, so a later Init can show them again
    /// without rebuilding. A Refresh alone would show them without callbacks.
    /// </summary>
    public void Clear()
    {
        summonRequested = null;
        detailRequested = null;
        costItemName = "";
        fallbackOwnedCost = 0;
        IsInitialized = false;
        foreach (SummonButtonRuntime entry in summonButtons) entry.button.Object.Show(false);
        progressRoot.Show(false);
        counterRoot.Show(false);
    }

    /// <summary>The first component of a kind, on or below an object, whose own object has a name, in any case.</summary>
    public static T? FindNamedComponent<T>(SceneObject? root, string objectName) where T : Component =>
        root?.FindAll<T>().Find(found => found.Object.Name.Equals(objectName, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Checks the cost but takes nothing; paying is left to the callback. Costs of 0 and costs that
    /// are not shown go straight through, and a count without a button is ignored.
    /// </summary>
    public void OnSummonClicked(int count)
    {
        if (summonButtons.Find(entry => entry.count == count) is not { } option) return;
        if (option is { showCost: true, cost: > 0 } && !CanPay(option)) return;
        summonRequested?.Invoke(count);
    }

    public void OnDetailClicked() => detailRequested?.Invoke();

    protected override void OnCreate()
    {
        ResolveReferences();
        RebuildButtonBindings();
    }

    protected override void OnDestroy() => UnbindButtons();

    private bool CanPay(SummonButtonRuntime option)
    {
        if (string.IsNullOrWhiteSpace(costItemName))
        {
            GLog.LogError($"=== UISharedHubSummon: btn_summon_x{option.count} 配置了消耗，但未注册 costItemName ===");
            return false;
        }
        // Read afresh, as the inventory may have changed since the last Refresh. With 3 owned and
        // a cost of 10, the toast reports 7 missing and the label is redrawn with the 3.
        int owned = OwnedCost();
        if (owned >= option.cost) return true;
        if (ItemSystem.TryGetInstance(out ItemSystem? items)) items.ShowNotEnoughItemToast(costItemName, option.cost - owned);
        else GLog.LogError("=== UISharedHubSummon: ItemSystem 尚未初始化，无法显示物品不足 Toast ===");
        ShowCost(option, owned);
        return false;
    }

    private int OwnedCost() => string.IsNullOrWhiteSpace(costItemName) || !ItemSystem.TryGetInstance(out ItemSystem? items)
        ? fallbackOwnedCost : Math.Max(0, items.GetItemNum(costItemName));

    /// <summary>
    /// Keeps what is already set and looks only for what is null. Roots come before their parts, as
    /// a part is sought below its root. textLevel lies below progressRoot too, so it disappears
    /// along with the progress.
    /// </summary>
    private void ResolveReferences()
    {
        SceneObject? Below(string name) => Object.FindBelow(name, StringComparison.OrdinalIgnoreCase);
        summonRoot ??= Below(SummonRootName);
        progressRoot ??= Below(ProgressRootName);
        progressSlider ??= progressRoot?.Find<Slider>();
        // The track is an image too, and comes first.
        progressFill ??= progressRoot?.FindObject("fill", StringComparison.OrdinalIgnoreCase)?.Get<Image>() ?? progressRoot?.Find<Image>();
        textProgress ??= FindNamedComponent<Label>(progressRoot, ProgressTextName);
        textLevel ??= FindNamedComponent<Label>(progressRoot, LevelTextName);
        detailRoot ??= Below(DetailRootName);
        buttonDetail ??= detailRoot?.Find<Button>();
        counterRoot ??= Below(CounterRootName);
        textCounter ??= counterRoot?.Find<Label>();
    }

    private void RebuildButtonBindings()
    {
        // Without this, a second call would subscribe the detail button twice and list each summon
        // button twice, and a click would be reported more than once.
        UnbindButtons();
        foreach (Button button in summonRoot?.FindAll<Button>() ?? [])
        {
            string name = button.Object.Name;
            // NumberStyles.None accepts digits alone: "btn_summon_x10" gives 10, while
            // "btn_summon_x", "btn_summon_x+5" and "btn_summon_x0" are passed over.
            if (!name.StartsWith(SummonButtonPrefix, StringComparison.OrdinalIgnoreCase)
                || !int.TryParse(name.AsSpan(SummonButtonPrefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int count) || count < 1) continue;
            SceneObject? cost = button.Object.FindObject(CostRootName, StringComparison.OrdinalIgnoreCase);
            summonButtons.Add(new SummonButtonRuntime
            {
                count = count, button = button, costRoot = cost, costIcon = cost?.Find<Image>(), textCost = cost?.Find<Label>(), listener = () => OnSummonClicked(count),
            });
        }
        summonButtons.Sort(static (a, b) => a.count.CompareTo(b.count));
        foreach (SummonButtonRuntime entry in summonButtons) entry.button.Clicked += entry.listener;
        if (buttonDetail != null) buttonDetail.Clicked += OnDetailClicked;
        listenersBound = true;
    }

    /// <summary>
    /// Also works before anything is bound, since removing a handler that is not subscribed does
    /// nothing. The entries may be cleared only after their listeners are removed, as they hold the
    /// delegates.
    /// </summary>
    private void UnbindButtons()
    {
        foreach (SummonButtonRuntime entry in summonButtons) entry.button.Clicked -= entry.listener;
        if (buttonDetail != null) buttonDetail.Clicked -= OnDetailClicked;
        summonButtons.Clear();
        listenersBound = false;
    }

    private void SetProgress(UISharedHubSummonArgs args)
    {
        progressRoot.Show(args.showProgress);
        if (!args.showProgress) return;
        // 30 of 120 gives 0.25 and 150 of 120 gives 1, though the text still reads "150/120". A
        // requirement below 1 gives an empty bar instead of a division by zero.
        float value = args.isMaxLevel ? 1 : args.requiredExperience >= 1 ? Math.Clamp((float)args.experience / args.requiredExperience, 0, 1) : 0;
        // Set without notifying, so that a refresh is not taken for a change by the user. The
        // image is filled directly only where there is no slider.
        if (progressSlider != null) progressSlider.SetWithoutNotify(value);
        else if (progressFill != null) progressFill.FillAmount = value;
        if (textProgress != null)
            textProgress.Text = args.isMaxLevel ? "MAX" : string.Create(CultureInfo.InvariantCulture, $"{Math.Max(0, args.experience)}/{Math.Max(0, args.requiredExperience)}");
        textLevel?.Say("dynamic:level_x", UILocalizationArgument.Raw(Math.Max(1, args.level).ToString(CultureInfo.InvariantCulture)));
    }

    private void SetSummonOptions(UISharedHubSummonArgs args)
    {
        // The name and the fallback have to be stored before OwnedCost is called, as it reads
        // both.
        costItemName = args.costItemName ?? "";
        fallbackOwnedCost = Math.Max(0, args.ownedCost);
        int owned = OwnedCost();
        foreach (SummonButtonRuntime entry in summonButtons)
        {
            // No options, or none with this count, ends in the default value, whose visible is
            // false.
            UISharedHubSummonOptionArgs option = args.options?.FirstOrDefault(option => option.count == entry.count) ?? default;
            entry.button.Object.Show(option.visible);
            if (!option.visible) continue;
            entry.button.SetUsable(option.interactable);
            (entry.cost, entry.showCost) = (option.cost, option.showCost);
            entry.costRoot.Show(option.showCost);
            if (!option.showCost) continue;
            if (entry.costIcon != null) ShowCostIcon(entry.costIcon, args);
            ShowCost(entry, owned);
        }
    }

    /// <summary>
    /// A named item's icon goes before costIcon. With neither, the image is disabled rather than
    /// drawn without a sprite.
    /// </summary>
    private void ShowCostIcon(Image image, UISharedHubSummonArgs args)
    {
        if (!string.IsNullOrWhiteSpace(costItemName))
        {
            image.ShowIcon(ItemUtility.GetItemIcon(costItemName));
            return;
        }
        image.PreserveAspect = true;
        image.Sprite = args.costIcon;
        image.Enabled = args.costIcon != null;
    }

    /// <summary>
    /// Used for each refresh and again after a refused payment, so the label follows the number
    /// last read.
    /// </summary>
    private static void ShowCost(SummonButtonRuntime entry, int owned)
    {
        if (entry.textCost != null) entry.textCost.Text = UtilityTextFormat.ColorTextTargetWithEnoughColor(owned, Math.Max(0, entry.cost), "white");
    }
}
