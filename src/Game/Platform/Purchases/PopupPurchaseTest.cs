/*
 * Asks whether a purchase shall count as paid and returns the answer in its arguments.
 * TestIapService opens it with a product and a price; OnPretend sets isAgreed and closes, while
 * closing in another way leaves it false. The service's callback then turns true into Completed,
 * and false into Cancelled if the popup was opened or Failed if it was not. The stamp animation
 * runs beside this and does not affect the answer.
 */
using HammerHatch.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.Platform;

/// <summary>Asks for a purchase without money.</summary>
public sealed class PopupPurchaseTestArgs() : PopupArgs(PopupPurchaseTest.Address)
{
    /// <summary>
    /// The price comes ready to show: TestIapService writes 4.99 as "$4.99".
    /// </summary>
    public string productID = "", price = "";

    /// <summary>The player's answer.</summary>
    public bool isAgreed;
}

/// <summary>Stands in for a store. Nobody may take it for a real payment. All ways out but one mean no.</summary>
public sealed class PopupPurchaseTest : PopupBase
{
    public const string Address = "popup_purchase_test";

    /// <summary>When the stamp lands, in seconds.</summary>
    private const float StampDelay = 0.2f, StampSeconds = 0.12f;

    /// <summary>
    /// Null when other arguments were passed; OnPretend then does nothing and the popup stays open.
    /// </summary>
    private PopupPurchaseTestArgs? purchase;

    public required Image Picture { get; init; }

    public required Label Product { get; init; }

    public required Label Price { get; init; }

    public required SceneObject Stamp { get; init; }

    public override void OnOpen(PopupArgs? args)
    {
        base.OnOpen(args);
        purchase = args as PopupPurchaseTestArgs;
        // The return value is not needed: an unknown product gives null, which leads to a default
        // icon and an empty name below.
        AllIap.TryGet(purchase?.productID, out IAPData? product, out _);
        Picture.ShowIcon(product?.icon ?? default);
        UILocalizationHandler name = Product.Object.Get<UILocalizationHandler>()!;
        if (string.IsNullOrEmpty(product?.displayNameKey)) name.SetDynamicText("");
        else name.SetLocalizedText(product.displayNameKey);
        Price.Text = purchase?.price ?? "";
        // Not awaited, so the popup can be used before the stamp lands.
        LandStamp().Forget();
    }

    /// <summary>Yes: the goods come as after a real purchase.</summary>
    public void OnPretend()
    {
        if (purchase == null) return;
        // The answer must stand before closing, because the callback reads it to choose the
        // result.
        purchase.isAgreed = true;
        OnClose();
    }

    private async Task LandStamp()
    {
        Stamp.Active = false;
        await Wait.UnscaledSeconds(StampDelay);
        // The player may have closed the popup during the delay; then there is neither stamp nor
        // sound.
        if (!Stamp.Exists()) return;
        Stamp.Active = true;
        // Starts at double size and shrinks to 1, so the stamp rests about 0.32 seconds after
        // opening: 0.2 of delay and 0.12 of movement.
        Stamp.Transform.LocalScale = new(2);
        _ = Stamp.Transform.TweenScale(1, StampSeconds).WithEase(Ease.InQuad).Unscaled();
        AudioManager.PlayEffect("sfx_ui_shared_toggle");
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(Address, "popup_purchase_test:title", PopupSize.Small, 760);
        // No cross: the player chooses. A touch beside it and Escape mean no.
        frame.Close!.Object.Active = false;
        SceneObject panel = frame.Panel, card = panel.Card("card", 56, 92, 752, 170).Object;
        Image picture = card.Icon("picture", "", 96, 82, 136);
        Label product = card.Note("product", Words.Plain(), 190, 58, 330, 40);
        Label price = card.Note("price", Words.Plain(), 190, 114, 330, 38, KitColors.Quiet);
        SceneObject stamp = card.Box("stamp", 536, 38, 184, 88);
        stamp.Transform.LocalRotation = 12;
        Image edge = stamp.Plate("edge", "tool_edge", 0, 0, 184, 88, 2.4f);
        (edge.Color, edge.CatchesTouches) = (KitColors.Bad, false);
        stamp.Note("text", "popup_purchase_test:stamp", 92, 44, 160, 54, KitColors.Bad, TextAlign.Center);
        panel.Title("no_money", "popup_purchase_test:no_money", 432, 340, 752, 60, Rgba.Hex("FFF3DC"), KitColors.LinePrimary);
        panel.Paragraph("note", "popup_purchase_test:note", 56, 390, 752, 110, 38, align: TextAlign.Center, stand: TextStand.Middle);
        // Created before the foot buttons, which take its methods as their handlers.
        PopupPurchaseTest popup = frame.Root.Add(new PopupPurchaseTest { Picture = picture, Product = product, Price = price, Stamp = stamp });
        // Closes without touching isAgreed, which the service reports as Cancelled.
        frame.FootButton("btn_cancel", ButtonLook.Secondary, "button:cancel", Foot.Left, popup.OnClose);
        frame.FootButton("btn_pretend", ButtonLook.Primary, "button:pretend", Foot.Right, popup.OnPretend);
        return frame.Root;
    }
}
