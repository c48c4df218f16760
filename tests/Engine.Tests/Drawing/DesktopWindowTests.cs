/*
 * Opens real windows through DesktopWindow and checks what they show and which input they report.
 * Most tests need a display and are skipped without one; only the sizes from WindowFit are plain
 * arithmetic. Pictures go through a DrawList to Present and come back as a screenshot or by
 * Device.ReadPixel, while input is pushed into SDL's queue by Send and Click and comes back from
 * Poll. Two tests let GameLoop do the polling and presenting. Window coordinates count down from
 * the top, those of the engine up from the bottom: in a window of 540 by 960, (270, 490) becomes
 * (540, 940).
 */
using System.Diagnostics;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Drawing;
using HammerHatch.Workbench.Bench;
using SDL;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

public sealed class DesktopWindowTests
{
    private sealed class ClickListener : Component, IPointerClick
    {
        public required List<Vector2> Heard { get; init; }

        public void OnPointerClick(PointerEvent e) => Heard.Add(e.Position);
    }

    /// <summary>
    /// Builds the same list for the same frame number, so window and renderer can be compared on
    /// it. The number only turns the figures a little.
    /// </summary>
    private static void Fill(DrawList list, ArtLibrary art, int frame)
    {
        list.Clear();
        list.Add(0, Matrix3x2.Identity, 0, 0, Screen.Width, Screen.Height, Ink.Tint(Rgba.Hex("7FB0C8")));
        ArtFile hero = art.Find("hero/hero")!;
        // The clip cuts through some of the figures, so its edges are compared too.
        list.PushClip(new Box(100, 100, 900, 1500));
        for (int i = 0; i < 12; i++)
        {
            // Twelve figures, three to a row, each turned around its middle at (280, 280). Every
            // second one is mirrored: the scale of -0.7 sends 0 to 560 across to 0 to -392, and
            // the extra 392 moves it back into its place.
            Matrix3x2 place = Matrix3x2.CreateRotation(.2f * i + frame * .01f, new Vector2(280, 280)) * Matrix3x2.CreateScale(i % 2 == 0 ? .7f : -.7f, .7f)
                * Matrix3x2.CreateTranslation(i % 3 * 350 + (i % 2 == 0 ? 0 : 392), i / 3 * 420);
            // Each visible part is a picture of its own, placed by the size of the whole drawing,
            // so the parts fit together. The sixth figure is half transparent, which tests
            // blending where parts overlap.
            foreach (ArtPart part in hero.Parts)
                if (!part.Hidden && !part.IsEmpty)
                    list.Add(hero.Picture(part.Id).Id, place, 0, 0, hero.Width, hero.Height, i == 5 ? Ink.Tint(Rgba.White.WithAlpha(.5f)) : Ink.Plain);
        }
        list.PopClip();
    }

    [Theory(Skip = "There is neither a display nor Xvfb.", SkipType = typeof(DisplayFactAttribute), SkipUnless = nameof(DisplayFactAttribute.HasDisplay))]
    [InlineData(true)]
    [InlineData(false)]
    public void The_window_shows_the_same_as_the_renderer_without_display_and_steady_frames_make_no_garbage(bool byCard)
    {
        var art = new ArtLibrary(ContentFolder.Find().PathOf("art"));
        var list = new DrawList();
        string file = Path.Combine(Path.GetTempPath(), $"window-{Guid.NewGuid():N}.png");
        using var window = new DesktopWindow { DrawsByCard = byCard };
        Assert.True(window.Open("Test", 540, 960), window.Problem);

        // The first frames warm everything up. Pictures may still be in the making, so after the
        // wait one more frame is shown that has them all.
        for (int frame = 0; frame < 40; frame++) Show(frame);
        window.WaitUntilReady();
        Show(40);
        // The list no longer changes here; only polling and presenting are measured.
        long made = Garbage.Of(() =>
        {
            for (int frame = 0; frame < 60; frame++)
            {
                window.Poll();
                window.Present(list);
            }
        });
        window.SaveScreenshot(file);

        Assert.Equal(0, made);
        // The whole frame, with its clip and its tints, has to go out in a single draw call.
        Assert.Equal(1, window.DrawCalls);
        Assert.NotEqual("none", Device.Graphics);
        using SKBitmap shown = SKBitmap.Decode(file);
        File.Delete(file);
        // Drawn at the width of the screenshot, which need not be the width asked for.
        using var renderer = new SoftRenderer();
        using SKBitmap expected = renderer.Draw(list, shown.Width);
        Assert.Equal((expected.Width, expected.Height), (shown.Width, shown.Height));
        // At most 2 pixels in 1000 may differ, which is about 1000 in a window of 540 by 960.
        Assert.InRange(ShareThatDiffers(expected, shown), 0, .002);

        void Show(int frame)
        {
            window.Poll();
            Fill(list, art, frame);
            window.Present(list);
        }
    }

