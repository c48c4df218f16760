using HammerHatch.Engine.Desktop.Window;
using HammerHatch.Workbench.Shot;

namespace HammerHatch.Workbench.Bench;

/// <summary>The lobby while the player only looks at it, without a window and in one.</summary>
internal static class UiBench
{
    public static bool Run()
    {
        Log.ToConsole = false;
        using var game = new ShotGame(16);
        bool good = FrameMeter.Measure("ui_lobby", 1200, 600, game.Program.Runtime, null);
        using DesktopWindow? window = FrameMeter.OpenWindow("ui_lobby_window", game.Program.Runtime);
        return window != null && FrameMeter.Measure("ui_lobby_window", 300, 300, game.Program.Runtime, window) && good;
    }
}
