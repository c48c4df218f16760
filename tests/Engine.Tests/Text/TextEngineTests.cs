/*
 * Follows text through TextEngine: Layout turns a text, a style and perhaps a width to wrap at
 * into a TextLayout, whose Draw puts quads into a DrawList. The tests compare widths, counts of
 * lines and letters, and the pictures, places and colours of the quads. What the engine complains
 * about goes into the reports list. Each test runs on an instance of its own, so engine and
 * reports start fresh.
 */
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Text;

public class TextEngineTests
{
    /// <summary>
    /// Thai has no spaces between words, so zero-width spaces mark where a line may end.
    /// </summary>
    private const string Thai = "แตะ\u200Bเพื่อ\u200Bดำเนินการ\u200Bต่อ ผู้กล้า\u200Bเก็บ\u200Bน้ำ\u200Bที่นี่";

    /// <summary>
    /// Shared by several tests, so a new sample has to meet their demands: no letter without a
    /// font, more than 10 lines when wrapped very narrowly, and two rows of similar width when
    /// centred.
    /// </summary>
    private static readonly (string Language, string Font, string Text)[] Samples =
    [
        ("en", "font_en", "Tap to continue, 12.5% “faster” – don’t wait…"),
        ("fr", "font_en", "Récompenses du jour : œuf, garçon, naïveté, où ?"),
        ("de", "font_en", "Donaudampfschifffahrtsgesellschaft grüßt Äpfel und Öl"),
        ("pt", "font_en", "Subiu de nível! Recompensas diárias, ação, bênção"),
        ("es", "font_en", "¡Subes de nivel! ¿Qué más, niño?"),
        ("nl", "font_en", "Eén niveau omhoog, dagelijkse beloningen"),
        ("it", "font_en", "Velocità d'attacco, perché è così"),
        ("zhs", "font_zh", "他说：“返回吧！”然后（点击）继续……攻击速度+12.5%提升。"),
        ("zht", "font_zh", "寶石不足，「點擊」繼續——攻擊速度+12.5%"),
        ("ja", "font_zh", "「レベルアップ！」ちょっと待って、報酬を受け取ってください。"),
        ("ko", "font_zh", "계속하려면 화면을 탭하세요. 보석이 부족합니다"),
        ("th", "font_th", Thai),
        ("ru", "font_en", "Новый уровень! Ежедневные награды, ещё объём"),
        ("tr", "font_en", "Seviye atladın! Günlük ödüller, saldırı hızı, İĞŞ"),
        ("pl", "font_en", "Szybkość ataku, źdźbło, łąka, ćma, ręka, ósmy, żaba"),
        ("id", "font_en", "Kecepatan serang naik, hadiah harian"),
        ("uk", "font_en", "Щоденні нагороди, ґанок, її, є, Швидкість"),
        ("vi", "font_en", "Phần thưởng hằng ngày, tốc độ tấn công, Ẩ Ữ Ệ"),
    ];

    private readonly List<string> reports = [];
    private readonly TextEngine engine;

    public TextEngineTests() => engine = new TextEngine(reports.Add);

    /// <summary>
    /// Draws into a list of its own and returns the quads. The letters argument limits how many
    /// letters are drawn, marks included. A style without an outline gives one quad for each
    /// visible glyph, on which the counts below rely.
    /// </summary>
    private static Quad[] Draw(TextLayout layout, Rgba? fill = null, Rgba? outline = null, int letters = int.MaxValue)
    {
        var list = new DrawList();
        layout.Draw(list, Matrix3x2.Identity, fill ?? Rgba.White, outline ?? Rgba.Black, default, letters);
        return list.Quads.ToArray();
    }

    [FontFact]
    public void The_games_own_fonts_serve_every_language()
    {
        // Laying out is enough to find missing letters; nothing has to be drawn.
        foreach ((string language, string font, string text) in Samples) engine.Layout(text, new TextStyle(font, language, 30));
        // Names of players abroad are set in the player's own language.
        foreach ((_, _, string text) in Samples) engine.Layout(text, new TextStyle("font_en", "en", 30));
        Assert.Empty(reports);
    }

    [FontFact]
    public void Thai_marks_stand_on_their_letter_and_take_no_room()
    {
        var style = new TextStyle("font_th", "th", 40);
        // Each row is the text, the same without marks, its letters, its quads, and the quads of
        // its first letter. In "ปั๊ม" the first letter carries two marks and the second none: 2
        // letters, 3 + 1 = 4 quads.
        foreach ((string marked, string bare, int letters, int glyphs, int ofFirst) in new[] { ("ที่นี่", "ทน", 2, 6, 3), ("ปั๊ม", "ปม", 2, 4, 3), ("กู้", "ก", 1, 3, 3) })
        {
            TextLayout layout = engine.Layout(marked, style);
            // Equal widths show that the marks don't move the letters after them.
            Assert.Equal(engine.Layout(bare, style).Width, layout.Width, 0.01f);
            Assert.Equal(letters, layout.GlyphCount);
            Assert.Equal(glyphs, Draw(layout).Length); // a dotted circle would be one more
            // Letters that appear one by one must bring their marks along, so one letter here
            // means three quads.
            Assert.Equal(ofFirst, Draw(layout, letters: 1).Length);
        }
    }

