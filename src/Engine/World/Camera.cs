using System.Numerics;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Runtime;

namespace HammerHatch.Engine.World;

/// <summary>
/// Looks at the flat world from the front: its place is the middle of the picture, its z tells what lies before it. Screen points
/// are pixels of its picture, origin lower left, y up; viewport points run from 0 to 1 the same way. Their third number is the
/// depth: 0 or less lies behind the camera.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Half of the height that is seen, in world units.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>Which <see cref="SceneObject.Layer"/>s it shows, one bit each.</summary>
    public int CullingMask { get; set; } = -1;

    /// <summary>Cameras of one picture draw in this order.</summary>
    public float Depth { get; set; }

    /// <summary>Fills the picture first; nothing where its alpha is 0.</summary>
    public Rgba Background { get; set; } = Rgba.Clear;

    /// <summary>Draws into this instead of onto the screen.</summary>
    public ViewPicture? Target { get; set; }

    /// <summary>Marks the camera that <see cref="Main"/> answers.</summary>
    public bool IsMain { get; set; }

    /// <summary>The main camera of the moment: active, enabled and marked. Ask each time.</summary>
    public static Camera? Main => EngineRuntime.Current.World.MainCamera;

    public int PixelWidth => Target?.Width ?? Screen.Width;

    public int PixelHeight => Target?.Height ?? Screen.Height;

    public float Aspect => (float)PixelWidth / PixelHeight;

    /// <summary>Pixels of the picture that a world unit takes.</summary>
    public float PixelsPerUnit => PixelHeight / (2 * MathF.Max(OrthographicSize, 1e-4f));

    /// <summary>Takes points of the world to pixels of the picture, y down.</summary>
    internal Matrix3x2 ToPicture
    {
        get
        {
            Vector3 at = Transform.Position;
            float scale = PixelsPerUnit;
            Matrix3x2 view = Matrix3x2.CreateTranslation(-at.X, -at.Y);
            if (Transform.Rotation is not 0 and float turn) view *= Matrix3x2.CreateRotation(-turn * MathF.PI / 180);
            return view * new Matrix3x2(scale, 0, 0, -scale, PixelWidth / 2f, PixelHeight / 2f);
        }
    }

    public Vector3 WorldToScreen(Vector3 world)
    {
        Vector2 pixel = Vector2.Transform(new Vector2(world.X, world.Y), ToPicture);
        return new Vector3(pixel.X, PixelHeight - pixel.Y, world.Z - Transform.Position.Z);
    }

    public Vector3 ScreenToWorld(Vector3 screen)
    {
        Matrix3x2.Invert(ToPicture, out Matrix3x2 back);
        return new Vector3(Vector2.Transform(new Vector2(screen.X, PixelHeight - screen.Y), back), Transform.Position.Z + screen.Z);
    }

    public Vector3 WorldToViewport(Vector3 world) => WorldToScreen(world) / new Vector3(PixelWidth, PixelHeight, 1);

    public Vector3 ViewportToWorld(Vector3 viewport) => ScreenToWorld(viewport * new Vector3(PixelWidth, PixelHeight, 1));

    protected internal override void OnEnable() => EngineRuntime.Current.World.Add(this);

    protected internal override void OnDisable() => EngineRuntime.Current.World.Remove(this);
}