    [DisplayFact]
    public void The_window_opens_with_its_cover_and_without_one_that_cannot_be_had()
    {
        string file = Path.Combine(Path.GetTempPath(), $"cover-{Guid.NewGuid():N}.png");
        using (var window = new DesktopWindow())
        {
            // The cover is on the screen when Open returns: the screenshot is taken without any
            // call to Present.
            Assert.True(window.Open("Test", cover: () => new TestPicture(Screen.Width, Screen.Height, (new SKRect(0, 0, Screen.Width, Screen.Height), SKColors.Teal))), window.Problem);
            window.SaveScreenshot(file);
        }
        using SKBitmap shown = SKBitmap.Decode(file);
        File.Delete(file);
        Assert.Equal(SKColors.Teal, shown.GetPixel(3, shown.Height - 3));

        using var bare = new DesktopWindow();
        // A cover that throws must not keep the window from opening, and frames can be presented
        // afterwards as usual.
        Assert.True(bare.Open("Test", cover: () => throw new FileNotFoundException("no drawing")), bare.Problem);
        bare.Present(new DrawList());
    }

    [DisplayFact]
    public void Pixels_can_be_changed_and_read_from_the_screen()
    {
        using var window = new DesktopWindow();
        Assert.True(window.Open("Test", 540, 960), window.Problem);
        using var picture = new PixelPicture(2, 2);
        var list = new DrawList();
        list.Add(picture.Id, Matrix3x2.Identity, 0, 0, Screen.Width, Screen.Height, Ink.Plain);
        // The second round changes a picture that has already been shown, so the new pixels must
        // replace those on the card.
        foreach (Rgba upper in new[] { Rgba.Hex("FF0000"), Rgba.Hex("00FF00") })
        {
            // Row 1 is the upper one, as rows of a PixelPicture count from the bottom.
            picture.Draw((_, y) => y == 1 ? upper : Rgba.Black);
            window.Present(list);
            window.WaitUntilReady();
            // The answer comes with the next Present. Only after that is Result read, so it
            // doesn't block the thread that has to draw.
            Task<Rgba?> top = Device.ReadPixel(new Vector2(700, Screen.Height - 1)), bottom = Device.ReadPixel(new Vector2(0, 0));
            window.Present(list);
            Assert.Equal((upper, Rgba.Black), (top.Result, bottom.Result));
        }
    }

