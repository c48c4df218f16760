using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Ui;

namespace HammerHatch.Engine.World;

/// <summary>A window of the user interface into a land that stands still.</summary>
public sealed class LandView : Graphic
{
    private LandTheme? theme;
    private LandHour hour;
    private float groundTop = 600, zoom = 1, shift;

    public LandTheme? Theme { get => theme; set => Set(ref theme, value); }

    public LandHour Hour { get => hour; set => Set(ref hour, value); }

    /// <summary>From the rectangle's top to the ground's upper edge, in pixels.</summary>
    public float GroundTop { get => groundTop; set => Set(ref groundTop, value); }

    /// <summary>Pixels that a unit of the ground's drawing takes.</summary>
    public float Zoom { get => zoom; set => Set(ref zoom, value); }

    /// <summary>How far it looks along the ground, in units of its drawing.</summary>
    public float Shift { get => shift; set => Set(ref shift, value); }

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha)
    {
        if (theme == null || size.X <= 0 || size.Y <= 0) return;
        var sight = new LandSight(new Box(0, 0, size.X, size.Y), groundTop, zoom, shift);
        LandPainter.Draw(list, theme, hour, sight, place, Color.WithAlpha(Color.A * alpha));
    }
}
