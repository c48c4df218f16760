using HammerHatch.Engine.Desktop.Text;
using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Runtime;
using HammerHatch.Engine.Ui;

using var window = new DesktopWindow();
if (!window.Open("Hammer & Hatch"))
{
    Console.Error.WriteLine(window.Problem);
    return 1;
}

var program = new EngineRuntime();
UiSystem.Text = new TextEngine(line => Log.Warning(line));
new GameLoop(window, program).Run();
return 0;
