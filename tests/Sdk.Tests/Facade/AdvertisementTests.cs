/*
 * Plays the native side of rewarded videos and interstitials by hand. A test asks the service to
 * show a node, runs the stand until the request is out (0x504 for a video, 0x502 for an
 * interstitial), replies word by word and compares the collected results. Readiness of a video is
 * answered through 0x503. Silence is tested by letting time run without any reply.
 */
using HammerHatch.Sdk.Game;
using HammerHatch.Sdk.Tests.Strategy;

namespace HammerHatch.Sdk.Tests.Facade;

/// <summary>The game allows one advertisement at a time: each must end, once, whatever the native part does.</summary>
public sealed class AdvertisementTests
{
    /// <summary>
    /// xUnit builds a new instance for each case, so the list starts empty. It is compared as a
    /// whole, and a second callback for one show would appear as an extra element.
    /// </summary>
    private readonly List<bool> ends = [];
    private readonly KorvoOperationsAdService service = new();

    [Theory]
    [InlineData("show success", true)]
    [InlineData("show click success success", true)]
    [InlineData("show cancel", false)]
    [InlineData("cancel", false)]
    [InlineData("", false)] // silence
    public void EveryVideoEndsOnce(string replies, bool isWatched)
    {
        using SdkStand stand = Stand();
        service.ShowRewarded("video", ends.Add);
        // The request goes out only after a short delay, so a reply sent at once would meet no
        // waiting video.
        stand.Run(0.6f);
        Assert.Equal("video", Assert.Single(stand.Messages(0x504)));
        foreach (string reply in replies.Split(' ', StringSplitOptions.RemoveEmptyEntries)) stand.Reply(0x504, reply);
        // Without a word from the native part the service must give up within 31 s and report
        // false.
        if (replies.Length == 0) stand.Run(31, 0.1f);
        Assert.Equal([isWatched], ends);
        // Only a video watched to its success counts for the day.
        Assert.Equal(isWatched ? 1 : 0, stand.Data.today_ad_video_times);

        // The next one is heard by itself alone.
        service.ShowRewarded("video", ends.Add);
        stand.Run(0.6f);
        stand.Reply(0x504, "success");
        Assert.Equal([isWatched, true], ends);
    }

    [Theory]
    [InlineData("show success", true)]
    [InlineData("cancel", false)]
    [InlineData("", false)]
    public void EveryInterstitialEndsOnce(string replies, bool isShown)
    {
        using SdkStand stand = Stand();
        service.ShowInterstitial("ngs", ends.Add);
        stand.Run(1.6f);
        Assert.Single(stand.Messages(0x502));
        foreach (string reply in replies.Split(' ', StringSplitOptions.RemoveEmptyEntries)) stand.Reply(0x502, reply);
        if (replies.Length == 0) stand.Run(31, 0.1f);
        Assert.Equal([isShown], ends);
        // This flag must be down again after each kind of end, silence included.
        Assert.False(stand.Data.m_Bool_IsNGS);
    }

    [Fact]
    public void AFilmThatPlaysMayTakeItsTime()
    {
        using SdkStand stand = Stand();
        service.ShowRewarded("video", ends.Add);
        stand.Run(0.6f);
        stand.Reply(0x504, "show");
        // Once "show" has come the limit for silence no longer applies: a minute, about twice the
        // wait that ends a silent video, brings no result.
        stand.Run(60, 0.1f);
        Assert.Empty(ends);
        stand.Reply(0x504, "success");
        Assert.Equal([true], ends);
    }

    [Fact]
    public void AVideoGetsTimeToBecomeReady()
    {
        using SdkStand stand = Stand();
        // The video is not ready for 2.5 s and becomes so afterwards; the service keeps asking and
        // still shows it, once.
        stand.Answers[0x503] = "false";
        service.ShowRewarded("video", ends.Add);
        stand.Run(2.5f);
        stand.Answers[0x503] = "true";
        stand.Run(1);
        Assert.Single(stand.Messages(0x504));
        stand.Reply(0x504, "success");

        stand.Answers[0x503] = "false";
        service.ShowRewarded("video", ends.Add);
        // This time it never becomes ready. Nothing is reported after 7.5 s, false is by 8.5 s,
        // and the count of 0x504 stays at one because no show was requested.
        stand.Run(7.5f);
        Assert.Single(ends);
        stand.Run(1);
        Assert.Equal([true, false], ends);
        Assert.Single(stand.Messages(0x504));
    }

    [Fact]
    public void NodesWithoutAnItemAnswerAtOnce()
    {
        using SdkStand stand = Stand();
        service.ShowRewarded("nobody", ends.Add);
        service.ShowInterstitial("nobody", ends.Add);
        // No Run comes before this check, so both answers are given inside the calls.
        Assert.Equal([false, false], ends);
        Assert.False(service.IsRewardedReady(" "));
    }

    private static SdkStand Stand() => new SdkStand(NodeTests.Document("{NODE:'video',STRATEGY:'{video=1}'},{NODE:'ngs',STRATEGY:'{ngs=1}'}")).WithFacade();
}
