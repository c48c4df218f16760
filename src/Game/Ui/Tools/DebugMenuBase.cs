/*
 * Runs a developer menu whose parts are looked up by path below its own object. OnCreate finds
 * them, hooks the buttons, lets the subclass fill the action table and starts listening for the
 * refresh event; OnDestroy undoes this. An action button passes its id to OnButtonDebugAction,
 * which looks it up in that table and runs it. RefreshVisibility puts panel, entrance and the
 * object itself in the state that DebugToolRuntime.IsEnabled calls for.
 */
namespace HammerHatch.Ui;

public static class EventNameDebug
{
    /// <summary>The developer's tools were switched on or off.</summary>
    public const string EVENT_DEBUG_MENU_REFRESH = "EVENT_DEBUG_MENU_REFRESH";
}

/// <summary>
/// Base of the small menus that developers find on pages: a button that is always in reach, and a panel of actions behind it. A menu
/// names its actions and what they do; a fault of one is told in the log and leaves the menu usable. Without the developer's tools
/// the whole menu is gone. <see cref="DebugMenuKit"/> builds its view.
/// </summary>
public abstract class DebugMenuBase : Component
{
    /// <summary>
    /// Relative to the menu's object. DebugMenuKit uses the first two directly but spells out the
    /// names of the three buttons inside the panel, so a rename there has to be made in both
    /// places.
    /// </summary>
    public const string MainPanelPath = "main", TriggerButtonPath = "btn_trigger", CloseButtonPath = "main/btn_close",
        EntranceShowButtonPath = "main/btn_entrance_show", EntranceHideButtonPath = "main/btn_entrance_hide";

    /// <summary>
    /// Ids are compared ordinally, so "Win" and "win" would be two actions.
    /// </summary>
    private readonly Dictionary<string, Action> actions = new(StringComparer.Ordinal);
    private SceneObject? mainPanel;
    private CanvasGroup? triggerCanvasGroup;
    private Button? triggerButton, closeButton, entranceShowButton, entranceHideButton;
    /// <summary>
    /// Stays false when OnCreate stops at an incomplete view, so that OnDestroy only removes a
    /// listener that was added.
    /// </summary>
    private bool isListeningForRefresh;

    /// <summary>Runs the action of a button.</summary>
    public void OnButtonDebugAction(string? actionId)
    {
        if (string.IsNullOrWhiteSpace(actionId))
        {
            GLog.LogError("=== DebugMenuBase: 按钮未配置 actionId, menu=" + Object.Name + " ===");
            return;
        }
        if (!actions.TryGetValue(actionId, out Action? action))
        {
            GLog.LogError("=== DebugMenuBase: 未注册调试动作, actionId=" + actionId + ", menu=" + Object.Name + " ===");
            return;
        }
        try { action(); }
        catch (Exception exception)
        {
            GLog.LogError($"=== DebugMenuBase: 调试动作执行失败, actionId={actionId}, menu={Object.Name} ===\n{exception}");
        }
    }

    public void OnButtonShowMainPanel() => SetMainPanelVisible(true);

    public void OnButtonHideMainPanel() => SetMainPanelVisible(false);

    public void OnButtonShowEntrance() => SetEntranceVisible(true);

    public void OnButtonHideEntrance() => SetEntranceVisible(false);

    /// <summary>
    /// The argument is not read, since the state comes from DebugToolRuntime; an event sent with
    /// null works as well.
    /// </summary>
    public void OnDebugMenuRefresh(UIBaseArgs? args) => RefreshVisibility();

    /// <summary>Called once: the menu says here what its buttons do.</summary>
    protected abstract void RegisterDebugActions();

    /// <summary>
    /// The first registration of an id stays in force: TryAdd leaves the table untouched for a
    /// second one, which is only logged.
    /// </summary>
    protected void RegisterDebugAction(string? actionId, Action? action)
    {
        if (string.IsNullOrWhiteSpace(actionId)) GLog.LogError("=== DebugMenuBase: actionId 不能为空, menu=" + Object.Name + " ===");
        else if (action == null) GLog.LogError("=== DebugMenuBase: action 不能为空, actionId=" + actionId + ", menu=" + Object.Name + " ===");
        else if (!actions.TryAdd(actionId, action)) GLog.LogError("=== DebugMenuBase: actionId 重复注册, actionId=" + actionId + ", menu=" + Object.Name + " ===");
    }

