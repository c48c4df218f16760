/*
 * Builds the shop's page and keeps its three sections in step with the shop's state. Build creates
 * the fixed parts once, joins the carousel to the page and fills it early if the shop is ready.
 * Refresh then reads the parcels, daily offers and gem packs again and hides a section that has
 * nothing to show. OnShow marks an opening, which lets the next Refresh choose the parcel and
 * scroll to the top. A refresh event from the shop instead keeps the current parcel, and
 * FrameUpdate slides on afterwards.
 */
using HammerHatch.Guide;
using HammerHatch.Platform;
using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>The shop's page: parcels for finished chapters, today's three bundles, gems.</summary>
public sealed class UIShop : TabPage, IFrameUpdate
{
    public const string Address = UIModeHome.PagePrefix + ShopSystem.UIName;

    private const float HeadRoom = 104, GemColumn = 350, GemRow = 398, Edge = 24, CarouselStep = 720;
    private const int GemColumns = 3;

    private readonly List<ShopViewGemSlot> gemSlots = [];
    /// <summary>
    /// The carousel's indices point into this list, so the two have to change together.
    /// </summary>
    private List<ShopData> chapterBundles = [];
    /// <summary>
    /// The first is set by OnShow and used up by the next Refresh; the second waits for popups to
    /// close before the carousel moves on.
    /// </summary>
    private bool isOpening, goesOn;

    public override PageLook Look { get; } = new("header_shop");

    public required ScrollView Scroll { get; init; }

    public required SceneObject ChapterBundleSection { get; init; }

    public required UISharedCarousel Carousel { get; init; }

    public required ShopViewBundleChapter[] ChapterBundleSlots { get; init; }

    public required ParcelNeighbours Neighbours { get; init; }

    /// <summary>To the parcel before and to the next.</summary>
    public required (Button Last, Button Next) Arrows { get; init; }

    public required SceneObject DailySection { get; init; }

    public required ShopViewDailySlot[] DailySlots { get; init; }

    public required SceneObject GemSection { get; init; }

    /// <summary>
    /// Only the first reward decides: a Basic row that holds gems in second place does not appear
    /// here.
    /// </summary>
    private static IEnumerable<ShopData> GemProducts =>
        AllShop.Of(ShopType.Basic).Values.Where(static row => row.PrimaryReward?.itemData?.itemName == ItemConstant.CURRENCY_GEM);

    public override void Refresh()
    {
        RefreshChapterBundles();
        RefreshDailyOffers();
        RefreshGemProducts();
        if (isOpening) Scroll.VerticalPosition = 1;
        // Cleared last, because RefreshChapterBundles above reads it to choose between the default
        // parcel and the current one.
        isOpening = false;
    }

    /// <summary>After a purchase the carousel goes on to the next parcel, once the player sees the page again.</summary>
    public void FrameUpdate()
    {
        // The wish to go on is kept while a popup is active, so the slide does not run unseen
        // behind it.
        if (!goesOn || PopupControl.HasActivePopup) return;
        goesOn = false;
        int next = FindDefaultBundle();
        if (next != Carousel.CurrentIndex) Carousel.SetIndex(next, instant: false, notify: true);
    }

    protected override void OnShow()
    {
        AnalyticsControl.Tell(static hub => hub.OnLogIAPShow(OperationsStoreNode.Store));
        Listen<ShopRefreshArgs>(EventNameShop.EVENT_SHOP_REFRESH_UI, _ =>
        {
            // Refreshes before asking for the slide: the carousel first keeps its parcel, now
            // marked as bought, and then moves from there.
            Refresh();
            goesOn = true;
        });
        isOpening = true;
        goesOn = false;
        Scroll.StopMovement();
    }

    private void RefreshChapterBundles()
    {
        // Assigned before Carousel.Init, since the handler added in Build looks up parcels in this
        // list by index.
        chapterBundles = ChapterBundles.List();
        ChapterBundleSection.Active = chapterBundles.Count > 0;
        if (chapterBundles.Count == 0) return;
        for (int i = 0; i < ChapterBundleSlots.Length; i++)
        {
            ChapterBundleSlots[i].Object.Active = i < chapterBundles.Count;
            // With more parcels than views the carousel says who shows which.
            if (chapterBundles.Count <= ChapterBundleSlots.Length && i < chapterBundles.Count) ChapterBundleSlots[i].SetData(chapterBundles[i]);
        }
        // Later refreshes keep the index, so that the carousel does not jump while the player
        // looks at it.
        Carousel.Init(isOpening ? FindDefaultBundle() : Carousel.CurrentIndex, chapterBundles.Count);
        Neighbours.Parcels = chapterBundles;
        // The rows may be the same while their locks or purchases have changed, so the neighbours
        // must be made to fill again.
        Neighbours.Refresh();
        ShowArrows();
    }

    /// <summary>
    /// With three finished chapters and the first two parcels sold out this gives 2; with all three
    /// sold out it gives 2 as well, the last open one.
    /// </summary>
    private int FindDefaultBundle() => ChapterBundles.FindDefault(chapterBundles, ShopSystem.Instance.IsSoldOut);

    private void ShowArrows()
    {
        // Hidden at the ends: on the first of three parcels only the arrow to the next is left, on
        // the last only the one back.
        Arrows.Last.Object.Active = Carousel.CurrentIndex > 0;
        Arrows.Next.Object.Active = Carousel.CurrentIndex < chapterBundles.Count - 1;
    }

