/*
 * Draws the popup from a snapshot that the opener's getSnapshot delivers, and leaves paying and
 * upgrading to the opener's other delegates. OnOpen keeps those delegates, finds missing parts by
 * name and starts to listen for time ticks and item changes. These events and the three button
 * handlers lead to Refresh, which sets buttons, prices, time and progress. For the rows it calls
 * RefreshChanceTexts, which has them rebuilt only when their set has changed and otherwise just
 * binds new numbers.
 */
namespace HammerHatch.Ui;

/// <summary>
/// Shows the chance of every rarity, and lets them be improved where whoever opened it offers that. It owns nothing: it asks how things
/// stand after each touch, each second, and when one of the two prices can be paid or not.
/// </summary>
public sealed partial class PopupRarity : PopupBase
{
    /// <summary>
    /// Runs parallel to displayedRarities: the row at an index shows the rarity at the same index,
    /// so both are cleared and filled together.
    /// </summary>
    private readonly List<PopupRaritySlot> raritySlots = [];
    private readonly List<Rarity> displayedRarities = [];
    private bool displayedShowNextChance, hasBoundUpgradeButton, hasBoundSkipButton, hasBoundConfirmButton;
    private PopupRarityArgs? popupArgs;

    // Whatever a template does not set is looked for.
    public Button? buttonUpgrade { get; set; }
    public Label? textUpgradeCost { get; set; }
    public SceneObject? objUpgradeRedDot { get; set; }
    public Button? buttonSkip { get; set; }
    public Button? buttonConfirmUpgrade { get; set; }
    public Label? textSkipCost { get; set; }
    public SceneObject? upgradeProgressRoot { get; set; }
    public Label? textRemainingTime { get; set; }
    public Image? upgradeProgress { get; set; }

    /// <summary>Holds the rarities.</summary>
    public SceneObject? raritySlotRoot { get; set; }

    /// <summary>Builds the row of a rarity.</summary>
    public Func<SceneObject>? raritySlotTemplate { get; set; }

