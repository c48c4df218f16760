/*
 * Keeps track of which offers the player can buy, and sells them. PromoRules changes the saved
 * states, RefreshAvailability applies it to the player's record, and TryGetActive is the check
 * that lists, popups and purchases go through. A purchase runs from PurchaseCurrentReward through
 * Sell to CompletePurchaseAsync, which announces and saves it. Deliver joins at Sell, because an
 * offer already paid for must not fail on its end time. Offers being bought are held in
 * purchasingSeries, which is shared with Sale.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Campaign;
using HammerHatch.Gear;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

public static class EventNamePromo
{
    /// <summary>Offers have come or gone.</summary>
    public const string EVENT_PROMO_REFRESH = "EVENT_PROMO_REFRESH";
}

public sealed class PromoRefreshArgs : EventArgs
{
    /// <summary>"" for all.</summary>
    public string seriesId = "";
}

/// <summary>Offers for a while: a piece of gear, a pet or a mount, each where it is needed.</summary>
public sealed class PromoSystem : GameSystem<PromoSystem>
{
    /// <summary>
    /// Names the saved record and is also passed to StorePrice.Of with the series id, so changing
    /// it touches both saved data and sales.
    /// </summary>
    public const string UserDataKey = "Promo";
    private const string ActionPromoUpdate = "action_promo_update", SaveActionStateUpdate = "promo_state_update",
        SaveActionViewed = "promo_popup_viewed", SaveActionPurchase = "promo_purchase_complete";

    /// <summary>
    /// Sale.Run is handed purchasingSeries, and IsPurchasing reads it to refuse a second purchase.
    /// The other set limits the log to one entry per invalid offer name, since validation is
    /// repeated while an offer stays unopened.
    /// </summary>
    private readonly HashSet<string> purchasingSeries = new(StringComparer.Ordinal), loggedInvalidSeries = new(StringComparer.Ordinal);

    internal static readonly GameRecord<UserPromo> Saved = new(UserDataKey, static record => record.EnsureValid());

    public static UserPromo userdata => Saved.Value;

    public static void RegisterModuleData() => Saved.Register();

    public void Init()
    {
        // States are brought up to date before listening starts. The listener only notifies:
        // usefulness is worked out whenever TryGetActive is asked and is not stored, so there is
        // nothing to refresh or save.
        RefreshAvailability(persistChanges: true);
        // What is worn decides whether a piece of gear is on offer.
        Listen<GearLoadoutChangedArgs>(EventNameGear.EVENT_GEAR_LOADOUT_CHANGED, static _ => NotifyRefresh(""));
    }

    /// <summary>Opens and ends offers when the player comes home.</summary>
    public void RefreshForLobby()
    {
        // RefreshAvailability does not raise the event itself. It is raised here even if no state
        // changed.
        RefreshAvailability(persistChanges: true);
        NotifyRefresh("");
    }

    public static void NotifyRefresh(string seriesId) =>
        EventManager.TriggerEvent(EventNamePromo.EVENT_PROMO_REFRESH, new PromoRefreshArgs { seriesId = seriesId });

    /// <summary>
    /// With persistChanges false the changes stay in the record and the caller must save them, as
    /// CompletePurchaseAsync does. The save is not awaited here.
    /// </summary>
    public void RefreshAvailability(bool persistChanges)
    {
        bool hasChanged = PromoRules.Refresh(userdata, AllPromo.Ordered, ServerTime.CurrentTimestamp, CanOpen);
        if (!hasChanged || !persistChanges) return;
        ActionControl.OnTriggerAction(ActionPromoUpdate);
        SavePromoStateAsync(SaveActionStateUpdate).Forget();
    }

    /// <summary>What can be bought now, in the order of the names.</summary>
    public List<PromoData> GetActiveSeries()
    {
        // Reading the list can change and save states: overdue offers are ended and reachable ones
        // opened before the filter runs.
        RefreshAvailability(persistChanges: true);
        return [.. AllPromo.Ordered.Where(static series => TryGetActive(series.seriesId, out _, out _))];
    }

    public List<PromoData> GetLobbyActiveSeries() => GetActiveSeries().FindAll(static series => series.ShowInLobbyEntrance);

    public bool TryGetActiveSeries(PromoSeriesType seriesType, [NotNullWhen(true)] out PromoData? result)
    {
        // If several offers of the type are active, the first in AllPromo.Ordered wins.
        result = GetActiveSeries().Find(series => series.SeriesType == seriesType);
        return result != null;
    }

    /// <summary>An offer that can be bought now. One that would give nothing is none: the player may have put the mount together himself.</summary>
    public static bool TryGetActive(string? seriesId, [NotNullWhen(true)] out PromoData? series, [NotNullWhen(true)] out UserPromoSeriesState? state)
    {
        // On false the out values may still be set, for example for an offer that is known but
        // expired, so callers must go by the answer. An empty id finds no offer.
        series = string.IsNullOrEmpty(seriesId) ? null : AllPromo.dictData.GetValueOrDefault(seriesId);
        state = userdata.Find(seriesId);
        return series is { IsUseful: true } && state != null && PromoRules.IsActive(series, state, ServerTime.CurrentTimestamp);
    }

    /// <summary>The offer for a popup that is opened by its address alone: the first that was not seen yet, else the first.</summary>
    public static bool TryResolveSeriesForPopup(string? popupAddress, [NotNullWhen(true)] out PromoData? series)
    {
        // Nothing is refreshed here. An offer past its end is still left out, since IsActive
        // compares the time, but one newly reached appears only after a refresh.
        List<PromoData> fitting =
            AllPromo.Ordered.FindAll(series => series.PopupAddress == popupAddress && TryGetActive(series.seriesId, out _, out _));
        series = fitting.Find(static series => userdata.Find(series.seriesId) is { autoPopupShown: false }) ?? fitting.FirstOrDefault();
        return series != null;
    }

    public static void MarkAutoPopupShown(string seriesId)
    {
        // Leaves both when there is no state and when the popup was already marked, so repeated
        // calls do not save again.
        if (userdata.Find(seriesId) is not { autoPopupShown: false } state) return;
        state.autoPopupShown = true;
        ActionControl.OnTriggerAction(ActionPromoUpdate, seriesId);
        SavePromoStateAsync(SaveActionViewed).Forget();
    }

    public static void OpenSeries(string? seriesId)
    {
        // An offer that ended or became useless since the button was drawn opens nothing.
        if (TryGetActive(seriesId, out PromoData? series, out _))
            PopupControl.TryOnPlayerPopup(new PromoPopupArgs { popupName = series.PopupAddress, seriesId = series.seriesId });
    }

    /// <summary>The price as the player pays it; "" while it is not known.</summary>
    public static string GetLocalPrice(PromoData? series) => StorePrice.Read(series?.iapData?.iapName);

    /// <summary>Whether the store thinks about a purchase of it.</summary>
    public bool IsPurchasing(string seriesId) => purchasingSeries.Contains(seriesId);

    /// <summary>Sells an offer.</summary>
    /// <param name="ended">Always called once: with what was bought, or with null.</param>
    public void PurchaseCurrentReward(string? seriesId, Action<PromoPurchaseResult?> ended)
    {
        // The offer is checked again at the moment of buying, since it may have ended while its
        // popup was open. An id already in purchasingSeries is refused too.
        if (!TryGetActive(seriesId, out PromoData? series, out UserPromoSeriesState? state) || IsPurchasing(series.seriesId))
        {
            ended(null);
            return;
        }
        if (StorePrice.Of(series.iapData?.iapName, UserDataKey, series.seriesId) is { } price) Sell(series, state, price, ended);
        else
        {
            GLog.LogError("=== PromoSystem: IAPControl 未初始化 ===");
            ended(null);
        }
    }

    /// <summary>Hands over an offer that was paid already, also when its time is over.</summary>
    public void Deliver(string seriesId, PaidPrice paid)
    {
        // IsActive and IsUseful are passed over on purpose of delivery: only a known offer with an
        // uncompleted state is needed. Once isCompleted is set, a repeated delivery does nothing.
        if (AllPromo.dictData.GetValueOrDefault(seriesId) is { } series && userdata.Find(seriesId) is { isCompleted: false } state)
            Sell(series, state, paid, static result =>
            {
                if (result != null) ShowGoods(result);
            });
    }

    public static void ShowGoods(PromoPurchaseResult result) =>
        RewardSystem.Instance.Show(result.rewardPlan.displayRewards, RewardViewType.Overlay, 0,
            () => UIItemGainPresenter.PresentToAvailableTargets(result.grantResult.GrantedItemChanges));

    private void Sell(PromoData series, UserPromoSeriesState state, Price price, Action<PromoPurchaseResult?> ended)
    {
        // Kept so that IsStillOpen can tell whether the offer's store product was exchanged while
        // the sale was running.
        IAPData? captured = series.iapData;
        var plan = new PromoRewardPlan();
        // Validation must come before Plan, whose steps use the reward without a null check.
        // Either one yields a reason on failure; null from Plan means that the goods are ready.
        if ((series.TryValidate(out string fault) ? series.Plan(plan, GameRandom.Source) : fault) is { } error)
        {
            GLog.LogError("=== PromoSystem: purchase validation failed, series=" + series.seriesId + ", iap=" + captured?.iapName + ", error=" + error + " ===");
            ended(null);
            return;
        }
        // Items and gear travel in the sale itself, while pet and mount are taken in by Mark
        // through plan.Commit. Both come from the one plan, so the goods shown later are those
        // drawn before payment.
        var sale = new Sale
        {
            Price = price,
            Items = plan.itemRewards,
            Gears = plan.gearRewards,
            IsStillOpen = () => !state.isCompleted && series.iapData == captured,
            Mark = () =>
            {
                // Setting this closes IsStillOpen, keeps Deliver from selling again and fulfils
                // the prerequisite of a following offer.
                state.isCompleted = true;
                plan.Commit();
            },
        };
        sale.Run(series.seriesId, purchasingSeries, sold =>
        {
            if (sold == null) ended(null);
            else CompletePurchaseAsync(new PromoPurchaseResult(series, sold, plan), ended).Forget();
        });
    }

    private async Task CompletePurchaseAsync(PromoPurchaseResult result, Action<PromoPurchaseResult?> ended)
    {
        string seriesId = result.series.seriesId;
        // The grant and the refresh both hold back their own saves, so the single save below
        // covers goods, completed state and newly opened offers. A failed save or an exception is
        // logged, and ended still gets the result.
        try
        {
            RewardSystem.Instance.NotifyGrant(result.grantResult, triggerSaveAction: false);
            // The next one opens now.
            RefreshAvailability(persistChanges: false);
            ActionControl.OnTriggerAction(ActionPromoUpdate, seriesId);
            NotifyRefresh(seriesId);
            if (!await SavePromoStateAsync(SaveActionPurchase))
                GLog.LogError("=== PromoSystem: purchase rewards committed but save failed, series=" + seriesId + ", iap=" + result.series.iapData?.iapName + " ===");
        }
        catch (Exception exception) { GLog.LogError("=== PromoSystem: purchase of " + seriesId + " was not told to everybody ===\n" + exception); }
        // It is bought in any case.
        ended(result);
    }

    /// <summary>
    /// The level is tested first, so offers not yet reached are neither validated nor logged.
    /// </summary>
    private bool CanOpen(PromoData series) =>
        CampaignSystem.HasReachedCampaignLevel(series.unlockChapter, series.unlockLevel) && ValidateSeries(series);

    private bool ValidateSeries(PromoData series)
    {
        if (series.TryValidate(out string error)) return true;
        if (loggedInvalidSeries.Add(series.Name)) GLog.LogError("=== PromoSystem: invalid promo series [" + series.Name + "] - " + error + " ===");
        return false;
    }

    private static async Task<bool> SavePromoStateAsync(string actionName)
    {
        // Without a GameSaver the answer is false, the same as a failed save, so callers need only
        // one check.
        if (GameSaver.TryGetInstance(out GameSaver? saver)) return await saver.SaveNowAsync(actionName);
        GLog.LogError("=== PromoSystem: GameSaver is unavailable, action=" + actionName + " ===");
        return false;
    }
}
