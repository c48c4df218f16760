using HammerHatch.Ui;

namespace HammerHatch.Guide;

/// <summary>
/// Changes between the pages at home, and knows which of them stands in front and whether something may be presented on it. Main
/// thread only.
/// </summary>
public static class ModeHomeControl
{
    public const string LobbyPage = "lobby";

    private static readonly string[] TabOrder = [.. FooterTemplates.Pages];

    private static readonly Dictionary<string, Func<bool>> guards = new(StringComparer.Ordinal);

    private static string surfacePage = "";
    private static bool isSurfaceReady;

    /// <summary>The lobby of the running game; null before it stands.</summary>
    public static ILobby? Lobby { get; set; }

    /// <summary>The page in front, if things may be presented on it; else "".</summary>
    public static string ReadySurface => isSurfaceReady && surfacePage == ModeHomeSelectionState.CurrentPage ? surfacePage : "";

    /// <summary>
    /// Opens a page. True only when the home changed to it; a page that is in front already only comes out from under what lies
    /// on it.
    /// </summary>
    public static bool OpenIfNotCurrent(string? targetPage)
    {
        if (string.IsNullOrEmpty(targetPage)) return false;
        if (UIModeHome.Current?.HasPage(targetPage) != true)
        {
            GLog.LogError("=== ModeHomeControl: 页面未注册 - " + targetPage + " ===");
            return false;
        }
        string current = ModeHomeSelectionState.CurrentPage;
        if (current == targetPage)
        {
            AssertSurface();
            return false;
        }
        if (ShouldBlockPageChange(targetPage)) return false;

        surfacePage = targetPage;
        isSurfaceReady = targetPage == LobbyPage;
        ModeHomeSelectionState.SelectPage(targetPage, IsMovingLeft(current, targetPage));
        AssertSurface();
        OnSurfaceChanged();
        return true;
    }

    /// <summary>Closes the current page if it is the named one, or whichever it is for an empty name; the lobby takes its place.</summary>
    public static void OnClose(string? targetPage)
    {
        string current = ModeHomeSelectionState.CurrentPage;
        if (current.Length == 0 || !string.IsNullOrEmpty(targetPage) && targetPage != current) return;
        if (current == LobbyPage)
        {
            ModeHomeSelectionState.ClearPage();
            return;
        }
        if (ShouldBlockPageChange(LobbyPage)) return;
        ModeHomeSelectionState.ClearPage();
        Lobby?.Open();
    }

    /// <summary>Lets a page keep the player: asked before he leaves it, it answers whether he has to stay, and tells him why.</summary>
    public static void GuardLeaving(string page, Func<bool> mustStay) => guards[page] = mustStay;

    /// <summary>Whether the player has to stay on the page where he is. The page tells him why.</summary>
    public static bool ShouldBlockPageChange(string? targetPage)
    {
        string current = ModeHomeSelectionState.CurrentPage;
        return current != targetPage && guards.TryGetValue(current, out Func<bool>? mustStay) && mustStay();
    }

    /// <summary>A page says that it stands and that things may be presented on it; false if another one is in front.</summary>
    public static bool MarkCurrentPagePresentationReady(string? page)
    {
        if (string.IsNullOrEmpty(page) || page != ModeHomeSelectionState.CurrentPage) return false;
        (surfacePage, isSurfaceReady) = (page, true);
        OnSurfaceChanged();
        return true;
    }

    public static void ResetRuntimeState()
    {
        ForgetSurface();
        Lobby = null;
    }

    internal static void ForgetSurface() => (surfacePage, isSurfaceReady) = ("", false);

    /// <summary>The home takes over the screen: no page that is on its way appears, and those that lie over it close.</summary>
    private static void AssertSurface()
    {
        UIRouter.CancelNormalSurface();
        if (!UIMain.TryGetInstance(out UIMain? main) || main.groupActive == null) return;
        foreach (SceneObject page in main.groupActive.Children.ToArray())
        {
            if (page.Exists() && page.Name != UIInputBlocker.BlockerName) main.ClosePage(page);
        }
    }

    private static void OnSurfaceChanged()
    {
        if (SequenceTaskSystem.TryGetInstance(out SequenceTaskSystem? queue)) queue.TryStart();
    }

    private static bool IsMovingLeft(string from, string to) => Array.IndexOf(TabOrder, to) < Array.IndexOf(TabOrder, from);
}
