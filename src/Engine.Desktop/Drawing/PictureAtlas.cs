using System.Diagnostics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>Where a picture lies in the textures, and for which share of its frame.</summary>
internal struct Region
{
    /// <summary>0 while there is nothing to draw.</summary>
    public int Texture;

    /// <summary>The painted area as shares of the frame; a glow reaches beyond it.</summary>
    public Box Frame;

    /// <summary>The same area in the texture, 0 to 1.</summary>
    public Box Uv;

    /// <summary>One divided by the frame's size in drawing units.</summary>
    public float UnitX, UnitY;

    /// <summary>Pixels per drawing unit.</summary>
    public float Scale;

    public bool Opaque, Exact;
}

/// <summary>
/// Keeps the pictures that are shown in as few textures as possible, each in the size at which it is shown. What is missing
/// is painted on workers and appears a frame or two later; until then its older size is shown. Main thread only.
/// </summary>
/// <remarks>
/// A frame: <see cref="BeginFrame"/>, then <see cref="Use"/> for each quad, then <see cref="EndFrame"/>.
/// </remarks>
internal sealed class PictureAtlas : IDisposable
{
    /// <summary>Shown larger than it was made by this factor, a picture is made anew at once.</summary>
    private const float MostStretch = 1.3f;

    /// <summary>Frames for which a size has to rest before a picture is made to fit exactly.</summary>
    private const byte FramesAtRest = 6;

    /// <summary>A picture is never made smaller than this, in pixels of its longer side: what pops up starts at no size.</summary>
    private const float SmallestSide = 48;

    private const int MostPages = 8;

    /// <summary>Texels that pictures with textures of their own may take in main memory, before those go that were not shown for longest.</summary>
    private const long MostTexels = 24 << 20;

    /// <summary>Drawings that are kept as they were read: what appears by growing is painted a few times.</summary>
    private const int KeptSources = 256;

    private const float UploadSeconds = 0.003f;

    private readonly ITextureStore textures;
    private readonly Rasterizer rasterizer = new();
    private readonly List<Page> pages = [];
    private readonly List<(Preparation Group, int Picture)> prepared = [];
    private Entry[] entries = new Entry[1024];
    private Entry gone = new() { Picture = -1 };
    private int[] shown = new int[1024];
    private readonly int[] paintedLately = new int[KeptSources];
    private int oldestPainted;
    private int shownCount;
    private int frame = 1;
    private int pending;
    private long ownTexels;

    public PictureAtlas(ITextureStore textures)
    {
        this.textures = textures;
        PixelPicture.Changed += Renew;
    }

    /// <summary>Told about pictures that cannot be painted; they stay invisible.</summary>
    public Action<Exception>? Fault { get; set; }

    /// <summary>Whether all that was shown last, and all that is being prepared, is there.</summary>
    public bool IsComplete => pending == 0;

    /// <summary>Pictures that the last frame should have shown and of which there was nothing yet.</summary>
    public int Holes { get; private set; }

    /// <summary>The page for plain rectangles where the texture in use has no white texel.</summary>
    public int FirstPage => pages.Count > 0 ? pages[0].Texture : AddPage().Texture;

    /// <summary>The middle of a texture's white texel, from 0 to 1; 0 where it has none.</summary>
    public float WhiteTexel(int texture)
    {
        foreach (Page page in pages)
            if (page.Texture == texture) return 1f / page.Side;
        return 0;
    }

    /// <summary>Brings what the workers have finished into the textures, within a small share of the frame's time.</summary>
    public void BeginFrame() => Upload(UploadSeconds);

    /// <summary>Says that a picture is shown, with how many pixels per drawing unit, and returns what there is of it.</summary>
    /// <param name="scale">0 if this quad does not tell.</param>
    public ref readonly Region Use(int picture, float scale)
    {
        ref Entry entry = ref Find(picture);
        if (entry.Picture != picture) return ref entry.Region;
        if (entry.Shown != frame)
        {
            entry.Shown = frame;
            entry.Wanted = scale;
            if (shownCount == shown.Length) Array.Resize(ref shown, shownCount * 2);
            shown[shownCount++] = Picture.PlaceOf(picture);
        }
        else if (scale > entry.Wanted) entry.Wanted = scale;
        return ref entry.Region;
    }

