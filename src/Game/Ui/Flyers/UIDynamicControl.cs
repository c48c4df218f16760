using System.Diagnostics.CodeAnalysis;

namespace HammerHatch.Ui;

/// <summary>
/// The door to named places on the screen: pages let their parts stand for a name, and effects find them without knowing the page.
/// </summary>
public static class UIDynamicControl
{
    private static readonly IReadOnlyDictionary<string, SceneObject> EmptyTargetDict = new Dictionary<string, SceneObject>();

    /// <summary>Take it back with <see cref="UnregisterTarget"/> when the object goes.</summary>
    public static void RegisterTarget(string? targetName, SceneObject? target) => GetSystem(true)?.RegisterTarget(targetName, target);

    public static void UnregisterTarget(string? targetName, SceneObject? target) => GetSystem(false)?.UnregisterTarget(targetName, target);

    /// <summary>What stands for a name and can be seen, or null.</summary>
    public static SceneObject? GetDynamicTarget(string? targetName) => GetSystem(true)?.GetDynamicTarget(targetName, false);

    public static bool TryGetDynamicTarget(string? targetName, [NotNullWhen(true)] out SceneObject? target) =>
        (target = GetDynamicTarget(targetName)) != null;

    public static SceneObject? GetDynamicTargetIncludingInactive(string? targetName) => GetSystem(true)?.GetDynamicTarget(targetName, true);

    public static bool TryGetDynamicTargetIncludingInactive(string? targetName, [NotNullWhen(true)] out SceneObject? target) =>
        (target = GetDynamicTargetIncludingInactive(targetName)) != null;

    /// <summary>All names that have an object, for developers.</summary>
    public static IReadOnlyDictionary<string, SceneObject> GetAllTargets() => GetSystem(true)?.TargetDict ?? EmptyTargetDict;

    private static UIDynamicSystem? GetSystem(bool logError)
    {
        if (UIDynamicSystem.TryGetInstance(out UIDynamicSystem? system)) return system;
        if (logError) GLog.LogError("=== UIDynamicControl: UIDynamicSystem 未初始化 ===");
        return null;
    }
}

/// <summary>Lets its object stand for a name as long as it exists. While it is hidden, others of that name count.</summary>
public sealed class UIDynamicTargetHandler : Component
{
    private string registeredTargetName = "";

    /// <summary>The name's row.</summary>
    public UIDynamicTargetData? data { get; set; }

    /// <summary>For templates: the row of a name, or one made for it where the table has none.</summary>
    public static UIDynamicTargetHandler For(string targetName, UIDynamicTargetType type) => new()
    {
        data = AllUIDynamicTarget.TryGetData(targetName, out UIDynamicTargetData? row) ? row : new UIDynamicTargetData { targetName = targetName, targetType = type },
    };

    public void RegisterTarget()
    {
        if (!ValidateData()) return;
        if (registeredTargetName.Length > 0 && registeredTargetName != data!.targetName) UIDynamicControl.UnregisterTarget(registeredTargetName, Object);
        registeredTargetName = data!.targetName;
        UIDynamicControl.RegisterTarget(registeredTargetName, Object);
    }

    public bool ValidateData()
    {
        if (data == null) GLog.LogError("=== UIDynamicTargetHandler: data 为空，路径: " + UtilityDebug.GetFullTransformPath(Object) + " ===");
        else if (string.IsNullOrEmpty(data.targetName))
            GLog.LogError("=== UIDynamicTargetHandler: targetName 为空，路径: " + UtilityDebug.GetFullTransformPath(Object) + " ===");
        else return true;
        return false;
    }

    protected override void OnEnable() => RegisterTarget();

    protected override void OnDestroy()
    {
        if (registeredTargetName.Length > 0) UIDynamicControl.UnregisterTarget(registeredTargetName, Object);
        registeredTargetName = "";
    }
}

public static class UtilityDebug
{
    /// <summary>The names of an object and all above it, the root first.</summary>
    public static string GetFullTransformPath(SceneObject? thing) => thing?.Path ?? "null";
}
