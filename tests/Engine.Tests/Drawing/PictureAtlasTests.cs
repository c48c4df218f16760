/*
 * Checks how a PictureAtlas gets pictures into textures and how a QuadMesh turns a DrawList into
 * quads that use them, with the textures kept in MemoryTextures. A test puts picture numbers into
 * the shared list, builds the mesh from it and reads the vertices, the entry that Peek returns or
 * the picture's own count of paintings. Build leaves out a picture that has no pixels yet, and
 * Complete brings them in for the next build, while BuildComplete shows new pictures within the
 * same call. xUnit makes a new instance for each test, so list, mesh and atlas start empty.
 */
using HammerHatch.Engine.Desktop.Drawing;
using HammerHatch.Engine.Drawing;
using SkiaSharp;

namespace HammerHatch.Engine.Tests.Drawing;

public sealed class PictureAtlasTests : IDisposable
{
    private readonly MemoryTextures textures = new() { PageSide = 2048 };
    private readonly PictureAtlas atlas;
    private readonly QuadMesh mesh;
    private readonly DrawList list = new();

    public PictureAtlasTests()
    {
        atlas = new PictureAtlas(textures);
        mesh = new QuadMesh(atlas);
    }

    public void Dispose() => atlas.Dispose();

    private static TestPicture Square(float side, bool exact = false) =>
        new(side, side, (new SKRect(side * .25f, side * .25f, side * .75f, side * .75f), SKColors.White)) { ExactScale = exact };

    /// <summary>
    /// Stretches the picture's frame to a square of the given size, so size divided by the
    /// picture's side is the scale asked for: 130 for a side of 100 means 1.3. The list gets only
    /// the number and does not keep the picture alive.
    /// </summary>
    private void Add(Picture picture, float size, float x = 100, float y = 100) =>
        list.Add(picture.Id, Matrix3x2.CreateTranslation(x, y), 0, 0, size, size, Ink.Plain);

    /// <summary>
    /// Complete comes last, so that a picture first asked for in this frame has its texture when
    /// the method returns.
    /// </summary>
    private void Frame(Picture picture, float size)
    {
        list.Clear();
        Add(picture, size);
        atlas.BeginFrame();
        mesh.Build(list, 1);
        atlas.EndFrame();
        atlas.Complete();
    }

    [Fact]
    public void Quads_are_trimmed_to_what_is_painted()
    {
        // The white square covers 25 to 75 of the frame, which the shift of 100 moves to 125 to
        // 175.
        TestPicture picture = Square(100);
        Add(picture, 100);

        mesh.BuildComplete(list, 1);

        // Half a pixel more than the painted part, for its smooth edge.
        Assert.Equal([new(124.5f, 124.5f), new(175.5f, 124.5f), new(175.5f, 175.5f), new(124.5f, 175.5f)], mesh.Vertices.ToArray().Select(v => v.Position));
    }

    [Fact]
    public void A_picture_is_made_anew_when_it_grows_or_rests_larger_but_not_for_each_step()
    {
        TestPicture picture = Square(100);
        Frame(picture, 100);
        Assert.Equal(1, picture.TimesPainted);

        // Up to 1.29 times the first size, the old pixels are stretched.
        for (int size = 100; size < 130; size++) Frame(picture, size);
        Assert.Equal(1, picture.TimesPainted);

        // Resting at 1.3 brings one new painting in twenty frames, not one for each frame.
        for (int i = 0; i < 20; i++) Frame(picture, 130);
        Assert.Equal(2, picture.TimesPainted);

        // A picture shown smaller keeps the larger pixels it has.
        for (int i = 0; i < 20; i++) Frame(picture, 40);
        Assert.Equal(2, picture.TimesPainted);
    }

    [Fact]
    public void What_pops_up_from_nothing_is_made_a_few_times_only_and_ends_sharp()
    {
        TestPicture picture = Square(128);
        // The first size is 0 and each step adds 12.8, until 256 / 128 asks for a scale of 2.
        for (int step = 0; step <= 20; step++) Frame(picture, 256 * step / 20f);
        for (int i = 0; i < 10; i++) Frame(picture, 256);

        Assert.InRange(picture.TimesPainted, 1, 6);
        // Pixels may be made up to 1.3 times larger than needed, but not visibly smaller than 2.
        Assert.InRange(atlas.Peek(picture.Id).Scale, 1.99f, 2.01f * 1.3f);
    }

