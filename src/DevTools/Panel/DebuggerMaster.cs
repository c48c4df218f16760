/*
 * Runs the master page, which sets GameConfig.debugToolRunTime and can show the hidden debug
 * corner of a battle page. Each switch goes through Turn, which stores the mode, redraws the page
 * by Refresh and then shows or hides the panel if one exists. Refresh also sends an event, so that
 * debug menus elsewhere can follow the new mode.
 */
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Tweens;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>Switches debug mode on and off while the game runs, and uncovers the developer's corner of a battle.</summary>
public sealed class DebuggerMaster : Component, IKeyReader
{
    /// <summary>
    /// Put around a page's name, as in "mode/ui_mode_battle/active/ui_mode_battle_merge/top/debug".
    /// </summary>
    private const string BattlePages = "mode/ui_mode_battle/active/", Corner = "/top/debug";

    public required SceneObject objMain { get; init; }

    /// <summary>Flashes when the page is tapped, to see whether taps arrive.</summary>
    public required Image imgDebugTrigger { get; init; }

    public required Label textDebugMode { get; init; }

    public required Button btnDebugModeTurnOn { get; init; }

    public required Button btnDebugModeTurnOff { get; init; }

    /// <summary>Hides the page's main area, for a page of which only the trigger should show.</summary>
    public void Init()
    {
        objMain.Active = false;
        imgDebugTrigger.Color = Rgba.White.WithAlpha(0);
        Refresh();
    }

    public void Refresh()
    {
        DebugTool mode = GameConfig.debugToolRunTime;
        textDebugMode.Tell("当前Debug Mode:" + mode);
        // Only the button that would change the mode can be pressed.
        btnDebugModeTurnOn.Interactable = mode == DebugTool.Off;
        btnDebugModeTurnOff.Interactable = mode == DebugTool.On;
        EventManager.TriggerEvent<UIBaseArgs>(EventNameDebug.EVENT_DEBUG_MENU_REFRESH, null);
    }

    public void OnTriggerDebugger()
    {
        // Ends a fade still running from an earlier tap, which would otherwise go on pulling the
        // fresh white down.
        Tween.KillAll(imgDebugTrigger);
        imgDebugTrigger.Color = Rgba.White;
        imgDebugTrigger.TweenAlpha(0, 0.1f).Unscaled();
    }

    public void OnClose() => Object.Destroy();

    bool IKeyReader.WantsKeys => true;

    void IKeyReader.OnBack() => OnClose();

    public void OnDebugModeTurnOn() => Turn(DebugTool.On);

    public void OnDebugModeTurnOff() => Turn(DebugTool.Off);

    public void OnDebugBattleMergeOn() => Uncover("ui_mode_battle_merge", "当前页面不是战斗合成页面");

    public void OnDebugBattleFightOn() => Uncover("ui_mode_battle_fight", "当前页面不是战斗页面");

    protected override void OnStart() => Refresh();

    protected override void OnEnable() => UIScreen.AddKeys(this, DebuggerTemplates.CanvasOrder);

    protected override void OnDisable() => UIScreen.RemoveKeys(this);

    private void Turn(DebugTool mode)
    {
        GameConfig.debugToolRunTime = mode;
        Refresh();
        // Turning the mode on does not build a panel; it only brings back one that was hidden.
        if (!Debugger.TryGetInstance(out Debugger? panel)) return;
        if (mode == DebugTool.On) panel.OnShowDebugger();
        else panel.OnHideDebugger();
    }

    private void Uncover(string page, string missing)
    {
        // If the main UI or the corner is absent, this page stays open and the message takes the
        // place of the mode, until the next Refresh.
        if (UIMain.TryGetInstance(out UIMain? main) && main.Object.At(BattlePages + page + Corner) is { } corner)
        {
            corner.Active = true;
            OnClose();
        }
        else textDebugMode.Tell(missing);
    }
}
