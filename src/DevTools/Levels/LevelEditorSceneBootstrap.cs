using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Builds the scene of the level editor: layers, the eye that walks along the road, and a canvas for the page.</summary>
public sealed class LevelEditorSceneBootstrap : Component
{
    public const string UiRootName = "UI";

    private static readonly Vector3 CameraPlace = new(0, 1.5f, -10);

    internal static void Build(Scene scene) => scene.Add(nameof(LevelEditorSceneBootstrap)).Add<LevelEditorSceneBootstrap>();

    protected override void OnCreate()
    {
        Scene scene = Object.Scene!;
        SceneObject root = scene.Add("LevelEditorSceneRoot");
        SceneObject background = root.AddChild("Layer_Background"), terrain = root.AddChild("Layer_Terrain"), preview = root.AddChild("Layer_Preview");
        SceneObject eye = root.AddChild("LevelEditorCamera");
        eye.Transform.LocalPosition = CameraPlace;
        Camera camera = eye.Add(new Camera { OrthographicSize = 8.5f, Depth = 10, Background = new Rgba(49 / 255f, 77 / 255f, 121 / 255f, 0) });
        // Below the cover that hides how it is built, and below toasts.
        SceneObject ui = scene.Add(SceneObject.Ui(UiRootName));
        ui.Add(new Canvas { SortingOrder = UiRoot.PageOverHeaderOrder });
        LevelEditorSceneContext.Setup(scene, root, background, terrain, preview, ui, camera);
        root.Add<LevelEditorInput>().Init(camera);
    }

    protected override void OnDestroy()
    {
        // A newer scene may stand already.
        if (LevelEditorSceneContext.Scene == Object.Scene) LevelEditorSceneContext.Clear();
    }
}
