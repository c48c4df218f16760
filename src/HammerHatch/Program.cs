using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Engine.Runtime;

using var window = new DesktopWindow();
if (!window.Open("Hammer & Hatch"))
{
    Console.Error.WriteLine(window.Problem);
    return 1;
}

var program = new EngineRuntime();
new GameLoop(window, program).Run();
return 0;
