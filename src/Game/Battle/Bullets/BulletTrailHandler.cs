using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Draws a tail behind a projectile while it flies.</summary>
public sealed class BulletTrailHandler : Component
{
    /// <summary>Multiplies the picture of the tail, or is its colour where there is none.</summary>
    public Rgba color = Rgba.White;

    /// <summary>Stretched over the tail.</summary>
    public Picture? picture;

    /// <summary>Seconds that it lasts behind the projectile.</summary>
    public float duration = 0.08f;

    /// <summary>World units between two of its points.</summary>
    public float minimumVertexDistance = 0.04f;

    /// <summary>World units across.</summary>
    public float width = 0.22f;

    /// <summary>From the projectile to the end of the tail.</summary>
    public Curve widthCurve = Curve.Linear(0, 1, 1, 0);

    public int sortingOrder = -1;
    public int sortingLayer;

    private TrailRenderer? trailRenderer;

    public void Play()
    {
        TrailRenderer trail = Renderer;
        trail.Emitting = false;
        trail.Clear();
        trail.Enabled = true;
        trail.Emitting = true;
    }

    public void StopAndClear()
    {
        if (!trailRenderer.Exists()) return;
        trailRenderer.Emitting = false;
        trailRenderer.Clear();
    }

    protected override void OnCreate()
    {
        Apply(Renderer);
        StopAndClear();
    }

    protected override void OnDisable() => StopAndClear();

    private TrailRenderer Renderer
    {
        get
        {
            if (trailRenderer.Exists()) return trailRenderer;
            trailRenderer = Object.Get<TrailRenderer>();
            if (trailRenderer == null) Apply(trailRenderer = Object.Add<TrailRenderer>());
            return trailRenderer;
        }
    }

    private void Apply(TrailRenderer trail)
    {
        trail.Time = duration;
        trail.MinVertexDistance = minimumVertexDistance;
        trail.Width = width;
        trail.WidthCurve = widthCurve.Count > 0 ? widthCurve : Curve.Linear(0, 1, 1, 0);
        trail.Color = color;
        trail.Picture = picture;
        trail.SortingLayer = sortingLayer;
        trail.SortingOrder = sortingOrder;
    }
}
