/*
 * Raises the anvil's level in steps whose state lies in two saved timestamps. A finish of 0 means
 * that nothing runs, a finish ahead of server time means waiting, and a finish that has been
 * reached means ready. Starting pays coins and sets both stamps; time, or gems through the skip,
 * brings the ready state; only the confirmation raises the level and sets the stamps back to 0.
 * The snapshots derive what the popup shows from these values, and the popup calls back into the
 * start, skip and confirm methods. A cancellable timer announces the end of the waiting.
 */
using HammerHatch.Guide;
using HammerHatch.Ui;

namespace HammerHatch.Gear;

// The anvil's level: paid in coins, waited for, and taken over by the player.
public sealed partial class GearSystem
{
    public const string ForgeUpgradeTutorialOneShotId = "gear.forge_upgrade_revealed.v1";
    public const string ForgeUpgradeTutorialSequenceId = "plot_seq_guide_gear_forge_upgrade";
    private const string MaxLevelKey = "gear:max";

    /// <summary>
    /// Set while a delayed refresh is pending, otherwise null. It also tells a running refresh
    /// whether it is still the current one.
    /// </summary>
    private CancellationTokenSource? forgeRarityCompletionCancellation;

    /// <summary>Whether the next level can be had now: paid for, or taken over.</summary>
    public bool CanUpgradeForgeRarity()
    {
        EnsureUserDataReady();
        if (!FeatureUtility.CheckIsUnlock(FeatureName) || userdata.forgeRarityLevel >= GearRarityProgression.MaxLevel) return false;
        // Once an upgrade has been paid for, coins no longer count: the answer is false during the
        // waiting and true when it is over.
        if (userdata.forgeRarityUpgradeFinishTimestamp > 0) return IsForgeRarityReady();
        int cost = GearRarityProgression.GetUpgradeCoinCost(userdata.forgeRarityLevel);
        return cost > 0 && ItemControl.TryGetItemNum(ItemConstant.CURRENCY_COIN, out int coins) && coins >= cost;
    }

    public GearRarityProgressionSnapshot GetForgeRaritySnapshot()
    {
        EnsureUserDataReady();
        int level = userdata.forgeRarityLevel;
        long now = ServerTime.CurrentTimestamp, start = userdata.forgeRarityUpgradeStartTimestamp, finish = userdata.forgeRarityUpgradeFinishTimestamp;
        bool isUpgrading = now < finish, isReady = IsForgeRarityReady();
        // A running or ready upgrade takes its length from the saved stamps, otherwise the table's
        // length for this level is shown. With start 1000, finish 1600 and now 1200, the duration
        // is 600, the remaining time 400 and the progress 200/600, about 0.33. The lower bound of
        // 1 keeps the division below from dividing by zero.
        int duration = isUpgrading || isReady ? (int)Math.Clamp(finish - start, 1, int.MaxValue) : GearRarityProgression.GetUpgradeDurationSeconds(level);
        long remaining = isUpgrading ? finish - now : 0;
        float progress = isUpgrading ? (now - start) / (float)duration : isReady || level >= GearRarityProgression.MaxLevel ? 1 : 0;
        return new GearRarityProgressionSnapshot(level, GearRarityProgression.GetUpgradeCoinCost(level), Owned(ItemConstant.CURRENCY_COIN),
            GearRarityProgression.GetSkipGemCost(remaining), Owned(ItemConstant.CURRENCY_GEM), duration, start, finish, remaining, progress, isUpgrading,
            GearRarityProgression.GetDisplayPercentages(level), isReady);

        static int Owned(string itemName) => ItemControl.TryGetItemNum(itemName, out int count) ? count : 0;
    }

    public PopupRaritySnapshot GetForgeRarityPopupSnapshot()
    {
        GearRarityProgressionSnapshot now = GetForgeRaritySnapshot();
        return new PopupRaritySnapshot(now.CoinCost, now.OwnedCoin, now.SkipGemCost, now.OwnedGem, now.UpgradeDurationSeconds, now.RemainingSeconds, now.IsUpgrading,
            now.Progress, now.IsMaxLevel, now.IsMaxLevel ? LocalizationResolver.GetLocalization(MaxLevelKey) : "", now.ChancePercentages,
            GearRarityProgression.GetDisplayPercentages(now.NextLevel), showNextChance: true, isReadyToConfirm: now.IsReadyToConfirm);
    }

    /// <summary>Shows the chances of the anvil and lets it be improved.</summary>
    public void OpenGearRarity() => PopupControl.TryOnPlayerPopup(new PopupRarityArgs
    {
        popupName = PopupRarityName,
        getSnapshot = GetForgeRarityPopupSnapshot,
        tryStartUpgrade = TryStartForgeRarityUpgrade,
        trySkipUpgrade = () => TrySkipForgeRarityUpgrade(out _),
        tryConfirmUpgrade = TryConfirmForgeRarityUpgrade,
        upgradeCostItemName = ItemConstant.CURRENCY_COIN,
        skipCostItemName = ItemConstant.CURRENCY_GEM,
    });

