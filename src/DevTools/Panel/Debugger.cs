using HammerHatch.Battle;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.DevTools;

/// <summary>
/// The developer's panel: four tabs of buttons that drive the game's services directly. The game's state is Pause while it stands, and
/// closing it brings the player home, from wherever he was.
/// </summary>
public sealed class Debugger : Singleton<Debugger>, IKeyReader
{
    /// <summary>Keys of the tabs, in their order.</summary>
    public static readonly string[] Tabs = ["api", "server", "analytics", "game"];

    private readonly Dictionary<string, SceneObject?> dictTab = new(StringComparer.Ordinal), dictGroup = new(StringComparer.Ordinal);
    private bool isOverBattle;

    public required SceneObject objDebugPanel { get; init; }

    public required SceneObject objClose { get; init; }

    /// <summary>Has a child "tab_" and key for each tab, with a child "on".</summary>
    public required SceneObject transTab { get; init; }

    /// <summary>Has a child for each key.</summary>
    public required SceneObject transGroup { get; init; }

    public required SceneObject objItemList { get; init; }

    /// <summary>Once, right after the panel was made.</summary>
    public void Init()
    {
        foreach (string tab in Tabs) AddTab(tab);
        foreach (string group in Tabs) AddGroup(group);
        objItemList.Active = objDebugPanel.Active = objClose.Active = false;
        Game game = Game.Instance;
        isOverBattle = game.fsm!.State == GameStates.Battle;
        game.OnChangeState(GameStates.Pause);
        if (isOverBattle)
        {
            // Leaving a battle shows them, but it is still there to be seen.
            HeaderControl.OnHide();
            FooterControl.OnHide();
        }
        objDebugPanel.Active = objClose.Active = true;
        OnTabGame();
    }

    public void AddTab(string tab) => dictTab[tab] = transTab.At($"tab_{tab}/on");

    public void AddGroup(string group) => dictGroup[group] = transGroup.At(group);

    public void OnTabAPI() => SwitchTab("api");

    public void OnTabServer() => SwitchTab("server");

    public void OnTabAnalytics() => SwitchTab("analytics");

    public void OnTabGame()
    {
        SwitchTab("game");
        Layout.UpdateAllNow();
    }

    public void SwitchTab(string tab)
    {
        Reset();
        if (dictTab.GetValueOrDefault(tab) is { } on) on.Active = true;
        if (dictGroup.GetValueOrDefault(tab) is { } group) group.Active = true;
    }

    /// <summary>No tab is chosen.</summary>
    public void Reset()
    {
        foreach (SceneObject? part in dictTab.Values.Concat(dictGroup.Values))
            if (part != null) part.Active = false;
    }

    public void OnShowDebugger() => Object.Active = true;

    /// <summary>It stays, and so does the pause.</summary>
    public void OnHideDebugger() => Object.Active = false;

    public void OnCloseDebug() => CloseAsync().Forget();

    bool IKeyReader.WantsKeys => true;

    void IKeyReader.OnBack() => OnCloseDebug();

    /// <summary>For a panel that could be made larger; this one cannot.</summary>
    public void OnMaxDebug()
    {
    }

    protected override void OnEnable() => UIScreen.AddKeys(this, DebuggerTemplates.CanvasOrder);

    protected override void OnDisable() => UIScreen.RemoveKeys(this);

    /// <summary>Closes the open panel, and does something once the player is home: else the way there would sweep it away.</summary>
    internal static void CloseThen(Action show) => CloseThenAsync(show).Forget();

    private static async Task CloseThenAsync(Action show)
    {
        if (TryGetInstance(out Debugger? panel)) await panel.CloseAsync();
        show();
    }

    private async Task CloseAsync()
    {
        bool leavesBattle = isOverBattle && BattleSystem.IsInitialized;
        Object.Destroy();
        if (leavesBattle) await BattleSystem.Instance.ReturnHomeAsync();
        else Game.Instance.OnChangeState(GameStates.Home);
    }
}
