using System.Numerics;
using HammerHatch.Engine.Drawing;

namespace HammerHatch.Engine.World;

/// <summary>Shows a sprite with its pivot at the object's place.</summary>
public sealed class SpriteRenderer : WorldRenderer, ITinted
{
    /// <summary>World units that a drawing unit takes where nothing else is said.</summary>
    public const float DefaultUnit = 0.01f;

    public Sprite? Sprite { get; set; }

    /// <summary>Multiplies the sprite's colours.</summary>
    public Rgba Color { get; set; } = Rgba.White;

    /// <summary>World units that a drawing unit takes.</summary>
    public float Unit { get; set; } = DefaultUnit;

    /// <summary>Width and height in world units instead of the sprite's own.</summary>
    public Vector2? Size { get; set; }

    /// <summary>Adds its light to what lies behind instead of covering it.</summary>
    public bool Light { get; set; }

    /// <summary>How much of it is shown, from its left edge, 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>
    /// Drawing units that are left out at the left and right edge, the rest stretched over them: tiles that stand side by side
    /// join without a seam at 1.
    /// </summary>
    public float JoinEdge { get; set; }

    public override (IEnumerable<Picture> Pictures, float Unit) Palette => Sprite == null ? base.Palette : ([Sprite.Picture], Unit);

    /// <summary>The rectangle around it in the world; empty without a sprite.</summary>
    public Objects.Area Bounds
    {
        get
        {
            if (Sprite == null) return new Objects.Area(Transform.Position.X, Transform.Position.Y, 0, 0);
            Box box = FrameOf(Sprite);
            Matrix3x2 place = new Matrix3x2(UnitX, 0, 0, -UnitY, 0, 0) * Transform.WorldMatrix;
            Vector2 a = Vector2.Transform(new Vector2(box.Left, box.Top), place), b = Vector2.Transform(new Vector2(box.Right, box.Top), place);
            Vector2 c = Vector2.Transform(new Vector2(box.Right, box.Bottom), place), d = Vector2.Transform(new Vector2(box.Left, box.Bottom), place);
            Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
            return new Objects.Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        }
    }

    private float UnitX => Size is { } size && Sprite != null ? size.X / Sprite.Width : Unit;

    private float UnitY => Size is { } size && Sprite != null ? size.Y / Sprite.Height : Unit;

    protected internal override void Draw(WorldView view)
    {
        if (Sprite is not { } sprite || Color.A <= 0 && !Light || Fill <= 0) return;
        Ink ink = Effect is { } effect ? effect.Apply(Color, Light) : Light ? Ink.Of(Color, default, 0, light: true) : Ink.Tint(Color);
        Matrix3x2 place = view.Place(Transform.WorldMatrix, UnitX, UnitY);
        Box box = FrameOf(sprite);
        float shown = MathF.Min(1, Fill), edge = JoinEdge / sprite.Width;
        view.Add(sprite.Picture.Id, place, box.Left, box.Top, box.Left + box.Width * shown, box.Bottom, ink, edge, 0, edge + shown * (1 - 2 * edge), 1);
    }

    protected internal override void DrawGlow(WorldView view)
    {
        if (Sprite is not { Picture: ArtPicture art } sprite || Effect is not { } effect) return;
        Box box = FrameOf(sprite);
        view.Add(art.Halo.Id, view.Place(Transform.WorldMatrix, UnitX, UnitY), box.Left, box.Top, box.Right, box.Bottom,
            Ink.Silhouette(effect.Glow.WithAlpha(effect.Glow.A * Color.A)));
    }

    /// <summary>The frame around the pivot in drawing units, y down.</summary>
    private static Box FrameOf(Sprite sprite)
    {
        float left = -sprite.Pivot.X * sprite.Width, top = -(1 - sprite.Pivot.Y) * sprite.Height;
        return new Box(left, top, left + sprite.Width, top + sprite.Height);
    }
}
