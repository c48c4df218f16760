using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>Something that behaves differently while it is only shown on a page.</summary>
public interface IUIShowcaseMode
{
    void EnterShowcaseMode();
}

/// <summary>
/// Shows living things of the world on pages. It owns some small stages far off the battlefield, each with a camera of its own, and
/// lends one to each view that asks.
/// </summary>
public sealed class UIShowcaseSystem : Singleton<UIShowcaseSystem>
{
    private const string RootAddress = "ui_showcase", RigAddress = "showcase_rig", CameraName = "camera_ui_showcase", RoomName = "room";

    private readonly Queue<ShowcaseRig> idleRigQueue = new();
    private readonly List<ShowcaseRig> allRigList = [];
    private readonly Dictionary<RawView, ShowcaseRig> bindingRigDict = [];
    private SceneObject? runtimeRoot;
    private Template? rigPrefab;
    private int rigIndex;

    /// <summary>Side of a picture whose size is not given.</summary>
    public int defaultTextureSize { get; init; } = 512;

    /// <summary>Layer of everything that is shown, and the only one that the cameras see.</summary>
    public int showcaseLayer { get; init; }

    public int maxRigCount { get; init; } = 10;

    /// <summary>World units from one stage to the next.</summary>
    public float rigSpacing { get; init; } = 100;

    public async Task Init()
    {
        Template root = await GameAsset.GetPrefabAsync(RootAddress) ?? throw new InvalidOperationException($"There is no template '{RootAddress}'.");
        if (!this.Exists()) return;
        runtimeRoot = root.Instantiate(Object);
        rigPrefab = await GameAsset.GetPrefabAsync(RigAddress);
        if (rigPrefab == null) GLog.LogError("=== UIShowcaseSystem: showcase_rig prefab not found ===");
    }

    /// <summary>Lends a stage to a view, or sets the one that it has anew.</summary>
    /// <param name="size">Size of the picture; sides below 1 take the usual one.</param>
    /// <param name="orthographicSize">Half of the height that the camera sees, in world units; 0 or less for the stage's own.</param>
    /// <returns>Whether it has a stage now.</returns>
    public bool BindRawImage(RawView? image, (int X, int Y) size, float orthographicSize)
    {
        if (image == null)
        {
            GLog.LogError("=== UIShowcaseSystem: BindRawImage failed, targetImage is null ===");
            return false;
        }
        if (!bindingRigDict.TryGetValue(image, out ShowcaseRig? rig))
        {
            if (!AcquireRig(out rig)) return false;
            bindingRigDict[image] = rig;
        }
        rig.Bind(image, size.X < 1 ? defaultTextureSize : size.X, size.Y < 1 ? defaultTextureSize : size.Y, showcaseLayer, orthographicSize);
        return true;
    }

    /// <summary>Shows a copy of a template in a view, in place of what was shown there; null where that is impossible.</summary>
    public SceneObject? CreateObject(RawView? image, Template? prefab, float orthographicSize)
    {
        if (image == null)
        {
            GLog.LogError("=== UIShowcaseSystem: CreateObject failed, targetImage is null ===");
            return null;
        }
        if (!bindingRigDict.ContainsKey(image) && !BindRawImage(image, (defaultTextureSize, defaultTextureSize), orthographicSize)) return null;
        ShowcaseRig rig = bindingRigDict[image];
        if (prefab == null)
        {
            GLog.LogError("=== UIShowcaseSystem: CreateObject failed, prefab is null ===");
            return null;
        }
        rig.Clear();
        rig.SetOrthographicSize(orthographicSize);
        SceneObject holder = rig.OpenHolder("showcase_object_" + prefab.Address), shown = prefab.Instantiate(holder);
        SetLayerRecursively(holder, showcaseLayer);
        foreach (IUIShowcaseMode part in shown.FindAll<IUIShowcaseMode>()) part.EnterShowcaseMode();
        return shown;
    }

