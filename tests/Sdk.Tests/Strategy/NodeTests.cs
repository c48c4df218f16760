/*
 * Checks which item a node request serves. GetOPSItem goes through the rows of the node in order,
 * tests condition and limits, may pass the request on to another node, and then draws one item by
 * weight. Each test writes its rows in short form, and Document adds a fixed set of items to them.
 * Clicks, shows and requests are counted between calls, so the order of the calls within a test is
 * part of what is tested.
 */
namespace HammerHatch.Sdk.Tests.Strategy;

/// <summary>What a node serves, and when.</summary>
public sealed class NodeTests
{
    /// <summary>
    /// A glPart node is asked before the row's own items: if its condition fails the request ends,
    /// but if it has no item to draw, the own items serve. A defaultFill node is asked only when
    /// the own items fail, and the request ends with it, even without a result. Of the items in the
    /// last group, nogroup has no GROUP, early opens on the 13th, late closed on the 11th and a has
    /// a negative weight, so b is left.
    /// </summary>
    [Theory]
    // The first row that applies decides.
    [InlineData("{NODE:'n',STRATEGY:'{a=1}'}", "a")]
    [InlineData("{NODE:'x,n',STRATEGY:'{a=1}'}", "a")]
    [InlineData("{NODE:'x, n',STRATEGY:'{a=1}'}", null)] // the blank belongs to the name
    [InlineData("{NODE:'n',CONDITION:'(u_lv_max>5)',STRATEGY:'{a=1}'},{NODE:'n',STRATEGY:'{b=1}'}", "b")]
    [InlineData("{NODE:'n',STRATEGY:'{gone=1}'},{NODE:'n',STRATEGY:'{b=1}'}", "b")]
    [InlineData("{NODE:'n',CALCULATION:'{maxTimes=0}',STRATEGY:'{a=1}'},{NODE:'n',STRATEGY:'{b=1}'}", null)] // at its limits: the request ends
    [InlineData("{NODE:'n',CALCULATION:'{maxTimes=x}',STRATEGY:'{a=1}'}", "a")] // a limit that is none does not hold
    // Ways to other nodes.
    [InlineData("{NODE:'n',CALCULATION:'{glPart=m}',STRATEGY:'{a=1}'},{NODE:'m',STRATEGY:'{b=1}'}", "b")]
    [InlineData("{NODE:'n',CALCULATION:'{glPart=m}',STRATEGY:'{a=1}'},{NODE:'m',CONDITION:'(u_lv_max>5)',STRATEGY:'{b=1}'}", null)]
    [InlineData("{NODE:'n',CALCULATION:'{glPart=m}',STRATEGY:'{a=1}'},{NODE:'m',STRATEGY:'{gone=1}'}", "a")]
    [InlineData("{NODE:'n',CALCULATION:'{defaultFill=m}',STRATEGY:'{gone=1}'},{NODE:'m',STRATEGY:'{b=1}'}", "b")]
    [InlineData("{NODE:'n',CALCULATION:'{defaultFill=m}',STRATEGY:'{gone=1}'},{NODE:'m',STRATEGY:'{gone=1}'},{NODE:'n',STRATEGY:'{b=1}'}", null)]
    [InlineData("{NODE:'n',CALCULATION:'{glPart=m}'},{NODE:'m',CALCULATION:'{glPart=n}'}", null)] // round and round
    // Items that cannot be drawn.
    [InlineData("{NODE:'n',STRATEGY:'{nogroup=5},{early=5},{late=5},{a=-1},{b=1}'}", "b")]
    [InlineData("{NODE:'n',STRATEGY:'{#none=1}'}", null)]
    public void TheFirstRowThatAppliesDecides(string rows, string? served)
    {
        using var stand = new SdkStand(Document(rows));
        Assert.Equal(served, KVOPSMgr.Instance.GetOPSItem("n")?.m_KVOPSItemModel!.ID);
        // The node's name is set for the log during a request and must be cleared on every way
        // out, also when nodes point at each other.
        Assert.Equal("", KVLog.m_NodeName);
    }

    [Fact]
    public void NothingIsServedBeforeTheTrueTimeIsKnown()
    {
        // The strategy is in force from the start, so the missing time alone holds the item back.
        using var stand = new SdkStand(Document("{NODE:'n',STRATEGY:'{a=1}'}"), isTimeKnown: false);
        Assert.Null(KVOPSMgr.Instance.GetOPSItem("n"));
        stand.Data.m_Bool_TimeDebug = true;
        Assert.NotNull(KVOPSMgr.Instance.GetOPSItem("n"));
    }

    [Fact]
    public void AnOpenWindowGoesBeforeAllOthersAndTheRestIsChance()
    {
        using var stand = new SdkStand(Document("{NODE:'n',STRATEGY:'{a=3},{b=100},{#none=1}'},{NODE:'only',STRATEGY:'{a=1}'}"));
        // Serving a here opens its window. From then on b is out of the draw, although its weight
        // of 100 would win nearly each time.
        Assert.Equal("a", KVOPSMgr.Instance.GetOPSItem("only")!.m_KVOPSItemModel!.ID);
        string?[] served = [.. Enumerable.Range(0, 4000).Select(_ => KVOPSMgr.Instance.GetOPSItem("n")?.m_KVOPSItemModel!.ID)];
        Assert.DoesNotContain("b", served);
        // With b out, a has 3 parts of 4 and #none has 1, so about 3000 of 4000 are expected. The
        // margin of 150 is more than five standard deviations, which chance hardly ever exceeds.
        Assert.InRange(served.Count(id => id == "a"), 2850, 3150);
    }

