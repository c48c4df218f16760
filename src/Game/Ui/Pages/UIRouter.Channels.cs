namespace HammerHatch.Ui;

/// <summary>Who may still get through: the newest request of each channel.</summary>
public static partial class UIRouter
{
    private static readonly Dictionary<string, ChannelIntent> channelIntents = new(StringComparer.Ordinal);

    /// <summary>Pages that a request has opened to the end; some may have been closed since.</summary>
    private static readonly HashSet<string> settledPages = new(StringComparer.Ordinal);

    /// <summary>One counter for all channels, so that no two requests share a version.</summary>
    private static int nextVersion;

    /// <param name="Version">The newest request or cancellation.</param>
    /// <param name="PageName">Its page; null for a cancellation.</param>
    /// <param name="CanOwnPage">It has come so far that the page is its own, though an older request may have made it.</param>
    private readonly record struct ChannelIntent(int Version, string? PageName, bool CanOwnPage);

    /// <summary>Lets no normal page appear that is still on its way.</summary>
    public static void CancelNormalSurface()
    {
        CancelChannel(UIRouteChannels.Normal);
        if (UIMain.TryGetInstance(out UIMain? main)) main.CancelPendingUI(UIPageType.Normal);
    }

    /// <summary>Overtakes every request of a channel.</summary>
    public static void CancelChannel(string? channel)
    {
        if (!string.IsNullOrWhiteSpace(channel)) channelIntents[channel] = new ChannelIntent(++nextVersion, null, false);
    }

    public static bool IsChannelCurrent(string? channel, int version) => !string.IsNullOrEmpty(channel) && IsCurrent(channel, version);

    public static void ResetRuntimeState()
    {
        channelIntents.Clear();
        settledPages.Clear();
        nextVersion = 0;
    }

    private static bool TryValidate(UIRouteRequest? request, out string? channel)
    {
        channel = request?.Channel;
        if (string.IsNullOrWhiteSpace(request?.PageName)) return false;
        if (string.IsNullOrWhiteSpace(channel)) channel = UIRouteChannels.ResolveDefault(request.PageName, request.PageType, request.TransitionMode);
        return true;
    }

    /// <summary>Whether a page is open for good, not only for a request that is still on its way.</summary>
    private static bool WasOpen(UIMain main, string pageName)
    {
        if (!main.IsOnScreen(pageName)) settledPages.Remove(pageName);
        return settledPages.Contains(pageName);
    }

    private static int BeginRequest(string channel, string pageName)
    {
        channelIntents[channel] = new ChannelIntent(++nextVersion, pageName, false);
        return nextVersion;
    }

    private static bool IsCurrent(string channel, int version) => channelIntents.TryGetValue(channel, out ChannelIntent intent) && intent.Version == version;

    private static void MarkReadyToOpen(string channel, int version, string pageName)
    {
        if (IsCurrent(channel, version)) channelIntents[channel] = new ChannelIntent(version, pageName, true);
    }

    private static bool IsClaimedByNewerRoute(string channel, int version, string pageName) =>
        channelIntents.TryGetValue(channel, out ChannelIntent intent) && intent.Version != version && intent.CanOwnPage && intent.PageName == pageName;
}
