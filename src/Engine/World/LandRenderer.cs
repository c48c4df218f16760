using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>
/// A land behind everything, as the camera that looks at it moves: height 0 of the world is the middle of the fighters' floor,
/// and 100 units of the drawings are a world unit.
/// </summary>
public sealed class LandRenderer : WorldRenderer, ITinted
{
    public LandRenderer() => SortingLayer = SortingLayers.IdOf("Background");

    public LandTheme? Theme { get; set; }

    public LandHour Hour { get; set; }

    /// <summary>Draws the ground too; off where chunks of ground are objects of their own.</summary>
    public bool ShowGround { get; set; }

    /// <summary>Whether such objects stand all along the picture.</summary>
    public bool IsGroundHiding { get; set; }

    public Rgba Color { get; set; } = Rgba.White;

    protected internal override void Draw(WorldView view)
    {
        if (Theme == null) return;
        float zoom = view.Camera.PixelsPerUnit * SpriteRenderer.DefaultUnit;
        Vector2 floor = Vector2.Transform(Vector2.Zero, view.ToScreen);
        var sight = new LandSight(view.List.Bounds, floor.Y - LandTheme.GroundPivot * zoom, zoom, view.Camera.Transform.Position.X / SpriteRenderer.DefaultUnit, ShowGround, IsGroundHiding);
        LandPainter.Draw(view.List, Theme, Hour, sight, Matrix3x2.Identity, Color);
    }
}
