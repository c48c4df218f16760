/*
 * Turns one SDL event into at most one call on the InputQueue, which keeps the order of what
 * happened. DesktopWindow.Poll passes in the events that do not ask to close, with the fit that
 * maps window places to the virtual screen. Nothing is remembered here between events: what is
 * held, waiting or being composed is the queue's business.
 */
using System.Numerics;
using HammerHatch.Engine.Runtime;
using SDL;
using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Understands the events of pointer and keys. Fingers and pens come as a mouse, too.</summary>
internal static class InputReader
{
    /// <summary>Keys that act again while they are held down.</summary>
    private const InputKeys Repeating = InputKeys.Backspace | InputKeys.Delete | InputKeys.Left | InputKeys.Right | InputKeys.Up | InputKeys.Down;

    /// <param name="fit">Where the virtual screen stands in the window, in the units of the pointer's place.</param>
    public static void Read(in SDL_Event e, InputQueue queue, in WindowFit fit)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // Motion that SDL derives from a finger is marked as no mouse, since a finger
                // cannot hover.
                queue.Move(fit.ToScreen(new Vector2(e.motion.x, e.motion.y)), e.motion.which != SDL_TOUCH_MOUSEID);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // Carries no place: the press counts where the last queued move left the pointer.
                queue.Press();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                queue.Release();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // The stronger axis wins, a tie goes to y: x 2, y -1 turns by -2.
                queue.Turn(MathF.Abs(e.wheel.x) > MathF.Abs(e.wheel.y) ? -e.wheel.x : e.wheel.y);
                break;
            // A held Enter acts once, a held Backspace repeatedly; keys without a meaning are
            // dropped here.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when Meaning(e.key.key) is var key and not InputKeys.None && (!e.key.repeat || (key & Repeating) != 0):
                queue.Key(key, e.key.repeat);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                queue.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                // Empty text ends the composing, and the queue accepts keys again.
                queue.Compose(e.edit.GetText() ?? "");
                break;
        }
    }

    private static InputKeys Meaning(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE => InputKeys.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => InputKeys.Enter,
        SDL_Keycode.SDLK_BACKSPACE => InputKeys.Backspace,
        SDL_Keycode.SDLK_DELETE => InputKeys.Delete,
        SDL_Keycode.SDLK_LEFT => InputKeys.Left,
        SDL_Keycode.SDLK_RIGHT => InputKeys.Right,
        SDL_Keycode.SDLK_UP => InputKeys.Up,
        SDL_Keycode.SDLK_DOWN => InputKeys.Down,
        SDL_Keycode.SDLK_HOME => InputKeys.Home,
        SDL_Keycode.SDLK_END => InputKeys.End,
        SDL_Keycode.SDLK_TAB => InputKeys.Tab,
        SDL_Keycode.SDLK_SPACE => InputKeys.Space,
        _ => InputKeys.None,
    };
}