    [Fact]
    public void Letters_get_exactly_their_size_and_whole_pixels()
    {
        TestPicture letter = Square(40, exact: true);
        // A side of 40 drawn at 30 asks for 30 / 40 = .75, which has to be met exactly, without a
        // reserve for growth.
        list.Add(letter.Id, Matrix3x2.CreateTranslation(100.4f, 100.6f), 0, 0, 30, 30, Ink.Plain);

        mesh.BuildComplete(list, 1);

        Assert.Equal(.75f, atlas.Peek(letter.Id).Scale, 1e-4);
        float x = mesh.Vertices[0].Position.X, y = mesh.Vertices[0].Position.Y;
        // The shift has the fractions .4 and .6, yet both corners end on .5: the place is rounded
        // too, not the size alone.
        Assert.Equal(.5f, x - MathF.Floor(x), 1e-3);
        Assert.Equal(.5f, y - MathF.Floor(y), 1e-3);
    }

    [Fact]
    public void A_full_atlas_throws_out_what_was_not_shown_for_longest()
    {
        TestPicture kept = Square(20), first = Square(1000);
        Frame(first, 1000);
        Assert.NotEqual(0, atlas.Peek(first.Id).Texture);

        // Each fills more than a fourteenth of a page, and there are eight pages.
        for (int i = 0; i < 170; i++)
        {
            // The painted part is 500 by 500 pixels, so 170 of these need about ten pages of 2048
            // by 2048 and force others out.
            TestPicture next = Square(1000);
            list.Clear();
            // Small and old, but asked for in each round, so it is not the one unseen for longest.
            Add(kept, 20);
            Add(next, 1000);
            atlas.BeginFrame();
            mesh.Build(list, 1);
            atlas.EndFrame();
            atlas.Complete();
            Assert.NotEqual(0, atlas.Peek(next.Id).Texture);
        }
        Assert.NotEqual(0, atlas.Peek(kept.Id).Texture);
        Assert.Equal(0, atlas.Peek(first.Id).Texture);

        // Being thrown out is not final: the next frame that asks for the picture has it painted
        // again.
        Frame(first, 1000);
        Assert.NotEqual(0, atlas.Peek(first.Id).Texture);
    }

    [Fact]
    public void In_main_memory_pictures_go_only_for_others_and_the_oldest_first()
    {
        var memory = new MemoryTextures();
        using var loose = new PictureAtlas(memory);
        var shown = new QuadMesh(loose);
        TestPicture[] pictures = [.. Enumerable.Range(0, 40).Select(_ => new TestPicture(1000, 1000, (new SKRect(0, 0, 1000, 1000), SKColors.White)))];
        foreach (TestPicture picture in pictures)
        {
            list.Clear();
            // Made first but shown in each round, so that age since the last showing decides and
            // not age since the making.
            Add(pictures[0], 1000);
            Add(picture, 1000);
            for (int frame = 0; frame < 4; frame++) shown.BuildComplete(list, 1);
        }

        // Twenty-five of them fill the room.
        bool[] kept = [.. pictures.Select(picture => loose.Peek(picture.Id).Texture != 0)];
        Assert.True(kept[0]);
        Assert.InRange(kept.Count(isKept => isKept), 2, 25);
        Assert.True(kept[^1]);
        // Last shown in the second round, which is longer ago than for the other pictures.
        Assert.False(kept[1]);
    }

    [Fact]
    public void Prepared_pictures_are_there_when_the_task_ends()
    {
        TestPicture[] pictures = [.. Enumerable.Range(0, 50).Select(_ => Square(30))];

        Task ready = atlas.Prepare(pictures, 2);
        // Prepare only starts the work, and its task stays open until Complete has put the
        // pictures into the atlas.
        Assert.False(ready.IsCompleted);
        atlas.Complete();

        Assert.True(ready.IsCompletedSuccessfully);
        Assert.All(pictures, p => Assert.Equal(2, atlas.Peek(p.Id).Scale));
        // With nothing left to make at this scale, the task has already ended when it is returned.
        Assert.True(atlas.Prepare(pictures, 2).IsCompleted);
    }

    [Fact]
    public void A_frame_can_wait_for_what_it_lacks()
    {
        for (int i = 0; i < 30; i++) Add(Square(30), 30, i * 30);
        mesh.Build(list, 1);
        atlas.EndFrame();
        Assert.Equal((30, 0), (atlas.Holes, mesh.QuadCount));
        // With 0 nothing is filled, and the thirty holes remain for the next call.
        Assert.False(atlas.FillHoles(0));

        Assert.True(atlas.FillHoles(10));
        // The mesh still has the empty result of the first build, so it must be built again to get
        // the thirty quads.
        mesh.Build(list, 1);
        Assert.Equal((0, 30), (atlas.Holes, mesh.QuadCount));
        Assert.False(atlas.FillHoles(10));
    }

