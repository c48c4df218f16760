using HammerHatch.Engine.Animation;

namespace HammerHatch.Ui;

/// <summary>A bar of tabs, of which one is selected. Its items find it by themselves.</summary>
public sealed class UITab : Component
{
    private readonly List<TabItemHandler> itemHandlers = [];

    /// <summary>Plays "OnShow" each time the bar is shown.</summary>
    public Animator? animator { get; init; }

    /// <summary>The index selected at first.</summary>
    public int selectedIndex { init => SelectedIndex = value; }

    public int SelectedIndex { get; private set; }

    /// <summary>Raised with the new index when it changed.</summary>
    public event Action<int>? OnSelectedIndexChanged;

    /// <summary>Selects an index, whether or not an item has it.</summary>
    public void SetSelectedIndex(int index, bool notifySelectionChanged = true)
    {
        if (index < 0)
        {
            GLog.LogError($"=== UITab.SetSelectedIndex: index {index} must be >= 0 ===");
            return;
        }
        if (index == SelectedIndex) return;
        SelectedIndex = index;
        RefreshSelectedVisuals();
        if (notifySelectionChanged) OnSelectedIndexChanged?.Invoke(index);
    }

    public void RegisterItem(TabItemHandler item)
    {
        itemHandlers.Add(item);
        RefreshSelectedVisuals();
    }

    public void UnregisterItem(TabItemHandler item)
    {
        itemHandlers.Remove(item);
        RefreshSelectedVisuals();
    }

    protected override void OnEnable() => animator?.SetTrigger("OnShow");

    private void RefreshSelectedVisuals()
    {
        foreach (TabItemHandler item in itemHandlers) item.SetSelectedState(item.TabIndex == SelectedIndex);
    }
}

/// <summary>One tab: a touch selects its index.</summary>
public sealed class TabItemHandler : Component
{
    private Button? button;

    /// <summary>The bar; the nearest one above unless it is set.</summary>
    public UITab? tabBar { get; set; }

    public int tabIndex { get; init; }

    public int TabIndex => tabIndex;

    /// <summary>Shown while this tab is selected.</summary>
    public SceneObject? objSelected { get; init; }

    /// <summary>Called after every touch, also on the tab that is selected already.</summary>
    public Action? onAfterSelect { get; init; }

    public void SetSelectedState(bool selected)
    {
        if (objSelected.Exists()) objSelected.Active = selected;
    }

    public void OnClick()
    {
        if (!tabBar.Exists())
        {
            GLog.LogError("=== TabItemHandler.OnClick: tabBar is not assigned and no UITab in parents ===");
            return;
        }
        tabBar.SetSelectedIndex(tabIndex);
        onAfterSelect?.Invoke();
    }

    protected override void OnCreate()
    {
        tabBar ??= Object.FindAbove<UITab>();
        button = Object.Get<Button>();
        if (button != null) button.Clicked += OnClick;
        tabBar?.RegisterItem(this);
    }

    protected override void OnDestroy()
    {
        if (button != null) button.Clicked -= OnClick;
        tabBar?.UnregisterItem(this);
    }
}