    /// <summary>Pays for the next level and begins the waiting.</summary>
    public bool TryStartForgeRarityUpgrade()
    {
        EnsureUserDataReady();
        int level = userdata.forgeRarityLevel, cost = GearRarityProgression.GetUpgradeCoinCost(level), duration = GearRarityProgression.GetUpgradeDurationSeconds(level);
        // Payment stands last, so coins are taken only when every other condition holds. A finish
        // above 0 also refuses a level that is ready but not yet confirmed.
        if (level >= GearRarityProgression.MaxLevel || userdata.forgeRarityUpgradeFinishTimestamp > 0 || cost < 1 || duration < 0
            || !TryPay(ItemConstant.CURRENCY_COIN, cost)) return false;
        long now = ServerTime.CurrentTimestamp;
        // Without a waiting time the upgrade becomes ready at once, but the player still has to
        // confirm it. At now 1000 the stamps become 999 and 1000.
        if (duration > 0)
        {
            (userdata.forgeRarityUpgradeStartTimestamp, userdata.forgeRarityUpgradeFinishTimestamp) = (now, now + duration);
            NotifyForgeRarityProgressionChanged();
            ActionControl.OnTriggerAction(ActionForgeResourceUpdate, "forge_rarity_upgrade_started");
            ScheduleForgeRarityCompletionRefresh();
        }
        else FinishWaiting(now - 1, now);
        return true;
    }

    /// <summary>Ends the waiting for gems.</summary>
    public bool TrySkipForgeRarityUpgrade(out int gemCost)
    {
        EnsureUserDataReady();
        long now = ServerTime.CurrentTimestamp, start = userdata.forgeRarityUpgradeStartTimestamp;
        // The price follows the seconds still to wait. With no upgrade running the finish is 0 and
        // the difference negative, hence the floor of 0. The caller gets the price even when the
        // skip is refused.
        gemCost = GearRarityProgression.GetSkipGemCost(Math.Max(0, userdata.forgeRarityUpgradeFinishTimestamp - now));
        if (gemCost < 1 || !TryPay(ItemConstant.CURRENCY_GEM, gemCost)) return false;
        // Finish moves to now, while start stays unless that would leave less than a second
        // between them. Start 1000 skipped at 1200 gives 1000 and 1200; skipped at 1000 it gives
        // 999 and 1000.
        FinishWaiting(start > 0 ? Math.Min(start, now - 1) : now - 1, now);
        return true;
    }

    /// <summary>Takes over the level that was waited for.</summary>
    public bool TryConfirmForgeRarityUpgrade()
    {
        EnsureUserDataReady();
        if (!IsForgeRarityReady()) return false;
        // Level and stamps change together before anyone is notified, so listeners find the new
        // level with no upgrade running.
        userdata.forgeRarityLevel = GearRarityProgression.ClampLevel(userdata.forgeRarityLevel + 1);
        userdata.forgeRarityUpgradeStartTimestamp = userdata.forgeRarityUpgradeFinishTimestamp = 0;
        CancelForgeRarityCompletionRefresh();
        NotifyForgeRarityProgressionChanged();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, "forge_rarity_upgrade_completed");
        return true;
    }

    public void NotifyForgeRarityProgressionChanged()
    {
        EnsureUserDataReady();
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_RARITY_PROGRESSION_CHANGED, new GearRarityProgressionChangedArgs
        {
            level = userdata.forgeRarityLevel,
            isUpgrading = ServerTime.CurrentTimestamp < userdata.forgeRarityUpgradeFinishTimestamp,
            isReadyToConfirm = IsForgeRarityReady(),
        });
    }

    /// <summary>Whether the player should be told that the anvil can be improved: not before he has made his first pieces.</summary>
    public static bool ShouldPresentForgeUpgradeTutorial() =>
        userdata is { forgeRarityLevel: GearRarityProgression.MinLevel, forgeRarityUpgradeFinishTimestamp: 0 }
        && !userdata.HasPendingStarterForgeGuarantee() && !IsStarterForgeNavigationLocked();

    /// <summary>
    /// The test for 0 is needed because any current time lies past a finish of 0, which would make
    /// an idle anvil look ready.
    /// </summary>
    private static bool IsForgeRarityReady() =>
        userdata.forgeRarityUpgradeFinishTimestamp > 0 && ServerTime.CurrentTimestamp >= userdata.forgeRarityUpgradeFinishTimestamp;

    private void FinishWaiting(long start, long finish)
    {
        (userdata.forgeRarityUpgradeStartTimestamp, userdata.forgeRarityUpgradeFinishTimestamp) = (start, finish);
        // The skip can come while the timer still runs; left alone, it would announce the same end
        // a second time.
        CancelForgeRarityCompletionRefresh();
        NotifyForgeRarityProgressionChanged();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, "forge_rarity_upgrade_ready");
    }

    /// <summary>Tells the game when the waiting is over.</summary>
    private void ScheduleForgeRarityCompletionRefresh()
    {
        CancelForgeRarityCompletionRefresh();
        long remaining = userdata.forgeRarityUpgradeFinishTimestamp - ServerTime.CurrentTimestamp;
        if (remaining < 1)
        {
            RedDotControl.Refresh(RedDotForgeRarity);
            return;
        }
        forgeRarityCompletionCancellation = new CancellationTokenSource();
        // One second is added so that server time has passed the finish when the refresh reads it;
        // 600 seconds left means a delay of 601.
        RefreshAfter(remaining + 1, forgeRarityCompletionCancellation).Forget();
    }

    private async Task RefreshAfter(long seconds, CancellationTokenSource own)
    {
        try { await Wait.UnscaledSeconds(seconds, own.Token); }
        catch (OperationCanceledException) { return; }
        // Another schedule may have put its own source into the field meanwhile, and that one must
        // not be cancelled from here.
        if (forgeRarityCompletionCancellation == own) CancelForgeRarityCompletionRefresh();
        NotifyForgeRarityProgressionChanged();
        RedDotControl.Refresh(RedDotForgeRarity);
    }

    private void CancelForgeRarityCompletionRefresh()
    {
        // Cancel has to come before Dispose, since a disposed source throws when cancelled.
        forgeRarityCompletionCancellation?.Cancel();
        forgeRarityCompletionCancellation?.Dispose();
        forgeRarityCompletionCancellation = null;
    }
}
