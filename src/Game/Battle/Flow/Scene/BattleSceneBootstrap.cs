using HammerHatch.Assets;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Builds the layers of the battle scene and says where they are.</summary>
public sealed class BattleSceneBootstrap : Component
{
    private const string RootName = "BattleSceneRoot";

    /// <summary>Where the camera stands before anybody moves it: high enough that the ground fills the lower part of the picture.</summary>
    private static readonly Vector3 CameraPlace = new(0, 5.5f, -10);

    /// <summary>The content of the scene: this component and the eye through which the battle is seen.</summary>
    internal static void Build(Engine.Objects.Scene scene)
    {
        if (Camera.Main == null)
        {
            SceneObject eye = scene.Add("BattleCamera");
            eye.Transform.Position = CameraPlace;
            eye.Add(new Camera { IsMain = true, OrthographicSize = 8.5f });
        }
        scene.Add("BattleSceneBootstrap").Add<BattleSceneBootstrap>();
        // A battle without drawings shows nothing.
        if (GamePuppets.IsReady) scene.Add(HUDTemplates.Build());
    }

    protected override void OnCreate()
    {
        Engine.Objects.Scene scene = Object.Scene!;
        SceneObject root = scene.Add(RootName);
        BattleSceneContext.Setup(scene, root.Transform,
            Layer("Layer_Background"), Layer("Layer_Terrain"), Layer("Layer_Unit"), Layer("Layer_BattleDrop"), Layer("Layer_FX"));

        Transform Layer(string name) => root.AddChild(name).Transform;
    }

    protected override void OnDestroy()
    {
        // A newer scene may stand already.
        if (BattleSceneContext.Scene == Object.Scene) BattleSceneContext.Clear();
    }
}