    /// <summary>What there is of a picture, without asking for it.</summary>
    public ref readonly Region Peek(int picture) => ref Find(picture).Region;

    /// <summary>Asks for what was missing or too coarse in this frame.</summary>
    /// <param name="still">The frame is a single picture: everything counts as resting at its size.</param>
    public void EndFrame(bool still = false)
    {
        Holes = 0;
        foreach (int place in shown.AsSpan(0, shownCount))
        {
            ref Entry entry = ref entries[place];
            if (entry.Made == 0 && !entry.Broken) Holes++;
            float wanted = entry.Wanted;
            bool rests = still || MathF.Abs(wanted - entry.WantedBefore) <= wanted * .002f;
            entry.AtRest = still ? FramesAtRest : rests ? (byte)Math.Min(entry.AtRest + 1, FramesAtRest) : (byte)0;
            entry.WantedBefore = wanted;
            if (entry.Pending || entry.Broken) continue;
            if (entry.Made == 0) Ask(ref entry, wanted);
            else if (entry.Stale) Ask(ref entry, MathF.Max(wanted, entry.Made));
            else if (entry.Made >= entry.Limit) continue;
            else if (wanted > entry.Made * MostStretch) Ask(ref entry, rests ? wanted : wanted * MostStretch);
            else if (entry.AtRest == FramesAtRest && (wanted > entry.Made * 1.01f || entry.Region.Exact && wanted > 0 && wanted < entry.Made * .99f))
                Ask(ref entry, wanted, true);
        }
        shownCount = 0;
        frame++;
    }

    /// <summary>Gives the painters a moment for what the last frame lacked.</summary>
    /// <returns>Whether it is worth drawing the frame again.</returns>
    public bool FillHoles(float seconds)
    {
        bool better = false;
        long start = Stopwatch.GetTimestamp();
        for (float left = seconds; Holes > 0 && left > 0; left = seconds - (float)Stopwatch.GetElapsedTime(start).TotalSeconds)
        {
            if (rasterizer.Done.IsEmpty) rasterizer.WaitForNext((int)MathF.Ceiling(left * 1000));
            better |= Upload(left);
        }
        return better;
    }

    /// <summary>Makes pictures before they are shown. The task ends, on the main thread, when all are there.</summary>
    /// <param name="scale">Pixels per drawing unit.</param>
    public Task Prepare(IEnumerable<Picture> pictures, float scale)
    {
        var group = new Preparation();
        foreach (Picture picture in pictures)
        {
            ref Entry entry = ref Find(picture.Id);
            if (picture.Id == 0 || entry.Broken || !entry.Pending && entry.Made * MostStretch >= Math.Min(scale, entry.Limit)) continue;
            if (!entry.Pending) Ask(ref entry, scale);
            group.Missing++;
            prepared.Add((group, picture.Id));
        }
        if (group.Missing == 0) return Task.CompletedTask;
        return group.Done.Task;
    }

    /// <summary>Brings a painted picture into the textures. Its pixels must not be used afterwards.</summary>
    public void Take(Raster raster)
    {
        using (raster.Pixels) Accept(raster, ref Find(raster.Picture.Id));
    }

    /// <summary>Blocks until everything that was asked for is there.</summary>
    public void Complete()
    {
        while (pending > 0)
        {
            if (rasterizer.Done.IsEmpty) rasterizer.WaitForNext(100);
            Upload(float.PositiveInfinity);
        }
    }

    public void Dispose()
    {
        PixelPicture.Changed -= Renew;
        foreach (ref Entry entry in entries.AsSpan())
            if (entry.Region.Texture != 0 && entry.Page == null) textures.Delete(entry.Region.Texture);
        foreach (Page page in pages) textures.Delete(page.Texture);
        pages.Clear();
        entries = [];
    }

