using HammerHatch.Core;
using HammerHatch.Engine.Desktop.Audio;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;

// Fonts are opened and the game's files are read while the system makes the window.
Task<TextEngine> letters = Task.Run(() => new TextEngine(line => Log.Warning(line)));
using GameProgram game = GameProgram.Start();
using var window = new DesktopWindow();
if (!window.Open("Hammer & Hatch"))
{
    Console.Error.WriteLine(window.Problem);
    return 1;
}

if (game.Art.Find("ui/pic_app_icon") is { } icon) window.SetIcon(icon.Picture());
UiSystem.Text = letters.GetAwaiter().GetResult();
using var sound = new SoundDevice(game.Runtime.Mixer, Log.Info);
new GameLoop(window, game.Runtime) { Paused = paused => sound.IsPaused = paused }.Run();
return 0;
