/*
 * Runs the analytics and diagnostics clients against a local server, with a game whose frames and
 * clock the tests move by hand. Frames advances game time and the clock together, Settle gives
 * background work real time without game time, and Until steps the game until enough requests have
 * arrived. The clients take platform, connection and clock from static hooks, which Begin sets
 * before a client is initialized and again after a test replaces its game. Requests taken from the
 * server are gone from it, so each check sees what came since the last one.
 */
using System.Text.Json;
using HammerHatch.Game.Tests.Core;
using HammerHatch.Platform;

namespace HammerHatch.Game.Tests.Platform;

/// <summary>What the makers' clients send, keep and send again.</summary>
public sealed class VelomireTests : IDisposable
{
    private static readonly DateTime Start = new(2030, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    private readonly MakerServer server = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this keeps the hook as it was
    /// before Begin replaces it; Dispose puts it back for other tests.
    /// </summary>
    private readonly Func<bool> isOnline = Device.IsOnline;
    private TestGame game = new();
    private DateTime now = Start;

    public VelomireTests() => Begin();

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
        (Device.Platform, Device.IsOnline) = (DevicePlatform.Desktop, isOnline);
    }

    /// <summary>
    /// Plain http passes for this machine's own address but not for another host. No address at all
    /// is sound too: it means that no client is wanted.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData(" https://makers.example.org/ ", true)]
    [InlineData("http://127.0.0.1:8080", true)]
    [InlineData("http://makers.example.org", false)]
    [InlineData("makers.example.org", false)]
    public void AnAddressThatWouldInstallNoClientIsAFault(string address, bool isSound) =>
        Assert.Equal(isSound, new VelomireConfig { serverUrl = address }.TryValidate(out _));

    [Fact]
    public void ALevelIsReportedOnceWithItsLogin()
    {
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.CampaignLevelStart("lv", 1); // nobody is logged in
        // Both logins are the same once blanks and capitals are evened out, so one login event is
        // expected, with "hero" and "guest".
        VeloAnalytics.Login("  hero ", true, "Guest ");
        VeloAnalytics.Login("hero", true, "guest");
        // The next start replaces this level before it has ended, and no event tells of it.
        VeloAnalytics.CampaignLevelStart("given up", 3);
        VeloAnalytics.CampaignLevelStart(" lv ", 4);
        Frames(2.5f);
        VeloAnalytics.CampaignLevelEnd(VeloLevelResult.Fail, "Defeat");
        // No level is open any more, so the second end adds nothing.
        VeloAnalytics.CampaignLevelEnd(VeloLevelResult.Fail, "Defeat");
        JsonElement[] events = [.. Until(2).SelectMany(request => JsonDocument.Parse(request.Body).RootElement.EnumerateArray())];
        Assert.Equal(["login_success", "campaign_level_attempt"], events.Select(entry => entry.GetProperty("eventName").GetString()));
        Assert.Equal(("hero", "guest"), (events[0].GetProperty("userId").GetString(), events[0].GetProperty("loginMethod").GetString()));
        Assert.Equal(("lv", 4, "fail", "defeat"), (events[1].GetProperty("levelId").GetString(), events[1].GetProperty("levelIndex").GetInt32(),
            events[1].GetProperty("result").GetString(), events[1].GetProperty("failReason").GetString()));
        // 2.5 seconds are about 50 steps of 50 ms. The range leaves room for a step more or less,
        // as the float sum in Frames may not land exactly on the end.
        Assert.InRange(events[1].GetProperty("durationMs").GetInt32(), 2450, 2600);
        Assert.Equal(events[0].GetProperty("sessionId").GetString(), events[1].GetProperty("sessionId").GetString());
        // Compares the order of the properties as well as their names, so moving a field in the
        // event breaks this.
        Assert.Equal("eventId,eventName,schemaVersion,userId,isNewUser,loginMethod,anonymousId,sessionId,appVersion,buildNumber,environment,platform,channel,deviceModel,operatingSystem,occurredAt",
            string.Join(',', events[0].EnumerateObject().Select(entry => entry.Name)));
        Assert.Equal(2, game.TakeLog().Count(line => line.Contains("VeloAnalytics", StringComparison.Ordinal)));
    }

