/*
 * Builds and fills the cards of chapter parcels, both the full views that a carousel reuses and
 * the plainer neighbours at their sides. The two kinds share AddCard, AddBought, Cover and
 * ParcelGoods, so that a parcel looks alike wherever it stands. A full view changes only through
 * SetData. The neighbours follow the carousel's position by themselves in LateUpdate and refill a
 * card only when another parcel falls to it. After a change of the list, of a lock or of a
 * purchase, their Refresh has to be called, or they go on showing the old state.
 */
using System.Globalization;
using HammerHatch.Rewards;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>A parcel for a finished chapter. Two of them serve the whole carousel.</summary>
public sealed class ShopViewBundleChapter : Component
{
    public const float Width = 700, Height = 440;

    /// <summary>
    /// The parcel of the latest SetData. The buy button reads it at the click, so a reused view
    /// sells what it shows now.
    /// </summary>
    private ShopData? data;

    public required Label Name { get; init; }

    public required ParcelGoods Goods { get; init; }

    public required SaleButton Sale { get; init; }

    public required SceneObject objPurchased { get; init; }

    /// <summary>Covers it until its chapter is finished.</summary>
    public required SceneObject objLock { get; init; }

    public required Label LockText { get; init; }

    public void SetData(ShopData newData)
    {
        data = newData;
        string chapter = data.chapterID.ToString(CultureInfo.InvariantCulture);
        Name.Say(data.displayKey, UILocalizationArgument.Raw(chapter));
        LockText.Say("shop:bundle_unlock_at_chapter", UILocalizationArgument.Raw(chapter));
        Goods.Show(data);

        // Being sold out counts only for an open parcel, so exactly one of lock, button and bought
        // mark is active: a closed parcel gives true, false, false.
        bool isOpen = ChapterBundles.IsUnlocked(data), isSoldOut = isOpen && ShopSystem.Instance.IsSoldOut(data);
        objLock.Active = !isOpen;
        Sale.Object.Active = isOpen && !isSoldOut;
        objPurchased.Active = isSoldOut;
        Sale.Offer(data);
    }

    internal static ShopViewBundleChapter AddTo(SceneObject parent)
    {
        // Declared ahead because the button's callback needs the view before it exists. The return
        // statement fills it, and the callback reads it only when the button is used.
        ShopViewBundleChapter? view = null;
        SceneObject card = AddCard(parent, "parcel");
        Label name = card.Note("name", Words.Plain(), 302, 52, 380, 40);
        ParcelGoods goods = ParcelGoods.AddTo(card);
        SaleButton sale = card.SaleButton("btn_buy", ButtonLook.Primary, null, 302, Height - 162, 376, 118,
            () => ShopSystem.Instance.Purchase(view!.data), 46);
        SceneObject bought = AddBought(card), closed = card.Cover();
        closed.Plate("plate", "plate_dark", 300, Height - 152, 380, 110, 0.7f);
        Label closedText = closed.Title("text", Words.Plain(), 490, Height - 97, 350, 32);
        return view = card.Add(new ShopViewBundleChapter
        {
            Name = name,
            Goods = goods,
            Sale = sale,
            objPurchased = bought,
            objLock = closed,
            LockText = closedText,
        });
    }

    internal static SceneObject AddBought(SceneObject card) => card.BoughtMark(490, Height - 108, 376, 42);

    /// <summary>The card with its picture, its middle at that of a carousel.</summary>
    internal static SceneObject AddCard(SceneObject parent, string name)
    {
        SceneObject root = SceneObject.Ui(name);
        root.Rect.SizeDelta = new Vector2(Width, Height);
        parent.AddChild(root);
        root.Plate("card", "card", 0, 0, Width, Height, 0.9f);
        SceneObject window = root.LandWindow("window", "hay_hills", 16, 16, 262, Height - 46, 250, 0.6f, onCard: true);
        window.Rays(131, 184, 260, 0.4f, 12);
        window.Icon("picture", "pic_shop_chapter_parcel", 131, 220, 222);
        return root;
    }
}

/// <summary>What lies in a parcel, beside its picture.</summary>
public sealed class ParcelGoods : Component
{
    private const float SlotSize = 120, SlotGap = 8, Room = 376;

    private readonly Engine.Assets.Template slot = RewardKit.SlotTemplate(SlotSize);
    private readonly List<RewardViewSlot> slots = [];

    public void Show(ShopData parcel)
    {
        ShopRewardData[] rewards = [.. parcel.ValidRewards];
        // Slots are added on demand and kept: after a parcel with 3 rewards, one with 2 hides the
        // third slot instead of removing it.
        while (slots.Count < rewards.Length)
        {
            SceneObject added = slot.Instantiate(Object);
            // The count before the addition is the new slot's index, so the third one stands at 2
            // * 128 = 256.
            added.Rect.Place(slots.Count * (SlotSize + SlotGap), 0, SlotSize, SlotSize);
            slots.Add(added.Get<RewardViewSlot>()!);
        }
        for (int i = 0; i < slots.Count; i++)
        {
            slots[i].Object.Active = i < rewards.Length;
            if (i >= rewards.Length) continue;
            ItemData item = rewards[i].itemData!;
            slots[i].Init(RewardDisplayData.Of(item, rewards[i].num));
        }
        // Shrinks the row to the room beside the picture, and never enlarges it. Three rewards
        // take 3 * 128 - 8 = 376 and keep scale 1; four take 504 and are scaled to about 0.75.
        Transform.LocalScale = new Vector2(MathF.Min(1, Room / (rewards.Length * (SlotSize + SlotGap) - SlotGap)));
    }

