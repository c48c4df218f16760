namespace HammerHatch.Ui;

/// <summary>
/// Owns the screen: knows which pages are open, and works out from them what header and footer show and who hears the Escape key.
/// </summary>
public static class UIScreen
{
    private static readonly List<Page> open = [];
    private static readonly Dictionary<string, object> arguments = new(StringComparer.Ordinal);

    /// <summary>From the top of the screen down.</summary>
    private static readonly List<(int Order, IKeyReader Reader)> keyReaders = [];

    /// <summary>Whether the present mode has tabs at all; <see cref="FooterControl"/> says so.</summary>
    private static bool hasTabs = true;

    public static bool ShowsFooter => hasTabs && open.TrueForAll(page => page.Look.Footer);

    /// <summary>Popups then go above it.</summary>
    public static bool IsHeaderCovered => open.Exists(page => page.Look.OverHeader);

    /// <summary>Raised when <see cref="ShowsFooter"/> may have changed.</summary>
    public static event Action? Changed;

    /// <summary>Opens a page with its arguments.</summary>
    public static Task<UIRouteResult> OpenAsync<TArgs>(UIRouteRequest request, TArgs args) where TArgs : class
    {
        arguments[UIMain.PagePrefix + request.PageName] = args;
        return UIRouter.OpenAsync(request);
    }

    public static object? ArgumentsOf(string page) => arguments.GetValueOrDefault(page);

    public static void SetTabs(bool shown)
    {
        hasTabs = shown;
        Changed?.Invoke();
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
        if (TopReader() is { } reader) reader.OnBack();
        else if (open.Count > 0) open[^1].OnBack();
        else if (UIMain.TryGetInstance(out UIMain? main)) main.CurrentMode?.OnBack();
    }

    /// <summary>The Enter key, heard by the same as <see cref="Back"/>.</summary>
    public static void Confirm()
    {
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

    internal static void Enter(Page page)
    {
        open.Remove(page);
        open.Add(page);
        if (page.Look.Header is { } header) HeaderControl.EnterPage(page.Object.Name, header, HeaderShowMode.OverlayOverride);
        Changed?.Invoke();
    }

    internal static void Leave(Page page)
    {
        if (!open.Remove(page)) return;
        if (page.Look.Header != null) HeaderControl.ExitPage(page.Object.Name);
        Changed?.Invoke();
    }

    private static IKeyReader? TopReader()
    {
        foreach ((_, IKeyReader reader) in keyReaders)
            if (reader.WantsKeys) return reader;
        return null;
    }
}