    /// <summary>
    /// A refused event stays on disk and comes again after ten seconds, whether the server answered
    /// with an error, with nonsense or not at all. Status 413 is the exception: the same body would
    /// be too large again, so the event is dropped.
    /// </summary>
    [Theory]
    [InlineData(500, 2, 10)]
    [InlineData(401, 2, 10)]
    [InlineData(0, 2, 10)]
    [InlineData(-1, 2, 10)]
    [InlineData(302, 2, 10)] // the key must not travel on
    [InlineData(413, 1, 0)]
    public void WhatTheServerRefusesForNowComesAgain(int status, int requests, float wait)
    {
        // One answer is queued, so the second attempt meets the server's usual 200.
        server.Answers.Enqueue(status);
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.Login("hero", false, "");
        string first = Assert.Single(Until(1)).Body;
        Frames(0.1f);
        // Runs for the dropped event alone. It waits in real time for the file to go, and gives up
        // after 200 rounds so that a failure cannot hang the test.
        for (int i = 0; i < 200 && Waiting() > 0 && wait == 0; i++) Settle();
        Assert.Equal(requests - 1, Waiting());
        if (wait == 0) return;
        // With a wait of 10 this brings the time to about 9.1 seconds, when nothing may have come
        // yet; the two seconds after it cross the limit.
        Frames(wait - 1);
        Assert.Equal(0, server.Count);
        Frames(2);
        (_, string key, string body) = Assert.Single(Until(1));
        // The body is the same to the letter, event id included, so a repeat can be told from a
        // new event. The key arrives without the blanks that Config puts around it.
        Assert.Equal((first, "key"), (body, key));
    }

    [Fact]
    public void EventsTravelInBatchesAndAnUnreadableOneHoldsUpNobody()
    {
        // Being offline lets the events pile up as files: one login and 44 levels make 45.
        Device.IsOnline = () => false;
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.Login("hero", false, "");
        for (int i = 1; i <= 44; i++)
        {
            VeloAnalytics.CampaignLevelStart("lv", i);
            VeloAnalytics.CampaignLevelEnd(VeloLevelResult.Complete, "");
        }
        // One of the 45 files vanishes behind the client's back, which leaves 44 to be sent.
        File.Delete(Files("analytics_events").ElementAt(3));
        Directory.CreateDirectory(Files("analytics_events").ElementAt(5) + ".x"); // beside the point, and left alone
        Device.IsOnline = () => true;
        Frames(1.1f);
        // 44 events with at most 20 to a request need three requests, for example 20, 20 and 4.
        int[] sizes = [.. Until(3).Select(request => JsonDocument.Parse(request.Body).RootElement.GetArrayLength())];
        Assert.Equal((44, 20), (sizes.Sum(), sizes.Max()));
    }

