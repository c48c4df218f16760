using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>Things in their frames, rows, pills. Places are pixels from the parent's upper left corner.</summary>
public static class SlotKit
{
    /// <summary>A thing in the frame of its rarity. Children "icon" and "count".</summary>
    /// <param name="rarity">Name of the colour set: "common" to "arcane".</param>
    /// <param name="icon">Drawing; "" when code sets it later. It takes the frame's colours.</param>
    public static Slot Slot(this SceneObject parent, string name, string rarity, string icon, float x, float y, float size)
    {
        Image frame = parent.Plate(name, "frame_rarity", x, y, size, size, size / 160, rarity);
        Image image = frame.Object.Icon("icon", icon, size / 2, size / 2 - 1, size * 0.72f, icon.Length == 0 ? "" : rarity);
        Label count = frame.Object.Title("count", Words.Plain(), size - 8, size - 8 - size * 0.1f, size - 12, MathF.Max(26, size * 0.21f), align: TextAlign.Right);
        return frame.Object.Add(new Slot { Frame = frame, Icon = image, Count = count });
    }

    /// <summary>A reward without rarity. Children "icon" and "count".</summary>
    public static Slot Loot(this SceneObject parent, string name, string icon, float x, float y, float size = 148)
    {
        Image frame = parent.Plate(name, "slot_empty", x, y, size, size, size / 160);
        Image image = frame.Object.Icon("icon", icon, size / 2, size / 2 - 10, size * 0.66f);
        Label count = frame.Object.Title("count", Words.Plain(), size / 2, size - 26, size - 18, 32);
        return frame.Object.Add(new Slot { Frame = frame, Icon = image, Count = count });
    }

    /// <summary>A centred row of such rewards; x is its middle, y its upper edge.</summary>
    public static LootRow Loots(this SceneObject parent, string name, float x, float y, float size = 148, float width = 800) =>
        parent.Box(name, x - width / 2, y, width, size).Add(new LootRow { Size = size });

    /// <summary>A list row: card with slot, title and one quiet line; room for a button at the right. Children "slot", "title", "line".</summary>
    public static SceneObject Row(this SceneObject parent, string name, string rarity, string icon, Words title, Words line, float x, float y, float width, float height = 168)
    {
        SceneObject card = parent.Card(name, x, y, width, height).Object;
        card.Slot("slot", rarity, icon, 22, (height - 130) / 2, 124);
        card.Note("title", title, 172, height / 2 - 24, width - 440, 34);
        card.Note("line", line, 172, height / 2 + 20, width - 440, 27, KitColors.Quiet);
        return card;
    }

    public static Image Card(this SceneObject parent, string name, float x, float y, float width, float height) =>
        parent.Plate(name, "card", x, y, width, height, 0.8f);

    /// <summary>A short fact in a dark pill, its middle at a place. Child "text".</summary>
    public static Label Pill(this SceneObject parent, string name, Words words, float x, float y, float width, float height = 50, string icon = "")
    {
        SceneObject pill = parent.Plate(name, "currency_hub", x - width / 2, y - height / 2 + 1, width, height, 0).Object;
        float room = icon.Length == 0 ? 0 : height * 0.76f;
        if (room > 0) pill.Icon("icon", icon, height * 0.48f, height / 2 - 2, room);
        return pill.Title("text", words, width / 2 + room / 2, height / 2 - 1, width - height * 0.7f - room, height * 0.52f);
    }

    /// <summary>How many one holds of a thing ("2/2"): a pill with its icon overlapping left. Child "text".</summary>
    public static Label Held(this SceneObject parent, string name, string icon, float x, float y, float width, float height = 64)
    {
        SceneObject pill = parent.Plate(name, "currency_hub", x - width / 2, y - height / 2, width, height, 0).Object;
        pill.Icon("icon", icon, height * 0.42f, height / 2 - 2, height * 1.1f);
        return pill.Title("text", Words.Plain(), width / 2 + height * 0.38f, height / 2 - 2, width - height * 1.3f, height * 0.5f);
    }

    /// <summary>Time left: a clock and two units, about a middle. Child "text".</summary>
    public static Label Countdown(this SceneObject parent, string name, float x, float y, float width = 230, bool dark = true)
    {
        SceneObject box = dark
            ? parent.Plate(name, "currency_hub", x - width / 2, y - 28, width, 56, 0).Object
            : parent.Box(name, x - width / 2, y - 28, width, 56);
        box.Icon("icon", "icon_glyph_timer", 40, 27, 42);
        Label text = dark ? box.Title("text", Words.Plain(), 66, 26, width - 84, 28, align: TextAlign.Left) : box.Note("text", Words.Plain(), 66, 28, width - 84, 28);
        text.Rect.Stretch(66, 0, 18, dark ? 0 : 2);
        box.Add(new TextPlate { Text = text, Around = dark ? 92 : 86 });
        return text;
    }
}
