using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.Animation;

/// <summary>Something that a figure wears, holds or has beside it.</summary>
/// <param name="Drawing">Its drawing.</param>
/// <param name="Socket">The socket that it lies in by its part "weapon"; null for what is worn, which shares the figure's frame.</param>
/// <param name="As">Stands beside as a part of this name, with its pivot at <paramref name="At"/>.</param>
/// <param name="At">Of what stands beside: its place in the figure's drawing. Of what is worn or held: how far it sits from where it is drawn.</param>
public sealed record PuppetPiece(ArtFile Drawing, string? Socket = null, string? As = null, Vector2 At = default);

/// <summary>One part of a figure, ready to move.</summary>
internal sealed class PuppetPart
{
    public required string Id;
    public required string Parent;
    public required Vector2 Pivot, Middle;

    /// <summary>Index of the part that it moves with; -1 for the root and the shadow.</summary>
    public int Up;

    /// <summary>The same leg on the other side, or -1.</summary>
    public int OtherLeg = -1;

    public float Angle, Idle, Strike, Roll;
    public bool Hidden, IsWorn, IsFace, IsEyes;
    public string[] Hides = [];
    public ArtPicture? Art;

    /// <summary>What of the picture's frame is painted.</summary>
    public Box Painted;

    /// <summary>Takes its own drawing's frame to the figure's.</summary>
    public Matrix3x2 Fixed = Matrix3x2.Identity;

    /// <summary>How it hangs: swings a second, damping, share, most degrees; null for a stiff part.</summary>
    public float[]? Loose;
}

/// <summary>
/// The parts of a drawing with all that is worn, parents resolved. Shared by all who look the same; never changes. Part 0 is
/// "root": it stands on the ground point and carries everything but the shadow.
/// </summary>
public sealed class PuppetFigure
{
    private readonly Dictionary<string, int> ids = new(StringComparer.Ordinal);
    private readonly Dictionary<AnimationClip, BoundTrack[]> bound = [];
    private readonly Dictionary<string, int> faces = new(StringComparer.Ordinal);

    internal readonly record struct BoundTrack(int Part, PoseChannel Channel, Track Track, float Lag);

    /// <param name="drawing">The figure itself.</param>
    /// <param name="clips">Knows which parts are loose.</param>
    /// <param name="looksLeft">It is drawn looking to the left.</param>
    /// <param name="pieces">What it wears and holds.</param>
    public PuppetFigure(ArtFile drawing, ClipLibrary clips, bool looksLeft = false, params IEnumerable<PuppetPiece> pieces)
    {
        Drawing = drawing;
        LooksLeft = looksLeft;
        var parts = new List<PuppetPart> { new() { Id = "root", Parent = "", Pivot = default, Middle = default } };
        foreach (ArtPart part in drawing.Parts) parts.Add(Read(part, drawing, Matrix3x2.Identity));
        // A drawing of one piece is one part.
        if (drawing.Parts.Count == 0) parts.Add(new PuppetPart { Id = "body", Parent = "", Pivot = drawing.Pivot, Middle = drawing.Pivot, Art = drawing.Picture() });
        foreach (PuppetPiece piece in pieces) Add(parts, piece);

        HashSet<string> covered = [.. parts.SelectMany(part => part.Hides)];
        foreach (PuppetPart part in parts.Where(part => covered.Contains(part.Id))) part.Art = null;

        Parts = [.. parts];
        for (int i = 0; i < Parts.Length; i++) ids[Parts[i].Id] = i;
        Ground = this["shadow"] is >= 0 and int shadow ? Parts[shadow].Pivot : new Vector2(drawing.Width / 2, drawing.Height);
        Parts[0].Pivot = Ground;
        Parts[0].Up = -1;
        for (int i = 1; i < Parts.Length; i++)
        {
            PuppetPart part = Parts[i];
            part.Up = part.Id == "shadow" ? -1 : Math.Max(0, this[part.Parent]);
            string other = part.Id.Contains("front", StringComparison.Ordinal) ? part.Id.Replace("front", "back", StringComparison.Ordinal) : part.Id.Replace("back", "front", StringComparison.Ordinal);
            part.OtherLeg = other == part.Id ? -1 : this[other];
            part.Loose = clips.LooseOf(part.Id);
            part.IsFace = part.Id.StartsWith("face", StringComparison.Ordinal);
            part.IsEyes = part.Id == "eyes";
        }
        Order = ParentsFirst();
        Head = Array.FindIndex(Parts, part => part.Id.StartsWith("head", StringComparison.Ordinal));
    }

    /// <summary>The drawing without what is worn.</summary>
    public ArtFile Drawing { get; }

    public bool LooksLeft { get; }

    /// <summary>The point that stands at the object's place, in drawing units, y down.</summary>
    public Vector2 Ground { get; }

    internal PuppetPart[] Parts { get; }

    /// <summary>Parts so that each comes after the one that it moves with.</summary>
    internal int[] Order { get; }

    /// <summary>The first part of the head, or -1.</summary>
    internal int Head { get; }

    internal int this[string id] => ids.GetValueOrDefault(id, -1);

    public bool Has(string part) => ids.ContainsKey(part);

