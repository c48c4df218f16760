using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Ui;

/// <summary>
/// Opens and closes all pages. A page is the template "ui_" + its name; it is made once and then only moved between the groups
/// below this object. Of several requests for one page the newest decides where it goes. Main thread only.
/// </summary>
public sealed partial class UIMain : Singleton<UIMain>
{
    public const string PagePrefix = "ui_";

    private readonly Dictionary<string, TaskCompletionSource<UIPageOpenResult>> pendingPageLoads = new(StringComparer.Ordinal);
    private UICache uiCache = null!;

    /// <summary>How many pages are kept; more only while they are on screen.</summary>
    public int cacheSize { get; init; } = 10;

    /// <summary>The canvas that holds all pages.</summary>
    public Canvas? canvas { get; init; }

    /// <summary>Normal pages on screen.</summary>
    public SceneObject? groupActive { get; private set; }

    /// <summary>Closed and prepared pages, out of sight.</summary>
    public SceneObject? groupInactive { get; private set; }

    public SceneObject? groupOverlay { get; private set; }

    /// <summary>The active mode page.</summary>
    public SceneObject? groupMode { get; private set; }

    public SceneObject? groupModeInactive { get; private set; }

    public SceneObject? groupPopup { get; private set; }

    /// <summary>Finds the groups. Called once, when the user interface stands.</summary>
    public void OnInit()
    {
        groupActive = Object.At("active");
        groupInactive = Object.At("inactive");
        groupOverlay = Object.At("overlay");
        groupMode = Object.At("mode");
        groupModeInactive = Object.At("mode_inactive");
        groupPopup = Object.At("popup");
        uiCache = Object.Add<UICache>();
        uiCache.Init(cacheSize, groupInactive);
    }

    /// <summary>The group of a page type; unknown types are normal pages.</summary>
    public SceneObject? GetGroup(UIPageType pageType) => pageType switch
    {
        UIPageType.Mode => groupMode,
        UIPageType.Overlay => groupOverlay,
        _ => groupActive,
    };

    /// <summary>Opens a page. It never throws: the result tells what came of it.</summary>
    public Task<UIPageOpenResult> OpenUIResult(string pageName, UIPageType pageType) => OpenUIResultInternal(PagePrefix + pageName, GetGroup(pageType));

    /// <summary>Opens a page; null where it could not be opened.</summary>
    public async Task<SceneObject?> OpenUI(string pageName, UIPageType pageType) => (await OpenUIResult(pageName, pageType)).Page;

    /// <summary>Opens a page below any object.</summary>
    public Task OpenUIWithParent(string pageName, SceneObject? parent) => OpenUIResultInternal(PagePrefix + pageName, parent);

    /// <summary>Makes a page ready without showing it; <see cref="CommitPreparedUI"/> brings it on screen.</summary>
    public Task<UIPageOpenResult> PrepareUI(string pageName) => OpenUIResultInternal(PagePrefix + pageName, groupInactive);

    /// <summary>Shows a prepared page. False, and nothing changes, without the page or its group.</summary>
    public bool CommitPreparedUI(SceneObject? page, UIPageType pageType)
    {
        if (!page.Exists() || !GetGroup(pageType).Exists()) return false;
        page.SetParent(GetGroup(pageType), keepWorld: true);
        return true;
    }

    /// <summary>Whether a page's template is being loaded to open it.</summary>
    public bool IsPageLoading(string? pageName) => !string.IsNullOrEmpty(pageName) && pendingPageLoads.ContainsKey(PagePrefix + pageName);

    /// <summary>Whether a normal page or an overlay is open.</summary>
    public bool IsOnScreen(string pageName) => groupActive?.At(PagePrefix + pageName) != null || groupOverlay?.At(PagePrefix + pageName) != null;

    /// <summary>Loads a page's template, so that the page opens without waiting later.</summary>
    public async Task<UIPagePreloadResult> PreloadUI(string? pageName)
    {
        if (string.IsNullOrWhiteSpace(pageName)) return UIPagePreloadResult.Failure(UIPagePreloadStatus.InvalidRequest);
        string address = PagePrefix + pageName;
        try
        {
            return await GameAsset.GetPrefabAsync(address) != null
                ? UIPagePreloadResult.Success() : UIPagePreloadResult.Failure(UIPagePreloadStatus.PrefabMissing);
        }
        catch (Exception exception)
        {
            GLog.LogError("=== UIMain: PreloadUI failed page=" + address + " ===\n" + exception);
            return UIPagePreloadResult.Failure(UIPagePreloadStatus.Failed, exception);
        }
    }