    protected override void OnCreate()
    {
        if (!TryResolveView())
        {
            GLog.LogError("=== DebugMenuBase: Debug 菜单结构不完整, menu=" + Object.Name +
                ". 请检查路径: main, btn_trigger, main/btn_close, main/btn_entrance_show, main/btn_entrance_hide ===");
            // Returning here comes before the subscription below, so a later refresh event does
            // not reach this menu and cannot activate it again.
            Enabled = false;
            Object.Active = false;
            return;
        }
        // Removing a handler that is not attached does nothing, so unbinding first leaves one
        // handler on each button even if this runs twice.
        UnbindViewEvents();
        BindViewEvents();
        RegisterDebugActions();
        // Tied to creation and destruction, not to enabling: RefreshVisibility deactivates the
        // object, and a listener dropped at that point would miss the event that brings the menu
        // back.
        EventManager.StartListening<UIBaseArgs>(EventNameDebug.EVENT_DEBUG_MENU_REFRESH, OnDebugMenuRefresh);
        isListeningForRefresh = true;
        SetMainPanelVisible(false);
        SetEntranceVisible(true);
    }

    protected override void OnEnable() => RefreshVisibility();

    protected override void OnDestroy()
    {
        UnbindViewEvents();
        if (isListeningForRefresh) EventManager.StopListening<UIBaseArgs>(EventNameDebug.EVENT_DEBUG_MENU_REFRESH, OnDebugMenuRefresh);
        actions.Clear();
    }

    /// <summary>Follows the switch of the developer's tools. It also hears of it while it is hidden, and comes back.</summary>
    protected void RefreshVisibility()
    {
        bool isEnabled = DebugToolRuntime.IsEnabled;
        // Activation comes before the parts are set, deactivation after. With the tools on, the
        // result is an active object, a closed panel and a visible entrance, even if a developer
        // had hidden the entrance before.
        if (isEnabled) Object.Active = true;
        SetMainPanelVisible(false);
        SetEntranceVisible(isEnabled);
        if (!isEnabled) Object.Active = false;
    }

    protected void SetMainPanelVisible(bool visible)
    {
        if (mainPanel.Exists()) mainPanel.Active = visible;
    }

    protected void SetEntranceVisible(bool visible)
    {
        if (triggerCanvasGroup.Exists())
        {
            // The trigger stays active and is only made transparent, so input has to be switched
            // off along with it, or an unseen button would still take clicks. The panel is left as
            // it is.
            triggerCanvasGroup.Alpha = visible ? 1 : 0;
            triggerCanvasGroup.Interactable = triggerCanvasGroup.BlocksInput = visible;
        }
        if (entranceShowButton.Exists()) entranceShowButton.Object.Active = !visible;
        if (entranceHideButton.Exists()) entranceHideButton.Object.Active = visible;
    }

    /// <summary>
    /// Looks for all parts before it judges, so after false some fields may be set and others null.
    /// </summary>
    private bool TryResolveView()
    {
        mainPanel = Object.At(MainPanelPath);
        SceneObject? trigger = Object.At(TriggerButtonPath);
        triggerCanvasGroup = trigger?.Get<CanvasGroup>();
        triggerButton = trigger?.Get<Button>();
        closeButton = FindButton(CloseButtonPath);
        entranceShowButton = FindButton(EntranceShowButtonPath);
        entranceHideButton = FindButton(EntranceHideButtonPath);
        return mainPanel != null && triggerCanvasGroup != null && triggerButton != null && closeButton != null && entranceShowButton != null && entranceHideButton != null;
    }

    private Button? FindButton(string path) => Object.At(path)?.Get<Button>();

    /// <summary>
    /// Needs a TryResolveView that returned true, which the null-forgiving operators rely on.
    /// </summary>
    private void BindViewEvents()
    {
        triggerButton!.Clicked += OnButtonShowMainPanel;
        closeButton!.Clicked += OnButtonHideMainPanel;
        entranceShowButton!.Clicked += OnButtonShowEntrance;
        entranceHideButton!.Clicked += OnButtonHideEntrance;
    }

    /// <summary>
    /// The null checks matter because OnDestroy also comes here after a view that was only partly
    /// found.
    /// </summary>
    private void UnbindViewEvents()
    {
        if (triggerButton != null) triggerButton.Clicked -= OnButtonShowMainPanel;
        if (closeButton != null) closeButton.Clicked -= OnButtonHideMainPanel;
        if (entranceShowButton != null) entranceShowButton.Clicked -= OnButtonShowEntrance;
        if (entranceHideButton != null) entranceHideButton.Clicked -= OnButtonHideEntrance;
    }
}
