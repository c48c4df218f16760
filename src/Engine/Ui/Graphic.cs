using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;

namespace HammerHatch.Engine.Ui;

/// <summary>
/// Something visible in a rectangle. Its quads are computed when it changes and repeated until then, so that a page that
/// stands still costs next to nothing.
/// </summary>
public abstract class Graphic : Component, ITinted
{
    private static readonly DrawList Workshop = new();
    private Rgba color = Rgba.White, flash = Rgba.White;
    private float flashAmount;
    private bool light;
    private Quad[] quads = [];
    private int quadCount;
    private Box reach;
    private bool stale = true;
    private int shownPlace;
    private float shownAlpha;
    private Matrix3x2 shownMatrix;
    private (Vector2 Size, Vector2 Pivot) shownShape;

    /// <summary>Multiplies the picture's colours; for texts and plain areas the colour itself.</summary>
    public Rgba Color { get => color; set => Set(ref color, value); }

    /// <summary>Colour towards which the graphic is mixed by <see cref="FlashAmount"/>.</summary>
    public Rgba Flash { get => flash; set => Set(ref flash, value); }

    /// <summary>0 for the picture as it is, 1 for a silhouette in the colour of <see cref="Flash"/>.</summary>
    public float FlashAmount { get => flashAmount; set => Set(ref flashAmount, value); }

    /// <summary>Added as light to what lies behind, instead of covering it.</summary>
    public bool Light { get => light; set => Set(ref light, value); }

    /// <summary>Whether touches end here, also where the graphic is transparent. Off, they go to what lies behind.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>Has the quads computed anew with the next frame.</summary>
    public void Refresh() => stale = true;

    /// <summary>Whether a touch at a point of the world would land on it.</summary>
    public virtual bool Hits(Vector2 world) => Rect.Contains(world);

    /// <summary>Computes the quads.</summary>
    /// <param name="list">Receives them.</param>
    /// <param name="place">Takes pixels of the rectangle, counted from its upper left corner with y down, to the drawing.</param>
    /// <param name="size">Size of the rectangle.</param>
    /// <param name="alpha">Opacity that groups leave it; to be multiplied with the colour's.</param>
    protected abstract void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha);

    protected internal override void OnEnable()
    {
        stale = true;
        UiChanges.Tree++;
    }

    protected internal override void OnDisable() => UiChanges.Tree++;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = true;
    }

    protected Ink InkFor(float alpha) => Ink.Of(color.WithAlpha(color.A * alpha), flash, flashAmount, light);

    /// <summary>Whether something besides place and opacity makes the kept quads useless.</summary>
    protected virtual bool IsStale => stale;

    internal virtual void Show(DrawList list, float alpha)
    {
        int place = Rect.Version;
        if (IsStale || place != shownPlace || alpha != shownAlpha)
        {
            Matrix3x2 matrix = RectToDrawing();
            var shape = (Rect.Size, Rect.Pivot);
            Vector2 way = matrix.Translation - shownMatrix.Translation;
            shownMatrix.Translation = matrix.Translation;
            if (!IsStale && alpha == shownAlpha && shape == shownShape && matrix == shownMatrix) Shift(way);
            else
            {
                stale = false;
                Compute(matrix, alpha);
            }
            (shownPlace, shownAlpha, shownMatrix, shownShape) = (place, alpha, matrix, shape);
        }
        if (quadCount == 0) return;
        Box clip = list.CurrentClip;
        if (reach.Left < clip.Right && reach.Right > clip.Left && reach.Top < clip.Bottom && reach.Bottom > clip.Top)
            list.Add(quads.AsSpan(0, quadCount));
    }

    /// <summary>Adds what it would show if it stood on the screen, opaque and without effects.</summary>
    internal void Sketch(DrawList list) => Fill(list, RectToDrawing(), Rect.Size, 1);

    internal Matrix3x2 RectToDrawing()
    {
        Area rect = Rect.LocalRect;
        return new Matrix3x2(1, 0, 0, -1, rect.X, rect.Top) * Rect.WorldMatrix * UiSystem.WorldToDrawing;
    }

    /// <summary>Lists that scroll and pages that slide in are only moved, not computed anew.</summary>
    private void Shift(Vector2 way)
    {
        foreach (ref Quad quad in quads.AsSpan(0, quadCount))
        {
            quad.A += way;
            quad.B += way;
            quad.C += way;
            quad.D += way;
        }
        reach = new Box(reach.Left + way.X, reach.Top + way.Y, reach.Right + way.X, reach.Bottom + way.Y);
    }

    private void Compute(in Matrix3x2 matrix, float alpha)
    {
        Workshop.Clear();
        Fill(Workshop, matrix, Rect.Size, alpha);
        for (int i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is GraphicEffect { Enabled: true } effect)
                effect.Change(Workshop, Rect.WorldMatrix * UiSystem.WorldToDrawing, alpha);

        quadCount = Workshop.Count;
        if (quadCount > quads.Length) quads = new Quad[quadCount];
        ReadOnlySpan<Quad> made = Workshop.Quads;
        made.CopyTo(quads);
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (ref readonly Quad quad in made)
        {
            low = Vector2.Min(low, Vector2.Min(Vector2.Min(quad.A, quad.B), Vector2.Min(quad.C, quad.D)));
            high = Vector2.Max(high, Vector2.Max(Vector2.Max(quad.A, quad.B), Vector2.Max(quad.C, quad.D)));
        }
        // What is painted may reach a little beyond the frame: outlines, glows.
        Vector2 margin = (high - low) * 0.1f;
        reach = new Box(low.X - margin.X, low.Y - margin.Y, high.X + margin.X, high.Y + margin.Y);
    }
}

/// <summary>Changes or replaces the quads of the graphic on the same object, whenever they are computed.</summary>
public abstract class GraphicEffect : Component
{
    /// <summary>Changes what the graphic shows; clearing the list first replaces it.</summary>
    /// <param name="list">The graphic's quads.</param>
    /// <param name="place">Takes local points of the object (pivot as origin, y up) to the drawing.</param>
    /// <param name="alpha">Opacity that groups leave it.</param>
    public abstract void Change(DrawList list, in Matrix3x2 place, float alpha);

    /// <summary>Has the graphic computed anew with the next frame; call it when the effect changed.</summary>
    public void Refresh() => Object?.Get<Graphic>()?.Refresh();

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable() => Refresh();
}
