/*
 * Shows one daily bundle with its picture, its loot and either a buy button or a bought mark.
 * AddTo builds the card once, including both loot rows, and SetData can then fill it again and
 * again with other offers or after a purchase.
 */
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Text;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>One of today's three bundles.</summary>
public sealed class ShopViewDailySlot : Component
{
    public const float Width = 332, Height = 520;

    private const float LootSize = 104, SmallLootSize = 92, SoldAlpha = 0.5f;

    /// <summary>
    /// Read by the buy button at the click, so it must be the offer that the card shows.
    /// </summary>
    private ShopData? data;

    public required Label Name { get; init; }

    public required Image Picture { get; init; }

    /// <summary>What it holds: one thing, or several smaller ones.</summary>
    public required LootRow One { get; init; }

    /// <inheritdoc cref="One"/>
    public required LootRow Several { get; init; }

    /// <summary>Pales once it is bought.</summary>
    public required CanvasGroup Goods { get; init; }

    public required SaleButton Sale { get; init; }

    public required SceneObject objPurchased { get; init; }

    public void SetData(ShopData newData)
    {
        data = newData;
        Name.Say(data.displayKey);
        // The address comes from the enum member's name, as Skill gives pic_shop_daily_skill.
        // Renaming a member therefore needs a picture renamed to match.
        Picture.ShowIcon(new AssetReference("pic_shop_daily_" + data.dailyCategory.ToString().ToLowerInvariant()));
        Loot[] loot = [.. data.ValidRewards.Select(static reward => new Loot(reward.itemData!.icon, UtilityNumberFormatter.FormatAbility(reward.num)))];
        // Both rows are set each time, one of them to nothing, so that loot from an earlier offer
        // does not stay behind. A single reward goes into the larger row; two or more go into the
        // smaller.
        One.Show(loot.Length == 1 ? loot : []);
        Several.Show(loot.Length == 1 ? [] : loot);

        bool isSoldOut = ShopSystem.Instance.IsSoldOut(data);
        Goods.Alpha = isSoldOut ? SoldAlpha : 1;
        Sale.Object.Active = !isSoldOut;
        objPurchased.Active = isSoldOut;
        Sale.Offer(data);
    }

    internal static ShopViewDailySlot AddTo(SceneObject parent, int place, float x, float y)
    {
        // Caught by the button's callback before the component exists; the return statement below
        // fills it.
        ShopViewDailySlot? slot = null;
        SceneObject card = parent.Card($"daily_{place}", x, y, Width, Height).Object;
        // The place serves only for the object's name; x and y decide where the card stands.
        Label name = card.Paragraph("name", Words.Plain(), 20, 20, Width - 40, 80, 32, align: TextAlign.Center, stand: TextStand.Middle);
        name.LineHeight = 1.18f;
        SceneObject goods = card.Layer("goods");
        Image picture = goods.Icon("picture", "", Width / 2, 188, 172);
        LootRow one = Row("one", LootSize), several = Row("several", SmallLootSize);
        SaleButton sale = card.SaleButton("btn_buy", ButtonLook.Secondary, null, 24, Height - 114, Width - 48, 92,
            () => ShopSystem.Instance.Purchase(slot!.data), 38);
        return slot = card.Add(new ShopViewDailySlot
        {
            Name = name,
            Picture = picture,
            One = one,
            Several = several,
            Goods = goods.Add(new CanvasGroup()),
            Sale = sale,
            objPurchased = card.BoughtMark(Width / 2, Height - 68, Width - 40, 34),
        });

        LootRow Row(string rowName, float size) => goods.Box(rowName, 0, 282, Width, size).Add(new LootRow { Size = size, Gap = 6 });
    }
}
