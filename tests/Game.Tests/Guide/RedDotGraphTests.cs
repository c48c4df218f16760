/*
 * Tests the graph of red dots, in which a lit key lights its parents. Features register a
 * condition under a key, and the graph reads it on registering and again on Refresh. The two
 * callbacks given to the constructor write changes and complaints into lists, so the tests see the
 * order of changes as well as the final state.
 */
using HammerHatch.Guide;

namespace HammerHatch.Game.Tests.Guide;

public sealed class RedDotGraphTests
{
    private readonly List<string> changes = [], complaints = [];
    private readonly RedDotGraph graph;

    public RedDotGraphTests()
    {
        graph = new RedDotGraph((key, lit) => changes.Add((lit ? "+" : "-") + key), complaints.Add);
        // Two ways lead to tab: egg through pets, and tune directly. This lets one mark go out
        // while the other still holds tab lit.
        graph.Build([
            new RedDotData { Name = "tab" },
            new RedDotData { Name = "pets", listParent = ["tab"] },
            new RedDotData { Name = "egg", listParent = ["pets"] },
            new RedDotData { Name = "tune", listParent = ["tab"] },
        ]);
    }

    [Fact]
    public void A_mark_lights_all_above_it_until_the_last_one_below_goes_out()
    {
        bool egg = true, tune = true;
        using IDisposable a = graph.Register("egg", () => egg);
        using IDisposable b = graph.Register("tune", () => tune);
        // The egg lights the whole way up at once. The tune then adds only itself, as tab is lit
        // already and a change is told once.
        Assert.Equal(["+egg", "+pets", "+tab", "+tune"], changes);

        changes.Clear();
        egg = false;
        graph.Refresh("egg");
        // The second refresh finds the same answer and must report nothing.
        graph.Refresh("egg");
        Assert.Equal(["-egg", "-pets"], changes);
        Assert.True(graph.IsLit("tab"));
        tune = false;
        graph.Refresh("tune");
        Assert.False(graph.IsLit("tab"));
    }

    [Fact]
    public void Features_that_register_anew_before_they_dispose_keep_their_mark()
    {
        // The same method each time, as a system that starts again does it.
        IDisposable old = graph.Register("egg", IsWarm);
        // Both registrations carry an equal delegate, so disposing the old one must remove that
        // registration and not whichever matches the method.
        IDisposable current = graph.Register("egg", IsWarm);
        old.Dispose();
        Assert.True(graph.IsLit("egg"));
        current.Dispose();
        Assert.False(graph.IsLit("egg"));

        static bool IsWarm() => true;
    }

    [Fact]
    public void Faults_are_told_once_and_light_nothing()
    {
        graph.Register("egg", () => throw new InvalidOperationException("no eggs"));
        // The condition throws again, but the complaint is not repeated.
        graph.Refresh("egg");
        Assert.False(graph.IsLit("egg"));
        Assert.Single(complaints);

        // Hanging tab below egg would close a ring, since egg already leads through pets to tab.
        // The graph complains and keeps the earlier links, so lighting egg still lights tab.
        graph.Build([new RedDotData { Name = "tab", listParent = ["egg"] }]);
        Assert.Equal(2, complaints.Count);
        graph.Register("egg", () => true);
        Assert.True(graph.IsLit("tab"));

        // A key without a row works all the same, at the price of one complaint.
        graph.Register("unheard_of", () => true);
        Assert.True(graph.IsLit("unheard_of"));
        Assert.Equal(3, complaints.Count);
    }
}
