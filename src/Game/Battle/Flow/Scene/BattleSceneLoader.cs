using System.Globalization;
using HammerHatch.Engine.World;

namespace HammerHatch.Battle;

/// <summary>Loads the battle scene beside the game's own, and takes it away again.</summary>
public static class BattleSceneLoader
{
    /// <summary>Seconds of real time that the scene may take to say where its layers are.</summary>
    public const double BootstrapTimeoutSeconds = 15;

    private static SceneDirector Director => Scenes.Director;

    /// <summary>Ends when the scene stands. A scene that stands already stays.</summary>
    /// <param name="isRequestActive">Whether the caller still wants it; null for always.</param>
    /// <exception cref="OperationCanceledException">The caller no longer wants it.</exception>
    public static async Task LoadAsync(Func<bool>? isRequestActive)
    {
        ThrowIfCancelled(isRequestActive);
        Engine.Objects.Scene? scene = Director.Find(BattleSceneContext.SceneName);
        if (scene != null && !BattleSceneContext.IsReady)
        {
            await UnloadAsync();
            scene = null;
        }
        if (scene == null)
        {
            if (!Director.CanLoad(BattleSceneContext.SceneName)) Director.Register(BattleSceneContext.SceneName, BattleSceneBootstrap.Build);
            scene = await Director.LoadAsync(BattleSceneContext.SceneName, additive: true);
        }

        double deadline = Time.RealNow + BootstrapTimeoutSeconds;
        while (!BattleSceneContext.IsReady)
        {
            ThrowIfCancelled(isRequestActive);
            if (!scene.IsLoaded) throw new InvalidOperationException("战斗场景在初始化完成前被卸载");
            if (Time.RealNow >= deadline)
                throw new TimeoutException(string.Format(CultureInfo.InvariantCulture, "战斗场景初始化超时（{0:0} 秒）", BootstrapTimeoutSeconds));
            await Wait.NextFrame();
        }

        ThrowIfCancelled(isRequestActive);
        if (BattleSceneContext.Scene != scene) throw new InvalidOperationException("BattleSceneContext 绑定了错误的场景");
        if (Camera.Main == null) throw new InvalidOperationException("主相机不存在或未设置 MainCamera Tag");
    }

    public static async Task UnloadAsync()
    {
        BattleSceneContext.Clear();
        if (Director.Find(BattleSceneContext.SceneName) is { } scene) await Director.UnloadAsync(scene);
    }

    public static void Unload() =>
        UnloadAsync().Forget(exception => GLog.LogError("=== BattleSceneLoader: 卸载战斗场景失败 ===\n" + exception));

    private static void ThrowIfCancelled(Func<bool>? isRequestActive)
    {
        if (isRequestActive?.Invoke() == false) throw new OperationCanceledException("战斗场景加载请求已失效");
    }
}
