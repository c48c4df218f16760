namespace HammerHatch.Ui;

public static class EventNameTransit
{
    public const string EVENT_TRANSIT_OPEN_UI = "EVENT_TRANSIT_OPEN_UI";
    public const string EVENT_TRANSIT_CLOSE_UI = "EVENT_TRANSIT_CLOSE_UI";
}

public sealed class UITransitArgs : UIBaseArgs;

/// <summary>
/// The cover that hides the screen while something below it is exchanged. Each opening has a version: closing an older one does
/// nothing, so that the cover stays for whoever opened it last. All times are unscaled.
/// </summary>
public static class TransitControl
{
    /// <summary>Seconds that the cover shows at least.</summary>
    public const float DEFAULT_MIN_SHOW_SECONDS = 1;

    /// <summary>Seconds after which a cover whose motion does not end is taken away.</summary>
    public const float CLOSE_TIMEOUT_SECONDS = 2.25f;

    /// <summary>Seconds after which a cover counts as shown, whatever its motion does.</summary>
    private const float SHOW_TIMEOUT_SECONDS = 1;

    private const string PageName = "transit";

    private static double earliestCloseTime;
    private static SceneObject? currentPage;
    private static int openVersion, closingVersion = -1, completedVersion = -1;

    public static void Init() { }

    /// <summary>Opens the cover and waits until it hides the screen; the handle closes this very opening. Fails where there is no such page.</summary>
    public static async Task<TransitHandle> OpenTransitScope(float minShowSeconds)
    {
        if (!UIMain.TryGetInstance(out UIMain? main)) throw new InvalidOperationException("UIMain 未初始化，无法打开过场 UI");
        UIPageOpenResult result = await main.OpenUIResult(PageName, UIPageType.Overlay);
        if (!result.IsSuccess) throw new InvalidOperationException($"过场 UI 加载失败: {result.Status}", result.Exception);

        currentPage = result.Page;
        closingVersion = completedVersion = -1;
        int version = ++openVersion;
        earliestCloseTime = Time.UnscaledNow + Math.Max(0, minShowSeconds);
        EventManager.TriggerEvent(EventNameTransit.EVENT_TRANSIT_OPEN_UI, new UITransitArgs());
        try { await WaitUntilCoveredAsync(result.Page!, version); }
        catch
        {
            // Who gets no handle cannot close it.
            TakeAway(main, result.Page!, version);
            throw;
        }
        return new TransitHandle(result.Page!, version);
    }

    /// <summary>Whoever exchanged things while the curtain still falls would show them for a moment.</summary>
    private static async Task WaitUntilCoveredAsync(SceneObject page, int version)
    {
        double deadline = Time.RealNow + SHOW_TIMEOUT_SECONDS;
        while (page.Get<UITransition>() is { IsCovering: false } && IsShown(page, version) && Time.RealNow < deadline) await Wait.NextFrame();
    }

    /// <summary>Opens the cover for somebody who closes whatever is open.</summary>
    public static async Task OpenTransit(float minShowSeconds = DEFAULT_MIN_SHOW_SECONDS) => await OpenTransitScope(minShowSeconds);

    /// <summary>Closes the latest opening.</summary>
    public static Task CloseTransit() => CloseTransit(currentPage, openVersion);

    /// <summary>Closes an opening, if it is still the latest, and waits until the cover is gone.</summary>
    public static async Task CloseTransit(SceneObject? page, int version)
    {
        if (!page.Exists()) return;
        try { await HideAsync(page, version); }
        finally
        {
            // Whatever went wrong with its going, nobody is left behind it.
            if (IsShown(page, version) && UIMain.TryGetInstance(out UIMain? main)) TakeAway(main, page, version);
        }
    }

    private static void TakeAway(UIMain main, SceneObject page, int version)
    {
        main.CloseUI(page);
        NotifyClosed(page, version);
    }

    private static async Task HideAsync(SceneObject page, int version)
    {
        double early = earliestCloseTime - Time.UnscaledNow;
        if (early > 0) await Wait.UnscaledSeconds(Math.Ceiling(early * 1000) / 1000);
        if (!IsCurrentPage(page, version)) return;
        if (!IsUnderOverlay(page))
        {
            NotifyClosed(page, version);
            return;
        }

        if (closingVersion != version)
        {
            closingVersion = version;
            EventManager.TriggerEvent<UITransitArgs>(EventNameTransit.EVENT_TRANSIT_CLOSE_UI, null);
        }
        double deadline = Time.RealNow + CLOSE_TIMEOUT_SECONDS;
        while (IsShown(page, version) && Time.RealNow < deadline) await Wait.NextFrame();
    }

    /// <summary>The version of the cover that is open on a page, or -1 if it is not the cover.</summary>
    public static int GetOpenVersion(SceneObject? page) => page.Exists() && page == currentPage ? openVersion : -1;

    public static bool IsCurrentPage(SceneObject? page, int version) => page.Exists() && page == currentPage && version == openVersion;

    public static bool IsUnderOverlay(SceneObject? page) =>
        page.Exists() && UIMain.TryGetInstance(out UIMain? main) && main.groupOverlay.Exists() && page.Parent == main.groupOverlay;

    /// <summary>Whether the end of a hiding motion may take the cover away.</summary>
    public static bool CanCompleteAnimationClose(SceneObject? page, int version) =>
        IsCurrentPage(page, version) && version == closingVersion && IsUnderOverlay(page);

    /// <summary>Says that an opening is over.</summary>
    public static void NotifyClosed(SceneObject? page, int version)
    {
        if (!IsCurrentPage(page, version)) return;
        completedVersion = version;
        if (closingVersion == version) closingVersion = -1;
    }

    public static void ResetRuntimeState()
    {
        currentPage = null;
        earliestCloseTime = 0;
        openVersion = 0;
        closingVersion = completedVersion = -1;
    }

    private static bool IsShown(SceneObject page, int version) => IsCurrentPage(page, version) && completedVersion != version && IsUnderOverlay(page);
}
