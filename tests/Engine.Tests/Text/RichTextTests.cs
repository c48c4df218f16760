/*
 * Checks how RichText.Read splits a text into the Plain letters and the Spans of colour. The
 * expected spans are written as "start:colour", where the start counts in Plain and "-" means that
 * no tag applies from there on.
 */
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Engine.Tests.Text;

public class RichTextTests
{
    /// <summary>
    /// In the second row the inner tag ends at 2 and the outer colour returns, then "-" follows at
    /// 3. A tag with an unknown colour, or an end without a beginning, stays in the text as typed.
    /// </summary>
    [Theory]
    [InlineData("Cost <color=red>12</color>/20", true, "Cost 12/20", "5:FFC0B4 7:-")]
    [InlineData("<color=#80FF0040>a<color=white>b</color>c</color>d", true, "abcd", "0:80FF0040 1:FFFFFF 2:80FF0040 3:-")]
    [InlineData("<color=green>open to the end", true, "open to the end", "0:48B83C")]
    [InlineData("a <b>bold</b> 1 < 2 </color> <color=blue>x <color=#12>", true, "a <b>bold</b> 1 < 2 </color> <color=blue>x <color=#12>", "")]
    [InlineData("<color=red>as typed</color>", false, "<color=red>as typed</color>", "")]
    [InlineData("one\r\ntwo\tthree <color=", true, "one\ntwo three <color=", "")]
    public void Colour_tags_are_taken_out_and_all_else_is_shown(string text, bool tags, string plain, string spans)
    {
        var rich = new RichText();
        // The object is used again, and this open tag must not colour the next text.
        rich.Read("<color=red>an earlier text", true);
        rich.Read(text, tags);
        Assert.Equal(plain, rich.Plain.ToString());
        Assert.Equal(spans, string.Join(' ', rich.Spans.Select(s => $"{s.Start}:{s.Color?.ToString() ?? "-"}")));
    }
}
