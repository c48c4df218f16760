/*
 * Keeps the popup in step with a snapshot that its opener supplies. OnOpen stores the arguments
 * and listens for the time tick and item changes; those and the three buttons lead to Refresh,
 * which asks for a new snapshot, derives rows, buttons, prices and time from it, then calls Dress.
 * Rows are reused from one refresh to the next, and rebuilt when the rarities or the showing of
 * the next level change, or when a row is gone. raritySlots and displayedRarities run in parallel:
 * index i means the same row in both.
 */
using HammerHatch.Assets;

namespace HammerHatch.Ui;

/// <summary>
/// Shows the chance of every rarity, and lets them be improved where whoever opened it offers that. It owns nothing: it asks how things
/// stand after each touch, each second, and when one of the two prices can be paid or not.
/// </summary>
public sealed partial class PopupRarity : PopupBase
{
    private readonly List<PopupRaritySlot> raritySlots = [];
    /// <summary>
    /// A copy of the rarities that the rows were built for, so a change in the caller's own list is
    /// noticed at the next refresh.
    /// </summary>
    private readonly List<Rarity> displayedRarities = [];
    private bool displayedShowNextChance;
    private PopupRarityArgs? popupArgs;

    public required Button buttonUpgrade { get; init; }
    public required Label textUpgradeCost { get; init; }
    public required SceneObject objUpgradeRedDot { get; init; }
    public required Button buttonSkip { get; init; }
    public required Button buttonConfirmUpgrade { get; init; }
    public required Label textSkipCost { get; init; }
    public required SceneObject upgradeProgressRoot { get; init; }
    public required Label textRemainingTime { get; init; }
    public required Image upgradeProgress { get; init; }

    /// <summary>Holds the rarities.</summary>
    public required SceneObject raritySlotRoot { get; init; }

    /// <summary>Builds the row of a rarity.</summary>
    public required Func<SceneObject> raritySlotTemplate { get; init; }

