namespace HammerHatch.Ui;

/// <summary>Where a page goes on the screen.</summary>
public enum UIPageType
{
    /// <summary>The frame of a game mode; one at a time.</summary>
    Mode = 0,
    Normal = 1,
    Overlay = 2,
}

public enum UIPageOpenStatus
{
    Success = 0,
    InvalidRequest = 1,
    PrefabMissing = 2,

    /// <summary>The page manager was destroyed while the page was loading.</summary>
    OwnerUnavailable = 3,

    /// <summary>The page was closed or cancelled while it was loading.</summary>
    Cancelled = 4,
    Failed = 5,
}

/// <summary>How the opening of a page ended.</summary>
public readonly record struct UIPageOpenResult(UIPageOpenStatus Status, SceneObject? Page, Exception? Exception)
{
    public bool IsSuccess => Status == UIPageOpenStatus.Success && Page.Exists();

    public static UIPageOpenResult Success(SceneObject? page) => new(UIPageOpenStatus.Success, page, null);

    public static UIPageOpenResult Failure(UIPageOpenStatus status, Exception? exception = null) => new(status, null, exception);
}

public enum UIPagePreloadStatus
{
    Success = 0,
    InvalidRequest = 1,
    PrefabMissing = 2,
    Failed = 3,
}

/// <summary>How the preloading of a page's template ended.</summary>
public readonly record struct UIPagePreloadResult(UIPagePreloadStatus Status, Exception? Exception)
{
    public bool IsSuccess => Status == UIPagePreloadStatus.Success;

    public static UIPagePreloadResult Success() => new(UIPagePreloadStatus.Success, null);

    public static UIPagePreloadResult Failure(UIPagePreloadStatus status, Exception? exception = null) => new(status, exception);
}
