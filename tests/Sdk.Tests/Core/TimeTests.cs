/*
 * Tests calendar texts for offers and notifications, and where the SDK gets the time from: a time
 * server, the date of a web page or, without either, the device. Calendar tests set the stand's
 * clock and compare seconds. Server tests run a small server on the loopback address, enter it in
 * the settings and step the stand's frames until an answer has arrived. They start with the time
 * unknown, since a known time would hide whether the server was heard.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using HammerHatch.Workbench.Sim.Operations;

namespace HammerHatch.Sdk.Tests.Core;

public sealed class TimeTests
{
    /// <summary>Times are written as they are read: universal, since the zone of the test is that.</summary>
    [Theory]
    [InlineData("2030-01-05 12:00", "day-9-30", "2030-01-05 09:30")]
    [InlineData("2030-01-05 12:00", "day-25-10", "2030-01-06 00:10")]
    [InlineData("2030-01-06 12:00", "week-1-9", "2029-12-31 09:00")] // Sunday ends the week that Monday began
    [InlineData("2030-01-07 00:00", "week-7-24", "2030-01-14 00:00")]
    [InlineData("2030-02-10 12:00", "month-31-5", "2030-02-28 05:00")]
    [InlineData("2030-12-10 12:00", "month-end", "2031-01-01 00:00")]
    [InlineData("2030-01-05 12:00", "date-20281231-24", "2029-01-01 00:00")]
    [InlineData("2030-12-31 12:00", "dayoffset-1", "2031-01-01 00:00")]
    [InlineData("2030-01-05 12:00", "now", "2030-01-05 12:00")]
    [InlineData("2030-01-05 12:00", "week-1", "2029-12-31 00:00")] // a missing hour is midnight
    [InlineData("2030-01-05 12:00", "date-20300231-9", null)]
    [InlineData("2030-01-05 12:00", "", null)]
    [InlineData("2030-01-05 12:00", "nonsense", null)]
    public void OffersOpenAndCloseByTheCalendar(string now, string text, string? expected)
    {
        using var stand = new SdkStand();
        stand.UtcNow = Read(now);
        // No expected date means 0, the answer for a text that is empty or unreadable. Hours stop
        // at 24 but minutes are still added: "day-25-10" gives 24:10, which is 00:10 of the next
        // day. A day beyond the month's end becomes its last day for "month", but makes a "date"
        // invalid.
        Assert.Equal(expected == null ? 0 : KVUTime.SecondsOf(Read(expected)), KVOPSLoopType.GetOPSInitTime(true, text));
    }

    /// <summary>
    /// The result lies after the day, week or month of the last occurrence, and not before the
    /// current one. A last on 3 January gives the 5th, not the 4th, as missed days are skipped.
    /// With "month-31-9", January is done once something occurred on its 2nd, so 28 February
    /// follows.
    /// </summary>
    [Theory]
    [InlineData("day-9", "2030-01-05 09:00", "2030-01-06 09:00")]
    [InlineData("day-9", "2030-01-03 09:00", "2030-01-05 09:00")]
    [InlineData("week-2-9", "2030-01-02 00:00", "2030-01-08 09:00")]
    [InlineData("week-2-9", "2029-12-20 00:00", "2030-01-01 09:00")]
    [InlineData("month-31-9", "2030-01-02 00:00", "2030-02-28 09:00")]
    [InlineData("month-end", "2030-01-02 00:00", "2030-03-01 00:00")]
    public void TheNextOccurrenceFollowsTheLast(string text, string last, string expected)
    {
        using var stand = new SdkStand();
        Assert.Equal(KVUTime.SecondsOf(Read(expected)), KVOPSLoopType.GetOPSNextTime(true, KVUTime.SecondsOf(Read(last)), text));
    }

    /// <summary>
    /// One second is added to the wait: at 21:29:59 the text "day-21-30" gives 2, and at 21:30:00 a
    /// full day and one second. A plain number is taken as it is. Past or unreadable dates give 0,
    /// and a date never repeats.
    /// </summary>
    [Theory]
    [InlineData("2030-01-05 21:30:00", "day-21-30", 86401, 86400)]
    [InlineData("2030-01-05 21:29:59", "day-21-30", 2, 86400)]
    [InlineData("2030-01-06 09:00:00", "week-7-10", 3601, 604800)]
    [InlineData("2030-01-06 10:00:00", "week-7-10", 604801, 604800)]
    [InlineData("2030-01-05 12:00:00", "days-2-12-0", 172801, 172800)]
    [InlineData("2030-01-05 12:00:00", "date-203001051201", 61, 0)]
    [InlineData("2030-01-05 12:00:00", "date-202001051201", 0, 0)]
    [InlineData("2030-01-05 12:00:00", "date-soon", 0, 0)]
    [InlineData("2030-01-05 12:00:00", "day-30-0", 0, 86400)]
    [InlineData("2030-01-05 12:00:00", "3600", 3600, 3600)]
    public void NotificationsNeverComeEarly(string now, string text, long delay, long repeat)
    {
        using var stand = new SdkStand();
        stand.UtcNow = Read(now);
        // The repeat is read from the text alone: "day-30-0" has no valid first time but still
        // repeats daily.
        Assert.Equal((delay, repeat), (KVOPushMgr.GetFirstDelaySeconds(true, text), KVOPushMgr.GetRepeatSeconds(text)));
    }

    [Fact]
    public void AServersTimeGoesOnWhateverTheDeviceIsSetTo()
    {
        using var stand = new SdkStand(isTimeKnown: false);
        // Zero stands for an unknown time until a server has answered.
        Assert.Equal(0, KVUTime.Instance.GetUTCTime());
        // Port 0 lets the system pick a free one, so the socket must be bound before its port can
        // go into the settings.
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        Task serving = Task.Run(() => AnswerAsync(server));
        KVHost.Settings.timeServers.sntp.Add("127.0.0.1:" + ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        Assert.True(SpinUntil(stand, () => KVUTime.Instance.GetUTCTime() > 0));
        Assert.Equal(KVUTime.SecondsOf(SdkStand.Start), KVUTime.Instance.GetUTCTime());
        stand.Pass(100);
        // The device's clock jumps back three years; the time must go on from the server's answer
        // by what has passed, 100 seconds.
        stand.UtcNow = stand.UtcNow.AddYears(-3);
        stand.Offset = TimeSpan.FromHours(2);
        Assert.Equal(KVUTime.SecondsOf(SdkStand.Start) + 100, KVUTime.Instance.GetUTCTime());
        // The zone touches local time only: two hours are 7200 seconds.
        Assert.Equal(7200, KVUTime.Instance.GetLocalTime() - KVUTime.Instance.GetUTCTime());
        server.Close();
    }

    /// <summary>
    /// Eight hours of sleep, in which the ticks stood still: whoever sets a clock by the time waits for a server's new answer. One who
    /// gets none goes on with what was known, and hears of the answer when it comes.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterASleepAServerIsAskedAnew(bool answersAtOnce)
    {
        using SdkStand stand = new SdkStand(isTimeKnown: false).WithFacade();
        using var server = new TimeServer { Now = SdkStand.Start };
        KVHost.Settings.timeServers.https.Add(server.Address);
        var provider = new Game.KorvoServerTimeProvider();
        long start = KVUTime.SecondsOf(SdkStand.Start), heard = 0;
        Assert.Equal(start, Ask(stand, provider));
        // Subscribed after the first answer, so what is heard belongs to the time after the sleep.
        provider.CameLate += () => heard = KVUTime.Instance.GetUTCTime();

        // The server moves on by eight hours while the stand passes only three seconds, as if the
        // ticks had stood still in between.
        server.Now += TimeSpan.FromHours(8);
        server.Way = answersAtOnce ? TimeServerWay.Answers : TimeServerWay.HangsUp;
        stand.Pass(3);
        Korvo.KorvoSDK.Raise(0x101, "");
        // With an answer the provider is exactly 8 * 3600 = 28800 seconds on. Without one it falls
        // back to the known time plus the three seconds and those spent waiting, so at most 30.
        Assert.InRange(Ask(stand, provider) - start, answersAtOnce ? 28800 : 3, answersAtOnce ? 28800 : 30);
        server.Way = TimeServerWay.Answers;
        // The first attempt failed, so time has to pass before the server is asked again.
        if (!answersAtOnce) stand.Pass(40);
        Assert.True(SpinUntil(stand, () => heard > 0));
        Assert.Equal(28800, heard - start);
    }

    /// <summary>A clock that is set ahead lends a day at most, and one that is behind takes nothing away.</summary>
    [Theory]
    [InlineData(0.5, 0.5)]
    [InlineData(400, 1)]
    [InlineData(-400, 0)]
    public void WithoutServersTheDevicesTimeKeepsNearTheLastTrueOne(double days, double expected)
    {
        using var stand = new SdkStand(isTimeKnown: false);
        // With no true time on record, the device's time is taken as it is.
        Assert.Equal(KVUTime.SecondsOf(SdkStand.Start), KVUTime.GetOfflineTime());
        stand.Data.m_Long_TrueTime = KVUTime.SecondsOf(SdkStand.Start);
        stand.UtcNow += TimeSpan.FromDays(days);
        // The gain is held between zero and one day: half a day ahead gives 43200 seconds, 400
        // days give 86400, and 400 days back give none.
        Assert.Equal(stand.Data.m_Long_TrueTime + (long)(expected * 86400), KVUTime.GetOfflineTime());
    }

    [Fact]
    public void TheDateOfAWebPageIsATimeToo()
    {
        using var stand = new SdkStand(isTimeKnown: false);
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task serving = Task.Run(async () =>
        {
            using TcpClient client = await server.AcceptTcpClientAsync();
            // Only the Date header matters; a page that is not found carries the time just as
            // well.
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 404 Not Found\r\nDate: Sat, 05 Jan 2030 12:00:00 GMT\r\nContent-Length: 0\r\n\r\n"));
        });
        KVHost.Settings.timeServers.https.AddRange(["http://example.com/", $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/"]);
        Assert.True(SpinUntil(stand, () => KVUTime.Instance.GetUTCTime() > 0));
        Assert.Equal("2030-01-05 12:00:00", KVUTime.Instance.m_TimeResult);
    }

    /// <summary>Sends nonsense of every kind first: a wrong echo, a client's packet, a stratum that says "not set", half a packet.</summary>
    private static async Task AnswerAsync(UdpClient server)
    {
        // Answers a single question, with the good packet last. The client has to pass over the
        // bad ones and go on listening.
        UdpReceiveResult question = await server.ReceiveAsync();
        byte[] good = new byte[48];
        (good[0], good[1]) = (0b00_100_100, 2);
        // A server returns the client's send time, bytes 40 to 47, as the origin time at 24. The
        // client knows the answer to its own question by it.
        question.Buffer.AsSpan(40, 8).CopyTo(good.AsSpan(24));
        // SNTP counts seconds from 1900, Unix time from 1970; 2208988800 seconds lie between.
        BinaryPrimitives.WriteUInt32BigEndian(good.AsSpan(40), (uint)(KVUTime.SecondsOf(SdkStand.Start) + 2208988800));
        // Each bad packet differs from the good one in a single checked byte and carries another
        // time, so accepting it would show as a wrong result.
        foreach ((int at, byte value) in new[] { (24, (byte)~good[24]), (0, (byte)0b00_100_011), (1, (byte)0) })
        {
            byte[] bad = [.. good];
            bad[at] = value;
            BinaryPrimitives.WriteUInt32BigEndian(bad.AsSpan(40), 4_200_000_000);
            await server.SendAsync(bad, question.RemoteEndPoint);
        }
        // Thirty of 48 bytes end before the send time, so there is nothing to read a time from.
        await server.SendAsync(good.AsMemory(0, 30), question.RemoteEndPoint);
        await server.SendAsync(good, question.RemoteEndPoint);
    }

    /// <summary>Asks as the game does, in frames of real length.</summary>
    private static long Ask(SdkStand stand, IRuntimeTimeProvider provider)
    {
        Task<long> answer = provider.GetUtcTimestampAsync();
        while (!answer.IsCompleted)
        {
            Thread.Sleep(5); // a busy machine must not be slower than ten seconds of frames
            // The network gets at least five real milliseconds for each sixtieth of a second in
            // the game, so ten seconds of frames leave it three real seconds or more.
            stand.Run(1 / 60f);
        }
        return answer.Result;
    }

    /// <summary>
    /// Steps of zero length let answers be taken in without moving the frame time on. After ten
    /// real seconds it gives up and returns false, which the callers assert on.
    /// </summary>
    private static bool SpinUntil(SdkStand stand, Func<bool> condition) => SpinWait.SpinUntil(() =>
    {
        stand.Runtime.Step(0, draw: false);
        return condition();
    }, 10_000);

    /// <summary>
    /// Read without a zone and by the invariant culture, so the machine's settings do not change
    /// the dates.
    /// </summary>
    private static DateTime Read(string text) => DateTime.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
}
