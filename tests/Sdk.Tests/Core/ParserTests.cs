/*
 * Pins how the SDK reads and writes its texts: encrypted strings, lists in brackets, terms with
 * operators, numbers, weights, request JSON and the log. Most cases are pairs of input and
 * expected result, with broken input among them, which yields an empty or zero result where it
 * does not throw. Tests that need the SDK's shared state create a stand first.
 */
using System.Security.Cryptography;

namespace HammerHatch.Sdk.Tests.Core;

public sealed class ParserTests
{
    [Fact]
    public void ALockedTextOpensWithItsKeyOnly()
    {
        // A fixed cipher text pins the format and the key's derivation. The round trip below would
        // still pass if both directions changed together.
        Assert.Equal("锤子 Hammer", KVUtil.Decrypt("X1mJ/5lVGFl8hp9As9Z3Mw==", "hammer-and-hatch-sample"));
        Assert.Equal("{\"a\":1}", KVUtil.Decrypt(KVUtil.Encrypt("{\"a\":1}", "key"), "key"));
        Assert.Throws<CryptographicException>(() => KVUtil.Decrypt("X1mJ/5lVGFl8hp9As9Z3Mw==", "another"));
    }

    /// <summary>
    /// The first "=" splits an entry, so "1 = 2" stays whole as a value. One character after a
    /// closing bracket is skipped whatever it is, so in "{a=1}{b=2}" it is the second opening
    /// bracket and b is lost. The first of two equal keys wins, and entries without a key or "="
    /// are dropped.
    /// </summary>
    [Theory]
    [InlineData("{a=1},{b=2}", "a=1;b=2")]
    [InlineData("{a=1} {b=2}", "a=1;b=2")] // any one character between them
    [InlineData("{a=1}{b=2}", "a=1")]
    [InlineData("{ a = 1 = 2 }", "a=1 = 2")]
    [InlineData("{a=1},{a=2}", "a=1")]
    [InlineData("{a},{=3},{b=2}", "b=2")]
    [InlineData("}{a=1}", "")]
    [InlineData("{a=1", "")]
    [InlineData("  ", "")]
    [InlineData(null, "")]
    public void DictionariesKeepTheOrderOfTheirText(string? text, string expected)
    {
        using var stand = new SdkStand();
        Assert.Equal(expected, string.Join(';', KVUtil.ParseDic(text).Select(pair => pair.Key + "=" + pair.Value)));
    }

    /// <summary>
    /// Longer operators must be tried before those they contain: "c!~q" is read as "!~", not as "~"
    /// with a key "c!". Blanks in a value stay, hence the two blanks in "a =  3".
    /// </summary>
    [Theory]
    [InlineData("(u_lv_max>=10),(u_day=1|2)", "u_lv_max >= 10;u_day = 1|2")]
    [InlineData("(a>=3), (b=1)", "a >= 3;(b = 1")] // a blank behind the comma takes the bracket's place
    [InlineData("(a= 3)", "a =  3")]
    [InlineData("(a),(=3),(b!=2)", "b != 2")]
    [InlineData("(a@+x|y),(b@=z),(c!~q),(d~q),(e%%3),(f<=1),(g<1)", "a @+ x|y;b @= z;c !~ q;d ~ q;e %% 3;f <= 1;g < 1")]
    [InlineData("", "")]
    public void TermsFindTheLongestOperator(string text, string expected)
    {
        using var stand = new SdkStand();
        Assert.Equal(expected, string.Join(';', KVUtil.Instance.ParseMathDic(text).Select(term => $"{term.KEY} {term.SYMBOL} {term.VALUE}")));
        Assert.Same(KVUtil.Instance.ParseMathDic(text), KVUtil.Instance.ParseMath2Dic(text)); // read once for both
    }

    /// <summary>
    /// The second text overflows to infinity when parsed, and infinity counts as no number, just as
    /// NaN does.
    /// </summary>
    [Theory]
    [InlineData("NaN")]
    [InlineData("1e999")]
    [InlineData("x")]
    public void WhatIsNoNumberCountsAsNone(string text)
    {
        using var stand = new SdkStand();
        Assert.Equal((0, 0f, 0d, 0f), (KVUtil.ParseInt(text), KVUtil.ParseFloat(text), KVUtil.ParseDouble(text), KVUtil.ParseIntFloat(text)));
    }

    [Fact]
    public void DrawsFollowTheirWeights()
    {
        using var stand = new SdkStand();
        // Only a and b can be drawn, as a negative weight and one that is no number count for
        // nothing.
        var weights = new Dictionary<string, string> { ["a"] = "3", ["b"] = "1", ["c"] = "-5", ["d"] = "x" };
        Dictionary<string, int> drawn = Enumerable.Range(0, 8000).GroupBy(_ => KVUtil.getWeightItem(weights)).ToDictionary(group => group.Key, group => group.Count());
        Assert.Equal(["a", "b"], drawn.Keys.Order());
        // Three of four draws fall on a, about 6000 of 8000. The standard deviation is near 39, so
        // 200 either way is more than five of them.
        Assert.InRange(drawn["a"], 5800, 6200);
        // With no weight above zero there is nothing to draw, and the answer is an empty text.
        Assert.Equal("", KVUtil.getWeightItem(new Dictionary<string, string> { ["a"] = "0" }));
    }

    [Fact]
    public void RequestsSurviveWhatPlayersWrite()
    {
        using var stand = new SdkStand();
        // A text that is valid JSON goes in as it is, while one that only starts like it is
        // quoted. Flags and numbers are written as texts, with a point in 0.5, and null stays
        // null.
        string json = KVUtil.GetJsonByHashtable(new KVTable
        {
            { "name", "a\"b\\c\n" }, { "looks", "{no json}" }, { "raw", "{\"x\":1}" }, { "none", null }, { "flag", true }, { "number", 0.5f }, { "list", new[] { new KVTable { { "y", 2 } } } },
        });
        Assert.Equal("""{"name":"a\"b\\c\u000a","looks":"{no json}","raw":{"x":1},"none":null,"flag":"true","number":"0.5","list":[{"y":"2"}]}""", json);
        Assert.True(KVJson.IsValid(json));
    }

    [Fact]
    public void TheLogIsKeptByNodeAndInItsOrder()
    {
        using var stand = new SdkStand();
        // The log is static, so lines of earlier tests are cleared first.
        KVUText.RemoveText("ALL");
        // With a node set, a line is filed under the node's name; without one it goes under its
        // own kind.
        KVLog.m_NodeName = "v_a";
        KVLog.Log_Strategy("one");
        KVLog.m_NodeName = "";
        KVLog.Log_Event("two");
        KVLog.Log_Strategy("three");
        Assert.Equal(["v_a"], KVUText.GetNodeNames());
        string block = Assert.Single(KVUText.GetText(["Event", "v_a"]));
        // The first seven characters of a line stand before the message and are cut. "three" is
        // missing because neither the node nor Event was its place.
        Assert.Equal(["one", "two"], block.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line[7..]));
        for (int i = 0; i < 30; i++) KVLog.Log_Event("more");
        // Event now has 31 lines, "two" and thirty more, which come back as two texts instead of
        // one.
        Assert.Equal(2, KVUText.GetText(["Event"]).Count);
        KVUText.RemoveText("Event");
        Assert.Equal("", KVUText.GetText("Event"));
    }
}
