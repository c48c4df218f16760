using System.Diagnostics.CodeAnalysis;
using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.Battle;

/// <summary>This part: making what is shown, and finding where it belongs on the screen.</summary>
public sealed partial class HUDManager
{
    private const int MaxIdleElements = 200;

    /// <summary>Shows a copy of a template at a point of the screen, in front of all others.</summary>
    /// <param name="usePool">Takes it from the pool that is named like the template.</param>
    public T? PopHUDElement<T>(Vector2 screenPosition, Template? prefab, bool usePool) where T : Component
    {
        EnsureInitialized();
        if (HUDCanvas is not { } canvas || prefab == null)
        {
            GLog.LogError("=== HUDManager: 创建 HUD 元素失败，Canvas 或 prefab 未配置 ===");
            return null;
        }
        SceneObject? element;
        if (usePool && PoolManager.TryGetInstance(out PoolManager? pools))
        {
            element = pools.GetObject(prefab.Address, prefab, canvas.Object, isUISpace: false, MaxIdleElements);
            poolHash.Add(prefab.Address);
        }
        else element = prefab.Instantiate(canvas.Object);
        if (element == null) return null;
        element.Transform.Position = new Vector3(screenPosition, 0);
        element.MoveToFront();
        return element.Get<T>();
    }

    public T? PopHUDElementAtWorld<T>(float x, float y, Template? prefab, bool usePool) where T : Component =>
        PopHUDElement<T>(GetScreenPos(new Vector3(x, y, 0)), prefab, usePool);

    public bool TryAcquireDamageTextView([NotNullWhen(true)] out HUDTextDamage? view)
    {
        view = null;
        if (hudTextDamagePrefab == null || !PoolManager.TryGetInstance(out PoolManager? pools)) return false;
        if (DamageTextCanvas == null) return false;
        SceneObject? taken = TakeDamageText(pools);
        if (taken == null) return false;
        view = taken.Get<HUDTextDamage>();
        if (view != null) return true;
        GLog.LogError("=== HUDManager: HUDTextDamage component not found on prefab ===");
        pools.Release(DAMAGE_TEXT_POOL_NAME, taken);
        return false;
    }

    public void RecycleDamageText(HUDTextDamage? view)
    {
        if (!view.Exists()) return;
        if (PoolManager.TryGetInstance(out PoolManager? pools)) pools.Release(DAMAGE_TEXT_POOL_NAME, view.Object);
        else view.Object.Destroy();
    }

    /// <summary>The point of the screen at which a point of the world is seen; zero without a camera.</summary>
    public Vector2 GetScreenPos(Vector3 world)
    {
        if (MainCamera is not { } camera) return Vector2.Zero;
        Vector3 screen = camera.WorldToScreen(world);
        return new Vector2(screen.X, screen.Y);
    }

    /// <summary>Where a point of the world is seen, in the canvas's local space. False behind the camera.</summary>
    public bool TryWorldToHUDLocalPoint(Vector3 world, out Vector2 localPoint)
    {
        localPoint = Vector2.Zero;
        EnsureInitialized();
        return HUDCanvas is { } canvas && TryWorldToCanvas(world, canvas, out localPoint);
    }

    /// <summary>All canvases lie on the screen itself, so its points are those of their world.</summary>
    public static bool TryScreenToHUDLocalPoint(Vector2 screen, RectTransform? canvas, out Vector2 localPoint)
    {
        localPoint = canvas?.ToLocal(screen) ?? Vector2.Zero;
        return canvas != null;
    }

    /// <summary>Where another part of the interface stands, in the canvas's local space.</summary>
    public bool TryUIRectToHUDLocalPoint(RectTransform? target, out Vector2 localPoint)
    {
        localPoint = Vector2.Zero;
        if (target == null) return false;
        EnsureInitialized();
        return HUDCanvas is { } canvas && TryScreenToHUDLocalPoint(new Vector2(target.Position.X, target.Position.Y), canvas.Rect, out localPoint);
    }

    internal bool TryWorldToCanvas(Vector3 world, Canvas canvas, out Vector2 localPoint)
    {
        localPoint = Vector2.Zero;
        if (MainCamera is not { } camera) return false;
        Vector3 screen = camera.WorldToScreen(world);
        return screen.Z > 0 && TryScreenToHUDLocalPoint(new Vector2(screen.X, screen.Y), canvas.Rect, out localPoint);
    }

    private void SetUpDamageTextCanvas()
    {
        if (DamageTextCanvas is { } canvas) canvas.SortingOrder = damageTextCanvasSortOrder;
    }

    /// <summary>Makes the first text now, so that the first blow does not have to wait for it.</summary>
    private void PrepareDamageTextPool()
    {
        poolRetriesLeft = 0;
        if (!PoolManager.TryGetInstance(out PoolManager? pools)) return;
        if (DamageTextCanvas == null)
        {
            GLog.LogError("=== HUDManager: Damage text Canvas is null, cannot initialize damage text pool ===");
            return;
        }
        if (TakeDamageText(pools) is { } first) pools.Release(DAMAGE_TEXT_POOL_NAME, first);
        else GLog.LogError("=== HUDManager: Failed to initialize damage text pool ===");
    }

    private SceneObject? TakeDamageText(PoolManager pools) =>
        pools.GetObject(DAMAGE_TEXT_POOL_NAME, hudTextDamagePrefab, DamageTextCanvas!.Object, isUISpace: true, MaxIdleDamageTexts);
}
