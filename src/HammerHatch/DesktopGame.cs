using System.Runtime.InteropServices;
using HammerHatch.Engine.Desktop.Audio;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;
using HammerHatch.Start;
using HammerHatch.Ui;

namespace HammerHatch.Program;

/// <summary>The game in its window.</summary>
public sealed class DesktopGame : IDisposable
{
    private readonly GameProgram game;
    private readonly DesktopWindow window;
    private readonly Func<GameProgram, bool>? goesOn;
    private SoundDevice? sound;
    private bool hasIcon;

    private DesktopGame(GameProgram game, DesktopWindow window, Func<GameProgram, bool>? goesOn) =>
        (this.game, this.window, this.goesOn) = (game, window, goesOn);

    /// <summary>Runs the game until the player closes the window.</summary>
    /// <param name="options">How it is brought up; null for what players have.</param>
    /// <param name="opened">For tools: called when the window stands and shows the loading picture.</param>
    /// <param name="goesOn">For tools: asked after each frame that was shown; false closes the window.</param>
    /// <returns>The program's exit code.</returns>
    public static int Run(GameProgramOptions? options = null, Action? opened = null, Func<GameProgram, bool>? goesOn = null)
    {
        options = (options ?? new GameProgramOptions()) with { Additions = Additions.For };
        // Making a window takes the system longest. Meanwhile the game's files are read and fonts are opened on other threads.
        GameReading reading = GameProgram.Read(options);
        Task<TextEngine> letters = Task.Run(() => new TextEngine(line => Log.Warning(line)));
        using var window = new DesktopWindow { Around = KitColors.Deep };
        if (!window.Open("Hammer & Hatch", cover: () => UILanding.PictureIn(reading.Art.GetAwaiter().GetResult())))
        {
            Console.Error.WriteLine(window.Problem);
            return 1;
        }
        opened?.Invoke();
        using GameProgram game = GameProgram.Start(options, reading);
        UiSystem.Text = letters.GetAwaiter().GetResult();
        using var desktop = new DesktopGame(game, window, goesOn);
        using PosixSignalRegistration interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, desktop.OnEndAsked);
        using PosixSignalRegistration terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, desktop.OnEndAsked);
        new GameLoop(window, game.Runtime) { Paused = desktop.OnPaused, Shown = desktop.OnShown }.Run();
        return 0;
    }

    public void Dispose() => sound?.Dispose();

    /// <summary>
    /// A key in the terminal or the end of the player's session closes the window, so that what still waits is saved. Who asks twice
    /// ends the program at once.
    /// </summary>
    private void OnEndAsked(PosixSignalContext signal)
    {
        signal.Cancel = !window.CloseRequested;
        window.RequestClose();
    }

    private void OnPaused(bool paused)
    {
        if (sound != null) sound.IsPaused = paused;
    }

    private void OnShown()
    {
        // Neither sound nor icon is worth a moment's wait for the first picture.
        if (UILanding.IsShowing) sound ??= new SoundDevice(game.Runtime.Mixer, Log.Info);
        if (!hasIcon && game.Content?.Art.Find("ui/pic_app_icon") is { } icon)
        {
            window.SetIcon(icon.Picture());
            hasIcon = true;
        }
        if (goesOn?.Invoke(game) == false) window.RequestClose();
    }
}
