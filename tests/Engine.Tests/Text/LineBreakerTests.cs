/*
 * Checks LineBreaker.MayBreak by asking it at each position of a text and writing a '|' wherever a
 * line may end, so that a failed row shows the wrong place at once.
 */
using System.Text;
using HammerHatch.Engine.Desktop.Text;

namespace HammerHatch.Engine.Tests.Text;

public class LineBreakerTests
{
    /// <summary>
    /// The rows hold the exceptions: "dit-il" may break after its hyphen, but "-5" and "10-20" stay
    /// whole, as do a number and its percent sign. Chinese breaks between letters, yet not before a
    /// closing mark or after an opening one.
    /// </summary>
    [Theory]
    [InlineData("Level up! |Tap to continue", "Level |up! |Tap |to |continue")]
    [InlineData("Niveau supérieur ! Vite", "Niveau |supérieur ! |Vite")]
    [InlineData("« Bonjour » dit-il", "« Bonjour » |dit-|il")]
    [InlineData("Tempo +12,5 % mehr, von -5 bis 10-20", "Tempo |+12,5 % |mehr, |von |-5 |bis |10-20")]
    [InlineData("Hızı +%12 %30", "Hızı |+%12 |%30")]
    [InlineData("10\u00A0000 gold", "10\u00A0000 |gold")]
    [InlineData("他说：“返回吧！”然后（点击）继续……", "他|说：|“返|回|吧！”|然|后|（点|击）|继|续……")]
    [InlineData("攻击速度+12.5%提升。", "攻|击|速|度|+12.5%|提|升。")]
    [InlineData("「ちょっと」デイリー、𠮷野", "「ちょっ|と」|デ|イ|リー、|𠮷|野")]
    [InlineData("계속하려면 탭하세요.", "계속하려면 |탭하세요.")]
    [InlineData("แตะ\u200Bเพื่อ\u200Bดำเนินการ", "แตะ\u200B|เพื่อ\u200B|ดำเนินการ")]
    public void Lines_end_where_the_script_allows(string text, string expected)
    {
        // Allows marks in the input too, as in the first row.
        text = text.Replace("|", "", StringComparison.Ordinal);
        var marked = new StringBuilder();
        for (int i = 0; i < text.Length; i++)
        {
            // Position i lies before text[i]. The start is no break, and the middle of a surrogate
            // pair such as 𠮷 is not asked about.
            if (i > 0 && !char.IsLowSurrogate(text[i]) && LineBreaker.MayBreak(text, i)) marked.Append('|');
            marked.Append(text[i]);
        }
        Assert.Equal(expected, marked.ToString());
    }
}
