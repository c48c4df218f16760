using HammerHatch.Assets;
using HammerHatch.Engine.Assets;

namespace HammerHatch.DevTools;

/// <summary>
/// Opens the developer's pages on a double tap. It is made once a program and outlives every restart; where the tools are off it goes
/// away with its first frame.
/// </summary>
public sealed class DebuiggerSystem : Singleton<DebuiggerSystem>, IFrameUpdate
{
    public const string MasterAddress = "debugger_master", PanelAddress = "debugger_panel";

    /// <summary>Most seconds between two taps that belong together.</summary>
    public const float DOUBLE_CLICK_INTERVAL = 1;

    private float lastOpenMasterClickTime = -10, lastOpenPanelClickTime = -10;

    /// <summary>What is tapped. Editors have scenes without a game, in which there is nothing to open.</summary>
    public required SceneObject Openers { get; init; }

    public void OnOpenDebuggerMaster()
    {
        if (IsDoubleClick(ref lastOpenMasterClickTime)) OpenAsync(MasterAddress).Forget();
    }

    public void OnOpenDebuggerPanel()
    {
        if (IsDoubleClick(ref lastOpenPanelClickTime)) OpenPanelAsync().Forget();
    }

    /// <summary>Whether a tap follows another soon enough. It is the first of the next pair too.</summary>
    public bool IsDoubleClick(ref float lastClickTime)
    {
        float now = (float)Time.UnscaledNow, since = now - lastClickTime;
        lastClickTime = now;
        return since <= DOUBLE_CLICK_INTERVAL;
    }

    public void FrameUpdate()
    {
        // Closing the panel leads home, under an editor that stands in the lobby's place.
        bool hasGame = Start.Game.TryGetInstance(out Start.Game? game) && game.CheckIsGameInit() && !(LevelEditorSystem.TryGetInstance(out LevelEditorSystem? levels) && levels.IsBusy);
        if (Openers.Active != hasGame) Openers.Active = hasGame;
    }

    /// <summary>Takes every page of it away, for a game that begins anew.</summary>
    internal void ClosePages()
    {
        foreach (Debugger panel in Object.FindAll<Debugger>(includeInactive: true)) panel.Object.Destroy();
        foreach (DebuggerMaster master in Object.FindAll<DebuggerMaster>(includeInactive: true)) master.Object.Destroy();
    }

    protected override void OnStart()
    {
        if (DebugToolRuntime.IsEnabled) Scenes.KeepAcrossLoads(Object);
        else Object.Destroy();
    }

    private async Task OpenPanelAsync() => (await OpenAsync(PanelAddress))?.Get<Debugger>()?.Init();

    private async Task<SceneObject?> OpenAsync(string address)
    {
        Template? template = await GameAsset.GetPrefabAsync(address);
        if (template != null && this.Exists())
        {
            SceneObject page = template.Instantiate(Object);
            Openers.MoveToFront();
            return page;
        }
        GLog.LogError("=== DebuiggerSystem: there is no template " + address + " ===");
        return null;
    }
}

/// <summary>Shows how many frames a second really come, whatever the game's own time does.</summary>
public sealed class FPSDisplay : Component, IFrameUpdate
{
    private float accum, timeleft;
    private int frames;

    /// <summary>Seconds of the game from one number to the next.</summary>
    public float updateInterval { get; init; } = 0.5f;

    public required Label fpsTextComponent { get; init; }

    public void FrameUpdate()
    {
        // While the game's time stands still there is nothing to measure.
        if (Time.Delta <= 0) return;
        timeleft -= Time.Delta;
        accum += Time.Scale / Time.Delta;
        frames++;
        if (timeleft > 0) return;
        fpsTextComponent.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"FPS {accum / frames:F2}");
        (accum, frames, timeleft) = (0, 0, updateInterval);
    }

    protected override void OnStart() => timeleft = updateInterval;
}
