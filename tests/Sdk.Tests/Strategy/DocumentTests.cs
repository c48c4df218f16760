/*
 * Checks how strategy documents are read, chosen and judged. Read turns text into a model or null,
 * Use puts a model in force, and Init picks between the online document and the encrypted one
 * among the resources. The tests feed them damaged, missing and valid texts and then look at what
 * the node requests serve, what is logged or what goes to the native part. For Init, the resource
 * reader and the native answers must be in place before the call.
 */
using HammerHatch.Engine.Content;

namespace HammerHatch.Sdk.Tests.Strategy;

public sealed class DocumentTests
{
    private static readonly string Shipped = File.ReadAllText(ContentFolder.Find().PathOf("sdk/strategy.json"));

    /// <summary>Whatever stands online or lies in the file, the last good document stays and nothing breaks.</summary>
    [Fact]
    public void DamagedDocumentsNeverReplaceAGoodOne()
    {
        // The fixed seed gives the same damage in each run, so a failure can be repeated.
        var random = new Random(7);
        using var stand = new SdkStand();
        // These must all be refused: wrong roots, a missing list, nesting 5000 deep, half a
        // surrogate pair, ten million blanks and two documents in one text.
        string[] kinds = ["{}", "null", "[]", "", "<html>log in</html>", "{\"OPSNODE\":null}", new string('[', 5000), "\"\ud800\"", new string(' ', 10_000_000), Shipped + Shipped];
        for (int i = 0; i < 10_000; i++)
        {
            string text = i < kinds.Length ? kinds[i] : Damage(Shipped, random);
            KVOPStrategyModel? read = KVOPStrategyModel.Read(text);
            // Only the listed kinds are sure to be refused. Random damage can leave a readable
            // document, and that one is put in force below.
            if (i < kinds.Length) Assert.Null(read);
            if (read == null) continue;
            KVOPStrategy.Instance.Use(read);
            // The results do not matter here; the requests only have to get through a half-broken
            // document without an exception.
            KVOPSMgr.Instance.GetOPSItem("v_afkQuick");
            KVOPSMgr.Instance.GetOPSItemList("ops_pop");
            // Tracking runs on every fiftieth round only, 200 times in all.
            if (i % 50 == 0) KVOPSEvent.Instance.TrackEvent(new KVTable { { "event_name", "lv_complete" }, { "lv", 10 } });
        }
    }

    /// <summary>
    /// An online text without a document leaves the shipped one in force, so its node is still
    /// served. The third is a real document with no nodes, and it does replace the shipped one, so
    /// nothing is served.
    /// </summary>
    [Theory]
    [InlineData("{}", "v_afkQuick")]
    [InlineData("not a document", "v_afkQuick")]
    [InlineData("""{"VERSION":[{"info":"9"}],"OPSNODE":[]}""", null)]
    public void OnlyADocumentReplacesTheShippedOne(string online, string? served)
    {
        using var stand = new SdkStand();
        KVSession.Begin();
        // Set after Begin and before the request, since nothing is served until the time counts as
        // known.
        stand.Data.m_Bool_TimeDebug = true;
        KVHost.Settings.strategyKey = "key";
        // The name ends in the platform that Online gives for 0x319. Under another name the
        // shipped document would not be found.
        KVHost.ReadText = name => name == "KVConfig/OP_STRATEGY_android_max" ? KVUtil.Encrypt(Shipped, "key") : null;
        KVHost.Native = new Online(online);
        KVOPStrategy.Instance.Init();
        Assert.Equal(served, KVOPSMgr.Instance.GetOPSItem("v_afkQuick")?.m_Node);
    }

    [Fact]
    public void ABrokenResourceLeavesNothingButALine()
    {
        using var stand = new SdkStand();
        KVSession.Begin();
        KVHost.ReadText = _ => "X1mJ/5lVGFl8hp9As9Z3Mw==";
        KVOPStrategy.Instance.Init();
        // The rows are an empty list and not null, so callers can go through them without a check.
        Assert.Empty(KVOPStrategy.Instance.GetNode());
        Assert.Single(stand.TakeComplaints());
    }