    public void SetOrthographicSize(RawView? image, float size)
    {
        if (image != null && bindingRigDict.TryGetValue(image, out ShowcaseRig? rig)) rig.SetOrthographicSize(size, exact: true);
    }

    public void ClearObject(RawView? image)
    {
        if (image != null && bindingRigDict.TryGetValue(image, out ShowcaseRig? rig)) rig.Clear();
    }

    /// <summary>Takes a view's stage back.</summary>
    public void UnbindRawImage(RawView? image)
    {
        if (image == null || !bindingRigDict.Remove(image, out ShowcaseRig? rig)) return;
        rig.Unbind();
        idleRigQueue.Enqueue(rig);
    }

    public static void SetLayerRecursively(SceneObject node, int layer) => node.SetLayerOfAll(layer);

    private bool AcquireRig([NotNullWhen(true)] out ShowcaseRig? rig)
    {
        if (idleRigQueue.TryDequeue(out rig)) return true;
        if (allRigList.Count >= Math.Max(1, maxRigCount))
        {
            GLog.LogError($"=== UIShowcaseSystem: rig exhausted, maxRigCount={maxRigCount} ===");
            return false;
        }
        if (rigPrefab == null)
        {
            GLog.LogError("=== UIShowcaseSystem: rigPrefab is null ===");
            return false;
        }
        int number = rigIndex++;
        SceneObject root = rigPrefab.Instantiate(runtimeRoot, copy => copy.Name = RigAddress + "_" + number);
        root.Transform.LocalPosition = new Vector3(rigSpacing * number, 0, 0);
        SceneObject? eye = root.At(CameraName), room = root.At(RoomName);
        string? fault = eye == null || room == null ? "showcase_rig missing camera_ui_showcase or room" : eye.Get<Camera>() == null ? "camera_ui_showcase has no Camera component" : null;
        if (fault != null)
        {
            GLog.LogError("=== UIShowcaseSystem: " + fault + " ===");
            root.Destroy();
            return false;
        }
        rig = new ShowcaseRig(root, eye!.Get<Camera>()!, room!);
        allRigList.Add(rig);
        return true;
    }

    /// <summary>One stage: a camera that looks into a room.</summary>
    private sealed class ShowcaseRig
    {
        private readonly SceneObject root, roomRoot;
        private readonly Camera camera;
        private readonly float defaultOrthographicSize;
        private RawView? targetImage;
        private ViewPicture? renderTexture;
        private SceneObject? currentObjectRoot;

        public ShowcaseRig(SceneObject root, Camera camera, SceneObject roomRoot)
        {
            (this.root, this.camera, this.roomRoot) = (root, camera, roomRoot);
            defaultOrthographicSize = camera.OrthographicSize;
            camera.Background = Rgba.Clear;
            Unbind();
        }

        public void Bind(RawView image, int width, int height, int layer, float orthographicSize)
        {
            targetImage = image;
            if (renderTexture?.Width != width || renderTexture.Height != height)
                renderTexture = new ViewPicture(width, height) { Name = $"rt_ui_showcase_{width}x{height}" };
            camera.CullingMask = 1 << layer;
            camera.Target = renderTexture;
            camera.Enabled = true;
            image.View = renderTexture;
            SetOrthographicSize(orthographicSize);
            root.Active = true;
        }

        /// <param name="exact">Also takes sizes that mean the stage's own elsewhere.</param>
        public void SetOrthographicSize(float size, bool exact = false) => camera.OrthographicSize = MathF.Max(size > 0 || exact ? size : defaultOrthographicSize, 0.01f);

        public SceneObject OpenHolder(string name) => currentObjectRoot = roomRoot.AddChild(name);

        public void Clear()
        {
            currentObjectRoot?.Destroy();
            currentObjectRoot = null;
        }

        public void Unbind()
        {
            Clear();
            if (targetImage != null && targetImage.View == renderTexture) targetImage.View = null;
            targetImage = null;
            camera.Enabled = false;
            camera.Target = null;
            root.Active = false;
        }
    }
}
