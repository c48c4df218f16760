/*
 * Draws small lists with a SoftRenderer and checks the colors of single pixels in the bitmap. The
 * list is 100 by 100 and is drawn at 100, so a unit in the list is one pixel and places can be
 * compared directly. What no quad covers stays black, which the tests use to find edges. Hex reads
 * a pixel exactly, and AssertNear allows for rounding where colors are mixed.
 */
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

public sealed class SoftRendererTests : IDisposable
{
    private static readonly SKColor Red = new(255, 0, 0), Blue = new(0, 0, 255);
    private readonly SoftRenderer renderer = new();
    private readonly DrawList list = new(100, 100);

    public void Dispose() => renderer.Dispose();

    private static TestPicture LeftRedRightBlue() => new(40, 40, (new SKRect(0, 0, 20, 40), Red), (new SKRect(20, 0, 40, 40), Blue));

    /// <summary>
    /// Number 0 is a plain rectangle, so the tint alone gives its color.
    /// </summary>
    private void Fill(string color) => list.Add(0, Matrix3x2.Identity, 0, 0, 100, 100, Ink.Tint(Rgba.Hex(color)));

    [Theory]
    [InlineData(0, 1, "FF0000 FF0000 0000FF 0000FF")]
    [InlineData(1, 0, "0000FF 0000FF FF0000 FF0000")]
    [InlineData(0, .5f, "FF0000 FF0000 FF0000 FF0000")]
    [InlineData(.25f, .75f, "FF0000 FF0000 0000FF 0000FF")]
    [InlineData(.5f, 1, "0000FF 0000FF 0000FF 0000FF")]
    public void A_quad_shows_the_share_of_the_frame_that_it_asks_for(float u0, float u1, string colors)
    {
        // The quad spans 20 to 80, and u runs from u0 to u1 across it. For .25 to .75, pixel 44
        // lies at .4 of the width and reads .25 + .4 * .5 = .45, still red; pixel 56 reads .55,
        // which is blue. With u0 above u1 the picture is mirrored.
        list.Add(LeftRedRightBlue().Id, Matrix3x2.CreateTranslation(20, 20), 0, 0, 60, 60, Ink.Plain, u0, 0, u1, 1);

        using SKBitmap picture = renderer.Draw(list, 100);

        Assert.Equal(colors, string.Join(' ', new[] { 24, 44, 56, 76 }.Select(x => Hex(picture, x, 50))));
        Assert.Equal("000000", Hex(picture, 10, 50));
        Assert.Equal("000000", Hex(picture, 90, 50));
    }

    [Fact]
    public void Inks_tint_flash_fade_and_shine()
    {
        int grey = new TestPicture(10, 10, (new SKRect(0, 0, 10, 10), new SKColor(128, 128, 128))).Id;
        (Ink Ink, string Expected)[] cases =
        [
            (Ink.Plain, "808080"),
            (Ink.Tint(Rgba.Hex("FF0000")), "800000"),
            (Ink.Tint(Rgba.White.WithAlpha(.5f)), "404080"),
            (Ink.Of(Rgba.White, Rgba.Hex("FFFFFF"), .5f), "C0C0C0"),
            (Ink.Of(Rgba.White, Rgba.White, 0, light: true), "8080FF"),
            (Ink.Silhouette(Rgba.Hex("00FF00")), "00FF00"),
        ];
        // The blue ground goes in first, as the fading and shining inks mix with what is below
        // them. Half of 808080 over half of 000080 gives 404080, while light adds the two and blue
        // stops at FF.
        Fill("000080");
        for (int i = 0; i < cases.Length; i++) list.Add(grey, Matrix3x2.CreateTranslation(i * 15, 0), 0, 0, 10, 10, cases[i].Ink);

        using SKBitmap picture = renderer.Draw(list, 100);

        // Each picture is 10 wide with a gap of 5, so i * 15 + 5 is its middle, away from the
        // smooth edges.
        for (int i = 0; i < cases.Length; i++) AssertNear(cases[i].Expected, picture, i * 15 + 5, 5);
    }

