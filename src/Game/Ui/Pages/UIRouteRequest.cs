namespace HammerHatch.Ui;

/// <summary>How a page takes the place of the current one.</summary>
public enum UITransitionMode
{
    /// <summary>At once; the current page is left alone.</summary>
    Direct = 0,

    /// <summary>As an overlay, whatever type was asked for; the current page is left alone.</summary>
    Overlay = 1,

    /// <summary>The current page stays until the new one is ready, and then closes.</summary>
    KeepCurrentUntilReady = 2,

    /// <summary>Behind the transit cover; the current page closes.</summary>
    Transit = 3,
}

public enum UIRouteStatus
{
    Success = 0,
    InvalidRequest = 1,
    LoadFailed = 2,
    InitializationFailed = 3,
    Cancelled = 4,

    /// <summary>A newer request of the same channel took over.</summary>
    Superseded = 5,
}

/// <summary>A wish for a page.</summary>
public sealed class UIRouteRequest
{
    /// <summary>Name without "ui_".</summary>
    public string? PageName { get; set; }

    /// <summary>What the page is opened with: a <see cref="Page{TArgs}"/> has it before it is shown, whatever the transition.</summary>
    public object? Args { get; set; }

    public UIPageType PageType { get; set; } = UIPageType.Normal;

    public UITransitionMode TransitionMode { get; set; } = UITransitionMode.Direct;

    /// <summary>The page to be replaced.</summary>
    public SceneObject? CurrentPage { get; set; }

    /// <summary>Of several requests on one channel only the newest gets through. Blank for the page's usual one.</summary>
    public string? Channel { get; set; }

    /// <summary>Locks all input until the request has ended.</summary>
    public bool BlockInput { get; set; }

    /// <summary>Seconds that the transit cover shows at least.</summary>
    public float TransitMinShowSeconds { get; set; } = 0.35f;

    /// <summary>Called with the page before it counts as open.</summary>
    public Action<SceneObject>? Initialize { get; set; }

    /// <summary>The same for what takes time; false means that the page is not fit to be shown.</summary>
    public Func<SceneObject, Task<bool>>? InitializeAsync { get; set; }

    public CancellationToken CancellationToken { get; set; }
}

/// <summary>What became of a request.</summary>
public readonly record struct UIRouteResult(UIRouteStatus Status, SceneObject? Page, Exception? Exception)
{
    public bool IsSuccess => Status == UIRouteStatus.Success && Page.Exists();

    public static UIRouteResult Success(SceneObject? page) => new(UIRouteStatus.Success, page, null);

    public static UIRouteResult Failure(UIRouteStatus status, Exception? exception = null) => new(status, null, exception);
}

/// <summary>What the ways of replacing a page have in common.</summary>
public static class UITransitionPolicy
{
    public static UIPageType ResolvePageType(UITransitionMode mode, UIPageType pageType) => mode == UITransitionMode.Overlay ? UIPageType.Overlay : pageType;

    public static bool RequiresPreload(UITransitionMode mode) => mode == UITransitionMode.KeepCurrentUntilReady;

    public static bool ShouldCloseCurrent(UITransitionMode mode) => mode is UITransitionMode.KeepCurrentUntilReady or UITransitionMode.Transit;
}

/// <summary>The channels of requests that name none.</summary>
public static class UIRouteChannels
{
    public const string Normal = "ui:surface:normal", Mode = "ui:surface:mode";

    /// <summary>All normal pages share one channel, as do all mode pages; each overlay has its own.</summary>
    public static string ResolveDefault(string pageName, UIPageType pageType, UITransitionMode transitionMode) =>
        UITransitionPolicy.ResolvePageType(transitionMode, pageType) switch
        {
            UIPageType.Overlay => "ui:overlay:" + pageName,
            UIPageType.Mode => Mode,
            _ => Normal,
        };
}
