namespace HammerHatch.Ui;

/// <summary>
/// Opens pages as requests with a definite end: it brings the page on screen in one of four ways, initialises it before it counts
/// as open, and gives way to a newer request of the same channel. Whatever goes wrong is in the result. Main thread only.
/// </summary>
public static partial class UIRouter
{
    public static async Task<UIRouteResult> OpenAsync(UIRouteRequest? request)
    {
        if (!TryValidate(request, out string? channel)) return UIRouteResult.Failure(UIRouteStatus.InvalidRequest);
        if (!UIMain.TryGetInstance(out UIMain? main)) return UIRouteResult.Failure(UIRouteStatus.LoadFailed);
        if (request!.CancellationToken.IsCancellationRequested) return UIRouteResult.Failure(UIRouteStatus.Cancelled);

        var route = new Route(request, channel!, BeginRequest(channel!, request.PageName!), main);
        UIRouteResult result = UIRouteResult.Failure(UIRouteStatus.LoadFailed);
        try
        {
            result = await route.RunAsync();
        }
        catch (OperationCanceledException)
        {
            result = UIRouteResult.Failure(UIRouteStatus.Cancelled);
        }
        catch (Exception exception)
        {
            GLog.LogError("=== UIRouter: 路由异常 page=" + request.PageName + ", " + $"mode={request.TransitionMode} ===\n{exception}");
            result = UIRouteResult.Failure(UIRouteStatus.LoadFailed, exception);
        }
        finally
        {
            await route.CleanUpAsync();
        }
        return result;
    }

    /// <summary>Opens an overlay page.</summary>
    public static Task<UIRouteResult> OpenOverlayAsync(string pageName, Action<SceneObject>? initialize = null, CancellationToken cancellationToken = default) =>
        OpenAsync(new UIRouteRequest
        {
            PageName = pageName,
            PageType = UIPageType.Overlay,
            TransitionMode = UITransitionMode.Overlay,
            Initialize = initialize,
            CancellationToken = cancellationToken,
        });

    /// <summary>Opens a page for somebody who does not look at the result: a failure is logged under the owner's name.</summary>
    public static async Task<UIRouteResult> OpenLoggedAsync(UIRouteRequest? request, string owner)
    {
        UIRouteResult result = await OpenAsync(request);
        if (result.IsSuccess) return result;
        string line = "=== UIRouter: 打开页面失败 owner=" + owner + ", " + $"page={request?.PageName}, status={result.Status} ===";
        // Who taps on before a page is there has changed his mind, and nothing is broken.
        if (result.Status is UIRouteStatus.Superseded or UIRouteStatus.Cancelled) GLog.Log(line);
        else GLog.LogError(line + (result.Exception == null ? "" : "\n" + result.Exception));
        return result;
    }

    /// <summary>One request on its way.</summary>
    private sealed class Route(UIRouteRequest request, string channel, int version, UIMain main)
    {
        private readonly string pageName = request.PageName!;
        private TransitHandle? transit;
        private ActingHandle? inputLock;
        private SceneObject? page;
        private bool wasOpen, committed;

        public async Task<UIRouteResult> RunAsync()
        {
            if (request.BlockInput && ActingSystem.TryGetInstance(out ActingSystem? acting))
                inputLock = acting.Acquire($"UIRoute:{channel}:{version}");

            if (UITransitionPolicy.RequiresPreload(request.TransitionMode))
            {
                UIPagePreloadResult preload = await main.PreloadUI(pageName);
                if (!preload.IsSuccess) return UIRouteResult.Failure(UIRouteStatus.LoadFailed, preload.Exception);
            }
            else if (request.TransitionMode == UITransitionMode.Transit)
            {
                transit = await TransitControl.OpenTransitScope(request.TransitMinShowSeconds);
            }
            if (Overtaken() is { } before) return before;
            MarkReadyToOpen(channel, version, pageName);

            bool prepareOffstage = request.TransitionMode == UITransitionMode.KeepCurrentUntilReady
                && (!request.CurrentPage.Exists() || request.CurrentPage.Name != UIMain.PagePrefix + pageName);
            UIPageType pageType = UITransitionPolicy.ResolvePageType(request.TransitionMode, request.PageType);
            wasOpen = WasOpen(main, pageName);
            UIScreen.HandOver(pageName, request.Args);
            UIPageOpenResult opened = await (prepareOffstage ? main.PrepareUI(pageName) : main.OpenUIResult(pageName, pageType));
            page = opened.Page;
            // Asked first: whoever is overtaken while the page loads gets no page, and that is no fault.
            if (Overtaken() is { } loaded) return loaded;
            if (!opened.IsSuccess) return UIRouteResult.Failure(UIRouteStatus.LoadFailed, opened.Exception);

            if (await InitializeAsync(page!) is { } fault) return UIRouteResult.Failure(UIRouteStatus.InitializationFailed, fault);
            if (Overtaken() is { } initialized) return initialized;

            if (prepareOffstage && page.Exists())
            {
                if (!main.CommitPreparedUI(page, pageType)) return UIRouteResult.Failure(UIRouteStatus.InitializationFailed);
                page.MoveToFront();
            }
            if (UITransitionPolicy.ShouldCloseCurrent(request.TransitionMode) && request.CurrentPage.Exists() && request.CurrentPage != page)
                main.ClosePage(request.CurrentPage);
            committed = true;
            settledPages.Add(pageName);
            return UIRouteResult.Success(page);
        }

        /// <summary>Closes what is not to stay, opens the input, and lifts the cover. A page that stood there before it stays.</summary>
        public async Task CleanUpAsync()
        {
            UIScreen.TakeBack(pageName, request.Args);
            if (!committed && !wasOpen && page.Exists() && !IsClaimedByNewerRoute(channel, version, pageName) && page.Parent != main.groupInactive)
                main.ClosePage(page);
            inputLock?.Dispose();
            if (transit == null) return;
            try { await transit.CloseAsync(); }
            catch (Exception exception) { GLog.LogError("=== UIRouter: 关闭显式Transit失败 ===\n" + exception); }
        }

        /// <summary>Asked after every wait: the result with which the request ends, or null to go on.</summary>
        private UIRouteResult? Overtaken()
        {
            if (request.CancellationToken.IsCancellationRequested) return UIRouteResult.Failure(UIRouteStatus.Cancelled);
            return IsCurrent(channel, version) ? null : UIRouteResult.Failure(UIRouteStatus.Superseded);
        }

        private async Task<Exception?> InitializeAsync(SceneObject opened)
        {
            try
            {
                request.Initialize?.Invoke(opened);
                if (request.InitializeAsync != null && !await request.InitializeAsync(opened))
                    throw new InvalidOperationException("页面未报告Ready: " + pageName);
                return null;
            }
            catch (Exception exception)
            {
                GLog.LogError("=== UIRouter: 页面初始化失败 page=" + pageName + " ===\n" + exception);
                return exception;
            }
        }
    }
}
