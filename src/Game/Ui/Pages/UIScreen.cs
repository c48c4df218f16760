namespace HammerHatch.Ui;

/// <summary>
/// Owns the screen: knows which pages are open, and works out from them what header and footer show, what lies above what, and who hears
/// the keys. Pages say what they want by their <see cref="PageLook"/>, modes by <see cref="UIMode.HasBars"/>.
/// </summary>
public static class UIScreen
{
    /// <summary>The one that came last is on top.</summary>
    private static readonly List<Page> open = [];

    /// <summary>What pages that are on their way are opened with.</summary>
    private static readonly Dictionary<string, object> arguments = new(StringComparer.Ordinal);

    /// <summary>From the top of the screen down.</summary>
    private static readonly List<(int Order, IKeyReader Reader)> keyReaders = [];

    /// <summary>What <see cref="FooterControl"/> was told last.</summary>
    private static bool hasTabs = true;

    /// <summary>Whether the present mode has header and footer at all.</summary>
    public static bool HasBars => !UIMain.TryGetInstance(out UIMain? main) || main.CurrentMode is not { HasBars: false };

    public static bool ShowsFooter => hasTabs && HasBars && open.TrueForAll(page => page.Look.Footer);

    /// <summary>Popups then go above it.</summary>
    public static bool IsHeaderCovered => open.Exists(page => page.Look.OverHeader);

    /// <summary>The loading screen: it lies over everything, and stays from one start to the next.</summary>
    public static SceneObject? Cover { get; set; }

    /// <summary>Whether the loading screen still hides everything.</summary>
    public static bool IsCovered => Cover.Exists() && Cover.Active;

    /// <summary>Raised when header or footer may have come or gone.</summary>
    public static event Action? Changed;

    /// <summary>Opens a normal page from a button: nobody waits for it, and a failure is logged.</summary>
    /// <param name="args">For a <see cref="Page{TArgs}"/>.</param>
    public static void Open(string pageName, object? args = null) =>
        UIRouter.OpenLoggedAsync(new UIRouteRequest { PageName = pageName, Args = args }, nameof(UIScreen)).Forget(exception => GLog.LogError(exception.ToString()));

    /// <summary>Lets header and footer follow what a mode has changed its mind about.</summary>
    public static void Refresh() => Changed?.Invoke();

    public static void SetTabs(bool shown)
    {
        hasTabs = shown;
        Refresh();
    }

    /// <summary>Lets something hear the keys while it wants them. The higher it lies, the sooner it is asked.</summary>
    /// <param name="order">Place among all canvases, as in <see cref="UiRoot"/>; of two on one level the later one lies on top.</param>
    public static void AddKeys(IKeyReader reader, int order)
    {
        int place = keyReaders.FindIndex(other => other.Order <= order);
        keyReaders.Insert(place < 0 ? keyReaders.Count : place, (order, reader));
    }

    public static void RemoveKeys(IKeyReader reader) => keyReaders.RemoveAll(entry => entry.Reader == reader);

    /// <summary>The Escape key: for whatever lies on top, then for the topmost page, else for the mode.</summary>
    public static void Back()
    {
        if (IsCovered) return;
        if (TopReader() is { } reader) reader.OnBack();
        else if (open.Count > 0) open[^1].OnBack();
        else if (UIMain.TryGetInstance(out UIMain? main)) main.CurrentMode?.OnBack();
    }

    /// <summary>The Enter key, heard by the same as <see cref="Back"/>.</summary>
    public static void Confirm()
    {
        if (IsCovered) return;
        if (TopReader() is { } reader) reader.OnConfirm();
        else if (open.Count > 0) open[^1].OnConfirm();
        else if (UIMain.TryGetInstance(out UIMain? main)) main.CurrentMode?.OnConfirm();
    }

    /// <summary>A battle begins: what lies above the lobby goes, and nothing that is on its way appears.</summary>
    public static void ClearForBattle()
    {
        PopupControl.CloseAll();
        UIRouter.CancelNormalSurface();
        foreach (Page page in open.ToArray())
            if (!page.Look.StaysInBattle) page.CloseUI();
    }

    public static void ResetRuntimeState()
    {
        open.Clear();
        arguments.Clear();
        keyReaders.Clear();
        hasTabs = true;
        Changed = null;
    }

    /// <summary>Lays ready what a page is about to be opened with; null for nothing, whatever an older request wanted.</summary>
    internal static void HandOver(string pageName, object? args)
    {
        if (args == null) arguments.Remove(UIMain.PagePrefix + pageName);
        else arguments[UIMain.PagePrefix + pageName] = args;
    }

    /// <summary>The request is over: what its page has not taken must not reach the next one.</summary>
    internal static void TakeBack(string pageName, object? args)
    {
        if (args != null && arguments.GetValueOrDefault(UIMain.PagePrefix + pageName) == args) arguments.Remove(UIMain.PagePrefix + pageName);
    }

    internal static object? ArgumentsFor(Page page) => arguments.Remove(page.Object.Name, out object? args) ? args : null;

    internal static void Enter(Page page)
    {
        open.Remove(page);
        // What is opened from a page over the header must not lie below that page.
        Lift(page, page.Look.OverHeader || IsHeaderCovered);
        open.Add(page);
        if (page.Look.Header is { } header) HeaderControl.EnterPage(page.Object.Name, header, HeaderShowMode.OverlayOverride);
        Refresh();
    }

    internal static void Leave(Page page)
    {
        if (!open.Remove(page)) return;
        // What came up from a page over the header, such as where a battle's result leads to, goes below it again.
        if (!IsHeaderCovered) foreach (Page other in open) Lift(other, false);
        if (page.Look.Header != null) HeaderControl.ExitPage(page.Object.Name);
        Refresh();
    }

    private static void Lift(Page page, bool overHeader)
    {
        if (!overHeader && page.Object.Get<Canvas>() == null) return;
        Canvas canvas = page.Object.GetOrAdd<Canvas>();
        canvas.SortingOrder = overHeader ? UiRoot.PageOverHeaderOrder : 0;
        canvas.OverrideSorting = overHeader;
    }

    private static IKeyReader? TopReader()
    {
        foreach ((_, IKeyReader reader) in keyReaders)
            if (reader.WantsKeys) return reader;
        return null;
    }
}
