/*
 * Drives the course of one group by moving the clock of an SdkStand by hand and asking again.
 * Document builds a strategy of one node "n" with one item in group "g"; the tests then ask
 * KVOPSMgr for the node, or KVOPSLoopType for the group's state. Both are reached statically, so
 * the stand is built before the first question, and what one question or call changes holds for
 * the next ones in that test.
 */
namespace HammerHatch.Sdk.Tests.Strategy;

/// <summary>The course of activity windows: when a group is served again.</summary>
public sealed class WindowTests
{
    private static readonly long Start = KVUTime.SecondsOf(SdkStand.Start);

    [Theory]
    // Duration and rest in seconds; then the moments asked, and whether the group is served there.
    [InlineData("3600", "", "", "0+ 3600+ 3601+")]
    [InlineData("3600", "7200", "", "0+ 3600+ 4000- 10800- 10801+")]
    [InlineData("", "600", "", "0+ 1+ 601+")] // the rest ends at once when nothing was shown
    [InlineData("3600", "", "false", "0+ 3600+ 3601- 99999-")]
    public void WindowsOpenRestAndComeAgain(string duration, string rest, string loop, string course)
    {
        // The expected text is also the script: each moment is asked in turn and written back with
        // the sign found, so a failure shows the whole course. With 3600 and 7200 the rest still
        // holds at 10800, and 10801 is served.
        using var stand = new SdkStand(Document(new KVOPSItemModel { OPS_DURATION = duration, LOOP_CD = rest, IS_LOOP = loop }));
        Assert.Equal(course, string.Join(' ', course.Split(' ').Select(moment =>
        {
            // Moments count from the stand's start, not from the moment before.
            stand.UtcNow = SdkStand.Start.AddSeconds(int.Parse(moment[..^1], System.Globalization.CultureInfo.InvariantCulture));
            return moment[..^1] + (KVOPSMgr.Instance.GetOPSItem("n") != null ? '+' : '-');
        })));
    }

    [Fact]
    public void AWindowMayWaitForTheGame()
    {
        // Negative times wait for a call: the 60 seconds run from Staged_StartCountdown, the 300
        // from Staged_Close. Called at 1000 and 1060, they put the end of the rest at 1360, so
        // 1359 is refused and 1361 served.
        using var stand = new SdkStand(Document(new KVOPSItemModel { OPS_DURATION = "-60", LOOP_CD = "-300" }));
        KVOPSItem item = KVOPSMgr.Instance.GetOPSItem("n")!;
        Assert.Equal("wait", KVOPSLoopType.GetState("g"));
        stand.Pass(1000);
        Assert.NotNull(KVOPSMgr.Instance.GetOPSItem("n"));
        item.Staged_StartCountdown();
        Assert.Equal(("conduct", 60), (KVOPSLoopType.GetState("g"), item.GetEndTime()));
        stand.Pass(60);
        Assert.Equal("end", KVOPSLoopType.GetState("g"));
        item.Staged_Close();
        Assert.Equal(Start + 1060 + 300, item.GetOutsideEndTime());
        stand.Pass(299);
        Assert.Null(KVOPSMgr.Instance.GetOPSItem("n"));
        stand.Pass(2);
        Assert.NotNull(KVOPSMgr.Instance.GetOPSItem("n"));
    }

    [Fact]
    public void CompletingAWaitingWindowSendsItToRest()
    {
        // The rest is positive here, so completing starts it without Staged_Close.
        using var stand = new SdkStand(Document(new KVOPSItemModel { OPS_DURATION = "-60", LOOP_CD = "300" }));
        KVOPSItem item = KVOPSMgr.Instance.GetOPSItem("n")!;
        KVOPSLoopType.Complete(item.m_KVOPSItemModel!);
        Assert.Equal((1, "CD"), (item.GetCompleteTimes(), KVOPSLoopType.GetState("g")));
        Assert.Null(KVOPSMgr.Instance.GetOPSItem("n"));
    }

    [Fact]
    public void AnItemIsServedAsOftenAsItsCycleAllows()
    {
        using var stand = new SdkStand(Document(new KVOPSItemModel { TIMES_ACTION = "2", OPS_DURATION = "3600" }));
        // The second pass also proves that one completion leaves the item served: a null would
        // throw here.
        for (int i = 0; i < 2; i++) KVOPSLoopType.Complete(KVOPSMgr.Instance.GetOPSItem("n")!.m_KVOPSItemModel!);
        Assert.Null(KVOPSMgr.Instance.GetOPSItem("n"));
        stand.Pass(3601);
        Assert.NotNull(KVOPSMgr.Instance.GetOPSItem("n"));
    }

    [Fact]
    public void AWindowWithoutATimeStampForItsNextEndStillComesAgain()
    {
        using var stand = new SdkStand();
        var item = new KVOPSItemModel { OPS_CLOSE_TIME = "now", OPS_DURATION = "100", LOOP_CD = "50" };
        Assert.Equal(Start + 150, KVOPSLoopType.GetOPSOutsideEndTimeByNext(item, Start));
    }

    /// <summary>
    /// Overwrites the item's ID, action and group, so tests set only times and counts. The ID must
    /// match the name in STRATEGY.
    /// </summary>
    private static KVOPStrategyModel Document(KVOPSItemModel item)
    {
        (item.ID, item.ACTION, item.GROUP) = ("i", "opsEvent", "g");
        return new KVOPStrategyModel { OPSNODE = [new KVOPSNodeModel { NODE = "n", STRATEGY = "{i=1}" }], OPSITEMLIST = [item] };
    }
}
