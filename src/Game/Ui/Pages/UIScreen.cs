namespace HammerHatch.Ui;

/// <summary>
/// Owns the screen: knows which pages are open, and works out from them what header and footer show and who hears the Escape key.
/// </summary>
public static class UIScreen
{
    private static readonly List<Page> open = [];
    private static readonly Dictionary<string, object> arguments = new(StringComparer.Ordinal);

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

    /// <summary>The Escape key, once no message and no popup wants it: the topmost page, else the mode.</summary>
    public static void Back()
    {
        if (open.Count > 0) open[^1].OnBack();
        else if (UIMain.TryGetInstance(out UIMain? main)) main.CurrentMode?.OnBack();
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
}
