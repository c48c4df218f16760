/*
 * Packs rectangles into a texture by height: TryTake picks the lowest shelf that is high enough
 * and has a free span, and Open starts a new one in a gap between shelves when none suits. Shelves
 * stay sorted by Y and gaps are worked out from them, so removing an empty shelf is enough to free
 * its height. GiveBack needs the x, y and width of an earlier TryTake, as shelves record only what
 * is free.
 */
namespace HammerHatch.Engine.Desktop.Drawing;

/// <summary>
/// Hands out rectangles of one texture and takes them back. Rectangles of like height stand side by side on shelves; a shelf
/// that has become empty gives its height back.
/// </summary>
internal sealed class ShelfPacker(int width, int height)
{
    private readonly List<Shelf> shelves = []; // from top to bottom

    public bool TryTake(int w, int h, out int x, out int y)
    {
        // For h = 20 a shelf up to 20 + 5 + 4 = 29 high is good enough; with one of 32, Open is
        // tried first.
        Shelf? best = null;
        foreach (Shelf shelf in shelves)
            if (shelf.Height >= h && (best == null || shelf.Height < best.Height) && shelf.HasRoom(w)) best = shelf;

        // A much too high shelf is only taken where no new one fits.
        if (best == null || best.Height > h + h / 4 + 4) best = Open(w, h) ?? best;
        x = best?.Take(w) ?? 0;
        y = best?.Y ?? 0;
        return best != null;
    }

    public void GiveBack(int x, int y, int w)
    {
        Shelf shelf = shelves.Find(s => s.Y == y)!;
        shelf.GiveBack(x, w);
        if (shelf.IsEmpty(width)) shelves.Remove(shelf);
    }

    private Shelf? Open(int w, int h)
    {
        // Rounding up lets similar heights share a shelf: 21 becomes 24 and 33 becomes 40. The cap
        // still admits a rectangle nearly as high as the texture.
        int step = h < 32 ? 4 : 8, needed = Math.Min((h + step - 1) / step * step, height);
        if (w > width || h > height) return null;
        int top = 0;
        for (int i = 0; i <= shelves.Count; i++)
        {
            int bottom = i < shelves.Count ? shelves[i].Y : height;
            if (bottom - top >= needed)
            {
                var shelf = new Shelf(top, needed, width);
                // Inserting at the gap's index keeps the list sorted by Y, on which the walk over
                // gaps relies.
                shelves.Insert(i, shelf);
                return shelf;
            }
            if (i < shelves.Count) top = bottom + shelves[i].Height;
        }
        return null;
    }

    private sealed class Shelf(int y, int height, int width)
    {
        private readonly List<(int X, int Width)> free = [(0, width)]; // from left to right, never touching

        public int Y => y;

        public int Height => height;

        public bool IsEmpty(int whole) => free.Count == 1 && free[0].Width == whole;

        public bool HasRoom(int w)
        {
            foreach ((_, int room) in free)
                if (room >= w) return true;
            return false;
        }

        public int Take(int w)
        {
            // Needs HasRoom(w) to be true, else the index is -1 and the next line throws.
            int i = free.FindIndex(f => f.Width >= w);
            (int x, int room) = free[i];
            if (room == w) free.RemoveAt(i);
            else free[i] = (x + w, room - w);
            return x;
        }

        public void GiveBack(int x, int w)
        {
            int i = free.FindIndex(f => f.X > x);
            if (i < 0) i = free.Count;
            free.Insert(i, (x, w));
            // Joins the right neighbour first, so that the left one then takes in both: with
            // (0,10) and (30,70) free, giving back (10,20) makes (10,90), then (0,100). IsEmpty
            // relies on this joining.
            if (i + 1 < free.Count && x + w == free[i + 1].X)
            {
                free[i] = (x, w + free[i + 1].Width);
                free.RemoveAt(i + 1);
            }
            if (i > 0 && free[i - 1].X + free[i - 1].Width == x)
            {
                free[i - 1] = (free[i - 1].X, free[i - 1].Width + free[i].Width);
                free.RemoveAt(i);
            }
        }
    }
}
