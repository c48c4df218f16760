/*
 * Runs one offer's popup from opening to purchase. OnOpen settles which series is shown, Refresh
 * fills in its texts and price, and OnButtonPurchase hands the buying to PromoSystem. The fields
 * seriesId and isPurchasing link these steps: while a purchase runs, neither Refresh nor the timer
 * closes the popup. The result comes back through a callback, which makes the thing jump out, or
 * calls ShowGoods directly if the popup has gone or been opened anew.
 */
using System.Diagnostics.CodeAnalysis;
using HammerHatch.Engine.Tweens;
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>One good thing at one price. The other files build the popup and say what is special about each kind.</summary>
public abstract partial class PopupPromoBase : PopupBase<PromoPopupArgs>
{
    private const float JumpSeconds = 0.34f, JumpHeight = 150, JumpScale = 1.24f;

    private string seriesId = "";
    /// <summary>
    /// Set before the purchase starts and cleared by a null result or the next OnOpen; after a
    /// success it stays set, so the button does nothing while the thing jumps out.
    /// </summary>
    private bool isPurchasing;

    /// <summary>Whether this is the popup for a kind of offer.</summary>
    protected abstract bool SupportsSeries(PromoData series);

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        AnalyticsControl.Tell(static hub => hub.OnLogIAPShow(OperationsStoreNode.Other));
        isPurchasing = false;
        seriesId = ResolveSeries(args);
        if (!TryGetSeries(out PromoData? series, out UserPromoSeriesState? state))
        {
            GLog.LogError("=== " + GetType().Name + ": 无法解析对应类型的礼包 [" + args?.popupName + "] ===");
            Close();
            return;
        }
        PromoSystem.MarkAutoPopupShown(seriesId);
        Parts.Thing.Rect.AnchoredPosition = thingPlace;
        Parts.Thing.Transform.LocalScale = Vector2.One;
        Parts.timeRemaining.Object.Active = !series.isPermanent;
        if (series.isPermanent) return;
        Parts.timeRemaining.OnInitUntil(state.endTimestamp);
        Parts.timeRemaining.OnSetTimerTick();
    }

    public override void Refresh()
    {
        // A failed lookup below would close the popup before the purchase callback could decide
        // what happens.
        if (isPurchasing) return;
        if (!TryGetSeries(out PromoData? series, out _))
        {
            OnClose();
            return;
        }
        Parts.textName.Text = LocalizationResolver.GetLocalization(series.displayNameKey);
        // Passed as functions, so that price and busy state can be read again after this call.
        Parts.Sale.Offer(() => PromoSystem.GetLocalPrice(series), () => isPurchasing);
        PromoSpecificDisplayData? display = series.Describe(out string error);
        if (display == null) GLog.LogError("=== " + GetType().Name + ": display preview failed, series=" + seriesId + ", error=" + error + " ===");
        Show(display, series);
    }

    public void OnButtonPurchase()
    {
        if (isPurchasing || IsClosing || !PromoSystem.TryGetInstance(out PromoSystem? system)) return;
        isPurchasing = true;
        // If Opening is 3 here and 4 when the result comes, the popup has been opened anew, and
        // the callback leaves its state alone.
        int opening = Opening;
        system.PurchaseCurrentReward(seriesId, result =>
        {
            bool isOpen = this.Exists() && opening == Opening && !IsClosing;
            if (isOpen && result != null) JumpOut(result).Forget();
            else if (result != null) ShowGoods(result);
            else if (isOpen)
            {
                isPurchasing = false;
                Refresh();
            }
        });
    }

    /// <summary>Its time is over. A purchase that runs decides itself.</summary>
    public void OnTimerCompleted()
    {
        if (isPurchasing) return;
        if (PromoSystem.TryGetInstance(out PromoSystem? system)) system.RefreshForLobby();
        OnClose();
    }

    /// <summary>Shows what was bought, once the popup is gone.</summary>
    protected virtual void ShowGoods(PromoPurchaseResult result) => PromoSystem.ShowGoods(result);

    protected override void OnCreate()
    {
        // Taken before any jump: OnOpen puts the thing back here, and JumpOut measures its height
        // from here.
        thingPlace = Parts.Thing.Rect.AnchoredPosition;
        Parts.timeRemaining.Completed += OnTimerCompleted;
    }

    /// <summary>An offer is opened by its name, by whoever has seen it come, or by the popup's address alone.</summary>
    private string ResolveSeries(PopupArgs? args)
    {
        // An id in the popup's own arguments wins over the sequence's context id; the popup name
        // is tried only when both are empty.
        string id = Args.seriesId.Length > 0 ? Args.seriesId : (args as SequencePopupArgs)?.popupContextId ?? "";
        return id.Length == 0 && PromoSystem.TryResolveSeriesForPopup(args?.popupName, out PromoData? series) ? series.seriesId : id;
    }

    private bool TryGetSeries([NotNullWhen(true)] out PromoData? series, [NotNullWhen(true)] out UserPromoSeriesState? state) =>
        PromoSystem.TryGetActive(seriesId, out series, out state) && SupportsSeries(series);

    /// <summary>The thing jumps out of the popup, which then closes.</summary>
    private async Task JumpOut(PromoPurchaseResult result)
    {
        // Added before the animation, so the goods still follow if the popup closes during the
        // jump.
        Request!.callback += () => ShowGoods(result);
        // Not awaited: it runs beside the scaling, which lasts the same 0.34 seconds and is
        // awaited.
        _ = Parts.Thing.Rect.TweenAnchored(thingPlace + new Vector2(0, JumpHeight), JumpSeconds).WithEase(Ease.OutBack).Unscaled();
        await Parts.Thing.Transform.TweenScale(JumpScale, JumpSeconds).WithEase(Ease.OutBack).Unscaled();
        if (this.Exists()) OnClose();
    }
}