    [Fact]
    public void WhatTheProgramDidNotSurviveIsToldAtTheNextStart()
    {
        Device.IsOnline = () => false;
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.Login("hero", false, "");
        VeloAnalytics.CampaignLevelStart("lv", 7);
        // Enough game time for both state files, the session's and the level's, to be written. The
        // wait after it is in real time.
        Frames(16);
        SpinWait.SpinUntil(() => Directory.GetFiles(DataFolder.Path, "*.state", SearchOption.AllDirectories).Length == 2, 5000);
        // The copy is made while the game still runs, so it holds what a sudden end would leave,
        // whatever Dispose writes or deletes. Only state files are taken; the events queued as
        // .json stay behind.
        string folder = DataFolder.Path, copy = Directory.CreateTempSubdirectory("hammer-hatch-").FullName;
        foreach (string file in Directory.GetFiles(folder, "*.state", SearchOption.AllDirectories))
        {
            Directory.CreateDirectory(Path.Combine(copy, Path.GetFileName(Path.GetDirectoryName(file))!));
            File.Copy(file, Path.Combine(copy, Path.GetRelativePath(folder, file)));
        }
        game.Dispose();

        // The level began when the clock stood at Start, so it is reported with 100 seconds, or
        // 100,000 ms.
        now = Start.AddSeconds(100);
        game = new TestGame();
        Begin();
        // The copied folder must be in place before Initialize and Login, or the new run finds
        // nothing to recover.
        DataFolder.Path = copy;
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.Login("hero", false, "");
        (string Path, string Key, string Body)[] requests = Until(2);
        Assert.Contains(requests, request => request.Path == "/v1/session-pulses" && request.Body.Contains("\"recovered_interrupted\"", StringComparison.Ordinal));
        JsonElement level = requests.Where(request => request.Path == "/v1/events").SelectMany(request => JsonDocument.Parse(request.Body).RootElement.EnumerateArray())
            .Single(entry => entry.GetProperty("eventName").GetString() == "campaign_level_attempt");
        Assert.Equal(("interrupted", 7, 100_000), (level.GetProperty("result").GetString(), level.GetProperty("levelIndex").GetInt32(), level.GetProperty("durationMs").GetInt32()));
        // The game goes before the folder that it works in. A fresh one takes its place because
        // the class's Dispose disposes whatever the field holds.
        game.Dispose();
        Directory.Delete(copy, recursive: true);
        game = new TestGame();
    }