    [DisplayFact]
    public void The_colour_under_the_pointer_is_that_of_its_own_row()
    {
        using var window = new DesktopWindow();
        Assert.True(window.Open("Test", 810, 1440), window.Problem);
        // One stripe for each row of the window, so being off by a single row turns the colour
        // around.
        using var stripes = new PixelPicture(2, 1440);
        stripes.Draw((_, y) => y % 2 == 0 ? Rgba.White : Rgba.Black);
        var list = new DrawList();
        list.Add(stripes.Id, Matrix3x2.Identity, 0, 0, Screen.Width, Screen.Height, Ink.Plain);
        window.Present(list);
        window.WaitUntilReady();
        // The first and last rows and some neighbours in between. Row 0 of the window is stripe
        // 1439, which is odd and black; row 1 is stripe 1438 and white. So odd rows must be the
        // bright ones.
        foreach (int row in new[] { 0, 1, 374, 375, 376, 377, 1439 })
        {
            // The row makes the whole way: from SDL's event through Poll into engine coordinates,
            // and from there back to a pixel in ReadPixel.
            Send(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 225, y = row } });
            Task<Rgba?> color = Device.ReadPixel(window.Poll().Pointer);
            window.Present(list);
            Assert.Equal((row, row % 2 == 1), (row, color.Result!.Value.R > .5f));
        }
    }

    [DisplayFact]
    public void The_loop_runs_the_program_by_the_real_clock_until_the_window_is_closed()
    {
        using var window = new DesktopWindow();
        Assert.True(window.Open("Test"), window.Problem);
        var program = new EngineRuntime();
        var watch = Stopwatch.StartNew();
        // A preparedOn of 0 means that the preparation isn't done yet.
        int mainThread = Environment.CurrentManagedThreadId, preparedOn = 0;
        program.OnPhase(FramePhase.Input, () =>
        {
            // Begun from within a frame and not awaited, so the loop runs on while the picture is
            // prepared.
            if (program.Clock.Frame == 1) _ = Prepare();
        });
        program.OnPhase(FramePhase.Draw, () =>
        {
            // A busy machine paints late.
            if (program.Clock.UnscaledNow > (preparedOn != 0 ? .5 : 20)) window.RequestClose();
        });

        // Returns only when the window has been closed.
        new GameLoop(window, program).Run();

        // A busy machine may show fewer frames, never more than 60 a second.
        Assert.InRange(watch.Elapsed.TotalSeconds, .5, 30);
        // Half a second allows at most 33 frames: 30 by the clock and 3 to spare.
        Assert.InRange(program.Clock.Frame, 1, 3 + watch.Elapsed.TotalSeconds * 60);
        Assert.False(EngineRuntime.IsRunning);
        // What follows the await must run on the thread of the loop again, not on one of the pool.
        Assert.Equal(mainThread, preparedOn);

        async Task Prepare()
        {
            await Pictures.Prepare([new TestPicture(50, 50, (new SKRect(0, 0, 50, 50), SKColors.White))]);
            preparedOn = Environment.CurrentManagedThreadId;
        }
    }

    [DisplayFact]
    public void The_cross_closes_the_window()
    {
        using var window = new DesktopWindow();
        Assert.True(window.Open("Close me", 270, 480), window.Problem);
        // Known only once the window is open, so the test is skipped from here and not by its
        // attribute.
        Assert.SkipUnless(SDL3.SDL_GetCurrentVideoDriver() == "x11", "The message is sent as X11 desktops do.");
        var list = new DrawList();
        // The message takes its way through the display server and may arrive some frames later,
        // so polling goes on; 30 frames are the limit.
        for (int frame = 0; frame < 30 && !window.CloseRequested; frame++)
        {
            window.Poll();
            if (frame == 3)
            {
                using var hand = new DesktopHand("Close me");
                hand.Close();
            }
            window.Present(list);
        }
        Assert.True(window.CloseRequested);
    }

    [DisplayFact]
    public void Two_clicks_between_two_frames_are_two()
    {
        using var window = new DesktopWindow();
        Assert.True(window.Open("Test", 540, 960), window.Problem);
        // Takes in what opening the window may have left in the queue, so that the clicks come
        // first in the next poll.
        window.Poll();
        Click(270, 480);
        Click(270, 490);
        // Each poll gives out one click, pressed and released in the same frame and therefore not
        // held. The next click waits for the next poll, at its own place.
        foreach (float y in new[] { 960, 940 }) Assert.Equal((new Vector2(540, y), true, false, true), Told(window.Poll()));
        // With the queue empty the pointer stays where it was and no button is reported.
        Assert.Equal((new Vector2(540, 940), false, false, false), Told(window.Poll()));

        static (Vector2, bool, bool, bool) Told(InputFrame frame) => (frame.Pointer, frame.Pressed, frame.Held, frame.Released);
    }

    [DisplayFact]
    public void Clicks_during_a_slow_picture_are_all_heard_in_their_order_before_the_next_one()
    {
        const int clicks = 20;
        using var window = new DesktopWindow();
        Assert.True(window.Open("Test", 540, 960), window.Problem);
        var program = new EngineRuntime();
        var heard = new List<Vector2>();
        SceneObject page = SceneObject.Ui("page");
        // The page needs something that can be hit by the pointer, so the listener sits beside a
        // canvas and an image.
        page.Add<Canvas>();
        page.Add<Image>();
        page.Add(new ClickListener { Heard = heard });
        Scenes.Active.Add(page);
        int shown = 0;
        new GameLoop(window, program)
        {
            // After the first picture 20 clicks are queued at once, as if it had taken long. After
            // the second the window closes, so what hasn't been heard in between is missing from
            // the list.
            Shown = () =>
            {
                if (++shown == 2) window.RequestClose();
                for (int click = 0; click < clicks && shown == 1; click++) Click(200 + click, 480);
            },
        }.Run();
        // Window positions are doubled: 200 across becomes 400, each click is 2 further on, and
        // 480 from the top is 960 from the bottom.
        Assert.Equal(Enumerable.Range(0, clicks).Select(static click => new Vector2(400 + 2 * click, 960)), heard);
    }

    [Theory]
    [InlineData(3840, 2160)]
    [InlineData(1366, 768)]
    [InlineData(1024, 600)]
    [InlineData(480, 1200)]
    public void A_new_window_is_as_large_as_the_display_allows(int width, int height)
    {
        (int w, int h) = WindowFit.ForDisplay(width, height);
        // The window is upright, 9 to 16, and must take at least 60 percent of the widest that
        // fits: on 3840 by 2160 that is 1215, so at least 729. On 480 by 1200 the width is the
        // limit and the least is 288.
        Assert.InRange(w, Math.Min(width, height * 9 / 16) * .6, width);
        // The shape must hold too; the 2 leaves room for rounding to whole pixels.
        Assert.InRange(h, w * 16 / 9 - 2, height);
    }

    /// <summary>Press and release without a pause, as touchpads, touch screens and remote desktops send them.</summary>
    private static void Click(float x, float y)
    {
        // The button events carry no position here, so the move has to come first.
        Send(new SDL_Event { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = x, y = y } });
        Send(new SDL_Event { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, down = true } });
        Send(new SDL_Event { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = 1 } });
    }

    /// <summary>
    /// SDL copies the event into its queue, so the address of the parameter need only hold during
    /// the call.
    /// </summary>
    private static unsafe void Send(SDL_Event e) => SDL3.SDL_PushEvent(&e);

    /// <summary>Share of the pixels that differ visibly; edges may fall on either side of a pixel.</summary>
    private static double ShareThatDiffers(SKBitmap a, SKBitmap b)
    {
        // Both bitmaps must have the same size, which the caller checks first. A pixel counts once
        // if any of its three colours is off by more than 10 of 255.
        int different = 0;
        for (int y = 0; y < a.Height; y++)
            for (int x = 0; x < a.Width; x++)
            {
                SKColor p = a.GetPixel(x, y), q = b.GetPixel(x, y);
                if (Math.Abs(p.Red - q.Red) > 10 || Math.Abs(p.Green - q.Green) > 10 || Math.Abs(p.Blue - q.Blue) > 10) different++;
            }
        return (double)different / (a.Width * a.Height);
    }
}