    internal static ParcelGoods AddTo(SceneObject card) => card.Box("rewards", 302, 108, 0, 0).Add(new ParcelGoods());
}

public static class ParcelKit
{
    /// <summary>Darkens a parcel's card and hangs a lock on its picture.</summary>
    internal static SceneObject Cover(this SceneObject card)
    {
        SceneObject cover = card.Layer("closed");
        Image shade = cover.Plate("shade", "tile", 10, 10, ShopViewBundleChapter.Width - 20, ShopViewBundleChapter.Height - 30);
        shade.Color = KitColors.Deep.WithAlpha(0.5f);
        // The shade covers nearly the whole card, so it must not take the touches meant for what
        // lies under it.
        shade.CatchesTouches = false;
        cover.Lock(147, 210, 110);
        return cover;
    }
}

/// <summary>
/// The cards that peep in beside the one in front: without their names, since nobody can read them. They go with the carousel, whose two
/// true views lie over them.
/// </summary>
public sealed class ParcelNeighbours : Component, ILateUpdate
{
    /// <summary>
    /// The parcel that each side was last filled with; null makes Place fill the card again.
    /// </summary>
    private readonly ShopData?[] shown = new ShopData?[2];
    /// <summary>
    /// NaN equals nothing, not even itself, so the next LateUpdate places the cards even if the
    /// carousel rests.
    /// </summary>
    private float shownAt = float.NaN;

    public required UISharedCarousel Carousel { get; init; }

    /// <summary>At the left and at the right, each with what stands where the button would, and with what covers it while it is closed.</summary>
    public required (SceneObject Card, ParcelGoods Goods, SceneObject Bought, SceneObject Sale, SceneObject Cover)[] Cards { get; init; }

    public IReadOnlyList<ShopData> Parcels { get; set; } = [];

    public LateGroup LateGroup => LateGroup.HeadUp;

    public void LateUpdate()
    {
        float position = Carousel.Position;
        if (position == shownAt) return;
        shownAt = position;
        // The true views take the parcels at the floor and the ceiling of the position, the
        // neighbours those just outside. At rest on 2 they are 1 and 3; halfway, at 2.5, they are
        // 1 and 4.
        Place(0, (int)MathF.Floor(position) - 1);
        Place(1, (int)MathF.Ceiling(position) + 1);
    }

    internal static ParcelNeighbours AddTo(UISharedCarousel carousel)
    {
        SceneObject layer = carousel.Object.Layer("neighbours");
        // First among its siblings, so that the layer is drawn beneath the true views.
        layer.SiblingIndex = 0;
        return layer.Add(new ParcelNeighbours { Carousel = carousel, Cards = [Card(), Card()] });

        (SceneObject, ParcelGoods, SceneObject, SceneObject, SceneObject) Card()
        {
            SceneObject card = ShopViewBundleChapter.AddCard(layer, "neighbour");
            return (card, ParcelGoods.AddTo(card), ShopViewBundleChapter.AddBought(card), card.Plate("sale", "button_primary", 302, ShopViewBundleChapter.Height - 162, 376, 118, 0).Object, card.Cover());
        }
    }

    /// <summary>Looks at the parcels anew.</summary>
    public void Refresh()
    {
        // Both resets are needed. Without this one a resting carousel would never reach Place;
        // without the clearing, Place would move the cards but skip the locks and bought marks of
        // parcels it already shows.
        shownAt = float.NaN;
        Array.Clear(shown);
    }

    private void Place(int side, int index)
    {
        (SceneObject card, ParcelGoods goods, SceneObject bought, SceneObject sale, SceneObject cover) = Cards[side];
        // Past either end there is no parcel: at position 0 the left index is -1 and its card is
        // hidden.
        card.Active = index >= 0 && index < Parcels.Count;
        if (!card.Active) return;
        // Moved before the check below, since the position changes during a slide while the parcel
        // often stays the same.
        card.Rect.AnchoredPosition = new Vector2((index - Carousel.Position) * Carousel.itemStep, 0);
        if (shown[side] == Parcels[index]) return;
        ShopData parcel = shown[side] = Parcels[index];
        goods.Show(parcel);
        bool isOpen = ChapterBundles.IsUnlocked(parcel), isSoldOut = isOpen && ShopSystem.Instance.IsSoldOut(parcel);
        (cover.Active, bought.Active, sale.Active) = (!isOpen, isSoldOut, isOpen && !isSoldOut);
    }
}
