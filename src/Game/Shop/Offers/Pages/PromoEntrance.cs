using HammerHatch.Ui;

namespace HammerHatch.Shop;

/// <summary>The way to an offer: a round picture, with or without a name. No dot and no pulse: offers never press.</summary>
public sealed class PromoEntranceView : Component
{
    private const float NameRoom = 66;

    private string seriesId = "";

    public required Image imgIcon { get; init; }

    /// <summary>Null where there is no room for a name.</summary>
    public required Label? textName { get; init; }

    /// <summary>Shows an offer; nothing where it cannot be bought.</summary>
    public void Init(string? value)
    {
        seriesId = value ?? "";
        Object.Active = PromoSystem.TryGetActive(seriesId, out PromoData? series, out UserPromoSeriesState? state);
        if (series == null || !Object.Active) return;
        imgIcon.ShowIcon(series.entranceIcon);
        textName?.Say(series.displayNameKey);
        if (series.isPermanent) return;
        Countdown.OnInitUntil(state!.endTimestamp);
        Countdown.OnSetTimerTick();
    }

    /// <summary>Not seen: when its time is over, the offer goes.</summary>
    public required TimeViewBase Countdown { get; init; }

    public void OnClick() => PromoSystem.OpenSeries(seriesId);

    protected override void OnCreate() => Countdown.Completed += static () => PromoSystem.Instance.RefreshForLobby();

    /// <param name="x">Middle of the button.</param>
    internal static PromoEntranceView AddTo(SceneObject parent, float x, float y, float size, bool isNamed)
    {
        PromoEntranceView? view = null;
        SceneObject box = parent.Box("btn_promo", x - 100, y - size / 2, 200, size + (isNamed ? NameRoom : 0));
        Entrance? named = isNamed ? box.BecomeEntrance("", Words.Plain(), 100, size / 2, size, () => view!.OnClick(), 0.74f) : null;
        Image icon = named?.Icon ?? box.RoundButton("button", "", 100, size / 2, size, () => view!.OnClick(), 0.74f).Object.At("icon")!.Get<Image>()!;
        Label? name = named?.Object.At("name")!.Get<Label>();
        return view = box.Add(new PromoEntranceView { imgIcon = icon, textName = name, Countdown = box.Add(new TimeViewBase()) });
    }
}

/// <summary>Keeps the entrance on a page at the offer of its kind.</summary>
public sealed class PromoPageEntrance : Component
{
    public required PromoSeriesType SeriesType { get; init; }

    public required PromoEntranceView Entrance { get; init; }

    /// <param name="entrance">Somewhere on the page.</param>
    internal static void AddTo(SceneObject page, PromoSeriesType type, PromoEntranceView entrance) =>
        page.Add(new PromoPageEntrance { SeriesType = type, Entrance = entrance });

    protected override void OnEnable()
    {
        EventManager.StartListening<PromoRefreshArgs>(EventNamePromo.EVENT_PROMO_REFRESH, OnRefresh);
        OnRefresh(null);
    }

    protected override void OnDisable() => EventManager.StopListening<PromoRefreshArgs>(EventNamePromo.EVENT_PROMO_REFRESH, OnRefresh);

    private void OnRefresh(PromoRefreshArgs? args)
    {
        PromoData? series = null;
        if (PromoSystem.TryGetInstance(out PromoSystem? system)) system.TryGetActiveSeries(SeriesType, out series);
        Entrance.Init(series?.seriesId);
    }
}

/// <summary>The offers of the lobby, one below the other.</summary>
public sealed class PromoHandler : Component
{
    private const float Size = 128, Width = 200, Height = 202;

    private readonly List<PromoEntranceView> spawned = [];

    /// <param name="x">Middle of the first button.</param>
    public static void AddTo(SceneObject page, float x, float y)
    {
        SceneObject column = page.Box("promos", x - Width / 2, y - Size / 2, Width, 0);
        column.Add(new VerticalLayout());
        column.Add(new PromoHandler());
    }

    protected override void OnEnable()
    {
        EventManager.StartListening<PromoRefreshArgs>(EventNamePromo.EVENT_PROMO_REFRESH, OnRefresh);
        OnRefresh(null);
    }

    protected override void OnDisable() => EventManager.StopListening<PromoRefreshArgs>(EventNamePromo.EVENT_PROMO_REFRESH, OnRefresh);

    private void OnRefresh(PromoRefreshArgs? args)
    {
        List<PromoData> offers = PromoSystem.TryGetInstance(out PromoSystem? system) ? system.GetLobbyActiveSeries() : [];
        while (spawned.Count < offers.Count)
            spawned.Add(PromoEntranceView.AddTo(Object.Box("promo", 0, 0, Width, Height), Width / 2, Size / 2, Size, isNamed: true));
        for (int i = 0; i < spawned.Count; i++)
        {
            spawned[i].Object.Parent!.Active = i < offers.Count;
            if (i < offers.Count) spawned[i].Init(offers[i].seriesId);
        }
    }
}
