using HammerHatch.Battle;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Player;

namespace HammerHatch.DevTools;

/// <summary>The scene in which gear is put in its place on the hero.</summary>
internal static class GearEditorScene
{
    public const string Name = "gear_editor";

    private const float HalfHeight = 4.24f;

    /// <summary>From farther away, so that a rider's hat is still seen.</summary>
    private const float MountedHalfHeight = HalfHeight / 0.8f;

    /// <summary>Where on the screen he stands, in pixels, y down.</summary>
    private static readonly Vector2 GroundPoint = new(560, 1010);

    public static void Build(Scene scene)
    {
        Camera eye = scene.AddEye(HalfHeight, Vector2.Zero, Rgba.Hex("59616D"));
        Look(eye, HalfHeight);
        scene.Add("room").Add(new GearEditorRoom());

        SceneObject unitRoot = scene.Add("UnitRoot"), mountRoot = unitRoot.AddChild("MountRoot");
        GearEditorController? controller = null;
        AddHero(unitRoot, hero => controller = hero.Add(new GearEditorController { mountRoot = mountRoot.Transform }));
        scene.Add("pointer").Add(new WorldPointer { Pressed = controller!.OnPointerDown, Dragged = controller.OnPointerDrag, Released = controller.OnPointerUp });
        controller.SelectionChanged += () => Look(eye, controller.IsMounted ? MountedHalfHeight : HalfHeight);
        scene.Add(UIGearEditor.Build(controller));
    }

    /// <summary>He stays on his spot, however much is seen.</summary>
    private static void Look(Camera eye, float halfHeight)
    {
        eye.OrthographicSize = halfHeight;
        Vector2 fromGround = new Vector2(Screen.Width / 2f - GroundPoint.X, GroundPoint.Y - Screen.Height / 2f) / eye.PixelsPerUnit;
        eye.Transform.Position = new Vector3(fromGround, eye.Transform.Position.Z);
    }

    /// <summary>The hero as one looks at him, without a game around him.</summary>
    public static SceneObject AddHero(SceneObject parent, Action<SceneObject>? prepare = null) =>
        ToolScenes.TemplateOf(HeroFigure.Address)!.Instantiate(parent, hero =>
        {
            // No save tells here who the player is.
            hero.Get<HeroFigure>()!.gender = UserGender.Male;
            prepare?.Invoke(hero);
        });
}

/// <summary>A plain room: a wall with a line each half unit of the world, and a floor at height 0.</summary>
internal sealed class GearEditorRoom : WorldRenderer
{
    private const float Step = 0.5f, Reach = 8;

    private static readonly Rgba Floor = Rgba.Hex("4A515C"), Line = Rgba.White.WithAlpha(0.07f), Edge = Rgba.White.WithAlpha(0.25f);

    public GearEditorRoom() => SortingLayer = SortingLayers.IdOf("Background");

    protected override void Draw(WorldView view)
    {
        float pixel = 1 / view.Camera.PixelsPerUnit;
        for (float at = -Reach; at <= Reach; at += Step)
        {
            Fill(at - pixel, -Reach, at + pixel, Reach, Line);
            Fill(-Reach, at - pixel, Reach, at + pixel, Line);
        }
        Fill(-Reach, -Reach, Reach, 0, Floor);
        Fill(-Reach, -pixel, Reach, pixel, Edge);

        void Fill(float left, float low, float right, float high, Rgba color) =>
            view.Add(Picture.White.Id, view.ToScreen, left, low, right, high, Ink.Tint(color));
    }
}
