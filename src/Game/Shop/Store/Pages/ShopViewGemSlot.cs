/*
 * Shows one pack of gems with its picture, amount and price; AddTo builds the card, and SetData
 * fills it and keeps the row that its button will purchase.
 */
using System.Globalization;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>A pack of gems.</summary>
public sealed class ShopViewGemSlot : Component
{
    public const float Width = 332, Height = 380;

    public required Label textAmount { get; init; }

    public required SaleButton Sale { get; init; }

    public required Image imageProduct { get; init; }

    public ShopData? Data { get; private set; }

    /// <param name="displayTier">Which picture it has: 1 for the smallest pack.</param>
    public void SetData(ShopData data, int displayTier)
    {
        Data = data;
        // The tier becomes part of the picture's address: 1 gives pic_shop_gem_tier_1, so each
        // tier in use needs a picture of that name.
        imageProduct.ShowIcon(new AssetReference("pic_shop_gem_tier_" + displayTier.ToString(CultureInfo.InvariantCulture)));
        // Takes the first reward only; further ones are not shown here. Without a reward the text
        // is emptied, so that a reused card keeps no old amount.
        textAmount.Text = data.PrimaryReward == null ? "" : "x" + LocalForm.Whole(data.PrimaryReward.num);
        Sale.Offer(data);
    }

    internal static ShopViewGemSlot AddTo(SceneObject parent, float x, float y)
    {
        // Filled by the return statement below. The callback reads Data at the click and so
        // follows every later SetData.
        ShopViewGemSlot? slot = null;
        SceneObject card = parent.Card("gems", x, y, Width, Height).Object;
        card.Glow(Width / 2, 112, 120, Rgba.Hex("FF9ADF").WithAlpha(0.5f));
        Image picture = card.Icon("picture", "", Width / 2, 112, 176);
        Label amount = card.Title("amount", Words.Plain(), Width / 2, 232, Width - 30, 44, line: Rgba.Hex("7A1F63"));
        SaleButton sale = card.SaleButton("btn_buy", ButtonLook.Secondary, null, 24, Height - 114, Width - 48, 92,
            () => ShopSystem.Instance.Purchase(slot!.Data), 38);
        return slot = card.Add(new ShopViewGemSlot { textAmount = amount, Sale = sale, imageProduct = picture });
    }
}
