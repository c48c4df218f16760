using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Objects;
using HammerHatch.Engine.Ui;

namespace HammerHatch.Ui.Kit;

/// <summary>Lists that grow with what is put into them.</summary>
public static class ListKit
{
    /// <summary>
    /// A window on a column of rows that scrolls when there are too many. Add the rows to what it answers; each keeps its own size.
    /// </summary>
    public static SceneObject ScrollList(this SceneObject parent, string name, float x, float y, float width, float height, float spacing, float padding = 0)
    {
        SceneObject window = parent.Box(name, x, y, width, height);
        window.Add(new Image { Color = Rgba.White.WithAlpha(0) });
        window.Add(new RectMask());
        SceneObject content = window.AddChild("content");
        content.Rect.AnchorMin = new(0, 1);
        content.Rect.AnchorMax = new(1, 1);
        content.Rect.Pivot = new(0.5f, 1);
        content.Rect.SizeDelta = default;
        content.Rect.AnchoredPosition = default;
        content.Add(new VerticalLayout { Spacing = spacing, Padding = new Box(0, padding, 0, padding) });
        content.Add(new ContentFitter { FitHeight = true });
        window.Add(new ScrollView { Content = content.Rect });
        return content;
    }
}
