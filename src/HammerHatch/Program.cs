using HammerHatch.Assets;
using HammerHatch.Engine.Content;
using HammerHatch.Engine.Desktop.Audio;
using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Drawing;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;

// The fonts are opened while the system makes the window.
Task<TextEngine> letters = Task.Run(() => new TextEngine(line => Log.Warning(line)));
using var window = new DesktopWindow();
if (!window.Open("Hammer & Hatch"))
{
    Console.Error.WriteLine(window.Problem);
    return 1;
}

var program = new EngineRuntime();
ArtLibrary art = GameAssetSources.AddTo(program, ContentFolder.Find().Root).Art;
if (art.Find("ui/pic_app_icon") is { } icon) window.SetIcon(icon.Picture());
UiSystem.Text = letters.GetAwaiter().GetResult();
using var sound = new SoundDevice(program.Mixer, Log.Info);
new GameLoop(window, program) { Paused = paused => sound.IsPaused = paused }.Run();
return 0;
