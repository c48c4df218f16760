/*
 * Runs the event queue, the level bookkeeping and the strategy rules against an SdkStand and
 * judges them by the messages the stand collects and by the fields of its user data. A typical
 * test calls KVDEvent.Instance, lets time pass with Run or Pass, feeds native notices in through
 * Reply, and reads the events back through Reported. Events wait in a queue, so time has to pass,
 * or a pause has to arrive, before an event can be expected. Level variants and the cutting out of
 * event names are tested without the facade.
 */
using HammerHatch.Sdk.Tests.Strategy;

namespace HammerHatch.Sdk.Tests.Events;

public sealed class EventTests
{
    [Fact]
    public void EventsLeaveInOrderOneEachInterval()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        // All ten calls come with no time between them, so any spacing seen later is made by the
        // queue and not by the caller.
        for (int i = 0; i < 10; i++) KVDEvent.Instance.buyProgress(KVUtil.Text(i));
        stand.Run(0.14f);
        // Nothing has left after 0.14 s, three to five events after 0.74 s, and all ten after 1.94
        // s. A queue that sent everything at its first tick would fail the middle check.
        Assert.Empty(Reported(stand));
        stand.Run(0.6f);
        Assert.InRange(Reported(stand).Length, 3, 5);
        stand.Run(1.2f);
        // The whole sequence is compared, so a lost, doubled or swapped event fails. The queue's
        // caller passes "3" and the event carries "native:3".
        Assert.Equal(Enumerable.Range(0, 10).Select(i => "native:" + i), Reported(stand).Select(table => table["custom_value"]));