    /// <summary>Closes a page as its own button would, so that whoever waits for its end hears of it.</summary>
    public void ClosePage(SceneObject page)
    {
        if (page.Get<UIBase>() is { } open) open.CloseUI();
        else CloseUI(page);
    }

    /// <summary>
    /// Takes a page off the screen; one that is still loading will not appear. The touch that closed it reaches nothing below.
    /// </summary>
    public void CloseUI(SceneObject? targetPage)
    {
        if (!targetPage.Exists())
        {
            GLog.LogError("=== UIMain.CloseUI: targetPage is null ===");
            return;
        }
        InvalidatePageRequest(targetPage.Name);
        // Before the page moves, so that the group which it leaves is covered.
        UIInputBlocker.AbsorbOneFrame(targetPage.Parent, groupActive ?? Object);
        targetPage.SetParent(groupInactive, keepWorld: true);
    }

    /// <summary>
    /// Makes a page that belongs to no group: it is never closed, cached or covered by page changes. Fails without a template.
    /// </summary>
    public async Task<SceneObject> CreateStaticPage(string pageName) =>
        (await LoadRequiredPrefabAsync(PagePrefix + pageName)).Instantiate(Object);

    private async Task<UIPageOpenResult> OpenUIResultInternal(string address, SceneObject? parent)
    {
        if (string.IsNullOrEmpty(address))
        {
            GLog.LogError("=== UIMain: 页面名称为空 ===");
            return UIPageOpenResult.Failure(UIPageOpenStatus.InvalidRequest);
        }
        if (!parent.Exists())
        {
            GLog.LogError("=== UIMain: 页面目标父节点为空 page=" + address + " ===");
            return UIPageOpenResult.Failure(UIPageOpenStatus.InvalidRequest);
        }

        int version = BeginPageRequest(address, parent);
        if (uiCache.Get(address) is { } cached) return Placed(cached, parent, address, version);
        if (!pendingPageLoads.TryGetValue(address, out TaskCompletionSource<UIPageOpenResult>? load)) return await LoadPage(address);

        UIPageOpenResult shared = await load.Task;
        if (shared.Page.Exists() && parent.Exists() && IsCurrentPageRequest(address, version)) shared.Page.SetParent(parent, keepWorld: true);
        return shared;
    }

    /// <summary>Loads for everybody who asks for the page meanwhile.</summary>
    private async Task<UIPageOpenResult> LoadPage(string address)
    {
        var load = new TaskCompletionSource<UIPageOpenResult>();
        pendingPageLoads[address] = load;
        UIPageOpenResult result;
        try { result = MakePage(address, await GameAsset.GetPrefabAsync(address)); }
        catch (Exception exception)
        {
            GLog.LogError("=== UIMain: OpenUI Failed page=" + address + ", " + $"exception={exception} ===");
            result = UIPageOpenResult.Failure(UIPageOpenStatus.Failed, exception);
        }
        // Out of the list first: who is woken by a failure and asks again must get a new load, not the old result.
        pendingPageLoads.Remove(address);
        load.SetResult(result);
        return result;
    }

    private UIPageOpenResult MakePage(string address, Template? template)
    {
        if (template == null)
        {
            GLog.LogError("=== UIMain: OpenUI Prefab not found: " + address + " ===");
            return UIPageOpenResult.Failure(UIPageOpenStatus.PrefabMissing);
        }
        if (!this.Exists()) return UIPageOpenResult.Failure(UIPageOpenStatus.OwnerUnavailable);
        if (!TryGetActivePageIntent(address, out PageOpenIntent intent)) return UIPageOpenResult.Failure(UIPageOpenStatus.Cancelled);
        if (uiCache.Get(address) is { } cached) return Placed(cached, intent.Parent, address, intent.Version);

        SceneObject page = template.Instantiate(intent.Parent, copy => copy.Name = address);
        SceneObject? kept = uiCache.Add(address, page);
        CompletePageIntent(address, intent.Version);
        return UIPageOpenResult.Success(kept);
    }

    private UIPageOpenResult Placed(SceneObject page, SceneObject parent, string address, int version)
    {
        bool wasShown = page.ActiveInHierarchy;
        page.SetParent(parent, keepWorld: true);
        if (wasShown && page.ActiveInHierarchy) page.Get<Page>()?.OpenAgain();
        CompletePageIntent(address, version);
        return UIPageOpenResult.Success(page);
    }

    private static async Task<Template> LoadRequiredPrefabAsync(string address) =>
        await GameAsset.GetPrefabAsync(address) ?? throw new InvalidOperationException("UI Prefab 加载失败: " + address);
}
