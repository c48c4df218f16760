using System.Numerics;
using System.Text;
using HammerHatch.Engine.Runtime;
using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Gathers what pointer and keys do and hands it out as plain data, once a frame.</summary>
/// <remarks>
/// The window library only knows the state at its last look at the events: a click that begins and ends between two looks is
/// lost. So the window looks several times a frame, and this class adds up what each look brings.
/// </remarks>
internal sealed class InputReader
{
    private static readonly KeyboardKey[] Repeating =
        [KeyboardKey.Backspace, KeyboardKey.Delete, KeyboardKey.Left, KeyboardKey.Right, KeyboardKey.Up, KeyboardKey.Down];

    private readonly StringBuilder typed = new();
    private InputKeys keys;
    private bool pressed, released;
    private float wheel;

    /// <summary>To be called after each look at the events.</summary>
    public void Gather()
    {
        pressed |= Raylib.IsMouseButtonPressed(MouseButton.Left);
        released |= Raylib.IsMouseButtonReleased(MouseButton.Left);
        wheel += Raylib.GetMouseWheelMove();
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed()) keys |= Meaning((KeyboardKey)key);
        foreach (KeyboardKey key in Repeating)
            if (Raylib.IsKeyPressedRepeat(key)) keys |= Meaning(key);
        for (int c = Raylib.GetCharPressed(); c != 0; c = Raylib.GetCharPressed())
            if (Rune.IsValid(c)) typed.Append(new Rune(c).ToString());
    }

    /// <summary>All that was gathered since the last call.</summary>
    public InputFrame Take(in WindowFit fit)
    {
        Vector2 pointer = fit.ToScreen(Raylib.GetMousePosition());
        var frame = new InputFrame(pointer, pressed, Raylib.IsMouseButtonDown(MouseButton.Left), released, wheel, keys, typed.Length == 0 ? "" : typed.ToString());
        typed.Clear();
        keys = InputKeys.None;
        pressed = released = false;
        wheel = 0;
        return frame;
    }

    private static InputKeys Meaning(KeyboardKey key) => key switch
    {
        KeyboardKey.Escape => InputKeys.Escape,
        KeyboardKey.Enter or KeyboardKey.KpEnter => InputKeys.Enter,
        KeyboardKey.Backspace => InputKeys.Backspace,
        KeyboardKey.Delete => InputKeys.Delete,
        KeyboardKey.Left => InputKeys.Left,
        KeyboardKey.Right => InputKeys.Right,
        KeyboardKey.Up => InputKeys.Up,
        KeyboardKey.Down => InputKeys.Down,
        KeyboardKey.Home => InputKeys.Home,
        KeyboardKey.End => InputKeys.End,
        KeyboardKey.Tab => InputKeys.Tab,
        KeyboardKey.Space => InputKeys.Space,
        _ => InputKeys.None,
    };
}