    /// <summary>Seconds from one row to the next when all swell.</summary>
    public float upgradeWaveInterval { get; init; } = 0.06f;

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        popupArgs = args as PopupRarityArgs;
        if (popupArgs?.getSnapshot == null) GLog.LogError("=== PopupRarity: 未配置稀有度成长数据提供器 ===");
        popupArgs?.opened?.Invoke(this);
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
        bool improved = popupArgs?.tryConfirmUpgrade?.Invoke() == true;
        // Comes before the wave, because a refresh may replace the rows that are to swell.
        Refresh();
        if (!improved) return;
        AudioManager.PlayEffect("sfx_ui_level_up", AudioSFXChannel.UI);
        PlayUpgradeWave();
    }

    public override void Refresh()
    {
        // No arguments, no provider and a null snapshot end alike: actions and bar are hidden,
        // rows and texts stay as they were.
        if (popupArgs is not { getSnapshot: { } ask } args || ask() is not { } state)
        {
            upgradeProgressRoot.Show(false);
            buttonUpgrade.Object.Show(false);
            buttonSkip.Object.Show(false);
            buttonConfirmUpgrade.Object.Show(false);
            objUpgradeRedDot.Show(false);
            return;
        }
        RefreshChanceTexts(state.Rarities, state.ChancePercentages, state.NextChancePercentages, state.ShowNextChance);

        bool isIdle = !state.IsUpgrading && !state.IsReadyToConfirm, canStart = args.tryStartUpgrade != null && !state.IsMaxLevel && isIdle;
        upgradeProgressRoot.Show(state.IsUpgrading);
        buttonUpgrade.Object.Show(isIdle && args.tryStartUpgrade != null);
        buttonSkip.Object.Show(state.IsUpgrading && args.trySkipUpgrade != null);
        buttonConfirmUpgrade.Object.Show(state.IsReadyToConfirm && args.tryConfirmUpgrade != null);
        // Needs a real price that can be paid: at a cost of 50 it shows from 50 owned, at a cost
        // of 0 not at all.
        objUpgradeRedDot.Show(canStart && state.UpgradeCost >= 1 && state.OwnedUpgradeMaterial >= state.UpgradeCost);
        // Also where the price is too high: the answer to the touch says what is missing.
        buttonUpgrade.Interactable = canStart;
        buttonSkip.Interactable = state is { IsUpgrading: true, SkipCost: > 0 };

        textUpgradeCost.Text = state.IsMaxLevel ? state.MaxText : UtilityTextFormat.ColorTextTargetWithEnoughColor(state.OwnedUpgradeMaterial, state.UpgradeCost, "white");
        textSkipCost.Text = UtilityTextFormat.ColorTextTargetWithEnoughColor(state.OwnedSkipMaterial, state.SkipCost, "white");
        // The remaining seconds are a long; capping them before the cast keeps a huge value from
        // wrapping into a wrong or negative time.
        textRemainingTime.Text = state.IsMaxLevel ? state.MaxText
            : UtilityTime.GetTimeFormat((int)Math.Min(int.MaxValue, state.IsUpgrading ? state.RemainingSeconds : state.UpgradeDurationSeconds));
        upgradeProgress.FillAmount = state.Progress;
        Dress(args, state);
    }

    public void PlayUpgradeWave()
    {
        // Row i waits i intervals: at 0.06 the seventh row starts after 0.36 seconds.
        for (int i = 0; i < raritySlots.Count; i++) raritySlots[i].PlayUpgradePulse(upgradeWaveInterval * i);
    }

    private void OnItemChanged(ItemChangeArgs? args)
    {
        // A change without an item name may concern either price, so it refreshes too.
        if (string.IsNullOrEmpty(args?.itemName) || args.itemName == popupArgs?.upgradeCostItemName || args.itemName == popupArgs?.skipCostItemName) Refresh();
    }

    private void RefreshChanceTexts(IReadOnlyList<Rarity> rarities, float[] chances, float[] nextChances, bool showNextChance)
    {
        // Longer arrays are accepted; shorter ones would be read past their end below. The next
        // chances count where they are shown. On an error the rows stay as they are.
        if (rarities.Count == 0 || chances.Length < rarities.Count || showNextChance && nextChances.Length < rarities.Count)
        {
            GLog.LogError("=== PopupRarity: 当前等级或下一等级概率配置不完整 ===");
            return;
        }
        foreach (Rarity rarity in rarities)
        {
            if (RarityUtility.IsDefined(rarity)) continue;
            GLog.LogError($"=== PopupRarity: 无效稀有度 [{rarity}] ===");
            return;
        }
        // Rows that still fit are bound again in place, so a tick does not cut off a running
        // swell.
        if (showNextChance != displayedShowNextChance || !displayedRarities.SequenceEqual(rarities) || raritySlots.Count != rarities.Count || !raritySlots.TrueForAll(slot => slot.Exists()))
            BuildRaritySlots(rarities, showNextChance);
        for (int i = 0; i < raritySlots.Count; i++) raritySlots[i].Bind(displayedRarities[i], chances[i], showNextChance ? nextChances[i] : 0, showNextChance);
    }

    private void BuildRaritySlots(IReadOnlyList<Rarity> rarities, bool showNextChance)
    {
        raritySlots.Clear();
        displayedRarities.Clear();
        displayedShowNextChance = showNextChance;
        // New rows take the place of the old ones among other children: with old rows at 2 to 8
        // this falls to 2, with none it stays at the end.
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
            PopupRaritySlot slot = made.Get<PopupRaritySlot>()!;
            // Zeros for now; RefreshChanceTexts binds the real chances right after the rebuild.
            slot.Bind(rarity, 0, 0, showNextChance);
            raritySlots.Add(slot);
            displayedRarities.Add(rarity);
        }
    }
}