    [FontFact]
    public void Wrapping_keeps_every_letter_in_order_and_within_the_width()
    {
        foreach ((string language, string font, string text) in Samples)
        {
            var style = new TextStyle(font, language, 30);
            TextLayout whole = engine.Layout(text, style);
            // The number of a picture stands for one look of a letter, so equal sequences mean the
            // same letters in the same order.
            int[] letters = [.. Draw(whole).Select(q => q.Picture)];
            int lines = 1;
            // Narrows the room by 17 % each time, from the full width down to 5.
            for (float wrap = whole.Width; wrap > 5; wrap *= 0.83f)
            {
                TextLayout wrapped = engine.Layout(text, style, wrap);
                Assert.Equal(letters, Draw(wrapped).Select(q => q.Picture));
                Assert.Equal(whole.GlyphCount, wrapped.GlyphCount);
                // Less room may never give fewer lines than the width before it did.
                Assert.True(wrapped.LineCount >= lines, $"{language} {wrap}");
                // Not asked of very narrow rooms, where even one letter of size 30 may be wider
                // than the room.
                if (wrap > 60) Assert.True(wrapped.Width <= wrap + 0.1f, $"{language}: {wrapped.Width} in {wrap}");
                lines = wrapped.LineCount;
            }
            // Makes sure that the loop really came to break the text, and didn't pass on one line.
            Assert.True(lines > 10);
        }
    }

    [FontFact]
    public void A_centred_text_leaves_no_word_alone()
    {
        foreach ((string language, string font, string text) in Samples)
        {
            var style = new TextStyle(font, language, 30);
            TextLayout whole = engine.Layout(text, style);
            // All but the last letters would find room in the first row.
            float room = whole.Width * 0.93f;
            // With a whole width of 100 the room is 93. Aligned left, the first row is filled as
            // far as it goes and ends up wider than 70; centred, the rows share the text and the
            // widest stays below 70.
            TextLayout left = engine.Layout(text, style, room), balanced = engine.Layout(text, style with { Align = TextAlign.Center }, room);
            Assert.Equal((2, whole.GlyphCount), (balanced.LineCount, balanced.GlyphCount));
            Assert.True(left.Width > whole.Width * 0.7f && balanced.Width < whole.Width * 0.7f, $"{language}: {left.Width} and {balanced.Width} of {whole.Width}");
        }
        // A word that is longer than the room is cut where it was.
        var narrow = new TextStyle("font_en", "en", 30);
        // There is no better place to break within one word, so balancing must leave the rows as
        // they were.
        Assert.Equal(engine.Layout("Hammering", narrow, 60).Width, engine.Layout("Hammering", narrow with { Align = TextAlign.Center }, 60).Width);
    }

    [FontFact]
    public void Lines_are_aligned_by_what_they_show()
    {
        // The wrapped space counts for nothing, the typed ones at the end do.
        var style = new TextStyle("font_en", "en", 30);
        float Width(string text) => engine.Layout(text, style).Width;
        Assert.Equal(Width("Level") + Width(" ") + Width("up"), Width("Level up"), 0.5f);
        Assert.Equal(Width("up") + 2 * Width(" "), Width("up  "), 0.01f);

        // The left edge of one quad. The index counts quads, and a space has none: in "Hammering
        // up" 9 is the "u" after nine letters.
        float Left(string text, TextAlign align, float wrap, int letter)
        {
            Quad quad = Draw(engine.Layout(text, style with { Align = align }, wrap))[letter];
            return quad.A.X;
        }
        // Holds the gap between the start of the line and the edge of the "u", so that the lines
        // below compare only the shift of the row.
        float start = Left("up", TextAlign.Left, 200, 0);
        // If "up" were 40 wide, its row would begin at 160 when aligned right and at 80 when
        // centred. A wrapped space that counted would move both.
        Assert.Equal(start + 200 - Width("up"), Left("Hammering up", TextAlign.Right, 200, 9), 0.01f);
        Assert.Equal(start + (200 - Width("up")) / 2, Left("Hammering up", TextAlign.Center, 200, 9), 0.01f);
        // Without a width to wrap at, the widest line is the room in which the others are aligned.
        Assert.Equal(start + Width("Hammering") - Width("up"), Left("Hammering\nup", TextAlign.Right, float.PositiveInfinity, 9), 0.01f);
        // An empty line counts, and so does the only line of an empty text.
        Assert.Equal(3, engine.Layout("a\n\nb", style).LineCount);
        Assert.Equal(1, engine.Layout("", style).LineCount);
    }

