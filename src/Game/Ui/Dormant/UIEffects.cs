using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>Stands upright whatever is above it, from the moment when it is shown.</summary>
public sealed class AutoFaceCamera : Component
{
    /// <summary>What stands upright; the object itself unless it is set.</summary>
    public Transform? SelfTransform { get; set; }

    public void ResetRotion() => SelfTransform!.Rotation = 0;

    protected override void OnCreate() => SelfTransform ??= Transform;

    protected override void OnEnable() => ResetRotion();
}

/// <summary>Stands upright whatever is above it, all the time.</summary>
public sealed class AutoFaceCameraUpdate : Component, IFrameUpdate
{
    /// <inheritdoc cref="AutoFaceCamera.SelfTransform"/>
    public Transform? SelfTransform { get; set; }

    public void ResetRotion() => SelfTransform!.Rotation = 0;

    public void FrameUpdate() => ResetRotion();

    protected override void OnCreate() => SelfTransform ??= Transform;

    protected override void OnEnable() => ResetRotion();
}

/// <summary>Gives several canvases their order in one go.</summary>
public sealed class CanvasFactory : Component
{
    /// <summary>The canvases; of two entries for one the later counts.</summary>
    public List<CanvasLayerSetting>? canvasLayerSettings { get; init; } = [];

    public void ApplyCanvasLayerSettings()
    {
        foreach (CanvasLayerSetting setting in canvasLayerSettings ?? [])
            if (setting.targetCanvas.Exists()) setting.targetCanvas.SortingOrder = setting.sortingLayer;
    }

    public sealed class CanvasLayerSetting
    {
        /// <summary>What it is for.</summary>
        public string settingName = "Canvas配置";

        public Canvas? targetCanvas;

        /// <summary>Its order among all canvases.</summary>
        public int sortingLayer;
    }
}

/// <summary>Copies the picture of one image to all images below an object, each in the picture's own size.</summary>
public sealed class SimpleImageToRawImageTransfer : Component
{
    public Image? sourceImage { get; init; }

    public SceneObject? targetParent { get; init; }

    public void TransferImageToAllChildren()
    {
        if (sourceImage == null) Log.Error("=== SimpleImageToRawImageTransfer: sourceImage 未配置 ===", Object);
        else if (targetParent == null) Log.Error("=== SimpleImageToRawImageTransfer: targetParent 未配置 ===", Object);
        else
            foreach (SceneObject target in GetAllChildren(targetParent)) AssignToRawImage(target, GetTextureFromSourceImage());
    }

    public Sprite? GetTextureFromSourceImage() => sourceImage?.Sprite;

    /// <summary>Everything below an object, parents first.</summary>
    public static List<SceneObject> GetAllChildren(SceneObject parent)
    {
        List<SceneObject> result = [];
        CollectChildrenRecursive(parent, result);
        return result;
    }

    protected override void OnEnable() => TransferImageToAllChildren();

    private static void CollectChildrenRecursive(SceneObject parent, List<SceneObject> result)
    {
        foreach (SceneObject child in parent.Children)
        {
            result.Add(child);
            CollectChildrenRecursive(child, result);
        }
    }

    private static void AssignToRawImage(SceneObject target, Sprite? picture)
    {
        if (target.Get<Image>() is not { } image) return;
        image.Sprite = picture;
        image.Enabled = picture != null;
        image.SetNativeSize();
    }
}

/// <summary>Hides something a while after this was shown.</summary>
public sealed class DelayHide : Component
{
    private Routine? delayRoutine;

    /// <summary>Seconds.</summary>
    public float delaytime { get; init; }

    /// <summary>The object itself unless it is set.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Counts game time; else real time.</summary>
    public bool isAffectedByTimeScale { get; init; } = true;

    protected override void OnCreate() => Target ??= Object;

    protected override void OnEnable()
    {
        if (!Target.Exists()) return;
        Target.Active = true;
        if (delaytime <= 0)
        {
            Target.Active = false;
            return;
        }
        delayRoutine?.Stop();
        delayRoutine = StartRoutine(HideLater());
    }

    protected override void OnDisable()
    {
        delayRoutine?.Stop();
        delayRoutine = null;
    }

    private IEnumerator<RoutineWait> HideLater()
    {
        yield return isAffectedByTimeScale ? RoutineWait.ForSeconds(delaytime) : RoutineWait.ForUnscaledSeconds(delaytime);
        if (Target.Exists()) Target.Active = false;
    }
}

/// <summary>Shows another object a while after this was shown.</summary>
public sealed class DelayShow : Component
{
    /// <summary>Seconds of game time.</summary>
    public float delaytime { get; init; } = 1;

    public SceneObject? Target { get; init; }

    protected override void OnEnable()
    {
        if (Target.Exists()) StartRoutine(ShowLater(Target));
    }

    private IEnumerator<RoutineWait> ShowLater(SceneObject target)
    {
        target.Active = false;
        yield return RoutineWait.ForSeconds(delaytime);
        if (target.Exists()) target.Active = true;
    }
}
