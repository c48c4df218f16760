using HammerHatch.Ui;

namespace HammerHatch.Start;

/// <summary>
/// Starts the game again inside the running program: from its main scene, with or without the save, or from the very beginning.
/// One restart runs at a time; further wishes meanwhile are dropped.
/// </summary>
public static class GameReloader
{
    public const string MainSceneName = "main", PreloadSceneName = "preload";
    public const int RestartDelayMilliseconds = 500;

    /// <summary>Pause before a start from the very beginning, in seconds.</summary>
    private const double ApplicationRestartDelay = 0.1;

    private const string UiRootName = UiRoot.Address;

    private static bool isRestarting;

    /// <summary>Raised when the game starts again from the very beginning, before anything is reset.</summary>
    public static event Action? ApplicationRestarting;

    public static void Restart() => RestartAsync().Forget();

    /// <summary>
    /// Starts a scene anew. What the player owns stays, and what waits to be saved is written first: so this is also the way into the
    /// scenes of tools and back, which have none of the game's managers.
    /// </summary>
    public static Task RestartAsync(string scene = MainSceneName) => RunRestartAsync(scene, resetUserData: false);

    public static void ResetUserData() => ResetUserDataAsync().Forget();

    /// <summary>Deletes the save and starts the main scene anew.</summary>
    public static Task ResetUserDataAsync() => RunRestartAsync(MainSceneName, resetUserData: true);

    public static void RestartApplication() => RestartApplicationAsync().Forget();

    /// <summary>Starts anew from the first scene, which asks for the time and the platform's services again.</summary>
    public static async Task RestartApplicationAsync()
    {
        if (isRestarting) return;
        isRestarting = true;
        try
        {
            WritePendingSave();
            ApplicationRestarting?.Invoke();
            RuntimeTimeStartupState.Reset();
            Modules.Reset();
            await Wait.UnscaledSeconds(ApplicationRestartDelay);
            isRestarting = false;
            await Scenes.Director.LoadAsync(PreloadSceneName);
        }
        catch (Exception exception) { GLog.LogError("=== GameReloader: 应用重启失败 ===\n" + exception); }
        finally { isRestarting = false; }
    }

    /// <summary>Destroys every root of the active scene but the pages, which still show that something is being loaded.</summary>
    public static void DestroyDynamicObjects()
    {
        foreach (SceneObject root in Scenes.Active.Roots)
            if (root.Name != UiRootName) root.Destroy();
    }

    internal static void ResetRuntimeState()
    {
        ApplicationRestarting = null;
        isRestarting = false;
    }

    private static async Task RunRestartAsync(string scene, bool resetUserData)
    {
        if (isRestarting) return;
        isRestarting = true;
        try
        {
            if (MessageManager.TryGetInstance(out _)) MessageControl.OnLoading();
            if (resetUserData) await ResetUserDataBeforeRestartAsync();
            else WritePendingSave();
            if (FontManager.TryGetInstance(out FontManager? fonts)) fonts.ResetDynamicFont();
            DestroyDynamicObjects();
            Modules.Reset();
            await Wait.UnscaledSeconds(RestartDelayMilliseconds / 1000.0);
            await AskForTheTimeAgainAsync();
            GC.Collect();
            await Scenes.Director.LoadAsync(scene);
        }
        catch (Exception exception) { GLog.LogError("=== GameReloader: 重启失败 ===\n" + exception); }
        finally { isRestarting = false; }
    }

    private static async Task ResetUserDataBeforeRestartAsync()
    {
        if (GameSaver.TryGetInstance(out GameSaver? saver)) await saver.PrepareForUserDataResetAsync();
        ReadWrite.DeleteUserData();
    }

    private static void WritePendingSave()
    {
        if (GameSaver.TryGetInstance(out GameSaver? saver)) saver.WritePendingSave();
    }

    /// <summary>The new clock begins now, not where the program was launched. Without an answer it goes on where the old one ended.</summary>
    private static async Task AskForTheTimeAgainAsync()
    {
        if (!RuntimeTimeStartupState.IsReady) return;
        IRuntimeTimeProvider provider = RuntimeTimeStartupState.Provider;
        long now = 0;
        try { now = await provider.GetUtcTimestampAsync(); }
        catch (Exception exception) { GLog.LogWarning("=== GameReloader: " + exception.Message + " ==="); }
        RuntimeTimeStartupState.SetReady(provider, Math.Max(now, RuntimeTimeStartupState.InitialTimestamp));
    }
}
