using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Engine.Ui;

/// <summary>Shows what another camera sees, stretched over its rectangle and cut off there. It is as alive as that camera's world.</summary>
public sealed class RawView : Graphic
{
    /// <summary>The camera's picture; without one nothing is drawn.</summary>
    public ViewPicture? View { get; set; }

    internal override void Show(DrawList list, float alpha)
    {
        if (View == null) return;
        Vector2 size = Rect.Size;
        Matrix3x2 place = Matrix3x2.CreateScale(size.X / View.Width, size.Y / View.Height) * RectToDrawing();
        list.Add(View.List, place, Rect.DrawingBox(), Color.WithAlpha(Color.A * alpha));
    }

    protected override void Fill(DrawList list, in Matrix3x2 place, Vector2 size, float alpha) { }
}
