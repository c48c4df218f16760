using System.Numerics;

namespace HammerHatch.Engine.Runtime;

/// <summary>Keys that the game reacts to; typed letters come as text.</summary>
[Flags]
public enum InputKeys
{
    None = 0,
    Escape = 1,
    Enter = 2,
    Backspace = 4,
    Delete = 8,
    Left = 16,
    Right = 32,
    Up = 64,
    Down = 128,
    Home = 256,
    End = 512,
    Tab = 1024,
    Space = 2048,
}

/// <summary>What pointer and keys did since the last frame.</summary>
/// <param name="Pointer">Place of the pointer in virtual pixels, origin lower left, y up.</param>
/// <param name="Pressed">The button or finger went down.</param>
/// <param name="Held">It is down.</param>
/// <param name="Released">It went up.</param>
/// <param name="Wheel">Steps of the wheel, away from the user positive.</param>
/// <param name="Keys">Keys that went down, repeats included.</param>
/// <param name="Typed">Typed letters.</param>
/// <param name="HasMouse">Whether the pointer is a mouse, which can hover.</param>
/// <param name="Composing">Letters on which the system's input method still works, to be shown where they will stand; null for none.</param>
public readonly record struct InputFrame(
    Vector2 Pointer, bool Pressed = false, bool Held = false, bool Released = false, float Wheel = 0,
    InputKeys Keys = InputKeys.None, string Typed = "", bool HasMouse = true, string? Composing = null)
{
    public static readonly InputFrame None = new(new Vector2(-1, -1));
}
