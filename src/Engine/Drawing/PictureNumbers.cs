namespace HammerHatch.Engine.Drawing;

/// <summary>
/// Gives pictures the numbers by which quads name them, without keeping them alive. A number holds a place in a table, which passes on
/// when its picture is gone, and how often the place has passed on: so an old quad never shows the new owner.
/// </summary>
internal static class PictureNumbers
{
    private const int PlaceBits = 20, MostPlaces = 1 << PlaceBits, Rounds = 1 << (31 - PlaceBits);

    private static readonly Lock Gate = new();
    private static readonly Stack<int> Free = new();
    private static Place[] places = new Place[1024];

    // The first place is that of the white pixel, which is always there.
    private static int taken = 1;

    /// <summary>How many pictures there are, those included that the next collection will find gone.</summary>
    public static int Count
    {
        get
        {
            lock (Gate)
            {
                int count = 1;
                foreach (ref readonly Place place in places.AsSpan(1, taken - 1))
                    if (place.IsHeld) count++;
                return count;
            }
        }
    }

    public static int PlaceOf(int id) => id & (MostPlaces - 1);

    public static int Give(Picture picture)
    {
        lock (Gate)
        {
            if (Free.Count == 0 && taken == places.Length) MakeRoom();
            if (!Free.TryPop(out int index)) index = taken++;
            ref Place place = ref places[index];
            if (place.Picture == null) place.Picture = new WeakReference<Picture>(picture);
            else
            {
                place.Picture.SetTarget(picture);
                place.Round = (place.Round + 1) % Rounds;
            }
            return index | place.Round << PlaceBits;
        }
    }

    public static Picture? Find(int id)
    {
        if (id == 0) return Picture.White;
        lock (Gate)
        {
            ref readonly Place place = ref places[PlaceOf(id)];
            return place.Round == id >> PlaceBits && place.Picture!.TryGetTarget(out Picture? picture) ? picture : null;
        }
    }

    /// <summary>Takes back the places of pictures that are gone, and adds more where those are few.</summary>
    private static void MakeRoom()
    {
        for (int i = taken - 1; i > 0; i--)
            if (!places[i].IsHeld) Free.Push(i);
        if (Free.Count >= places.Length / 4) return;
        if (places.Length == MostPlaces) throw new InvalidOperationException($"More than {MostPlaces} pictures are held at once.");
        Array.Resize(ref places, places.Length * 2);
    }

    private struct Place
    {
        public WeakReference<Picture>? Picture;
        public int Round;

        public readonly bool IsHeld => Picture!.TryGetTarget(out _);
    }
}
