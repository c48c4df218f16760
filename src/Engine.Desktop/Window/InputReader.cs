using System.Text;
using HammerHatch.Engine.Runtime;
using Raylib_cs;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Turns the window library's state into plain data, once a frame.</summary>
internal sealed class InputReader
{
    private static readonly (KeyboardKey Key, InputKeys Meaning)[] Keys =
    [
        (KeyboardKey.Escape, InputKeys.Escape), (KeyboardKey.Enter, InputKeys.Enter), (KeyboardKey.KpEnter, InputKeys.Enter),
        (KeyboardKey.Backspace, InputKeys.Backspace), (KeyboardKey.Delete, InputKeys.Delete),
        (KeyboardKey.Left, InputKeys.Left), (KeyboardKey.Right, InputKeys.Right), (KeyboardKey.Up, InputKeys.Up), (KeyboardKey.Down, InputKeys.Down),
        (KeyboardKey.Home, InputKeys.Home), (KeyboardKey.End, InputKeys.End), (KeyboardKey.Tab, InputKeys.Tab),
    ];

    private const InputKeys Repeating = ~(InputKeys.Escape | InputKeys.Enter | InputKeys.Tab);

    private readonly StringBuilder typed = new();

    public InputFrame Read(in WindowFit fit)
    {
        InputKeys pressed = 0;
        foreach ((KeyboardKey key, InputKeys meaning) in Keys)
        {
            if (Raylib.IsKeyPressed(key) || (meaning & Repeating) != 0 && Raylib.IsKeyPressedRepeat(key)) pressed |= meaning;
        }

        typed.Clear();
        for (int c = Raylib.GetCharPressed(); c != 0; c = Raylib.GetCharPressed())
            if (Rune.IsValid(c)) typed.Append(new Rune(c).ToString());

        return new InputFrame(
            fit.ToScreen(Raylib.GetMousePosition()),
            Raylib.IsMouseButtonPressed(MouseButton.Left),
            Raylib.IsMouseButtonDown(MouseButton.Left),
            Raylib.IsMouseButtonReleased(MouseButton.Left),
            Raylib.GetMouseWheelMove(),
            pressed,
            typed.Length == 0 ? "" : typed.ToString());
    }
}
