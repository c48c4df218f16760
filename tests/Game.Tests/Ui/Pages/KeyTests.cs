/*
 * Checks that a key press reaches one reader, the one with the highest order that still wants
 * keys, by having three readers write what they hear to a shared list.
 */
using HammerHatch.Ui;

namespace HammerHatch.Game.Tests.Ui;

/// <summary>Keys go to whatever lies on top, and no further.</summary>
public sealed class KeyTests : PlayedUi
{
    private sealed class Layer(string name, List<string> heard) : IKeyReader
    {
        public bool WantsKeys { get; set; } = true;

        public void OnBack() => heard.Add(name + " back");

        public void OnConfirm() => heard.Add(name + " confirm");
    }

    [Fact]
    public void The_highest_that_wants_a_key_hears_it_alone()
    {
        List<string> heard = [];
        Layer high = new("high", heard), low = new("low", heard), late = new("late", heard);
        UIScreen.AddKeys(high, UiRoot.MessageOrder);
        UIScreen.AddKeys(low, UiRoot.AboveHeaderOrder);
        UIScreen.AddKeys(late, UiRoot.AboveHeaderOrder);
        Hand.Type("", InputKeys.Escape);
        high.WantsKeys = false;
        // Both remaining readers have the same order, so the one added later wins; once that is
        // removed, Space confirms on "low" just as Enter did on "late".
        Hand.Type("", InputKeys.Enter);
        UIScreen.RemoveKeys(late);
        Hand.Type(" ", InputKeys.Space);
        Assert.Equal(["high back", "late confirm", "low confirm"], heard);
    }
}