    /// <summary>Seconds from one row to the next when all swell.</summary>
    public float upgradeWaveInterval { get; init; } = 0.06f;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        // Arguments of another type become null here; the popup still opens, but Refresh then
        // hides its controls.
        popupArgs = args as PopupRarityArgs;
        if (popupArgs?.getSnapshot == null) GLog.LogError("=== PopupRarity: 未配置稀有度成长数据提供器 ===");
        ResolveReferences();
        Listen<TimeArgs>(EventNameTime.EVENT_TIME_TICK, _ => Refresh());
        Listen<ItemChangeArgs>(EventNameItem.EVENT_ON_ITEM_CHANGED, OnItemChanged);
    }

    public override void OnClosed()
    {
        popupArgs = null;
        base.OnClosed();
    }

    public void OnButtonUpgrade()
    {
        popupArgs?.tryStartUpgrade?.Invoke();
        Refresh();
    }

    public void OnButtonSkip()
    {
        popupArgs?.trySkipUpgrade?.Invoke();
        Refresh();
    }

    public void OnButtonConfirmUpgrade()
    {
        // The answer is kept until after Refresh, which may replace the rows, so that the wave
        // runs over the rows now on show. A missing delegate counts as not improved.
        bool improved = popupArgs?.tryConfirmUpgrade?.Invoke() == true;
        Refresh();
        if (improved) PlayUpgradeWave();
    }

    /// <summary>Finds the parts of the popup by their names.</summary>
    public void ResolveReferences()
    {
        // Here and below, what is already set is kept, so calling this again only fills gaps.
        upgradeProgressRoot ??= Object.FindBelow("xp");
        foreach (Label label in Object.FindAll<Label>())
        {
            // The first label that has one of these names or lies under "action" becomes the
            // price; after that, labels are only tested for the remaining time.
            if (textUpgradeCost == null && (label.Object.Name is "text_coin_cost" or "text_scrap_cost" or "text_upgrade_cost" || IsBelow(label.Object, "action"))) textUpgradeCost = label;
            else if (label.Object.Name == "text_remaining_time") textRemainingTime ??= label;
        }
        upgradeProgress ??= Object.FindAll<Image>().Find(image => image.Object is { Name: "fill", Parent.Name: "bar" });
        List<Button> buttons = Object.FindAll<Button>();
        buttonUpgrade ??= buttons.Find(button => button.Object.Name == "button_upgrade" || IsBelow(button.Object, "action"));
        buttonSkip ??= buttons.Find(button => button.Object.Name == "加速按钮");
        buttonConfirmUpgrade ??= buttons.Find(button => button.Object.Name == "btn_confirm_upgrade");
        // Labels directly under the button are passed over; the price is the first one nested
        // deeper.
        textSkipCost ??= buttonSkip?.Object.FindAll<Label>().Find(label => label.Object.Parent != buttonSkip.Object);
        BindOnce(buttonUpgrade, OnButtonUpgrade, ref hasBoundUpgradeButton);
        BindOnce(buttonSkip, OnButtonSkip, ref hasBoundSkipButton);
        BindOnce(buttonConfirmUpgrade, OnButtonConfirmUpgrade, ref hasBoundConfirmButton);
    }

    public override void Refresh()
    {
        upgradeProgressRoot ??= Object.FindBelow("xp");
        // Without a snapshot the controls are hidden, while the rows keep what they last showed.
        if (popupArgs is not { getSnapshot: { } ask } args || ask() is not { } state)
        {
            upgradeProgressRoot.Show(false);
            buttonUpgrade?.Object.Show(false);
            buttonSkip?.Object.Show(false);
            buttonConfirmUpgrade?.Object.Show(false);
            objUpgradeRedDot.Show(false);
            return;
        }
        RefreshChanceTexts(state.Rarities, state.ChancePercentages, state.NextChancePercentages, state.ShowNextChance);

        // At the highest level the upgrade button stays visible but cannot be pressed, because
        // only canStart looks at IsMaxLevel.
        bool isIdle = !state.IsUpgrading && !state.IsReadyToConfirm, canStart = args.tryStartUpgrade != null && !state.IsMaxLevel && isIdle;
        upgradeProgressRoot.Show(state.IsUpgrading);
        buttonUpgrade?.Object.Show(isIdle && args.tryStartUpgrade != null);
        buttonSkip?.Object.Show(state.IsUpgrading && args.trySkipUpgrade != null);
        buttonConfirmUpgrade?.Object.Show(state.IsReadyToConfirm && args.tryConfirmUpgrade != null);
        // With a cost of 50 the dot appears from 50 owned, not at 49; a cost of 0 never shows it.
        objUpgradeRedDot.Show(canStart && state.UpgradeCost >= 1 && state.OwnedUpgradeMaterial >= state.UpgradeCost);
        // Also where the price is too high: the answer to the touch says what is missing.
        if (buttonUpgrade != null) buttonUpgrade.Interactable = canStart;
        if (buttonSkip != null) buttonSkip.Interactable = state is { IsUpgrading: true, SkipCost: > 0 };

        if (textUpgradeCost != null)
            textUpgradeCost.Text = state.IsMaxLevel ? state.MaxText : UtilityTextFormat.ColorTextTargetWithEnoughColor(state.OwnedUpgradeMaterial, state.UpgradeCost, "white");
        if (textSkipCost != null) textSkipCost.Text = UtilityTextFormat.ColorTextTargetWithEnoughColor(state.OwnedSkipMaterial, state.SkipCost, "white");
        // Shows the time left during an upgrade and otherwise how long the next one would take,
        // capped so that the cast to int cannot overflow.
        if (textRemainingTime != null)
            textRemainingTime.Text = state.IsMaxLevel ? state.MaxText
                : UtilityTime.GetTimeFormat((int)Math.Min(int.MaxValue, state.IsUpgrading ? state.RemainingSeconds : state.UpgradeDurationSeconds));
        if (upgradeProgress != null) upgradeProgress.FillAmount = state.Progress;
        Dress(args, state);
    }

    public void PlayUpgradeWave()
    {
        // At the default interval the rows start after 0, 0.06, 0.12 seconds and so on.
        for (int i = 0; i < raritySlots.Count; i++) raritySlots[i].PlayUpgradePulse(upgradeWaveInterval * i);
    }

    private void OnItemChanged(ItemChangeArgs? args)
    {
        // An event without an item name may concern either price, so it refreshes too.
        if (string.IsNullOrEmpty(args?.itemName) || args.itemName == popupArgs?.upgradeCostItemName || args.itemName == popupArgs?.skipCostItemName) Refresh();
    }

    private void RefreshChanceTexts(IReadOnlyList<Rarity> rarities, float[] chances, float[] nextChances, bool showNextChance)
    {
        // The next chances are checked only if they are to be shown. Surplus entries are ignored,
        // but too few leave the old rows untouched.
        if (rarities.Count == 0 || chances.Length < rarities.Count || showNextChance && nextChances.Length < rarities.Count)
        {
            GLog.LogError("=== PopupRarity: 当前等级或下一等级概率配置不完整 ===");
            return;
        }
        // All rarities are checked before the first row changes, so a bad one cannot leave a
        // half-built list.
        foreach (Rarity rarity in rarities)
        {
            if (RarityUtility.IsDefined(rarity)) continue;
            GLog.LogError($"=== PopupRarity: 无效稀有度 [{rarity}] ===");
            return;
        }
        // Refresh comes here every tick, so rows are rebuilt only if the rarities, their order or
        // the display mode changed, or a row no longer exists.
        if (showNextChance != displayedShowNextChance || !displayedRarities.SequenceEqual(rarities) || raritySlots.Count != rarities.Count || !raritySlots.TrueForAll(slot => slot.Exists()))
            BuildRaritySlots(rarities, showNextChance);
        // Counts the rows and not the rarities: after a failed build there are none, and nothing
        // is bound.
        for (int i = 0; i < raritySlots.Count; i++) raritySlots[i].Bind(displayedRarities[i], chances[i], showNextChance ? nextChances[i] : 0, showNextChance);
    }

    private void BuildRaritySlots(IReadOnlyList<Rarity> rarities, bool showNextChance)
    {
        // Cleared before the check below, so that a failed build leaves a count of 0 and the next
        // refresh tries again.
        raritySlots.Clear();
        displayedRarities.Clear();
        displayedShowNextChance = showNextChance;
        if (raritySlotRoot == null || raritySlotTemplate == null)
        {
            GLog.LogError("=== PopupRarity: 未绑定稀有度槽容器或预制体 ===");
            return;
        }
        // New rows take the place of the first old one. With a title, two rows and a footer this
        // starts at 4 and drops to 1, so the new rows stay between title and footer; without old
        // rows they go to the end.
        int at = raritySlotRoot.Children.Count;
        foreach (PopupRaritySlot old in raritySlotRoot.FindAll<PopupRaritySlot>())
        {
            if (old.Object.Parent == raritySlotRoot) at = Math.Min(at, old.Object.SiblingIndex);
            old.Object.Active = false;
            old.Object.Destroy();
        }
        foreach (Rarity rarity in rarities)
        {
            SceneObject made = raritySlotRoot.AddChild(raritySlotTemplate());
            made.SiblingIndex = at++;
            // The template has to put a PopupRaritySlot on the very object it returns.
            PopupRaritySlot slot = made.Get<PopupRaritySlot>()!;
            // The zeros are placeholders; RefreshChanceTexts binds the real chances right after
            // the build.
            slot.Bind(rarity, 0, 0, showNextChance);
            raritySlots.Add(slot);
            displayedRarities.Add(rarity);
        }
    }

    /// <summary>
    /// The object itself counts as well as its ancestors.
    /// </summary>
    private static bool IsBelow(SceneObject thing, string name)
    {
        for (SceneObject? up = thing; up != null; up = up.Parent)
            if (up.Name == name) return true;
        return false;
    }

    /// <summary>
    /// The flag keeps a repeated ResolveReferences from subscribing twice, which would run the
    /// action twice for one click. It stays down while the button is missing, so one found later is
    /// still bound.
    /// </summary>
    private static void BindOnce(Button? button, Action action, ref bool isBound)
    {
        if (isBound || button == null) return;
        isBound = true;
        button.Clicked += action;
    }
}