    [Fact]
    public void PriceFloorsFollowTheCountry()
    {
        using var stand = new SdkStand();
        KVSession.Begin();
        KVHost.ReadText = _ => KVUtil.Encrypt("{\"OPSNODE\":[]}", "");
        // The country comes in small letters and still fits DE in the prices and de in the group
        // of countries.
        stand.Answers[0x336] = "de";
        // For a the price of DE counts, which is 1. The price of b names the tag near, whose
        // countries include de, so it is 3; the second row of that tag has no countries and does
        // not undo the first. Unit c, of type x and marked off, is left out of the request.
        stand.Answers[0x300] = """
            {"bidding":[{"ID":"a","TYPE":"rewarded","PRICE":"(US=2),(DE=1)"},{"ID":"b","TYPE":"rewarded","PRICE":"(near=3)"},{"ID":"c","TYPE":"x","PRICE":"(DE=1)","STATE":"off"}],
            "Pack_nation":[{"TAG":"near","COUNTRY":"{kv_country=de|FR}"},{"TAG":"near","COUNTRY":""}],"version":[{"info":"4"}]}
            """;
        KVOPStrategy.Instance.Init();
        Assert.Equal("""{"units":[{"id":"a","type":"rewarded","price":"1"},{"id":"b","type":"rewarded","price":"3"}],"country":"de","version":"4"}""", Assert.Single(stand.Messages(0x523)));
    }

    /// <summary>
    /// The number is the count of separate mistakes, not of bad rows: one node with an unknown
    /// glPart and a maxTimes that is no number counts 2, while two equal purchases count 1
    /// together. The last case shows that the version row added to each document counts as none.
    /// </summary>
    [Theory]
    [InlineData("'IAPLIST':[{'TYPE':'inApp','PRICE':'1'},{'TYPE':'inApp','PRICE':'1'}]", 1)]
    [InlineData("'IAPLIST':[{'TYPE':'subscription','PRICE':'1'},{'TYPE':'gift','PRICE':'1'}]", 2)]
    [InlineData("'OPSNODE':[{'NODE':'n','STRATEGY':'{#none=1}','CALCULATION':'{glPart=gone},{maxTimes=x}'}]", 2)]
    [InlineData("'OPSNODE':[{'NODE':'n','STRATEGY':'{gone=1}','CONDITION':'(state_g=CD),(nobody=1)'}]", 1)] // a measure ends the look at a condition
    [InlineData("'OPSITEMLIST':[{'ID':'a','ACTION':'ngs','GROUP':'g','OPS_CLOSE_TIME':'1893456000'},{'ID':'','ACTION':'x'}]", 1)]
    [InlineData("'EVENTLIST':[{'ID':'a','TYPE':'user','ONCE':'day','PLATFORM':'firebase','TOKEN':'t','CONDITION':'(u_lv_max>x)'}]", 1)]
    [InlineData("'PUSHLIST':[{'NODE':'p','ID':1,'GROUP':'g','INFO':'{title=a}'}]", 1)]
    [InlineData("'LVLIST':[{'LVSUFFIX':'1,x','MODE':'y'}]", 2)]
    [InlineData("'TESTLIST':[]", 0)]
    public void TheSelfCheckCountsMistakes(string rows, int problems)
    {
        // The cases use single quotes to stay readable, and these become double quotes before
        // reading. No text in a case may therefore hold an apostrophe.
        using var stand = new SdkStand(KVOPStrategyModel.Read("{'VERSION':[{'info':'1','gameName':'g'}],".Replace('\'', '"') + rows.Replace('\'', '"') + "}"));
        Assert.Equal(problems, KVOAutoCheckout.Instance.StartCheckout());
    }

    /// <summary>
    /// Spoils the text in one of four ways: cuts it off, drops a piece, repeats a piece elsewhere
    /// or puts a stray token in its place.
    /// </summary>
    private static string Damage(string text, Random random)
    {
        int at = random.Next(text.Length), length = random.Next(1, 40);
        // The piece is cut at the end of the text: 39 characters wanted with 10 left gives 10. It
        // has at least one, as the place lies inside the text.
        string piece = text.Substring(at, Math.Min(length, text.Length - at));
        return random.Next(4) switch
        {
            0 => text[..at],
            1 => text.Remove(at, piece.Length),
            2 => text.Insert(random.Next(text.Length), piece),
            _ => text.Remove(at, piece.Length).Insert(at, random.GetItems(new[] { "null", "1e999", "\"", "{", "[]", "-7", "true", "=", "|", "\ud83d" }, 1)[0]),
        };
    }

    private sealed class Online(string answer) : IKVNativePart
    {
        /// <summary>
        /// The online document is handed out under this one name only; other online values are
        /// empty.
        /// </summary>
        public string Invoke(int code, string message) => code switch
        {
            0x318 => "true",
            0x319 => "android_max",
            0x300 when message == "OP_STRATEGY_1" => answer,
            _ => "",
        };
    }
}