    [Theory]
    [InlineData("FFFFFF", "5E2418", 0.8f, 1)] // fill and outline in one quad
    [InlineData("FFFFFF", "5E2418", 2, 2)] // apart, or the outline of the next letter would cover the edge of this one
    [InlineData("5E2418", "FFFFFF", 2, 2)]
    [InlineData("FFFFFF", "5E2418", 6, 2)]
    public void Letters_and_outlines_show_their_colours(string fill, string outline, float width, int quads)
    {
        TextLayout layout = engine.Layout("I", new TextStyle("font_en", "en", 40, width));
        Quad[] drawn = Draw(layout, Rgba.Hex(fill), Rgba.Hex(outline));
        Assert.Equal(quads, drawn.Length);
        // Inside, pictures are white; their rim is black and only in those with an outline.
        Assert.Equal(Rgba.Hex(fill).Premultiplied(), Shade(drawn[^1], 1));
        // The outline is drawn first and the fill last. If one quad does both, the two checks look
        // at the same quad.
        Assert.Equal(Rgba.Hex(outline).Premultiplied(), Shade(drawn[0], 0));

        // Works out what a pixel shows: the picture's shade times Mul, plus Add, for each channel.
        // With Mul A1 and Add 5E a channel is FF inside, where white is 1, and 5E at the rim,
        // where it is 0.
        static uint Shade(in Quad quad, uint white)
        {
            uint color = 0;
            // The highest byte is alpha, which ignores the shade: the black rim is as solid as the
            // inside. A channel's sum has to stay within 255, or it would spill into the next.
            for (int shift = 0; shift < 32; shift += 8)
                color |= ((quad.Mul >> shift & 255) * (shift == 24 ? 1 : white) + (quad.Add >> shift & 255)) << shift;
            return color;
        }
    }

    [Fact]
    public void Tagged_letters_have_their_own_colour_and_fade_with_the_rest()
    {
        Quad[] quads = Draw(engine.Layout("a<color=#FF8000>b</color>c", new TextStyle("font_en", "en", 40)), Rgba.Hex("00FF0080"));
        // The tag brings the colour and the fill the alpha of 80. Colours are premultiplied, so
        // FF8000 becomes 80 40 00 with alpha 80. Bytes are listed lowest first, which is red.
        Assert.Equal(["00800080", "80400080", "00800080"], quads.Select(q => string.Concat(BitConverter.GetBytes(q.Mul).Select(b => b.ToString("X2")))));
    }

    [Fact]
    public void Drawing_allocates_nothing()
    {
        var list = new DrawList();
        // Laid out beforehand, so that only the drawing is measured, here with an outline, a tag
        // and an offset.
        TextLayout layout = engine.Layout("Level <color=red>12</color>", new TextStyle("font_en", "en", 30, 2));
        Assert.Equal(0, Garbage.Of(() =>
        {
            list.Clear();
            layout.Draw(list, Matrix3x2.Identity, Rgba.White, Rgba.Black, new Vector2(0, 2));
            layout.Draw(list, Matrix3x2.Identity, Rgba.Black, Rgba.White);
        }));
    }

    [Fact]
    public void A_letter_that_no_font_has_shows_as_a_box_and_is_reported_once()
    {
        var style = new TextStyle("font_en", "en", 30);
        // These code points are for private use, so ordinary fonts have no picture for them. Each
        // still counts as a letter.
        Assert.Equal(2, engine.Layout("\uF1A3\uF1A4", style).GlyphCount);
        engine.Layout("\uF1A3", style);
        // Another language makes it another style, but the same letter must not be reported again.
        engine.Layout("\uF1A3", style with { Language = "th" });
        Assert.Single(reports, r => r.Contains('\uF1A3'));
    }

    [FontFact]
    public void Letters_on_the_screen_never_go_and_those_that_went_come_back_the_same()
    {
        const string text = "Hammer & Hatch 42";
        using var renderer = new SoftRenderer();
        var style = new TextStyle("font_en", "en", 40, 3);
        // As long as this layout is alive its pictures must stay valid, however many others are
        // made meanwhile.
        TextLayout shown = engine.Layout(text, style);
        DrawList screen = Show(shown);
        byte[] before = Paint(screen);

        // More looks of letters than are remembered, some of them painted.
        for (int size = 8; size < 400; size++)
        {
            DrawList other = Show(engine.Layout("Others 0123456789", style with { Size = size }));
            if (size % 16 == 0) Paint(other);
            if (size % 100 == 0) GC.Collect();
        }
        // The old list is painted again without a new layout, so its picture numbers must still
        // lead to the same pixels.
        Assert.Equal(before, Paint(screen));

        engine.ClearGlyphs();
        DrawList again = Show(engine.Layout(text, style));
        // After clearing, the letters get new numbers. An old number used again could show a wrong
        // letter in a list that still holds it.
        Assert.DoesNotContain(again.Quads[0].Picture, screen.Quads.ToArray().Select(quad => quad.Picture));
        Assert.Equal(before, Paint(again));
        // Without this the runtime could collect the layout right after its last use, and the
        // pictures on the screen would no longer be protected.
        GC.KeepAlive(shown);

        byte[] Paint(DrawList list)
        {
            using SKBitmap picture = renderer.Draw(list, 400);
            // Bytes is a copy, so it outlasts the bitmap that is disposed here.
            return picture.Bytes;
        }

        static DrawList Show(TextLayout layout)
        {
            var list = new DrawList(400, 60);
            layout.Draw(list, Matrix3x2.Identity, Rgba.White, Rgba.Hex("402010"));
            return list;
        }
    }
}
