/*
 * Opens the colour picker over the lobby and sets a colour by typing, by dragging and by taking it
 * from the screen. Open hands the picker three callbacks that write to one list, heard: a plain
 * colour for each change, one with "chosen" in front when confirmed, and "nothing" when dismissed.
 * The tests compare the last entry with the text in the hex field, which has the same form.
 */
using HammerHatch.DevTools;
using HammerHatch.Engine.Drawing;
using HammerHatch.Play.Tests.Start;

namespace HammerHatch.Play.Tests.DevTools;

/// <summary>The colour picker over the lobby, used by hand.</summary>
public sealed class ColourPickerTests
{
    private readonly List<string> heard = [];

    /// <summary>
    /// Six digits get a full alpha of FF, and eight bring their own. Five digits, or digits with a
    /// space between, are no colour, so the field goes back to the starting 2980C8FF.
    /// </summary>
    [Theory]
    [InlineData("ff8800", "#FF8800FF")]
    [InlineData("0X112233", "#112233FF")]
    [InlineData("#00ff0080", "#00FF0080", true)]
    [InlineData("#12345", "#2980C8FF")]
    [InlineData("12 345", "#2980C8FF")]
    public void AColourCanBeWritten(string typed, string expected, bool isPasted = false)
    {
        using PlayedGame game = Open(out _);
        game.Hand.Click("input_hex");
        Assert.Equal("", Hex(game));
        // Pasted text arrives in one piece, typed text letter by letter. Both ways must give a
        // valid colour.
        if (isPasted) game.Hand.Type(typed);
        else foreach (char letter in typed) game.Hand.Type(letter.ToString());
        // A click away from the field ends the typing, and only then is the text judged and
        // written out in full.
        game.Hand.Click(new Vector2(540, 1390));
        Assert.Equal(expected, Hex(game));
        game.Hand.Click("btn_confirm");
        game.Hand.Wait();
        Assert.Equal("chosen " + expected, heard[^1]);
        Assert.False(game.Hand.Shows(InGameColorPicker.RootName));
    }

    [Fact]
    public void AColourCanBeDragged()
    {
        using PlayedGame game = Open(out InGameColorPicker picker);
        // The two drags run far out to the side. Pure red is expected, which means a hue at the
        // end of the bar with full saturation and value.
        game.Hand.Drag(Middle(game, "hue_bar"), new Vector2(1070, 700));
        game.Hand.Drag(Middle(game, "sv_area"), new Vector2(1070, 1900));
        Assert.Equal("#FF0000FF", Hex(game));
        // A press without any movement is enough. The middle is an alpha of one half, and 0.5 ×
        // 255 = 127.5 rounds to 128, which is 80 in hex.
        game.Hand.Press(Middle(game, "alpha_slider"));
        game.Hand.Release();
        Assert.Equal(("#FF000080", "50%"), (Hex(game), game.Hand.Find("text_alpha").Get<Label>()!.Text));
        Assert.Equal("#FF000080", heard[^1]);

        // Opening a picker while one is open must leave a single picker, showing the new colour.
        InGameColorPicker.Open(picker.Object.Parent, Rgba.Black);
        game.Hand.Wait();
        Assert.Single(Scenes.Director.FindAll<InGameColorPicker>());
        Assert.Equal("#000000FF", Hex(game));
    }

    [Fact]
    public void AColourCanBeTakenFromTheScreen()
    {
        using PlayedGame game = Open(out _);
        Vector2 asked = default;
        // ReadPixel is shared by the whole device, so the finally block puts back a reader that
        // finds no colour, even when an assertion fails.
        Device.ReadPixel = place =>
        {
            asked = place;
            return Task.FromResult<Rgba?>(Rgba.Hex("123456"));
        };
        try
        {
            game.Hand.Click("btn_eyedropper");
            Assert.False(game.Hand.Shows("panel"));
            // While a colour is being taken, Escape only brings the panel back. The same key
            // further down, with the panel showing, closes the picker.
            game.Hand.Type("", InputKeys.Escape);
            Assert.True(game.Hand.Shows("panel"));

            game.Hand.Click("btn_eyedropper");
            // The place has a fraction on purpose: it must reach the reader unrounded.
            game.Hand.Click(new Vector2(1079.6f, 300));
            game.Hand.Wait();
            Assert.Equal(new Vector2(1079.6f, 300), asked);
            Assert.True(game.Hand.Shows("panel"));
            Assert.Equal("#123456FF", heard[^1]);
            Assert.True(game.Hand.Shows("btn_fight"));
        }
        finally { Device.ReadPixel = static _ => Task.FromResult<Rgba?>(null); }
        game.Hand.Type("", InputKeys.Escape);
        game.Hand.Wait();
        Assert.Equal("nothing", heard[^1]);
    }

    private static string Hex(PlayedGame game) => game.Hand.Find("input_hex").Get<TextField>()!.Text;

    private static Vector2 Middle(PlayedGame game, string name) => new(game.Hand.Find(name).Rect.Position.X, game.Hand.Find(name).Rect.Position.Y);

    private PlayedGame Open(out InGameColorPicker picker)
    {
        PlayedGame game = new PlayedGame().ToHome();
        picker = InGameColorPicker.Open(null, Rgba.Hex("2980C8"), color => heard.Add("#" + color.WithAlpha(1) + Alpha(color)), color => heard.Add("chosen #" + color.WithAlpha(1) + Alpha(color)),
            () => heard.Add("nothing"))!;
        game.Hand.Wait();
        return game;

        // Rounds to the nearest of 255 steps and writes two digits, so that heard can be compared
        // with the field letter by letter.
        static string Alpha(Rgba color) => ((int)MathF.Round(color.A * 255)).ToString("X2", System.Globalization.CultureInfo.InvariantCulture);
    }
}
