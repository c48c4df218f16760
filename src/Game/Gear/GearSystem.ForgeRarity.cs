/*
 * Runs the timed raising of forgeRarityLevel: a start takes coins and sets the wait, the clock or
 * gems end it, and a separate confirmation completes it. ForgeLevelRules works on the record,
 * while the methods here take payment and pass each successful step to TellForgeLevel. That raises
 * the event, triggers the action and schedules the wait anew. The finish time lies in the record
 * and not in the running task, so Init can resume a wait by scheduling it again. The popup gets
 * its figures and its buttons' work as callbacks to these same methods.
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

    /// <summary>Seconds of real time.</summary>
    private const long LongestSleep = 5;

    /// <summary>
    /// Set only while a RefreshAt wait is current; it also serves as that wait's identity, which
    /// RefreshAt compares with its own source.
    /// </summary>
    private CancellationTokenSource? forgeRarityCompletionCancellation;

    /// <inheritdoc cref="ForgeLevelRules.CanAdvance"/>
    public bool CanUpgradeForgeRarity()
    {
        // Needed here because the next line reads userdata directly and not through Record, whose
        // getter would do this.
        EnsureUserDataReady();
        return FeatureUtility.CheckIsUnlock(FeatureName) && ForgeLevelRules.CanAdvance(userdata, Table, ServerTime.CurrentTimestamp, CountOwned(ItemConstant.CURRENCY_COIN));
    }

    public GearRarityProgressionSnapshot GetForgeRaritySnapshot() =>
        ForgeLevelRules.Describe(Record, Table, ServerTime.CurrentTimestamp, CountOwned(ItemConstant.CURRENCY_COIN), CountOwned(ItemConstant.CURRENCY_GEM));

    public PopupRaritySnapshot GetForgeRarityPopupSnapshot()
    {
        // Taken once, so that price, time left and readiness in the popup all stem from the same
        // call.
        GearRarityProgressionSnapshot now = GetForgeRaritySnapshot();
        return new PopupRaritySnapshot(now.CoinCost, now.OwnedCoin, now.SkipGemCost, now.OwnedGem, now.UpgradeDurationSeconds, now.RemainingSeconds, now.IsUpgrading,
            now.Progress, now.IsMaxLevel, now.IsMaxLevel ? LocalizationResolver.GetLocalization(MaxLevelKey) : "", now.ChancePercentages,
            GearRarityProgression.GetDisplayPercentages(now.NextLevel), showNextChance: true, isReadyToConfirm: now.IsReadyToConfirm);
    }

    /// <summary>Shows the chances of the anvil and lets it be improved.</summary>
    public void OpenGearRarity() => PopupControl.TryOnPlayerPopup(new PopupRarityArgs
    {
        getSnapshot = GetForgeRarityPopupSnapshot,
        tryStartUpgrade = TryStartForgeRarityUpgrade,
        trySkipUpgrade = () => TrySkipForgeRarityUpgrade(out _),
        tryConfirmUpgrade = TryConfirmForgeRarityUpgrade,
        upgradeCostItemName = ItemConstant.CURRENCY_COIN,
        skipCostItemName = ItemConstant.CURRENCY_GEM,
        opened = static popup => popup.buttonUpgrade.Object.GetOrAdd<TutorialButtonTarget>().SetButtonId("btn_forge_upgrade"),
    });

    /// <summary>Pays for the next level and begins the waiting.</summary>
    public bool TryStartForgeRarityUpgrade()
    {
        int price = ForgeLevelRules.GetPrice(Record, Table);
        // A price below 1 refuses before any payment is tried, and Begin is reached only once
        // TryPay has succeeded.
        if (price < 1 || !TryPay(ItemConstant.CURRENCY_COIN, price)) return false;
        // Begin and IsReady get the same second; if the wait is already over at that second, the
        // step told is "ready" and not "started".
        long now = ServerTime.CurrentTimestamp;
        ForgeLevelRules.Begin(userdata, Table, now);
        TellForgeLevel(ForgeLevelRules.IsReady(userdata, now) ? "forge_rarity_upgrade_ready" : "forge_rarity_upgrade_started");
        return true;
    }

    /// <summary>Ends the waiting for gems.</summary>
    public bool TrySkipForgeRarityUpgrade(out int gemCost)
    {
        long now = ServerTime.CurrentTimestamp;
        // The floor of 0 covers a finish that has passed or was never set: with finish 1000, 60
        // seconds are priced at 940, and 0 instead of -10 at 1010. The cost is handed out even
        // when the skip is then refused.
        gemCost = GearRarityProgression.GetSkipGemCost(Math.Max(0, Record.forgeRarityUpgradeFinishTimestamp - now));
        if (gemCost < 1 || !TryPay(ItemConstant.CURRENCY_GEM, gemCost)) return false;
        ForgeLevelRules.Finish(userdata, now);
        TellForgeLevel("forge_rarity_upgrade_ready");
        return true;
    }

    /// <inheritdoc cref="ForgeLevelRules.TryConfirm"/>
    public bool TryConfirmForgeRarityUpgrade()
    {
        if (!ForgeLevelRules.TryConfirm(Record, ServerTime.CurrentTimestamp)) return false;
        TellForgeLevel("forge_rarity_upgrade_completed");
        return true;
    }

    public void NotifyForgeRarityProgressionChanged()
    {
        EnsureUserDataReady();
        // At the finish second isUpgrading is already false: with finish 1000 it is true at 999
        // and false at 1000. RefreshAt stops waiting at the same boundary, so its notice never
        // reports a running upgrade for an unchanged finish.
        EventManager.TriggerEvent(EventNameGear.EVENT_GEAR_RARITY_PROGRESSION_CHANGED, new GearRarityProgressionChangedArgs
        {
            level = userdata.forgeRarityLevel,
            isUpgrading = ServerTime.CurrentTimestamp < userdata.forgeRarityUpgradeFinishTimestamp,
            isReadyToConfirm = ForgeLevelRules.IsReady(userdata, ServerTime.CurrentTimestamp),
        });
    }

    /// <summary>Whether the player should be told that the anvil can be improved: not before he has made his first pieces.</summary>
    public static bool ShouldPresentForgeUpgradeTutorial() =>
        userdata is { forgeRarityLevel: GearRarityProgression.MinLevel, forgeRarityUpgradeFinishTimestamp: 0 }
        && !userdata.HasPendingStarterForgeGuarantee() && !IsStarterForgeNavigationLocked();

    /// <summary>
    /// Every paid or confirmed step ends here, after the record was changed, since the event's
    /// values are read from it. Scheduling again starts the wait after a start, and drops the old
    /// one after a skip.
    /// </summary>
    private void TellForgeLevel(string step)
    {
        NotifyForgeRarityProgressionChanged();
        ActionControl.OnTriggerAction(ActionForgeResourceUpdate, step);
        ScheduleForgeRarityCompletionRefresh();
    }

    /// <summary>Tells the game when the waiting is over.</summary>
    private void ScheduleForgeRarityCompletionRefresh()
    {
        // Cancelling first keeps at most one wait current, however often this is called.
        CancelForgeRarityCompletionRefresh();
        ForgeLevelRules.TrimWaiting(userdata, Table, ServerTime.CurrentTimestamp);
        // Read only after TrimWaiting, which is handed the record and may move the finish.
        long finish = userdata.forgeRarityUpgradeFinishTimestamp;
        // Covers both no upgrade (finish 0) and one that ended earlier, such as while the game was
        // closed; only the red dot needs a refresh then.
        if (finish <= ServerTime.CurrentTimestamp)
        {
            RedDotControl.Refresh(RedDotForgeRarity);
            return;
        }
        forgeRarityCompletionCancellation = new CancellationTokenSource();
        RefreshAt(finish, forgeRarityCompletionCancellation).Forget();
    }

    private async Task RefreshAt(long finish, CancellationTokenSource own)
    {
        // Each pass measures the rest anew and sleeps one second longer than it, but at most 5: 12
        // left sleeps 5, 7 left sleeps 5, 2 left sleeps 3. Cancellation leaves without telling
        // anyone.
        try
        {
            // In short steps: behind a minimised window the frames stand still while the clock goes on.
            for (long left; (left = finish - ServerTime.CurrentTimestamp) > 0;) await Wait.UnscaledSeconds(Math.Min(left + 1, LongestSleep), own.Token);
        }
        catch (OperationCanceledException) { return; }
        // A newer schedule may have put its own source into the field, and cancelling that would
        // stop the wrong wait.
        if (forgeRarityCompletionCancellation == own) CancelForgeRarityCompletionRefresh();
        // Only time has passed and the record is unchanged, so no action is triggered as
        // TellForgeLevel would do.
        NotifyForgeRarityProgressionChanged();
        RedDotControl.Refresh(RedDotForgeRarity);
    }

    private void CancelForgeRarityCompletionRefresh()
    {
        // Cancel must come before Dispose, as a disposed source throws on Cancel. The null at the
        // end lets this be called again, as OnDestroy may do with no wait running.
        forgeRarityCompletionCancellation?.Cancel();
        forgeRarityCompletionCancellation?.Dispose();
        forgeRarityCompletionCancellation = null;
    }
}