    /// <summary>The pictures of all parts, to have them painted before they are shown.</summary>
    public IEnumerable<Picture> Pictures => Parts.Where(part => part.Art != null).Select(part => part.Art!);

    /// <summary>From the ground point to a part's pivot at rest, in drawing units, y up, for a figure that looks right.</summary>
    public Vector2 FromGround(string part)
    {
        if (this[part] is not (>= 0 and int at)) return default;
        Vector2 way = Parts[at].Pivot - Ground;
        return new Vector2(LooksLeft ? -way.X : way.X, -way.Y);
    }

    /// <summary>The tracks of a clip that this figure has parts for.</summary>
    internal BoundTrack[] Bind(AnimationClip clip)
    {
        if (bound.TryGetValue(clip, out BoundTrack[]? known)) return known;
        var list = new List<BoundTrack>();
        int lag = 0;
        // What is said for all parts comes first, so that a part's own track wins.
        foreach ((string id, PoseChannel channel, Track track) in clip.Tracks.OrderBy(track => track.Part != "*"))
        {
            if (id == "*")
            {
                // In a loop each part is a little later than the one before.
                for (int i = 0; i < Parts.Length; i++)
                    if ((channel == PoseChannel.Strike ? Parts[i].Strike : Parts[i].Idle) != 0) list.Add(new BoundTrack(i, channel, track, clip.IsLooping ? 0.13f * lag++ % 1 : 0));
            }
            // Who has no separate eyes narrows the whole face instead of blinking.
            else if (id == "eyes" && this["eyes"] < 0 && this["face"] >= 0) list.Add(new BoundTrack(this["face"], channel, track, -1));
            else if (this[id] >= 0) list.Add(new BoundTrack(this[id], channel, track, 0));
        }
        return bound[clip] = [.. list];
    }

    /// <summary>The face for a mood, or -1 where the usual one stays.</summary>
    internal int FaceFor(string mood)
    {
        if (mood.Length == 0) return -1;
        if (faces.TryGetValue(mood, out int known)) return known;
        int face = this["face_" + mood];
        if (face < 0 && mood == "sad") face = this["face_hurt"];
        return faces[mood] = face;
    }

    private static PuppetPart Read(ArtPart part, ArtFile drawing, in Matrix3x2 place) => new()
    {
        Id = part.Id,
        Parent = part.Parent,
        Pivot = Vector2.Transform(part.Pivot, place),
        Middle = Vector2.Transform(part.Middle, place),
        Angle = part.Angle,
        Idle = part.Idle,
        Strike = part.Strike,
        Roll = part.Roll,
        Hidden = part.Hidden,
        Hides = part.Hides,
        Art = part.IsEmpty ? null : drawing.Picture(part.Id),
        Painted = part.Painted,
        Fixed = place,
    };

    private static void Add(List<PuppetPart> parts, PuppetPiece piece)
    {
        if (piece.As != null)
        {
            foreach (ArtPart? part in piece.Drawing.Parts.Where(part => part.Id is "weapon" or "body").DefaultIfEmpty())
            {
                Vector2 pivot = part?.Pivot ?? piece.Drawing.Pivot;
                Matrix3x2 place = Matrix3x2.CreateTranslation(piece.At - pivot);
                parts.Add(new PuppetPart
                {
                    Id = piece.As, Parent = "", Pivot = piece.At, Middle = piece.At, Fixed = place, Art = piece.Drawing.Picture(part?.Id),
                });
            }
            return;
        }

        if (piece.Socket != null)
        {
            int socket = parts.FindIndex(part => part.Id == piece.Socket);
            if (socket < 0 || piece.Drawing.Part("weapon") is not { } grip) return;
            Matrix3x2 place = Matrix3x2.CreateTranslation(piece.At - grip.Pivot) * Matrix3x2.CreateRotation(parts[socket].Angle * MathF.PI / 180)
                * Matrix3x2.CreateTranslation(parts[socket].Pivot);
            int behind = socket;
            foreach (ArtPart part in piece.Drawing.Parts)
            {
                PuppetPart read = Read(part, piece.Drawing, place);
                if (read.Parent.Length == 0) read.Parent = piece.Socket;
                parts.Insert(++behind, read);
            }
            return;
        }

        Matrix3x2 seat = Matrix3x2.CreateTranslation(piece.At);
        foreach (ArtPart part in piece.Drawing.Parts)
        {
            PuppetPart read = Read(part, piece.Drawing, seat);
            read.IsWorn = true;
            // Worn pieces are drawn right after the part that wears them.
            int wearer = parts.FindIndex(known => known.Id == read.Parent);
            int at = wearer < 0 ? parts.Count : wearer + 1;
            while (wearer >= 0 && at < parts.Count && parts[at].IsWorn) at++;
            parts.Insert(at, read);
        }
    }

    private int[] ParentsFirst()
    {
        var order = new List<int>();
        void Add(int part)
        {
            if (part < 0 || order.Contains(part)) return;
            Add(Parts[part].Up);
            order.Add(part);
        }
        for (int i = 0; i < Parts.Length; i++) Add(i);
        return [.. order];
    }
}
