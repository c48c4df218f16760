namespace HammerHatch.Ui;

/// <summary>The view that all developer's menus share: a small button and a panel with one button for each action.</summary>
public static class DebugMenuKit
{
    private const float RowHeight = 84, Width = 560, Edge = 24;

    /// <summary>Puts a menu on a page.</summary>
    /// <param name="x">Middle of the small button, from the parent's left edge.</param>
    /// <param name="y">The same from its upper edge.</param>
    /// <param name="buttons">What the panel offers: the action's id, and the label as developers read it.</param>
    public static T DebugMenu<T>(this SceneObject parent, string name, float x, float y, params ReadOnlySpan<(string ActionId, string Label)> buttons)
        where T : DebugMenuBase, new()
    {
        // It looks for its parts when it is created, so it is added last.
        SceneObject root = SceneObject.Ui(name);
        root.Rect.Place(0, 0, 0, 0);
        var menu = new T();
        Button trigger = root.RoundButton(DebugMenuBase.TriggerButtonPath, "icon_glyph_edit", x, y, 72);
        trigger.Object.Add(new CanvasGroup());

        float height = Edge * 2 + RowHeight * (buttons.Length + 1), left = Math.Clamp(x - Width / 2, 10, 1070 - Width);
        SceneObject panel = root.Plate(DebugMenuBase.MainPanelPath, "plate_dark", left, y + 50, Width, height).Object;
        for (int i = 0; i < buttons.Length; i++)
        {
            string id = buttons[i].ActionId;
            panel.Button("btn_" + id, ButtonLook.Secondary, Words.Plain(buttons[i].Label), Edge, Edge + i * RowHeight, Width - 2 * Edge, RowHeight - 8, () => menu.OnButtonDebugAction(id), 28);
        }
        float last = Edge + buttons.Length * RowHeight, half = (Width - 3 * Edge) / 2;
        panel.Button("btn_entrance_show", ButtonLook.Secondary, Words.Plain("Show"), Edge, last, half, RowHeight - 8, size: 28);
        panel.Button("btn_entrance_hide", ButtonLook.Secondary, Words.Plain("Hide"), Edge, last, half, RowHeight - 8, size: 28);
        panel.Button("btn_close", ButtonLook.Danger, Words.Plain("Close"), 2 * Edge + half, last, half, RowHeight - 8, size: 28);
        root.Add(menu);
        parent.AddChild(root);
        return menu;
    }
}

/// <summary>Takes its object away where the developer's tools are off; for things on pages that only developers may see.</summary>
public sealed class DebugReleaseGuardHandler : Component
{
    public static bool ShouldDestroy() => !DebugToolRuntime.IsEnabled;

    protected override void OnCreate()
    {
        if (!ShouldDestroy()) return;
        Object.Active = false;
        Object.Destroy();
    }
}
