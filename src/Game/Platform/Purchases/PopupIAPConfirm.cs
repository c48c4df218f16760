/*
 * Shows a product with its local price and starts the purchase when the player confirms. OnOpen
 * fills the labels from the arguments, and OnClickConfirm hands the purchase to IAPControl, whose
 * two callbacks end the busy state. While isPurchasing is set the popup refuses to close, so
 * whoever wants to close it must clear the flag first. Build creates the scene object and joins
 * the button to the popup.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Shows a product once more before it is paid.</summary>
public sealed class PopupIAPConfirmArgs() : PopupArgs(PopupIAPConfirm.Address)
{
    /// <summary>The product's name as it is read.</summary>
    public string textIapTitle = "";

    /// <summary>What the offer holds, by name and by count.</summary>
    public List<string> listItemName = [];

    /// <inheritdoc cref="listItemName"/>
    public List<int> listItemCount = [];

    /// <summary>
    /// Without it OnOpen logs an error and closes the popup again.
    /// </summary>
    public IAPData? iapData;

    /// <summary>Called after the purchase went through.</summary>
    public Action? onConfirm;
}

/// <summary>The last look before paying. It stays open when the purchase fails.</summary>
public sealed class PopupIAPConfirm : PopupBase
{
    public const string Address = "popup_iap_confirm";

    private const string InfoKey = "popup/popup_iap_purchase_info", FailedKey = "toast:purchase_failed";

    private PopupIAPConfirmArgs? popupIAPConfirmArgs;
    /// <summary>
    /// Blocks both a second press and closing while an answer is awaited.
    /// </summary>
    private bool isPurchasing;

    public required Label textPrice { get; init; }

    public required Label textIapTitle { get; init; }

    public required Label textRewardInfo { get; init; }

    /// <summary>The product's picture.</summary>
    public required Image Picture { get; init; }

    /// <summary>Shows that the store works, in place of the price.</summary>
    public required SceneObject Busy { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        popupIAPConfirmArgs = args as PopupIAPConfirmArgs;
        AnalyticsControl.Tell(hub => hub.OnLogIAPShow(OperationsStoreNode.Other));
        // Has to come before the OnClose below, which does nothing while the flag is set.
        SetPurchasing(false);
        if (popupIAPConfirmArgs?.iapData is not { } product)
        {
            GLog.LogError("=== PopupIAPConfirm: IAP参数为空 ===");
            OnClose();
            return;
        }
        // The price is "" without a control or when the store knows none; the button then reads
        // "..." and looks disabled.
        string price = IAPControl.TryGetInstance(out IAPControl? control) ? control.GetLocalPriceString(product.iapName) : "";
        textPrice.Text = price.Length > 0 ? price : "...";
        textPrice.Object.Parent!.Get<Button>()?.SetLook(price.Length > 0 ? ButtonLook.Primary : ButtonLook.Disabled);
        textIapTitle.Text = popupIAPConfirmArgs.textIapTitle;
        textRewardInfo.Text = LocalizationResolver.GetLocalization(InfoKey, [popupIAPConfirmArgs.textIapTitle]);
        Picture.ShowIcon(product.icon);
    }

    /// <summary>Not while the store works: its answer is awaited here.</summary>
    public override void OnClose()
    {
        if (!isPurchasing) base.OnClose();
    }

    public void OnClickConfirm()
    {
        // A press does nothing when the product, its SKU or the control is missing.
        if (isPurchasing || popupIAPConfirmArgs is not { iapData: { sku: { } sku } product } args || !IAPControl.TryGetInstance(out IAPControl? control)) return;
        // Set before the call, since the control may run the failure callback before it returns,
        // for example for a mismatched SKU. Set afterwards, the flag would stay on and lock the
        // popup.
        SetPurchasing(true);
        // No note is passed, so in IAPControlOperations the 30 seconds of patience only uncover
        // the screen: the purchase goes on, and this popup stays busy until the answer comes.
        control.OnPurchaseConsumable(sku.skuID, product.iapName, () =>
        {
            // Cleared first, or the OnClose below would be ignored.
            SetPurchasing(false);
            args.onConfirm?.Invoke();
            OnClose();
        }, () =>
        {
            SetPurchasing(false);
            ToastManager.Say(FailedKey);
        });
    }

    private void SetPurchasing(bool purchasing)
    {
        isPurchasing = purchasing;
        // An answer may come when the scene object is gone; then only the flag changes.
        if (!Busy.Exists()) return;
        Busy.Active = purchasing;
        textPrice.Object.Active = !purchasing;
    }

    public static SceneObject Build()
    {
        const float width = 864, height = 740;
        // The button's handler captures this variable, which is filled further down, because the
        // popup needs the button's label and spinner first.
        PopupIAPConfirm? popup = null;
        PopupFrame frame = FrameKit.Popup(Address, Words.Plain(), width, height);
        foreach (Image ray in frame.Panel.Rays(432, 236, 290, 1, 14).FindAll<Image>()) ray.Color = Rgba.Hex("F08CC0").WithAlpha(0.6f);
        Image picture = frame.Panel.Icon("picture", "", 432, 236, 280);
        Label info = frame.Panel.Paragraph("info", Words.Plain(), 62, 404, 740, 120, 38, align: TextAlign.Center, stand: TextStand.Middle);
        Button buy = frame.Panel.Button("btn_confirm", ButtonLook.Primary, Words.Plain(), 192, height - 180, 480, 128, () => popup!.OnClickConfirm(), 52);
        SceneObject busy = buy.Object.Spinner(240, 54, 96).Object;
        popup = frame.Root.Add(new PopupIAPConfirm
        {
            textPrice = buy.Object.At("text")!.Get<Label>()!, textIapTitle = frame.Title!, textRewardInfo = info, Picture = picture, Busy = busy,
        });
        return frame.Root;
    }
}