    [Fact]
    public void WhoHasPaidSeesNoInterstitials()
    {
        using var stand = new SdkStand(Document("{NODE:'n',STRATEGY:'{ngs=1}'},{NODE:'n',STRATEGY:'{a=1}'}"));
        Assert.Equal("ngs", KVOPSMgr.Instance.GetOPSItem("n")!.m_KVOPSItemModel!.ID);
        // A subscription takes the ngs item out of the draw, even though it was served a moment
        // ago.
        stand.Data.u_sub_state = 1;
        Assert.Equal("a", KVOPSMgr.Instance.GetOPSItem("n")?.m_KVOPSItemModel!.ID); // not even drawn, so the next row serves
    }

    [Fact]
    public void LimitsCountClicksByDayRestsAndEveryThirdRequest()
    {
        using var stand = new SdkStand(Document(
            "{NODE:'cap',CALCULATION:'{maxTimes=2}',STRATEGY:'{a=1}'},{NODE:'rest',CALCULATION:'{cdSeconds=30}',STRATEGY:'{b=1}'},{NODE:'third',CALCULATION:'{hitGapTimes=3},{initTimes=2}',STRATEGY:'{c=1}'}"));
        // Each call counts as a request of the node, which matters for hitGapTimes below.
        bool Serves(string node) => KVOPSMgr.Instance.GetOPSItem(node) != null;
        KVOPersona.Instance.SetClickByNode("cap");
        Assert.True(Serves("cap"));
        KVOPersona.Instance.SetClickByNode("cap");
        Assert.False(Serves("cap"));
        // The two clicks must be on the disk before the new session begins, or the limit would
        // start again at zero.
        stand.Data.Save();
        KVSession.Begin(); // another start on the same day
        // The rows are put in force again for the new session; the count of clicks comes from the
        // saved data and not from them.
        KVOPStrategy.Instance.Use(Document("{NODE:'cap',CALCULATION:'{maxTimes=2}',STRATEGY:'{a=1}'},{NODE:'rest',CALCULATION:'{cdSeconds=30}',STRATEGY:'{b=1}'},{NODE:'third',CALCULATION:'{hitGapTimes=3},{initTimes=2}',STRATEGY:'{c=1}'}"));
        Assert.False(Serves("cap"));
        // One full day later the clicks count from zero.
        stand.Pass(86400);
        Assert.True(Serves("cap"));

        // The show starts a rest of 30 seconds. Half a second later the node still serves, at 10.5
        // it rests, and at 31.5 the rest is over.
        KVOPersona.Instance.SetShowByNode("rest");
        stand.Pass(0.5);
        Assert.True(Serves("rest"));
        stand.Pass(10);
        Assert.False(Serves("rest"));
        stand.Pass(21);
        Assert.True(Serves("rest"));
        // The count starts at 2, so the four requests are numbers 3 to 6, and those divisible by 3
        // are served: the first and the fourth.
        Assert.Equal([true, false, false, true], Enumerable.Range(0, 4).Select(_ => Serves("third")));
    }

    [Fact]
    public void ListsGoOnAsFarAsTheirNumbers()
    {
        using var stand = new SdkStand(Document("{NODE:'l_1',STRATEGY:'{a=1}'},{NODE:'l_2',STRATEGY:'{b=1}'},{NODE:'l_4',STRATEGY:'{c=1}'}"));
        // The list asks for l_1, l_2 and so on and stops at the first number without an item. As
        // l_3 is missing, l_4 is not reached.
        List<KVOPSItem> items = KVOPSMgr.Instance.GetOPSItemList("l");
        Assert.Equal(["a", "b"], items.Select(item => item.m_KVOPSItemModel!.ID));
        // A later request for the same node gives the very same object, not an equal copy.
        Assert.Same(items[0], KVOPSMgr.Instance.GetOPSItem("l_1"));
    }

    /// <summary>A document with a few items and the given rows of nodes, written with short quotes.</summary>
    internal static KVOPStrategyModel Document(string nodes, string more = "") => KVOPStrategyModel.Read(("{'OPSNODE':[" + nodes + "]," + more + """
        'OPSITEMLIST':[{'ID':'a','ACTION':'opsEvent','GROUP':'g_a'},{'ID':'b','ACTION':'opsEvent','GROUP':'g_b'},{'ID':'c','ACTION':'opsEvent','GROUP':'g_c'},
        {'ID':'ngs','ACTION':'ngs','GROUP':'g_ngs'},{'ID':'video','ACTION':'video','GROUP':'g_video'},{'ID':'nogroup','ACTION':'opsEvent'},
        {'ID':'early','ACTION':'opsEvent','GROUP':'g_e','OPS_OPEN_TIME':'day-13'},{'ID':'late','ACTION':'opsEvent','GROUP':'g_l','OPS_CLOSE_TIME':'day-11'}]}
        """).Replace('\'', '"').Replace("NODE:", "\"NODE\":").Replace("STRATEGY:", "\"STRATEGY\":").Replace("CONDITION:", "\"CONDITION\":").Replace("CALCULATION:", "\"CALCULATION\":"))!;
}
