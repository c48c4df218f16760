using System.Globalization;
using HammerHatch.Player;
using HammerHatch.Ui;

namespace HammerHatch.Rivals;

/// <summary>
/// Looks for opponents, as the player sees it: a search of some seconds, then both sides. The page stays afterwards as the cover of the
/// battle; it ends by <see cref="Close"/> alone. Of several searches only the newest can find anybody.
/// </summary>
public sealed class MatchingSystem : Singleton<MatchingSystem>
{
    public const string PageName = "matching";
    public const float DemoSearchSeconds = 1.5f, DemoMatchedPreviewSeconds = 0.65f;

    private UIMatching? currentView;
    private int playVersion;

    public void Init()
    {
    }

    /// <summary>The face of a made-up player; null where there are none.</summary>
    public static AvatarData? ResolveDeterministicAvatar(int seed)
    {
        IReadOnlyList<AvatarData> avatars = AllAvatar.GetAvatarList();
        return avatars.Count == 0 ? null : avatars[(int)((uint)seed % (uint)avatars.Count)];
    }

    /// <summary>He or she, for somebody whose body is seen.</summary>
    public static UserGender ResolveDeterministicVisibleGender(int seed) => (seed & 1) != 0 ? UserGender.Male : UserGender.Female;

    /// <summary>The frame that everybody has; null where there are none.</summary>
    public static AvatarFrameData? ResolveDefaultAvatarFrame()
    {
        IEnumerable<AvatarFrameData> frames = (AllAvatarFrame.dictData?.Values ?? Enumerable.Empty<AvatarFrameData>()).OfType<AvatarFrameData>();
        return frames.FirstOrDefault(static frame => frame.isDefault) ?? frames.FirstOrDefault();
    }

    /// <summary>Opens the page for somebody who does not wait for it.</summary>
    public void Open(MatchingArgs? args) => OpenAsync(args).Forget(static exception => GLog.LogError("=== MatchingSystem: 打开匹配页失败 ===\n" + exception));

    /// <summary>Opens the page; null where it cannot be opened.</summary>
    public async Task<UIMatching?> OpenAsync(MatchingArgs? args)
    {
        if (!UIMain.TryGetInstance(out _))
        {
            GLog.LogError("=== MatchingSystem: UIMain is missing ===");
            return null;
        }
        UIRouteResult route = await UIRouter.OpenOverlayAsync(PageName, page => Find(page).Initialize(args));
        if (!route.IsSuccess)
        {
            GLog.LogError(string.Format(CultureInfo.InvariantCulture, "=== MatchingSystem: 打开匹配页失败 status={0} ===", route.Status));
            return null;
        }
        return currentView = Find(route.Page!);

        static UIMatching Find(SceneObject page) => page.Get<UIMatching>() ?? throw new InvalidOperationException("UIMatching is missing");
    }

    /// <summary>A short search. True once somebody is found, and the page shows both.</summary>
    public Task<bool> PlayDemoAsync(MatchingArgs? args) => PlayTimedAsync(args, DemoSearchSeconds);

    /// <summary>A search whose length is drawn.</summary>
    public Task<bool> PlayArenaAsync(MatchingArgs? args)
    {
        MatchingArgs limits = args ?? new MatchingArgs();
        float least = MathF.Max(0, limits.minimumSearchSeconds), most = MathF.Max(least, limits.maximumSearchSeconds);
        return PlayTimedAsync(args, least + (most - least) * GameRandom.Source.NextSingle());
    }

    /// <inheritdoc cref="PlayDemoAsync"/>
    public async Task<bool> PlayTimedAsync(MatchingArgs? sourceArgs, float searchSeconds)
    {
        int version = ++playVersion;
        bool isCanceled = false;
        MatchingArgs source = sourceArgs ?? new MatchingArgs();
        UIMatching? view = await OpenAsync(new MatchingArgs
        {
            callbackClose = source.callbackClose,
            self = source.self,
            opponent = source.opponent,
            opponentDisplayType = source.opponentDisplayType,
            minimumSearchSeconds = source.minimumSearchSeconds,
            maximumSearchSeconds = source.maximumSearchSeconds,
            onCanceled = () =>
            {
                isCanceled = true;
                source.onCanceled?.Invoke();
            },
        });
        if (view == null) return false;
        if (!await LastsAsync(searchSeconds)) return false;
        view.ShowMatchedPreview();
        return await LastsAsync(DemoMatchedPreviewSeconds);

        // Who gives up is free at once, for another search too.
        async Task<bool> LastsAsync(float seconds)
        {
            for (double end = Time.UnscaledNow + seconds; Time.UnscaledNow < end && IsPlayActive(version, view, isCanceled);) await Wait.NextFrame();
            return IsPlayActive(version, view, isCanceled);
        }
    }

    /// <summary>Ends whatever is shown. A search that still runs finds nobody.</summary>
    public void Close()
    {
        UIMatching? view = currentView;
        currentView = null;
        playVersion++;
        if (view.Exists()) view.CloseMatching();
    }

    private bool IsPlayActive(int version, UIMatching? view, bool isCanceled) =>
        !isCanceled && this.Exists() && version == playVersion && view.Exists() && view == currentView && view.IsInitialized;
}
