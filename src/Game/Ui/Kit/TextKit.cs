using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>
/// Texts of pages. Places are pixels from the parent's upper left corner: the middle of the text, or of its left or right end,
/// as it is aligned.
/// </summary>
public static class TextKit
{
    /// <summary>White on colour, with the plate's line colour around it and a little drop.</summary>
    public static Label Title(this SceneObject parent, string name, Words words, float x, float y, float width, float size,
        Rgba? fill = null, Rgba? line = null, TextAlign align = TextAlign.Center)
    {
        Label label = parent.Write(name, words, x, y, width, size, fill ?? KitColors.White, align);
        label.Outline = line ?? KitColors.Ink;
        label.OutlineWidth = LineWidth(size);
        label.Shadow = new Vector2(0, size >= 34 ? 3 : 2);
        return label;
    }

    /// <summary>Width of the line around a title's letters.</summary>
    public static float LineWidth(float size) => MathF.Max(3.2f, size * 0.11f);

    /// <summary>On parchment: soft brown without outline.</summary>
    public static Label Note(this SceneObject parent, string name, Words words, float x, float y, float width, float size,
        Rgba? fill = null, TextAlign align = TextAlign.Left) =>
        parent.Write(name, words, x, y, width, size, fill ?? KitColors.Soft, align);

    /// <summary>Several lines that break at the width; x and y are the block's upper left corner, however its lines are aligned.</summary>
    public static Label Paragraph(this SceneObject parent, string name, Words words, float x, float y, float width, float height, float size,
        Rgba? fill = null, TextAlign align = TextAlign.Left, TextStand stand = TextStand.Top)
    {
        float anchor = align switch { TextAlign.Left => x, TextAlign.Right => x + width, _ => x + width / 2 };
        Label label = parent.Write(name, words, anchor, y + height / 2, width, size, fill ?? KitColors.Soft, align, height);
        label.Wrap = true;
        label.Stand = stand;
        label.LineHeight = 1.34f;
        return label;
    }

    /// <summary>Keys, values, lines of a log, as a machine has them: the same in every language, with letters of one width.</summary>
    public static Label Code(this SceneObject parent, string name, string text, float x, float y, float width, float size, Rgba fill, TextAlign align = TextAlign.Left)
    {
        float left = align switch { TextAlign.Left => x, TextAlign.Right => x - width, _ => x - width / 2 }, height = size * 1.4f;
        return parent.Box(name, left, y - height / 2, width, height)
            .Add(new Label { Font = "font_code", Size = size, Color = fill, Align = align, RichText = false, Text = text });
    }

    /// <summary>Shows the text of a key and follows the language with it.</summary>
    public static void Say(this Label label, string key, params UILocalizationArgument[] arguments)
    {
        if (label.Object.Get<UILocalizationHandler>() is { } handler) handler.SetLocalizedText(key, arguments);
        else label.Text = LocalizationResolver.GetLocalization(key, [.. arguments.Select(argument => argument.Resolve())]);
    }

    private static Label Write(this SceneObject parent, string name, Words words, float x, float y, float width, float size,
        Rgba fill, TextAlign align, float height = 0)
    {
        SceneObject text = SceneObject.Ui(name);
        float tall = height > 0 ? height : size * 1.4f;
        float left = align switch { TextAlign.Left => x, TextAlign.Right => x - width, _ => x - width / 2 };
        text.Rect.Place(left, y - tall / 2, width, tall);
        var label = text.Add(new Label
        {
            Size = size,
            SmallestSize = MathF.Min(size, MathF.Max(18, size * 0.55f)), // other languages need a third more room
            Color = fill,
            Align = align,
            Text = words.IsKey ? "" : words.Text,
        });
        text.Add(new UILocalizationHandler { isDynamic = !words.IsKey, localizationKey = words.IsKey ? words.Text : "" });
        parent.AddChild(text);
        return label;
    }
}