    [Fact]
    public void A_picture_that_cannot_be_painted_is_reported_once_and_the_others_appear()
    {
        var faults = new List<Exception>();
        atlas.Fault = faults.Add;
        var strange = new StrangePicture();
        TestPicture good = Square(30);
        // Five builds ask for the strange picture again and again, but its fault must be
        // remembered and not reported each time.
        for (int i = 0; i < 5; i++)
        {
            list.Clear();
            Add(strange, 30);
            Add(good, 30);
            mesh.BuildComplete(list, 1);
        }

        Assert.Single(faults);
        Assert.Equal(1, mesh.QuadCount);
    }

    [Fact]
    public void Painted_pixels_end_with_their_upload_and_also_where_it_fails()
    {
        Raster good = Rasterizer.Make(Square(30), 1), bad = Rasterizer.Make(Square(30), 1);
        Assert.Equal(good.Width * good.Height, good.Pixels!.Length);
        atlas.Take(good);
        // Create throws in this store, so Take fails before a texture exists, and it must still
        // free the pixels it was given.
        using (var full = new PictureAtlas(new FullCard())) Assert.Throws<InvalidOperationException>(() => full.Take(bad));
        Assert.Equal((0, 0), (good.Pixels.Length, bad.Pixels!.Length));

        // A second end frees nothing again, and a late reader finds nothing.
        good.Pixels.Dispose();
        Assert.True(good.Pixels.Span.IsEmpty);
    }

    [Fact]
    public void A_page_hides_the_world_and_plain_rectangles_share_its_texture()
    {
        TestPicture world = Square(30), button = Square(40);
        Add(world, 30);
        // Number 0 is a plain rectangle without a picture. This one covers the whole screen, so
        // what was added before it cannot be seen.
        list.Add(0, Matrix3x2.Identity, 0, 0, Screen.Width, Screen.Height, Ink.Plain);
        for (int i = 0; i < 10; i++)
        {
            Add(button, 40, i * 50);
            list.Add(0, Matrix3x2.Identity, i * 50, 300, i * 50 + 10, 310, Ink.Plain);
        }

        mesh.BuildComplete(list, 1);

        // The cover, ten buttons and ten rectangles make 21; the hidden world gets no quad and is
        // not even painted.
        Assert.Equal(21, mesh.QuadCount);
        Assert.Equal(1, mesh.Runs.Length);
        Assert.Equal(0, world.TimesPainted);
    }

    /// <summary>The place in the tables is needed again; the number that said so may still stand in a quad that is being drawn.</summary>
    [Fact]
    public void A_picture_that_nobody_holds_goes_and_its_quads_never_show_the_next_owner_of_its_place()
    {
        int old = Draw();
        Picture?[] others = new Picture[100_000];
        int next = -1;
        for (int i = 0; next < 0; i++)
        {
            // Only a collected picture gives its place back, so each round collects first and then
            // makes 5000 pictures to claim free places. The array keeps them alive and has room
            // for twenty rounds, after which the index runs out and the test fails.
            GC.Collect();
            for (int k = 0; k < 5000; k++) others[i * 5000 + k] = new Plain();
            next = Array.FindIndex(others, other => other != null && Picture.PlaceOf(other.Id) == Picture.PlaceOf(old));
        }

        Assert.Null(Picture.ById(old));
        Assert.Same(others[next], Picture.ById(others[next]!.Id));
        // The list still has the old number from Draw. It gets its quad from the pixels in the
        // atlas, as the new owner of the place has not been drawn yet.
        mesh.BuildComplete(list, 1);
        Assert.Equal(1, mesh.QuadCount);
        list.Clear();
        Add(others[next]!, 30);
        // Once the new owner is drawn, the old number gets no quad, so the count stays at 1 and
        // not 2.
        list.Add(old, Matrix3x2.Identity, 0, 0, 30, 30, Ink.Plain);
        mesh.BuildComplete(list, 1);
        Assert.Equal(1, mesh.QuadCount);

        // A method of its own, so that no local variable of the test keeps the picture from being
        // collected.
        int Draw()
        {
            var picture = new Plain();
            Frame(picture, 30);
            return picture.Id;
        }
    }

    /// <summary>
    /// Used where a picture must be collectable, since each TestPicture is held in a static bag.
    /// </summary>
    private sealed class Plain() : Picture(10, 10), IPaintable
    {
        public SKRect Bounds => new(0, 0, 10, 10);

        public void Paint(SKCanvas canvas) => canvas.Clear(SKColors.White);
    }

    private sealed class FullCard : ITextureStore
    {
        public int LargestSide => 4096;

        public int PageSide => 2048;

        public int Create(int width, int height) => throw new InvalidOperationException();

        public void Write(int texture, int x, int y, int width, int height, ReadOnlySpan<uint> pixels) { }

        public void Delete(int texture) { }
    }

    /// <summary>
    /// Does not implement IPaintable, so there is nothing to paint it with.
    /// </summary>
    private sealed class StrangePicture() : Picture(10, 10);
}
