using System.Diagnostics;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;

namespace HammerHatch.Engine.Desktop.Window;

/// <summary>Moves a program by the real clock and shows it in a window, until the player closes it.</summary>
public sealed class GameLoop(DesktopWindow window, EngineRuntime program)
{
    private readonly Stopwatch running = new();
    private readonly SleepWatch sleep = new();
    private double last;
    private bool minimised, focused = true;

    /// <summary>Told when the window is minimised or shown again, after the program's objects; for the sound device.</summary>
    public Action<bool>? Paused { get; set; }

    /// <summary>Told after each frame that was shown.</summary>
    public Action? Shown { get; set; }

    /// <summary>Runs frames until the player or the program itself wants to end, then lets the program quit.</summary>
    public void Run()
    {
        // Real time stands still while the program is minimised.
        program.Clock.RealSource = () => running.Elapsed.TotalSeconds;
        program.PicturePreparer = window.Prepare;
        program.PictureCheck = () => window.IsPictureComplete;
        running.Start();
        while (!window.CloseRequested && !program.IsEndRequested) Frame();
        program.Quit();
    }

    private void Frame()
    {
        InputFrame input = window.Poll();
        if (window.Minimised != minimised)
        {
            minimised = !minimised;
            if (minimised) running.Stop();
            else running.Start();
            program.NotifyPaused(minimised);
            Paused?.Invoke(minimised);
        }
        if (window.Focused != focused)
        {
            focused = !focused;
            program.NotifyFocused(focused);
        }
        if (minimised) return;

        double now = running.Elapsed.TotalSeconds;
        if (sleep.HasSlept(now, DateTime.UtcNow) && focused)
        {
            // As if the player had been in another window.
            program.NotifyFocused(false);
            program.NotifyFocused(true);
        }
        // Whatever waits behind a click finds the game as that click has left it, and is not kept waiting for a picture.
        for (; window.HasMoreInput; input = window.NextInput())
        {
            program.Step((float)(now - last), input, draw: false);
            last = now;
        }
        program.Step((float)(now - last), input);
        last = now;
        window.WriteAt(UiSystem.Focused?.WritingPlace);
        window.Present(program.Picture);
        Shown?.Invoke();
    }
}
