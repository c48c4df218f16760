/*
 * Drives the SDK's player services through the stand: achievements, revenue, links, pushes, gift
 * codes and sign-in. A test calls a manager, which puts a request with a numeric code to the
 * native part, and then plays the platform's answer with Reply or lets frames run until the wait
 * is over. It checks the requests noted by the stand, the callbacks and the player data. Tests
 * that need answers call WithFacade first, which makes the component and clears the requests of
 * the start, so that their counts begin at zero.
 */
namespace HammerHatch.Sdk.Tests.Services;

public sealed class ServiceTests
{
    /// <summary>
    /// A refused increment is kept and joins the next one, so 2 refused and 3 added go out as 5.
    /// The 1 that comes while the 5 is unanswered is not merged into it but sent after the first
    /// "true". The second "true" confirms that 1 and empties the saved list.
    /// </summary>
    [Fact]
    public void StepsWaitUntilTheyAreConfirmed()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        KVOPGSMgr games = KVOPGSMgr.Instance;
        games.Increment("id", 2);
        stand.Reply(0x2703, "false");
        games.Increment("id", 3);
        games.Increment("id", 1); // while the last is under way
        stand.Reply(0x2703, "true");
        stand.Reply(0x2703, "true");
        Assert.Equal(["2", "5", "1"], stand.Messages(0x2703).Select(json => KVJson.Read<Dictionary<string, string>>(json)!["steps"]));
        Assert.Empty(stand.Data.m_List_PGSIncrement);
    }

    /// <summary>
    /// The answers carry no id, so they are matched to the unlocks in the order of asking: "false"
    /// ends a, "true" ends b.
    /// </summary>
    [Fact]
    public void EachUnlockHasItsOwnAnswer()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        List<string> done = [];
        foreach (string id in new[] { "a", "b", "c" }) KVOPGSMgr.Instance.Unlock(id, isDone => done.Add(id + isDone));
        stand.Reply(0x2702, "false");
        stand.Reply(0x2702, "true");
        // Waiting past the time limit ends c with False, so its callback does not hang for good.
        stand.Run(31, 0.1f); // the third is never answered
        Assert.Equal(["aFalse", "bTrue", "cFalse"], done);
        Assert.Equal(["a", "c"], stand.Data.m_List_PGSUnlock);
        // The unlocks that failed stay in the saved list and are asked for again here. One "true"
        // settles only the first of them, a, and c goes on waiting.
        KVOPGSMgr.Instance.OmissionAchievement();
        stand.Reply(0x2702, "true");
        Assert.Equal(["c"], stand.Data.m_List_PGSUnlock);
    }

    [Fact]
    public void AimsAreReachedByTheirTotals()
    {
        using var stand = new SdkStand();
        KVOPGSMgr.SetAchievementTotal("mainKills", 7);
        // The order of the calls matters: the first hands out the 7 steps gained since the last
        // report and the second finds nothing new, so it gives 0. A name without the step form
        // gives 0 as well.
        Assert.Equal((7, 0, 0), (KVOPGSMgr.GetSetps("step_mainKills_50"), KVOPGSMgr.GetSetps("step_mainKills_50"), KVOPGSMgr.GetSetps("mainKills")));
        // The number at the end of the name is the aim: a total of 7 reaches 7 but not 8, and an
        // end that is no number is not reached.
        Assert.Equal((true, false, false), (KVOPGSMgr.IsUnlock("ach_mainKills_7"), KVOPGSMgr.IsUnlock("ach_mainKills_8"), KVOPGSMgr.IsUnlock("ach_mainKills_x")));
    }

    [Fact]
    public void RevenueIsReportedWhenItIsWorthAnEvent()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        // A single 0.003 is too small for the threshold events, so only the plain revenue event
        // goes out. The same amount again makes 0.006, which is over 0.005, and the sum is
        // reported rather than the last amount.
        stand.Reply(0x121, "ad&0.003&USD");
        Assert.Equal(["korvo_revenue 0.003"], Revenue(stand));
        stand.Asked.Clear();
        stand.Reply(0x121, "ad&0.003&USD");
        Assert.Equal(["korvo_ad_revenue_0005 0.006", "korvo_all_revenue_0005 0.006", "korvo_revenue 0.003"], Revenue(stand));
        stand.Asked.Clear();
        // With the two earlier amounts of 0.003 this makes 3.000 in all.
        KVORevenueBPMgr.Instance.PutAllEvent("iap", 2.994, "USD");
        // Time must pass before the count, because repeated events need not go out within the
        // frame of the call.
        stand.Run(11, 0.1f);
        string[] reported = Revenue(stand);
        Assert.Equal(3, reported.Count(line => line.StartsWith("korvo_all_revenue_ltv_200_div3 1", StringComparison.Ordinal)));
        // The cut at 23 characters keeps the name, the blank and the first digit of the value, so
        // that the digits behind it do not matter.
        Assert.Equal(["korvo_all_revenue_010 1", "korvo_all_revenue_010 1", "korvo_all_revenue_010 1"], reported[^3..].Select(line => line[..23]));
        stand.Asked.Clear();
        KVORevenueBPMgr.Instance.PutAllEvent("iap", 0.001, "USD"); // once reached, always told
        Assert.Equal(6, Revenue(stand).Length);
    }

    [Fact]
    public void LinksBringGiftsValuesAndEvents()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        // The value ends at the next equals sign, so ABC=D gives ABC. The second part has a type
        // but no value and must not disturb the first.
        stand.Reply(0x410, "type=gift-value=ABC=D-type=custom-junk");
        Assert.Equal("ABC", stand.Data.m_GiftCode);
        stand.Reply(0x410, "type=event-value=\"x\"");
        stand.Run(0.5f);
        Assert.Equal("deep_link", Assert.Single(EventsOf(stand))["custom_name"]);
        string heard = "";
        // The listener has to be there before the link arrives, because the value is handed on
        // while the reply is handled. It is also kept in the player data, where it can be read
        // later.
        KVUCallback.Instance.AddListener(0x414, value => heard = value);
        stand.Reply(0x410, "type=custom-value=42");
        Assert.Equal(("42", "42"), (heard, stand.Data.m_DLCustomValue));
    }

    [Theory]
    [InlineData("https://example.com/a", true)]
    [InlineData("http://example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("calc.exe", false)]
    [InlineData("", false)]
    public void OnlyWebPagesAreOpened(string link, bool isOpened)
    {
        using SdkStand stand = new SdkStand().WithFacade();
        // Request 0x208 is what opens a page, so counting it shows whether the link was let
        // through. Other schemes, bare file names and empty text must send nothing.
        Korvo.KorvoSDK.OPOpenUrl(link);
        Assert.Equal(isOpened ? 1 : 0, stand.Messages(0x208).Length);
    }

    [Fact]
    public void PushesOfAGroupReplaceEachOtherAndObeyThePlayer()
    {
        KVOPStrategyModel strategy = KVOPStrategyModel.Read("""
            {"PUSHLIST":[{"NODE":"a","ID":1,"GROUP":"g","REPEATING":"3600","LOOP":"true","INFO":"{title=A},{text=B}","INFO_de":"{title=Ä},{text=B}"},
            {"NODE":"b","ID":2,"GROUP":"g","REPEATING":"60","INFO":"{title=A},{text=B}"},{"NODE":"c","ID":3,"GROUP":"h","REPEATING":"60","INFO":"{title=A}"},
            {"NODE":"gone","ID":4,"ABANDON":"true"}]}
            """)!;
        using SdkStand stand = new SdkStand(strategy).WithFacade();
        // The row with ABANDON is dropped, which leaves three of the four.
        Assert.Equal(3, KVOPStrategy.Instance.GetPushList().Count);
        foreach (string node in new[] { "a", "b", "c" })
        {
            // Sending first asks for permission with 0x800, and only the "true" that follows leads
            // to the scheduling request 0x802.
            KVOPushMgr.Instance.send(node, 0, 0);
            stand.Reply(0x800, "true");
        }
        // The stand's language is de-DE, so INFO_de goes before INFO. The delay of 0 that was
        // passed gives way to the 3600 of REPEATING.
        Assert.Equal("""{"id":"1","title":"Ä","text":"B","delay":"3600","repeat":"3600"}""", stand.Messages(0x802)[0]);
        // Only a and b are scheduled, because the INFO of c has no text.
        Assert.Equal(2, stand.Messages(0x802).Length);
        // Both belong to group g, so b with ID 2 takes the place of a in the saved list.
        Assert.Equal(["2"], stand.Data.m_List_Push.Select(push => push.key));
        // With "noti" at -1 not even the permission is asked for, so the count stays at the three
        // from the loop.
        Preferences.SetInt("noti", -1);
        KVOPushMgr.Instance.send("a", 0, 0);
        Assert.Equal(3, stand.Messages(0x800).Length);
    }

    /// <summary>Off is off: at once, for those scheduled before a start, and for an answer that was still on its way.</summary>
    [Fact]
    public void WhoWantsNoRemindersGetsNone()
    {
        using SdkStand stand = new SdkStand(KVOPStrategyModel.Read("""
            {"PUSHLIST":[{"NODE":"a","ID":1,"GROUP":"g","AUTO":"true","REPEATING":"3600","INFO":"{title=A},{text=B}"}]}
            """)).WithFacade();
        var sdk = new Game.KorvoOperationsSdk();
        // This answers the permission asked for during the start, as AUTO makes the row send
        // itself.
        stand.Reply(0x800, "true");
        Assert.Single(stand.Messages(0x802));
        Preferences.SetInt("noti", -1);
        sdk.SetReminders(false);
        Assert.Equal((1, 0), (stand.Messages(0x804).Length, stand.Data.m_List_Push.Count));

        Preferences.SetInt("noti", 1);
        sdk.SetReminders(true);
        // The player changes his mind while the permission is being asked for. The setting is read
        // again when the answer comes, so the "true" below schedules nothing and the count stays
        // at one.
        Preferences.SetInt("noti", -1);
        stand.Reply(0x800, "true");
        Assert.Single(stand.Messages(0x802));

        Preferences.SetInt("noti", 1);
        sdk.SetReminders(true);
        stand.Reply(0x800, "true");
        Assert.Equal(2, stand.Messages(0x802).Length);
        Preferences.SetInt("noti", -1);
        // StartAgain forgets what is not on the disk. Without saving, the new start would not know
        // of the scheduled push and would have nothing to cancel.
        stand.Data.Save();
        stand.Asked.Clear();
        // The requests of the start are kept because the cancelling, 0x804, happens during it.
        stand.StartAgain(keepsRequests: true);
        Assert.Equal((1, 0, 0), (stand.Messages(0x804).Length, stand.Messages(0x802).Length, stand.Data.m_List_Push.Count));
    }

    [Fact]
    public void AGiftCodeAskedForTwiceIsRedeemedOnce()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        List<string> answers = [];
        // Both queries are made before any answer, so the second meets a code that is still being
        // checked. Although each answer then comes twice, one redemption 0x1501 goes out and one
        // callback is made.
        for (int i = 0; i < 2; i++) Korvo.KorvoSDK.GameCodeQueryAndActivate("NOON", answers.Add);
        stand.Reply(0x1500, "true"); // late, for the first
        stand.Reply(0x1500, "true");
        stand.Reply(0x1501, "true");
        stand.Reply(0x1501, "true");
        Assert.Equal((1, 1), (stand.Messages(0x1501).Length, answers.Count));
    }

    [Fact]
    public void OnlyACheckedAccountSignsIn()
    {
        using SdkStand stand = new SdkStand().WithFacade();
        stand.Answers[0x1105] = "token-of-the-player";
        List<KVOELoginStatus> ends = [];
        KVOLoginMgr.Login(ends.Add);
        // The platform reports success here, yet the sign-in ends as FailAccount, because that
        // report alone does not make an account a checked one.
        stand.Reply(0x1100, "{\"result\":\"true\"}");
        KVOLoginMgr.Login(ends.Add);
        stand.Reply(0x1100, "{\"result\":\"false\"}");
        KVOLoginMgr.Login(ends.Add);
        stand.Run(9, 0.1f);
        // Without a known true time the sign-in ends as FailUTCTime and not as the timeout of the
        // try before.
        stand.Data.m_Bool_TimeDebug = false;
        KVOLoginMgr.Login(ends.Add);
        stand.Run(9, 0.1f);
        Assert.Equal([KVOELoginStatus.FailAccount, KVOELoginStatus.FailLogin, KVOELoginStatus.FailTimeOut, KVOELoginStatus.FailUTCTime], ends);
        Assert.False(KVOFBLogin.IsLogin());
        // The token handed out by the native part must not turn up in the log, even after four
        // failed tries.
        Assert.DoesNotContain("token-of", string.Concat(KVUText.GetAllText()));
    }

    /// <summary>
    /// Turns each revenue event into "name value", in the order of sending, so that a test can
    /// compare whole lists.
    /// </summary>
    private static string[] Revenue(SdkStand stand) => [.. stand.Messages(0x1902).Select(json => KVJson.Read<Dictionary<string, string>>(json)!).Select(table => table["name"] + " " + table["value"])];

    private static Dictionary<string, string>[] EventsOf(SdkStand stand) => Tests.Events.EventTests.Reported(stand);
}