    /// <summary>What is known of a picture; an entry that shows nothing for one that is gone.</summary>
    private ref Entry Find(int picture)
    {
        int place = Picture.PlaceOf(picture);
        if (place >= entries.Length) Array.Resize(ref entries, Math.Max(place + 1, entries.Length * 2));
        ref Entry entry = ref entries[place];
        if (entry.Picture == picture && entry.Limit > 0) return ref entry;
        if (Picture.ById(picture) is not { } known) return ref gone;

        // Whose place it was is gone.
        Release(ref entry);
        entry = new Entry { Picture = picture };
        entry.Region.UnitX = 1 / known.Width;
        entry.Region.UnitY = 1 / known.Height;
        entry.Region.Exact = known is IPaintable { ExactScale: true };
        // Some room is left for a glow around the frame.
        entry.Limit = textures.LargestSide * .75f / MathF.Max(known.Width, known.Height);
        return ref entry;
    }

    /// <summary>What is shown of a picture is no longer what it looks like.</summary>
    private void Renew(int picture) => Find(picture).Stale = true;

    private void Ask(ref Entry entry, float scale, bool exactly = false)
    {
        // Nobody holds it any longer: this was the last frame that shows it.
        if (Picture.ById(entry.Picture) is not { } picture) return;
        entry.Stale = false;
        if (scale <= 0) scale = 1;
        float smallest = SmallestSide * MathF.Min(entry.Region.UnitX, entry.Region.UnitY);
        if (!exactly && !entry.Region.Exact) scale = MathF.Max(scale, smallest);
        entry.Pending = true;
        pending++;
        rasterizer.Ask(picture, MathF.Min(scale, entry.Limit), entry.Source);
    }

