namespace HammerHatch.Ui;

/// <summary>The view that all developer's menus share: a small button, and a panel with a button for each action, three a row.</summary>
public static class DebugMenuKit
{
    private const int Columns = 3;
    private const float Width = 780, Edge = 16, Each = (Width - 2 * Edge - 2 * ToolButtons.Gap) / Columns, Step = ToolButtons.Height + ToolButtons.Gap;

    /// <summary>Puts a menu on a page.</summary>
    /// <param name="x">Middle of the small button, from the parent's left edge.</param>
    /// <param name="y">The same from its upper edge.</param>
    /// <param name="buttons">What the panel offers: the action's id, and the label as developers read it.</param>
    public static T DebugMenu<T>(this SceneObject parent, string name, float x, float y, params ReadOnlySpan<(string ActionId, string Label)> buttons)
        where T : DebugMenuBase, new() => parent.DebugMenu<T>(name, x, y, 0, null, buttons);

    /// <summary>The same with room above the buttons for other controls.</summary>
    /// <param name="head">Height of that room.</param>
    /// <param name="fill">Fills it; called with the panel, whose inner width is 748 from 16 on.</param>
    public static T DebugMenu<T>(this SceneObject parent, string name, float x, float y, float head, Action<SceneObject, T>? fill,
        params ReadOnlySpan<(string ActionId, string Label)> buttons) where T : DebugMenuBase, new()
    {
        // It looks for its parts when it is created, so it is added last.
        SceneObject root = SceneObject.Ui(name);
        root.Rect.Place(0, 0, 0, 0);
        var menu = new T();
        Button trigger = root.ToolSign(DebugMenuBase.TriggerButtonPath, "icon_glyph_edit", x - ToolButtons.Height / 2, y - ToolButtons.Height / 2);
        trigger.Object.Add(new CanvasGroup());

        int rows = (buttons.Length + 2 + Columns - 1) / Columns;
        float height = 2 * Edge + head + rows * Step - ToolButtons.Gap, left = Math.Clamp(x - Width / 2, 10, 1070 - Width);
        SceneObject panel = root.ToolPlate(DebugMenuBase.MainPanelPath, left, y + 50, Width, height, ToolColors.Plate, 16).Object;
        panel.ToolRim(ToolColors.Line, 2, 16);
        fill?.Invoke(panel, menu);
        for (int i = 0; i < buttons.Length; i++)
        {
            string id = buttons[i].ActionId;
            Put(i, "btn_" + id, buttons[i].Label, () => menu.OnButtonDebugAction(id));
        }
        // One of the two is there at a time.
        Put(buttons.Length, "btn_entrance_show", "Show button");
        Put(buttons.Length, "btn_entrance_hide", "Hide button");
        Put(buttons.Length + 1, "btn_close", "Close");
        root.Add(menu);
        parent.AddChild(root);
        return menu;

        void Put(int place, string button, string label, Action? clicked = null) =>
            panel.ToolButton(button, label, Edge + place % Columns * (Each + ToolButtons.Gap), Edge + head + place / Columns * Step, Each, clicked);
    }
}