        // A pause lets nothing wait, and the next event starts the queue again.
        stand.Asked.Clear();
        KVDEvent.Instance.buyProgress("a");
        KVDEvent.Instance.buyProgress("b");
        // No Run lies between the two calls and the check, so only the pause can have sent both
        // events.
        stand.Reply(0x100, "");
        Assert.Equal(2, Reported(stand).Length);
        KVDEvent.Instance.buyProgress("c");
        stand.Run(0.4f);
        Assert.Equal(3, Reported(stand).Length);
    }

    [Fact]
    public void AnEventTellsAboutThePlayerUnlessItKnowsBetter()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        (stand.Data.u_lv_max, stand.Data.u_tag) = (7, "mild");
        // A value in the caller's table wins over the player's: the data says "mild" but "hot" is
        // reported, while u_lv_max, which the caller leaves out, is filled in as "7".
        KVDEvent.Instance.onEventOn(new KVTable { { "u_tag", "hot" } });
        // The caller may not name the event himself. The throw must also leave nothing in the
        // queue, or Assert.Single below would find two events.
        Assert.Throws<ArgumentException>(() => KVDEvent.Instance.onEventOn(new KVTable { { "event_name", "other" } }));
        stand.Run(1);
        Dictionary<string, string> table = Assert.Single(Reported(stand));
        // The 65 pins the full set of columns, so a field added to or taken from the reported
        // table needs a new number here.
        Assert.Equal(("7", "hot", "main", 65), (table["u_lv_max"], table["u_tag"], table["c_scene"], table.Count));
        Assert.Contains(stand.Messages(0x401), properties => properties.Contains("\"u_lv_max\":\"7\"", StringComparison.Ordinal));
        // Emptied so that the last check sees only what the second event causes.
        stand.Asked.Clear();
        KVDEvent.Instance.buyProgress("again");
        stand.Run(1);
        Assert.Empty(stand.Messages(0x401)); // nothing has changed
    }

    [Fact]
    public void LevelsAreCountedAndTimedWithoutPauses()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        stand.Data.u_lv_max = 9;
        KVDEvent events = KVDEvent.Instance;
        // lv_param1 is given at the start alone and must still be in the revive event, so the
        // level keeps its table until it ends.
        events.onLvStart(10, "main", "1", new KVTable { { "lv_param1", "x" } });
        // The clock of the level runs for 50 s, stands still for the 20 s between 0x100 and 0x101,
        // and runs for another 25 s, which makes the lv_seconds of 75 below.
        stand.Pass(50);
        stand.Reply(0x100, "");
        stand.Pass(20);
        stand.Reply(0x101, "");
        stand.Pass(25);
        events.onLvFailed(new KVTable { { "lv_fail_code", 3 } });
        // Revive gets no table, yet its event repeats the fail code 3 of the call before. Its
        // lv_revives is already 1, so the count goes up before the event is built.
        events.onLvRevive(null);
        events.onLvComplete(null);
        stand.Run(2);
        Dictionary<string, string>[] reported = [.. Reported(stand).Where(table => table["event_name"] != "custom")];
        Assert.Equal(["lv_start", "lv_fail", "lv_revive", "lv_complete"], reported.Select(table => table["event_name"]));
        Assert.Equal(("75", "3", "0"), (reported[1]["lv_seconds"], reported[1]["lv_fail_code"], reported[1]["lv_revives"]));
        Assert.Equal(("3", "x", "1", "1"), (reported[2]["lv_fail_code"], reported[2]["lv_param1"], reported[2]["lv_revives"], reported[2]["lv_attempts"]));
        // No call above supplies lv_param4; it is added to the fail event by the code under test.
        Assert.True(reported[1].ContainsKey("lv_param4"));
        Assert.False(reported[3].ContainsKey("lv_param4")); // sampling had ended
        KVDUserData data = stand.Data;
        // The level did fail once, but c_lv_times_failed ends at 0 after the revive and the win,
        // while c_lv_times_winning stands at 1.
        Assert.Equal((10, 10, 1, 1, 0, 1), (data.u_lv_max, data.u_lv_maxStart, data.today_lv_times_start, data.u_lv_times_complete_d3, data.c_lv_times_failed, data.c_lv_times_winning));
    }

    /// <summary>
    /// With level 4 and a use of 5, "main" gives one start, a highest start of 4 and a consumption
    /// of 5. "side" gives the same start and consumption but leaves the highest start at 0, and
    /// "other" changes nothing.
    /// </summary>
    [Theory]
    [InlineData("main", 1, 1)]
    [InlineData("side", 1, 0)]
    [InlineData("other", 0, 0)]
    public void TopicsDecideWhatCounts(string topic, int starts, int mainStarts)
    {
        using SdkStand stand = new SdkStand().WithFacade();
        KVDEvent.Instance.onLvStart(4, topic, "", null);
        KVDEvent.Instance.onLVUse(topic, 5, isProp: true);
        Assert.Equal((starts, mainStarts * 4, starts * 5), (stand.Data.u_lv_times_start, stand.Data.u_lv_maxStart, stand.Data.c_lv_consume));
    }

    [Fact]
    public void RulesSendOnceOncePerDayOrAlways()
    {
        // The tokens tell which rule has sent: "never" marks rules that must stay silent. 'params'
        // needs a value for u_abtest, and 'write' and 'lantern' wait for the value "native:pay".
        KVOPStrategyModel strategy = NodeTests.Document("", """
            'EVENTLIST':[
            {'ID':'once','TYPE':'event','ONCE':'true','CONDITION':'(event_name=custom)','PLATFORM':'firebase','TOKEN':'first'},
            {'ID':'evt_old','TYPE':'event','ONCE':'true','PLATFORM':'firebase','TOKEN':'never'},
            {'ID':'daily','TYPE':'user','ONCE':'day','PLATFORM':'firebase','TOKEN':'visit'},
            {'ID':'typo','TYPE':'user','ONCE':'','PLATFORM':'firebase','TOKEN':'never'},
            {'ID':'params','TYPE':'event','ONCE':'false','CONDITION':'(event_name=custom)','PLATFORM':'adjust_params','TOKEN':'tok','ACTION':'(what=custom_value),(test=u_abtest)'},
            {'ID':'write','TYPE':'event','ONCE':'false','CONDITION':'(custom_value=native:pay)','PLATFORM':'korvosdk','ACTION':'(u_tag_list~payer)'}],
            'TESTLIST':[{'ID':'lantern','TYPE':'event','CONDITION':'(custom_value=native:pay)','ACTION':'{lit=1}'}],
            """);
        using SdkStand stand = new SdkStand(strategy).WithFacade();
        // Records 'evt_old' as sent before any event comes. The record is kept under "old",
        // without the prefix that the rule's ID carries.
        stand.Data.AddEventUploadOnce("old", 1);
        KVDEvent.Instance.buyProgress("look");
        stand.Run(1);
        // 'once' and 'daily' have sent. 'typo' has an empty ONCE, which counts neither as "false"
        // nor as "day", so it sends nothing.
        Assert.Equal(["first", "visit"], stand.Messages(0x403));
        Assert.Empty(stand.Messages(0x408)); // one parameter is empty
        Assert.Equal(("", ""), (stand.Data.u_tag_list, stand.Data.u_testlist));

        stand.Data.u_abtest = "b";
        // A day of 86400 s lets 'daily' send again, while 'once' stays used up.
        stand.Pass(86400);
        KVDEvent.Instance.buyProgress("pay");
        stand.Run(1);
        Assert.Equal(["first", "visit", "visit"], stand.Messages(0x403));
        // Each pair of the ACTION names a key and the field its value comes from, so
        // (what=custom_value) becomes "what":"native:pay"; the rule's token follows at the end.
        Assert.Equal("""{"what":"native:pay","test":"b","token":"tok"}""", Assert.Single(stand.Messages(0x408)));
        Assert.Equal(("payer", "lit"), (stand.Data.u_tag_list, stand.Data.u_testlist));
    }

    [Fact]
    public void ATaskReportsWhatHappenedMeanwhile()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        KVDEvent events = KVDEvent.Instance;
        // Ending a task that was never begun must neither throw nor leave an entry in
        // m_EventTaskLists.
        events.onEventTaskEnd("never", null);
        events.onEventTaskBegin("t", new KVTable { { "kept", 1 }, { "replaced", 1 } });
        events.task_period_iap_amount(4.99f);
        // The end table replaces what the begin table said, so "replaced" becomes 2 and "kept"
        // stays 1. Counted values win over both: one purchase was noted, so the 99 is dropped for
        // 1.
        events.onEventTaskEnd("t", new KVTable { { "replaced", 2 }, { "task_period_iap_times", 99 } });
        stand.Run(1);
        Dictionary<string, string> end = Reported(stand).Last();
        Assert.Equal(("task_end", "1", "4.99", "1", "2"), (end["event_name"], end["task_period_iap_times"], end["task_period_iap_amount"], end["kept"], end["replaced"]));
        Assert.Empty(stand.Data.m_EventTaskLists);
    }

    [Fact]
    public void LevelVariantsStayWithWhoGotThem()
    {
        using var stand = new SdkStand();
        Assert.Equal("LOCAL", KVDTesting.Instance.getABTestLevel(10).ID);
        KVHost.ReadText = _ => """{"ABLevel":[{"ID":"hard","START":"10.9"}]}""";
        KVDTesting.Instance.SetTest(true);
        // START "10.9" counts as level 10, and INDEX is the distance from it: 13 gives 3, and 8
        // gives -2.
        Assert.Equal(("hard", 0), Of(10));
        Assert.Equal(("hard", 3), Of(13));
        Assert.Equal(("hard", -2), Of(8));
        // The variant a player has is kept in storage under this key. An ID that the configuration
        // does not know is answered with "UNDIFIND" and index 0, not swapped for another variant.
        KVStorage.SetString("kv_ab_level", "gone");
        Assert.Equal(("UNDIFIND", 0), Of(12));
        // After the reset the player gets LOCAL, although the configuration still offers "hard".
        KVDTesting.resetABTestLevel();
        Assert.Equal(("LOCAL", 0), Of(12));

        static (string, int) Of(int level) => KVDTesting.Instance.getABTestLevel(level) is var answer ? (answer.ID, answer.INDEX) : default;
    }

    /// <summary>
    /// The name is cut out together with one comma, in the middle or at the front. An escaped quote
    /// stays escaped, and an event with no other field leaves null. A number, a missing name or an
    /// unclosed string is refused.
    /// </summary>
    [Theory]
    [InlineData("""{"a":"1","event_name" : "go","b":"2"}""", "go", """{"a":"1","b":"2"}""")]
    [InlineData("""{"event_name":"go","b":"2"}""", "go", """{"b":"2"}""")]
    [InlineData("""{"event_name":"g\"o"}""", "g\\\"o", null)]
    [InlineData("""{"event_name":5}""", null, null)]
    [InlineData("""{"a":"1"}""", null, null)]
    [InlineData("""{"event_name":"go""", null, null)]
    public void TheNameIsCutOutOfAnEvent(string json, string? name, string? rest)
    {
        bool isCut = KVOQuelboMgr.TryExtractEventId(json, out string found, out string? properties);
        Assert.Equal(name != null, isCut);
        // The out values are compared only after a success; on a refusal nothing is promised about
        // them.
        if (isCut) Assert.Equal((name, rest), (found, properties));
    }

    /// <summary>
    /// The order of the messages is kept, and the tests on order rely on it. Values come back as
    /// text, which is why they compare "75" and not 75. PurchaseTests reads its events through this
    /// too.
    /// </summary>
    internal static Dictionary<string, string>[] Reported(SdkStand stand) => [.. stand.Messages(0x400).Select(json => KVJson.Read<Dictionary<string, string>>(json)!)];
}
