using System.Globalization;
using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>Says what an item is, how many one has, and where there are more.</summary>
public sealed class PopupItemInfo : PopupBase<PopupItemInfoArgs>
{
    /// <summary>Sources that show at once; a longer list scrolls.</summary>
    private const int MostRows = 4;

    private const float Width = 936, RowHeight = 140, RowStep = 158, ListTop = 42, HeightWithoutSources = 420;

    public required ItemViewSlot itemViewSlot { get; init; }

    public required Label textName { get; init; }

    public required Label textCount { get; init; }

    public required Label textInfo { get; init; }

    /// <summary>The part with the sources.</summary>
    public required SceneObject objGet { get; init; }

    public required SceneObject rectGetContent { get; init; }

    public required RectTransform rectGet { get; init; }

    /// <summary>Builds the row of a source.</summary>
    public required Func<SceneObject> objPrefab { get; init; }

    /// <summary>The parchment, which is as high as its content.</summary>
    public required RectTransform panel { get; init; }

    public override void Refresh()
    {
        ItemData data = AllItem.dictData![Args.itemName];
        itemViewSlot.Init(data.itemName, 0);
        textName.Say(data.displayNameKey);
        textCount.Say("dynamic:quantity_x", UILocalizationArgument.Raw(ItemControl.GetItemNum(data.itemName).ToString(CultureInfo.InvariantCulture)));
        bool hasInfo = !string.IsNullOrWhiteSpace(data.infoKey);
        textInfo.Object.Active = hasInfo;
        if (hasInfo) textInfo.Say(data.infoKey);
        ShowSources(data.listObtainNavigatorName ?? []);
    }

    private void ShowSources(List<string> sources)
    {
        objGet.Active = sources.Count > 0;
        int rows = Math.Min(sources.Count, MostRows);
        float height = rows == 0 ? HeightWithoutSources : 456 + rows * RowStep;
        panel.Place(540 - Width / 2, 930 - height / 2, Width, height);
        if (rows == 0) return;

        rectGet.Place(0, ListTop, rectGet.Size.X, rows * RowStep);
        foreach (SceneObject old in rectGetContent.Children) old.Destroy();
        bool hasWay = false;
        foreach (string source in sources)
        {
            PopupItemInfoSlot row = rectGetContent.AddChild(objPrefab()).Get<PopupItemInfoSlot>()!;
            row.Init(source, OnClose);
            // The first way that is open is the one to take.
            if (!hasWay && row.objBtnGo.Active) row.objBtnGo.Get<Button>()!.SetLook(ButtonLook.Primary);
            hasWay |= row.objBtnGo.Active;
        }
        StartRoutine(Layout.RebuildNextFrame(rectGet));
    }

    public static SceneObject Build()
    {
        PopupFrame frame = FrameKit.Popup(ItemSystem.POPUP_ITEM_INFO, Words.Plain(), Width, HeightWithoutSources);
        SceneObject panel = frame.Panel, sources = panel.Box("sources", 60, 362, 816, 480);
        sources.Note("heading", "popup_item_info:sources", 0, 6, 800, 30, KitColors.Quiet);
        SceneObject list = sources.ScrollList("list", 0, ListTop, 816, RowStep, RowStep - RowHeight);
        frame.Root.Add(new PopupItemInfo
        {
            itemViewSlot = panel.ItemSlot("slot", 60, 108, 200),
            textName = frame.Title!,
            textCount = panel.Note("owned", Words.Plain(), 296, 145, 560, 34, KitColors.Good),
            textInfo = panel.Paragraph("info", Words.Plain(), 296, 182, 570, 150, 36),
            objGet = sources,
            rectGetContent = list,
            rectGet = list.Parent!.Rect,
            objPrefab = PopupItemInfoSlot.Build,
            panel = panel.Rect,
            closeAnimator = frame.Root.Get<Engine.Animation.Animator>(),
        });
        return frame.Root;
    }
}

/// <summary>A place where an item can be had, with the way there.</summary>
public sealed class PopupItemInfoSlot : Component
{
    /// <summary>Height of the name alone, and above the reason why the place is closed. Side by side they do not fit in every language.</summary>
    private const float NameAlone = 68, NameAbove = 48, Reason = 92;

    private Action? action;
    private string navigatorName = "";

    public required Label textFeatureName { get; init; }

    public required Image imgFeature { get; init; }

    /// <summary>Leads there.</summary>
    public required SceneObject objBtnGo { get; init; }

    /// <summary>Shown instead of the way while the place is closed, with the reason.</summary>
    public required SceneObject objLock { get; init; }

    public required Label textLock { get; init; }

    /// <param name="navigatorName">The feature.</param>
    /// <param name="action">Closes what this row stands on.</param>
    public void Init(string navigatorName, Action? action)
    {
        this.navigatorName = navigatorName;
        this.action = action;
        textFeatureName.Say("feature:" + navigatorName + ".name");
        imgFeature.ShowIcon(new("icon_feature_" + navigatorName.Replace("feature_", "", StringComparison.Ordinal)));
        bool isOpen = FeatureUtility.CheckIsUnlock(navigatorName);
        objBtnGo.Active = isOpen;
        objLock.Active = !isOpen;
        textLock.Text = isOpen ? "" : FeatureUtility.GetLockedText(navigatorName);
        textFeatureName.Rect.AnchoredPosition = textFeatureName.Rect.AnchoredPosition with { Y = isOpen ? -NameAlone : -NameAbove };
    }

    public void OnGo()
    {
        action?.Invoke();
        FeatureUtility.OnFeature(navigatorName);
    }

    public static SceneObject Build()
    {
        SceneObject row = SceneObject.Ui("source");
        row.Rect.SizeDelta = new(816, 140);
        SceneObject card = row.Card("card", 0, 0, 816, 140).Object, closed = card.Box("closed", 0, 0, 816, 140);
        closed.Lock(752, 66, 62);
        var slot = new PopupItemInfoSlot
        {
            textFeatureName = card.Note("name", Words.Plain(), 148, NameAlone, 430, 34),
            imgFeature = card.Icon("icon", "", 76, 66, 96),
            objBtnGo = card.Button("btn_go", ButtonLook.Secondary, "button:go", 596, 20, 196, 96).Object,
            objLock = closed,
            textLock = closed.Note("reason", Words.Plain(), 148, Reason, 550, 27, KitColors.Quiet),
        };
        slot.objBtnGo.Get<Button>()!.Clicked += slot.OnGo;
        return row.Add(slot).Object;
    }
}