    [Fact]
    public void SessionsGiveSignsOfLifeAndEndWithASummary()
    {
        VeloAnalytics.Initialize(Config());
        VeloAnalytics.Login("hero", false, "");
        Assert.Equal("/v1/events", Assert.Single(Until(1)).Path);
        // A running session reports about every 30 seconds: silence at 28, a sign of life by 30.5.
        Frames(28);
        Assert.Empty(server.Take());
        Frames(2.5f);
        Assert.Contains("\"state\":\"active\"", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
        game.Runtime.NotifyPaused(true);
        Assert.Contains("\"state\":\"background\"", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
        // A minute away is short enough for the session to go on as active.
        now = now.AddSeconds(60);
        game.Runtime.NotifyPaused(false);
        Frames(0.3f);
        Assert.Contains("\"state\":\"active\"", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
        Frames(0.3f);
        game.Runtime.NotifyPaused(true);
        // Takes the background pulse away, so that the next check finds the timeout alone.
        Until(1);
        // After 900 seconds away the old session is closed with its reason.
        now = now.AddSeconds(900);
        game.Runtime.NotifyPaused(false);
        Frames(0.3f);
        Assert.Contains("\"background_timeout\"", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
    }

    [Fact]
    public void ErrorsAreReportedOnceAMinuteWithWhatCameBefore()
    {
        VeloDiagnostics.Initialize(Config());
        VeloDiagnostics.SetStartupStage("ui.main");
        GLog.LogWarning("crumb");
        // The errors come from another thread, as they may in the game. Wait makes sure that all
        // five are logged before the next line, and one report is expected for them.
        Task.Run(() =>
        {
            for (int i = 0; i < 5; i++) GLog.LogError("broken");
        }).Wait();
        // The reporter's own messages must not be reported, or a failing report would cause the
        // next one. If this one got through, the check below would find two requests.
        GLog.LogError("=== ClientErrorReportSystem: itself");
        // The JSON parser does not accept a byte order mark at the start of a text, so it is cut
        // off first.
        JsonElement report = JsonDocument.Parse(Assert.Single(Until(1)).Body.TrimStart('\ufeff')).RootElement;
        Assert.Equal(("ui.main", "Error", "broken"), (report.GetProperty("stage").GetString(), report.GetProperty("errorType").GetString(), report.GetProperty("message").GetString()));
        Assert.Contains(report.GetProperty("breadcrumbs").EnumerateArray(), crumb => crumb.GetString()!.EndsWith(" crumb", StringComparison.Ordinal));
        // The start has not been marked as completed, so the client reports that it takes too
        // long.
        Frames(46);
        Assert.Contains("StartupTimeout", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
        VeloDiagnostics.MarkStartupCompleted();
        // Together with the 46 seconds before, this is 62 since the first report, so the same
        // message may be sent again.
        Frames(16);
        GLog.LogError("broken");
        Assert.Contains("\"runtime\"", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
    }

    [Fact]
    public void AStartThatDiedIsReported()
    {
        Directory.CreateDirectory(DataFolder.File("client_error_reports"));
        // This must lie on disk before Initialize, which looks there for a start that was not
        // completed.
        File.WriteAllText(DataFolder.File("client_error_reports/startup_state.state"), """{"completed":false,"stage":"systems.required","updatedAt":""}""");
        VeloDiagnostics.Initialize(Config());
        Assert.Contains("上次启动未完成，最后阶段：systems.required", Assert.Single(Until(1)).Body, StringComparison.Ordinal);
    }

    /// <summary>
    /// An unsound address gives an empty endpoint. A blank key leaves the endpoint as it is, but
    /// still keeps the client from being installed.
    /// </summary>
    [Theory]
    [InlineData("https://x.org//", "key", true, "https://x.org/v1/events")]
    [InlineData("http://x.org", "key", false, "")] // players' data would travel in clear
    [InlineData("", "key", false, "")]
    [InlineData("https://x.org", " ", false, "https://x.org/v1/events")]
    public void NothingIsInstalledWithoutASafeAddressAndAKey(string address, string key, bool isInstalled, string endpoint)
    {
        Device.IsOnline = () => false;
        var config = new VelomireConfig { serverUrl = address, writeKey = key, analytics = new VelomireClientConfig() };
        Assert.Equal(endpoint, config.AnalyticsEventEndpoint);
        VeloAnalytics.Initialize(config);
        Assert.Equal(isInstalled, VeloAnalytics.IsInitialized);
    }

    /// <summary>
    /// The clock hook reads the field at every call, so a test moves the client's time just by
    /// changing now.
    /// </summary>
    private void Begin()
    {
        (Device.Platform, Device.IsOnline, VelomireRuntime.UtcNow) = (DevicePlatform.Android, () => true, () => now);
    }

    private VelomireConfig Config() => new()
    {
        serverUrl = server.Address, writeKey = " key ", analytics = new VelomireClientConfig(), diagnostics = new VelomireClientConfig(),
    };

    /// <summary>
    /// The folder's own order is not guaranteed; sorting by name makes ElementAt pick the same
    /// place each time.
    /// </summary>
    private static IEnumerable<string> Files(string folder) => Directory.GetFiles(DataFolder.File(folder), "*.json").Order(StringComparer.Ordinal);

    private static int Waiting() => Files("analytics_events").Count();

    /// <summary>Lets game time pass.</summary>
    private void Frames(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.05f)
        {
            game.Runtime.Step(0.05f, draw: false);
            now = now.AddSeconds(0.05);
            // Answers are dealt with before more game time passes. Otherwise a slow machine would
            // see game seconds go by while a reply is still on its way.
            if (server.Count > 0) Settle();
        }
    }

    /// <summary>Lets an answer arrive, without letting game time pass.</summary>
    private void Settle()
    {
        for (int i = 0; i < 10; i++)
        {
            Thread.Sleep(2);
            game.Runtime.Step(0, draw: false);
        }
    }

    /// <summary>Waits until so many requests have arrived.</summary>
    private (string Path, string Key, string Body)[] Until(int count)
    {
        var found = new List<(string, string, string)>();
        // Steps the game on by 0.01 seconds a round without moving the clock, and fails after ten
        // real seconds. Take empties the server, so the finds are gathered here; there may be more
        // of them than asked for.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            game.Runtime.Step(0.01f, draw: false);
            found.AddRange(server.Take());
            return found.Count >= count;
        }, 10_000));
        // The request is recorded before its answer is sent, so the client needs a moment to take
        // the answer in. What arrives meanwhile stays on the server for the next call.
        Settle();
        return [.. found];
    }
}
