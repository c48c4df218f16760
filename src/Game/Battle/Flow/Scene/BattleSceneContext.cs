using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>The loaded battle scene and the roots of its layers; all are null without one.</summary>
public static class BattleSceneContext
{
    public const string SceneName = "BattleScenes";

    public static Scene? Scene { get; private set; }

    public static Transform? Root { get; private set; }

    public static Transform? BackgroundRoot { get; private set; }

    public static Transform? TerrainRoot { get; private set; }

    /// <summary>The parent of all units; their places on the battlefield are local to it.</summary>
    public static Transform? UnitRoot { get; private set; }

    public static Transform? BattleDropRoot { get; private set; }

    public static Transform? FXRoot { get; private set; }

    public static Camera? Camera => Engine.World.Camera.Main;

    public static bool IsReady => Root != null && TerrainRoot != null;

    public static void Setup(
        Scene? scene, Transform? root, Transform? backgroundRoot, Transform? terrainRoot, Transform? unitRoot, Transform? battleDropRoot, Transform? fxRoot)
    {
        Scene = scene;
        Root = root;
        BackgroundRoot = backgroundRoot;
        TerrainRoot = terrainRoot;
        UnitRoot = unitRoot;
        BattleDropRoot = battleDropRoot;
        FXRoot = fxRoot;
    }

    public static void Clear() => Setup(null, null, null, null, null, null, null);
}
