using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Tweens;

namespace HammerHatch.Engine.World;

/// <summary>Leaves a band where its object has been; it fades behind. Clear it when a pooled object jumps.</summary>
public sealed class TrailRenderer : WorldRenderer, ILateUpdate, ITinted
{
    private const int MostPoints = 48;
    private readonly Vector2[] places = new Vector2[MostPoints];
    private readonly float[] ages = new float[MostPoints];
    private readonly Ribbon.Knot[] knots = new Ribbon.Knot[MostPoints + 1];
    private int first, count;

    public LateGroup LateGroup => LateGroup.Followers;

    /// <summary>Whether new points are added; those that are there go on fading.</summary>
    public bool Emitting { get; set; } = true;

    /// <summary>Seconds of scaled time that a point lasts.</summary>
    public float Time { get; set; } = 0.5f;

    /// <summary>The object must have moved this far for another point, in world units.</summary>
    public float MinVertexDistance { get; set; } = 0.1f;

    /// <summary>Multiplies <see cref="WidthCurve"/>; world units.</summary>
    public float Width { get; set; } = 1;

    /// <summary>Width from the object (0) to the end (1); 1 all along without keys.</summary>
    public Curve WidthCurve { get; set; } = new();

    /// <summary>Width at the object; setting it keeps the curve and changes <see cref="Width"/>.</summary>
    public float StartWidth
    {
        get => Width * WidthAt(0);
        set => Width = WidthAt(0) is > 0 and float start ? value / start : value;
    }

    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>Stretched over the whole trail, its left end at the object; plain without one.</summary>
    public Picture? Picture { get; set; }

    public bool Light { get; set; }

    /// <summary>Points that have not faded.</summary>
    public int PointCount => count;

    public void Clear() => count = 0;

    public void LateUpdate()
    {
        float delta = Runtime.Time.Delta;
        for (int i = 0; i < count; i++) ages[Index(i)] += delta;
        while (count > 0 && ages[Index(count - 1)] >= Time) count--;
        if (!Emitting) return;

        Vector3 position = Transform.Position;
        var place = new Vector2(position.X, position.Y);
        if (count > 0 && Vector2.Distance(places[Index(0)], place) < MinVertexDistance) return;
        // The newest point comes first; where there is no room the oldest one goes.
        first = (first + MostPoints - 1) % MostPoints;
        count = Math.Min(count + 1, MostPoints);
        places[first] = place;
        ages[first] = 0;
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Clear();
    }

    protected internal override void Draw(WorldView view)
    {
        if (count == 0 || Color.A <= 0) return;
        int used = 0;
        float pixels = view.Camera.PixelsPerUnit;
        Vector3 position = Transform.Position;
        var here = new Vector2(position.X, position.Y);
        if (Emitting && here != places[Index(0)]) Add(here, 0);
        for (int i = 0; i < count; i++) Add(places[Index(i)], ages[Index(i)] / Time);
        Ribbon.Draw(view, (Picture ?? Drawing.Picture.White).Id, knots.AsSpan(0, used));

        void Add(Vector2 at, float along) => knots[used++] = new Ribbon.Knot(Vector2.Transform(at, view.ToScreen), Width * WidthAt(along) * pixels / 2, along,
            Ink.Of(Color.WithAlpha(Color.A * (1 - along)), default, 0, Light));
    }

    private int Index(int i) => (first + i) % MostPoints;

    private float WidthAt(float along) => WidthCurve.Count == 0 ? 1 : MathF.Max(0, WidthCurve.Evaluate(along));
}
