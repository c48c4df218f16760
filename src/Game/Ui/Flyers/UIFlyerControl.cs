using HammerHatch.Engine.World;

namespace HammerHatch.Ui;

/// <summary>Lets icons fly to what stands for a name on the screen. Nobody has to wait for them.</summary>
public static class UIFlyerControl
{
    /// <summary>Frames that a batch waits for its goal to appear.</summary>
    public const int DYNAMIC_TARGET_WAIT_FRAMES = 120;

    public const string BATTLE_TOKEN_DYNAMIC_KEY = "custom_battle_token", BATTLE_TOKEN_ITEM_NAME = "item_battle_token";
    public const string BATTLE_TOKEN_SFX_DROP = "sfx_item_drop_generic", BATTLE_TOKEN_SFX_COLLECT = "sfx_item_collect_generic";

    /// <inheritdoc cref="PlayBatchToTargetWhenReady"/>
    public static void PlayBatchToTarget(string? targetName, int num, int spawmCircleRadius, string sfxDrop, string sfxCollect,
        Action? onFirstFlyerArrived = null, Action? onTargetUnavailable = null) =>
        PlayBatchToTargetWhenReady(targetName, num, spawmCircleRadius, sfxDrop, sfxCollect, onFirstFlyerArrived, onTargetUnavailable).Forget();

    /// <summary>
    /// Lets icons of an item burst out in the middle of the screen and fly to its counter, as soon as that is there. At most one of the
    /// two callbacks is called, once.
    /// </summary>
    public static async Task PlayBatchToTargetWhenReady(string? targetName, int num, int spawmCircleRadius, string sfxDrop, string sfxCollect,
        Action? onFirstFlyerArrived, Action? onTargetUnavailable)
    {
        if (string.IsNullOrEmpty(targetName))
        {
            GiveUp("=== PlayBatchToTarget: targetName is empty ===");
            return;
        }
        SceneObject? target = UIDynamicControl.GetDynamicTarget(targetName);
        for (int waited = 0; target == null && waited < DYNAMIC_TARGET_WAIT_FRAMES; waited++)
        {
            await Wait.NextFrame();
            if (waited + 1 < DYNAMIC_TARGET_WAIT_FRAMES) target = UIDynamicControl.GetDynamicTarget(targetName);
        }
        if (target == null)
        {
            // No fault: he went on to a page whose header does not count this item.
            GLog.Log("=== PlayBatchToTarget: targetName " + targetName + " not found, 存在飞行物找不到UIDynamicTarget注册的目标，他是UIDynamicTargetHandler挂在实现自身注册的 ===");
            onTargetUnavailable?.Invoke();
            return;
        }
        if (!UIFlyerSystem.TryGetInstance(out UIFlyerSystem? system))
        {
            GiveUp("=== PlayBatchToTarget: UIFlyerSystem is unavailable ===");
            return;
        }

        bool arrivalResolved = false;
        system.PlayBatch(new UIFlyerBatchArgs
        {
            targetPoint = target.Transform.Position,
            targetName = targetName,
            spawmCircleRadius = spawmCircleRadius,
            flyerNum = num,
            sfxDrop = sfxDrop,
            sfxCollect = sfxCollect,
            onFlyerArrive = () =>
            {
                if (arrivalResolved) return;
                arrivalResolved = true;
                onFirstFlyerArrived?.Invoke();
            },
        });

        void GiveUp(string why)
        {
            GLog.LogError(why);
            onTargetUnavailable?.Invoke();
        }
    }

    public static void PlayBatch(UIFlyerBatchArgs args, IUIFlyerBatchFlight? effect = null) => UIFlyerSystem.Instance.PlayBatch(args, effect);

    public static void PlaySingle(UIFlyerArgs args, IUIFlyerSingleFlight? effect = null) => UIFlyerSystem.Instance.PlaySingle(args, effect);

    /// <summary>Where a place of the world lies on the layer of flying icons, counted from its middle; false for what is behind the camera.</summary>
    public static bool TryWorldToSpawmAnchored(Vector3 worldPos, out Vector2 spawmAnchored) => TryWorldToSpawmAnchored(worldPos, Camera.Main, out spawmAnchored);

    /// <inheritdoc cref="TryWorldToSpawmAnchored(Vector3, out Vector2)"/>
    public static bool TryWorldToSpawmAnchored(Vector3 worldPos, Camera? worldCamera, out Vector2 spawmAnchored)
    {
        spawmAnchored = default;
        if (!worldCamera.Exists() || !UIFlyerSystem.TryGetInstance(out UIFlyerSystem? system)) return false;
        if (system.Transform is not RectTransform layer || system.Object.FindAbove<Canvas>() == null) return false;
        Vector3 screen = worldCamera.WorldToScreen(worldPos);
        if (screen.Z <= 0) return false;
        spawmAnchored = layer.ToLocal(new Vector2(screen.X, screen.Y));
        return true;
    }

    /// <summary>Lets battle tokens rise where they dropped and fly to their counter.</summary>
    public static void PlayBattleTokenFlyerFromWorld(Vector3 worldPos, int tokenNum)
    {
        if (tokenNum > 0 && TryWorldToSpawmAnchored(worldPos, out Vector2 spawmPoint))
            PlayRiseHoverToDynamicTarget(BATTLE_TOKEN_DYNAMIC_KEY, BATTLE_TOKEN_ITEM_NAME, spawmPoint, tokenNum, BATTLE_TOKEN_SFX_DROP, BATTLE_TOKEN_SFX_COLLECT);
    }

    public static void PlayRiseHoverToDynamicTarget(string dynamicTargetName, string itemName, Vector2 spawmPoint, int flyerNum, string sfxDrop, string sfxCollect)
    {
        if (!UIDynamicControl.TryGetDynamicTarget(dynamicTargetName, out SceneObject? target))
        {
            GLog.LogError("=== PlayRiseHoverToDynamicTarget: dynamicTargetName " + dynamicTargetName + " 未在 UIDynamic 注册，请给目标挂上 UIDynamicTargetHandler 等并完成注册 ===");
            return;
        }
        UIFlyerSystem.Instance.PlayBatch(new UIFlyerBatchArgs
        {
            spawmPoint = spawmPoint,
            targetPoint = target.Transform.Position,
            targetName = itemName,
            flyerNum = flyerNum,
            sfxDrop = sfxDrop,
            sfxCollect = sfxCollect,
        }, new UIFlyerHandlerRiseHoverToTarget());
    }
}
