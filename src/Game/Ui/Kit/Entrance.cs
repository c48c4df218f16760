using HammerHatch.Engine.Text;

namespace HammerHatch.Ui;

/// <summary>A round button with its name below it, which may be closed.</summary>
public sealed class Entrance : Component
{
    public required Button Button { get; init; }

    public required Image Icon { get; init; }

    public required SceneObject Lock { get; init; }

    /// <summary>Pales the icon and hangs a lock on it. With a reason a tap only tells it; without one the button goes on working.</summary>
    public void SetLocked(bool locked, Words? reason = null)
    {
        Lock.Active = locked;
        Icon.Color = Icon.Color.WithAlpha(locked ? 0.45f : 1);
        Button.SetUsable(!locked || reason == null, reason);
    }
}

public static class EntranceKit
{
    private const float Width = 190, Lines = 66;

    /// <summary>An entrance, the middle of its button at a place. Its name has two lines.</summary>
    /// <param name="share">Height of the icon as a share of the button's.</param>
    public static Entrance Entrance(this SceneObject parent, string name, string icon, Words words, float x, float y, float size = 128, Action? clicked = null, float share = 0.7f) =>
        parent.Box(name, x - Width / 2, y - size / 2, Width, size + Lines).BecomeEntrance(icon, words, Width / 2, size / 2, size, clicked, share);

    /// <summary>Makes an entrance of an object that is there, such as the root of a template. Children "button" and "name".</summary>
    public static Entrance BecomeEntrance(this SceneObject box, string icon, Words words, float x, float y, float size = 128, Action? clicked = null, float share = 0.7f)
    {
        Button button = box.RoundButton("button", icon, x, y, size, clicked, share);
        SceneObject closed = button.Object.Lock(size * 0.525f, size * 0.525f - 4, size * 0.48f).Object;
        closed.Active = false;
        Label name = box.Paragraph("name", words, x - Width / 2, y + size / 2, Width, Lines, 27, KitColors.White, TextAlign.Center);
        (name.Outline, name.OutlineWidth, name.LineHeight) = (KitColors.Ink, 3.6f, 1.1f);
        return box.Add(new Entrance { Button = button, Icon = button.Object.At("icon")!.Get<Image>()!, Lock = closed });
    }

    /// <summary>The button that explains a page, beside its ribbon.</summary>
    public static Button InfoButton(this SceneObject parent, Action clicked, float x = 1004, float y = 180, float size = 96) =>
        parent.RoundButton("btn_info", "icon_glyph_info", x, y, size, clicked, 0.5f);

    /// <summary>Two arrows beside what can be turned over. Buttons "btn_last" and "btn_next".</summary>
    /// <param name="turn">Called with -1 or 1.</param>
    public static (Button Last, Button Next) Arrows(this SceneObject parent, float left, float right, float y, Action<int> turn, float size = 104) =>
        (parent.RoundButton("btn_last", "icon_glyph_back", left, y, size, () => turn(-1), 0.46f),
            parent.RoundButton("btn_next", "icon_glyph_back", right, y, size, () => turn(1), 0.46f, mirrored: true));
}
