using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>One camera's picture while it is made: where the world lies on it, and the list that takes the quads.</summary>
public sealed class WorldView
{
    private float width, height;

    internal WorldView() { }

    public Camera Camera { get; private set; } = null!;

    public DrawList List { get; private set; } = null!;

    /// <summary>Takes points of the world to pixels, y down.</summary>
    public Matrix3x2 ToScreen { get; private set; }

    internal void Begin(Camera camera, DrawList list)
    {
        Camera = camera;
        List = list;
        ToScreen = camera.ToPicture;
        (width, height) = (list.Bounds.Right, list.Bounds.Bottom);
    }

    /// <summary>Where an object's drawing units (y down) lie on the picture.</summary>
    /// <param name="world">The object's place in the world.</param>
    /// <param name="unit">World units that a drawing unit takes; negative values mirror.</param>
    /// <param name="unitY">The same along the other axis.</param>
    public Matrix3x2 Place(in Matrix3x2 world, float unit, float unitY) => new Matrix3x2(unit, 0, 0, -unitY, 0, 0) * world * ToScreen;

    /// <summary>Whether anything of a placed rectangle can be on the picture.</summary>
    public bool Sees(in Matrix3x2 place, in Box box)
    {
        float x = (box.Left + box.Right) / 2, y = (box.Top + box.Bottom) / 2, w = box.Width / 2, h = box.Height / 2;
        Vector2 middle = Vector2.Transform(new Vector2(x, y), place);
        float reachX = MathF.Abs(place.M11) * w + MathF.Abs(place.M21) * h, reachY = MathF.Abs(place.M12) * w + MathF.Abs(place.M22) * h;
        return middle.X + reachX > 0 && middle.X - reachX < width && middle.Y + reachY > 0 && middle.Y - reachY < height;
    }

    /// <summary>Adds a picture whose frame (y down) is placed by a matrix; what lies outside the view is left out.</summary>
    public void Add(int picture, in Matrix3x2 place, float left, float top, float right, float bottom, in Ink ink,
        float u0 = 0, float v0 = 0, float u1 = 1, float v1 = 1)
    {
        if (Sees(place, new Box(left, top, right, bottom))) List.Add(picture, place, left, top, right, bottom, ink, u0, v0, u1, v1);
    }

    /// <summary>Adds a quad by its corners on the picture; what lies outside the view is left out.</summary>
    public void Add(int picture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, in Ink ink, float u0 = 0, float v0 = 0, float u1 = 1, float v1 = 1)
    {
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        if (!(high.X > 0 && high.Y > 0 && low.X < width && low.Y < height)) return;
        ref Quad quad = ref List.Add(picture, ink);
        quad.A = a;
        quad.B = b;
        quad.C = c;
        quad.D = d;
        quad.U0 = u0;
        quad.V0 = v0;
        quad.U1 = u1;
        quad.V1 = v1;
    }
}