    /// <returns>Whether there was anything.</returns>
    private bool Upload(float seconds)
    {
        bool any = false;
        long start = Stopwatch.GetTimestamp();
        while (rasterizer.Done.TryDequeue(out Raster? raster))
        {
            any = true;
            pending--;
            Take(raster);
            for (int i = prepared.Count - 1; i >= 0; i--)
            {
                if (prepared[i].Picture != raster.Picture.Id) continue;
                if (--prepared[i].Group.Missing == 0) prepared[i].Group.Done.SetResult();
                prepared.RemoveAt(i);
            }
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds) break;
        }
        return any;
    }

    private void Accept(Raster raster, ref Entry entry)
    {
        if (entry.Made == 0 && entry.Shown == frame - 1 && Holes > 0) Holes--;
        entry.Pending = false;
        if (entry.Source == null && raster.Source is { } source and not Picture) KeepForNow(source, ref entry);
        entry.Made = raster.Scale;
        if (raster.Fault != null)
        {
            entry.Broken = true;
            Fault?.Invoke(raster.Fault);
            return;
        }

        Release(ref entry);
        if (raster.Pixels == null) return;
        entry.Shown = Math.Max(entry.Shown, frame - 1);
        int x = 0, y = 0;
        // What would fill much of a page gets a texture of its own.
        Page? page = raster.Width * raster.Height > textures.PageSide * textures.PageSide / 12 ? null : Place(raster.Width, raster.Height, out x, out y);
        if (page == null) MakeRoom(raster.Width * raster.Height);
        int texture = page?.Texture ?? textures.Create(raster.Width, raster.Height);
        textures.Write(texture, x, y, raster.Width, raster.Height, raster.Pixels.Span);

        float width = page?.Side ?? raster.Width, height = page?.Side ?? raster.Height;
        Box t = raster.Texels;
        entry.Page = page;
        (entry.X, entry.Y, entry.Width, entry.Height) = (x, y, raster.Width, raster.Height);
        entry.Region.Texture = texture;
        entry.Region.Frame = raster.Frame;
        entry.Region.Uv = new Box((x + t.Left) / width, (y + t.Top) / height, (x + t.Right) / width, (y + t.Bottom) / height);
        entry.Region.Scale = raster.Scale;
        entry.Region.Opaque = raster.Opaque;
    }

    /// <summary>Keeps a drawing as it was read until enough others were painted.</summary>
    private void KeepForNow(IPaintable source, ref Entry entry)
    {
        entries[paintedLately[oldestPainted]].Source = null;
        paintedLately[oldestPainted] = Picture.PlaceOf(entry.Picture);
        oldestPainted = (oldestPainted + 1) % KeptSources;
        entry.Source = source;
    }

    /// <summary>Finds room on a page; null if even throwing out all that is not shown now gives none.</summary>
    private Page? Place(int width, int height, out int x, out int y)
    {
        if (TryPages(width, height, out x, out y) is { } page) return page;
        foreach (int unused in (ReadOnlySpan<int>)[3600, 600, 60, 2])
        {
            Forget(unused);
            if (TryPages(width, height, out x, out y) is { } cleared) return cleared;
            if (unused == 600 && pages.Count < MostPages && AddPage().Packer.TryTake(width, height, out x, out y)) return pages[^1];
        }
        return null;
    }

    private Page? TryPages(int width, int height, out int x, out int y)
    {
        if (pages.Count == 0) AddPage();
        foreach (Page page in pages)
            if (page.Packer.TryTake(width, height, out x, out y)) return page;
        x = y = 0;
        return null;
    }

    /// <summary>Lets textures of single pictures go for another one: on a card after half a minute, in main memory as late as possible.</summary>
    private void MakeRoom(int texels)
    {
        ownTexels += texels;
        if (textures.PageSide > 0) Forget(1800, ownTextures: true);
        else
            foreach (int unused in (ReadOnlySpan<int>)[36000, 7200, 1800, 300, 60, 2])
            {
                if (ownTexels <= MostTexels) return;
                Forget(unused, ownTextures: true);
            }
    }

    /// <summary>Throws out what has not been shown for a number of frames.</summary>
    private void Forget(int frames, bool ownTextures = false)
    {
        foreach (ref Entry entry in entries.AsSpan())
            if (entry.Region.Texture != 0 && !entry.Pending && frame - entry.Shown > frames && ownTextures == (entry.Page == null))
            {
                Release(ref entry);
                entry.Made = 0;
            }
    }

    private void Release(ref Entry entry)
    {
        if (entry.Region.Texture == 0) return;
        if (entry.Page == null)
        {
            textures.Delete(entry.Region.Texture);
            ownTexels -= entry.Width * entry.Height;
        }
        else entry.Page.Packer.GiveBack(entry.X, entry.Y, entry.Width);
        entry.Region.Texture = 0;
    }

    private Page AddPage()
    {
        int side = Math.Max(textures.PageSide, 2);
        var page = new Page(textures.Create(side, side), side, new ShelfPacker(side, side));
        page.Packer.TryTake(2, 2, out int x, out int y);
        textures.Write(page.Texture, x, y, 2, 2, [~0u, ~0u, ~0u, ~0u]);
        pages.Add(page);
        return page;
    }

    private sealed record Page(int Texture, int Side, ShelfPacker Packer);

    private sealed class Preparation
    {
        public readonly TaskCompletionSource Done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        public int Missing;
    }

    private struct Entry
    {
        public Region Region;

        /// <summary>Number of the picture that it is about.</summary>
        public int Picture;

        /// <summary>Who paints it, for some time after he has.</summary>
        public IPaintable? Source;

        /// <summary>Null where it has a texture of its own.</summary>
        public Page? Page;

        public int X, Y, Width, Height;

        /// <summary>The last frame that showed it.</summary>
        public int Shown;

        /// <summary>Pixels per drawing unit: the largest in this frame, in the one before, as made, and at most; 0 for not made, not known.</summary>
        public float Wanted, WantedBefore, Made, Limit;

        public byte AtRest;
        public bool Pending, Broken, Stale;
    }
}
