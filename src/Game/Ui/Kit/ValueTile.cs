using HammerHatch.Engine.Drawing;

namespace HammerHatch.Ui;

/// <summary>What a value is, beside that of another thing.</summary>
public enum ValueMark { None, Better, Worse, Gained, Lost }

/// <summary>An attribute with its value, and a mark that compares it.</summary>
public sealed class ValueTile : Component
{
    public required Image Icon { get; init; }

    public required Label Text { get; init; }

    public required Image Mark { get; init; }

    public void Show(string text, ValueMark mark = ValueMark.None)
    {
        Text.Text = text;
        Text.Color = mark switch
        {
            ValueMark.None => KitColors.Soft,
            ValueMark.Better or ValueMark.Gained => KitColors.Good,
            _ => KitColors.Bad,
        };
        Mark.Object.Active = mark != ValueMark.None;
        if (mark != ValueMark.None) Mark.Sprite = KitArt.Sprite(mark switch { ValueMark.Better => "icon_glyph_up", ValueMark.Worse => "icon_glyph_down", ValueMark.Gained => "plus", _ => "minus" });
    }
}

public static class ValueKit
{
    private static readonly Rgba Ground = Rgba.Hex("FBE3BD");

    /// <summary>A soft area on parchment, with round corners.</summary>
    public static Image Tile(this SceneObject parent, string name, float x, float y, float width, float height, Rgba? color = null)
    {
        Image tile = parent.Plate(name, "tile", x, y, width, height, MathF.Min(1, height / 72));
        tile.Color = color ?? Ground;
        return tile;
    }

    /// <summary>A tile for a value. Children "icon", "text" and "mark".</summary>
    /// <param name="text">Height of the letters; the icon grows with them.</param>
    public static ValueTile ValueTile(this SceneObject parent, string name, string icon, float x, float y, float width = 448, float height = 92, float text = 32)
    {
        SceneObject tile = parent.Tile(name, x, y, width, height).Object;
        tile.Get<Image>()!.CatchesTouches = false;
        float size = text * 1.7f + 6, left = size + height * 0.3f, markRoom = 60;
        Image mark = tile.Icon("mark", "icon_glyph_up", width - 34, height / 2, 44);
        var row = tile.Add(new ValueTile
        {
            Icon = tile.Icon("icon", icon, size / 2 + height * 0.2f, height / 2, size),
            Text = tile.Note("text", Words.Plain(), left, height / 2, width - left - markRoom, text), Mark = mark,
        });
        row.Show("");
        return row;
    }
}