    [Fact]
    public void Turned_pictures_are_cut_at_a_clip_and_unchanged_inside()
    {
        int id = LeftRedRightBlue().Id;
        // The matrices apply from left to right: a turn about the middle of the 40 by 40 frame,
        // then the scale, then the shift.
        Matrix3x2 place = Matrix3x2.CreateRotation(.6f, new Vector2(20, 20)) * Matrix3x2.CreateScale(1.7f) * Matrix3x2.CreateTranslation(18, 14);
        list.Add(id, place, 0, 0, 40, 40, Ink.Plain);
        using SKBitmap whole = renderer.Draw(list, 100);
        // The edges lie on whole pixels, so each pixel is either wholly inside or wholly outside.
        var clip = new Box(30, 25, 62, 70);
        list.Clear();
        list.PushClip(clip);
        list.Add(id, place, 0, 0, 40, 40, Ink.Plain);
        list.PopClip();

        using SKBitmap cut = renderer.Draw(list, 100);

        for (int y = 0; y < 100; y++)
            for (int x = 0; x < 100; x++)
            {
                // Pixel 62 covers 62 to 63, so the right and bottom edges are already outside.
                bool inside = x >= clip.Left && x < clip.Right && y >= clip.Top && y < clip.Bottom;
                AssertNear(inside ? Hex(whole, x, y) : "000000", cut, x, y);
            }
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(.37f)]
    [InlineData(.5f)]
    public void Tiles_join_without_a_seam(float offset)
    {
        // The red reaches beyond the frame on all sides, so the shape's own smooth edge does not
        // fall on the joint.
        int tile = new TestPicture(33.3f, 50, (new SKRect(-5, -5, 40, 60), Red)) { FillsFrame = true, Bounds = new SKRect(0, 0, 33.3f, 50) }.Id;
        // Tiles from -1 to 3 cover the full width at each offset. Two meet at 33.3, within pixel
        // 33: blending shares of .3 and .7 over black would leave only .79 of the red, a visible
        // seam.
        for (int i = -1; i < 4; i++) list.Add(tile, Matrix3x2.CreateTranslation(i * 33.3f + offset, 20), 0, 0, 33.3f, 50, Ink.Plain);

        using SKBitmap picture = renderer.Draw(list, 100);

        for (int x = 0; x < 100; x++) Assert.Equal("FF0000", Hex(picture, x, 40));
    }

    [Fact]
    public void Painting_beyond_the_frame_is_shown()
    {
        int glow = new TestPicture(20, 20, (new SKRect(-5, 5, 25, 15), Red)) { Bounds = new SKRect(-5, 5, 25, 15) }.Id;
        list.Add(glow, Matrix3x2.CreateTranslation(40, 40), 0, 0, 20, 20, Ink.Plain);

        using SKBitmap picture = renderer.Draw(list, 100);

        // The red reaches 5 beyond the frame on both sides, from 35 to 65, so 36 and 63 are
        // painted and 33 and 66 are not.
        Assert.Equal("000000 FF0000 FF0000 000000", string.Join(' ', new[] { 33, 36, 63, 66 }.Select(x => Hex(picture, x, 50))));
    }

    [Fact]
    public void A_composed_picture_shows_its_layers_tinted_and_turned()
    {
        // Only the upper half is painted, so that a turn by 180 degrees can be seen: the orange
        // lands at 50 to 80, and pixel 35 shows the ground.
        Picture white = new TestPicture(10, 10, (new SKRect(0, 0, 10, 5), SKColors.White));
        var face = new ComposedPicture(100, 100,
        [
            new PictureLayer(Picture.White, new Box(0, 0, 100, 100), Rgba.Hex("204060")),
            new PictureLayer(white, new Box(20, 20, 80, 80), Rgba.Hex("FF8000"), 180),
        ]);
        list.Add(face.Id, Matrix3x2.Identity, 0, 0, 100, 100, Ink.Plain);

        using SKBitmap picture = renderer.Draw(list, 100);
        // The list has only the number, so without this the picture could be collected before it
        // is drawn.
        GC.KeepAlive(face);

        Assert.Equal("204060 FF8000", $"{Hex(picture, 50, 35)} {Hex(picture, 50, 65)}");
    }

    private static string Hex(SKBitmap picture, int x, int y)
    {
        SKColor c = picture.GetPixel(x, y);
        return $"{c.Red:X2}{c.Green:X2}{c.Blue:X2}";
    }

    private static void AssertNear(string expected, SKBitmap picture, int x, int y)
    {
        string actual = Hex(picture, x, y);
        // Compares red, green and blue one by one and accepts a difference of 2, so BF passes for
        // C0. Alpha is not looked at.
        for (int i = 0; i < 6; i += 2)
            if (Math.Abs(Convert.ToInt32(expected.Substring(i, 2), 16) - Convert.ToInt32(actual.Substring(i, 2), 16)) > 2)
                Assert.Fail($"At {x},{y} stands {actual} instead of {expected}.");
    }
}
