using static SDL.SDL3;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Lets frames begin at even intervals.</summary>
internal sealed class FramePace
{
    private const ulong Frame = 1_000_000_000 / 60;

    private ulong due;

    /// <summary>Waits until the next frame may begin. A late one shortens none of those after it.</summary>
    /// <param name="frames">Usual intervals since the last one.</param>
    public void Wait(uint frames = 1)
    {
        ulong now = SDL_GetTicksNS();
        due = Math.Max(due + frames * Frame, now);
        SDL_DelayNS(due - now);
    }
}
