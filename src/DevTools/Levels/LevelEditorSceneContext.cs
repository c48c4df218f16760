/*
 * Holds the level editor's scene objects in static properties, so that code outside the scene can
 * reach them. The bootstrap fills them through Setup while it builds the scene, the loader waits
 * for IsReady, and Clear empties them on unloading.
 */
using HammerHatch.Engine.World;

namespace HammerHatch.DevTools;

/// <summary>The loaded scene of the level editor and what it consists of; all are null without one.</summary>
public static class LevelEditorSceneContext
{
    public const string SceneName = "level_editor";

    public static Scene? Scene { get; private set; }

    public static SceneObject? Root { get; private set; }

    public static SceneObject? BackgroundRoot { get; private set; }

    public static SceneObject? TerrainRoot { get; private set; }

    public static SceneObject? PreviewRoot { get; private set; }

    public static SceneObject? UiRoot { get; private set; }

    public static Camera? Camera { get; private set; }

    /// <summary>
    /// The background, the preview layer and the camera are not checked, so callers must still test
    /// those for null.
    /// </summary>
    public static bool IsReady => Root != null && TerrainRoot != null && UiRoot != null;

    /// <summary>
    /// Replaces all values together, so nothing of an earlier scene remains.
    /// </summary>
    public static void Setup(Scene? scene, SceneObject? root, SceneObject? backgroundRoot, SceneObject? terrainRoot, SceneObject? previewRoot,
        SceneObject? uiRoot, Camera? camera) =>
        (Scene, Root, BackgroundRoot, TerrainRoot, PreviewRoot, UiRoot, Camera) = (scene, root, backgroundRoot, terrainRoot, previewRoot, uiRoot, camera);

    public static void Clear() => Setup(null, null, null, null, null, null, null);
}