    private void RefreshDailyOffers()
    {
        IReadOnlyList<ShopData> offers = ShopSystem.Instance.GetDailyOffers();
        DailySection.Active = offers.Count > 0;
        for (int i = 0; i < DailySlots.Length; i++)
        {
            DailySlots[i].Object.Active = i < offers.Count;
            if (i < offers.Count) DailySlots[i].SetData(offers[i]);
        }
    }

    private void RefreshGemProducts()
    {
        ShopData[] products = [.. GemProducts.OrderBy(static row => row.shopName, StringComparer.Ordinal)];
        GemSection.Active = products.Length > 0;
        AddGemSlots(products.Length);
        for (int i = 0; i < gemSlots.Count; i++)
        {
            gemSlots[i].Object.Active = i < products.Length;
            // The picture's tier is the place in the ordinal order of shopName, not the amount.
            // Names ending in 10 and 2 would put 10 first, so the names have to sort from the
            // smallest pack to the largest.
            if (i < products.Length) gemSlots[i].SetData(products[i], i + 1);
        }
        // Rounds up to whole rows: 7 products give 9 / 3 = 3 rows and a height of 104 + 3 * 398 +
        // 24 = 1322.
        int rows = (products.Length + GemColumns - 1) / GemColumns;
        GemSection.Rect.SetSize(new Vector2(1080, HeadRoom + rows * GemRow + Edge));
    }

    private void AddGemSlots(int count)
    {
        // Cards are only added; surplus ones are hidden by the caller. The fifth has index 4, so
        // row 1 and column 1, and stands at 374, 502.
        while (gemSlots.Count < count)
        {
            (int row, int column) = Math.DivRem(gemSlots.Count, GemColumns);
            gemSlots.Add(ShopViewGemSlot.AddTo(GemSection, Edge + column * GemColumn, HeadRoom + row * GemRow));
        }
    }

    /// <summary>
    /// Leaves out cards that are hidden themselves or through a parent, so no turn is spent on a
    /// picture that is switched off.
    /// </summary>
    private List<Image> PicturesInSight() =>
        [.. DailySlots.Select(static slot => slot.Picture)
            .Concat(gemSlots.Select(static slot => slot.imageProduct))
            .Where(static picture => picture.Object.ActiveInHierarchy)];

    internal static SceneObject Build()
    {
        UIShop? page = null;
        SceneObject root = FrameKit.Screen(Address);
        root.Backdrop();
        SceneObject list = root.ScrollList("list", 0, 118, 1080, 1634, 0);
        root.HeaderPlate();

        SceneObject parcels = Section(list, "parcels", "shop:chapter_bundle_title", ShopViewBundleChapter.Height);
        UISharedCarousel carousel = parcels.Carousel("carousel", 0, HeadRoom - 20, 1080, ShopViewBundleChapter.Height + 40, CarouselStep);
        ParcelNeighbours neighbours = ParcelNeighbours.AddTo(carousel);
        SceneObject items = carousel.itemRoot.Object;
        ShopViewBundleChapter[] views = [ShopViewBundleChapter.AddTo(items), ShopViewBundleChapter.AddTo(items)];
        (Button, Button) arrows = parcels.Arrows(112, 968, HeadRoom + ShopViewBundleChapter.Height / 2, carousel.StepBy);

        SceneObject today = Section(list, "today", "shop:daily_title", ShopViewDailySlot.Height);
        ShopViewDailySlot[] offers = new ShopViewDailySlot[DailyOffers.Count];
        for (int i = 0; i < offers.Length; i++) offers[i] = ShopViewDailySlot.AddTo(today, i + 1, Edge + i * GemColumn, HeadRoom);
        // Has no height for cards yet; RefreshGemProducts sets the size once the number of packs
        // is known.
        SceneObject gems = Section(list, "gems", "shop:gem_shop_title", 0);

        // The page does not exist yet at this point; the function reads it only when a hop is due.
        root.Add(new HopInTurn { Pictures = () => page!.PicturesInSight() });
        root.Add(page = new UIShop
        {
            Scroll = list.Parent!.Get<ScrollView>()!,
            ChapterBundleSection = parcels,
            Carousel = carousel,
            ChapterBundleSlots = views,
            Neighbours = neighbours,
            Arrows = arrows,
            DailySection = today,
            DailySlots = offers,
            GemSection = gems,
        });
        // Joined before the first Refresh below, so that views and arrows already follow the
        // carousel when it is first set up.
        carousel.OnItemNeedRefresh += (view, index) => page.ChapterBundleSlots[view].SetData(page.chapterBundles[index]);
        carousel.OnSelectedIndexChanged += _ => page.ShowArrows();
        // Filled while nobody looks, it opens at once and with all its pictures.
        if (ShopSystem.IsInitialized) page.Refresh();
        return root;
    }

    private static SceneObject Section(SceneObject list, string name, string title, float height)
    {
        SceneObject section = list.Box(name, 0, 0, 1080, HeadRoom + height);
        section.SectionHead("head", title, HeadRoom - 30);
        return section;
    }
}

/// <summary>
/// Hands the button functions for price and purchase state instead of fixed values, so that both
/// can be asked for again later. Only a product paid with items brings an icon of what it costs.
/// </summary>
internal static class ProductKit
{
    /// <summary>Lets a button sell a product of the shop.</summary>
    public static void Offer(this SaleButton button, ShopData product) =>
        button.Offer(() => ShopSystem.Instance.GetPriceText(product), () => ShopSystem.Instance.IsPurchasing(product),
            product.costType == CostType.Item ? ItemUtility.GetItemIcon(product.costItemName) : default);
}
